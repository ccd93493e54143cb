// Codes by telephone, which confirm that a number is the parent's own.
#include "service/phonecodes.h"

#include <algorithm>
#include <filesystem>
#include <memory>

#include "engine/files.h"

namespace app::service {

static std::string numberAsked(Call& call) {
  const std::string number = call.name("phoneNumber");
  // The number becomes part of a file name in fileOf, so only digits and plus signs pass, 20
  // characters at most: no slash or dot can get into the path.
  if (number.size() > 20 || number.find_first_not_of("+0123456789") != std::string::npos)
    throw Refusal{ReplyCode::badRequest, "phoneNumber must be a telephone number"};
  return number;
}

static constexpr int pauseLasts = 60, codeLasts = 600, mostTries = 5;  // seconds, seconds, wrong codes

// The pause outlasts a closed account, so it is kept under something that many numbers share.
static std::string pauseOf(const std::string& number) {
  constexpr size_t groups = 100000;
  // Numbers that fall into the same group share one pause, so a number may have to wait for
  // another's code. A hash of 1234567 gives group 34567.
  return std::to_string(std::hash<std::string>()(number) % groups);
}

static std::string fileOf(const Call& call, const std::string& number) { return call.data + "/sms/" + number + ".txt"; }

// No message leaves this machine: the code waits in a file that only the service's owner reads, as his app does.
static Value sendCode(Call& call) {
  const std::string number = numberAsked(call);
  if (call.keptOf(nobody, "pause", pauseOf(number)))
    throw Refusal{ReplyCode::askedTooOften, "a code was sent less than a minute ago"};
  const std::string code = std::to_string(chance(100000, 999999));
  call.keepOf(nobody, "pause", pauseOf(number), 1, call.now + pauseLasts);
  call.keepOf(nobody, "sms code", number, code, call.now + codeLasts);
  // A new code brings five new tries, kept as long as the code itself.
  call.keepOf(nobody, "sms tries", number, mostTries, call.now + codeLasts);
  if (call.data.empty()) throw Refusal{ReplyCode::refused, "the code cannot be delivered"};
  const std::string path = std::filesystem::absolute(fileOf(call, number));
  // The callback below finishes the file and may run after this function has returned, so it
  // shares ownership of it.
  const auto file = std::make_shared<NewFile>(path);
  if (!file->write(code)) throw Refusal{ReplyCode::refused, "the code cannot be delivered"};
  call.store.onceKept([=] {
    file->finish();
    // With an error code given, permissions does not throw, so a failure here is passed over.
    std::error_code notOurs;
    std::filesystem::permissions(path, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write,
                                 notOurs);
  });
  return map({{"code", ReplyCode::ok}, {"phoneMessage", path}});
}

static Value confirmCode(Call& call) {
  const std::string number = numberAsked(call), code = call.name("verifyCode");
  // Tries run from 5 down to 0, and at 0 even the right code is refused, until sendCode sets them
  // anew. Where nothing is kept for the number, they count as 0 too.
  const int tries = int(call.keptOf(nobody, "sms tries", number).integer());
  const bool right = tries > 0 && call.keptOf(nobody, "sms code", number).text() == code;
  // A right code sets the tries to 0, so it works only once. A wrong one takes one away, and max
  // keeps the count from going below 0.
  call.keepOf(nobody, "sms tries", number, right ? 0 : std::max(tries - 1, 0), call.now + codeLasts);
  if (!right) return map({{"code", ReplyCode::refused}, {"text", "the code is wrong or too old"}});
  call.keepOf(nobody, "sms confirmed", number, 1, call.now + codeLasts);
  return ok();
}

// Asking does not use the confirmation up: it holds until its 600 seconds are over or the number
// is forgotten.
bool isConfirmed(Call& call, const std::string& number) { return bool(call.keptOf(nobody, "sms confirmed", number)); }

void forgetNumber(Call& call, const std::string& number) {
  // The pattern covers the code, the tries and the confirmation. The pause is of another kind and
  // stays, so forgetting a number does not allow a new code sooner.
  call.store.rows("DELETE FROM kept WHERE user = ? AND kind LIKE 'sms %' AND key = ?", {nobody, number});
  // This number comes from the caller and not through numberAsked, so it is checked again before
  // it names a file to remove.
  if (!call.data.empty() && Files::safeName(number))
    call.store.onceKept([file = fileOf(call, number)] { Files::remove(file); });
}
void forgetNumbers(Call& call) {
  call.store.rows("DELETE FROM kept WHERE user = ? AND kind LIKE 'sms %'", {nobody});
  if (!call.data.empty()) call.store.onceKept([folder = call.data + "/sms"] { Files::remove(folder); });
}

static const Endpoints codes{
    {"phone/send-verifyCode", sendCode},
    {"phone/verifyCode", confirmCode},
};

}  // namespace app::service
