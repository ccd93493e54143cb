/*
 * Carries a stand-alone game's record through its life: it is made or parsed with the defaults of
 * its kind, given its history, merged, ranked and put into words. What differs between games is
 * looked up by unit and stage in the table of kinds, and the methods here apply what they find
 * there. Fields are reached by name, so that the table can list them and its patterns can quote
 * them. The three history records are shared pointers, so a merge can change objects that others
 * hold too.
 */
#include "app/data/IndieScoreInfo.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <stdexcept>

#include "app/data/IndieScoreKinds.h"

namespace app {
namespace {

// It adds no data, only a longer field list, so Alone() can cut it back to a plain record without
// loss.
struct AllFields : IndieScoreInfo {  // by name, whatever the kind
  FIELDS(IndieScoreInfo, totalScore, passLevel, unlockLevel, challageLevel, challangeLevel, levelStar, difficult,
         target, stepSum, recordsTotalScore, rightRate, timeSum, floor, gameScore, distance, accuracy)
};

const IndieScoreKind& kindOf(const IndieScoreInfo& record) {
  // Create and Parse return null for an unknown kind, so the throw is met only by a record built
  // or renumbered in another way.
  if (const IndieScoreKind* kind = IndieScoreKind::Find(record.unit, record.stage)) return *kind;
  throw std::logic_error("no kind of record for unit " + std::to_string(record.unit) + ", level " +
                         std::to_string(record.stage));
}

Value fieldOf(const IndieScoreInfo& record, std::string_view name) {
  AllFields all{record};
  Value value;
  getField(all, name, value);
  return value;
}

std::string inWords(const Value& value, std::string_view form) {
  const int number = int(value.integer());
  // Rounds, since a float such as 0.29 lies slightly below its decimal value and would be cut to
  // 28.
  const auto percent = [&] { return std::to_string(std::lround(value.number() * 100)); };
  if (form == "clock") return IndieScoreInfo::GetTimeDes(number);
  if (form == "rank") return IndieScoreInfo::GetRankingDes(number);
  if (form == "bird") return IndieScoreInfo::GetBirdName(number);
  if (form == "difficulty") return nameAt("初级,中级,高级", number);
  if (form == "percent") return percent();
  // Shows accuracy only when something was wrong: 0.8 gives "(80%)", 1 gives nothing.
  if (form == "inexact") return value.number() == 1 ? "" : "(" + percent() + "%)";
  return std::to_string(number);
}

std::string filled(std::string pattern, const IndieScoreInfo& record) {
  // Replaces one place in each pass until no brace is left. With time 90, "{time:clock}" splits
  // into the name time and the form clock and becomes "01:30". Each opening brace needs a closing
  // one after it.
  for (size_t open; (open = pattern.find('{')) != pattern.npos;) {
    const size_t length = pattern.find('}', open) - open + 1;
    const std::string place = pattern.substr(open + 1, length - 2);
    const size_t colon = place.find(':');
    const std::string form = colon == place.npos ? "" : place.substr(colon + 1);
    pattern.replace(open, length, inWords(fieldOf(record, place.substr(0, colon)), form));
  }
  return pattern;
}

}  // namespace

// ---- making and sending ----

IndieScoreInfo::Shared IndieScoreInfo::Create(int unit, int stage) {
  const IndieScoreKind* kind = IndieScoreKind::Find(unit, stage);
  if (!kind) return nullptr;
  AllFields record;
  record.unit = unit;
  record.stage = stage;
  // These levels count from 1, so a new player has the first level open instead of level 0.
  for (const std::string& name : kind->startAtOne) setField(record, name, 1);
  return record.Alone();
}

IndieScoreInfo::Shared IndieScoreInfo::Parse(const std::string& extra) {
  // Reads twice: first just the common fields, to learn unit and stage, then everything on top of
  // that kind's defaults. A member missing from the text therefore keeps its default, such as
  // unlockLevel 1.
  QEMBOStageScoreInfo plain;
  const Shared fresh = fromJson(plain, extra) ? Create(plain.unit, plain.stage) : nullptr;
  if (!fresh) return nullptr;
  AllFields record{*fresh};
  return fromJson(record, extra) ? record.Alone() : nullptr;
}

std::string IndieScoreInfo::Extra() const {
  Value object;
  parseJson(toJson(*this), object);
  // Only the kind's own fields are added to the common ones, so a record does not travel with
  // zeros for fields of other games.
  for (const std::string& name : kindOf(*this).ownFields) object.add(name, fieldOf(*this, name));
  return toJson(object);
}

int64_t IndieScoreInfo::CompositeScore(DateTime serverTime) const { return kindOf(*this).composite(*this, serverTime); }
RequestText IndieScoreInfo::GradeCode() const {
  if (!kindOf(*this).hasGrades) return {};
  return nameAt("normal,mid,hard", difficult);
}
// A kind with grades goes by accuracy alone: a single mistake keeps it off the list, whatever
// onRankList says.
bool IndieScoreInfo::IsNotOnList() const { return kindOf(*this).hasGrades ? accuracy != 1 : !onRankList; }
bool IndieScoreInfo::HasWonAnything() const {
  return std::max({score, totalScore, gameScore, recordsTotalScore, target, distance, floor, correctCount}) > 0;
}

// ---- the history ----

IndieScoreInfo::Shared IndieScoreInfo::Alone() const {
  const Shared copy = std::make_shared<IndieScoreInfo>(*this);
  // The copy often becomes the history of the very record it came from. Keeping the old pointers
  // would hang each history onto the next one, and the chain would grow with every game.
  copy->SetHistoricalScore(nullptr, nullptr, nullptr);
  return copy;
}

IndieScoreInfo::Shared IndieScoreInfo::GetScoreInfo(IndieRankScoreType type) const {
  switch (type) {
    case IndieRankScoreType::Total: return totalScoreInfo;
    case IndieRankScoreType::Month: return monthScoreInfo;
    case IndieRankScoreType::Activity: return activityScoreInfo;
  }
  return nullptr;
}

IndieScoreInfo::Shared IndieScoreInfo::CurrentRecord() const {
  // Only -1 means not ranked. The default 0 passes as ranked, so a record without history gives
  // activityScoreInfo, which is null.
  if (activityRanking != notRanked) return activityScoreInfo;
  return monthRanking != notRanked ? monthScoreInfo : totalScoreInfo;
}

void IndieScoreInfo::SetHistoricalScore(Shared total, Shared month, Shared activity) {
  totalScoreInfo = std::move(total);
  monthScoreInfo = std::move(month);
  activityScoreInfo = std::move(activity);
}
void IndieScoreInfo::SetHistoricalScore(const Shared& historicalScore) {
  if (!historicalScore) return;
  const IndieScoreInfo& history = *historicalScore;
  // The pointers are taken over, not copied: a later merge in place also shows in historicalScore.
  SetHistoricalScore(history.totalScoreInfo, history.monthScoreInfo, history.activityScoreInfo);
  if (!totalScoreInfo) return;
  ranking = totalScoreInfo->ranking;
  activityRanking = totalScoreInfo->activityRanking;
  monthRanking = totalScoreInfo->monthRanking;
}

bool IndieScoreInfo::IsComsumGame() const { return kindOf(*this).merge; }
void IndieScoreInfo::RecalculateScore() {
  if (IsComsumGame()) kindOf(*this).merge(*this);
}

IndieScoreInfo::Shared operator+(IndieScoreInfo::Shared a, const IndieScoreInfo::Shared& b) {
  if (!a) return b;
  // A null b fails IsSameKind, and so does another kind; a is then returned unchanged. When a is
  // null the result is b itself, not a copy.
  if (a->IsSameKind(b) && kindOf(*a).add) kindOf(*a).add(*a, *b);
  return a;
}

// ---- in words ----

IndieReportInfo IndieScoreInfo::GetReportScoreFields(const Shared& bestInfo) const {
  const IndieScoreKind& kind = kindOf(*this);
  // A best record of another kind is ignored, as the patterns would quote fields it does not fill.
  const IndieScoreInfo* const best = IsSameKind(bestInfo) ? bestInfo.get() : nullptr;
  // Indexed by the line's source, so the order must match that enum. A line whose source is null
  // is left out of the report.
  const IndieScoreInfo* const sources[] = {this, best, totalScoreInfo.get()};
  IndieReportInfo report;
  for (const IndieScoreKind::Line& line : kind.report)
    if (const IndieScoreInfo* source = sources[line.of])
      report.scoreFields.push_back({line.label, filled(line.pattern, *source)});
  report.bestDes = best ? filled(kind.best, *best) : kind.withoutBest;
  return report;
}

std::vector<IndieScoreField> IndieScoreInfo::GetRankScoreFields() const {
  std::vector<IndieScoreField> columns;
  for (const IndieScoreKind::Line& line : kindOf(*this).columns)
    columns.push_back({line.label, filled(line.pattern, *this)});
  return columns;
}

std::string IndieScoreInfo::GetRankingDes(int rank) {
  if (rank < 1) return "未上榜";
  return rank > 999 ? "999+" : "第" + std::to_string(rank) + "名";
}

std::string IndieScoreInfo::GetTimeDes(int time) {
  // 3725 seconds are 1 hour, 2 minutes and 5 seconds, "1:02:05"; under an hour the hour is
  // dropped.
  const int hours = time / 3600;
  char clock[32];
  std::snprintf(clock, sizeof clock, "%02d:%02d", time % 3600 / 60, time % 60);
  return hours ? std::to_string(hours) + ":" + clock : clock;
}

std::string IndieScoreInfo::GetBirdName(int level) {
  constexpr std::string_view names =
      "栗子鸟,芋头鸟,西红柿鸟,玉米鸟,白菜鸟,大蒜鸟,红萝卜鸟,大葱鸟,"
      "茄子鹰,萝卜鹦鹉,蘑菇鸟,茭白鹤,上海青鹈鹕,洋蓟秃鹫,南瓜蝙蝠,辣椒鹰";
  const std::string name = nameAt(names, level - 1);
  // Levels outside 1 to 16 borrow the first name but keep their own number, so 0 gives "栗子鸟Lv0".
  return (name.empty() ? nameAt(names, 0) : name) + "Lv" + std::to_string(level);
}

}  // namespace app
