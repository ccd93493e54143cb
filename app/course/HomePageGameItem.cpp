/*
 * Shows one game of the training page and decides what a tap on it does. AttachData derives the
 * unit, the level and the corner rule from the material, and the corner and the tap both rely on
 * them, so it has to run first. A tap then ends in the game, on the order page or in a pop-up,
 * depending on membership, platform and the free plays left today.
 */
#include "app/course/HomePageGameItem.h"

#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/StringHelper.h"
#include "app/course/Visitor.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/data/FreePlay.h"
#include "app/data/GradeTool.h"
#include "app/data/Numbers.h"
#include "app/gameshell/GameHost.h"
#include "app/gameshell/GameMgr.h"
#include "app/net/WebMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

// That platform sells a membership of its own, and nothing is free there.
static bool isAligenie() { return isChannel(ChannelEnum::aligenie_mobile); }

void HomePageGameItem::wake() {
  UIEventManager::AddOnClickHandler(node(), {this, &HomePageGameItem::OnItemClickHandler});
}

void HomePageGameItem::AttachData(const UnitColumnMaterials& material) {
  data = material;
  name->text = data.name;
  // Items are used again for other materials, so the old picture is cleared and does not stand
  // under the new name while the next one loads.
  img->image.clear();
  ImageMgr::Instance()->Show(WebMgr::imageUrlPrefix + jsonOf(data.imageUrl)["img0"].text(), img,
                             int(UIPanelType::HomePage));

  constexpr size_t digits = 3;
  int grade = 0;
  // The last three digits of the code are the grade: "QB1009900006" gives "006" and so 6. A
  // shorter code leaves it at 0, which names no unit.
  if (data.objectCode.size() >= digits) readNumber(data.objectCode.substr(data.objectCode.size() - digits), grade);
  reviewUnit = grade > 0 ? GradeTool::ToUnitByGrade(grade) : 0;
  reviewLevel = GradeTool::ToLevelByGrade(grade);

  rule = CornerRule(data.description);
  if (rule.isLimitFree && !isAligenie()) Plays().BeginDay();
  if (rule.isFree && !isAligenie()) Plays().Forget();
  ShowCornerMarker();
}

void HomePageGameItem::ShowCornerMarker() {
  cornerText->text = rule.HasWords() ? rule.parts.back() : rule.isFree ? "免费" : rule.isLimitFree ? "限免" : "会员";
  // A label that promises something free is hidden once the day's plays are used up; other labels
  // stay.
  const bool isUntrue = IsUsedUp() && StringHelper::Contains(cornerText->text, "免");
  corner->setActive(rule.HasCorner() && !userIsMember() && !isAligenie() && !isUntrue);
}

bool HomePageGameItem::TakeFreePlay() {
  if (GlobalConfig::Instance()->free || rule.isFree) return true;
  if (!rule.isLimitFree) return false;
  const bool isOver = IsUsedUp();
  DataMgr::Instance()->isLimitCountUseOver = isOver;
  // The play is not counted here but by the handler given to FreePlay::Await. That handler holds
  // its own copy of the DayPlays, so it does not depend on this item.
  if (isOver) FreePlay::UsedUp(1);
  else FreePlay::Await(GradeTool::ToGameName(reviewUnit, reviewLevel), [plays = Plays()] { plays.Add(); });
  return !isOver;
}

void HomePageGameItem::OnItemClickHandler() {
  // A missing game is ruled out first, so it neither costs a free play nor leads to an order.
  // TakeFreePlay is reached only for children without a membership, and not on Aligenie.
  if (!GameHost::Exists(reviewUnit, reviewLevel)) PanelMgr::OpenPopUp(Curriculum::promise);
  else if (!userIsMember() && (isAligenie() || !TakeFreePlay()))
    PanelMgr::OpenOrderPanelFromGame(reviewUnit, reviewLevel);
  else if (isAligenie()) PanelMgr::OpenMapGame(reviewUnit, reviewLevel);  // nobody is asked about the download
  else GameContentCotroller::OpenGame(reviewUnit, reviewLevel, true);
}

COMPONENT(HomePageGameItem)

}  // namespace app
