// Why a lesson of the lists cannot be played yet, and what to do instead.
#pragma once
#include "app/ui/BasePanel.h"
#include "engine/ui.h"

namespace app {

struct DayTaskNotCompletePopPanel : BasePanel {  // today's task comes first
  struct Param {
    int unit = 1;
    Handler<> OnStartTaskAction;
    static Param Create(int unit, Handler<> action) { return {unit, action}; }
  };
  Ref<Node> backBtn, startBtn;
  FIELDS(BasePanel, backBtn, startBtn)
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override;

 private:
  void StartTask();
  Param m_param;
};

struct LessonNotLearnPopPanel : BasePanel {  // it opens tomorrow, or with a membership
  struct Param {
    int unit = 1, stage = 1;
    bool showOrder = false;
    Handler<> OnOrderAction;
    static Param Create(int unit, int stage, bool showOrder, Handler<> action) {
      return {unit, stage, showOrder, action};
    }
  };
  Ref<Node> backBtn, orderBtn, reviewImage;
  Ref<Text> descText, introduceText;
  std::vector<std::string> gamePictures;  // of all levels
  FIELDS(BasePanel, backBtn, orderBtn, reviewImage, descText, introduceText, gamePictures)
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override;

 private:
  void Order();
  Param m_param;
};

}  // namespace app
