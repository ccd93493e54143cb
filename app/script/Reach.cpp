#include "app/script/Reach.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/net/PathUtility.h"
#include "app/net/UriName.h"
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
  return std::ranges::any_of(std::initializer_list<std::string>{UriName::uf_token, UriName::uf_cancleAccount},
                             [&](const std::string& withheld) { return asked.find(withheld) != asked.npos; });
}

}  // namespace app
