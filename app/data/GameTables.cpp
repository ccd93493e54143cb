/*
 * Serves three tables that are first read from the app's own copies in wake() and then requested
 * from the server, by Init() for the score types and by start() for the other two. Score types and
 * time weights are found by their position in the table, game details by a search for gameIndex. A
 * lookup that finds no usable row gives a default, an empty text or null, so callers can ask
 * before any download has arrived.
 */
#include "app/data/GameTables.h"

#include "app/core/AppPart.h"
#include "app/data/GradeTool.h"
#include "app/data/Numbers.h"

namespace app {

APP_PART(GameScoreTypeJsonMgr)
APP_PART(ScoreTimeWeightJsonMgr)
APP_PART(PrimaryGameDetailJsonMgr)

// The table that came with the app serves until a newer one arrives, and when none does.
template <class Row> static void readShipped(const char* name, std::vector<Row>& to) {
  std::string text;
  // When the built-in file cannot be read, the list stays as it was and the lookups fall back to
  // their defaults.
  if (PathConfig::ReadBuiltin("Config/" + std::string(name) + ".json", text)) readTable(name, text, to);
}

static const char *const mGameScoreTypeJson = "GameScoreTypeJson", *const mScoreTimeWeightJson = "ScoreTimeWeightJson",
                         *const mPrimaryGameDetail = "PrimaryGameDetail";

// ---- which ability a game trains ----

void GameScoreTypeJsonMgr::wake() {
  BaseJsonRemote::wake();
  readShipped(mGameScoreTypeJson, jsonList);
}
// With remote tables switched off, complete is called at once. Without that, whoever waits for it
// would never go on.
void GameScoreTypeJsonMgr::Init(Handler<> complete) {
  if (RemoteTables::load) DownLoadBaseJsonRemote(mGameScoreTypeJson, complete);
  else complete();
}

// The position is the key: grade 1 is the first row, and the row's own id and level are not looked
// at. The pointer reaches into jsonList and must not be kept while the list may be replaced.
const GameScoreTypeJson* GameScoreTypeJsonMgr::Row(int grade) const {
  return grade < 1 || grade > int(jsonList.size()) ? nullptr : &jsonList[size_t(grade) - 1];
}
ScoreTypeEnum GameScoreTypeJsonMgr::GetScoreType(int unit, int level) const {
  const GameScoreTypeJson* row = Row(GradeTool::ToGradeFromUnitAndLevel(unit, level));
  if (!row) return ScoreTypeEnum::Judge;
  // The cell may hold a number or a name. A number outside the enum is not cast but goes on to the
  // reading by name, where Judge is the fallback.
  int number = -1;
  if (readNumber(row->ScoreType, number) && number >= 0 && number < countOf<ScoreTypeEnum>())
    return ScoreTypeEnum(number);
  return parseEnum(row->ScoreType, ScoreTypeEnum::Judge);
}
std::string GameScoreTypeJsonMgr::GetContentByUnitType(int unit, ScoreTypeEnum scoreType) const {
  // Unit 3 covers grades 11 to 15. The first row with that ability wins.
  const int first = GradeTool::ToGradeFromUnitAndLevel(unit, 1);
  for (int grade = first; grade < first + GradeTool::levels; ++grade)
    if (const GameScoreTypeJson* row = Row(grade); row && row->ScoreType == nameOf(scoreType)) return row->content;
  return {};
}
std::string GameScoreTypeJsonMgr::GetContentByUnitLvl(int unit, int lvl) const {
  const GameScoreTypeJson* row = Row(GradeTool::ToGradeFromUnitAndLevel(unit, lvl));
  return row ? row->content : "";
}
int GameScoreTypeJsonMgr::GetScoreStrategy(int unit, int level) const {
  // Units past the end use the last one: 7 rows make (7 + 4) / 5 = 2 units, so unit 9 becomes 2.
  // The inner max keeps the upper bound at 1 for an empty table, since clamp needs its bounds in
  // order.
  unit = std::clamp(unit, 1, std::max(GetUnitLength(), 1));
  const GameScoreTypeJson* row = Row(GradeTool::ToGradeFromUnitAndLevel(unit, std::clamp(level, 1, GradeTool::levels)));
  int strategy = 1;
  if (!row || !readNumber(row->scoreStrategy, strategy))
    Log::Error("no score strategy for unit " + std::to_string(unit) + ", level " + std::to_string(level));
  return strategy;
}

// ---- what time is worth ----

void ScoreTimeWeightJsonMgr::wake() {
  BaseJsonRemote::wake();
  readShipped(mScoreTimeWeightJson, jsonList);
}
void ScoreTimeWeightJsonMgr::start() { DownLoadBaseJsonRemote(mScoreTimeWeightJson, {}); }

// All four numbers come from the row or none do: one unreadable cell returns the defaults, so
// limits of two different scales are never mixed. The id counts rows from 1.
template <class T> static std::array<T, 4> four(const std::vector<ScoreTimeWeight>& table, int id,
                                                std::array<std::string ScoreTimeWeight::*, 4> fields,
                                                std::array<T, 4> otherwise) {
  if (id < 1 || id > int(table.size())) return otherwise;
  std::array<T, 4> numbers{};
  for (size_t i = 0; i < 4; ++i)
    if (!readNumber(table[size_t(id) - 1].*fields[i], numbers[i])) return otherwise;
  return numbers;
}
std::array<int, 4> ScoreTimeWeightJsonMgr::GetRanges(int id) const {
  using W = ScoreTimeWeight;
  return four<int>(jsonList, id, {&W::range1, &W::range2, &W::range3, &W::range4}, {30, 60, 120, 300});
}
std::array<float, 4> ScoreTimeWeightJsonMgr::GetWeights(int id) const {
  using W = ScoreTimeWeight;
  // These defaults pair up with those of GetRanges: 30 seconds with 1, 60 with 0.75, 120 with 0.5
  // and 300 with 0.25.
  return four<float>(jsonList, id, {&W::weight1, &W::weight2, &W::weight3, &W::weight4}, {1, 0.75f, 0.5f, 0.25f});
}

// ---- what a game trains, in words ----

void PrimaryGameDetailJsonMgr::wake() {
  BaseJsonRemote::wake();
  readShipped(mPrimaryGameDetail, jsonList);
}
void PrimaryGameDetailJsonMgr::start() { DownLoadBaseJsonRemote(mPrimaryGameDetail, {}); }

const PrimaryGameDetailJson* PrimaryGameDetailJsonMgr::GetGameDetail(int gameIndex) const {
  // Unlike Row, this compares the stored grade, so the table may have gaps and stand in any order.
  for (const PrimaryGameDetailJson& row : jsonList)
    if (row.gameIndex == gameIndex) return &row;
  return nullptr;
}
std::string PrimaryGameDetailJsonMgr::GetTrainGoal(int unit, int level) const {
  const PrimaryGameDetailJson* row = GetGameDetail(unit, level);
  return row ? row->trainingObjective : "";
}

}  // namespace app
