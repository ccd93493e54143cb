/*
 * Fills the zones of the points shop with tiles and answers presses on them. A zone copies a grid
 * into the list and adds one tile for each material; the data of the tiles lies in groupItems, and
 * a click carries an index into it. Battles take their price from the group's settings, goods ask
 * for prices one after the other, and courses are built over several frames and marked from the
 * week's record. The grid must exist before the first tile is added. Goods and courses go through
 * Checkout::Enter before anything is bought or opened.
 */
#include "app/shop/LayoutGroups.h"

#include <algorithm>

#include "app/account/AuthManager.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/shop/Checkout.h"
#include "app/shop/ShopViews.h"
#include "engine/layout.h"
#include "service/Money.h"

namespace app {

constexpr const char *priceText = "img_integral/txt_integral", *vipZone = "会员专区";

// ---- what all zones share ----

LayoutGroupBase::LayoutGroupBase(Ref<BasePanel> context, PageMaterialGroup data_org, Views views)
    : context(context), data_org(std::move(data_org)), views(views) {}

void LayoutGroupBase::Init() {
  showPicture(shopPictureOf(data_org.imageUrl), views.item->child("icon"), UIPanelType::IntegralShop);
  // Comes before AnchorUpLeft, which sets the margins of this copy, and before AddItem, which puts
  // tiles into it.
  materials_parent = addCopy(*views.materials_parent_prefab, views.parent);
  AnchorUpLeft();
}

void LayoutGroupBase::AnchorUpLeft() {
  Grid& grid = materials_parent->get<Grid>();
  const float columns = float(grid.columns);
  // Three columns of 200 with gaps of 20 take 640; in a view 1001 wide that leaves 180.5 on each
  // side, cut to 180 so that the margin is whole.
  const float width = views.material_item_prefab->size.x * columns + grid.gap * (columns - 1);
  grid.left = std::trunc((views.parent->parent()->size.x - width) / 2);
  grid.right = grid.left;
}

GroupItem& LayoutGroupBase::AddItem(const PageMaterial& material, const std::string& picture) {
  Node& tile = addCopy(*views.material_item_prefab, materials_parent);
  showPicture(picture, tile.child("pic"), UIPanelType::IntegralShop);
  setText(tile.child("mask_title/txt_title"), shortName(material.name));
  // Takes the index this tile is about to get, which is the size before emplace_back below. A
  // reference would break when the vector grows; for the same reason the returned GroupItem& holds
  // only until the next AddItem.
  UIEventManager::AddOnClickHandler(tile, [this, index = groupItems.size()] {
    Log::Debug(TAG + "OnItemClick(" + std::to_string(index) + ")-" + groupItems[index].pageMaterial.name);
    OnItemClick(index);
  });
  return groupItems.emplace_back(GroupItem{material, tile});
}

static void showPoints(Node& tile, int points) {  // with a gem, as in the purse above
  setText(tile.child(priceText), std::to_string(points) + "积分");
  tile.child("img_integral/gem").setActive(true);
}

// ---- battles ----

void LayoutHorizontalGroup::Init() {
  LayoutGroupBase::Init();
  // Passed as the default, so that a missing stake can be told from one that was read; the stake
  // then becomes 1.
  constexpr int unreadable = -1;
  int stake = shopSettingOf(data_org.extra, "pkIntegral", unreadable);
  if (stake == unreadable) {
    Log::Error(TAG + "解析出错，Convert.ToInt32((string)jsonData[‘pkIntegral’])" + data_org.extra);
    stake = 1;
  }
  for (const PageMaterial& material : data_org.materials) {
    GroupItem& tile = AddItem(material, shopPictureOf(material.imageUrl));
    tile.costIntegral = stake;
    showPoints(*tile.item_obj, stake);
    tile.item_obj->child("img_integral").setActive(!membership().isPayOrder());
  }
}

void LayoutHorizontalGroup::OnItemClick(size_t index) {
  const GroupItem& tile = groupItems[index];
  if (namesBattle(tile.pageMaterial.name)) openBattle(tile.costIntegral);
  else Log::Info(TAG + "功能" + tile.pageMaterial.name + "未开发");
}

// ---- memberships and goods ----

void LayoutGoodGroup::Init() {
  LayoutGroupBase::Init();
  for (const PageMaterial& material : data_org.materials) AddItem(material, shopPictureOf(material.imageUrl));
  // Starts the chain of price requests once the tiles stand, so the goods can be seen before their
  // prices arrive.
  GetCostIntegral(0);
}

static std::string priceOf(const Goods& goods) {
  if (!goods.price) return "商品还没有上线";
  return Money::price(*goods.price) + "元";
}

// Each reply asks for the next tile: with three tiles it runs for 0, 1 and 2, and the call with 3
// ends it. A good without a price does not stop the chain. whileAlive guards the callback, which
// uses this.
void LayoutGoodGroup::GetCostIntegral(size_t index) {
  if (index >= groupItems.size()) return;
  const PageMaterial& material = groupItems[index].pageMaterial;
  Goods::Ask(material.type, material.objectCode, whileAlive(this, [this, index](const Goods& found) {
               GroupItem& tile = groupItems[index];
               tile.details = found;
               // Without a price the tile keeps the cost it had, at first 9999.
               tile.costIntegral = found.price.value_or(tile.costIntegral);
               // Gifts cost points and show the gem; products show yuan, or the text that they are
               // not on sale yet.
               if (found.isGift && found.price) showPoints(*tile.item_obj, *found.price);
               else setText(tile.item_obj->child(priceText), priceOf(found));
               GetCostIntegral(index + 1);
             }));
}

void LayoutGoodGroup::OnItemClick(size_t index) {
  if (!Checkout::Enter()) return;
  const PageMaterial& material = groupItems[index].pageMaterial;
  Handler<const GiftData&> exchange;
  // Only the membership zone fills the handler; for goods it goes to Press empty. The code is
  // copied in, so the handler does not depend on the tile.
  if (data_org.name == vipZone)
    exchange = [code = material.objectCode](const GiftData& gift) {
      exchangeForMembership(code, gift.name, gift.integral);
    };
  Goods::Press(material.type, material.objectCode, material.name, exchange, [] { Checkout::Leave(); });
}

// ---- courses ----

Routine LayoutLessonGroup::Build(Component&, Ref<LayoutLessonGroup> zone) {
  // With 10 materials the routine waits before tiles 0, 4 and 8, so no frame builds more than
  // four.
  constexpr size_t tilesPerFrame = 4;
  // Called by its full name because this class's own Init is empty.
  zone->LayoutGroupBase::Init();
  zone->ReadLimits();
  for (const PageMaterial& material : zone->data_org.materials) {
    if (zone->groupItems.size() % tilesPerFrame == 0) co_await nextFrame();
    zone->AddCourse(material, shopPictureOf(material.imageUrl));
  }
  // Asked for after the zone's own tiles stand, since OnShopListed compares against them. The loop
  // below waits for that answer, so that UpdateUI marks the added tiles too.
  QB::Shop->GetLessonList(ID::usrId, {zone.get(), &LayoutLessonGroup::OnShopListed});
  while (!zone->isUnlockedKnown) co_await nextFrame();
  zone->UpdateUI();
}

// What the child has unlocked and only the other shop sells this week stands behind the others.
void LayoutLessonGroup::OnShopListed(const QEMBOShopLessonData&, const std::vector<QEMBOShopLessonInfo>& courses) {
  // Looks at the tiles as they are at that moment, including those just added. With tiles A and B,
  // and a list of B and C bought and D not, only C is added, and once even if listed twice.
  const auto stands = [&](const std::string& code) {
    return std::ranges::any_of(groupItems, [&](const GroupItem& tile) { return tile.pageMaterial.objectCode == code; });
  };
  for (const QEMBOShopLessonInfo& course : courses)
    if (course.isBuy && !stands(course.id)) AddCourse({.name = course.name, .objectCode = course.id}, course.image);
  // Set even when nothing was added, because Build waits for it.
  isUnlockedKnown = true;
}

void LayoutLessonGroup::ReadLimits() {
  // The present values serve as defaults, so a setting that is missing leaves 4 a day and 20 a
  // week.
  uiDataBase.unlockedToday_limit = shopSettingOf(data_org.extra, "exchangeCount", uiDataBase.unlockedToday_limit);
  uiDataBase.unlockedWeek_limit = shopSettingOf(data_org.extra, "weeklyFreeCount", uiDataBase.unlockedWeek_limit);
}

void LayoutLessonGroup::AddCourse(const PageMaterial& material, const std::string& picture) {
  constexpr int unknownPrice = 999;
  GroupItem& tile = AddItem(material, picture);
  tile.costIntegral = Course::PriceOf(material.objectCode, data_org.extra, unknownPrice);
  showPoints(*tile.item_obj, tile.costIntegral);
  tile.item_obj->child("wholeUnit").setActive(Course::CheckUnitCode(material.objectCode));
}

void LayoutLessonGroup::UpdateUI() {
  // The weekly limit is also the number of slots wanted, so ReadLimits must have run before.
  integralShopBusinessData->GetExchangeLesson(uiDataBase.unlockedWeek_limit, {this, &LayoutLessonGroup::ShowMarks});
}

// The result of the read is not used: after a failure the tiles are marked from what is in memory,
// and with no slots none counts as unlocked.
void LayoutLessonGroup::ShowMarks(bool) {
  for (const GroupItem& tile : groupItems) {
    const bool isUnlocked = integralShopBusinessData->IsUnlocked(tile.pageMaterial.objectCode);
    setText(tile.item_obj->child("img_corner/Text"), IntegralShopBusinessData::LastsUntil());
    // A member sees only the play sign, a child who has unlocked the course sees the corner and
    // the play sign, and others see the price.
    tile.item_obj->child("img_corner").setActive(!userIsMember() && isUnlocked);
    tile.item_obj->child("img_integral").setActive(!userIsMember() && !isUnlocked);
    tile.item_obj->child("play").setActive(userIsMember() || isUnlocked);
  }
  integralShopBusinessData->GetUnlockedCountToday({this, &LayoutLessonGroup::BoradcastUpdateBaseMessageUI});
}

void LayoutLessonGroup::BoradcastUpdateBaseMessageUI(int unlockedToday) {
  uiDataBase.unlockedToday = unlockedToday;
  // Counted from the slots in memory, which is why ShowMarks gets here only after the record was
  // asked for.
  uiDataBase.unlockedWeek = integralShopBusinessData->UnlockedCountWeek();
  updateBaseMessageUIHandler(uiDataBase);
}

// The unlock is written even when the shop has closed by then; the course opens only while it is there.
void LayoutLessonGroup::OnItemClick(size_t index) {
  if (!Checkout::Enter()) return;
  const GroupItem& tile = groupItems[index];
  // A copy, so that the callbacks below do not hold on to a tile whose zone may be gone by then.
  const Course course{tile.pageMaterial.objectCode, tile.pageMaterial.name, tile.costIntegral};
  // Leave stands outside whileAlive, so that the checkout is given back even when the zone has
  // gone and the course no longer opens.
  const Handler<bool> OpenContent = Checkout::Leave(whileAlive(this, [course](bool isOpen) {
    if (!isOpen) return;
    DataMgr::Instance()->IsIntegralShopGame = Course::CheckGameCode(course.code);
    course.Open();
  }));

  const auto record = integralShopBusinessData;
  const bool isOpen = userIsMember() || record->IsUnlocked(course.code);
  // With no slots in memory an unlock could not be recorded, so it is refused before Unlock
  // starts. Members and courses already unlocked need no slot.
  if (!course.IsOffered() || (!isOpen && !record->Count())) {
    Course::TellNotOffered();
    return OpenContent(false);
  }
  if (isOpen) return OpenContent(true);

  const QEMBOShopLessonData counters{record->UnlockedCountToday(), uiDataBase.unlockedToday_limit,
                                     record->UnlockedCountWeek(), uiDataBase.unlockedWeek_limit};
  // Holds the record itself and not the zone. The week's slot is written first, and today's count
  // rises only when that was kept. The count's own result is passed over, since the course is on
  // record by then.
  const auto write = [record, code = course.code](Handler<bool> recorded) {
    record->SetExchangeLesson(code, [=](bool isKept) {
      if (isKept) record->AddUnlockedCountToday([=](int) { recorded(true); });
      else recorded(false);
    });
  };
  course.Unlock(counters, write, OpenContent);
}

}  // namespace app
