// Texts as the screens and the servers want them.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui.h"

namespace app {
using namespace eng;

struct StringHelper {
  static size_t Length(std::string_view text);  // in characters
  static std::string Left(std::string_view text, size_t length);
  static std::string CutNickName(const std::string& name, size_t length);  // longer names end in "…"
  static std::string LikeToString(int like);    // from 10001 on in units of ten thousand: "3万"
  static std::string CoinNumString(int value);  // from 100001 on: "15.0万"
  static std::string BrainToString(int value);  // from 100001 on, cut down: "23.4万", "12万", above a million "234万"
  static std::vector<std::string> Split(std::string_view text, char at);  // without empty parts
  static std::vector<std::string> SplitKeepingEmpty(std::string_view text, char at);
  static bool Contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }
  static std::string Without(std::string text, std::string_view part);  // wherever that stands in it
  static std::string TwoDigits(int number);                             // "07"
  static std::string ClockText(int seconds);                            // "01:02:03"
  static std::string Lower(std::string_view text);                      // letters A to Z only
  static void SetTextWithEllipsis(Text& text, const std::string& value, size_t characterVisibleCount);
};

struct StringExtention {
  static std::string CombineUrl(std::string_view url, std::string_view path);  // joined by exactly one slash
  static std::string AppendUrlParam(const std::string& url, const std::string& key, const std::string& value);
  static std::string UrlEncode(std::string_view text);
  static std::string UrlDecode(std::string_view text);
};

struct Base64Code {
  static std::string Encode(std::string_view bytes);
  static bool Decode(std::string_view text, std::string& to);  // false: not Base64

  // ---- for others: nothing in the app calls these ----
  // By a code page, such as "gbk"; one that nobody knows changes nothing. The second throws when it is not Base64.
  static std::string EncodeBase64(const std::string& code_type, const std::string& code);
  static std::string DecodeBase64(const std::string& code_type, const std::string& code);
};

struct StringTool {
  static std::string CreateMD5Hash(std::string_view text);  // 32 digits in capital letters
};

}  // namespace app
