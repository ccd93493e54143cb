// The front page: a row of large cards that the operators choose, the child's own corner, and the way to the map.
#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

#include "app/account/AccountManager.h"
#include "app/account/WebPanel.h"
#include "app/content/GuideManager.h"
#include "app/content/StageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/core/StringHelper.h"
#include "app/core/TimerManager.h"
#include "app/course/FeeBackUI.h"
#include "app/course/FontPageMenu.h"
#include "app/course/IGuidePanel.h"
#include "app/course/Visitor.h"
#include "app/data/Curriculum.h"
#include "app/data/FreePlay.h"
#include "app/gameshell/GameHost.h"
#include "app/gameshell/GameMgr.h"
#include "app/net/TrailManager.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/clock.h"
#include "engine/tween.h"

namespace app {

// OnEnter and OnResume both lead to Init, which shows what is already held and asks for the cards
// and the user anew; OnPause and OnExit both lead to Rest, which halts what moves or waits.
// Answers may arrive while another page is on top, so the steps that speak, guide or take the
// focus ask for inThisPanel first.
class FontPagePanel : public BasePanel {
 public:
  Ref<Node> head, vip, ZuvireChildVip, orderBtn, douYinBtn, keFuBtn, mapBtn, ani2, left, right, fontPageMenuItem,
      finger, banner, guideLayer;
  Ref<Text> nickname;
  Ref<ScrollRectFontPage> menuList;
  Ref<FeeBackUI> notice;
  FIELDS(BasePanel, head, vip, ZuvireChildVip, orderBtn, douYinBtn, keFuBtn, mapBtn, ani2, left, right,
         fontPageMenuItem, finger, banner, guideLayer, nickname, menuList, notice)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnResumeWithParams(const Arg&) override { OnResume(); }
  void OnPause() override;
  void OnExit() override;
  void OnBackHandler() override {
    // The guide is asked first; only when it does not take the key does the page for quitting
    // open.
    if (!Guide().TakesBackKey()) UIManager::Instance()->PushPanelAsync(UIPanelType::QuitApp);
  }
  std::string TrailName() const override { return "QB_First_column"; }

 private:
  void Init();
  void Rest();
  void ShowButtons();
  void ShowUserInfo(const QEMBOUserInfo& user);
  void TakeMenus(std::vector<QEMBOPageItem> items);
  void ShowMenus(const std::vector<QEMBOPageItem>& items);
  void OnMenuScrollChanged();
  void OnMenuScrollRested();

  void ShowTips();
  // The timer is known by object and method, which is how Rest can clear it with an equal handler.
  void ShowTipsIn(int milliseconds) { QB::Timer->doOnce(milliseconds, {this, &FontPagePanel::ShowTips}); }
  void StartTip();
  void StopTip();
  void ShowMapBtnAni();
  void StopMapBtnAni();
  void CheckGuide();
  void ShowGuide(const std::string& key);
  void OnGuideClosed(const std::string& guideKey);
  // The layer must carry an IGuidePanel, since the pointer is used without a test.
  IGuidePanel& Guide() const { return *guideLayer->has<IGuidePanel>(); }

  void OnMenuItemClick(const QEMBOPageItem& item);

  std::vector<Ref<FontPageMenuItem>> menuItems;
  std::optional<QEMBOPageItem> freeLessonData;
  double lastPlayDragEffect = 0;
  // Card 1 is the one in the middle while the row has not been scrolled. It changes only when the
  // row comes to rest.
  int curIndex = 1;
  bool isShowGuide = false;
  bool isEntered = false;  // anew: its cards are to take the focus, and to invite
  Tween mapBtnTween;
};

// ---- where cards and buttons lead ----

static void jumpToWeb(const std::string& url, const std::string& name = {}, QEMBOH5Type type = QEMBOH5Type::UnKnown) {
  PanelMgr::Open(UIPanelType::Web, {WebPanel::Param::Create(url, name, type)});
}
static void jumpToExpLesson() {  // a page of the downloaded scripts, which may lack it
  if (!QEMBOCS2LuaBridge::OpenLuaPanel("QBExpMain")) PanelMgr::OpenPopUp(Curriculum::promise);
}
static void jumpToLesson(const QEMBOPageItem& item) {  // a game, or a whole unit
  const bool isGame = item.type == QEMBOPageItemType::Content;
  const bool isThere = isGame ? GameHost::Exists(item.unit, item.stage)
                              : QB::Stage->UnitIsOpen(item.unit) || item.unit > StageManager::MAX_UNIT;
  // Asked before membership, so that nobody is sent to the order page for something that is not
  // there.
  if (!isThere) return PanelMgr::OpenPopUp(Curriculum::promise);
  if (!userIsMember()) {
    if (item.freeCount < 1 && item.freeInDays > 0) FreePlay::UsedUp(item.freeInDays);
    // Without free plays left the way ends at the order page; UsedUp is called before that only
    // for cards that have freeInDays.
    if (item.freeCount < 1)
      return isGame ? PanelMgr::OpenOrderPanelFromGame(item.unit, item.stage)
                    : PanelMgr::OpenOrderPanelFromUnit(item.unit);
    // Unit 3 with stage 2 gives "T3L2"; the whole unit gives "T3L".
    const std::string unit = "T" + std::to_string(item.unit) + "L";
    FreePlay::Await(isGame ? unit + std::to_string(item.stage) : unit,
                    [item] { QB::Page->EnterPageItem(ID::usrId, item); });
  }
  if (isGame) GameContentCotroller::OpenGame(item.unit, item.stage, true);
  else GameContentCotroller::OpenUnit(item.unit, true);
}
static void jumpToPanel(UIPanelType panel, const std::string& param) {
  // Web is the one panel that gets the parameter; for the others it is dropped.
  if (panel == UIPanelType::Web) PanelMgr::Open(panel, {WebPanel::Param::CreateFromParam(param)});
  else PanelMgr::Open(panel);
}

void FontPagePanel::OnMenuItemClick(const QEMBOPageItem& item) {
  if (!inThisPanel) return;
  Log::Debug("front page: " + nameOf(item.type) + " " + item.name);
  using enum QEMBOPageItemType;
  switch (item.type) {
    case FreeLesson: return PanelMgr::Open(UIPanelType::FreeLesson);
    case SystemLesson: return PanelMgr::Open(UIPanelType::SystemLesson);
    case ExtraLesson: return PanelMgr::Open(UIPanelType::ExtraLesson);
    case ExpLesson: return jumpToExpLesson();
    case H5Page: return jumpToWeb(item.url, item.name);
    case Album:
    case Activity: return jumpToWeb(item.url);
    case Content:
    case ContentList: return jumpToLesson(item);
    case Panel: return jumpToPanel(item.targetPanel, item.panelParam);
    case Unknow: return;
  }
}

static void onDouYinBtnClick() {
  // Without a configured page the button does nothing.
  if (const QEMBOH5Config* page = QB::Config->GetH5Config(QEMBOH5Type::DouYin))
    jumpToWeb(page->url, "抖音", page->type);
}
static void onOrderBtnClick() {
  QB::Trail->ClickBtn(ID::usrId, "QB_homeBriskorder_button");
  PanelMgr::OpenOrderPanelFromOrderBtn("QB_First_Column", "order_First");
}

// ---- coming and going ----

void FontPagePanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(head, [] { PanelMgr::Open(UIPanelType::PersonalCenter); });
  UIEventManager::AddOnClickHandler(douYinBtn, Handler<>(&onDouYinBtnClick));
  UIEventManager::AddOnClickHandler(orderBtn, Handler<>(&onOrderBtnClick));
  UIEventManager::AddOnClickHandler(keFuBtn, [] { PanelMgr::Open(UIPanelType::KeFu); });
  const Handler<> explore = [] { PanelMgr::Open(UIPanelType::MapPrimary); };
  UIEventManager::AddOnClickHandler(mapBtn, explore);
  UIEventManager::TouchOf(node("banner")).click.add(explore);  // the figures that wait there
  menuList->moved.add({this, &FontPagePanel::OnMenuScrollChanged});
  menuList->rested.add({this, &FontPagePanel::OnMenuScrollRested});
  // The row sets isTrueDrag before it calls this, so the finger goes as soon as a drag begins.
  menuList->OnStartDrag = {this, &FontPagePanel::StopTip};
}

void FontPagePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  // Set before Init, because ShowMenus reads it when the cards arrive.
  isEntered = true;
  Init();
}
void FontPagePanel::OnResume() {
  BasePanel::OnResume();
  Log::Debug("--->FontPagePanel 刷新");
  Init();
  // After a return isEntered is usually false, so ShowMenus stops before it would start the tips;
  // this loop does it instead. On entering, OnMenuScrollRested sets the first one.
  QB::Timer->doLoop(5000, {this, &FontPagePanel::ShowTips});
}
void FontPagePanel::OnPause() {
  BasePanel::OnPause();
  Rest();
}
void FontPagePanel::OnExit() {
  BasePanel::OnExit();
  Rest();
}

void FontPagePanel::Init() {
  greetWithMusic();
  QB::Page->GetPageItemList(ID::usrId, [self = Ref(this)](const std::vector<QEMBOPageItem>& items) {
    if (self) self->TakeMenus(items);
  });
  // What is held shows at once. When the answer comes, the user is read from QB::Account again,
  // not from the argument.
  ShowUserInfo(QB::Account->GetUserInfo());
  QB::Account->GetUserInfo(ID::usrId, [self = Ref(this)](const QEMBOUserInfo&) {
    if (self) self->ShowUserInfo(QB::Account->GetUserInfo());
  });
  ShowButtons();
  notice->Play();
  banner->setActive(true);
}

void FontPagePanel::Rest() {  // nothing moves under the page that covers this one
  // StopTip alone would not do: it hides the finger, but the timer would bring it back.
  QB::Timer->clearTimer({this, &FontPagePanel::ShowTips});
  StopTip();
  StopMapBtnAni();
  notice->Stop();
  banner->setActive(false);
}

void FontPagePanel::ShowUserInfo(const QEMBOUserInfo& user) {
  const QEMBOAuthInfo& held = membership();
  nickname->text = StringHelper::CutNickName(user.nickname, 6);
  // The two badges exclude each other; ZuvireChildVip goes before the general one.
  vip->setActive(held.isOrdered() && !held.isZuvireChildDevelopVip);
  ZuvireChildVip->setActive(held.isZuvireChildDevelopVip);
}

void FontPagePanel::ShowButtons() {
  const bool isZuvire = isChannel(ChannelEnum::zuvire_mobile);
  douYinBtn->setActive(QB::Config->IsBtnDouYinShow());
  // Members lose the order button in the zuvire channel only; elsewhere the configuration alone
  // decides.
  orderBtn->setActive(QB::Config->IsBtnFontPageOrderShow() && !(isZuvire && userIsMember()));
  orderBtn->child("ZuvireOrder").setActive(isZuvire);
  orderBtn->child("NormalOrder").setActive(!isZuvire);
}

// ---- the cards ----

void FontPagePanel::TakeMenus(std::vector<QEMBOPageItem> items) {
  const auto isFreeLesson = [](const QEMBOPageItem& item) { return item.type == QEMBOPageItemType::FreeLesson; };
  for (const QEMBOPageItem& item : items)
    if (isFreeLesson(item)) freeLessonData = item;
  // Members do not see the free lesson's card. Its data was put aside above, since ShowGuide needs
  // it even when the card is gone.
  if (userIsMember()) std::erase_if(items, isFreeLesson);
  ShowMenus(items);
  if (inThisPanel) CheckGuide();
}

void FontPagePanel::ShowMenus(const std::vector<QEMBOPageItem>& items) {
  // An empty answer counts as bare only when there are no cards from before; otherwise those stay
  // as they are.
  const bool isBare = inThisPanel && items.empty() && menuItems.empty();
  // Spoken only when the hint is not yet showing, so a second empty answer stays silent.
  if (isBare && !node("mid/none").active()) {
    SoundMgr::Instance()->Tell(node("mid/none/Text").get<Text>().text);
    UIEventManager::SetAsDefault(mapBtn);
  }
  node("mid/none").setActive(isBare);
  if (items.empty()) return;
  constexpr float pitch = ScrollRectFontPage::pitch;
  // Cards are kept and filled anew. Only the difference is destroyed or cloned: from 5 to 3 items,
  // two go.
  while (menuItems.size() > items.size()) {
    menuItems.back()->node().destroy();
    menuItems.pop_back();
  }
  while (menuItems.size() < items.size()) {
    Node& card = fontPageMenuItem->clone(menuList->content());
    card.anchor = {-1, 0};
    // Measured from the left edge to the card's middle: card 0 stands at 190, card 1 at 570.
    card.position = {(float(menuItems.size()) + 0.5f) * pitch, 0};
    card.setActive(true);
    menuItems.push_back(card.get<FontPageMenuItem>());
    menuItems.back()->OnItemClick = {this, &FontPagePanel::OnMenuItemClick};
  }
  for (size_t i = 0; i < items.size(); ++i) menuItems[i]->AttachData(items[i]);
  menuList->content().size.x = float(items.size()) * pitch;
  // New cards have no scale yet, and the arrows depend on the new width.
  OnMenuScrollChanged();
  // The order matters: while the page is covered, the exchange is not reached and isEntered stays
  // set for a later list. Otherwise it is used up, so the focus is taken once for each entry.
  if (!inThisPanel || !std::exchange(isEntered, false)) return;
  // curIndex may lie beyond a shorter list: with one card, min(1, 0) chooses card 0.
  Input::focus = menuItems[std::min(size_t(curIndex), items.size() - 1)]->content;
  // Called by hand, as nothing has scrolled that could come to rest; it sets curIndex and the
  // timer for the tip.
  OnMenuScrollRested();
}

void FontPagePanel::OnMenuScrollChanged() {
  constexpr float aside = 0.9f, passing = 0.92f;
  const float offset = menuList->offset().x, middle = offset / ScrollRectFontPage::pitch + 1;
  for (size_t i = 0; i < menuItems.size(); ++i) {
    // Full size in the middle, 0.9 from one pitch away. At offset 190 middle is 1.5, so cards 1
    // and 2 both get 0.95 and card 0 gets 0.9.
    const float scale = aside + (1 - aside) * std::max(0.f, 1 - std::abs(float(i) - middle));
    // Sounds when a card grows past 0.92, which is when it comes within 0.8 of a pitch of the
    // middle, and not twice within 0.1 s. The old scale is needed here, so SetScale follows.
    if (menuItems[i]->Scale() < passing && scale > passing && Time::now - lastPlayDragEffect > 0.1) {
      lastPlayDragEffect = Time::now;
      SoundMgr::Instance()->PlayEffect(EffectId::Diu);
    }
    menuItems[i]->SetScale(scale);
  }
  // One unit of slack keeps an arrow from showing for a tiny remainder at either end.
  left->setActive(offset > 1);
  right->setActive(offset < menuList->range().x - 1);
  if (menuList->MiddleIndex() != curIndex) StopTip();  // the finger would point at another card
}

void FontPagePanel::OnMenuScrollRested() {
  curIndex = menuList->MiddleIndex();
  // The last card may be out of reach of the middle; then the end of the range is its place.
  // Without the limit the row would never count as arrived and would be centred again and again.
  const float place = std::min(float(curIndex - 1) * ScrollRectFontPage::pitch, menuList->range().x);
  if (std::abs(menuList->offset().x - place) > 1) menuList->Center(curIndex);  // a wheel leaves it anywhere
  else if (inThisPanel) ShowTipsIn(2000);
  if (inThisPanel && !Input::focus && size_t(curIndex) < menuItems.size())
    Input::focus = menuItems[size_t(curIndex)]->content;
}

// ---- invitations ----

void FontPagePanel::ShowTips() {
  // As size_t a negative index becomes huge, so this covers both ends as well as an empty row.
  if (size_t(curIndex) >= menuItems.size()) return;
  const QEMBOPageItemType type = menuItems[size_t(curIndex)]->Data().type;
  // Other cards start nothing, and as StartTip is what sets the next timer, its chain ends with
  // them.
  if (type == QEMBOPageItemType::FreeLesson ||
      (type == QEMBOPageItemType::SystemLesson && !QB::Stage->IsFinishAllUnit()))
    StartTip();
}
void FontPagePanel::StartTip() {
  if (!menuList->isTrueDrag && !menuList->moving() && inThisPanel && !isShowGuide) {
    finger->setActive(true);
    SoundMgr::Instance()->PlayVoice(VoiceId::StartStudy);
  }
  // Set even when the finger was held back by a drag, a guide or a covering page, so the tip is
  // tried again after 7 seconds.
  ShowTipsIn(7000);
}
void FontPagePanel::StopTip() {
  finger->setActive(false);
  SoundMgr::Instance()->StopVoice(VoiceId::StartStudy);
}

void FontPagePanel::ShowMapBtnAni() {
  // The test for a running tween matters because several paths lead here, such as each answer that
  // finds no guide left.
  if (!mapBtnTween.running() && inThisPanel) mapBtnTween = tween(ani2, 1).scaleTo(0.88f).yoyo(-1);
}
void FontPagePanel::StopMapBtnAni() {
  mapBtnTween.stop();
  // A stopped tween leaves the scale somewhere between; the next one has to start from 0.8 again
  // to swing up to 0.88.
  ani2->scale = {0.8f, 0.8f, 0.8f};
}

void FontPagePanel::CheckGuide() {
  if (guideLayer->active()) return;  // its step still waits
  // The steps ask QB::Guide which guide is due and hand its key to ShowGuide; an empty key means
  // that none is.
  node().own<GuideSteps>().ShowNext(
      [](const GuideSteps::Answer& answer) { QB::Guide->GetFontPageGuide(ID::usrId, answer); },
      {this, &FontPagePanel::ShowGuide});
}
void FontPagePanel::ShowGuide(const std::string& key) {
  // Holds back the finger in StartTip for as long as a guide shows.
  isShowGuide = !key.empty();
  if (key.empty()) return ShowMapBtnAni();
  // Without the lesson's data this step is passed over by asking for the next one.
  if (key == GuideKey::FreeLessonGuide && !freeLessonData) return CheckGuide();  // there is no such card
  // The key is copied into the handler, as the reference may not outlive this call. OnGuideClosed
  // uses it to tell which step has ended.
  Guide().ShowGuide(key, {}, [=, this] { OnGuideClosed(key); }, {freeLessonData.value_or(QEMBOPageItem())});
}
void FontPagePanel::OnGuideClosed(const std::string& guideKey) {
  // The free lesson's guide is followed by a check for another step. After any other the page goes
  // back to its own invitations, the finger after 2 seconds and the map button at once.
  if (guideKey == GuideKey::FreeLessonGuide) return CheckGuide();
  isShowGuide = false;
  ShowTipsIn(2000);
  ShowMapBtnAni();
}

COMPONENT(FontPagePanel)

}  // namespace app
