// The one way in which a learning card leaves the app: to WeChat, or without it into the album.
#pragma once
#include "app/core/Singletons.h"
#include "app/share/LearningCard.h"

namespace app {

enum class ShareTo { Friend, Moments };

class Sharing : public SingletonMono<Sharing> {
 public:
  // Whether a phone can open the service's pages. One that listens on this machine alone shows it no codes.
  static bool (*phonesReachService)();

  struct Request {
    ShareTo type = ShareTo::Friend;
    int unit = 0;  // 0: the whole course
    GivenScore unitScore;
    Handler<> onHandedOver;  // WeChat has the picture
    Handler<> onReturn;      // and the user is back from there
    Handler<> onSaved;       // instead: the picture is in the album
  };
  // One at a time: while a picture is being made, a further request is passed over. An owner that is gone hears
  // nothing.
  void SharePicture(Component& owner, Request request);
  void WhenBack(Component& owner, Handler<> then);  // once, when the app comes to the front again

  void wake() override;
  void destroyed() override;

 private:
  void Capture();
  void HandOver(const std::string& path);
  void OnFocus();

  Request request;
  Ref<Component> asking, waiting;
  Handler<> onReturn;
  bool isBusy = false;
};

}  // namespace app
