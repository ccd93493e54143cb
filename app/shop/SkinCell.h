// One item of a list of skins. An item without a code leads to the coin shop. The names were promised to others:
// nothing in the app itself uses them, and scripts do not reach them.
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

class SkinCell : public Object {
 public:
  using Cells = std::vector<Ref<SkinCell>>;
  SkinCell(Ref<Node> obj, const Cells& cellslist, std::string skinId);  // the list outlives its cells
  SkinCell(Ref<Node> obj, Ref<Node> parent, const Cells& cellslist, std::string skinId);

  void Init() { SetUsingStateUI(IsUsing() ? 1 : 0); }
  void Attach(Ref<Node> parent);
  bool IsUsing() const;
  void SetUsingStateUI(float scale);
  void OnBtnClick();

 private:
  const Cells& skins;
  Ref<Node> obj;
  std::string skinId;
};

}  // namespace app
