// The personal centre's first tab: the child's card and its cups.
#include "app/account/AccountManager.h"
#include "app/core/ImageMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/BuiltinTables.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Props.h"
#include "app/profile/Birthday.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

// The card is filled from the account each time the tab is shown or resumed, while the cups are
// asked for once, in start.
class BasicInfoPanel : public Component {
 public:
  Ref<Text> nameText, infoText, coinText, brainValueText, idText;
  Ref<Node> sex, male, female, trophy, noTrophy, btnEditInfo, btnChangePotoFrames;
  FIELDS(Component, nameText, infoText, coinText, brainValueText, idText, sex, male, female, trophy, noTrophy,
         btnEditInfo, btnChangePotoFrames)
  OPERATIONS(Component, OnResume)

  void wake() override;
  void shown() override;
  void start() override;
  void OnResume();

 private:
  static constexpr size_t NameMaxSize = 6;
  void OnTrophies(const UF_GetUserPropListResponse& reply);
  void AddTrophy(const UserPropData& cup, bool isLow);
};

void BasicInfoPanel::wake() {
  UIEventManager::AddOnClickHandler(btnEditInfo, [] { PanelMgr::Open(UIPanelType::EditInfo); });
  UIEventManager::AddOnClickHandler(btnChangePotoFrames, [] { PanelMgr::Open(UIPanelType::PotoFrames); });
}

void BasicInfoPanel::shown() {
  WebMgr::AddAccessLog("QB_mobileGRZX_column");
  // An edit made on another page is seen because the card is read anew here.
  OnResume();
}

static std::string ageOf(const QEMBOUserInfo& user) {  // without a birthday, what the child chose at the start
  // A birthday that can be read wins; one that is empty or malformed falls back on the age group,
  // and without that the age is empty and infoOf leaves it out.
  if (const auto born = Birthday::Read(user.birthday)) return std::to_string(born->AgeOn(Birthday::Today()));
  switch (user.ageGroup()) {
    case QEMBOAgeGroup::Low: return "3-4";
    case QEMBOAgeGroup::Mid: return "5-6";
    case QEMBOAgeGroup::High: return "7-8";
    default: return "";
  }
}
static std::string infoOf(const QEMBOUserInfo& user) {  // what is not known is left out
  std::string info;
  if (const std::string age = ageOf(user); !age.empty()) info += age + "岁   ";
  if (!user.cityCode.empty()) info += CityJsonMgr::Instance()->GetCityName(user.cityCode) + "   ";
  // A child of 6 from 杭州 with 12 days reads "6岁   杭州   学习12天"; the days are there even when they
  // are 0.
  return info + "学习" + std::to_string(user.learnDay) + "天";
}

void BasicInfoPanel::OnResume() {
  constexpr float besideName = 40;
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  nameText->text = StringHelper::CutNickName(user.nickname, NameMaxSize);
  // Must come after the name is set, since the sign stands 40 beyond the width the name now takes.
  sex->position.x = nameText->extent().x + besideName;
  // Each sign is tested by itself, so with an unknown sex neither is shown.
  male->setActive(user.sex() == QEMBOSex::Boy);
  female->setActive(user.sex() == QEMBOSex::Girl);
  infoText->text = infoOf(user);
  idText->text = ID::usrId;
  coinText->text = StringHelper::CoinNumString(user.coinsNum);
  brainValueText->text = "启明值 " + std::to_string(user.brainScore);
}

// ---- the shelf ----

void BasicInfoPanel::start() {
  UF_GetUserPropListReqest request;
  request.propType = "cup";
  WebMgr::GetUserPropList(request, {this, &BasicInfoPanel::OnTrophies});
}

void BasicInfoPanel::OnTrophies(const UF_GetUserPropListResponse& reply) {
  // A reply with an error leaves the shelf as it is, and does not claim that there are no cups.
  if (reply.code) return;
  noTrophy->setActive(reply.data.empty());
  // The second, fourth and so on hang lower, which gives the zigzag.
  for (size_t i = 0; i < reply.data.size(); ++i) AddTrophy(reply.data[i], i % 2 == 1);
}

static std::string pictureOf(const UserPropData& cup) {  // the second shines, the first is pale
  // isHad is a text, so it is compared without regard to case; the result, 0 or 1, then serves as
  // the index of the picture.
  const size_t which = StringHelper::Lower(cup.isHad) == "true";
  const Value images = jsonOf(cup.imageUrl);
  // imageUrl holds JSON in one of two shapes: a list, read by position, or an object with the keys
  // img0 and img1.
  return (images.kind() == Value::List ? images[which] : images["img" + std::to_string(which)]).text();
}

void BasicInfoPanel::AddTrophy(const UserPropData& cup, bool isLow) {
  constexpr float zigZag = -12;
  // trophy is only the pattern; each cup is a copy of it under the same parent.
  Node& item = trophy->clone(trophy->parent());
  item.setActive(true);
  setText(item.child("nameImg/nameText"), cup.propName);
  const Ref<Node> root = item.child("root");
  if (isLow) root->position.y = zigZag;
  // The picture may come after this method has returned, so root is captured by value. The cup's
  // root shows only if the picture did arrive.
  ImageMgr::Instance()->Show(WebMgr::imageUrlPrefix + pictureOf(cup), item.child("trophyImg").get<Picture>(), 0,
                             [root](bool isThere) { root->setActive(isThere); });
}

COMPONENT(BasicInfoPanel)

}  // namespace app
