// The result of a stand-alone game, beside the child's best.
#include "app/core/SoundMgr.h"
#include "app/indie/IndiePages.h"
#include "engine/random.h"
#include "engine/tween.h"

namespace app {
using namespace parts;

struct QBWinIndieGameItem : Component {
  void ShowIndieScoreField(const IndieScoreField& field) {
    setText(node("FieldName"), field.des);
    setText(node("FieldValue"), field.content);
  }
};

class QBWinIndieGamePanel : public IndiePage {
 public:
  Ref<Node> Scale, NewRecordIcon, retryBtn, rankBtn;
  FIELDS(IndiePage, Scale, NewRecordIcon, retryBtn, rankBtn)

  void wake() override {
    IndiePage::wake();
    onClick(*retryBtn, {this, &QBWinIndieGamePanel::OnRetryClick});
    onClick(*rankBtn, [this] { PanelMgr::Open(UIPanelType::QBIndieRank, {m_param.game}); });
  }

  void OnEnter(const Args& args) override {
    IndiePage::OnEnter(args);
    Input::pageTurned(true);
    if (const IndieWinParam* given = args.get<IndieWinParam>()) m_param = *given;
    rankBtn->setActive(m_param.isShowRankBtn);
    if (m_param.scoreInfo) {
      PlayResultSounds();
      node("Confetti").setActive(m_param.scoreInfo->HasWonAnything());
      ShowReport(m_param.scoreInfo->GetReportScoreFields(m_param.bestScoreInfo));
    }
    Reveal();
  }

  void OnBackHandler() override {
    SetPanelInteractable(false);
    UIManager::Instance()->PushPanel(UIPanelType::QBIndie, true, {m_param.game});
    UIManager::Instance()->RemovePanel(UIPanelType::QBLoadingIndieGame);
  }

 private:
  void PlayResultSounds() const {
    SoundMgr& sound = *SoundMgr::Instance();
    sound.StopAllClip();
    if (!m_param.isNewRecord && m_param.scoreInfo->resultLevel == 0) {
      sound.PlayClip("IndieGameResultBad");
      Comfort();
      return;
    }
    sound.PlayClip("EffectFinishLevel");
    if (m_param.isNewRecord) sound.PlayClip("IndieNewRecord");
    else sound.PlayClip(Random::between(0, 1) ? "SoundCurrect7" : "SoundCurrect1");
  }

  Routine Comfort() const {
    constexpr double tuneAlone = 0.5;  // seconds, in which it is at its loudest
    co_await realSeconds(tuneAlone);
    SoundMgr::Instance()->PlayClip("SoundError5");
  }

  void ShowReport(const IndieReportInfo& report) {
    const std::string layout = "Lines" + std::to_string(report.scoreFields.size());
    node("Layouts").showOnly(layout);
    size_t line = 0;
    for (Node* item : node(layout).children())
      item->get<QBWinIndieGameItem>().ShowIndieScoreField(report.scoreFields[line++]);
    node("BestScore").setActive(!report.bestDes.empty());
    setText(node("BestScore/Content"), report.bestDes);
  }

  Routine Reveal() {
    constexpr double growing = 0.2;  // seconds
    NewRecordIcon->setActive(false);
    Scale->scale = {0.5f, 0.5f, 1};
    Scale->setActive(true);
    tween(Scale, growing).scaleTo(1).unscaled();
    co_await realSeconds(growing);
    UIEventManager::SetAsDefault(retryBtn);
    co_await nextFrame();
    if (!m_param.isNewRecord) co_return;
    NewRecordIcon->scale = {2, 2, 1};
    NewRecordIcon->setActive(true);
    tween(NewRecordIcon, growing).scaleTo(1).unscaled();
  }

  void OnRetryClick() {
    if (!userIsMember() && !m_param.game.TakeFreePlay()) return;
    SetPanelInteractable(false);  // one tap uses one play
    UIManager::Instance()->PushPanel(UIPanelType::QBLoadingIndieGame, true, {m_param.game});
  }

  IndieWinParam m_param;
};

COMPONENT(QBWinIndieGameItem)
COMPONENT(QBWinIndieGamePanel)

}  // namespace app
