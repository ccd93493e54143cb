/*
 * Fills the shop's tabs and handles presses on their tiles. The course tab asks for the banners
 * first and for the courses in the reply, because the places of the courses depend on the number
 * of banners. The counters that come with the courses go to the callback given to Init and to each
 * course tile. A pressed course opens or goes through Course::Unlock, while memberships and toys
 * go to Goods::Press; both ways pass Checkout::Enter first and finish with Checkout::Leave.
 */
#include "app/shop/ShopTabs.h"

#include "app/account/AuthManager.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/shop/Checkout.h"
#include "app/shop/Purchases.h"
#include "app/shop/ShopViews.h"
#include "service/Money.h"

namespace app {

// ---- a banner ----

class BannerItem : public Component {
 public:
  void InitItem(const QEMBOShopBannerInfo& bannerInfo) {
    showPicture(bannerInfo.image, node("bg"), UIPanelType::Shopping);
    setText(node().child("name"), bannerInfo.name);
    setText(node().child("price/num"), std::to_string(bannerInfo.price));
    node("price").setActive(!membership().isPayOrder());
    UIEventManager::AddOnClickHandler(node("bg"), [stake = bannerInfo.price] { openBattle(stake); });
  }
};

// ---- a course ----

class CourseItem : public Component {
 public:
  void InitItem(const QEMBOShopLessonInfo& courseInfo, const QEMBOShopLessonData& counters);
  void wake() override { onTilePressed(node(), "price", {this, &CourseItem::OnItemClick}); }

 private:
  void ShowPrice();
  void OnItemClick();
  void OpenContent(bool isOpen);
  // Asked anew at each call from the manager's unlocks, not from the isBuy of the listing, so a
  // purchase shows without a new listing.
  bool IsOpen() const { return userIsMember() || QB::Shop->Unlocks().IsUnlocked(course.code); }
  Course course;
  QEMBOShopLessonData baseInfo;
};

void CourseItem::InitItem(const QEMBOShopLessonInfo& courseInfo, const QEMBOShopLessonData& counters) {
  course = {courseInfo.id, courseInfo.name, courseInfo.price};
  baseInfo = counters;
  setText(node().child("name"), course.name);
  setText(node().child("price/num"), std::to_string(course.price));
  showPicture(courseInfo.image, node("gameImage"), UIPanelType::Shopping);
  node("wholeUnit").setActive(Course::CheckUnitCode(course.code));
  ShowPrice();
}

// A member sees the icon and no end date, since access does not hang on the week's unlock; others
// see the date on an open course. Either way an open course shows price/locked in place of the
// price.
void CourseItem::ShowPrice() {
  node("gameImage/icon").setActive(userIsMember());
  const Ref<Node> until = node("gameImage/until");
  until->setActive(IsOpen() && !userIsMember());
  setText(until->child("Text"), IntegralShopBusinessData::LastsUntil());
  node("price/locked").setActive(IsOpen());
  node("price/num").setActive(!IsOpen());
  node("price/cost").setActive(!IsOpen());
}

void CourseItem::OnItemClick() {
  if (!Checkout::Enter()) return;
  // Every path from here on must call this handler or pass it on, as it is what leaves the
  // checkout.
  const Handler<bool> then = Checkout::Leave({this, &CourseItem::OpenContent});
  // Comes before IsOpen, so a course that is not offered stays shut even for a member.
  if (!course.IsOffered()) {
    Course::TellNotOffered();
    return then(false);
  }
  if (IsOpen()) return then(true);
  baseInfo.dayCount = QB::Shop->Unlocks().UnlockedCountToday();  // the listing may be older than the last purchase
  baseInfo.unlockCount = QB::Shop->Unlocks().UnlockedCountWeek();
  course.Unlock(
      baseInfo, [code = course.code](Handler<bool> recorded) { QB::Shop->BuyLesson(ID::usrId, code, recorded); }, then);
}

void CourseItem::OpenContent(bool isOpen) {
  if (!isOpen) return;
  ShowPrice();
  DataMgr::Instance()->IsIntegralShopGame = false;
  course.Open();
}

// ---- the courses ----

static Vec cellOf(size_t index, float width) {
  // Fills column by column, with y falling downwards: index 3 at width 484 is in the second
  // column, lower row, at (484, -279).
  return {float(index / 2) * width, index % 2 ? -CoursePanel::rowHeight : 0};
}
Vec CoursePanel::PlaceOfBanner(size_t index) { return cellOf(index, bannerWidth); }

// Under an odd banner there is room for the first two courses.
Vec CoursePanel::PlaceOfCourse(size_t index, size_t banners) {
  // With 3 banners, courses 0 and 1 stand at x 484 and 726 in the lower row, and course 2 starts
  // at 4 / 2 * 484 = 968. It works because a banner is as wide as two courses.
  const size_t underBanner = banners % 2 ? 2 : 0;
  if (index < underBanner) return PlaceOfBanner(banners) + Vec{float(index) * courseWidth, 0};
  return cellOf(index - underBanner, courseWidth) + Vec{float((banners + 1) / 2) * bannerWidth, 0};
}

constexpr float margin = 27;  // for the ring of the focus

// Turns an upper left corner into the tile's centre: a banner at (0, 0) gets (269, -166.5).
static void put(Node& tile, Vec corner, float width) {
  tile.position = corner + Vec{margin + width / 2, -margin - CoursePanel::rowHeight / 2};
}

void CoursePanel::ShowUI() { QB::Shop->GetBannerList(ID::usrId, {this, &CoursePanel::ShowBanners}); }

void CoursePanel::ShowBanners(const std::vector<QEMBOShopBannerInfo>& banners) {
  // An empty reply keeps the earlier banners, and ShowCourses counts those tiles, so the courses
  // still line up with them.
  if (!banners.empty()) showCopies(bannerItems, banners.size(), *bannerItemPrefab, courseParent);
  for (size_t i = 0; i < banners.size(); ++i) {
    put(*bannerItems[i], PlaceOfBanner(i), bannerWidth);
    bannerItems[i]->get<BannerItem>().InitItem(banners[i]);
  }
  QB::Shop->GetLessonList(ID::usrId, {this, &CoursePanel::ShowCourses});
}

void CoursePanel::ShowCourses(const QEMBOShopLessonData& counters, const std::vector<QEMBOShopLessonInfo>& courses) {
  // A failed refresh leaves the earlier courses on view; the notice is for a tab that has none
  // yet.
  const bool isEmpty = courses.empty() && courseItems.empty();
  showNotice(node(), isEmpty, {this, &CoursePanel::ShowUI});
  courseParent->setActive(!isEmpty);
  if (courses.empty()) return;
  m_loadComplete(counters);
  showCopies(courseItems, courses.size(), *courseItemPrefab, courseParent);
  for (size_t i = 0; i < courses.size(); ++i) {
    put(*courseItems[i], PlaceOfCourse(i, bannerItems.size()), courseWidth);
    courseItems[i]->get<CourseItem>().InitItem(courses[i], counters);
  }
  // The right edge of the last course plus a margin at both ends: 3 banners and 20 courses give
  // 2904 + 242 + 54 = 3200.
  courseParent->size.x = PlaceOfCourse(courses.size() - 1, bannerItems.size()).x + courseWidth + 2 * margin;
}

// ---- memberships and toys ----

class GoodsPanel : public Component {
 public:
  Ref<Node> itemPrefab, itemParent;
  FIELDS(Component, itemPrefab, itemParent)
  void start() override { ShowUI(); }

 protected:
  virtual void ShowUI() = 0;
  void ShowGoods(const std::vector<QEMBOShopToyInfo>& goods);
  bool isMembership = false;

 private:
  void InitItem(Node& tile, const QEMBOShopToyInfo& info) const;
};

void GoodsPanel::ShowGoods(const std::vector<QEMBOShopToyInfo>& goods) {
  showNotice(node(), goods.empty(), {this, &GoodsPanel::ShowUI});
  // Tiles are added, not reused. ShowUI runs once at the start and again only from the notice for
  // an empty list, so none appear twice.
  for (const QEMBOShopToyInfo& info : goods) InitItem(addCopy(*itemPrefab, itemParent), info);
}

void GoodsPanel::InitItem(Node& tile, const QEMBOShopToyInfo& info) const {
  const bool isGift = info.priceType == QEMBOShopPriceType::Integratal;
  showPicture(info.image, tile.child("bg"), UIPanelType::Shopping);
  setText(tile.child("Text"), shortName(info.name));
  setText(tile.child("price/num"), isGift ? std::to_string(info.price) : Money::price(info.price));
  tile.child("price/cost").setActive(isGift);
  tile.child("price/yuan").setActive(!isGift);
  // Stays empty for toys; only the membership tab hands Goods::Press a way to exchange a gift.
  Handler<const GiftData&> exchange;
  if (isMembership)
    exchange = [info](const GiftData& gift) { exchangeForMembership(info.id, info.name, gift.integral); };
  // The tile outlives the reply, so the info is captured by value.
  onTilePressed(tile, "price", [info, isGift, exchange] {
    if (!Checkout::Enter()) return;
    Goods::Press(isGift ? "gift" : "product", info.id, info.name, exchange, [] { Checkout::Leave(); });
  });
}

class VipPanel : public GoodsPanel {
  void ShowUI() override {
    // Must be set before the request, because InitItem reads it while the reply's tiles are built.
    isMembership = true;
    QB::Shop->GetVipList(ID::usrId, {this, &VipPanel::ShowGoods});
  }
};
class ToyPanel : public GoodsPanel {
  void ShowUI() override { QB::Shop->GetToyList(ID::usrId, {this, &ToyPanel::ShowGoods}); }
};

COMPONENT(BannerItem)
COMPONENT(CourseItem)
COMPONENT(CoursePanel)
COMPONENT(VipPanel)
COMPONENT(ToyPanel)

}  // namespace app
