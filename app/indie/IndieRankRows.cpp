/*
 * Turns ranking entries into rows on the screen. An entry is first flattened into row data, its
 * record reduced to a list of texts; list rows and the child's own row then draw that data through
 * the same helpers, so both look alike. The prize row takes plain numbers instead and only picks a
 * message.
 */
#include "app/indie/IndieRankRows.h"

#include "app/account/Avatar.h"
#include "app/activity/PageParts.h"
#include "app/data/Numbers.h"

namespace app {
using namespace parts;

static constexpr int medals = 3, badges = 100, told = 999;  // the last places that get one, or their number
static constexpr size_t longestName = 6;

QBIndieRankItemData::QBIndieRankItemData(const IndieRankInfo& entry)
    : order(entry.order), headUrl(entry.headUrl), name(entry.name) {
  // Without a record rankDataList stays empty, and showChild then blanks both value columns.
  if (!entry.scoreInfo) return;
  for (const IndieScoreField& field : entry.scoreInfo->GetRankScoreFields()) rankDataList.push_back(field.content);
}

static void showPlace(Node& order, int place) {
  setText(order.child("badge/text"), place);
  setText(order.child("plain"), place < 1 ? "未上榜" : place > told ? "999+" : std::to_string(place));
  // Place 2 shows the child node named "2", 57 the badge, 101 the plain number and 1000 "999+"; 0
  // and -1 show the plain "未上榜".
  order.showOnly(place < 1 || place > badges ? "plain" : place > medals ? "badge" : std::to_string(place));
}

static void showChild(Node& row, const QBIndieRankItemData& data) {
  // Both values or neither: a single one is not shown.
  const bool hasValues = data.rankDataList.size() >= 2;
  showPlace(row.child("order"), data.order);
  row.child("head").get<Avatar>().Show(data.headUrl);
  setText(row.child("name"), StringHelper::CutNickName(data.name, longestName));
  setText(row.child("extra1"), hasValues ? data.rankDataList[0] : "");
  setText(row.child("extra2"), hasValues ? data.rankDataList[1] : "");
}

void QBIndieRankItem::AttachData(const QBScrollData& data) {
  // The cast throws std::bad_cast if the list holds another kind of row data.
  const auto& entry = dynamic_cast<const QBIndieRankItemData&>(data);
  node("bgBtn").get<Picture>().tint = entry.order % 2 == 1 ? color1 : color2;
  showChild(node(), entry);
}

void QBIndieSelfRankItem::AttachData(const QBIndieRankItemData* data) {
  showChild(node(), data ? *data : QBIndieRankItemData());
  // Empty data would read "未上榜", so the place is hidden when there is no entry.
  node("order").setActive(data);
}

void QBIndieSelfRewardItem::AttachData(const std::string& headUrl, int rank, int rewardSize) {
  node("head").get<Avatar>().Show(headUrl);
  // With 10 prizes, rank 10 wins; 11, 0 and -1 do not.
  setText(node("RewardText"), rank > 0 && rank <= rewardSize ? "恭喜！您的成绩为第" + std::to_string(rank) +
                                                                   "名，请及时填写收件地址，以便接收奖品！"
                                                             : "抱歉！您的成绩未进入获奖榜单，请继续加油！");
}

void showRankRows(Node& page, const std::vector<IndieRankInfo>& entries) {
  std::vector<std::shared_ptr<QBScrollData>> rows;
  for (const IndieRankInfo& entry : entries) rows.push_back(std::make_shared<QBIndieRankItemData>(entry));
  page.child("items").get<QBScrollViewV>().ShowItems(std::move(rows));
  const auto first = std::ranges::find_if(entries, [](const IndieRankInfo& entry) { return bool(entry.scoreInfo); });
  // The rows are already filled here; without any record the titles keep their present text.
  if (first == entries.end()) return;
  const std::vector<IndieScoreField> columns = first->scoreInfo->GetRankScoreFields();
  setText(page.child("title4"), std::string(trimmed(columns[0].des)));
  setText(page.child("title5"), std::string(trimmed(columns[1].des)));
}

COMPONENT(QBIndieRankItem)
COMPONENT(QBIndieSelfRankItem)
COMPONENT(QBIndieSelfRewardItem)

}  // namespace app
