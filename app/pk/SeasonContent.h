// The tabs of the season page. Three of them show ranks in one shared list; the fourth the prizes of earlier months.
#pragma once
#include "app/pk/RankManager.h"
#include "app/pk/SeasonRankItemData.h"
#include "app/ui/ScrollList.h"

namespace app {

class SeasonContent : public Component {
 public:
  virtual void Show() { node().setActive(true); }  // and loads what it shows
  void Hide() { node().setActive(false); }

 protected:
  // A reply is drawn only while its tab is the chosen one: a slow one must not fill the list of another.
  template <class Render> auto SafeRender(Render render) {
    return [tab = Ref(this), render](const auto&... reply) {
      if (tab && tab->running()) render(reply...);
    };
  }
};

class RankContent : public SeasonContent {
 public:
  Ref<ScrollList> list;
  Ref<Node> self, empty;  // the child's own row; what shows instead of an empty list
  Ref<Node> few;          // fills the room that a short list leaves
  FIELDS(SeasonContent, list, self, empty, few)

  void Show() override;
  void ShowRankList(const QEMBOSelfUserInfo& selfInfo, const RankManager::List& rankList);

 protected:
  virtual void Load() = 0;
  virtual void ShowOwnPlace(const QEMBOSelfUserInfo& selfInfo);
  void Like(const std::string& userId);
  SeasonRankItemData own;

 private:
  void ShowRow(Ref<Node> row, int index);
  std::vector<SeasonRankItemData> rows;
};

class SeasonRankContent : public RankContent {
 public:
  Signal<std::string /*period*/, int /*season*/> OnSeasonDataLoaded{this};
  static std::string Encouragement(int order, int topPlus);
  void wake() override;

 private:
  void Load() override;
  void ShowOwnPlace(const QEMBOSelfUserInfo& selfInfo) override;
};

}  // namespace app
