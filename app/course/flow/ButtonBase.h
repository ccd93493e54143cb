// A tile of a page that the server lays out. Its template may have a corner badge "Jiaobiao", a strip "Desc" for its
// name, and a "lock"; what a template lacks is passed over.
#pragma once
#include "engine/input.h"
#include "engine/routine.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

class ButtonBase : public Button {
 public:
  bool autoSelectBoxSize = true;  // the ring of the focus follows the button's size
  bool scaleSelect = false;       // it grows under a finger as every control does with the remote's focus
  bool descFollowsSize = true;
  FIELDS(Button, autoSelectBoxSize, scaleSelect, descFollowsSize)
  bool disableSelectBox = false;  // it has a picture of its own for being chosen
  bool WhenSelectedTriggerOnClickOnce = false;
  bool keepsToItsPage = false;  // at the end of its row the focus stays
  Vec markAnchoredPosition;

  Signal<> onClick{this};
  Handler<ButtonBase&> OnClickAction;  // after a finger's click
  Handler<ButtonBase&> OnPositionValueChanged;

  void SetPosition(float x, float y);
  virtual void SetSize(float width, float height);
  void SetSelectBoxSize(float width, float height, float offset);
  void SetSelectBoxSizeOffset(float offset);

  void SetCornorText(const std::string& text);
  void SetCornorActive(bool show);
  void SetDescText(const std::string& text);
  void SetDescActive(bool show);  // a name wider than the button moves to and fro
  void SetLockActive(bool show);

  virtual void Play() {}
  virtual void Stop() {}

  void wake() override;
  bool arrow(Key key) override;

  // ---- for others: nothing in the app calls these ----
  Ref<Node> SelectBox() const { return selectBoxImage; }
  void SetCornorImage(const std::string& sprite);

 protected:
  virtual void OnSelect();
  virtual void OnDeselect();
  virtual void OnPointerClick();
  virtual void OnSubmit() { onClick(); }

  Ref<Node> descImage;
  Ref<Text> descText;

 private:
  Routine SetScorllText();

  Ref<Node> selectBoxImage, cornorImage, lockImage;
  Ref<Text> cornorText;
  float selectBoxSizeOffset = 15;
  Routine scorllCor;
};

}  // namespace app
