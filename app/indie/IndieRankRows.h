// A child in the ranking of a stand-alone game: its place, face and name, and the two values of its record.
#pragma once
#include "app/indie/IndieManager.h"
#include "app/ui/ScrollList.h"

namespace app {

struct QBIndieRankItemData : QBScrollData {
  int order = 0;  // 0 or less: not ranked
  std::string headUrl, name;
  std::vector<std::string> rankDataList;

  QBIndieRankItemData() = default;
  explicit QBIndieRankItemData(const IndieRankInfo& entry);
};

class QBIndieRankItem : public QBScrollItem {  // of a list, be it of ranks or of prizes
 public:
  Color color1{"#E5E7FF"}, color2{"#F9FCFF"};  // for odd places, and for even ones
  FIELDS(QBScrollItem, color1, color2)
  void AttachData(const QBScrollData& data) override;
};

class QBIndieSelfRankItem : public Component {  // the child's own, below the list
 public:
  void AttachData(const QBIndieRankItemData* data);  // null: it is cleared
};

class QBIndieSelfRewardItem : public Component {  // has the child won something?
 public:
  void AttachData(const std::string& headUrl, int rank, int rewardSize);
};

// Fills the list "items" of a page, and its column titles from the first entry that has a record.
void showRankRows(Node& page, const std::vector<IndieRankInfo>& entries);

}  // namespace app
