// What the child owns to wear, and chooses from: skins and heads as tabs of the personal centre, frames on a page of
// their own.
#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/account/PropManager.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/shop/ShopViews.h"
#include "app/shop/ShoppingPanel.h"
#include "app/ui/ToastPanel.h"

namespace app {

// ---- skins and heads ----

class WardrobeTab : public Component {
 public:
  Ref<Node> itemPrefab, itemParent, shopItem;
  FIELDS(Component, itemPrefab, itemParent, shopItem)
  OPERATIONS(Component, OnResume)

  void OnResume() { ShowUI(); }
  void wake() override {
    // Opens the shop at the tab of props, through the same Param that ShoppingPanel reads on
    // entering.
    UIEventManager::AddOnClickHandler(shopItem, [] {
      UIManager::Instance()->PushPanelAsync(UIPanelType::Shopping, false,
                                            {ShoppingPanel::Param::Create(ShopMenuType::Prop)});
    });
  }

 protected:
  virtual void ShowUI() = 0;
  // The code the account holds now. OnWorn falls back on it, so it must not report a choice that
  // is still under way.
  virtual std::string Worn() const = 0;
  virtual void Wear(const std::string& code, Handler<bool> complete) = 0;

  // Serves as the handler of the reply for skins and heads alike. Copies from an earlier reply are
  // used again, and the mark is set last, once each tile has its code.
  template <class Info> void ShowOwned(const std::vector<Info>& owned) {
    showCopies(copies, owned.size(), *itemPrefab, itemParent);
    for (size_t i = 0; i < owned.size(); ++i) ShowItem(*copies[i], owned[i]);
    shopItem->toFront();
    SetCurUseImg(Worn());
  }
  void Offer(Node& item, const std::string& code);

 private:
  void ShowItem(Node& item, const UF_PropUserResponseData& prop);
  void SetCurUseImg(const std::string& code);
  void OnWorn(bool isChanged);
  std::vector<Ref<Node>> copies;
  // Keyed by the tile, so a copy that is used again gets its new code in place of the old one.
  std::map<Ref<Node>, std::string> codes;
};

void WardrobeTab::ShowItem(Node& item, const UF_PropUserResponseData& prop) {
  const Value images = jsonOf(prop.imageUrl);
  // The text may hold a list or an object: ["a.png"] gives its first entry, {"img0": "a.png"} the
  // one under "img0".
  const Value& path = images.kind() == Value::List ? images[size_t(0)] : images["img0"];
  showPicture(WebMgr::imageUrlPrefix + path.text(), item.child("picture"), UIPanelType::Null);
  setText(item.child("name"), prop.propName);
  Offer(item, prop.propCode);
}

void WardrobeTab::Offer(Node& item, const std::string& code) {
  codes[item] = code;
  UIEventManager::AddOnClickHandler(item, [this, code] {
    // The mark moves at once, before the service has answered; OnWorn takes it back if the change
    // fails.
    SetCurUseImg(code);
    Wear(code, {this, &WardrobeTab::OnWorn});
  });
}

void WardrobeTab::SetCurUseImg(const std::string& code) {
  // Visits every tile, so the old mark goes as the new one comes. A code that no tile has leaves
  // none marked.
  for (const auto& [item, own] : codes) item->child("useImg").setActive(own == code);
}

void WardrobeTab::OnWorn(bool isChanged) {
  // After success the mark is already right. After a failure Worn gives the code still held by the
  // account.
  if (!isChanged) SetCurUseImg(Worn());
}

class SkinPanel : public WardrobeTab {
 public:
  void shown() override {
    WebMgr::AddAccessLog("QB_skinGRZX_column");
    ShowUI();
  }

 private:
  // Stands for the skin of an account that has none stored, so that this tile can be marked like
  // the others.
  static constexpr const char* DefaultSkinName = "default";
  void ShowUI() override {
    // Done before the request, so the default can be chosen without waiting and has its code when
    // the marks are set.
    Offer(node("skinItem"), DefaultSkinName);
    QB::Prop->GetOwnedSkin(ID::usrId, {this, &SkinPanel::ShowOwned<QEMBOSkinInfo>});
  }
  std::string Worn() const override {
    const std::string& skin = QB::Account->GetUserInfo().skin;
    return skin.empty() ? DefaultSkinName : skin;
  }
  void Wear(const std::string& code, Handler<bool> complete) override {
    QB::Account->UpdateUserSkin(ID::usrId, code, complete);
  }
};

// Differs from the skins in having no default tile: an account without a head finds nothing
// marked.
class ProfilePhotoPanel : public WardrobeTab {
 public:
  void shown() override {
    WebMgr::AddAccessLog("QB_headGRZX_column");
    ShowUI();
  }

 private:
  void ShowUI() override { QB::Prop->GetOwnedHead(ID::usrId, {this, &ProfilePhotoPanel::ShowOwned<QEMBOHeadInfo>}); }
  std::string Worn() const override { return QB::Account->GetUserInfo().headImage; }
  void Wear(const std::string& code, Handler<bool> complete) override {
    QB::Account->UpdateUserHead(ID::usrId, code, complete);
  }
};

// ---- frames ----

class PotoFramesPanel : public ClosablePanel {
 public:
  Ref<Node> itemPrefab, parent;
  Ref<ToastPanel> toast;
  FIELDS(ClosablePanel, itemPrefab, parent, toast)

  void OnEnter(const Args& args) override {
    ClosablePanel::OnEnter(args);
    ShowUI();
  }
  void OnResume() override {
    ClosablePanel::OnResume();
    ShowUI();
  }

 private:
  void ShowUI() { QB::Prop->GetPhotoFrameList(ID::usrId, {this, &PotoFramesPanel::ShowFrames}); }
  void ShowFrames(const std::vector<QEMBOPhotoFrameInfo>& all);
  void InitItem(Node& item, const QEMBOPhotoFrameInfo& frameInfo, const std::string& framesId);
  void TellHowToGet(Node& item, const std::string& desc);
  void OnChanged(Outcome outcome) {
    // Frames are not marked ahead of the reply, so a failure has nothing to take back.
    if (outcome) ShowUI();
  }
  // Also remembers that frames have been shown before, which keeps the notice away when a later
  // reply is empty.
  std::vector<Ref<Node>> framesItems;
};

void PotoFramesPanel::ShowFrames(const std::vector<QEMBOPhotoFrameInfo>& all) {
  showNotice(node(), all.empty() && framesItems.empty(), {this, &PotoFramesPanel::ShowUI});
  // An empty reply leaves the tiles already there untouched.
  if (all.empty()) return;
  std::vector<QEMBOPhotoFrameInfo> frames = all;
  // Puts the frames that are owned first and keeps the order within both groups: with B and D
  // owned, A B C D becomes B D A C. It works on a copy, as the reply is const.
  std::ranges::stable_partition(frames, &QEMBOPhotoFrameInfo::isHad);
  showCopies(framesItems, frames.size(), *itemPrefab, parent);
  for (size_t i = 0; i < frames.size(); ++i)
    InitItem(*framesItems[i], frames[i], QB::Account->GetUserInfo().photoFrame);
}

void PotoFramesPanel::InitItem(Node& item, const QEMBOPhotoFrameInfo& frameInfo, const std::string& framesId) {
  constexpr float pale = 0.45f;
  // A frame that is no longer owned does not count as worn, even if the account still names it.
  const bool isWorn = frameInfo.isHad && frameInfo.id == framesId;
  setText(item.child("name"), frameInfo.name);
  showPicture(frameInfo.isHad ? frameInfo.imageNormal : frameInfo.imageDiable, item.child("pic"), UIPanelType::Null);
  item.child("pic").alpha = frameInfo.isHad ? 1 : pale;
  // Just one of the three faces of the button is on: worn, owned but not worn, or not owned.
  item.child("btn/apply").setActive(isWorn);
  item.child("btn/use").setActive(frameInfo.isHad && !isWorn);
  item.child("btn/loss").setActive(!frameInfo.isHad);
  // The frame and its state are copied, since the list they come from is gone by the time of a
  // press; the tile is held by reference and lives on in framesItems. Pressing the frame already
  // worn does nothing.
  onTilePressed(item, "btn", [=, this, &item] {
    if (!frameInfo.isHad) TellHowToGet(item, frameInfo.desc);
    else if (!isWorn) QB::Account->UpdateUserPhotoFrame(ID::usrId, frameInfo.id, {this, &PotoFramesPanel::OnChanged});
  });
}

void PotoFramesPanel::TellHowToGet(Node& item, const std::string& desc) {
  constexpr float above = 1.6f, furthest = 7;  // world units
  const Vec button = item.child("btn").worldPosition();
  // Keeps the hint from running off at the sides: a button at x 9, y 2 gets it at 7 and 3.6.
  toast->Show({std::clamp(button.x, -furthest, furthest), button.y + above}, desc);
}

COMPONENT(SkinPanel)
COMPONENT(ProfilePhotoPanel)
COMPONENT(PotoFramesPanel)

}  // namespace app
