#include "app/script/Reach.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "app/core/Announce.h"
#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/net/ID.h"
#include "app/net/Outgoing.h"
#include "app/net/PathUtility.h"
#include "app/net/UriName.h"
#include "app/net/records/Envelopes.h"
#include "app/script/ScriptValue.h"
#include "engine/address.h"
#include "engine/files.h"

namespace app {

// ---- files ----

std::string ownFile(const std::string& path) {
  namespace fs = std::filesystem;
  if (path.find('\0') != path.npos) return "";
  std::error_code absent;
  const fs::path own = fs::weakly_canonical(Files::dataPath(), absent), file = fs::weakly_canonical(path, absent);
  const fs::path inside = file.lexically_relative(own);
  return inside.empty() || *inside.begin() == ".." ? "" : path;
}

// ---- addresses ----

static bool isBelow(const std::string& own, const std::string& url) {
  const std::optional<Address> server = Address::of(own), asked = Address::of(url);
  return server && asked && server->holds(*asked);
}
static bool isOwn(const std::string& url) {
  using P = PathUtility;
  const std::string* const servers[] = {&P::urlGamePrefix, &P::accoutUrlPrefix, &P::bossUrlPrefix,    &P::h5ApiUrl,
                                        &P::unitImgPrefix, &P::ablumUrlPrefix,  &P::assetbundleServer};
  return std::ranges::any_of(servers, [&](const std::string* own) { return isBelow(*own, url); });
}
static const std::string& refuseUnless(bool isAllowed, const std::string& url) {
  if (isAllowed) return url;
  throw std::invalid_argument("scripts reach only what is the app's own, not " + url.substr(0, url.find('?')));
}

const std::string& ownAddress(const std::string& url) { return refuseUnless(url.empty() || isOwn(url), url); }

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
  if (source.kind == QBSource::Resources || source.kind == QBSource::Data) return uri;
  const std::string place = source.kind == QBSource::AB ? source.BundleUri() : uri;
  if (place.starts_with(onDisk)) return refuseUnless(!ownFile(place.substr(onDisk.size())).empty(), uri);
  const bool isName = place.find(':') == place.npos;  // of nothing that could be fetched
  return refuseUnless(isName || isOwn(place), uri);
}

const Value& ownRequest(const Value& request) {
  if (request.kind() == Value::Text && request.text().starts_with("http")) ownPage(request.text());
  for (const Value::Member& member : request.members()) ownRequest(member.value);
  return request;
}

bool isWithheld(const std::string& path) {
  const std::string asked = StringHelper::Lower(path);
  const auto names = [&](const std::string& withheld) { return asked.find(withheld) != asked.npos; };
  const std::initializer_list<std::string> withheld = {UriName::uf_token,
                                                       UriName::uf_cancleAccount,
                                                       UriName::uf_logout,
                                                       UriName::uf_device_unbind,
                                                       "order/pay",
                                                       "thrid/",
                                                       "phone/"};
  const bool signsIn = asked.ends_with(UriName::uf_bind_third) && !names(UriName::uf_login);  // by another account
  return signsIn || std::ranges::any_of(withheld, names);
}

// ---- whatever the app sends because a script has called it ----

static bool isOfThisChild(const Value& user) {
  const std::string name = user.isNumber() ? std::to_string(user.integer()) : user.text();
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
ANNOUNCE(requestsOfScripts) {
  Outgoing::check = [](const std::string& url, const Outgoing::Fill& fill) {
    if (!ScriptState::IsAsking()) return;
    const std::optional<Address> asked = Address::of(url);
    if (asked && isWithheld(asked->path)) throw std::invalid_argument("no script gets an answer from " + asked->path);
    HttpRequest request{.url = url};
    fill(request);
    checkUser(jsonOf(request.body));
    for (const HttpPart& part : request.form) {
      Value named = Value::map();
      named.add(part.name, part.value);
      checkUser(named);
    }
  };
}

}  // namespace app
