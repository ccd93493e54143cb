// The class for parents: one video in a window and a longer one over the whole screen, each beside the ways to ask for
// advice and to order. The two pages replace each other.
#pragma once
#include "app/media/VideoViewPanel.h"

namespace app {

class ParentVideoPanel : public VideoViewPanel {
 public:
  Ref<Node> controlGroup, backBtn, consultBtn, orderBtn;
  Ref<Text> titleText, playCurTime, playTotalTime;
  std::string videoCode, productCode;
  float autoHideControlTime = 5;
  FIELDS(VideoViewPanel, controlGroup, backBtn, consultBtn, orderBtn, titleText, playCurTime, playTotalTime, videoCode,
         productCode, autoHideControlTime)

  void wake() override;
  void update() override;
  void destroyed() override;
  void OnEnter(const Args& args) override;
  void OnPause() override;
  void OnResume() override;
  void OnBackHandler() override;

 protected:
  virtual UIPanelType OwnType() const = 0;
  virtual void Back() = 0;
  virtual void HideControls() { controlGroup->setActive(false); }
  void OnMetaDataReady() override;
  void OnFirstFrameReady() override;
  bool MayLeave() const;
  void GiveWayTo(UIPanelType other);
  static void LogButton(const char* button);

 private:
  void GetVideoUrl() override;
  void ShowTime(float ms) override { playCurTime->text = ParseToStrTime(ms); }
  void OnBtnPlayClick() override;
  void OnBtnVideoClick() override;
  void OnFinishedPlaying() override;
  void OnFailed(VideoFault fault) override;
  void ShowControls();
  void Consult();
  void Order();
  void OnBackInFront();

  bool isBtnOrder = false;  // an order page is on its way
  bool isLeaving = false;
};

class ParentClassPanel : public ParentVideoPanel {
 public:
  struct Param {
    bool isFromeOrderPanel = false;  // closing leads back to the order page
    static Param Create(bool isFromeOrderPanel) { return {isFromeOrderPanel}; }
  };
  void wake() override;
  void OnEnter(const Args& args) override;  // a Param, or its one value alone

 private:
  UIPanelType OwnType() const override { return UIPanelType::ParentClass; }
  void OnFirstFrameReady() override;
  void OnParentBtnClick();
  void Back() override;
  Param m_param;
};

}  // namespace app
