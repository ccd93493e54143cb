#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netdb.h>
#include <unistd.h>

#include "app/net/ID.h"
#include "engine/http.h"

namespace app {
using namespace eng;

static std::string textOf(const sockaddr* address) {
  char text[INET_ADDRSTRLEN] = {};
  inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(address)->sin_addr, text, sizeof text);
  return text;
}

std::string WebTool::GetLocalIP() {
  char name[256] = {};
  addrinfo wanted = {}, *found = nullptr;
  wanted.ai_family = AF_INET;
  if (gethostname(name, sizeof name - 1) != 0 || getaddrinfo(name, nullptr, &wanted, &found) != 0) return {};
  const std::string address = textOf(found->ai_addr);
  freeaddrinfo(found);
  return address;
}

std::string WebTool::GetLocalIpv4() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return {};
  std::string last;
  for (const ifaddrs* one = all; one; one = one->ifa_next)
    if (one->ifa_addr && one->ifa_addr->sa_family == AF_INET && !(one->ifa_flags & IFF_LOOPBACK))
      last = textOf(one->ifa_addr);
  freeifaddrs(all);
  return last;
}

// The page tells it at once, or leads to one that has it in brackets: location.href="http://…".
void WebTool::GetIP(Handler<const std::string&> complete) {
  if (lookUpPage.empty()) return complete("");
  const auto between = [](const std::string& text, const std::string& before, char after) {
    const size_t found = text.find(before), from = found + before.size();
    const size_t to = found == text.npos ? text.npos : text.find(after, from);
    return to == text.npos ? std::string() : text.substr(from, to - from);
  };
  Http::send({.url = lookUpPage, .method = "POST"}, [=](const HttpReply& page) {
    const std::string next = between(page.body, "location.href=\"", '"');
    if (!page.ok() || next.empty()) return complete(page.ok() ? page.body : std::string());
    Http::send({.url = next, .method = "POST"},
               [=](const HttpReply& reply) { complete(reply.ok() ? between(reply.body, "[", ']') : std::string()); });
  });
}

}  // namespace app
