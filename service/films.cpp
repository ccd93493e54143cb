// Series and films: what is told of them, what is free, where they are played from, and how far they were watched.
// A series is a material of one of the columns that QB_Extra_Lesson names; films.json has its episodes and all films.
#include "service/Call.h"
#include "service/records.h"

namespace app::service {

static const Value& film(Call& call, std::string_view code) { return call.content.table("films")["films"][code]; }

// Only the first group of a column is looked at, so materials in a second group would not be found
// by listed or anything built on it.
static const Value& materialsOf(Call& call, std::string_view column) {
  return call.content.column(std::string(column))["groups"][size_t(0)]["materials"];
}

// Goes two steps: each entry of the menu column names a further column by its objectCode, and the
// series is sought among the materials of that one. The first match in menu order wins. The row is
// returned by value, so that Null can be returned as well.
static Value listed(Call& call, const std::string& code) {  // Null when no column of the menu has it
  for (const auto& [none, menu] : materialsOf(call, "QB_Extra_Lesson").members())
    if (const Value& series = rowOf(materialsOf(call, menu["objectCode"].text()), "objectCode", code)) return series;
  return {};
}

// The numbers go out as text: 90 gives free_type "1" with free_duration "90", while 0 or less
// gives free_type "0" and no duration. Full freedom is tested first and uses a different key,
// is_free.
static Value freeRule(const Value& free) {  // true, or so many seconds
  if (free.truth()) return map({{"is_free", "1"}});
  if (free.integer() <= 0) return map({{"free_type", "0"}});
  return map({{"free_type", "1"}, {"free_duration", std::to_string(free.integer())}});
}

// The shape shared by a single film and an episode of a series. imageUrl, contentUrl and extra are
// JSON written into strings, so a client has to parse them a second time. Both url0 and url1 carry
// the one address there is. It does not test that the row exists; filmDetails does so beforehand.
static Value described(Call& call, const std::string& code) {
  const Value& row = film(call, code);
  return map({{"code", code},
              {"name", row["name"]},
              {"imageUrl", toJson(map({{"img0", row["picture"]}}))},
              {"contentUrl", toJson(map({{"url0", row["address"]}, {"url1", row["address"]}}))},
              {"extra", toJson(freeRule(row["free"]))}});
}

static Value filmDetails(Call& call) {
  const std::string code = call.name("code");
  if (!film(call, code)) throw Refusal{ReplyCode::noLongerOffered, "no film of that code is offered"};
  return ok(described(call, code));
}

static Value seriesDetails(Call& call) {
  const std::string code = call.name("code");
  // The menu column decides whether a series is offered and supplies its texts; films.json adds
  // only the codes of its episodes, each of which is then described like a single film.
  const Value series = listed(call, code);
  if (!series) throw Refusal{ReplyCode::noLongerOffered, "no series of that code is offered"};
  Value episodes = Value::list();
  for (const auto& [none, episode] : call.content.table("films")["series"][code].members())
    episodes.add(described(call, episode.text()));
  return ok(map({{"code", code},
                 {"name", series["name"]},
                 {"description", series["description"]},
                 {"imageUrl", series["imageUrl"]},
                 {"extra", series["text"]},
                 {"tags", series["tags"]},
                 {"contents", episodes}}));
}

// Answers from the same "free" value that freeRule writes into the details, but as a truth value
// and a number instead of text, so the two must agree on what counts as free.
static Value freePart(Call& call) {
  const Value& free = film(call, call.name("contentCode"))["free"];
  return ok(map({{"canPlay", free.truth() || free.integer() > 0}, {"duration", free.integer()}}));
}

static Value playableAddress(Call& call) {
  const std::string stored = call.name("playUrl");
  // A stored "film/a.mp4" gets the service's own address in front, which has to end in a slash;
  // any other address goes back unchanged.
  return ok(stored.starts_with("film/") ? call.address + stored : stored);
}

static Value bought(Call& call) {
  const std::string subtypes = call.text("rightSubtype");
  // Rights are kept under the code of the series, each as JSON text.
  const Value rights = call.allKept("right");
  Value rows = Value::list();
  for (const auto& [code, kept] : rights.members()) {
    const Value right = jsonOf(kept.text());
    const Value package = listed(call, code);
    // A right whose series is no longer in the menu is passed over, since its name and picture
    // come from there; the kept right itself is untouched.
    if (!package || !lists(subtypes, right["rightSubtype"].text())) continue;
    rows.add(map({{"rightCode", code},
                  {"rightType", right["rightType"]},
                  {"rightSubtype", right["rightSubtype"]},
                  {"name", package["name"]},
                  {"description", package["description"]},
                  {"imageUrl", package["imageUrl"]},
                  {"extra", package["text"]},
                  {"tags", package["tags"]}}));
  }
  return ok(rows);
}

static const Endpoints films{
    {"gsg/content/content-details", filmDetails},
    {"gsg/contentpkg/details", seriesDetails},
    {"gsg/free-strategy/execute", freePart},
    {"ssg/mp/play-url-decryption", playableAddress},
    {"ssg/mall/right/list-unexpired-right-detail-by-subtype", bought},
    {"ssg/playrecord/add-play-record",
     [](Call& call) {
       // The kind "film" and the objectCode are also what get-play-record looks up below, so
       // change them in both places together.
       return keepRecord(call, "film", call.name("objectCode"), {"objectCodeType", "objectCode", "contentCode"});
     }},
    {"ssg/playrecord/get-play-record", [](Call& call) { return record(call, "film", call.name("objectCode")); }},
};

}  // namespace app::service
