// One row of the table of stand-alone games' records.
#pragma once
#include "app/data/IndieScoreInfo.h"

namespace app {

struct IndieScoreKind {
  using Info = IndieScoreInfo;
  // In a pattern "{score}" stands for that field. "{time:clock}" writes it as 01:15; further forms: rank, percent,
  // difficulty, bird, and inexact, which is "(80%)" unless all answers were right.
  struct Line {
    const char *label, *pattern;
    enum { Own, Best, Total } of = Own;  // without that record the line is left out
  };

  int unit, stage;
  std::vector<std::string> ownFields;  // in the order of the JSON text
  int64_t (*composite)(const Info& record, DateTime serverTime);
  std::vector<Line> columns, report;
  const char* best = "";  // a pattern, filled from the best record
  const char* withoutBest = "";
  void (*merge)(Info& record) = nullptr;                 // into its history
  void (*add)(Info& sum, const Info& record) = nullptr;  // of the kinds that count up
  std::vector<std::string> startAtOne = {};
  bool hasGrades = false;  // ranked by difficulty, and only without a mistake

  static const IndieScoreKind* Find(int unit, int stage);  // null: there is none
};

}  // namespace app
