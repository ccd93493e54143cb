// A child in a ranking, on every page that has one: its place, face, name, city and score. Its nodes are the kit's
// rank_row{}; what else a row offers, a component beside this one shows.
#pragma once
#include "app/account/AccountManager.h"
#include "engine/ui.h"

namespace app {

class RankRow : public Component {
 public:
  Color oddColor{"#E5E7FF"}, evenColor{"#F9FCFF"};  // of the row, by its place
  FIELDS(Component, oddColor, evenColor)

  struct Child {
    std::string head, photoFrame;  // addresses or prop codes
    QEMBOSex sex = QEMBOSex::UnKnown;
    std::string name, zone, score;
  };
  void Show(const Child& child);
  void ShowOrder(int order);  // from 1: a medal, a badge up to 10, or the plain number
  void ShowOrderText(const std::string& text, float size = 32);  // for the child's own row, which keeps its colour

 private:
  void ShowMark(int mark);
};

}  // namespace app
