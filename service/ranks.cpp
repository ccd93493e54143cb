// A child's rank among others, and their likes.
#include <algorithm>

#include "service/Call.h"
#include "service/ranks.h"

namespace app::service {

// Alone on this machine a child would always be first: the made-up children keep it company, from easy to beat to hard.
Value rivals(Call& call) {
  std::vector<Value> all{userRecord(call)};
  const Value& names = call.content.table("names");
  for (const char* gender : {"F", "M"})
    for (size_t i = 0; i < names[gender].size(); ++i) {
      const std::string id = std::string("rival") + gender + std::to_string(i);
      const int likes = int(call.keptOf(id, "user", "likeCount").integer());
      const int step = int(i) * 2 + (*gender == 'M');
      all.push_back(map({{"userId", id},
                         {"nickname", names[gender][i]},
                         {"gender", gender},
                         {"brainScore", 20 + step * step * 3},
                         {"headImage", "QB_prop_head" + std::to_string(step % 21 + 1)},
                         {"likeCount", likes}}));
    }
  std::stable_sort(all.begin(), all.end(), [](const Value& a, const Value& b) {
    return a["brainScore"].integer() > b["brainScore"].integer();
  });
  Value ranked = Value::list();
  for (Value& child : all) {
    child.add("rank", int(ranked.size()) + 1);
    ranked.add(std::move(child));
  }
  return ranked;
}

Value ownOf(const Value& ranked, const std::string& user) {
  for (const auto& [none, child] : ranked.members())
    if (child["userId"].text() == user) return child;
  return {};
}
Value first(const Value& rows, int count) {
  Value to = Value::list();
  for (size_t i = 0; i < rows.size() && int(i) < count; ++i) to.add(rows[i]);
  return to;
}
Value liked(Call& call) {
  Value ids = Value::list();
  const Value all = call.allKept("like");
  for (const auto& [id, one] : all.members()) ids.add(id);
  return ids;
}

static Value rank(Call& call) {
  const Value ranked = rivals(call);
  const int size = std::clamp(call.number("pageSize"), 1, 200);
  return ok(map({{"pb", pageOf(first(ranked, size), 1, size, size)},
                 {"qemboUser", ownOf(ranked, call.user())},
                 {"userList", liked(call)},
                 {"topNum", call.number("topNum")}}));
}

static Value like(Call& call) {
  const std::string liked = call.name("code");
  if (!call.kept("like", liked)) {
    call.keep("like", liked, 1);
    call.keepOf(liked, "user", "likeCount", call.keptOf(liked, "user", "likeCount").integer() + 1);
  }
  return ok("");
}

static const Endpoints ranks{
    {"qembo/user/get-rank", rank},
    {"qembo/user/add-like", like},
};

}  // namespace app::service
