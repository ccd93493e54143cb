// The parents' class over the whole screen, with skips and a list of speeds.
#include <cstdio>

#include "app/data/Numbers.h"
#include "app/media/ParentClassPanel.h"
#include "app/ui/UIEventManager.h"

namespace app {

class ParentClassFullPanel : public ParentVideoPanel {
 public:
  Ref<Node> speedGroup, speedBgBtn, multipleBtn;
  Color chosenColor;
  FIELDS(ParentVideoPanel, speedGroup, speedBgBtn, multipleBtn, chosenColor)

  void wake() override {
    ParentVideoPanel::wake();
    UIEventManager::AddOnClickHandler(node("advance"), [this] { Skip(skipMs); });
    UIEventManager::AddOnClickHandler(node("retreat"), [this] { Skip(-skipMs); });
    UIEventManager::AddOnClickHandler(multipleBtn, [this] { ShowSpeeds(true); });
    UIEventManager::AddOnClickHandler(speedBgBtn, [this] { ShowSpeeds(false); });
    for (Node* option : speedGroup->children())
      UIEventManager::AddOnClickHandler(option, Handler<Ref<Node>>(this, &ParentClassFullPanel::ChooseSpeed));
  }

 private:
  static constexpr float skipMs = 15000;

  UIPanelType OwnType() const override { return UIPanelType::ParentClassFull; }
  // Leads to the window and does not close the class, so the map's music is left for the window's
  // own Back to start.
  void Back() override { GiveWayTo(UIPanelType::ParentClass); }

  // Shows the controls as soon as the length is known, whereas ShowControls waits for the first
  // picture.
  void OnMetaDataReady() override {
    ParentVideoPanel::OnMetaDataReady();
    ShowRate();
    controlGroup->setActive(true);
    if (inThisPanel) Input::focus = btnPlay;
  }

  // The list goes first, or it would still be open when the controls come back.
  void HideControls() override {
    ShowSpeeds(false);
    ParentVideoPanel::HideControls();
  }

  // Moves the slider along at once and starts the time until the controls hide anew.
  void Skip(float ms) {
    videoCtrl->FastForward(ms);
    sliderProgress->set(Progress());
    hideControlTimer = 0;
  }

  void ShowSpeeds(bool show) {
    hideControlTimer = 0;
    // HideControls calls this with the list closed as well. Returning here keeps the focus from
    // jumping to multipleBtn each time.
    if (speedGroup->active() == show) return;
    speedGroup->setActive(show);
    speedBgBtn->setActive(show);
    Input::focus = show ? speedGroup->child("speed100") : *multipleBtn;
  }

  void ChooseSpeed(Ref<Node> option) {  // named "speed" and its percent
    int percent = 100;
    // "speed125" leaves "125" and so a rate of 1.25. Options need a name at least as long as
    // "speed", because substr throws beyond the end.
    readNumber(std::string_view(option->name()).substr(std::string_view("speed").size()), percent);
    videoCtrl->SetPlaybackRate(float(percent) / 100);
    ShowRate();
    const Ref<Text> label = option->child("rate").get<Text>();
    label->color = chosenColor;
    // The chosen colour stays visible for four frames before the list closes. The label then gets
    // its default colour back, ready for the next opening.
    after(frames(4), [this, label] {
      ShowSpeeds(false);
      label->color = {};
    });
  }

  void ShowRate() {
    char digits[32];
    std::snprintf(digits, sizeof digits, "%.2f", double(videoCtrl->GetPlaybackRate()));
    std::string rate = digits;
    // Drops one zero at most, so a decimal always remains: 1.25 gives "1.25x", 1.50 gives "1.5x"
    // and 1.00 gives "1.0x".
    if (rate.ends_with('0')) rate.pop_back();
    setText(multipleBtn->child("rate"), rate + "x");
  }
};

COMPONENT(ParentClassFullPanel)

}  // namespace app
