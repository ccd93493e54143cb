// Help for parents: how to reach the operators, and answers to common questions, as their column holds them.
#include "app/account/PlatformCallBack.h"
#include "app/content/PageManager.h"
#include "app/core/ImageMgr.h"
#include "app/net/ID.h"
#include "app/profile/SuccessBadge.h"
#include "app/ui/BasePanel.h"
#include "app/ui/UIEventManager.h"

namespace app {

// OnEnter asks for the column and Show fills the page from the answer. The contact lines, the
// picture and the copy button all draw on that one reply.
class KeFuPanel : public BasePanel {
 public:
  Ref<SuccessBadge> saveSuccess;
  Ref<Picture> question;
  Ref<Text> answers;
  FIELDS(BasePanel, saveSuccess, question, answers)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { OnCloseButtonClick(); }
  std::string TrailName() const override { return "QB_KeFu_column"; }

 private:
  void Show(const QEMBOKeFuInfo& info);
  void ShowContact(const char* line, const std::string& text, const std::string& title = {});
  void ShowPicture(const std::string& url);
  // Empty until Show has run; the copy button reads it at the click, not when its handler is set.
  std::string copyStr;
};

void KeFuPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(node("backBtn"), {this, &KeFuPanel::OnBackHandler});
  UIEventManager::AddOnClickHandler(node("copy"), [this] {
    PlatformCallBack::CopyToClipboard(copyStr);
    saveSuccess->Show();
  });
}

void KeFuPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  QB::Page->GetKefuInfo(ID::usrId, {this, &KeFuPanel::Show});
}

void KeFuPanel::Show(const QEMBOKeFuInfo& info) {
  copyStr = info.gzhName;
  ShowContact("official", info.gzhName, "微信公众号：");
  ShowContact("phone", info.phone);
  ShowContact("qq", info.qq);
  ShowContact("wx", info.wx);
  if (!info.questionImgUrl.empty()) ShowPicture(info.questionImgUrl);

  // Cleared first, so that a second answer replaces the questions instead of adding to them.
  answers->text.clear();
  for (const QEMBOQuestionInfo& one : info.questions) {
    // A blank line stands between two questions, but none before the first.
    if (!answers->text.empty()) answers->text += "\n\n";
    answers->text += "<b><c=#1560A8>" + one.question + "</c></b>\n" + one.answer;
  }
  // The joined text is empty only if each part is; a single phone number is enough to keep the
  // notice away.
  const bool isEmpty = (info.gzhName + info.phone + info.qq + info.wx + info.questionImgUrl + answers->text).empty();
  if (isEmpty) answers->text = Outcome::latest.Words("现在没有可以显示的内容，请稍后再来看看。");
}

// A contact without text loses its whole line, so a title does not stand alone.
void KeFuPanel::ShowContact(const char* line, const std::string& text, const std::string& title) {
  node(line).setActive(!text.empty());
  setText(node(line).child("text"), title + text);
}

void KeFuPanel::ShowPicture(const std::string& url) {
  // The place is made active after the picture has arrived, because its height depends on it: at a
  // width of 600, a picture of 1200 by 800 gets a height of 400. If loading fails, nothing
  // changes.
  ImageMgr::Instance()->Show(url, question, 0, [this](bool isThere) {
    if (!isThere) return;
    const PictureInfo own = Pictures::info(question->image);
    Node& place = question->node();
    place.size.y = place.size.x * own.h / own.w;
    place.setActive(true);
  });
}

COMPONENT(KeFuPanel)

}  // namespace app
