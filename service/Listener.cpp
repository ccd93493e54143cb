#include "service/Listener.h"

#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdlib>
#include <cstring>
#include <string_view>

namespace app::service {

using Clock = std::chrono::steady_clock;

class Connection : public httplib::Stream {
 public:
  explicit Connection(socket_t socket) : socket_(socket) {}
  Connection(const Connection&) = delete;
  ~Connection() override {
    ::shutdown(socket_, SHUT_RDWR);
    ::close(socket_);
  }

  bool is_readable() const override { return begin < end || isReady(POLLIN, ends - Clock::now()); }
  bool is_writable() const override { return isReady(POLLOUT, longestPause); }
  ssize_t read(char* to, size_t size) override {
    if (begin == end) {
      if (!is_readable()) return -1;
      const ssize_t received = ::recv(socket_, buffer.data(), buffer.size(), 0);
      if (received <= 0) return received;
      begin = 0;
      end = size_t(received);
      if (head.size() < longestHead) head.append(buffer.data(), end);
    }
    const size_t count = std::min(size, end - begin);
    std::memcpy(to, buffer.data() + begin, count);
    begin += count;
    return ssize_t(count);
  }
  ssize_t write(const char* from, size_t size) override {
    return is_writable() ? ::send(socket_, from, size, MSG_NOSIGNAL) : -1;
  }
  void get_remote_ip_and_port(std::string&, int&) const override {}  // nobody asks for them
  void get_local_ip_and_port(std::string& address, int& port) const override {
    sockaddr_storage own{};
    socklen_t size = sizeof own;
    char host[NI_MAXHOST], service[NI_MAXSERV];
    if (::getsockname(socket_, reinterpret_cast<sockaddr*>(&own), &size) != 0 ||
        ::getnameinfo(reinterpret_cast<sockaddr*>(&own), size, host, sizeof host, service, sizeof service,
                      NI_NUMERICHOST | NI_NUMERICSERV) != 0)
      return;
    address = host;
    port = std::atoi(service);
  }
  socket_t socket() const override { return socket_; }

  // The library passes over a header without a value, and an "Origin" that hides where it comes from is none of ours.
  void restoreEmptyOrigin(httplib::Request& request) const {
    constexpr std::string_view name = "\r\norigin:";
    std::string lines = head.substr(0, head.find("\r\n\r\n") + 2);
    std::ranges::transform(lines, lines.begin(), [](uint8_t c) { return char(tolower(c)); });
    const size_t at = lines.find(name);
    if (at == lines.npos || request.has_header("Origin")) return;
    if (lines[lines.find_first_not_of(" \t", at + name.size())] == '\r') request.headers.emplace("Origin", "");
  }

 private:
  static constexpr std::chrono::seconds longestPause{5};
  static constexpr size_t longestHead = 1 << 14;
  bool isReady(short what, Clock::duration atMost) const {
    using std::chrono::milliseconds;
    pollfd asked{socket_, what, 0};
    const milliseconds time = std::chrono::duration_cast<milliseconds>(std::min<Clock::duration>(atMost, longestPause));
    return time.count() > 0 && ::poll(&asked, 1, int(time.count())) > 0;
  }

  const socket_t socket_;
  const Clock::time_point ends = Clock::now() + std::chrono::duration_cast<Clock::duration>(
                                                    std::chrono::duration<double>(Listener::longestRequest));
  std::array<char, 4096> buffer;
  size_t begin = 0, end = 0;  // of what was received and not read yet
  std::string head;           // the request's first lines
};

bool Listener::process_and_close_socket(socket_t socket) {
  Connection connection(socket);
  bool isClosed = false;
  const auto setUp = [&](httplib::Request& request) { connection.restoreEmptyOrigin(request); };
  const auto answer = [&](auto& self) {
    if constexpr (requires { self.process_request(connection, true, isClosed, setUp); }) {
      return self.process_request(connection, true, isClosed, setUp);
    } else {  // from version 0.16 on it is told where the request arrived
      std::string address;
      int port = 0;
      connection.get_local_ip_and_port(address, port);
      return self.process_request(connection, {}, 0, address, port, true, isClosed, setUp);
    }
  };
  return answer(*this);
}

}  // namespace app::service
