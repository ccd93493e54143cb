// Parents who follow a child's reports. No message leaves this machine: the child's QR code leads to a page of the
// service, which stands in for the official account. Opening it is following, and it lists what was sent.
#include "service/Call.h"
#include "service/ReplyCode.h"
#include "service/qr.h"

namespace app::service {

static constexpr int mostMessages = 50;

static Value codeToScan(Call& call) {
  if (!call.kept("follow", "ticket")) {
    std::string ticket;
    for (int part = 0; part < 2; ++part) ticket += std::to_string(chance(100000000, 999999999));
    call.keep("follow", "ticket", ticket);
  }
  const std::string page = call.address + "h5/follow.html?t=" + call.kept("follow", "ticket").text();
  return ok(map({{"qrcode", qrAddress(call, page)}, {"url", page}}));
}

static Value follow(Call& call) {
  const Value child = call.store.row("SELECT user FROM kept WHERE kind = 'follow' AND key = 'ticket' AND value = ?",
                                     {call.name("ticket")})["user"];
  if (!child) throw Refusal{ReplyCode::refused, "there is no such code"};
  call.keepOf(child.text(), "user", "isBindWechat", "Y");
  call.keepOf(child.text(), "user", "wechatId", "follower_" + child.text());
  Value reply = ok(call.store.rows(R"(
      SELECT value ->> 'time' AS time, value ->> 'name' AS name, value ->> 'usedTime' AS usedTime,
        value ->> 'accuracy' AS accuracy, value ->> 'content' AS content, value ->> 'url' AS url
      FROM kept WHERE user = ? AND kind = 'message' ORDER BY value ->> 'number' DESC)",
                                   {child}));
  const Value nickname =
      call.store.row("SELECT value FROM kept WHERE user = ? AND kind = 'user' AND key = 'nickname'", {child})["value"];
  reply.add("child", nickname ? nickname.text() : "小朋友");
  return reply;
}

static Value sendReport(Call& call) {
  if (call.name("openId") != call.kept("user", "wechatId").text())
    throw Refusal{ReplyCode::refused, "that is nobody who follows this child"};
  const int number = call.count("follow", "messages");
  Value message = map({{"number", number}, {"time", call.time()}});
  for (const char* field : {"name", "usedTime", "accuracy", "content", "url"})
    message.add(field, call.text(field, 2000));
  call.keep("message", std::to_string(number % mostMessages), message);  // in place of the oldest
  return ok("");
}

static const Endpoints followers{
    {"qembo/user/get-wechat-qrCode", codeToScan},
    {"qembo/user/follow", follow},
    {"qembo/user/send-result-message", sendReport},
};

}  // namespace app::service
