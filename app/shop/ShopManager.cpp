/*
 * Lists what the shops offer and looks after the courses unlocked for the week. A column is
 * fetched from the server and its materials become records for the menu, goods, banners or
 * courses; a failed request ends as an empty list. Listing and unlocking share `unlocks`, while
 * the log of points tells whether a noted payment went through. Initialize has to run for a user
 * before these are used: it starts a new record, reads the log and settles what was noted.
 */
#include "app/shop/ShopManager.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "app/account/PointsPayment.h"
#include "app/account/StartStep.h"
#include "app/core/DateTime.h"
#include "app/data/Numbers.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "app/shop/Purchases.h"
#include "engine/files.h"

namespace app {

APP_PART(ShopManager)

using Zone = PageDetailResponseGroup;
using Material = PageDetailResponseMaterial;

// ---- the log of points ----

void ShopManager::GetIntegralLog(const std::string& userId, Handler<const GetIntegralLogByPageResponse&> complete) {
  // Asks for the log as one page. RowsOf counts its rows, so a page too small for the log would
  // give wrong counts.
  constexpr int wholeLog = 20000;
  GetIntegralLogByPageRequest request;
  request.userId = userId;
  request.type = "";
  request.integralType = "gold_coin";
  request.pageSize = wholeLog;
  WebMgr::IntegralLogByPage.Quietly(request, complete);
}

void ShopManager::LoadIntegralLog(const std::string& userId, Handler<bool> complete) {
  GetIntegralLog(userId, whileAlive(this, [=, this](const GetIntegralLogByPageResponse& reply) {
                   // After a failed reply the rows read earlier stay, and the caller learns of it
                   // by false.
                   if (!reply.code) m_integralLogs = reply.data.dataList;
                   complete(!reply.code);
                 }));
}

void ShopManager::Initialize(const std::string& userId, Handler<bool> complete) {
  // A new object and not a cleared one: answers still under way hold the old record and write into
  // that, not into the new user's.
  unlocks = std::make_shared<IntegralShopBusinessData>();  // nothing of the user before
  m_integralLogs.clear();
  LoadIntegralLog(userId, [=, this](bool isRead) {
    // Without the log nothing is settled: no rows would make every noted payment look unpaid, and
    // its note would be removed. The start goes on all the same, which is why `complete` gets
    // true.
    if (isRead) SettlePayments();
    complete(true);
  });
}

static const StartStep shop("shop", StartStep::Login,
                            [](Handler<> done) { QB::Shop->Initialize(ID::usrId, [=](bool) { done(); }); });

// ---- columns ----

std::string Description(ShopMenuType zone) {
  // The zone's number is the index, so the order has to follow ShopMenuType, and a value above 4
  // would read past the end.
  static constexpr const char* columns[] = {"", "QB_CourseZone_column", "QB_PropsZone_column", "QB_MemberZone_column",
                                            "QB_ToyZone_column"};
  return columns[int(zone)];
}

std::string shopPictureOf(const std::string& imageUrl) {
  return PathUtility::UnitImagePrefix() + jsonOf(imageUrl)["img0"].text();
}

int shopSettingOf(const std::string& extra, const char* name, int otherwise) {
  // The setting may be written as a number or as text: 5 and "5" both give 5. `otherwise` is a
  // copy, so it can serve as the place for the result.
  const Value setting = jsonOf(extra)[name];
  if (setting.isNumber()) return int(setting.integer());
  readNumber(setting.text(), otherwise);
  return otherwise;
}

static void askColumn(const std::string& userId, const std::string& code, Handler<const PageDetailResponseData&> then) {
  WebMgr::GetPageDetails(detailsWithExtra(userId, code), [=](const PageDetailsResponse& reply) {
    // A failure is passed on as an empty column, so the callers need no second way for it.
    then(reply.code ? PageDetailResponseData() : reply.data);
  });
}

static std::vector<Material> offeredIn(const PageDetailResponseData& column) {
  if (column.groups.empty()) return {};
  return QEMBOParseHelper::MaterialsOf(column);
}

// Searches from the back, so of two groups that fit the later one is taken. If none fits, the
// result is an empty group, without materials or description.
template <class Fits> static Zone lastGroup(const PageDetailResponseData& column, Fits fits) {
  const auto found = std::find_if(column.groups.rbegin(), column.groups.rend(), fits);
  return found == column.groups.rend() ? Zone() : *found;
}

// ---- the menu ----

static QEMBOShopMenuInfo ParseShopMenu(const Material& material) {
  using enum ShopMenuType;
  // A material that is no column still gives an empty entry, so the menu has as many entries as
  // the column has materials.
  if (material.type != "column") return {};
  for (const ShopMenuType zone : {Lesson, Prop, Vip, Toy})
    if (Description(zone) == material.objectCode) return {material.name, zone};
  return {material.name, UnKnow};
}

void ShopManager::GetShopMenuList(const std::string& userId, List<QEMBOShopMenuInfo> complete) {
  askColumn(userId, "QB_store2.3_column", [=](const PageDetailResponseData& column) {
    std::vector<QEMBOShopMenuInfo> menus;
    for (const Material& material : offeredIn(column)) menus.push_back(ParseShopMenu(material));
    complete(menus);
  });
}

// ---- props ----

QEMBOShopPropInfo QEMBOShopPropInfo::Create(const UF_PropUserResponseData& row) {
  QEMBOShopPropInfo prop{.id = row.propCode, .name = row.propName, .num = row.propCount};
  const size_t picture = prop.Is("frame") ? 1 : 0;  // a frame's first picture shows it as missing
  prop.image = WebMgr::imageUrlPrefix + jsonOf(row.imageUrl)[picture].text();
  // A price without a point is read whole, because find then gives npos and substr keeps
  // everything.
  readNumber(row.propPrice.substr(0, row.propPrice.find('.')), prop.price);  // "20.00", too
  prop.owned = row.isHad == "true";
  // Only a description of exactly "1" marks something that is bought once; any other text makes it
  // repeatable.
  prop.repeated = row.description != "1";
  return prop;
}

// Tools match none of the kinds and get 0, so they stand first, before heads, skins and frames.
static int shelfOf(const QEMBOShopPropInfo& prop) {
  return prop.Is("head") ? 1 : prop.Is("skin") ? 2 : prop.Is("frame") ? 3 : 0;
}

void ShopManager::GetPropList(const std::string& userId, List<QEMBOShopPropInfo> complete) {
  UF_PropUser request;
  request.userId = userId;
  request.propType = "store,storev2";
  WebMgr::StorePropUser(request, [=](const UF_PropUserListResponse& reply) {
    std::vector<QEMBOShopPropInfo> props;
    if (!reply.code)
      for (const UF_PropUserResponseData& row : reply.data) props.push_back(QEMBOShopPropInfo::Create(row));
    // The sort is stable, so within a shelf the server's order remains.
    std::ranges::stable_sort(props, {}, shelfOf);
    complete(props);
  });
}

// ---- memberships and toys ----

static void listGoods(const std::string& userId, ShopMenuType zone, ShopManager::List<QEMBOShopToyInfo> complete) {
  askColumn(userId, Description(zone), [=](const PageDetailResponseData& column) {
    const std::vector<Material> materials = offeredIn(column);
    // Without materials there is no answer to wait for, so the empty list is handed over at once.
    if (materials.empty()) return complete({});
    // The answers may come in any order. Each writes to its own place in a list that already has
    // its full length, so the column's order is kept; sharing it keeps it alive until the last
    // one.
    const auto goods = std::make_shared<std::vector<QEMBOShopToyInfo>>(materials.size());
    const Handler<> priced = afterAll(int(materials.size()), [=] { complete(*goods); });
    for (size_t i = 0; i < materials.size(); ++i) {
      const Material& material = materials[i];
      (*goods)[i] = {material.objectCode, material.name, shopPictureOf(material.imageUrl)};
      if (material.type == "product") (*goods)[i].priceType = QEMBOShopPriceType::RMB;
      // The entry is filled in before this call, because for an unknown type Ask answers at once.
      Goods::Ask(material.type, material.objectCode, [=](const Goods& found) {
        (*goods)[i].price = found.price.value_or(0);
        // Called for a failed answer too, otherwise one missing price would hold back the whole
        // list. Such a good is listed with the price 0.
        priced();
      });
    }
  });
}
void ShopManager::GetVipList(const std::string& userId, List<QEMBOShopVipInfo> complete) {
  listGoods(userId, ShopMenuType::Vip, complete);
}
void ShopManager::GetToyList(const std::string& userId, List<QEMBOShopToyInfo> complete) {
  listGoods(userId, ShopMenuType::Toy, complete);
}

// ---- courses ----

void ShopManager::GetBannerList(const std::string& userId, List<QEMBOShopBannerInfo> complete) {
  askColumn(userId, Description(ShopMenuType::Lesson), [=](const PageDetailResponseData& column) {
    const Zone group = lastGroup(column, [](const Zone& each) { return namesBattle(each.name); });
    std::vector<QEMBOShopBannerInfo> banners;
    for (const Material& material : group.materials) {
      // Only a material that names a battle takes the group's stake; the other banners get 0.
      const int price = namesBattle(material.name) ? shopSettingOf(group.extra, "pkIntegral", 0) : 0;
      banners.push_back({material.name, shopPictureOf(material.imageUrl), price});
    }
    complete(banners);
  });
}

// Both the length of the list and the step by which its beginning moves on.
constexpr size_t coursesShown = 20;

// Where the shown courses begin. After a week it moves on, from the next listing.
static size_t rotationOffset() {
  constexpr const char* key_LastGetLessonCount = "key_LastGetLessonCount";
  constexpr int days = 7;
  // The whole record is replaced, so it holds a single pair: the moment of writing and the offset
  // that counts from then.
  const auto keep = [&](size_t offset) {
    Value record = Value::map();
    record.add(DateTime::Now().Text(), int(offset));
    Preferences::set(key_LastGetLessonCount, toJson(record));
  };
  const std::string kept = Preferences::text(key_LastGetLessonCount);
  // The first call stores 0 and also returns 0, since `kept` was read before and is still empty
  // below.
  if (kept.empty()) keep(0);

  size_t offset = 0;
  const Value record = jsonOf(kept);
  for (const auto& [date, value] : record.members()) {
    DateTime since;
    if (!DateTime::Parse(date, since)) continue;
    offset = size_t(std::max(0, int(value.integer())));
    // With 20 kept eight days ago, this listing still begins at 20 and 40 is stored with today's
    // date for the next one. Within the seven days nothing is written.
    if (DateTime::Now() <= since.AddDays(days)) continue;
    keep(offset + coursesShown);
    break;
  }
  // Grows without a limit here; listCourses brings it back into the range of the group.
  return offset;
}

static QEMBOShopLessonInfo courseOf(const Material& material, const Zone& group) {
  QEMBOShopLessonInfo course{material.objectCode, material.name, shopPictureOf(material.imageUrl)};
  course.price = Course::PriceOf(course.id, group.extra, 0);
  return course;
}

// So many, and the first ones again where there are fewer. Behind them stands what is unlocked for this week and no
// longer among them: it was paid for.
static void listCourses(const Zone& group, const IntegralShopBusinessData& unlocks, ShopManager::Lessons complete) {
  const size_t offset = rotationOffset(), count = group.materials.size();
  std::vector<QEMBOShopLessonInfo> all, courses;
  for (const Material& material : group.materials) {
    all.push_back(courseOf(material, group));
    all.back().isBuy = unlocks.IsUnlocked(all.back().id);
  }
  // With 30 courses and an offset of 20 these are the places 20 to 29 and then 0 to 9. The test of
  // `count` also keeps the remainder from dividing by zero in an empty group.
  for (size_t i = 0; i < coursesShown && count > 0; ++i) courses.push_back(all[(offset + i) % count]);
  // The search runs over `courses` while it grows, so an unlocked course that is in the group
  // twice is still added once.
  std::ranges::copy_if(all, std::back_inserter(courses), [&](const QEMBOShopLessonInfo& one) {
    return one.isBuy && !std::ranges::count(courses, one.id, &QEMBOShopLessonInfo::id);
  });
  // A limit missing from the group's settings is passed on as 0.
  complete({unlocks.UnlockedCountToday(), shopSettingOf(group.extra, "exchangeCount", 0), unlocks.UnlockedCountWeek(),
            shopSettingOf(group.extra, "weeklyFreeCount", 0)},
           courses);
}

// Without the week's record nothing is offered: a purchase would write over it.
void ShopManager::GetLessonList(const std::string& userId, Lessons complete) {
  // The handler holds the record of the user who asked. If Initialize puts another in its place
  // meanwhile, this answer still fits the old one.
  askColumn(userId, Description(ShopMenuType::Lesson),
            [complete, record = unlocks](const PageDetailResponseData& column) {
              const Zone group = lastGroup(column, [](const Zone& each) { return each.description == "lesson"; });
              // A group that fits has the description "lesson", so an empty one means that none
              // was found.
              if (group.description.empty()) return complete({}, {});
              record->LoadWeek([=](bool isRead) {
                if (!isRead) return complete({}, {});
                // Today's count is loaded after the week, because listCourses reads both from the
                // record; the number handed over here is not needed.
                record->GetUnlockedCountToday([=](int) { listCourses(group, *record, complete); });
              });
            });
}

// A course that is already unlocked changes nothing and still counts as success, so settling the
// same payment again uses up no second place. The week and today's count have to be loaded before.
void ShopManager::BuyLesson(const std::string&, const std::string& lessonId, Handler<bool> complete) {
  if (!unlocks->IsUnlocked(lessonId)) {
    // Makes room before the course is entered: with 3 unlocked this week the slots become 4.
    unlocks->AddFreeSlots(unlocks->UnlockedCountWeek() + 1);
    unlocks->SetExchangeLesson(lessonId, {});
    unlocks->AddUnlockedCountToday({}, IntegralShopBusinessData::oneDay);
  }
  complete(true);
}

[[noreturn]] static void notImplemented(const std::string& operation) {
  throw std::logic_error("ShopManager." + operation + " is not implemented");
}
void ShopManager::BuyProp(const std::string&, const std::string&, Handler<bool>) { notImplemented("BuyProp"); }
void ShopManager::BuyVip(const std::string&, const std::string&, Handler<bool>) { notImplemented("BuyVip"); }
void ShopManager::BuyToy(const std::string&, const QEMBOShopToyInfo&, Handler<bool, const std::string&>) {
  notImplemented("BuyToy");
}

// ---- a payment without a reply ----

namespace {
struct NotedPayment : Record {
  std::string lessonId, description;
  int price = 0;
  int rowsBefore = 0;  // of this description: the course may have been bought in earlier weeks
  FIELDS(Record, lessonId, description, price, rowsBefore)
  static std::string Key(const std::string& lessonId) { return ID::usrId + "NotedCoursePayment" + lessonId; }
};
}  // namespace

int ShopManager::RowsOf(const std::string& description) const {
  // Only an equal description counts, so the text of a payment has to be the same when it is noted
  // and when it is paid.
  return int(std::ranges::count(m_integralLogs, description, &IntegralLog::description));
}

void ShopManager::NotePayment(const std::string& lessonId, const std::string& description, int price) const {
  const std::string key = NotedPayment::Key(lessonId);
  if (Preferences::has(key)) return;  // that one may have been paid, and is still in doubt
  // The rows are counted in the log as it was last read, before this payment, and are compared
  // with a newer log in SettlePayments.
  Preferences::set(key, toJson(NotedPayment{{}, lessonId, description, price, RowsOf(description)}));
}
void ShopManager::ForgetPayment(const std::string& lessonId) { Preferences::remove(NotedPayment::Key(lessonId)); }

void ShopManager::SettlePayments() {
  std::map<std::string, NotedPayment> paid;  // by their keys
  for (const std::string& key : Preferences::keys()) {
    // The prefix contains the user's id, so the notes of other users on the device are left alone.
    if (!key.starts_with(NotedPayment::Key(""))) continue;  // an older app has noted one, without the course in its key
    NotedPayment payment;
    fromJson(payment, Preferences::text(key));
    // One more row than before means that the points were taken. With 2 rows noted, 3 lead to the
    // unlock, while 2 show that nothing was paid and the note is dropped.
    if (RowsOf(payment.description) > payment.rowsBefore) paid[key] = payment;
    else Preferences::remove(key);
  }
  if (paid.empty()) return;

  const Handler<int> unlock = whileAlive(this, [this, paid, userId = ID::usrId](int) {
    // Another user may have logged in while the answers were awaited. Nothing is unlocked then,
    // and the notes stay for the next login of the one who paid.
    if (userId != ID::usrId) return;
    for (const auto& [key, payment] : paid) {
      BuyLesson(userId, payment.lessonId, {});
      PointsPayment{userId, payment.price, payment.description}.Forget();
      // Removed after the unlock and not before: if the app stops in between, the next start finds
      // the note again, and BuyLesson skips a course that is already unlocked.
      Preferences::remove(key);
    }
  });
  // BuyLesson counts on from the week and from today, so both are loaded first. If the week cannot
  // be read, the notes stay and a later start tries again.
  unlocks->LoadWeek([record = unlocks, unlock](bool isRead) {
    if (isRead) record->GetUnlockedCountToday(unlock);
  });
}

}  // namespace app
