// Names, prizes and texts that ship with the app: ReviewUnitJsonMgr::Instance()->GetUnitName(3). The sources are in
// assets/tables. A unit that is not open yet reads as an open one.
#pragma once
#include "app/core/BaseJson.h"
#include "app/core/ChannelEnum.h"
#include "app/data/QEMBOStageScoreInfo.h"
#include "app/ui/UIPanelType.h"

namespace app {

namespace rows {
struct Task : Record {
  std::string taskCode, panelType;
  bool isDestroy = false;
  FIELDS(Record, taskCode, panelType, isDestroy)
};
struct UnitTask : Record {
  std::string Id, Unit, Name, Introduce, Prize;
  FIELDS(Record, Id, Unit, Name, Introduce, Prize)
};
struct ReviewUnit : Record {
  std::string unit, name, context, levelname1, levelname2, levelname3, levelname4, levelname5;
  FIELDS(Record, unit, name, context, levelname1, levelname2, levelname3, levelname4, levelname5)
};
struct Prize : Record {
  std::string id, type, path, name, shape, introduce, detail;
  FIELDS(Record, id, type, path, name, shape, introduce, detail)
};
struct LevelPrizeJson : Record {
  std::string id, unit, level, prizeId;
  FIELDS(Record, id, unit, level, prizeId)
};
struct AbilityJson : Record {
  std::string unit, ability;
  FIELDS(Record, unit, ability)
};
struct CityJson : Record {
  std::string code, name;
  FIELDS(Record, code, name)
};
struct ChannelConfigJson : Record {
  std::string channel;
  int enterKey = 0, homeKey = 0;  // 0: the channel's remote control has this key
  FIELDS(Record, channel, enterKey, homeKey)
};
struct ColumnUIPanelJson : Record {
  std::string key, panel;
  FIELDS(Record, key, panel)
};
struct GameSoundPreloadJson : Record {
  std::string id, level, soundNames;
  FIELDS(Record, id, level, soundNames)
};
struct CoinRule : Record {
  int coins = 0;
  std::string rule;  // by which the service pays them
  FIELDS(Record, coins, rule)
};
struct UpdateInfoJson : Record {
  std::string channel, info;
  FIELDS(Record, channel, info)
};
struct ReportJson : Record {  // of an ability, as in the two below
  std::string abilityType, profession, explain, character;
  FIELDS(Record, abilityType, profession, explain, character)
};
struct ReportAdvicesJson : Record {
  std::string abilityType, id0, id1, id2, id3, id4;
  FIELDS(Record, abilityType, id0, id1, id2, id3, id4)
};
struct ScoreLevelJson : Record {
  std::string abilityType, S0, S1, A0, A1, B0, B1, CD0, CD1;
  FIELDS(Record, abilityType, S0, S1, A0, A1, B0, B1, CD0, CD1)
};
struct NickNameLib : Record {
  std::string id, nickName;
  FIELDS(Record, id, nickName)
};
}  // namespace rows

struct TaskJsonMgr : BaseJson<TaskJsonMgr, rows::Task> {
  TaskJsonMgr() : BaseJson("Task") {}
  // Where a task's button leads, and whether the panel it stands on closes for good.
  UIPanelType GetJumpUI(const std::string& taskCode, bool& isDestroy) const;
};
struct UnitTaskJsonMgr : BaseJson<UnitTaskJsonMgr, rows::UnitTask> {
  UnitTaskJsonMgr() : BaseJson("UnitTask") {}
  std::vector<std::string> GetUnitPrize(int unitIndex) const;  // ids
};
struct ReviewUnitJsonMgr : BaseJson<ReviewUnitJsonMgr, rows::ReviewUnit> {
  ReviewUnitJsonMgr() : BaseJson("ReviewUnit") {}
  const std::string& GetUnitName(int unitIndex) const { return Of(unitIndex).name; }
  const std::string& GetUnitIntroduce(int unitIndex) const { return Of(unitIndex).context; }
  const std::string& GetLevelName(int unitIndex, int levelIndex) const;

 private:
  const rows::ReviewUnit& Of(int unit) const;
};
struct PrizeJsonMgr : BaseJson<PrizeJsonMgr, rows::Prize> {
  PrizeJsonMgr() : BaseJson("Prize") {}
  std::vector<std::string> GetAllPath(const std::string& type) const;
  int GetId(const std::string& type, const std::string& path) const;  // -1: there is none
  std::string GetNameById(int id) const { return Of(std::to_string(id), &rows::Prize::name, "奖品名称"); }
  std::string GetIntroById(int id) const { return Of(std::to_string(id), &rows::Prize::introduce, "奖品条件"); }
  std::string GetDetailById(int id) const { return Of(std::to_string(id), &rows::Prize::detail, "奖品详情"); }
  std::string GetPathById(int id) const { return Of(std::to_string(id), &rows::Prize::path, ""); }
  std::string GetTypeById(const std::string& id) const { return Of(id, &rows::Prize::type, ""); }  // "gift", "medal", …

 private:
  std::string Of(const std::string& id, std::string rows::Prize::*field, const char* otherwise) const;
};
struct LevelPrizeJsonMgr : BaseJson<LevelPrizeJsonMgr, rows::LevelPrizeJson> {
  LevelPrizeJsonMgr() : BaseJson("LevelPrizeJson") {}
  int GetPrizeId(int grade) const;  // -1: none
};
struct AbilityJsonMgr : BaseJson<AbilityJsonMgr, rows::AbilityJson> {
  AbilityJsonMgr() : BaseJson("AbilityJson") {}
  std::string GetAbilityStr(int unit) const;
};
struct CityJsonMgr : BaseJson<CityJsonMgr, rows::CityJson> {
  CityJsonMgr() : BaseJson("city") {}
  std::string GetCityName(const std::string& cityCode) const;  // the code itself when it is not known
};
struct ChannelConfigJsonMgr : BaseJson<ChannelConfigJsonMgr, rows::ChannelConfigJson> {
  ChannelConfigJsonMgr() : BaseJson("ChannelConfigJson") {}
  int FindChannel(ChannelEnum channel) const;  // -1: there is none
  bool IsEnterKey(ChannelEnum channel) const { return Has(channel, &rows::ChannelConfigJson::enterKey); }
  bool IsHomeKey(ChannelEnum channel) const { return Has(channel, &rows::ChannelConfigJson::homeKey); }

 private:
  bool Has(ChannelEnum channel, int rows::ChannelConfigJson::*key) const;
};
struct ColumnUIPanelJsonMgr : BaseJson<ColumnUIPanelJsonMgr, rows::ColumnUIPanelJson> {
  ColumnUIPanelJsonMgr() : BaseJson("column_uipanel") {}
  UIPanelType GetUIPanel(const std::string& key) const;
};
struct GameSoundPreloadJsonMgr : BaseJson<GameSoundPreloadJsonMgr, rows::GameSoundPreloadJson> {
  GameSoundPreloadJsonMgr() : BaseJson("GameSoundPreload") {}
  std::vector<std::string> GetGameSoundPreloadNames(int grade) const;
};
// What this build's service calls the rules that pay coins.
struct CoinRules : BaseJson<CoinRules, rows::CoinRule> {
  CoinRules() : BaseJson("CoinRules") {}
  std::string For(int coins) const;  // empty: none pays so many
  int CoinsOf(const std::string& rule) const;
};
struct UpdateInfoJsonMgr : BaseJson<UpdateInfoJsonMgr, rows::UpdateInfoJson> {
  UpdateInfoJsonMgr() : BaseJson("UpdateInfoJson") {}
  std::string GetInfo(ChannelEnum channel) const;
};
// Texts of unit reports.
struct ReportJsonMgr : BaseJson<ReportJsonMgr, rows::ReportJson> {
  ReportJsonMgr() : BaseJson("Report") {}

  // ---- for others: nothing in the app calls these ----
  std::string GetProfession(ScoreTypeEnum type) const;
  std::string GetExplain(int row) const;
  std::string GetCharacter(int count) const;  // so many traits, any
  static std::string GetGrowth(ScoreTypeEnum maxScoreType, ScoreTypeEnum minScoreType);
};
struct ReportAdvicesJsonMgr : BaseJson<ReportAdvicesJsonMgr, rows::ReportAdvicesJson> {
  ReportAdvicesJsonMgr() : BaseJson("ReportAdvices") {}
  std::string GetRandAdvices(ScoreTypeEnum typeEnum, int count) const;  // joined by "@"
};
struct ScoreLevelJsonMgr : BaseJson<ScoreLevelJsonMgr, rows::ScoreLevelJson> {
  ScoreLevelJsonMgr() : BaseJson("ScoreLevel") {}
  std::string GetGoodAdviceByScore(ScoreTypeEnum type, int score, int id) const;  // id: 0 or 1, there are two
};
struct NickNameLibMgr : BaseJson<NickNameLibMgr, rows::NickNameLib> {
  NickNameLibMgr() : BaseJson("nickNames") {}
  std::string GetNickName() const;  // any
};

}  // namespace app
