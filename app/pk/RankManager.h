// The ranks of the country, the city and the monthly season; likes; and what earlier seasons have brought. A request
// that is refused answers with empty records. Every callback may be left out.
#pragma once
#include <optional>

#include "app/account/AccountManager.h"
#include "app/core/Singletons.h"
#include "app/net/records/Seasons.h"
#include "engine/clock.h"

namespace app {

struct QEMBORankedChild {
  int order = 0;
  std::string _head, _photo;  // prop codes or addresses
  QEMBOSex sex = QEMBOSex::UnKnown;
  std::string name, zone;
  int brain = 0;
  FIELDS(Record, order, _head, sex, name, zone, brain, _photo)
  std::string head() const;  // addresses; empty: none
  std::string photoFrame() const;
};
struct QEMBORankUserInfo : QEMBORankedChild {
  std::string userId;
  int like = 0;
  bool liked = false;  // by the child that asked
  FIELDS(QEMBORankedChild, userId, like, liked)
  std::string ToString() const { return toJson(*this); }
};
struct QEMBOSelfUserInfo : QEMBORankUserInfo {
  int topNum = 0, topPlus = 0;  // the last place that is told exactly: of city and country, of the season
  FIELDS(QEMBORankUserInfo, topNum, topPlus)
  void Clear() { *this = {}; }
};
struct QEMBOGiftUserInfo : QEMBORankedChild {
  std::string gift;
  FIELDS(QEMBORankedChild, gift)
};
struct QEMBOGiftMonthInfo {
  int month = 0;
  std::vector<QEMBOGiftUserInfo> rankList;
  FIELDS(Record, month, rankList)
};
struct QEMBOGainGiftInfo {  // the child's result in a ranking that is over
  bool expired = false;     // the prize can no longer be claimed
  bool isGain = false;
  int rank = 0, brainScore = 0;
  std::string awardName, awardImage;
  bool keepsake = false;  // it stands in the app; otherwise it is sent to the family's address
  FIELDS(Record, expired, isGain, rank, brainScore, awardName, awardImage, keepsake)
};
struct QEMBOSeasonInfo {
  std::string period;
  int season = 0;
  FIELDS(Record, period, season)
  void Clear() { *this = {}; }
};

class RankManager : public VexoManager {
 public:
  using List = std::vector<QEMBORankUserInfo>;
  using Ranked = Handler<const QEMBOSelfUserInfo&, const List&>;
  static constexpr int prizePlaces = 10;

  void GetCountryRank(const std::string& userId, Ranked complete);
  void GetCityRank(const std::string& userId, Ranked complete);
  void GetSeasonRank(const std::string& userId,
                     Handler<const QEMBOSeasonInfo&, const QEMBOSelfUserInfo&, const List&> complete);
  void GetSeasonTop(const std::string& userId, int top, Handler<const List&> complete);
  void GetCityTop(const std::string& userId, int top, Handler<const List&> complete);
  void Like(const std::string& fromUserId, const std::string& toUserId, Handler<bool> complete);

  void GetSeasonGift(const std::string& userId,
                     Handler<const std::vector<int>& /*months*/, const std::vector<QEMBOGiftMonthInfo>&> complete);
  void GetSelfPreSeasonRank(const std::string& userId, Handler<const QEMBOGainGiftInfo&> complete);
  // Of a game that stands alone. A refusal calls nobody back.
  void GetIndieLastRankInfo(const std::string& userId, const std::string& rankingCode,
                            Handler<const QEMBOGainGiftInfo&> complete);

  // The pop-up with the best three of the season before.
  void NeedShowSeasonPopUp(const std::string& userId, Handler<bool> complete);
  void SetSeasonPopUpShow(const std::string& userId, bool shown) { m_seasonPopUpFlag = {userId, Time::now, !shown}; }
  bool GetSeasonPopUpShow(const std::string& userId) const {
    return m_seasonPopUpFlag.flag && m_seasonPopUpFlag.userId == userId;
  }
  void GetPreSeasonTopThree(const std::string& /*userId*/,
                            Handler<const QEMBOSeasonInfo&, const List&> complete) const {
    complete(m_popUpSeasonInfo, m_seasonTopUserInfos);
  }

 private:
  struct SeasonPopUpFlag {
    std::string userId;
    double lastUpdateTime = 0;
    bool flag = false;  // it is still to be shown to that user
  };
  void TakePopUp(const std::string& userId, const UF_SeasonRankResponseData& last);
  SeasonPopUpFlag m_seasonPopUpFlag;
  QEMBOSeasonInfo m_popUpSeasonInfo;
  List m_seasonTopUserInfos;
};

// The child's own result of the season before, and whether its pop-up is still due.
class RankPlayerMgr : public Singleton<RankPlayerMgr> {
 public:
  using Result = UF_SeasonPreUserRankResponseData;
  void SeasonPreRankPop(Handler<bool> callBack);  // false: the server refused, and what was known stays
  const std::optional<Result>& seasonPreUserRankInfoPop() const { return m_seasonPreUserRankInfoPop; }
  void seasonPreUserRankInfoPop(const Result& result);  // within a day only one that is due replaces the user's last
  void ShowSeasonGiftPop();

 private:
  std::optional<Result> m_seasonPreUserRankInfoPop;
  double lastUpdatePreUserRankInfoPopTime = 0;
};

struct RankPlayer {  // a child that is made up, for pages that show a sample
  std::string usrId, nickName;
  int phoId;
  bool isBoyGender;
  int score, likeCount;
  bool isLike = false;
  int rankCountry, rankRegion;
  RankPlayer();
};

}  // namespace app
