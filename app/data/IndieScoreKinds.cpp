/*
 * Describes every stand-alone game in one table: its own fields, ranking formula, list columns,
 * report lines and way of merging. IndieScoreInfo finds a row through Find and calls the functions
 * stored in it, so a new game needs a row here and, at most, a new merge function. Merge functions
 * work on the history pointers inside the record they are given, and that history is what is read
 * afterwards. A composite score packs several results into one 64-bit number, the most important
 * in the highest digits, so that lists can be ordered by a single comparison.
 */
#include "app/data/IndieScoreKinds.h"

#include <algorithm>

namespace app {

using Score = IndieScoreInfo;
using Line = IndieScoreKind::Line;

// The two factors set apart the parts of a composite score. A value times pow15 leads, a value
// times pow8 comes second, and the digits below are left for the time or unlockLevel. The second
// value has to stay under 10,000,000, as 10,000,000 times pow8 is already one step of the leading
// value.
static constexpr int64_t pow8 = 100'000'000, pow15 = 1'000'000'000'000'000;
// Subtracting the time from this makes a shorter time the larger number. The result is at most
// 2,592,000, which times pow8 is about 0.26 of a leading step, so time decides only between equal
// leading values.
static constexpr int64_t thirtyDays = 2'592'000;  // seconds

// The leading term of a composite score. Beyond `most` it would overflow, and the best result would rank last.
static int64_t leading(int value) {
  // 9,000 times pow15 is 9.0e18, and a signed 64-bit number ends near 9.22e18. The rest leaves
  // room for a second term of any int times pow8, about 2.15e17. Results beyond the limit are
  // equal in this term, and the lower terms decide between them.
  constexpr int most = 9'000;
  return pow15 * std::clamp(value, -most, most);
}

// ---- merging ----

static void mergeEachList(Score& record, void (*merge)(Score& history, const Score& record)) {
  for (Score::Shared* history : {&record.monthScoreInfo, &record.totalScoreInfo, &record.activityScoreInfo}) {
    // An empty list starts with a copy of the record. Each list gets a copy of its own; with a
    // shared one, the next merge would add the same result several times.
    if (!*history) *history = record.Alone();
    else if (record.IsSameKind(*history)) merge(**history, record);
  }
}

// Serves both as merge step and for adding two records. Only the sums grow; fields such as
// rightRate stay those of the record that was there first.
static void addQuiz(Score& sum, const Score& record) {
  sum.recordsTotalScore += record.recordsTotalScore;
  sum.time += record.time;
}
// The level is added as well, because this kind's list shows it as the total number of levels.
static void addLevels(Score& sum, const Score& record) {
  sum.score += record.score;
  sum.level += record.level;
}

static void keepFewestSteps(Score& record) {
  mergeEachList(record, [](Score& history, const Score& now) {
    const bool isFurther = history.challageLevel < now.challageLevel;
    // The history stays when it is at a higher level, or at the same one with no more steps. Both
    // fields are then replaced together, since a number of steps counts only for the level it was
    // made on.
    if (!isFurther && (history.challageLevel != now.challageLevel || history.stepSum <= now.stepSum)) return;
    history.challageLevel = now.challageLevel;
    history.stepSum = now.stepSum;
  });
  // Done apart from the comparison above, which returns early for a weaker result: a level may
  // have been opened even so. Only the total remembers opened levels.
  if (record.IsSameKind(record.totalScoreInfo))
    record.totalScoreInfo->unlockLevel = std::max(record.totalScoreInfo->unlockLevel, record.unlockLevel);
}

static void beginPeriodsAnew(Score& record) {
  // Whatever the two periods held before is dropped. They are separate copies, so changing one
  // later does not touch the other.
  record.monthScoreInfo = record.Alone();
  record.activityScoreInfo = record.Alone();
}

// A newly opened level goes into the total, whose score stays unless this one is better.
static void keepOpenedLevelsWith(Score& record, int Score::*alsoTaken) {
  beginPeriodsAnew(record);
  // The total is replaced as a whole when it is missing, is of another kind, or when no new level
  // was opened. The steps below are for a record that opens a level beyond those in the total.
  if (!record.IsSameKind(record.totalScoreInfo) || record.unlockLevel <= record.totalScoreInfo->unlockLevel) {
    record.totalScoreInfo = record.Alone();
    return;
  }
  Score& total = *record.totalScoreInfo;
  // Raised before the comparison, so that unlockLevel weighs the same on both sides and the other
  // results decide. With a total of score 30, level 3 and a record of score 4, level 4, the total
  // becomes score 30, level 4.
  total.unlockLevel = record.unlockLevel;
  // Null means that the kind has no further field to carry over. This one is taken even if the
  // score is not.
  if (alsoTaken) total.*alsoTaken = record.*alsoTaken;
  // One moment serves both calls. With two readings of the clock the time terms could differ, and
  // equal results would no longer compare as equal.
  const DateTime now = DateTime::Now();
  if (total.CompositeScore(now) >= record.CompositeScore(now)) return;
  // Score and time change together, as the time belongs to the game in which the score was made.
  total.score = record.score;
  total.time = record.time;
}

// The table stores functions that take only the record, so the second argument is fixed here.
static void keepOpenedLevels(Score& record) { keepOpenedLevelsWith(record, nullptr); }

static void keepFurthestTrain(Score& record) {
  beginPeriodsAnew(record);
  // A missing total fails this test too, so the reference below has an object to refer to.
  if (!record.IsSameKind(record.totalScoreInfo)) {
    record.totalScoreInfo = record.Alone();
    return;
  }
  Score& total = *record.totalScoreInfo;
  // The furthest opened level never goes back, while passLevel always follows the latest game,
  // even to a lower value.
  total.unlockLevel = std::max(total.unlockLevel, record.unlockLevel);
  total.passLevel = record.passLevel;
  // An equal challangeLevel leaves the total as it is, even if gameScore is higher now: 12 does
  // not replace 9. The two fields move together, so gameScore belongs to the level beside it.
  if (total.challangeLevel >= record.challangeLevel) return;
  total.challangeLevel = record.challangeLevel;
  total.gameScore = record.gameScore;
}

// ---- the kinds ----

// Of two equal results the earlier one ranks higher: T falls by one each second, H by one every other.
#define RANKED_BY(formula)                                            \
  [](const Score& r, DateTime serverTime) -> int64_t {                \
    [[maybe_unused]] const auto T = serverTime.RevertTimeStamp();     \
    [[maybe_unused]] const auto H = serverTime.RevertTimeStampDiv2(); \
    return formula;                                                   \
  }

// Each formula puts what counts most first. For unit 601, stage 3, a target of 2 in 60 seconds
// gives 2 times pow15 plus 2,591,940 times pow8 plus T, more than any target of 1 within thirty
// days. Where a sum of time or steps is subtracted, fewer is better. Stage 2 multiplies the whole
// by accuracy, so mistakes lower it. The initializers must follow the order in which
// IndieScoreKind declares its members, and every name in a pattern must be one that AllFields
// lists.
static std::vector<IndieScoreKind> makeKinds() {
  // Filled from the best record and not from the game just played, so the line is missing from the
  // report when there is no best of the same kind.
  const Line rankOfBest = {"当前排名:", "{ranking:rank}", Line::Best};
  // Shared by stages 3 and 5 of unit 604 and stage 2 of unit 605; a new wording shows in all three
  // lists.
  const std::vector<Line> scoreAndTime = {{"积分", "{score}"}, {"累计时间", "{time:clock}"}};
  // The report lines of unit 604, stages 3 and 5. They stand apart from the columns above, whose
  // labels have no colon.
  const std::vector<Line> levelScoreAndTime = {
      {"关卡:", "{level}"}, {"积分:", "{score}"}, {"累计时间:", "{time:clock}"}};
  const char* const bestLevelScoreAndTime = "最佳成绩: 关卡:{level} 积分:{score} 累计时间:{time:clock}";
  // clang-format off
  return {
      {.unit = 601, .stage = 1, .ownFields = {"totalScore", "passLevel"},
       .composite = RANKED_BY(pow8 * r.totalScore + T),
       .columns = {{"关卡", "{level}"}, {"得分", "{totalScore}"}},
       .report = {{"关卡:", "第{level}关"}, {"得分:", "{totalScore}分"}, rankOfBest},
       .best = "最佳成绩: 关卡:第{level}关"},
      {.unit = 601, .stage = 2, .ownFields = {"difficult", "accuracy", "passLevel"},
       .composite = RANKED_BY(int64_t(r.accuracy * float(T + leading(r.difficult) + pow8 * (thirtyDays - r.time)))),
       .columns = {{"难度", "{difficult:difficulty}"}, {"用时", "{time:clock}{accuracy:inexact}"}},
       .report = {{"正确率:", "{accuracy:percent}%"}, {"难度:", "{difficult:difficulty}"}, {"用时:", "{time:clock}"},
                  rankOfBest},
       .best = "最佳成绩: 正确率:{accuracy:percent}%  难度:{difficult:difficulty} 用时:{time:clock} ",
       .hasGrades = true},
      {.unit = 601, .stage = 3, .ownFields = {"target"},
       .composite = RANKED_BY(T + leading(r.target) + pow8 * (thirtyDays - r.time)),
       .columns = {{"达成分数", "{target}"}, {"用时", "{time:clock}"}},
       .report = {{"达成分数:", "{target}"}, {"用时:", "{time:clock}"}, rankOfBest},
       .best = "最佳成绩: 达成分数:{target} 用时:{time:clock}"},
      {.unit = 601, .stage = 4, .ownFields = {"passLevel", "totalScore"},
       .composite = RANKED_BY(leading(r.level) + pow8 * r.totalScore + T),
       .columns = {{"最高关卡", "{level}"}, {"积分", "{totalScore}"}},
       .report = {{"关卡:", "第{level}关"}, {"得分:", "{totalScore}分"}, {"用时:", "{time:clock}"}},
       .best = "最好成绩: 关卡:第{level}关 得分:{totalScore}"},
      {.unit = 601, .stage = 5, .ownFields = {"unlockLevel", "challageLevel", "stepSum"},
       .composite = RANKED_BY(leading(r.challageLevel) + r.unlockLevel - pow8 * r.stepSum),
       .columns = {{"挑战关卡", "{challageLevel}"}, {"总步数", "{stepSum}"}},
       .report = {{"挑战关卡:", "{challageLevel}"}, {"总步数:", "{stepSum}"}},
       .merge = keepFewestSteps, .startAtOne = {"unlockLevel", "challageLevel"}},

      {.unit = 602, .stage = 1, .ownFields = {"totalScore", "passLevel"},
       .composite = RANKED_BY(pow8 * r.totalScore + (thirtyDays - r.time)),
       .columns = {{"得分", "{totalScore}"}, {"用时", "{time:clock}"}},
       .report = {{"通关数:", "第{level}关"}, {"得分:", "{totalScore}分"}, {"用时:", "{time:clock}"}, rankOfBest},
       .best = "最佳成绩: 通关数:第{level}关 得分:{totalScore}分 用时:{time:clock}"},
      {.unit = 602, .stage = 2, .ownFields = {"recordsTotalScore", "passLevel", "rightRate"},
       .composite = RANKED_BY(pow8 * r.recordsTotalScore + T),
       .columns = {{"得分", "{recordsTotalScore}"}, {"用时", "{time:clock}"}},
       .report = {{"得分:", "{recordsTotalScore}"}, {"正确率:", "{rightRate}%"}, {"用时:", "{time:clock}"},
                  {"总得分:", "{recordsTotalScore}", Line::Total}},
       .merge = [](Score& record) { mergeEachList(record, addQuiz); }, .add = addQuiz},
      {.unit = 602, .stage = 3, .ownFields = {"accuracy"},
       .composite = RANKED_BY(pow8 * r.score + T),
       .columns = {{"总得分", "{score}"}, {"总关卡数", "{level}"}},
       .report = {{"关卡:", "第{index}关"}, {"得分:", "{score}分"}, {"答对:", "{correctCount}题"},
                  {"答错:", "{errorCount}题"}, {"总得分:", "{score}", Line::Total}, {"时间:", "{time:clock}"}},
       .merge = [](Score& record) { mergeEachList(record, addLevels); }, .add = addLevels},
      {.unit = 602, .stage = 4, .ownFields = {},
       .composite = RANKED_BY(pow8 * r.score + H),
       .columns = {{"关卡", "{level}"}, {"得分", "{score}"}},
       .report = {{"关卡:", "第{level}关"}, {"得分:", "{score}分"}, {"时间:", "{time:clock}"}},
       .best = "最佳成绩: 关卡:第{level}关  得分:{score}分 "},
      {.unit = 602, .stage = 5, .ownFields = {},
       .composite = RANKED_BY(pow8 * r.score + H),
       .columns = {{"得分", "{score}"}, {"时间", "{time:clock}"}},
       .report = {{"得分:", "{score}分"}, {"时间:", "{time:clock}"}},
       .best = "最佳成绩: 得分:{score}分 时间:{time:clock}"},

      {.unit = 603, .stage = 1, .ownFields = {"unlockLevel", "challageLevel", "timeSum"},
       .composite = RANKED_BY(leading(r.challageLevel) + r.unlockLevel - pow8 * r.timeSum),
       .columns = {{"关卡", "{challageLevel}"}, {"总时间", "{timeSum:clock}"}},
       .report = {{"关卡:", "{challageLevel}"}, {"总时间:", "{timeSum:clock}"}},
       .best = "最佳成绩: 关卡:{challageLevel} 总时间:{timeSum:clock}",
       .startAtOne = {"unlockLevel", "challageLevel"}},
      {.unit = 603, .stage = 2, .ownFields = {"totalScore", "passLevel"},
       .composite = RANKED_BY(leading(r.level) + pow8 * r.totalScore + H),
       .columns = {{"最高关卡", "{level}"}, {"得分", "{totalScore}"}},
       .report = {{"成绩:", "{level}关"}, {"总得分:", "{totalScore}"}},
       .best = "最好成绩: {level}关 得分:{totalScore}分"},
      {.unit = 603, .stage = 3, .ownFields = {"distance"},
       .composite = RANKED_BY(leading(r.level) + pow8 * r.distance + H),
       .columns = {{"       合成鸟", "{level:bird}"}, {"     飞行距离", "{distance}米"}},
       .report = {{"合成鸟:", "{level:bird}"}, {"飞行距离:", "{distance}米"}},
       .best = "最佳成绩: 合成鸟:{level:bird} 飞行距离:{distance}米"},
      {.unit = 603, .stage = 4, .ownFields = {"unlockLevel", "challangeLevel", "gameScore", "passLevel"},
       .composite = RANKED_BY(leading(r.challangeLevel) + pow8 * r.gameScore + r.unlockLevel),
       .columns = {{"挑战关卡", "{challangeLevel}"}, {"积分", "{gameScore}"}},
       .report = {{"挑战关卡:", "{challangeLevel}"}, {"积分:", "{gameScore}"}},
       .best = "最佳成绩: 挑战关卡:{challangeLevel} 积分:{gameScore}",
       .merge = keepFurthestTrain, .startAtOne = {"unlockLevel", "passLevel"}},
      {.unit = 603, .stage = 5, .ownFields = {"unlockLevel", "challangeLevel"},
       .composite = RANKED_BY(leading(r.score) + pow8 * r.challangeLevel + r.unlockLevel),
       .columns = {{"得分", "{score}"}, {"挑战关卡", "{challangeLevel}"}},
       .report = {{"得分:", "{score}"}, {"挑战关卡:", "{challangeLevel}"}},
       .best = "最佳成绩: 挑战关卡:{challangeLevel} 得分:{score}",
       .merge = keepOpenedLevels},

      {.unit = 604, .stage = 1, .ownFields = {"unlockLevel"},
       .composite = RANKED_BY(leading(r.score) + r.unlockLevel - pow8 * r.time),
       .columns = {{"总经验值", "{score}"}, {"时间", "{time:clock}"}},
       .report = {{"总经验值:", "{score}"}, {"时间:", "{time:clock}"}},
       .best = "最佳成绩: 总经验值:{score} 时间:{time:clock}",
       .merge = keepOpenedLevels},
      {.unit = 604, .stage = 2, .ownFields = {"unlockLevel"},
       .composite = RANKED_BY(leading(r.score) + pow8 * r.unlockLevel + H),
       .columns = {{"关卡", "{level}"}, {"积分", "{score}"}},
       .report = {{"关卡:", "{level}"}, {"积分:", "{score}"}},
       .best = "最佳成绩: 关卡:{level} 积分:{score}",
       .merge = keepOpenedLevels},
      {.unit = 604, .stage = 3, .ownFields = {"unlockLevel"},
       .composite = RANKED_BY(leading(r.score) + r.unlockLevel - pow8 * r.time),
       .columns = scoreAndTime, .report = levelScoreAndTime, .best = bestLevelScoreAndTime,
       .merge = [](Score& record) { keepOpenedLevelsWith(record, &Score::level); }},
      {.unit = 604, .stage = 4, .ownFields = {"floor"},
       .composite = RANKED_BY(leading(r.floor) + pow8 * r.score + H),
       .columns = {{"下落楼层", "{floor}"}, {"积分", "{score}"}},
       .report = {{"下落楼层:", "{floor}"}, {"获取积分:", "{score}"}},
       .best = "最佳成绩: 下落楼层:{floor} 获取积分:{score}", .withoutBest = "真棒，你的表现很出色!"},
      {.unit = 604, .stage = 5, .ownFields = {"unlockLevel", "passLevel"},
       .composite = RANKED_BY(leading(r.score) + r.unlockLevel - pow8 * r.time),
       .columns = scoreAndTime, .report = levelScoreAndTime, .best = bestLevelScoreAndTime,
       .merge = [](Score& record) { keepOpenedLevelsWith(record, &Score::passLevel); }},

      {.unit = 605, .stage = 1, .ownFields = {},
       .composite = RANKED_BY(pow8 * r.score - r.time),
       .columns = {{"分数", "{score}"}, {"时间", "{time:clock}"}},
       .report = {{"获得分数:", "{score}"}, {"总时间:", "{time:clock}"}},
       .best = "最佳成绩: 分数:{score} 总时间:{time:clock}"},
      {.unit = 605, .stage = 2, .ownFields = {"passLevel", "levelStar"},
       .composite = RANKED_BY(pow8 * r.score - r.time),
       .columns = scoreAndTime,
       .report = {{"关卡:", "{level}"}, {"得分:", "{score}"}, {"累计时间:", "{time:clock}"}},
       .best = "最佳成绩: 得分:{score} 累计时间:{time:clock}"},
  };
  // clang-format on
}

const IndieScoreKind* IndieScoreKind::Find(int unit, int stage) {
  // Built on the first call and never changed, so the pointers given out stay good until the
  // program ends. The language makes this first building safe when several threads arrive at once.
  static const std::vector<IndieScoreKind> kinds = makeKinds();
  // The first match wins, so a second row with the same unit and stage would never be reached.
  const auto found =
      std::ranges::find_if(kinds, [=](const auto& kind) { return kind.unit == unit && kind.stage == stage; });
  // Null is an ordinary answer here: Create and Parse use it to tell that there is no such game.
  return found == kinds.end() ? nullptr : &*found;
}

}  // namespace app
