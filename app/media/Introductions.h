// The pages that introduce the packages of a column before anything plays: one card to a page.
#pragma once
#include "app/content/ExtraLessons.h"
#include "app/media/ScrollRectEx.h"
#include "app/ui/BasePanel.h"
#include "engine/ui.h"

namespace app {

class IntroductionPanel : public BasePanel {
 public:
  struct Param {
    std::vector<QEMBOExtraPkgItem> pkgList;
    int curIndex = 0;  // the card that shows first
    static Param Create(std::vector<QEMBOExtraPkgItem> pkgList, int curIndex) { return {std::move(pkgList), curIndex}; }
  };
  Ref<ScrollRectEx> pages;
  Ref<Node> cardPrefab, leftImg, rightImg;
  FIELDS(BasePanel, pages, cardPrefab, leftImg, rightImg)

  // The live introduction for a live class, the other one for any other package.
  static void Open(const std::vector<QEMBOExtraPkgItem>& packages, int index);

  void wake() override;
  void OnEnter(const Args& args) override;

 protected:
  virtual void ShowUI() = 0;
  Node& AddCard(int index);                     // on its own page
  void LetRemoteTurnTo(Node& card, int index);  // once it is filled: its page comes with the focus on its button
  void OnBackClick();                           // leaves an entrance, too
  Param param;

 private:
  void ScrollValueChanged();
};

class EpisodeIntroductionPanel : public IntroductionPanel {
 public:
  static std::vector<int> GetShowIndexList(int firstIndex, int count);  // from that one outwards
  void OnBackHandler() override { OnBackClick(); }

 private:
  void ShowUI() override;
  Routine MakeCards();
  Routine making;
};

class LiveIntroductionPanel : public IntroductionPanel {
 public:
  void wake() override;
  void OnBackHandler() override;

  // ---- for others: nothing in the app calls these ----
  static void YearOrderPanel(const QEMBOExtraPkgItem& item);

 private:
  void ShowUI() override;
  void ShowTitle(int page);
  static void OnItemEnterClick(const QEMBOExtraPkgItem& item);  // and its replay
};

}  // namespace app
