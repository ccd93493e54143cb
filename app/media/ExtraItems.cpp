#include "app/media/ExtraItems.h"

#include <cmath>

#include "app/core/ImageMgr.h"
#include "app/core/StringHelper.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIPanelType.h"

namespace app {

void showCover(const std::string& url, Node& on) {
  if (!url.empty()) ImageMgr::Instance()->Show(url, on.get<Picture>(), int(UIPanelType::ExtraLesson));
}

// ---- long titles ----

void TitleMarquee::Rest() {
  swinging.stop();
  move.stop();
  if (!restPlace) restPlace = node().position;
  node().position = *restPlace;
}

void TitleMarquee::ScrollText(float margin) {
  constexpr float seen = 300, extraWay = 20;
  const float hidden = node().get<Text>().extent().x - seen;
  swinging = Swing(-(hidden / 2 + margin), hidden / 2 + margin, hidden + extraWay);
}

void TitleMarquee::ViodeScrollText() {
  constexpr float margin = 10;
  const float hidden = node().get<Text>().extent().x - node().parent()->size.x;
  swinging = Swing(-(hidden + margin), margin, hidden + margin);
}

Routine TitleMarquee::Swing(float left, float right, float way) {
  constexpr float speed = 20;  // units a second
  co_await nextFrame();
  for (bool isGoLeft = true;; isGoLeft = !isGoLeft) {
    move = tween(node(), std::abs(way) / speed).xTo(isGoLeft ? left : right).ease(Ease::Linear);
    co_await move;
    co_await seconds(1);
  }
}

// ---- packages ----

void PackageTile::wake() {
  UIEventManager::AddOnClickHandler(node(), [this] { btnClickAction(curIndex, type); });
}

Node& PackageTile::Bind(const QEMBOExtraPkgItem& entry, PackageChosen callback, int index, Node& picture,
                        const std::string& imageUrl) {
  btnClickAction = std::move(callback);
  curIndex = index;
  type = entry.subType;

  std::string& shown = picture.get<Picture>().image;  // a tile that is used again must not show the package before
  if (!originBg) originBg = shown;
  shown = *originBg;
  showCover(imageUrl, picture);

  for (const char* boot : {"bootLive", "bootKnowledge"}) node(boot).child("title").own<TitleMarquee>().Rest();
  node("bootLive").setActive(IsLive());
  node("bootKnowledge").setActive(!IsLive());
  Node& title = node(IsLive() ? "bootLive" : "bootKnowledge").child("title");
  setText(title, entry.name);
  return title;
}

void ExtraItem::AttachData(const QEMBOExtraPkgItem& entry, PackageChosen callback, int index) {
  constexpr size_t longestStill = 11;
  constexpr float margin = 20;
  const std::string& cover = entry.reviewImages.empty() ? entry.image : entry.reviewImages.front();
  Node& title = Bind(entry, std::move(callback), index, node("bg"), cover);
  if (StringHelper::Length(entry.name) > longestStill) title.own<TitleMarquee>().ScrollText(margin);
  node("label").showOnly(Description(entry.flagType));
}

void LiveItem::AttachData(const QEMBOExtraPkgItem& entry, PackageChosen callback, int index) {
  constexpr size_t longestStill = 12, longestBesideArrow = 7;
  constexpr float margin = 10;
  constexpr Vec maskBesideArrow{260, 63};
  Node& title = Bind(entry, std::move(callback), index, node("mask/bg"), entry.image);
  const bool hasArrow = IsLive() && node("bootLive/arrow").active();
  if (hasArrow) title.parent()->size = maskBesideArrow;
  if (StringHelper::Length(entry.name) <= (hasArrow ? longestBesideArrow : longestStill)) return;
  if (IsLive()) title.own<TitleMarquee>().ViodeScrollText();
  else title.own<TitleMarquee>().ScrollText(margin);
}

void MyLessionItem::InitItem(const QEMBOExtraPkgItem& entry, PackageChosen callback, int index, bool isFirst,
                             const std::string& extraName) {
  Bind(entry, std::move(callback), index, node("cover/bg"), entry.image);
  node("head").setActive(isFirst);
  setText(node("head/bg/name"), extraName);
}

void KnowledgeItem::wake() {
  UIEventManager::AddOnClickHandler(node(), [this] { btnClickAction(curIndex); });
}

void KnowledgeItem::InitItem(const QEMBOExtraPkgItem& knowledgeInfo, Handler<int> callback, int index) {
  btnClickAction = std::move(callback);
  curIndex = index;
  showCover(knowledgeInfo.image, node());
  setText(node("boot/name"), knowledgeInfo.name);
}

// ---- tabs ----

void MenuTabItem::InitItem(const QEMBOPageExtraMenu& menuInfo, Handler<std::string, int> callback, int number) {
  m_menuInfo = menuInfo;
  callBack = std::move(callback);
  index = number;
  showCover(menuInfo.normalImage, node());
  showCover(menuInfo.selectedImage, node("selected"));
  setText(node("name"), menuInfo.name);
  UIEventManager::AddOnClickHandler(node(), {this, &MenuTabItem::OnItemClick});
}

void MenuTabItem::OnItemClick() {
  OnItemSelected();
  callBack(m_menuInfo.code, index);
  if (const Value& operation = operations[m_menuInfo.subType]) node().call(operation.text());
}

COMPONENT(ExtraItem)
COMPONENT(LiveItem)
COMPONENT(MyLessionItem)
COMPONENT(KnowledgeItem)
COMPONENT(KnowledgePanel)
COMPONENT(MenuTabItem)

}  // namespace app
