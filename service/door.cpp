/*
 * Judges a request by its method and headers, then reads its body under one limit for all its
 * parts. refusalOf and adviceOn share the isOwnHost test, so advice is given only where the Host
 * itself was refused. readBody counts the bytes as they are handed over and consults
 * Content-Length only to choose a status after reading has failed.
 */
#include "service/door.h"

#include <arpa/inet.h>

#include <algorithm>
#include <cstdlib>

namespace app::service {

enum Status { BadRequest = 400, Forbidden = 403, WrongMethod = 405, LengthRequired = 411, TooLarge = 413 };

static bool isOwnHost(const std::string& host, const std::string& ownAddress) {
  // An IPv6 address has colons of its own, so for a bracketed host the search for the port starts
  // at the closing bracket.
  const size_t colon = host.find(':', host.starts_with('[') ? host.find(']') : 0);
  const std::string name = host.substr(0, colon);
  const bool hasOddPort = colon != host.npos && host.find_first_not_of("0123456789", colon + 1) != host.npos;
  if (hasOddPort) return false;  // replies name the host as it was asked for
  in6_addr address;
  if (name.starts_with('[') && name.ends_with(']'))
    return inet_pton(AF_INET6, name.substr(1, name.size() - 2).c_str(), &address) == 1;
  const bool isAddress = inet_pton(AF_INET, name.c_str(), &address) == 1;  // nobody can point that elsewhere
  return isAddress || name == "localhost" || name == ownAddress;
}

static bool hasPlainLength(const httplib::Request& request) {
  return request.has_header("Content-Length") && !request.has_header("Transfer-Encoding") &&
         !request.has_header("Content-Encoding");
}

int refusalOf(const httplib::Request& request, const std::string& ownAddress) {
  const std::string host = request.get_header_value("Host");
  if (!isOwnHost(host, ownAddress)) return Forbidden;
  const size_t origins = request.get_header_value_count("Origin");
  // Host and port must match exactly, so a page on another port of this machine is refused too, as
  // is the Origin "null".
  if (origins > 1 || (origins == 1 && request.get_header_value("Origin") != "http://" + host)) return Forbidden;
  if (request.method != "GET" && request.method != "HEAD" && request.method != "POST") return WrongMethod;
  // What stands between the parts of a form is gathered where we cannot count it.
  if (request.is_multipart_form_data() && !hasPlainLength(request)) return LengthRequired;
  return 0;
}

std::string adviceOn(const httplib::Request& request, const std::string& ownAddress) {
  const std::string host = request.get_header_value("Host"), name = host.substr(0, host.find(':'));
  const auto isPlain = [](uint8_t c) { return isalnum(c) || c == '-' || c == '.'; };
  if (isOwnHost(host, ownAddress) || request.has_header("Origin") || !std::ranges::all_of(name, isPlain)) return {};
  return "refused who asked for \"" + name + "\", for a name may lead anywhere: start the app with --service http://" +
         request.local_addr + ":" + std::to_string(request.local_port);
}

int readBody(const httplib::ContentReader& reader, httplib::Request& request) {
  std::string* to = &request.body;
  size_t received = 0;
  const auto beginPart = [&](const httplib::MultipartFormData& part) {
    // Parts of one name are kept side by side in a multimap, whose elements stay in place, so the
    // pointer holds while later parts arrive.
    to = &request.files.emplace(part.name, part)->second.content;
    return true;
  };
  const auto take = [&](const char* piece, size_t size) {
    received += size;
    if (received <= longestBody) to->append(piece, size);
    return received <= longestBody;
  };
  if (request.is_multipart_form_data() ? reader(beginPart, take) : reader(take)) return 0;
  // The reader may fail before take has counted past the limit of 8388608. A promised 9000000
  // still gives TooLarge, while a short body that breaks off gives BadRequest. A missing header
  // counts as 0.
  const uint64_t promised = std::strtoull(request.get_header_value("Content-Length").c_str(), nullptr, 10);
  return std::max<uint64_t>(received, promised) > longestBody ? TooLarge : BadRequest;
}

}  // namespace app::service
