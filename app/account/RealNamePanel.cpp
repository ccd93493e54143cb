/*
 * Holds the family back on one channel until the server accepts a parent's name and identity
 * number. Check asks the server first and pushes the panel only if the answer is an error or a no,
 * handing it the same handler that it would have called itself. Submit tests both inputs locally,
 * sends them, and calls that handler on success.
 */
#include "app/account/RealNamePanel.h"

#include "app/core/GameRoot.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Envelopes.h"
#include "app/ui/ForParents.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

void RealNamePanel::Check(Handler<> passed) {
  if (!isChannel(ChannelEnum::baidu_mobile)) return passed();
  OpenWebMgr::IdcardAuthenticationQuery({}, [passed](const OpenResponse& reply) {
    if (!reply.code && reply.data.truth()) passed();
    else UIManager::Instance()->PushPanel(UIPanelType::RealName, true, {passed});
  });
}

bool RealNamePanel::IsIdentityNumber(const std::string& number) {
  constexpr size_t digits = 17;
  // An all-digit number makes the search yield npos and a letter at the end makes it yield 17, so
  // only the last character may be something other than a digit.
  if (number.size() != digits + 1 || number.find_first_not_of("0123456789") < digits) return false;
  // Doubling at each step builds the weighted sum, and the remainder keeps it a valid index into
  // the 11 check characters. Digits 1, 1, 0 give 2, 6, then 12 % 11 = 1, which would pick '0'.
  int sum = 0;
  for (size_t i = 0; i < digits; ++i) sum = (sum + number[i] - '0') * 2 % 11;
  return "10X98765432"[sum] == toupper(uint8_t(number.back()));
}

void RealNamePanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(node("confirmBtn"), {this, &RealNamePanel::Submit});
  UIEventManager::AddOnClickHandler(node("quitBtn"), Handler<>(GameApplication::Quit));
}
void RealNamePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Handler<>* given = args.get<Handler<>>()) passed = *given;
  UIEventManager::SetAsDefault(nameInput);
}

void RealNamePanel::Tell(const std::string& text) { setText(*message, text); }

void RealNamePanel::Submit() {
  // The number is not trimmed, so a blank around it fails the length check.
  const std::string name(trimmed(nameInput->get<TextInput>().text)), number = numberInput->get<TextInput>().text;
  if (StringHelper::Length(name) < 2) return Tell("请输入家长的真实姓名");
  if (!IsIdentityNumber(number)) return Tell("请输入正确的身份证号");
  OpenRequest request;
  request.members.add("realName", name);
  request.members.add("idcard", number);
  ShowLoading(true);
  OpenWebMgr::IdcardAuthentication(request, [self = Ref(this)](const OpenResponse& reply) {
    // The panel may have gone while the request was under way.
    if (!self) return;
    if (!reply.code && self->passed) return self->passed();  // the first page takes this one's place
    self->ShowLoading(false);
    self->Tell(reply.code ? reply.outcome().Words("认证没有通过，请再试一次") : "认证成功");
  });
}

FOR_PARENTS(RealNamePanel)

}  // namespace app
