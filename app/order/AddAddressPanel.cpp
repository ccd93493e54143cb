// A parent writes the delivery address, or changes it.
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/order/ConfirmOrderPanel.h"
#include "app/order/DeliveryAddress.h"
#include "app/ui/ForParents.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/ScrollList.h"
#include "engine/lists.h"

namespace app {

// Fills in, checks and sends the user's delivery address. On entering, the kept address goes into
// the fields and the region list is fetched; picks go through cityHandle, whose chosen names the
// dropdowns show and Send reads. Save checks the form, finds out whether there already is an
// address and lets Send add or change it. Saved ends the attempt: it lifts the loading sign and,
// on success, empties the shared playerContactInfo before ConfirmOrderPanel reads the address
// again.
class AddAddressPanel : public ClosablePanel {
 public:
  Ref<Node> form, saveBtn, picker, pickerCloseBtn;
  Ref<TextInput> shoujianren, phone, detailAddress;
  std::vector<Ref<Node>> dropdowns;  // province, city, area
  Ref<ScrollList> regionList;
  Ref<Text> message;
  FIELDS(ClosablePanel, form, saveBtn, picker, pickerCloseBtn, shoujianren, phone, detailAddress, dropdowns, regionList,
         message)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override;

 private:
  using Level = CityListHand::Level;
  void ShowKept();
  void LoadRegions();
  void ShowRegions();
  void OpenPicker(Level level);
  void ClosePicker();
  const char* Complaint() const;
  void Save();
  void Send();
  void Saved(Outcome outcome, const std::string& deed);

  CityListHand cityHandle;
  Level picking = CityListHand::Province;
};

// Wants 11 digits and nothing else once trimmed: "1380000000" fails with ten, "138 0000 0000"
// fails for its inner spaces.
static bool UserTelNumeIsLegal(const std::string& userTelNum) {
  constexpr size_t digits = 11;
  const std::string_view number = trimmed(userTelNum);
  return number.size() == digits && number.find_first_not_of("0123456789") == number.npos;
}

void AddAddressPanel::wake() {
  ClosablePanel::wake();
  for (const Level level : {CityListHand::Province, CityListHand::City, CityListHand::Area})
    UIEventManager::AddOnClickHandler(dropdowns.at(level), [=, this] { OpenPicker(level); });
  UIEventManager::AddOnClickHandler(pickerCloseBtn, {this, &AddAddressPanel::ClosePicker});
  UIEventManager::AddOnClickHandler(saveBtn, {this, &AddAddressPanel::Save});
}

void AddAddressPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  WebMgr::AddAccessLog(LogPnlName::QB_address_column);
  ShowKept();
  if (!DataMgr::Instance()->playerContactInfo)  // the page before may not have asked for it
    DeliveryAddress::Load(whileAlive(this, [this](const DeliveryAddress&) { ShowKept(); }));
  LoadRegions();
}

void AddAddressPanel::OnBackHandler() {
  if (picker->active()) ClosePicker();
  else Close();
}

// Runs on entering and again when a later reply brings the address; with none kept it leaves the
// fields alone and only redraws the dropdowns.
void AddAddressPanel::ShowKept() {
  if (const auto& kept = DataMgr::Instance()->playerContactInfo) {
    shoujianren->set(kept->realName);
    phone->set(kept->phone);
    detailAddress->set(kept->detailAddress);
    cityHandle.chosen = {kept->province, kept->city, kept->area};
  }
  ShowRegions();
}

// ---- province, city and area ----

void AddAddressPanel::LoadRegions() {
  const auto take = [this](const UF_GetCityListResponse& reply) {
    message->text = reply.code ? reply.outcome().Words("地区列表没有加载出来，点一下地区再试试") : "";
    if (reply.code) return Log::Warn("get city list error");
    cityHandle.Init(reply.data);
    ShowRegions();
  };
  WebMgr::GetCityList({}, whileAlive(this, take));
}

void AddAddressPanel::ShowRegions() {
  for (size_t level = 0; level < dropdowns.size(); ++level) {
    const std::string& name = cityHandle.chosen[level];
    // City and area stay hidden while there is nothing to choose; a name from a kept address shows
    // even when the list has not loaded.
    dropdowns[level]->setActive(level == CityListHand::Province || !name.empty() ||
                                !cityHandle.NamesAt(Level(level)).empty());
    setText(dropdowns[level]->child("caption"), name.empty() ? "请选择" : name);
  }
}

void AddAddressPanel::OpenPicker(Level level) {
  const std::vector<std::string> names = cityHandle.NamesAt(level);
  // An empty list doubles as the retry: the tap asks the server again, as the failure message
  // promises, and the picker opens only with a later tap.
  if (names.empty()) return LoadRegions();
  picking = level;
  // The page behind is locked so that the remote cannot reach it; ClosePicker must undo this on
  // each way out.
  form->interactable = closeBtn->interactable = false;
  picker->setActive(true);
  regionList->bind = [=, this](Ref<Node> cell, int index) {
    const std::string name = names.at(size_t(index));
    setText(cell->child("name"), name);
    cell->child("chosen").setActive(name == cityHandle.chosen[level]);
    UIEventManager::AddOnClickHandler(cell, [=, this] {
      cityHandle.Choose(level, name);
      ClosePicker();
    });
  };
  regionList->Show(int(names.size()));
  // The remainder keeps the row within the list: an index equal to the size, such as 3 among 3
  // names, becomes row 0.
  const int chosen = indexIn(names, cityHandle.chosen[level]) % int(names.size());
  regionList->ScrollTo(chosen);
  Input::focus = regionList->ItemAt(chosen);
}

void AddAddressPanel::ClosePicker() {
  picker->setActive(false);
  form->interactable = closeBtn->interactable = true;
  ShowRegions();
  Input::focus = dropdowns.at(picking);
}

// ---- saving ----

const char* AddAddressPanel::Complaint() const {  // null: all is there
  // The first missing item wins, so the parent gets one complaint at a time; city and area may
  // stay empty, as a region may have none below it.
  if (shoujianren->text.empty()) return "收件人不能为空";
  if (phone->text.empty()) return "手机号码不能为空";
  if (!UserTelNumeIsLegal(phone->text)) return "请重新输入正确的手机号码！";
  if (detailAddress->text.empty()) return " 详细地址不能为空";
  if (cityHandle.chosen[CityListHand::Province].empty()) return "请先选择所在地区";
  return nullptr;
}

void AddAddressPanel::Save() {
  if (const char* complaint = Complaint()) return PanelMgr::OpenPopUp(complaint);
  ShowLoading(true);
  if (DataMgr::Instance()->playerContactInfo) return Send();
  // A second address would never be used, so it must be certain that there is none yet.
  DeliveryAddress::Load(whileAlive(this, [this](const DeliveryAddress& found) {
    // Send looks at playerContactInfo again, so an address found by this load is changed and not
    // added twice.
    if (found.isRead) Send();
    else Saved(Outcome::latest, "添加");
  }));
}

void AddAddressPanel::Send() {
  const auto& [province, city, area] = cityHandle.chosen;
  UF_UpdateContactInfoRequest address;
  address.appCode = GlobalConfig::Instance()->appCode();
  address.userId = ID::usrId;
  // An empty area leaves its comma standing, as in "江苏,苏州,,花园路1号", so the detail comes after the
  // third comma.
  address.address = province + "," + city + "," + area + "," + detailAddress->text;
  address.phone = phone->text;
  address.realName = shoujianren->text;
  address.province = province;
  address.city = city;
  address.area = area;
  const auto& kept = DataMgr::Instance()->playerContactInfo;
  const std::string deed = kept ? "修改" : "添加";
  const auto take = whileAlive(this, [=, this](const UF_BaseResponse& reply) { Saved(reply.outcome(), deed); });
  if (!kept) return WebMgr::AddContactInfo(address, take);
  // atoll gives 0 for an id that is not a number; such a change is refused here without asking the
  // server.
  address.userContactId = std::atoll(kept->userContactId.c_str());
  if (address.userContactId) WebMgr::UpdateContactInfo(address, take);
  else Saved(Outcome::Refused, deed);
}

void AddAddressPanel::Saved(Outcome outcome, const std::string& deed) {
  Log::Info(deed + "收货地址信息 " + (outcome ? "success!" : "failed!"));
  ShowLoading(false);
  // The page stays open with what was typed, so the parent can save again.
  if (!outcome) {
    message->text = outcome.Words("没有保存成功，请再试一次");
    return;
  }
  DataMgr::Instance()->playerContactInfo.reset();  // whoever shows it reads it anew
  Close();
  if (ConfirmOrderPanel::Instance) ConfirmOrderPanel::Instance->updateAddressState();
}

FOR_PARENTS(AddAddressPanel)

}  // namespace app
