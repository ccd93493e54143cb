// Changes the child's name, sex, birthday and head picture. Saving goes step by step: the picture is checked, the name
// is checked, the record is changed. Whichever fails, what the parent has entered stays.
#include "app/account/AccountManager.h"
#include "app/account/Avatar.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/Log.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/profile/Birthday.h"
#include "app/profile/HeadPhoto.h"
#include "app/profile/PartnerDevice.h"
#include "app/profile/PermissionName.h"
#include "app/profile/SuccessBadge.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/UIEventManager.h"
#include "engine/controls.h"
#include "engine/files.h"
#include "engine/screen.h"

namespace app {

// Shared by the steps that may get no answer or a failed update; a refused picture or name has
// words of its own.
static constexpr const char* notSaved = "保存失败，请重新尝试。";

// Only a starting value handed to the page EditBirth; birth itself stays empty, so nothing is
// saved unless a date is chosen. In 2026 the wheels begin at 1 January 2021.
static Birthday likelyBirthday() {  // where the wheels begin
  constexpr int middleAge = 5;
  return {Birthday::Today().year - middleAge, 1, 1};
}

// Save fills the record saving and starts a chain of replies: OnPhotoUploaded, OnNameChecked,
// OnUpdated. Each reply either starts the next step or ends in Fail. Without a new picture the
// chain begins at CheckName.
class EditInfoPanel : public BasePanel {
 public:
  Ref<SuccessBadge> saveSuccess;
  Ref<Avatar> photo;
  Ref<Toggle> male, female;
  Ref<TextInput> nameInputField;
  Ref<Text> birthText;
  // Active from Save until OnUpdated or Fail, and so also the mark that a save is under way.
  Ref<Node> popUp;
  FIELDS(BasePanel, saveSuccess, photo, male, female, nameInputField, birthText, popUp)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResumeWithParams(const Arg& params) override;
  void OnExit() override;
  void OnBackHandler() override { OnCloseButtonClick(); }

 private:
  void SetBirth(std::optional<Birthday> date);
  void DrawName();
  void OnNameDrawn(const UF_GetNickResponse& reply);

  void EditPhoto();
  void OnPicture(const std::string& path);
  // The dialog can be left without a picture, and then OnPicture does not come; the return to the
  // app uncovers the page instead.
  void OnFocus() { loading->setActive(false); }

  void Save();
  void UploadPhoto();
  void OnPhotoUploaded(const UF_UploadUserHeadImgResponse& reply);
  void CheckName();
  void OnNameChecked(const UF_TokenResponse& reply);
  void OnUpdated(Outcome outcome);
  void Fail(const std::string& why);

  std::optional<Birthday> birth;      // none is saved until a parent has chosen one
  std::optional<HeadPhoto> photoTex;  // newly picked
  // ShowPhoto gets only an id, so the hold is a member and outlasts the call that made the
  // picture.
  PictureHold photoShown;
  QEMBOProfile saving;  // as it stood when the button was pressed
};

void EditInfoPanel::wake() {
  BasePanel::wake();
  const auto on = [this](const char* button, Handler<> click) {
    UIEventManager::AddOnClickHandler(node(button), click);
  };
  on("btnBack", {this, &EditInfoPanel::OnBackHandler});
  on("btnEditPhoto", {this, &EditInfoPanel::EditPhoto});
  on("btnRandomName", {this, &EditInfoPanel::DrawName});
  on("btnSave", {this, &EditInfoPanel::Save});
  // The choice comes back through OnResumeWithParams, not from this call.
  on("btnBirth", [this] { PanelMgr::Open(UIPanelType::EditBirth, {birth.value_or(likelyBirthday())}); });
  on("male", {});  // for the sound of a click
  on("female", {});
  for (const char* part : {"btnEditPhoto", "titleText"}) node(part).setActive(!isPartnerDevice());
  Text& line = node("nameInputField/text").get<Text>();
  // The size is read once, before a name has been fitted, so each name is fitted from the same
  // start and not from what the last one left.
  nameInputField->changed.add([&line, usual = line.size](const std::string& name) {
    line.text = name;
    line.fit(usual, line.node().size.x);
  });
}

void EditInfoPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  // A single slot, not a list: it is set at each entry and emptied in OnExit, so that a picture
  // arriving later does not reach a page that was left. The focus handler must likewise be removed
  // with the same pair of object and method.
  PlatformCallBack::PicCallBack = {this, &EditInfoPanel::OnPicture};
  PlatformCallBack::RequestPermissionFaildCallBack = PanelMgr::OpenPopUp;
  Screen::focused.add({this, &EditInfoPanel::OnFocus});
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  (user.sex() == QEMBOSex::Boy ? male : female)->set(true);
  nameInputField->set(user.nickname);
  SetBirth(Birthday::Read(user.birthday));
  UIEventManager::SetAsDefault(node("btnRandomName"));
}

void EditInfoPanel::OnExit() {
  BasePanel::OnExit();
  PlatformCallBack::PicCallBack = {};
  Screen::focused.remove({this, &EditInfoPanel::OnFocus});
}

// ---- name and birthday ----

void EditInfoPanel::OnResumeWithParams(const Arg& params) {
  BasePanel::OnResumeWithParams(params);
  // A page that closes without a Birthday leaves the earlier choice as it was.
  if (const Birthday* chosen = params.get<Birthday>()) SetBirth(*chosen);
}
// Date and label change together here, and birth is assigned nowhere else; without a date the
// label asks for a choice.
void EditInfoPanel::SetBirth(std::optional<Birthday> date) {
  birth = date;
  birthText->text = birth ? birth->YearAndMonth() : "请选择";
}

void EditInfoPanel::DrawName() {
  UF_GetNickRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.gender = male->on ? "M" : "F";
  WebMgr::GetNick(request, {this, &EditInfoPanel::OnNameDrawn});
}
void EditInfoPanel::OnNameDrawn(const UF_GetNickResponse& reply) {
  // With any other code the name already in the field stays.
  if (!reply.code) nameInputField->set(reply.data);
}

// ---- the picture ----

// Huawei's store wants the page covered while the system asks for the camera.
void EditInfoPanel::EditPhoto() {
  // On the other channels the dialog opens at once, with no question about permissions.
  if (!isChannel(ChannelEnum::huawei_mobile)) return PlatformCallBack::CreateSelectImageDialog();
  PlatformCallBack::GetPermissionStatus(whileAlive(this, [this](const std::string& status) {
    const Value known = jsonOf(status);
    // Covered only if the host's answer has an entry for the camera and it is not granted. The
    // dialog opens in either case; OnPicture or OnFocus takes the cover away.
    loading->setActive(known[PermissionName::Camera] && !PermissionName::IsGranted(known, PermissionName::Camera));
    PlatformCallBack::CreateSelectImageDialog();
  }));
}

void EditInfoPanel::OnPicture(const std::string& path) {
  loading->setActive(false);
  std::string file;
  const std::optional<HeadPhoto> picked = Files::read(path, file) ? HeadPhoto::From(file) : std::nullopt;
  if (!picked) return PopWindowPanel::Regret("这张图片打不开，请换一张。");
  // Replaced only after the new file has been decoded, so a file that cannot be opened leaves the
  // earlier pick in place.
  photoTex = picked;
  constexpr int side = HeadPhoto::side;
  // The frame number gives a later pick another name than the one still shown, as in
  // headPhoto12.3400 and headPhoto12.3900.
  const std::string name = "headPhoto" + std::to_string(id()) + "." + std::to_string(Time::frame);
  photoShown = Pictures::fromPixels(name, side, side, picked->rgba, {side, side});
  photo->ShowPhoto(photoShown.id());
}

// ---- saving ----

void EditInfoPanel::Save() {
  // A second press during a save is ignored; otherwise two chains would write to the same record.
  if (popUp->active()) return;
  saveSuccess->Hide();
  // An empty name and one of spaces alone both end here, before popUp is active, so there is
  // nothing to undo.
  if (nameInputField->text.find_first_not_of(' ') == std::string::npos) return PanelMgr::OpenPopUp("名称不能为空哦");
  // Starts from an empty record, so that headImage is filled only if this very save uploads a
  // picture. Later replies read this copy and not the controls.
  saving = {};
  saving.nickname = nameInputField->text;
  if (birth) saving.birthday = birth->Stored();
  saving.sex = male->on ? QEMBOSex::Boy : QEMBOSex::Girl;
  popUp->setActive(true);
  if (photoTex) UploadPhoto();
  else CheckName();
}

void EditInfoPanel::UploadPhoto() {
  // The format follows the ending of the present head picture; any other ending, or none, gives a
  // JPEG.
  const bool asPng = QB::Account->GetUserInfo().headImage.ends_with("png");
  const HttpPart file = asPng ? HttpPart{"file", photoTex->Png(), "headPicture.png", "image/png"}
                              : HttpPart{"file", photoTex->Jpeg(), "headPicture.jpg", "image/jpg"};
  WebMgr::UploadUserHeadImg(
      {{"appCode", GlobalConfig::Instance()->appCode()}, {"type", "headImage"}, {"userId", ID::usrId}, file},
      {this, &EditInfoPanel::OnPhotoUploaded});
}
void EditInfoPanel::OnPhotoUploaded(const UF_UploadUserHeadImgResponse& reply) {
  // Tested before the code, so that a lost connection is not told to the parent as a refused
  // picture.
  if (reply.outcome() == Outcome::Unanswered) return Fail(notSaved);
  if (reply.code) return Fail("抱歉，您的图片不符合网络安全，请重新上传新的图片。");
  Log::Info("res.data.url : " + reply.data.url);
  saving.headImage = reply.data.url;
  CheckName();
}

void EditInfoPanel::CheckName() {
  UF_CheckTextRequest request;
  request.text = saving.nickname;
  WebMgr::CheckText(request, {this, &EditInfoPanel::OnNameChecked});
}
void EditInfoPanel::OnNameChecked(const UF_TokenResponse& reply) {
  if (reply.outcome() == Outcome::Unanswered) return Fail(notSaved);
  if (reply.code) return Fail("抱歉，您提交的文字包含敏感信息，请修改后再提交。");
  // The record is changed only here, after both checks. A refused name therefore leaves it
  // untouched, though a picture may have been uploaded by then.
  QB::Account->UpdateUserInfo(ID::usrId, saving, {this, &EditInfoPanel::OnUpdated});
}

void EditInfoPanel::OnUpdated(Outcome outcome) {
  if (!outcome) return Fail(notSaved);
  popUp->setActive(false);
  saveSuccess->Show();
}
// Frees the button for another try. Neither the controls nor photoTex are touched, which is why
// the entries survive.
void EditInfoPanel::Fail(const std::string& why) {
  popUp->setActive(false);
  PanelMgr::OpenPopUp(why);
}

COMPONENT(EditInfoPanel)

}  // namespace app
