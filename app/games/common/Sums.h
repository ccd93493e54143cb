// Sums of three numbers, "7-3+2", and wrong answers that lie beside a right one. Plain rules, without nodes.
//
//   const Sum sum = Sum::Draw({.answerMin = 1, .answerMax = 6, .numberMax = 6});
//   label.text = sum.Written() + "=?";
//   const std::vector<int> offered = answersBeside(sum.answer, 3, 7);
#pragma once
#include <array>
#include <string>
#include <vector>

namespace app {

struct Sum {
  enum Simbol { Plus, Minus };
  struct Range {
    int answerMin, answerMax, numberMax;  // the answer may be up to twice the largest number
  };

  std::array<int, 3> number = {};
  std::array<Simbol, 2> answerSimbol = {};
  int answer = 0;

  static Sum Draw(Range range);  // no step of it leads below 0
  std::string Written() const;   // without its answer
};

// The answer and others that are 1 or 2 away from it, from 0 to less than `below`: `count` in all, in random order.
std::vector<int> answersBeside(int answer, int count, int below);

}  // namespace app
