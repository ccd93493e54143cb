// A unit's learning report: one long page that tells what the child can do, and what would help. Its preview for those
// who have not paid is the same page with fewer sections. Some are locked for all but members.
#pragma once
#include "app/content/QEMBOReportInfo.h"
#include "app/net/records/Reports.h"
#include "app/ui/BasePanel.h"
#include "engine/controls.h"
#include "engine/ui.h"

namespace app {

struct QEMBOReportResDetail;

class ReportPanel : public BasePanel {
 public:
  struct Param {
    int unit = 0;
    bool isFree = false;     // a unit of the free trial
    bool isUnitEnd = false;  // it was finished just now: the latest scores count
    bool onlyScore = false;
    static Param Create(int unit, bool isFree) { return {unit, isFree}; }
  };

  Ref<ScrollView> scrollView;
  Ref<Node> Items, CloseBtn, OrderBtn, SoundBtn, mascotObj, particle, fenxiPnl, starObjs, prizeTrans;
  Ref<Text> unitTxt, scoreUnitTxt, unitCoinTxt, learnTimeTxt, currectCountTxt, currectRateTxt, perLearnTimeTxt;
  FIELDS(BasePanel, scrollView, Items, CloseBtn, OrderBtn, SoundBtn, mascotObj, particle, fenxiPnl, starObjs,
         prizeTrans, unitTxt, scoreUnitTxt, unitCoinTxt, learnTimeTxt, currectCountTxt, currectRateTxt, perLearnTimeTxt)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnExit() override;
  void OnBackHandler() override { OnCloseButtonClick(); }
  std::string TrailName() const override { return "QB_report_column"; }

 protected:
  // Where the preview differs.
  virtual bool IsUnlocked() const;
  virtual void ShowOutlook();  // growth, character, profession, and the radar to come
  virtual void OnClickLock();

  void OnClickOrderBtn();
  Param m_param;

 private:
  void GetUserScore();
  void LoadTexts();
  void LoadPrize();
  Routine ShowLeftPnl();
  Routine ShowStarUI(int count);
  Routine ShowRightPnl();

  void ShowItems();
  void ShowGood();
  void ShowPoor();
  void ShowPictures(const std::string& section, const std::string& codes, bool isRecommended);

  void ScrollValueChange();
  void FillRing(Node& section, float part);
  float OffsetOf(const Node& section) const;  // at which it stands in the middle of the screen
  bool IsSeen(const Node& section) const;
  void LinkSections();

  void OnClickSoundBtn();
  Routine Speak();
  void StopSpeaking();

  QEMBOUnitScoreInfo m_unitScore;
  QEMBOReportInfo reportInfo;
  std::vector<ReportJsons> reportJsons;
  std::vector<ReportAdviceJson> reportAdviceJsons;
  std::vector<ReportScoreLevelJson> reportScoreLevelJsons;
  std::vector<std::string> soundNames;
  Routine soundCor;
  bool isGoodImg = false, isPoorImg = false;  // the ring has filled
};

class FreeReportPanel : public ReportPanel {
 public:
  void OnResume() override;
  void OnCloseButtonClick() override;

 private:
  bool IsUnlocked() const override;
  void ShowOutlook() override {}
  void OnClickLock() override { OnClickOrderBtn(); }
};

}  // namespace app
