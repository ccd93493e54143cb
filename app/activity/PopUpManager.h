// The pop-ups that greet a child on the map: one at a time, in a fixed order, each once in a run.
#pragma once
#include <memory>

#include "app/core/Vexo.h"
#include "engine/fields.h"

namespace app {

struct QBIPopUpInfo {
  bool IsShow = false;  // it has been shown in this run
  virtual ~QBIPopUpInfo() = default;
  virtual void Init(Handler<> completion) { completion(); }
  virtual bool IsNeedShow() const = 0;
  virtual void Show() = 0;
};

enum class QEMBOPopUpType { UnKnown, HomeSeason };
struct QEMBOPopUpInfo : Record {  // whether the operators want a pop-up
  QEMBOPopUpType type = QEMBOPopUpType::UnKnown;
  bool show = false;
  FIELDS(Record, type, show)
  std::string ToString() const { return toJson(*this); }
};

class PopUpManager : public VexoManager {
 public:
  PopUpManager();
  void Initialize(const std::string& userId, Handler<bool> completion);
  bool IsNeedShowPopUp() const { return FirstDue(); }
  void ShowPopUp();

 private:
  QBIPopUpInfo* FirstDue() const;
  std::vector<std::shared_ptr<QBIPopUpInfo>> popTypeList;
};

}  // namespace app
