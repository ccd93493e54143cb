// What scripts may reach beyond themselves. Their package can come from a server, so whatever path or address one of
// them gives, it is asked here: only the app's own files are read, written and sent, and only its own servers are
// asked.
#pragma once
#include "app/baselib/QBAssets.h"
#include "app/baselib/QBCache.h"

namespace app {

std::string ownFile(const std::string& path);  // the path; empty when it lies outside the app's data
// The address; an error when it leads elsewhere, for it can carry whatever a script knows.
const std::string& ownAddress(const std::string& url);
const std::string& ownPage(const std::string& url);    // the same, but pages that the column of web pages names do, too
const std::string& ownSource(const std::string& uri);  // for the loaders of the base library: see QBSource
// What a script tells a service. Any address in it is the app's own, for the app fetches, say, the head picture that
// the service keeps of a child.
const Value& ownRequest(const Value& request);
const std::string& ownMember(const std::string& name, const std::string& text);  // an error for a foreign address
bool isOffered(const std::string& path);                                         // of a service: scripts may ask for it

// Of all that shows, scripts find, change and add to their own pages alone; this stands at the top of each. So they
// cover nothing of the app's, and shut nothing there.
struct ScriptsOwn : Component {};
bool isOwn(const Node& node);
bool isInPage(const Node& node);  // of whomever
// The components that need no scene made for them. Any other, such as the app's managers and the parts of its games and
// pages, would fail without it, or stand in for the app's own.
bool isWhole(std::string_view component);
// An error for one of a package that holds any other (but what runs the page that it is for), fetches what its scripts
// may not, or would fill the memory with numbers beyond reason.
const Value& ownScene(const Value& scene, const std::string& page = "");
const Value& inReason(const Value& given);

// A script gets a picture's id and cannot hold the picture, so the app does, until another comes under that name.
inline std::string keepPicture(const std::string& name, PictureHold picture) {
  const std::string id = picture.id();
  const auto texture = std::make_shared<QBTexture>();
  texture->picture = std::move(picture);
  QBCacheMgr::Instance()->GetCache("Scripts").Set(name, QBTexturePtr(texture));
  return id;
}

}  // namespace app
