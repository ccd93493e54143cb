// The signed-in child, as the screens know it: DataMgr::Instance()->Player. A login begins with a new record.
#pragma once
#include "app/core/DataTool.h"
#include "app/data/QEMBOStageScoreInfo.h"
#include "app/net/records/Tasks.h"

namespace app {

NAMED_ENUM(BindType, None, WX, Apple, XiaoMi, Vivo, Phone, Guest, Zuvire, Aligenie, HuaWei, LenovoZF)

// The course that fits the child's age. Servers call the groups "primary", "middle", "senior" and "aligenie_child".
NAMED_ENUM(QEMBOAgeGroup, UnKnow, Low, Mid, High, AligenieChild)
std::string codeOf(QEMBOAgeGroup group);
QEMBOAgeGroup ageGroupOf(const std::string& code);

struct ScoresStatis : Record {  // one level's last result
  ScoreTypeEnum scoreType = {};
  int unit = 0, level = 0, time = 0, currectCount = 0, errorCount = 0, score = 0;  // time above 0: it was played
  FIELDS(Record, scoreType, unit, level, time, currectCount, errorCount, score)
  static ScoresStatis Of(const QEMBOStageScoreInfo& info);
};

struct Info : Record {
  static constexpr int MAX_UNIT = 42;

  std::string usrTableId, birthday = "2017/1/1";
  StageTypeEnum stageType = StageTypeEnum::None;
  BindType bindType = BindType::None;
  std::string thirdId, openId, wechatOpenId, wechatId, phoneId, appleId, xiaomiId, vivoId, zuvireId, aligenieId,
      huaWeiId, lenovoId, zuvirePayType;
  bool isShowLoginToast = true;

  int gradeBase = 0;  // the highest grade reached in the course
  int freeTrialUnit = 0, freeTrialUintGrade = 0;
  bool hasTrialed = false, limitFreeUnit = false;
  std::vector<ScoresStatis> scoresStatisList = NoScores();  // of grade g at g - 1

  int learnDay = 25, like = 0;
  std::vector<int> signDates;
  bool isSign = false, isFinishFirstLogin = false, isFinishDayTask = false;
  int reviewUnitCount = -1, sScoreCount = -1;  // -1: not known yet
  std::vector<std::string> uF_TaskStats;       // tasks whose reward was taken
  std::vector<UF_UserTask> uF_UserTasks;

  int brainScore = 0, winningStreak = 0, pkCount = 0, pkWinCount = 0;
  int toolTips = 0, toolStrengthen = 0, toolProtect = 0;  // how many of these props are left
  std::vector<std::string> headStore, skinStore;          // codes of owned props
  std::vector<int> giftList, medalList, achievementList;  // ids of owned prizes

  FIELDS(Record, usrTableId, birthday, stageType, bindType, thirdId, openId, wechatOpenId, wechatId, phoneId, appleId,
         xiaomiId, vivoId, zuvireId, aligenieId, huaWeiId, lenovoId, zuvirePayType, gradeBase, freeTrialUnit,
         freeTrialUintGrade, hasTrialed, limitFreeUnit, scoresStatisList, learnDay, like, signDates, isSign,
         isFinishFirstLogin, isFinishDayTask, reviewUnitCount, sScoreCount, uF_TaskStats, uF_UserTasks, brainScore,
         winningStreak, pkCount, pkWinCount, toolTips, toolStrengthen, toolProtect, headStore, skinStore, giftList,
         medalList, achievementList)

  static std::vector<ScoresStatis> NoScores();  // an empty record for each level of the course
  void SetScore(const ScoresStatis& score);     // in place of the level's last one
};

struct PlayerContactInfo {  // where goods are sent
  std::string detailAddress, realName, province, city, area, phone, userContactId;
};

}  // namespace app
