/*
 * Draws the limits of what scripts can reach: files, addresses, scene components, services, and
 * how much they send or store. Most of the checks hand back their argument when it is allowed and
 * throw otherwise, so a caller can wrap a value where it is used; ownFile gives an empty text
 * instead. The checks on requests and preferences are installed as hooks and act only while
 * ScriptState::IsAsking holds, so what the app does by itself passes. A few static counters
 * remember how much was asked for in this frame and stored by this Lua state.
 */
#include "app/script/Reach.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <stdexcept>
#include <utility>

#include "app/core/Announce.h"
#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/net/ID.h"
#include "app/net/Outgoing.h"
#include "app/net/PathUtility.h"
#include "app/net/UriName.h"
#include "app/net/records/Envelopes.h"
#include "app/script/PageWatch.h"
#include "app/script/ScriptValue.h"
#include "app/ui/BasePanel.h"
#include "app/ui/ForParents.h"
#include "engine/address.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "engine/lists.h"
#include "engine/preferences.h"

namespace app {

// ---- files ----

std::string ownFile(const std::string& path) {
  namespace fs = std::filesystem;
  // System calls end a path at a zero byte, so the file opened could differ from the one checked
  // here.
  if (path.find('\0') != path.npos) return "";
  std::error_code absent;
  // Resolves links and ".." as far as the path exists; a file that is yet to be written is
  // therefore allowed.
  const fs::path own = fs::weakly_canonical(Files::dataPath(), absent), file = fs::weakly_canonical(path, absent);
  // Compares whole path elements. With the data folder /data/app, the file /data/app/a/../b gives
  // "b" and passes, while /data/app2/b gives "../app2/b" and is refused, although its text begins
  // alike.
  const fs::path inside = file.lexically_relative(own);
  return inside.empty() || *inside.begin() == ".." ? "" : path;
}

// ---- addresses ----

static bool isBelow(const std::string& own, const std::string& url) {
  // If either address cannot be parsed, the answer is no.
  const std::optional<Address> server = Address::of(own), asked = Address::of(url);
  return server && asked && server->holds(*asked);
}
static bool isOwn(const std::string& url) {
  using P = PathUtility;
  // Pointers, so that each call sees the addresses as they are set at that moment.
  const std::string* const servers[] = {&P::urlGamePrefix, &P::accoutUrlPrefix, &P::bossUrlPrefix,    &P::h5ApiUrl,
                                        &P::unitImgPrefix, &P::ablumUrlPrefix,  &P::assetbundleServer};
  return std::ranges::any_of(servers, [&](const std::string* own) { return isBelow(*own, url); });
}
static const std::string& refuseUnless(bool isAllowed, const std::string& url) {
  if (isAllowed) return url;
  // The query is cut off, which keeps its parameters out of the message.
  throw std::invalid_argument("scripts reach only what is the app's own, not " + url.substr(0, url.find('?')));
}

// An empty address passes, as it leads nowhere.
const std::string& ownAddress(const std::string& url) { return refuseUnless(url.empty() || isOwn(url), url); }

// Wider than ownAddress: pages that the configuration names are allowed too, even on other
// servers.
const std::string& ownPage(const std::string& url) {
  const auto names = [&](int type) {
    const QEMBOH5Config* page = QB::Config->GetH5Config(QEMBOH5Type(type));
    return page && isBelow(page->url, url);
  };
  bool isNamed = url.empty() || isOwn(url);
  for (int type = 0; type < countOf<QEMBOH5Type>(); ++type) isNamed = isNamed || names(type);
  return refuseUnless(isNamed, url);
}

const std::string& ownSource(const std::string& uri) {
  constexpr std::string_view onDisk = "file://";
  const QBSource source(uri);
  // These two kinds pass without a look at the place they name.
  if (source.kind == QBSource::Resources || source.kind == QBSource::Data) return uri;
  // An asset in a bundle is judged by where its bundle comes from.
  const std::string place = source.kind == QBSource::AB ? source.BundleUri() : uri;
  if (place.starts_with(onDisk)) return refuseUnless(!ownFile(place.substr(onDisk.size())).empty(), uri);
  const bool isName = place.find(':') == place.npos;  // of nothing that could be fetched
  return refuseUnless(isName || isOwn(place), uri);
}

const Value& ownRequest(const Value& request) {
  // Only text that begins with http is taken for an address; the loop below reaches nested values.
  if (request.kind() == Value::Text && request.text().starts_with("http")) ownPage(request.text());
  for (const Value::Member& member : request.members()) ownRequest(member.value);
  return request;
}

const std::string& ownMember(const std::string& name, const std::string& text) {
  // A name ending in "url", in whatever case, is checked even if its text does not look like an
  // address. Under other names only text that begins with http is, except for "text", which is
  // there to be read.
  const bool isFetched = StringHelper::Lower(name).ends_with("url") || (text.starts_with("http") && name != "text");
  return isFetched ? ownSource(text) : text;
}

// ---- what shows ----

template <class T> static bool liesBelow(const Node& node) {
  // Begins with the node itself and climbs to the root.
  return node.has<T>() || (node.parent() && liesBelow<T>(*node.parent()));
}
bool isOwn(const Node& node) { return liesBelow<ScriptsOwn>(node); }
bool isInPage(const Node& node) { return liesBelow<BasePanel>(node); }
COMPONENT(ScriptsOwn)

const Value& inReason(const Value& given) {
  constexpr double largest = 1e6;
  // Written as a negated comparison so that NaN is refused as well; exactly a million passes.
  if (given.isNumber() && !(std::abs(given.number()) <= largest))
    throw std::invalid_argument("nothing that shows takes a number beyond a million");
  for (const Value::Member& member : given.members()) inReason(member.value);
  return given;
}
bool isWhole(std::string_view component) {
  static constexpr std::string_view whole[] = {
      "Anim",     "Body",          "Button",       "Collider",  "Column",    "Fit",     "GameInspector", "Grid",
      "Group",    "ListBehaviour", "LuaBehaviour", "Mask",      "Particles", "Physics", "Picture",       "PictureMesh",
      "QBButton", "QBImage",       "QRPicture",    "RigidBody", "RotateAni", "Row",     "ScrollView",    "Shape",
      "Slider",   "Text",          "TextInput",    "Toggle",    "Touch"};
  return isAmong(whole, component);
}
static void checkParts(const Value& part, const std::string& page) {
  static constexpr std::string_view withParts[] = {"Avatar", "GameHost", "PageLine", "PolygonImage", "SkinFriend"};
  // A component passes if it is in one of the two lists, or if it is the page's own and ForParents
  // does not claim it.
  for (const auto& [component, fields] : part["run"].members())
    if (!isWhole(component) && !isAmong(withParts, component) && (component != page || ForParents::Is(component)))
      throw std::invalid_argument("no scene of the scripts holds " + component + ", which belongs to the app's own");
  // Goes through all members, so children and the fields of components are checked at every depth.
  for (const auto& [name, value] : part.members()) {
    ownMember(name, value.text());
    checkParts(value, page);
  }
}
const Value& ownScene(const Value& scene, const std::string& page) {
  checkParts(scene, page);
  return inReason(scene);
}

// ---- services ----

static bool beginsWithOne(const std::string& path, const std::vector<std::string>& beginnings) {
  std::string asked = StringHelper::Lower(path);
  // "//SSG/Task/x" is thus compared as "ssg/task/x". A path of slashes alone becomes empty and
  // matches nothing.
  asked.erase(0, asked.find_first_not_of('/'));
  return std::ranges::any_of(beginnings, [&](const std::string& one) { return asked.starts_with(one); });
}

// A script asks the services for what play, pages and shops are made of. Whatever is not named here is the app's own:
// the token, the device's children, who is signed in, paying, closing an account, and what nobody has looked at yet.
bool isOffered(const std::string& path) {
  // Entries are beginnings: one that ends in a slash opens a whole folder, one that ends in a
  // hyphen a family of names. So qembo/user/get-x is offered, but qembo/user/remove is not.
  // Entries must be in lower case, because the path is lowered before it is compared.
  static const std::vector<std::string> beginnings = StringHelper::Split(
      "account/getusercode activity/ blackwhite/ gsg/ isg/cache/ isg/check/ isg/log/ isg/oss/ isg/util/ log/ "
      "order-auto-renew/has partner-api/ qembo/gamerecord/ qembo/gift/ qembo/lesson/ qembo/monthseason/ qembo/order/ "
      "qembo/page/ qembo/share/ qembo/stage/ qembo/user/add- qembo/user/exchange- qembo/user/get- qembo/user/list- "
      "qembo/user/login qembo/user/send- qembo/user/update qembo/whiteitem/ ssg/aligenie/ "
      "ssg/channel/ ssg/city/ ssg/exam/ ssg/gift/ ssg/integral/ ssg/mall/order/list- ssg/mall/order/place-order "
      "ssg/mall/product/ ssg/mall/right/ ssg/mp/ ssg/playrecord/ ssg/popup/ ssg/prop/ ssg/ranking/ ssg/task/ "
      "ssg/wechat/ united/order/auth united/order/get united/order/unexpired- user/get-user-info wechat/getcode "
      "ab/ album/ common/ film/ h5/ img/",  // files, where one machine serves all
      ' ');
  return beginsWithOne(path, beginnings);
}

// What takes away coins, points or tools that the child has earned.
static bool spends(const std::string& path) {
  // This does not widen isOffered: a path must pass there first, and one that is named here also
  // needs a press.
  static const std::vector<std::string> beginnings = StringHelper::Split(
      "qembo/gift/exchange- qembo/user/exchange- ssg/integral/consume- ssg/mall/order/place-order ssg/prop/buy- "
      "ssg/prop/consume- ssg/task/end-rechallenge ssg/task/rechallenge ssg/task/restart- ssg/task/start-",
      ' ');
  return beginsWithOne(path, beginnings);
}

// What is asked of the service that has most to say about the address; empty for other servers.
static std::string askedOfService(const Address& asked) {
  std::string rest;
  for (const std::string* url :
       {&PathUtility::urlGamePrefix, &PathUtility::accoutUrlPrefix, &PathUtility::bossUrlPrefix})
    if (const auto service = Address::of(*url); service && service->holds(asked)) {
      // The longest matching service leaves the shortest rest. If services lie at /api and
      // /api/game, then /api/game/ssg/task/x gives /ssg/task/x and not /game/ssg/task/x. The min
      // keeps substr within range when the asked path is shorter than the service's.
      const std::string below = asked.path.substr(std::min(service->path.size(), asked.path.size()));
      if (rest.empty() || below.size() < rest.size()) rest = below;
    }
  return rest;
}

// ---- whatever the app sends because a script has called it ----

static bool isOfThisChild(const Value& user) {
  const std::string name = user.isNumber() ? std::to_string(user.integer()) : user.text();
  // No user or an empty text passes, for then nobody else is named. Numbers were turned into text
  // above, so 42 and "42" count as the same child; a list or map in this place is refused.
  return !user || (user.kind() == Value::Text && name.empty()) || (!name.empty() && name == ID::usrId);
}
static void checkUser(const Value& request) {
  for (const auto& [key, value] : request.members()) {
    const std::string name = StringHelper::Lower(key);
    if ((name == "userid" || name == "uid" || name == "clientid") && !isOfThisChild(value))
      throw std::invalid_argument("scripts ask for the child who plays, and for no other");
    checkUser(value);
  }
}
// What a child has earned may wait on the disk for days, and each start reads it.
static void checkAmount(size_t length) {
  constexpr size_t mostInFrame = 200, longestInFrame = 1 << 20;
  constexpr int64_t mostWaiting = 1 << 23;
  static int64_t frame = -1;
  static size_t count = 0, size = 0;
  // The first request of a new frame sets both counters back.
  if (std::exchange(frame, int64_t(Time::frame)) != int64_t(Time::frame)) count = size = 0;
  size += length;
  // The 200th request of a frame still passes and the 201st throws. The size may reach 1048576
  // bytes in total, and a refused request counts towards both.
  if (++count > mostInFrame || size > longestInFrame) throw std::length_error("a script asks for too much at once");
  if (Files::size(Files::dataPath() + "/outbox.json") > mostWaiting)
    throw std::length_error("too much waits on this device to be sent");
}

// Whichever way leads there: scripts also keep what they do in the app's own preferences, and each start reads it.
static void checkGrowth(int64_t bytes) {
  constexpr int64_t mostInRun = 1 << 20, mostOnDisk = 1 << 23;
  // Weak, so that this note does not keep a closed Lua state alive.
  static std::weak_ptr<lua_State> owner;
  static int64_t grown = 0;
  if (!ScriptState::IsAsking()) return;
  const std::shared_ptr<lua_State> current = ScriptState::Current();
  // Scripts that were started anew get their full allowance again.
  if (owner.lock() != current) grown = 0;
  owner = current;
  grown += bytes;
  // Only growth is refused. A script that has reached the limit can still delete, and a negative
  // amount lowers the sum.
  if (bytes > 0 && (grown > mostInRun || Files::size(Files::dataPath() + "/preferences.json") > mostOnDisk))
    throw std::length_error("the scripts keep too much on this device");
}
ANNOUNCE(preferencesOfScripts) { PreferencesLimit::grow = checkGrowth; }

ANNOUNCE(requestsOfScripts) {
  Outgoing::check = [](const std::string& url, const Outgoing::Fill& fill) {
    if (!ScriptState::IsAsking()) return;
    const std::optional<Address> asked = Address::of(url);
    // Empty for an address outside the three services; the lists of paths are then passed over,
    // but the checks of amount and user below still apply.
    const std::string path = asked ? askedOfService(*asked) : "";
    if (!path.empty() && !isOffered(path)) throw std::invalid_argument("no script gets an answer from " + path);
    if (spends(path) && !PageWatch::HasPressed())
      throw std::invalid_argument("no script spends what a child has earned unless somebody has pressed");
    // Filled in only to be looked at; nothing is sent from here.
    HttpRequest request{.url = url};
    fill(request);
    checkAmount(request.body.size());
    checkUser(jsonOf(request.body));
    // Each form field is put into a map of its own, so that checkUser finds its name as a key,
    // just as in a JSON body.
    for (const HttpPart& part : request.form) {
      Value named = Value::map();
      named.add(part.name, part.value);
      checkUser(named);
    }
  };
}

}  // namespace app
