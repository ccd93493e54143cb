// Props: heads, skins, frames and tools.
#include <algorithm>

#include "service/Call.h"
#include "service/battles.h"

namespace app::service {

// Refuses an unknown code, so callers use the row they get without a test of their own.
static const Value& propAsked(Call& call) {
  const Value& prop = rowOf(call.content.table("props"), "code", call.name("propCode"));
  if (!prop) throw Refusal{ReplyCode::refused, "there is no such prop"};
  return prop;
}
static bool isType(const std::string& types, const Value& prop) {  // "store,storev2" asks for both
  // No types at all means that each prop fits.
  return types.empty() || lists(types, prop["type"].text());
}

// Price and isHad go out as text, propCount as a number. The description is no prose here: "1"
// marks a prop whose once is true.
static Value propRow(const Value& prop, int count) {
  return map({{"id", prop["code"]},
              {"propCode", prop["code"]},
              {"propName", prop["name"]},
              {"propPrice", std::to_string(prop["price"].integer())},
              {"imageUrl", toJson(prop["images"])},
              {"description", prop["once"].truth() ? "1" : ""},
              {"isHad", count > 0 ? "true" : "false"},
              {"propCount", count}});
}

// Walks the whole props table and not what is owned, so props the user lacks come up too; it is
// left to fits, given the prop and its count, which of them stay.
template <class Fits> static Value propRows(Call& call, Fits fits) {
  const Value owned = call.allKept("prop");
  Value rows = Value::list();
  for (const auto& prop : call.content.table("props").members()) {
    const int count = int(owned[prop.value["code"].text()].integer());
    if (fits(prop.value, count)) rows.add(propRow(prop.value, count));
  }
  return ok(rows);
}

static Value ownedProps(Call& call) {
  const Value owned = call.allKept("prop");
  Value rows = Value::list();
  for (const auto& [code, count] : owned.members()) {
    const Value& prop = rowOf(call.content.table("props"), "code", code);
    // A code the table does not have is passed over, and so is a prop used up: useProp leaves a
    // kept count of 0 behind.
    if (!prop || count.integer() < 1) continue;
    const Value details = map({{"code", code},
                               {"name", prop["name"]},
                               {"type", prop["type"]},
                               {"imageUrl", toJson(prop["images"])},
                               {"propPrice", prop["price"]}});
    rows.add(map({{"id", code},
                  {"propCode", code},
                  {"propCount", count},
                  {"propType", prop["type"]},
                  {"userId", call.user()},
                  {"prop", details}}));
  }
  return ok(rows);
}

static Value addProp(Call& call) {
  // A propNumber of 0 or less still gives one. The number is added to what is owned, so a repeated
  // call gives more.
  call.count("prop", propAsked(call)["code"].text(), std::max(1, call.number("propNumber")));
  return ok();
}

static Value buyProp(Call& call) {  // paid for and owned in one step, or neither
  const Value& prop = propAsked(call);
  // The prop is counted before change can refuse for want of coins, so the "neither" depends on a
  // Refusal undoing what the call has already written. The reply is the balance left.
  call.count("prop", prop["code"].text());
  return ok(change(call, "integral", -int(prop["price"].integer()), "prop", prop["name"].text()));
}

static Value addPropsOfType(Call& call) {
  const std::string type = call.name("propType");
  // keep sets the number, where addProp adds to it; together with the test for nothing kept, this
  // leaves props already had as they are when the call is repeated.
  for (const auto& prop : call.content.table("props").members())
    if (prop.value["type"].text() == type && !call.kept("prop", prop.value["code"].text()))
      call.keep("prop", prop.value["code"].text(), std::max(1, call.number("propNumber")));
  return ok();
}

static Value useProp(Call& call) {
  const std::string code = call.name("propCode");
  // Tested before the count goes down, which keeps it from falling below 0.
  if (call.kept("prop", code).integer() < 1) throw Refusal{ReplyCode::refused, "none of these is left"};
  call.count("prop", code, -1);
  return keepBrainScore(call);  // a battle's tool changes it
}

static Value imagesOf(Call& call) {
  const std::string part = call.name("code"), key = call.text("imageUrlKey");
  Value images = Value::map();
  // img1 takes the second image, any other key the first. A prop without that image is left out,
  // and part may stand anywhere in the code.
  for (const auto& prop : call.content.table("props").members())
    if (const Value& image = prop.value["images"][key == "img1" ? 1 : 0];
        image && contains(prop.value["code"].text(), part))
      images.add(prop.value["code"].text(), image);
  return ok(images);
}

static const Endpoints props{
    {"ssg/prop/list-prop", ownedProps},
    {"ssg/prop/list-prop-user",
     [](Call& call) {
       // Ignores the count, so the list holds owned and unowned props alike.
       return propRows(call, [types = call.text("propType")](const Value& prop, int) { return isType(types, prop); });
     }},
    {"ssg/prop/list-owned-with-code",
     [](Call& call) {
       return propRows(call, [part = call.text("code")](const Value& prop, int count) {
         return count > 0 && contains(prop["code"].text(), part);
       });
     }},
    {"ssg/prop/provide-prop", addProp},
    {"ssg/prop/buy-prop", buyProp},
    {"ssg/prop/provide-prop-by-type", addPropsOfType},
    {"ssg/prop/consume-prop", useProp},
    {"ssg/prop/list-image-url-with-contain-code", imagesOf},
    {"ssg/prop/details",
     [](Call& call) {
       const Value& prop = propAsked(call);
       return ok(map({{"code", prop["code"]}, {"name", prop["name"]}, {"imageUrl", toJson(prop["images"])}}));
     }},
    {"qembo/user/list-all-photo-frame-mark-had",
     [](Call& call) {
       Value rows = Value::list();
       for (const auto& [none, prop] : call.content.table("props").members()) {
         const std::string code = prop["code"].text();
         // A frame is known by its code, whatever its type says.
         if (!contains(code, "photoframe")) continue;
         // The images become an object with img0 and img1 here, where the other replies pass them
         // on as the table has them.
         const Value images = map({{"img0", prop["images"][0]}, {"img1", prop["images"][1]}});
         rows.add(map({{"propCode", code},
                       {"propName", prop["name"]},
                       {"imageUrl", toJson(images)},
                       {"description", "在商店里用 " + std::to_string(prop["price"].integer()) + " 金币可以买到"},
                       {"had", call.kept("prop", code).integer() > 0}}));
       }
       return ok(rows);
     }},
};

}  // namespace app::service
