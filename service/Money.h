// Servers count money in fen, a hundredth of a yuan; pages show yuan.
#pragma once
#include <cstdlib>
#include <string>

namespace app::Money {

constexpr int fenPerYuan = 100;
constexpr int pointsPerYuan = 10;
constexpr int fenPerPoint = fenPerYuan / pointsPerYuan;

// The one way in which all pages write a price: "19.9", "20", "0.05".
inline std::string price(int fen) {
  const int rest = std::abs(fen) % fenPerYuan;
  std::string text = (fen < 0 ? "-" : "") + std::to_string(std::abs(fen) / fenPerYuan);
  if (rest) text += (rest < 10 ? ".0" : ".") + std::to_string(rest);
  if (rest && text.back() == '0') text.pop_back();
  return text;
}

// "49.90", where it is told what is really paid.
inline std::string toTheFen(int fen) {
  const std::string rest = std::to_string(std::abs(fen) % fenPerYuan);
  return (fen < 0 ? "-" : "") + std::to_string(std::abs(fen) / fenPerYuan) + (rest.size() < 2 ? ".0" : ".") + rest;
}

}  // namespace app::Money
