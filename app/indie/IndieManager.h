// The games that stand alone: which there are, the child's records in them, their rankings and prizes. Every callback
// comes once; what could not be had is null or empty.
#pragma once
#include <map>
#include <optional>

#include "app/core/GameEntry.h"
#include "app/data/IndieScoreInfo.h"
#include "app/net/records/IndieRanks.h"
#include "engine/ui.h"

namespace app {

struct IndieGameInfo {
  std::string gameCode, name, desc, bannerUrl, hallBannerUrl, rankTitleUrl, homepageTitleUrl, rule;
  int freeCount = 0;  // plays a day
  bool hasRank = false, hasActivity = false;
  int freeLevel = 0;  // the first that is closed without a paid membership; 0: none is
  std::string rankTitle1, rankTitle2, notes;
  FIELDS(Record, gameCode, name, desc, bannerUrl, hallBannerUrl, rankTitleUrl, homepageTitleUrl, rule, freeCount,
         hasRank, hasActivity, freeLevel, rankTitle1, rankTitle2, notes)
};
struct IndiePanelConfig {
  std::vector<std::string> imgUrlList;
  std::string panelName;
};
struct IndieUpdateScoreInfo {
  std::string extra;
  int ranking = 0;
  bool newRecord = false;
};
struct IndieRankInfo {
  std::string name;
  int order = 0;  // -1: the child has no entry
  std::string headUrl;
  IndieScoreInfo::Shared scoreInfo;
};
using IndieRewardInfo = IndieRankInfo;
using IndieActivityConfigInfo = GetRankActivityConfigData;
struct IndieActivityRankInfo {
  std::vector<IndieRankInfo> rankInfos;
  std::optional<IndieRankInfo> selfRankInfo;
  std::optional<IndieActivityConfigInfo> activityConfigInfo;
  bool isShowRewardList = false;
};
struct IndieSeasonRewardInfo {
  int seasonIndex = 0;
  std::vector<IndieRewardInfo> rankingList;
  bool keepsakes = false;  // its prizes are pictures in the app, and need no address
};

enum class QEMBOExamType { Unknown, Knowledge, Observer, Listen, Memory };
struct QEMBOExamOptionInfo {
  std::string optionVoices, optionImage, optionText;
  bool optionAnswer = false;
};
struct QEMBOExamInfo {  // a question of the quiz
  QEMBOExamType type = QEMBOExamType::Knowledge;
  std::string code, name, broadcastExam, openingSpeech, openingPicture, captionImage, answerAnalysis;
  std::vector<QEMBOExamOptionInfo> optionInfos;
  void Clear() {
    optionInfos.clear();
    type = QEMBOExamType::Knowledge;
  }
};
struct QEMBOT603L2QuesInfo {
  std::string banner;
  int posx = 0, posy = 0;
};
struct QEMBOGameT603L2Info {  // a set of pictures in which to spot a difference
  std::string bannner;
  std::vector<QEMBOT603L2QuesInfo> quesInfos;
  void Clear() { *this = {}; }
};

struct PageDetailResponseGroup;
struct PageDetailResponseMaterial;

class IndieManager : public VexoManager {
 public:
  using Ranking = std::vector<IndieRankInfo>;
  static std::string GetGameCode(int unit, int level);

  // ---- the games ----
  void GetGameListInfo(Handler<const std::vector<IndieGameInfo>&> complete);
  void GetGameInfo(const std::string& gameCode, Handler<const IndieGameInfo*> complete);
  void GetGameInfo(int unit, int level, Handler<const IndieGameInfo*> complete);
  bool IsRankGame(int unit, int level) const;  // false until the games are loaded

  // ---- the child's records ----
  // The record is kept until the service has it; while it has to wait, `complete` gets nothing.
  void UpdateGameScore(int unit, int level, const IndieScoreInfo& scoreInfo,
                       Handler<const IndieUpdateScoreInfo*> complete);
  void GetGameBestScore(int unit, int level, const RequestText& gradeCode, Handler<IndieScoreInfo::Shared> complete);
  // The total record, which holds the histories of all three lists.
  void GetGameAllRankScore(int unit, int level, const RequestText& gradeCode, Handler<IndieScoreInfo::Shared> complete);

  // ---- rankings and prizes ----
  void GetGameRank(int unit, int level, Handler<const Ranking&, const IndieRankInfo& /*own*/> complete);
  void GetRankListByActivity(int unit, int level, Handler<const IndieActivityRankInfo&> complete);
  void GetActivityConfig(int unit, int level, Handler<const IndieActivityConfigInfo*> complete);
  void GetGameSeasonRewardList(int unit, int level, Handler<const std::vector<IndieSeasonRewardInfo>&> complete);

  // ---- pictures of the pages, and what two games are made of ----
  void GetPanelConfig(const std::string& panelName, Handler<const IndiePanelConfig*> complete);
  void ShowPanelConfigImage(const std::string& panleName, Ref<Picture> image, int imgIndex);

  static IndieGameInfo ParseGameInfo(const PageDetailResponseMaterial& material);
  static QEMBOExamInfo PraseExamData(const ExamRandInfoData& data);
  static QEMBOGameT603L2Info ParsePictureSet(const PageDetailResponseGroup& group);

  // ---- for others: nothing in the app calls these ----
  void GetGameReward(int unit, int level, Handler<const Ranking&, int /*winningRank*/, int /*awardSize*/> complete);
  void GetExamListData(Handler<const std::vector<QEMBOExamInfo>&> complete);
  void GetGameT603L2Data(Handler<const std::vector<QEMBOGameT603L2Info>&> complete);

 private:
  void LoadGameInfo(Handler<> complete);
  const IndieGameInfo* FindGame(const std::string& gameCode) const;
  void GetAllPanelConfig(Handler<> complete);

  std::vector<IndieGameInfo> m_gameInfoList;
  std::map<std::string, IndiePanelConfig> panelConfigDic;
  std::vector<QEMBOExamInfo> m_examInfos;
  std::vector<QEMBOGameT603L2Info> m_gameT603L2Infos;
};

}  // namespace app
