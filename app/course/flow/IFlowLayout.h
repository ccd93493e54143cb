// Pages that the server lays out. A manager (IFlowLayout) shows a menu and the page of its chosen entry. A
// QBFlowLayoutGroupCreater builds either from its column, row by row. For each place of a row a button creator makes
// the tile, and a listener decides what it opens.
#pragma once
#include <memory>

#include "app/content/FlowManager.h"
#include "engine/node.h"

namespace app {

class FlowColumn;
class QBFlowLayoutGroupCreater;

class IFlowLayout {
 public:
  virtual ~IFlowLayout() = default;
  virtual void Init(Handler<> complete) = 0;
  virtual void CreateTopMenu(const std::string& code) = 0;  // and then the first page
  virtual void ShowMenuColumns(const std::string& menuCode, Ref<Node> menuButton) = 0;
  virtual void OnResumeMenu() = 0;
  virtual void OnResumeColumn() = 0;
  virtual void OnPauseColumn() = 0;
  virtual void OnDestroyColum() = 0;
  virtual void DefaltButtonSelect() = 0;
  virtual void SetEnterColumCode(const std::string& code) = 0;  // a part of the first page's code
  virtual void ResetFlow() = 0;
  // The page's codes in the usage trail and for orders. Empty: its clicks are not told.
  virtual std::string GetColumSimpleCode() const = 0;
  virtual std::string GetColumNormalCode() const = 0;

  // ---- for others: nothing in the app calls these ----
  virtual void ShowContentMenuColumns(const std::string& menuCode, Ref<Node> menuButton) = 0;  // the menu stays put
  virtual bool IsFirstColumn() const = 0;                                                      // the first screen shows
  virtual bool IsSwitchColumn() const = 0;  // a page was built after the first
  virtual void OnPauseMenu() = 0;
  virtual void OnExitFlowLayout() = 0;
  virtual bool OnExitSpecial() = 0;
};

using IQBButtonListener = Handler<Node& /*button*/, QBFlowLayoutGroupCreater&, const QEMBOButtonUIData&>;
using ButtonSlot = std::vector<QEMBOButtonUIData>;  // what becomes one button; of several, a ring

class IQBButtonCreater {
 public:
  virtual ~IQBButtonCreater() = default;
  // One listener for each datum; an empty one does nothing.
  virtual void Create(QBFlowLayoutGroupCreater& context, FlowColumn& flowColumn, ButtonSlot buttonUIDatas,
                      std::vector<IQBButtonListener> buttonClickListeners, int id) = 0;
  virtual void OnResume() {}  // shows what depends on the child
  virtual void OnPause() {}
  virtual void OnShow() {}
  virtual void OnHide() {}
  virtual Ref<Node> GetButton() const = 0;
};

struct QBButtonCreatorFactory {
  static std::unique_ptr<IQBButtonCreater> Get(const ButtonSlot& slot);
};
struct QBButtonListenerFactory {
  static IQBButtonListener Get(const QEMBOButtonUIData& datum);
  static std::vector<IQBButtonListener> Get(const ButtonSlot& slot);
};

struct QBFlowLayoutPrefabs {                    // the patterns of FlowTemplates.lua
  Ref<Node> FlowColumnPrefab, GroupItemPrefab;  // a page; a row
  Ref<Node> ButtonFramePrefab, ButtonMenuPrefab, ButtonBoxGamePrefab, ButtonVideoPrefab, ButtonVideoContentPrefab,
      ButtonRingPrefab, ButtonImageTextPrefab, ButtonBasicInfoPrefab, ButtonStarGamePrefab, ButtonStarUnitPrefab,
      RingFrameItemPrefab;
  Ref<Node> ButtonOrderPrefab;       // a framed button in the shape of a tab
  bool LoadResources(Node& keeper);  // they lie hidden in it. False: the app lacks them.
};

}  // namespace app
