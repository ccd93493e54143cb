// A menu, and below it the page of its chosen entry. Its host keeps it in a shared_ptr: answers that come after it
// are dropped.
#pragma once
#include "app/course/flow/QBFlowLayoutGroupCreater.h"

namespace app {

class AFlowLayoutUIManager : public IFlowLayout, public std::enable_shared_from_this<AFlowLayoutUIManager> {
 public:
  // The menu's node holds a FlowLayoutGroup; it may be absent.
  AFlowLayoutUIManager(Ref<Node> menuParent, Ref<Node> columnParent)
      : m_MenuParent(menuParent), m_ColumnParent(columnParent) {}
  Handler<bool> OnEmpty;  // true: the menu, or the chosen page, could not be had or holds nothing

  void Init(Handler<> complete) override;
  void CreateTopMenu(const std::string& code) override;
  void ShowMenuColumns(const std::string& menuCode, Ref<Node> menuButton) override;
  void ShowContentMenuColumns(const std::string& menuCode, Ref<Node> menuButton) override;
  bool IsFirstColumn() const override { return isFirstColumn; }
  bool IsSwitchColumn() const override { return switchColumn; }
  void OnResumeMenu() override;
  void OnResumeColumn() override;
  void OnPauseMenu() override;
  void OnPauseColumn() override;
  void OnDestroyColum() override;
  void DefaltButtonSelect() override;
  void SetEnterColumCode(const std::string& code) override { enterColumCode = code; }
  void OnExitFlowLayout() override {}
  bool OnExitSpecial() override { return false; }
  void ResetFlow() override;
  std::string GetColumSimpleCode() const override { return {}; }
  std::string GetColumNormalCode() const override { return {}; }

  // ---- for others: nothing in the app calls these ----
  virtual void ResetMenuFlow();  // to the first screen, with the focus in the menu
  void SelectDefaultMenuBtn();

 protected:
  virtual void CreateColumn(FlowLayoutGroup& flowLayoutGroup) = 0;  // has CurrentMenu build its page
  virtual void AddAccessLog(const std::string& code) = 0;
  virtual void OnInnerResume() {}
  virtual void OnInnerPause() {}

  Ref<QBFlowLayoutGroupCreater> MenuColumn, CurrentMenu;
  bool switchColumn = false, homePanelIsCreate = false;

 private:
  void WithColumn(const std::string& code, Handler<const QEMBOColumnUIData&> then);
  void OnMenuCreated();
  void CreateFirstColumn();
  void PreloadColumData(const QEMBOGroupUIData& entries) const;
  void SwitchTo(const std::string& menuCode, Ref<Node> menuButton, Handler<FlowLayoutGroup&> build);
  void ReleaseLastMenu();
  void ShowTopMenuPanel(bool show);

  Ref<Node> m_MenuParent, m_ColumnParent, m_CurrentMenuBtn;
  Ref<ButtonBase> m_DefaultMenuBtn;
  QBFlowLayoutPrefabs flowLayoutPrefabs;
  float m_MenuHeightFixed = 10;
  std::string m_CurrentMenuCode, enterColumCode;
  bool isFirstColumn = true, isPaused = false;
  Tween menuSlide;
};

class QBCourseFlowLayoutMgr : public AFlowLayoutUIManager {
 public:
  using AFlowLayoutUIManager::AFlowLayoutUIManager;

 private:
  void CreateColumn(FlowLayoutGroup& flowLayoutGroup) override;
  void AddAccessLog(const std::string&) override {}
};

}  // namespace app
