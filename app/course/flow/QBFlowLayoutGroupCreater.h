// Builds one page, or the menu, from its column, and keeps its buttons. It stands on the page's node and goes with it.
#pragma once
#include "app/course/flow/FlowButtons.h"
#include "app/course/flow/FlowLayoutGroup.h"
#include "app/course/flow/IFlowLayout.h"

namespace app {

class QBFlowLayoutGroupCreater : public Component {
 public:
  using Buttons = std::vector<Ref<ButtonBase>>;  // absent ones stand for tiles that cannot be pressed

  static QBFlowLayoutGroupCreater& On(FlowLayoutGroup& group, IFlowLayout& flowLayout, QEMBOColumnUIData data,
                                      const QBFlowLayoutPrefabs& prefabs, std::string code);
  void Create(Handler<const Buttons&> createComplete) { CreateCo(std::move(createComplete)); }  // a row a frame

  IFlowLayout& ColumnFlowLayout() const { return *columnFlowLayout; }
  const QBFlowLayoutPrefabs& Elements() const { return flowLayoutPrefabs; }
  FlowLayoutGroup& FlowLayoutColumn() const { return node().get<FlowLayoutGroup>(); }
  const QEMBOColumnUIData& ColumnUIData() const { return columnUIData; }
  const std::string& ColumnCode() const { return columnCode; }
  bool hasVideoButton = false;

  void OnShow();
  void OnHide();
  void OnPause();  // also for the buttons that are still to be made
  void OnResume();
  void OnRelease() { node().destroy(); }

  void DefaltButtonSelect();

  // ---- as a menu: its second group holds the entries ----
  std::string GetColumnCode(const std::string& columnName);  // of the first whose code contains that; may be empty
  Ref<ButtonBase> ColumnButton;                              // that entry's
  void DefaltButtonShow();
  void OnClickAction(ButtonBase& button);  // it looks chosen, and no other does

  int GetButtonIDInColum(uint64_t instanceID) const;  // from 1; 0: no button of this page
  // Tells the usage trail of a click, if this page does, and returns the name under which it did.
  std::string TellClick(const Node& button, const std::string& objectCode) const;

  // ---- for others: nothing in the app calls these ----
  Ref<ButtonBase> DefaultColumnBtn() const { return buttons.empty() ? Ref<ButtonBase>() : buttons[0]; }
  Routine DefaltColumBtnSelect();  // the same, as soon as there are two buttons

 private:
  Routine CreateCo(Handler<const Buttons&> createComplete);
  FlowColumn& NewRow() const;
  void CreateFlowColumnTitle(const QEMBOGroupUIData& group);
  FlowColumn& CreateFlowColumn(const QEMBOGroupUIData& group);
  void CreateFlowColumnButtonList(FlowColumn& row, const QEMBOGroupUIData& group);
  void CreateButton(FlowColumn& row, const ButtonSlot& slot);
  void TellCreaters(void (IQBButtonCreater::*what)());

  IFlowLayout* columnFlowLayout = nullptr;  // releases its pages before it goes
  QEMBOColumnUIData columnUIData;
  QBFlowLayoutPrefabs flowLayoutPrefabs;
  std::string columnCode;
  bool isPaused = false;
  int gameColumnId = 0;  // games with stars are numbered through the page
  Buttons buttons;
  std::vector<Ref<ButtonMenu>> btnMenus;
  std::vector<std::unique_ptr<IQBButtonCreater>> buttonCreaters;
};

}  // namespace app
