/*
 * Stages the search for a rival and then opens the battle page. On entry InitPanel fills both
 * cards, from a challenged player's entry or from a made-up rival, while ShowGameUI runs a show on
 * fixed and random delays. Replies write into the cards whenever they come, whether the rival's
 * card is visible yet or not. The two strands share mParam and rivalHeadFrameUrl, from which the
 * battle's parameters are made at the end.
 */
#include "app/pk/PkSearchPanel.h"

#include <algorithm>

#include "app/account/Avatar.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/pk/PKManager.h"
#include "app/pk/PKScenePanel.h"
#include "app/pk/PkRival.h"
#include "app/ui/UIManager.h"
#include "engine/random.h"
#include "engine/tween.h"

namespace app {

// Cuts the child's own name as well, since showChild fills both cards.
static constexpr size_t longestRivalName = 6;

void PkSearchPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) mParam = *given;
  InitPanel();
  ShowGameUI();
}

void PkSearchPanel::OnExit() {
  BasePanel::OnExit();
  // ShowFound stops this sound too; here it is for a page that closes before the rival is found.
  SoundMgr::Instance()->StopClip("EffectPkSearching");
}

// ---- the two cards ----

std::string PkSearchPanel::StreakText(int streak) {
  // The sign only chooses the word: -3 reads as three losses in a row, 3 as three wins.
  return std::to_string(std::abs(streak)) + (streak < 0 ? "连败" : "连胜");
}
int PkSearchPanel::RivalsStreak(int childsStreak) {
  // A child's streak of 30 is first cut to 20 and then gives 15 to 24; the limits keep the made-up
  // figure believable.
  const int streak = std::clamp(childsStreak, -10, 20) + Random::between(-5, 4);
  return streak == 0 ? 1 : streak;
}
static int rivalsBrain(int childsBrain) {
  // 1000 gives 800 to 1200, plus up to 49 so that the result looks less round. The product is
  // taken in 64 bits, because times 120 would overflow an int from about 17.9 million.
  return int(int64_t(childsBrain) * Random::between(80, 120) / 100) + Random::between(0, 49);
}

static void showChild(Node& card, const std::string& name, bool isBoy) {
  setText(card.child("NameText"), StringHelper::CutNickName(name, longestRivalName));
  card.child("Sex/manIcon").setActive(isBoy);
  card.child("Sex/womanIcon").setActive(!isBoy);
}
static void showBrain(Node& card, int brain) { setText(card.child("BrainValue"), brain); }
// Holds a Ref and tests it, because the reply may come after the card is gone.
static Handler<int> streakOn(Ref<Node> card) {
  return [card](int streak) {
    if (card) setText(card->child("Standing"), PkSearchPanel::StreakText(streak));
  };
}

void PkSearchPanel::InitPanel() {
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  showChild(*selfPanel, user.nickname, user.sex() == QEMBOSex::Boy);
  showBrain(*selfPanel, user.brainScore);
  QB::PK->GetWinRepeated(ID::usrId, streakOn(selfPanel));
  if (mParam.rivalInfo) ShowChallengeRivalInfo();
  else ShowRandomRivalInfo();
  DataMgr::Instance()->SetPlayOneFree();
}

void PkSearchPanel::ShowChallengeRivalInfo() {
  const SeasonRankItemData& rival = *mParam.rivalInfo;
  showChild(*rivalInfoPanel, rival.name, rival.sex == QEMBOSex::Boy);
  showBrain(*rivalInfoPanel, rival.brain);
  QB::PK->GetWinRepeated(rival.userId, streakOn(rivalInfoPanel));
  rivalInfoPanel->child("HeadImg").get<Avatar>().Show(rival.head, rival.photoFrame);
}

void PkSearchPanel::ShowRandomRivalInfo() {
  showBrain(*rivalInfoPanel, rivalsBrain(QB::Account->GetUserInfo().brainScore));
  // The child's own streak is fetched once more and varied, as a made-up rival has none on the
  // service.
  QB::PK->GetWinRepeated(ID::usrId, [show = streakOn(rivalInfoPanel)](int streak) { show(RivalsStreak(streak)); });
  // The request uses the sex drawn in PkRival::Init, and ShowRivalHeadInfo picks the icon by the
  // same value, so name and icon agree.
  PkRival::Instance()->RandomNick({this, &PkSearchPanel::ShowRivalHeadInfo});
}

void PkSearchPanel::ShowRivalHeadInfo() {
  PkRival& rival = *PkRival::Instance();
  showChild(*rivalInfoPanel, rival.nick, rival.sex == 1);
  // Without frames there is nothing to pick from, and the address stays as it was.
  if (std::vector<std::string> frames = QB::Config->GetPhotoFrameList(); !frames.empty())
    rivalHeadFrameUrl = QB::Config->GetPhotoFrameUrl(Random::pick(frames));
  // Must come before GetHeadUrl, which asks for the picture by the code drawn here.
  rival.RandomHead();
  rival.GetHeadUrl(whileAlive(this, [this](const std::string& head) {
    rivalInfoPanel->child("HeadImg").get<Avatar>().Show(head, rivalHeadFrameUrl);
  }));
}

// ---- the show. It waits for no server: what comes late shows late. ----

Routine PkSearchPanel::ShowGameUI() {
  constexpr float rivalsPlace = 930, besideTheMiddle = 51;
  constexpr int shortestSearch = 3000, longestSearch = 8000;  // milliseconds
  SoundMgr& sound = *SoundMgr::Instance();
  sound.PlayClip("SoundPkSearch");
  sound.PlayClip("EffectPkSearching", true);
  sound.PlayClip("EffectPkSearchIn");
  tween(selfPanel, 0.3).xTo(0);
  // Only this slide is awaited; the child's takes the same 0.3 seconds, so both are in place
  // afterwards.
  co_await tween(rivalPanel, 0.3).xTo(rivalsPlace);
  tween(node("V"), 0.2).xTo(-besideTheMiddle);
  tween(node("S"), 0.2).xTo(besideTheMiddle);
  co_await seconds(0.3);
  node("TX_vs").setActive(true);
  tween(rivalSearchIcon, 0.5).scaleTo(1.2f).yoyo(-1);
  // Drawn in milliseconds and divided as a double, so the search lasts 3 to 8 seconds with
  // fractions.
  co_await seconds(Random::between(shortestSearch, longestSearch) / 1000.);
  ShowFound();
  co_await seconds(1);
  node("Light").setActive(true);
  co_await seconds(2);
  while (!inThisPanel) co_await nextFrame();
  // A known rival is passed on whole. For a made-up one the frame goes along as it stands now,
  // filled in if the name's reply has come by this time.
  const PKScenePanel::Param match = mParam.rivalInfo ? PKScenePanel::Param::Create(*mParam.rivalInfo)
                                                     : PKScenePanel::Param::Create(rivalHeadFrameUrl, mParam.integral);
  UIManager::Instance()->PushPanelAsync(UIPanelType::PKScene, true, {match});
}

void PkSearchPanel::ShowFound() {
  constexpr float titlesPlace = 20, outOfSight = 1400;
  rivalSearchPanel->setActive(false);
  rivalInfoPanel->setActive(true);
  tween(findTitle, 0.3).xTo(titlesPlace);
  tween(searchTitle, 0.3).xTo(outOfSight);
  Node& face = rivalInfoPanel->child("HeadImg");
  // The large size has to be set before the tween starts, so that the face shrinks from five times
  // to its normal size.
  face.scale = {5, 5, 1};
  tween(face, 0.2).scaleTo(1);
  SoundMgr& sound = *SoundMgr::Instance();
  sound.StopClip("EffectPkSearching");
  sound.PlayClip("SoundPkFind");
  sound.PlayClip("EffectPkFinded");
}

COMPONENT(PkSearchPanel)

}  // namespace app
