// Servers count money in fen, a hundredth of a yuan; pages show yuan.
#pragma once
#include <cstdlib>
#include <string>

namespace app::Money {

constexpr int fenPerYuan = 100;
constexpr int pointsPerYuan = 10;
constexpr int fenPerPoint = fenPerYuan / pointsPerYuan;

inline std::string withFen(int fen) {  // "19.90", "20.00"
  const int rest = std::abs(fen) % fenPerYuan;
  return (fen < 0 ? "-" : "") + std::to_string(std::abs(fen) / fenPerYuan) + (rest < 10 ? ".0" : ".") +
         std::to_string(rest);
}
inline std::string price(int fen) {  // "19.90", "20"
  return fen % fenPerYuan ? withFen(fen) : std::to_string(fen / fenPerYuan);
}
inline std::string shortest(int fen) {  // "19.9", "20"
  std::string text = price(fen);
  if (fen % fenPerYuan && text.back() == '0') text.pop_back();
  return text;
}

}  // namespace app::Money
