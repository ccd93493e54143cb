// A child's rank among the children of this service, and their likes.
#include "service/ranks.h"

#include <algorithm>
#include <cstdlib>
#include <map>

#include "service/photos.h"

namespace app::service {

// The cap on the count in shownBest and on "pageSize" in rank. It bounds the work as well: cityOf
// asks the store once for each child shown.
static constexpr int longestList = 1000;

// ---- what others see of a child ----

// The service knows a child's city from its first delivery address alone; those without one are neighbours.
static std::string cityIn(const Value& address) {
  return address["city"].text().empty() ? "本地" : address["city"].text();
}
static std::string cityOf(Call& call, const std::string& user) {
  return cityIn(call.store.row(
      "SELECT value ->> 'city' AS city FROM kept WHERE user = ? AND kind = 'contact' ORDER BY key LIMIT 1", {user}));
}
static std::map<std::string, std::string> citiesOfAll(Call& call) {  // of those who have given an address
  const Value addresses =
      call.store.rows("SELECT user, value ->> 'city' AS city FROM kept WHERE kind = 'contact' ORDER BY user, key");
  std::map<std::string, std::string> cities;
  // emplace leaves an entry that is there already, so the first address by key wins, as with LIMIT
  // 1 in cityOf. The two must agree, or a child would be ranked in one city and shown in another.
  for (const auto& [none, address] : addresses.members()) cities.emplace(address["user"].text(), cityIn(address));
  return cities;
}

// Who has not chosen a name yet gets one for the others, and a head: each always the same.
static std::string lookOf(const std::string& user, const std::string& field) {
  static const char* const names[] = {"小星星", "小月亮", "小云朵", "小雨点", "小太阳", "小浪花", "小雪球", "小豆豆"};
  constexpr size_t heads = 12;
  size_t number = 0;
  // "ab" gives 97 * 31 + 98 = 3105, so its name is names[1] and its head QB_prop_head10. The cast
  // keeps bytes above 127 from turning negative where char is signed.
  for (const char letter : user) number = number * 31 + uint8_t(letter);
  if (field == "nickname") return names[number % std::size(names)];
  return field == "headImage" ? "QB_prop_head" + std::to_string(number % heads + 1) : "";
}
Value shownChild(Call& call, Value row) {
  const std::string user = row["userId"].text();
  // The asking child sees its own defaults, not the look made up for others. Once a nickname is
  // kept, others get the default head of "new_child" too, the same that the child sees.
  const bool isNamed = user == call.user() || call.keptOf(user, "user", "nickname");
  for (const char* field : {"nickname", "gender", "headImage", "photoFrame", "likeCount"}) {
    const Value kept = call.keptOf(user, "user", field);
    const std::string look = isNamed ? "" : lookOf(user, field);
    if (kept) row.add(field, kept);
    else if (!look.empty()) row.add(field, look);
    else row.add(field, call.content.table("new_child")[field]);
  }
  row.set("headImage", pictureSent(call, row["headImage"].text()));
  row.add("cityName", cityOf(call, user));
  return row;
}

Value shownBest(Call& call, const Value& standing, int count) {
  Value best = Value::list();
  // A count of 0 still shows one child, and 5000 shows at most 1000; an empty standing gives an
  // empty list.
  const size_t length = std::min(standing.size(), size_t(std::clamp(count, 1, longestList)));
  for (size_t i = 0; i < length; ++i) best.add(shownChild(call, standing[i]));
  return best;
}

Value shownSelf(Call& call, const Value& standing) {
  if (const Value& own = rowOf(standing, "userId", call.user())) return shownChild(call, own);
  // A child outside the standing gets its general brain value, even when the standing is that of a
  // season.
  const int64_t brainScore = call.kept("user", "brainScore").integer();
  return shownChild(call, map({{"userId", call.user()}, {"brainScore", brainScore}, {"rank", 0}}));
}

// ---- country and city ----

static Value countryStanding(Call& call) {  // nobody has a place without a point
  // row_number gives equal values different places, in the order of userId: 90, 90, 30 become 1,
  // 2, 3.
  return call.store.rows(R"(
      SELECT userId, brainScore, row_number() OVER (ORDER BY brainScore DESC, userId) AS rank FROM (
        SELECT user AS userId, value AS brainScore FROM kept
        WHERE kind = 'user' AND key = 'brainScore' AND value > 0)
      ORDER BY rank)");
}

static Value cityStanding(Call& call, const Value& country) {
  const std::map<std::string, std::string> cities = citiesOfAll(call);
  const auto placeOf = [&](const std::string& user) {
    const auto known = cities.find(user);
    return known == cities.end() ? cityIn({}) : known->second;
  };
  const std::string city = placeOf(call.user());
  Value standing = Value::list();
  // The country's order is kept and places are counted anew: if the second and fifth of the
  // country are the first two from this city, they become 1 and 2.
  for (const auto& [none, child] : country.members())
    if (placeOf(child["userId"].text()) == city)
      standing.add(
          map({{"userId", child["userId"]}, {"brainScore", child["brainScore"]}, {"rank", int(standing.size()) + 1}}));
  return standing;
}

static Value rank(Call& call) {
  constexpr int ofTheCity = 1;
  // Both are needed whatever type is asked, as the reply gives the child's place in each.
  const Value country = countryStanding(call), city = cityStanding(call, country);
  const Value& asked = call.number("type") == ofTheCity ? city : country;
  const int size = std::clamp(call.number("pageSize"), 1, longestList);
  Value self = shownSelf(call, asked);
  self.add("countryNum", rowOf(country, "userId", call.user())["rank"].integer());
  self.add("regionNum", rowOf(city, "userId", call.user())["rank"].integer());
  return ok(map({{"pb", pageOf(shownBest(call, asked, size), 1, size, int(asked.size()))},
                 {"qemboUser", self},
                 {"userList", liked(call)},
                 {"topNum", call.number("topNum")}}));
}

// ---- prizes ----

bool lacksAddress(Call& call, const Value& season) {
  return !season["keepsake"].truth() && !call.allKept("contact").size();
}
// A "claimDays" of 5 leaves the 5th in time and makes the 6th too late. With an address kept, the
// answer is false on any day.
bool isTooLateToClaim(Call& call, const Value& season) {
  return lacksAddress(call, season) && std::atoi(call.time("%d").c_str()) > season["claimDays"].integer();
}

// ---- likes: one a day for each child ----

Value liked(Call& call) {
  Value ids = Value::list();
  const Value all = call.allKept("like");
  for (const auto& [id, one] : all.members()) ids.add(id);
  return ids;
}

static Value like(Call& call) {
  const std::string child = call.name("code");
  if (!call.keptOf(child, "user", "loginCount")) throw Refusal{ReplyCode::noSuchUser, "there is no such child"};
  if (!call.kept("like", child)) {
    // The like ends at midnight, so liked lists today's alone and the child can be liked again
    // tomorrow; likeCount is kept without an end. A second like on the same day changes nothing
    // and is still answered as a success.
    call.keep("like", child, 1, call.midnight());
    call.keepOf(child, "user", "likeCount", call.keptOf(child, "user", "likeCount").integer() + 1);
  }
  return ok("");
}

static const Endpoints ranks{
    {"qembo/user/get-rank", rank},
    {"qembo/user/add-like", like},
};

}  // namespace app::service
