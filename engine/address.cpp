#include "engine/address.h"

#include <curl/curl.h>

#include <memory>

namespace eng {

static std::string partOf(CURLU* url, CURLUPart part, unsigned how) {
  char* text = nullptr;
  if (curl_url_get(url, part, &text, how) != CURLUE_OK) return {};
  const std::string copy = text;
  curl_free(text);
  return copy;
}

static std::string withoutDoubleSlashes(const std::string& path) {
  std::string single;
  for (const char c : path)
    if (c != '/' || !single.ends_with('/')) single += c;
  return single;
}

std::optional<Address> Address::of(const std::string& url) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
  if (url.find('\0') != url.npos || curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) return {};
  const std::string scheme = partOf(parsed.get(), CURLUPART_SCHEME, 0);
  std::string host = partOf(parsed.get(), CURLUPART_HOST, 0);
  const std::string port = partOf(parsed.get(), CURLUPART_PORT, CURLU_DEFAULT_PORT);
  const std::string path = withoutDoubleSlashes(partOf(parsed.get(), CURLUPART_PATH, CURLU_URLDECODE));
  const bool leadsUp = (path + "/").find("/../") != path.npos;  // it was encoded: a server may follow it all the same
  if ((scheme != "http" && scheme != "https") || host.empty() || path.empty() || leadsUp) return {};
  for (char& c : host) c = char(tolower(c));
  return Address{scheme + "://" + host + ":" + port, path};
}

bool Address::holds(const Address& other) const {
  if (server != other.server || !other.path.starts_with(path)) return false;
  return path.ends_with('/') || other.path.size() == path.size() || other.path[path.size()] == '/';
}

}  // namespace eng
