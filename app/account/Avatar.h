// How a child looks, on every page: the kit's `avatar {}` and `skin_friend {}`.
//
//   row->child("head").get<Avatar>().Show(rival.headImage, rival.photoFrame);
#pragma once
#include "engine/ui.h"

namespace app {
using namespace eng;

class Avatar : public Component {
 public:
  bool own = false;  // follows the signed-in child by itself
  Ref<Picture> disc, face, kuang;
  Ref<Node> nobody;  // stands in until a head picture has arrived
  FIELDS(Component, own, disc, face, kuang, nobody)

  // Each is a prop's code or a whole address, as the servers' records hold them; empty: none.
  void Show(const std::string& headImage, const std::string& photoFrame = {});
  void ShowPhoto(const std::string& image);  // a picture of the store, such as one that was just picked

  void shown() override { update(); }
  void update() override;

 private:
  void ShowHead(const std::string& url);
  void ShowFrame(const std::string& url);
  void CutRound(bool isSquare);
  std::string headUrl, frameUrl;
};

class SkinFriend : public Component {
 public:
  bool own = false;  // follows the signed-in child by itself
  FIELDS(Component, own)

  void Show(const std::string& skin);  // a prop's code; any other text is the usual friend

  void shown() override { update(); }
  void update() override;
};

}  // namespace app
