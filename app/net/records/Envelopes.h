// What every message to and from the server is made of. A record is written as one JSON object of its fields, read
// strictly, and an absent or null record reads as a new one.
#pragma once
#include "app/net/Outcome.h"
#include "engine/fields.h"

namespace app {
using namespace eng;

// A text of a request: null on the wire until something is assigned to it, be that an empty text.
struct RequestText : std::string {
  RequestText() = default;
  RequestText(std::string text) : std::string(std::move(text)), isAssigned(true) {}
  RequestText(const char* text) : std::string(text), isAssigned(true) {}
  bool isAssigned = false;
};
bool read(RequestText& to, const Value& from);
void write(const RequestText& from, Value& to);
// Of numbers with commas between them. The server replaces its list by the one sent, so what it holds is sent along.
RequestText withOwned(RequestText added, const std::string& owned);

// The three values are those of the moment of sending, so a request made before the login names the right user.
struct UF_BaseRequest : Record {
  std::string userId, versionCode;  // empty: the current user, the build's version
  void fields(FieldList& list);     // and appCode
};

struct UF_BaseResponse : Record {
  int code = 0;  // 0: success
  std::string text;
  bool hasData = false, isRefused = false;  // the connector tells: `data` came, though it may be empty; status 4xx
  Outcome outcome() const { return isRefused ? Outcome::Refused : Outcome::Of(code); }
  FIELDS(Record, code, text)
};
template <class T> struct DataReply : UF_BaseResponse {
  T data{};
  FIELDS(UF_BaseResponse, data)
};

// Where the two sides agree on more than the app knows: members beside the envelope, any data.
struct OpenRequest : UF_BaseRequest {
  Value members = Value::map();
  void fields(FieldList& list);
};
struct OpenResponse : DataReply<Value> {};

struct TokenRequest : Record {
  std::string appbyyourself = "noNeeded";
  FIELDS(Record, appbyyourself)
};
struct UF_TokenResponse : DataReply<std::string> {};  // also of endpoints that answer one text
struct UF_TokenV2Request : Record {
  std::string appCode, userId;  // userId: the enciphered id of this run
  FIELDS(Record, appCode, userId)
};
struct UF_TokenV2Response : Record {
  int code = 0;
  std::string data;
  FIELDS(Record, code, data)
};

Value jsonOf(const std::string& text);  // of a field that holds JSON as text; Null when it does not

}  // namespace app
