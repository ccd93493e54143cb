// What the network makes of a web address, in whatever way it is written: who is asked, and for what.
#pragma once
#include <optional>
#include <string>

namespace eng {

struct Address {
  std::string server;  // "http://example.org:80", in small letters
  std::string path;    // "/img/图.png": decoded, each "/" once, the last one as it was; no ".." is left

  static std::optional<Address> of(const std::string& url);  // none: no web address, or one that hides where it leads
  bool holds(const Address& other) const;  // that is this one or lies below it; "/img" does not hold "/images"
};

}  // namespace eng
