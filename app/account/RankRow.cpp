/*
 * Fills the nodes of one ranking row. Show writes the child's details; the place is written
 * separately, by ShowOrder as a number or by ShowOrderText as free text, and both end in ShowMark,
 * which leaves one child of "order" visible.
 */
#include "app/account/RankRow.h"

#include "app/account/Avatar.h"
#include "app/core/StringHelper.h"

namespace app {

static constexpr int medals = 3, badges = 10;       // the last places that get one
static constexpr int badgeMark = 4, plainMark = 5;  // children of "order", after those of the medals
static constexpr size_t longestName = 6;

void RankRow::Show(const Child& child) {
  node("head").get<Avatar>().Show(child.head, child.photoFrame);
  node("sex/1").setActive(child.sex == QEMBOSex::Boy);
  // UnKnown, the default, shows this one too.
  node("sex/2").setActive(child.sex != QEMBOSex::Boy);
  setText(node("name"), StringHelper::CutNickName(child.name, longestName));
  setText(node("zone"), child.zone);
  setText(node("brain"), child.score);
}

void RankRow::ShowOrder(int order) {
  node().get<Picture>().tint = order % 2 == 1 ? oddColor : evenColor;
  // Place 11 goes out as plain text, 7 shows child 4 with its number in it, and 2 shows child 2
  // while the number just written to child 4 stays hidden.
  if (order > badges) return ShowOrderText(std::to_string(order));
  setText(node("order/4/num"), order);
  ShowMark(order <= medals ? order : badgeMark);
}

void RankRow::ShowOrderText(const std::string& text, float size) {
  Text& number = node("order/5").get<Text>();
  number.text = text;
  number.size = size;
  ShowMark(plainMark);
}

void RankRow::ShowMark(int mark) { node("order").showOnly(std::to_string(mark)); }

COMPONENT(RankRow)

}  // namespace app
