// Each place of a row becomes a button through one of these. They live as long as their page.
#include "app/account/AccountManager.h"
#include "app/content/QBDataDecodeHelper.h"
#include "app/content/StageManager.h"
#include "app/core/StringHelper.h"
#include "app/course/Visitor.h"
#include "app/course/flow/ButtonRing.h"
#include "app/course/flow/ButtonVideo.h"
#include "app/course/flow/QBFlowLayoutGroupCreater.h"
#include "app/data/BuiltinTables.h"
#include "app/data/ConfigManager.h"
#include "app/data/Numbers.h"
#include "app/pk/RankManager.h"
#include "app/ui/OstrelMaterialType.h"

namespace app {
namespace {

using Decode = QBDataDecodeHelper;
using Material = OstrelMaterialType;

std::string kindOf(const QEMBOButtonUIData& datum) { return QBUnifiedMaterialExtraHelper::GetExtra(datum.extra).Type; }
// Gives Null for anything but a column, so other materials never reach the table.
UIPanelType panelOf(const QEMBOButtonUIData& datum) {
  if (datum.type != Material::Column) return UIPanelType::Null;
  return ColumnUIPanelJsonMgr::Instance()->GetUIPanel(datum.objectCode);
}

// Calls back also when the material names no such picture, or it cannot be had.
void loadPicture(const QEMBOButtonUIData& datum, int index, Component& owner, Handler<const UnifiedImgInfo&> complete) {
  // imageUrl is JSON with the keys "img0", "img1" and so on. A missing name completes at once with
  // an empty picture, so a caller that chains two loads still gets to its second step.
  const std::string name = jsonOf(datum.imageUrl)["img" + std::to_string(index)].text();
  if (name.empty()) complete({});
  else QBImgExraHelper::GetImgExraInfo(index, name, datum.extra, owner, std::move(complete));
}

// ---- what all of them do ----

template <class Tile> class BtnCreator : public IQBButtonCreater {
 public:
  // The fixed order of creation; subclasses supply only Prefab and Fill. The slot must be stored
  // before Prefab is called, because some creators choose their prefab by the datum. Fill comes
  // last and can rely on a tile that has its size and, in a row without automatic layout, its
  // place.
  void Create(QBFlowLayoutGroupCreater& page, FlowColumn& row, ButtonSlot buttonUIDatas,
              std::vector<IQBButtonListener> buttonClickListeners, int id) final {
    context = page;
    slot = std::move(buttonUIDatas);
    listeners = std::move(buttonClickListeners);
    button = row.CreateChild(*Prefab(page.Elements())).template get<Tile>();
    const QEMBOLayoutInfo& place = Datum().layoutInfo;
    button->SetSize(float(place.width), float(place.height));
    if (!row.autoLayout) button->SetPosition(float(place.location_x), float(place.location_y));
    Fill(id);
  }
  // Null until Create has run, and also once the tile is gone.
  Ref<Node> GetButton() const final { return button ? Ref<Node>(button->node()) : Ref<Node>(); }

 protected:
  virtual Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const = 0;
  virtual void Fill(int id) = 0;

  // The first datum speaks for the whole slot, so a slot must not be empty. It is writable because
  // a tile with several frames records in it which one is showing.
  QEMBOButtonUIData& Datum() { return slot[0]; }
  const QEMBOButtonUIData& Datum() const { return slot[0]; }
  // listeners runs parallel to slot: entry 0 belongs to the first datum.
  void CallListener() { listeners[0](button->node(), *context, Datum()); }
  void ListenToClick() {
    button->onClick.add([this] { CallListener(); });
  }
  void GrowIfPoster() { button->scaleSelect = Datum().selectEnum == QEMBOBtnSelectEnum::POSTER; }
  void LoadTexture() {
    loadPicture(Datum(), 0, *button, [this](const UnifiedImgInfo& picture) { button->SetTexture(picture.texture2D); });
  }

  // The text goes first: a new name stops the old scrolling, and SetDescActive then starts it
  // again for the new width.
  void ShowName(const QEMBOButtonUIData& datum) {
    button->SetDescText(datum.name);
    button->SetDescActive(datum.showName);
  }
  // Decides whether the corner may be shown; it is run on resume because uses and membership
  // change while the child is elsewhere. Members see no corner. With a freeCount of 2 and both
  // uses spent, a corner that contains 免 ("free") would be untrue and is hidden, while one without
  // that character stays. A freeCount of 0 or less never counts as used up here.
  void ShowCorner(const QEMBOButtonUIData& datum) {
    const DataOperation rule = Decode::ToOperation(datum.description);
    const bool isUsedUp = rule.isCharge && rule.freeCount > 0 &&
                          QB::Flow->GetUFOperation(Decode::ToCounter(datum), rule.freeCount, true) < 1;
    button->SetCornorText(rule.corner);
    const bool isUntrue = isUsedUp && StringHelper::Contains(rule.corner, "免");
    button->SetCornorActive(!rule.corner.empty() && !userIsMember() && !isUntrue);
  }
  // Only units whose code starts with QB_mobileUnit and whose kind is "task" are touched; on other
  // tiles the lock stays as the template has it.
  void ShowLock() {
    if (Datum().objectCode.starts_with("QB_mobileUnit") && kindOf(Datum()) == "task")
      button->SetLockActive(!QB::Stage->UnitIsOpen(Decode::ToUnit(Datum().objectCode)));
  }

  Ref<QBFlowLayoutGroupCreater> context;
  Ref<Tile> button;
  ButtonSlot slot;
  std::vector<IQBButtonListener> listeners;
};

// ---- pictures that may move ----

class BtnFrameCreator : public BtnCreator<ButtonFrame> {
 public:
  void OnResume() override {
    // A tile hidden from a member needs no name, corner or lock, so the rest is skipped.
    if (HideFromMember()) return;
    ShowName(Datum());
    if (!IsMenuStyle()) ShowCorner(Datum());
    ShowLock();
  }

 protected:
  Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const override {
    // Films get their own template, known either by the material type or by a code that starts
    // with CP.
    const bool isFilm = Datum().type == Material::Contentpkg || Datum().objectCode.starts_with("CP");
    return isFilm ? prefabs.ButtonVideoContentPrefab : prefabs.ButtonFramePrefab;
  }

  void Fill(int) override {
    GrowIfPoster();
    // A menu entry calls its listener when it is selected and has no click handler; every other
    // tile does so on a click.
    if (IsMenuStyle()) {  // the page follows the focus along the menu
      button->playType = FrameAnimationType::CheckboxSelect2Play;
      button->selected.add([this] { CallListener(); });
    } else {
      // The frame's index is written into the datum, so the listener that is later handed the
      // datum can tell which frame was showing.
      button->SwitchStartAddListener([this](int frame) { Datum().curFrameColumnIndex = frame; });
      ListenToClick();
    }
    // The picture for the chosen state is asked for only after the plain one has been taken. Asked
    // for together, a late plain picture could overwrite the chosen one's settings.
    loadPicture(Datum(), 0, *button, [this](const UnifiedImgInfo& plain) {
      Take(plain);
      if (IsMenuStyle()) loadPicture(Datum(), 1, *button, [this](const UnifiedImgInfo& chosen) { TakeChosen(chosen); });
    });
  }

  // Sets the tile active or inactive each time, so a tile hidden from a member comes back on the
  // next resume after membership ends.
  bool HideFromMember() {  // who needs no way to the order page
    const bool isHidden = panelOf(Datum()) == UIPanelType::Order && userIsMember();
    button->node().setActive(!isHidden);
    return isHidden;
  }

 private:
  bool IsMenuStyle() const {
    return Datum().type == Material::Column && (kindOf(Datum()) == "menu" || kindOf(Datum()) == "childmenu");
  }
  void Take(const UnifiedImgInfo& picture) {
    // An entry without a picture keeps what its template shows.
    if (!picture.texture2D.empty()) button->SetTexture(picture.texture2D, 1, picture.giftFrameCount, picture.interval);
  }
  void TakeChosen(const UnifiedImgInfo& picture) {
    // Without a picture for the chosen state the tile keeps its focus ring; with one,
    // disableSelectBox says that the picture takes the ring's part.
    if (picture.texture2D.empty()) return;
    button->SetSelectBoxSizeOffset(picture.offset);
    button->disableSelectBox = true;
    Take(picture);
  }
};

class BtnMenuCreator : public BtnFrameCreator {
  Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const override { return prefabs.ButtonMenuPrefab; }
};

class BtnOrderCreator : public BtnFrameCreator {
  // Unlike the tile it derives from, this one shows neither corner nor lock on resume.
  void OnResume() override {
    if (!HideFromMember()) ShowName(Datum());
  }
  Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const override { return prefabs.ButtonOrderPrefab; }
};

// ---- games and units ----

class BtnBoxGameCreator : public BtnCreator<ButtonBoxGame> {
  Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const override { return prefabs.ButtonBoxGamePrefab; }
  void Fill(int) override {
    ListenToClick();
    LoadTexture();
  }
  void OnResume() override {
    ShowName(Datum());
    button->SetDescText();
    ShowCorner(Datum());
  }
};

// Picture, name and number are set once. Corner and stars are read anew on each resume, since a
// game played in between can change both.
class BtnStarGameCreator : public BtnCreator<ButtonStarGame> {
  Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const override { return prefabs.ButtonStarGamePrefab; }
  void Fill(int id) override {
    ListenToClick();
    LoadTexture();
    ShowName(Datum());
    button->SetDescText();
    button->SetIdText(id);
  }
  void OnResume() override {
    ShowCorner(Datum());
    button->SetStarShow(QB::Stage->GetGameStars(Datum().objectCode));
  }
};

// Stars are kept by unit number, so the code is turned into one first. The lock is set at
// creation, while corner and stars follow each resume.
class BtnUnitCreator : public BtnCreator<ButtonUnit> {
  Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const override { return prefabs.ButtonStarUnitPrefab; }
  void Fill(int) override {
    GrowIfPoster();
    ListenToClick();
    LoadTexture();
    ShowName(Datum());
    ShowLock();
  }
  void OnResume() override {
    ShowCorner(Datum());
    button->SetStarShow(QB::Stage->GetUnitStars(Decode::ToUnit(Datum().objectCode)));
  }
};

// ---- the others ----

class BtnImageTextCreator : public BtnCreator<ButtonImageText> {
  Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const override { return prefabs.ButtonImageTextPrefab; }
  void Fill(int) override {
    button->SetContent(Datum().text);
    button->SetTextColor(Decode::GetExtraColor(Datum().extra));
    // The loads are nested so that SetTexture is called once with both pictures. If there is none
    // behind, loadPicture still calls back and the main one is shown with an empty second texture.
    loadPicture(Datum(), 0, *button, [this](const UnifiedImgInfo& main) {
      loadPicture(Datum(), 1, *button,
                  [this, main](const UnifiedImgInfo& behind) { button->SetTexture(main.texture2D, behind.texture2D); });
    });
  }
};

// One tile that takes turns between several materials. Size, growth under a finger and the
// interval come from the first datum; name and corner follow the item that is showing.
class BtnRingCreator : public BtnCreator<ButtonRing> {
  Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const override { return prefabs.ButtonRingPrefab; }
  void Fill(int) override {
    GrowIfPoster();
    button->ringInterval = float(Datum().layoutInfo.ringInerval);
    // The index is stored before OnResume, which reads it to put up the next item's name and
    // corner. The switch thus uses the same path as a real resume.
    button->RingSwitchStart = [this](int, int next) {
      shown = size_t(next);
      OnResume();
    };
    for (size_t index = 0; index < slot.size(); ++index) AddItem(index);
  }
  void AddItem(size_t index) {
    // Each item keeps its own index, so a click reaches the listener and datum of the item
    // pressed, not those of the first.
    const auto click = [=, this](Node& item) { listeners[index](item, *context, slot[index]); };
    const Ref<FrameImage> item =
        button->AddRingContent(*context->Elements().RingFrameItemPrefab, click).get<FrameImage>();
    loadPicture(slot[index], 0, *button, [item](const UnifiedImgInfo& picture) {
      FrameData{picture.texture2D, 1, picture.giftFrameCount, picture.interval}.ShowOn(*item);
      item->Play();
    });
  }
  void OnResume() override {
    ShowName(slot[shown]);
    ShowCorner(slot[shown]);
  }
  size_t shown = 0;
};

class BtnVideoCreator : public BtnCreator<ButtonVideo> {
  Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const override { return prefabs.ButtonVideoPrefab; }
  void Fill(int) override {
    // The page is told while it is still being filled, so the manager, which asks when all buttons
    // are made, does not start the main music over the video.
    context->hasVideoButton = true;
    SoundMgr::Instance()->StopClip("BGMMain");
    // Starts at 0 because the material's extra data need not have a free_time.
    int freeTime = 0;
    readNumber(asText(jsonOf(Datum().extra)["free_time"]), freeTime);
    GrowIfPoster();
    button->SetVideoData(*context, Datum().objectCode, Datum().description, freeTime);
    button->SetVideoInfo(Datum().objectCode);
  }
  void OnResume() override { button->OnResume(); }
  void OnPause() override { button->OnPause(); }
  void OnHide() override { button->HideVideo(); }
};

class BtnBasicInfoCreator : public BtnCreator<ButtonBasicInfo> {
  Ref<Node> Prefab(const QBFlowLayoutPrefabs& prefabs) const override { return prefabs.ButtonBasicInfoPrefab; }
  void Fill(int) override {
    ListenToClick();
    loadPicture(Datum(), 0, *button,
                [this](const UnifiedImgInfo& picture) { button->SetBgTexture(picture.texture2D); });
  }
  void OnResume() override {
    const QEMBOUserInfo& user = QB::Account->GetUserInfo();
    button->SetHeadAndNick(user.headImageUrl(), user.nickname);
    // Keeps a reference to the tile rather than to this creator, since the rank may arrive after
    // the page has gone; the tile is then null and the answer is dropped. The score is read when
    // the answer comes, not when it was asked for.
    const auto show = [tile = button](const QEMBOSelfUserInfo& own, const RankManager::List&) {
      if (tile) tile->SetBrainPowerRank(QB::Account->GetUserInfo().brainScore, own.order);
    };
    // The two ranks answer with different arguments. The season's answer is passed on without its
    // season info, so both end in the same handler.
    if (QB::Config->GetRankConfig().IsSeasonOnline)
      QB::Rank->GetSeasonRank(ID::usrId, [show](const QEMBOSeasonInfo&, const QEMBOSelfUserInfo& own,
                                                const RankManager::List& best) { show(own, best); });
    else QB::Rank->GetCountryRank(ID::usrId, show);
  }
};

}  // namespace

// Chooses a creator by the shape of the slot, then the material type, then its kind. More than one
// datum makes a ring whatever the types are. The order of tests matters for games: a star button
// that is also marked BOXGAME becomes a star game. What matches no case, such as a "fixed" column
// that leads elsewhere than the personal center, falls through to the frame tile at the end.
std::unique_ptr<IQBButtonCreater> QBButtonCreatorFactory::Get(const ButtonSlot& slot) {
  using std::make_unique;
  if (slot.size() > 1) return make_unique<BtnRingCreator>();
  const QEMBOButtonUIData& datum = slot[0];
  const auto [kind, listKind] = QBUnifiedMaterialExtraHelper::GetExtra(datum.extra);
  if (datum.type == Material::ContentList) {
    if (listKind == "smallvod") return make_unique<BtnVideoCreator>();
    if (listKind == "content_rank" && datum.isStarButton) return make_unique<BtnUnitCreator>();
  } else if (datum.type == Material::Content) {
    if (datum.isStarButton) return make_unique<BtnStarGameCreator>();
    if (datum.selectEnum == QEMBOBtnSelectEnum::BOXGAME) return make_unique<BtnBoxGameCreator>();
  } else if (datum.type == Material::ImageText) {
    if (kind != "btn") return make_unique<BtnImageTextCreator>();
  } else if (datum.type == Material::Column) {
    if (kind == "menu") return make_unique<BtnMenuCreator>();
    if (kind == "order") return make_unique<BtnOrderCreator>();
    if (kind == "fixed" && panelOf(datum) == UIPanelType::PersonalCenter) return make_unique<BtnBasicInfoCreator>();
  }
  return make_unique<BtnFrameCreator>();
}

}  // namespace app
