/*
 * Answers questions from tables whose rows lie in `jsonList`. Rows are reached in two ways: `find`
 * compares a field and gives the first match, while `at` takes a position counted from 1. Neither
 * fails on a miss, so callers turn a null or an empty row into their own default. Units are also
 * held against the number that GradeTool has open.
 */
#include "app/data/BuiltinTables.h"

#include "app/core/DataTool.h"
#include "app/core/StringHelper.h"
#include "app/data/GradeTool.h"
#include "app/data/Numbers.h"

namespace app {

// The type of the key is taken from the field alone, so a value that merely converts to it will
// do. The pointer leads into the table and lasts as long as its rows stay put.
template <class Row, class Key>
static const Row* find(const std::vector<Row>& in, Key Row::*key, const std::type_identity_t<Key>& value) {
  for (const Row& row : in)
    if (row.*key == value) return &row;
  return nullptr;
}
template <class Row> static const Row& at(const std::vector<Row>& table, int position) {  // from 1 on
  // Static, so that a reference to the empty row stays valid. In a table of three, position 3 is
  // table[2], while 0 and 4 give this row.
  static const Row none;
  return position >= 1 && position <= int(table.size()) ? table[size_t(position) - 1] : none;
}
static bool isOpen(int unit) { return unit >= 1 && unit <= GradeTool::maxOpenUnit(); }

// An unknown code is logged and gives Null, with `isDestroy` set to false.
UIPanelType TaskJsonMgr::GetJumpUI(const std::string& taskCode, bool& isDestroy) const {
  const rows::Task* task = find(jsonList, &rows::Task::taskCode, taskCode);
  isDestroy = task && task->isDestroy;
  if (!task) Log::Error("Error taskCode : " + taskCode);
  return task ? parseEnum<UIPanelType>(task->panelType) : UIPanelType::Null;
}

std::vector<std::string> UnitTaskJsonMgr::GetUnitPrize(int unitIndex) const {
  // The inner max keeps the upper bound from falling below 1, which std::clamp does not allow.
  // With four units open, unit 9 gets the prizes of unit 4.
  const int unit = std::clamp(unitIndex, 1, std::max(GradeTool::maxOpenUnit(), 1));
  return StringHelper::Split(at(jsonList, unit).Prize, '|');
}

// A unit that is not open is answered with the first, unlike GetUnitPrize, which takes the
// nearest.
const rows::ReviewUnit& ReviewUnitJsonMgr::Of(int unit) const { return at(jsonList, isOpen(unit) ? unit : 1); }
const std::string& ReviewUnitJsonMgr::GetLevelName(int unitIndex, int levelIndex) const {
  const rows::ReviewUnit& unit = Of(unitIndex);
  const std::string* const names[] = {&unit.levelname1, &unit.levelname2, &unit.levelname3, &unit.levelname4,
                                      &unit.levelname5};
  // Level 3 is names[2]; levels outside 1 to 5 get the first name.
  return *names[levelIndex < 1 || levelIndex > 5 ? 0 : levelIndex - 1];
}

std::vector<std::string> PrizeJsonMgr::GetAllPath(const std::string& type) const {
  std::vector<std::string> paths;
  for (const rows::Prize& prize : jsonList)
    if (prize.type == type) paths.push_back(prize.path);
  return paths;
}
int PrizeJsonMgr::GetId(const std::string& type, const std::string& path) const {
  for (const rows::Prize& prize : jsonList)
    if (prize.type == type && prize.path == path) return numberOr(prize.id, -1);
  return -1;
}
std::string PrizeJsonMgr::Of(const std::string& id, std::string rows::Prize::*field, const char* otherwise) const {
  const rows::Prize* prize = find(jsonList, &rows::Prize::id, id);
  return prize ? prize->*field : otherwise;
}

int LevelPrizeJsonMgr::GetPrizeId(int grade) const { return numberOr(at(jsonList, grade).prizeId, -1); }

std::string AbilityJsonMgr::GetAbilityStr(int unit) const {
  const std::string& ability = at(jsonList, unit).ability;
  // The placeholder stands both for a unit that is not open and for an empty entry.
  return isOpen(unit) && !ability.empty() ? ability : "暂无数据;";
}

std::string CityJsonMgr::GetCityName(const std::string& cityCode) const {
  if (cityCode.size() < 4) return cityCode;
  // Compares only the first four characters, so "510104" finds the first city whose code contains
  // "5101". Short or unknown codes come back as they are.
  for (const rows::CityJson& city : jsonList)
    if (city.code.find(cityCode.substr(0, 4)) != cityCode.npos) return city.name;
  return cityCode;
}

int ChannelConfigJsonMgr::FindChannel(ChannelEnum channel) const {
  const auto* row = find(jsonList, &rows::ChannelConfigJson::channel, nameOf(channel));
  // `find` points into this very table, so the difference is the row's index.
  return row ? int(row - jsonList.data()) : -1;
}
bool ChannelConfigJsonMgr::Has(ChannelEnum channel, int rows::ChannelConfigJson::*key) const {
  const int row = FindChannel(channel);
  // In these columns 0 means yes. A channel without a row has nothing.
  return row >= 0 && jsonList[size_t(row)].*key == 0;
}

UIPanelType ColumnUIPanelJsonMgr::GetUIPanel(const std::string& key) const {
  const auto* row = find(jsonList, &rows::ColumnUIPanelJson::key, key);
  return row ? parseEnum<UIPanelType>(row->panel) : UIPanelType::Null;
}

std::vector<std::string> GameSoundPreloadJsonMgr::GetGameSoundPreloadNames(int grade) const {
  if (grade < 1) return {};
  // Course grades go by position, higher ones by id. If there were 5 levels and 4 open units, 20
  // would be row 20 and 21 would be looked up as "21".
  const bool isCourse = grade <= GradeTool::levels * GradeTool::maxOpenUnit();
  const auto* row =
      isCourse ? &at(jsonList, grade) : find(jsonList, &rows::GameSoundPreloadJson::id, std::to_string(grade));
  return row ? StringHelper::Split(row->soundNames, '|') : std::vector<std::string>();
}

std::string CoinRules::For(int coins) const {
  const auto* row = find(jsonList, &rows::CoinRule::coins, coins);
  return row ? row->rule : "";
}
// The way back from For; a rule that is not listed is worth 0 coins.
int CoinRules::CoinsOf(const std::string& rule) const {
  const auto* row = find(jsonList, &rows::CoinRule::rule, rule);
  return row ? row->coins : 0;
}

std::string UpdateInfoJsonMgr::GetInfo(ChannelEnum channel) const {
  const auto* row = find(jsonList, &rows::UpdateInfoJson::channel, nameOf(channel));
  return row ? row->info : "欢迎进入脑力小世界，好多精彩任务等着您，赶紧去挑战吧！";
}

// The types count from 0 and the rows from 1, hence the added 1 here and in the methods below.
std::string ReportJsonMgr::GetProfession(ScoreTypeEnum type) const { return at(jsonList, int(type) + 1).profession; }
std::string ReportJsonMgr::GetExplain(int row) const { return at(jsonList, row + 1).explain; }
std::string ReportJsonMgr::GetCharacter(int count) const {
  std::string traits;
  for (const int row : DataTool::GetRandomRange(count, 1, 6)) traits += at(jsonList, row).character;
  return traits;
}
std::string ReportJsonMgr::GetGrowth(ScoreTypeEnum maxScoreType, ScoreTypeEnum minScoreType) {
  const auto marked = [](ScoreTypeEnum type) { return "<c=#EC4200><b>" + Description(type) + "能力</b></c>"; };
  return "根据宝贝当前状态，他更应该注重" + marked(minScoreType) + "维度的学习，同时也保持对" + marked(maxScoreType) +
         "维度的热爱";
}
std::string ReportAdvicesJsonMgr::GetRandAdvices(ScoreTypeEnum typeEnum, int count) const {
  const rows::ReportAdvicesJson& row = at(jsonList, int(typeEnum) + 1);
  const std::string* const all[] = {&row.id0, &row.id1, &row.id2, &row.id3, &row.id4};
  std::string advice;
  // Picks 0 and 3 give the texts of id0 and id3 with "@" between them. Each pick must lie within 0
  // to 4, the bounds of `all`.
  for (const int id : DataTool::GetRandomRange(count, 0, 5)) advice += (advice.empty() ? "" : "@") + *all[id];
  return advice;
}
std::string ScoreLevelJsonMgr::GetGoodAdviceByScore(ScoreTypeEnum type, int score, int id) const {
  const rows::ScoreLevelJson& row = at(jsonList, int(type) + 1);
  // Levels 5, 4 and 3 have advice of their own; all others share CD. An `id` of 0 takes the first
  // text, any other the second.
  switch (ScoreTool::ToScoreLevelByScore(score)) {
    case 5: return id ? row.S1 : row.S0;
    case 4: return id ? row.A1 : row.A0;
    case 3: return id ? row.B1 : row.B0;
    default: return id ? row.CD1 : row.CD0;
  }
}

std::string NickNameLibMgr::GetNickName() const {
  // The empty table is dealt with first, since its last index would be -1.
  return jsonList.empty() ? "小王子" : jsonList[size_t(Random::between(0, int(jsonList.size()) - 1))].nickName;
}

}  // namespace app
