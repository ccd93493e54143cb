/*
 * Shows whether a skin is the one in use and puts it on when pressed. The cells refer to one
 * shared list, through which a press reaches the others to clear their marks.
 */
#include "app/shop/SkinCell.h"

#include "app/account/AccountManager.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

SkinCell::SkinCell(Ref<Node> obj, const Cells& cellslist, std::string skinId)
    : skins(cellslist), obj(obj), skinId(std::move(skinId)) {
  if (obj) UIEventManager::AddOnClickHandler(obj, {this, &SkinCell::OnBtnClick});
  Init();
}
SkinCell::SkinCell(Ref<Node> obj, Ref<Node> parent, const Cells& cellslist, std::string skinId)
    : SkinCell(obj, cellslist, std::move(skinId)) {
  Attach(parent);
}

void SkinCell::Attach(Ref<Node> parent) {
  // A cell without a node or parent is logged and left where it is.
  if (!obj || !parent) return Log::Error("SkinCell-skinId_" + skinId + "Prefab = null or parent = null");
  obj->moveTo(parent, false);
  obj->position = {};
  obj->scale = {1, 1, 1};
}

bool SkinCell::IsUsing() const { return !skinId.empty() && QB::Account->GetUserInfo().skin == skinId; }

void SkinCell::SetUsingStateUI(float scale) {
  // A missing node or mark is passed over in silence.
  if (const Ref<Node> mark = obj ? obj->find("inUse") : Ref<Node>()) mark->scale = {scale, scale, scale};
}

void SkinCell::OnBtnClick() {
  if (skinId.empty()) {
    Log::Debug("go to shop");
    return PanelMgr::Open(UIPanelType::Shop);
  }
  // This cell may be in the list too, so its own mark is set after the loop.
  for (const Ref<SkinCell> cell : skins) cell->SetUsingStateUI(0);
  SetUsingStateUI(1);
  // The mark does not wait for the reply.
  QB::Account->UpdateUserSkin(ID::usrId, skinId, {});
  Log::Debug("set skinId" + skinId);
}

}  // namespace app
