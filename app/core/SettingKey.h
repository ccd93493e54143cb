// Names of the settings kept for each user, and the counters among them.
#pragma once
#include <string>

namespace app {

// Gives each setting's stored name a constant, so that readers and writers of a setting share one
// spelling. The text, not the member's name, is what identifies a stored value, and the two differ
// in places: key_LastMapIndex stands for "LastMapIndex", and AggrementProtocolLoading for
// "AgreeServiceLoading". Take the text from the member rather than typing it again, and keep odd
// spellings, for a value saved under the old text is not found under a new one.
struct SettingKey {
  static constexpr const char *defaultString = "defaultString", *LatestOpenUrl = "key_LatestOpenUrl",
                              *AggrementProtocolLoading = "AgreeServiceLoading",
                              *AggrementProtocolLogin = "AggrementProtocolLogin",
                              *AggrementVersion = "AggrementVersion", *UseTime = "UseTime", *RestTime = "RestTime",
                              *PreShowEyePanelTime = "PreShowEyePanelTime", *PreUseTime = "PreUseTime",
                              *ExitTime = "ExitTime", *AddRestTime = "AddRestTime", *MapHomeBtnShow = "MapHomeBtnShow",
                              *MapExtraLessonBtnShow = "MapExtraLessonBtnShow",
                              *MapChallengeBtnShow = "MapChallengeBtnShow", *MapIndieBtnShow = "MapIndieBtnShow",
                              *MapShopBtnShow = "MapShopBtnShow", *MapLotteyBtnShow = "MapLotteyBtnShow",
                              *MapOrderBtnShow = "MapOrderBtnShow", *MapActivityBtnShow = "MapActivityBtnShow",
                              *MapTrainBtnShow = "MapTrainBtnShow", *MapCourseBtnShow = "MapCourseBtnShow",
                              *ReportGoodPercent = "ReportGoodPercent", *ReportPoorPercent = "ReportPoorPercent",
                              *ReportGoodAdvice = "ReportGoodAdvice", *ReportPoorAdvice = "ReportPoorAdvice",
                              *ReportCharacter = "ReportCharacter", *ReportPoors = "ReportPoors",
                              *ReportRecommends = "ReportRecommends", *ReportMaxScore = "ReportMaxScore",
                              *ReportMinScore = "ReportMinScore", *key_GameRemind = "key_GameRemind",
                              *key_LastMapIndex = "LastMapIndex", *key_UnLockUnitPerDay = "key_UnLockUnitPerDay",
                              *TodayPKCount = "TodayPKCount", *DayTaskGuide = "DayTaskGuide",
                              *IndieAwardsPop = "IndieAwardsPop", *T601L5ChallangeTimes = "T601L5ChallangeTimes",
                              *T603L1ShowGuide = "T603L1ShowGuide", *T603L1BreakGuide = "T603L1BreakGuide",
                              *TemplateUrlVersion = "templateUrlVersion";
};

// Counts per unit and level, with storage reached through two replaceable function pointers. Being
// plain pointers, they accept a free function or a lambda without captures, so whatever takes over
// must find the current user by itself.
struct SettingUtility {
  static bool GetIfPrimaryGameGuide(int unit, int level);  // the game's guide has not been shown yet
  static void AddGuideTimes(int unit, int level);

  // The user's settings take these over; until then the device's preferences serve.
  static int (*getInt)(const std::string& key);
  // Replace it together with getInt; with only one of them exchanged, a count would be written to
  // one store and read from another.
  static void (*setInt)(const std::string& key, int value);

  // ---- for others: nothing in the app calls these ----
  static bool IsIndieGameFreeToPlay(int unit, int level, int canPlayCount);  // today
  // Kept apart from the check above: asking whether a game is free returns only a bool, and a play
  // is reported by this separate call.
  static void AddIndieGamePlayCount(int unit, int level);
};

}  // namespace app
