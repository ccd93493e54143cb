// The kinds of tiles. Pictures are ids of the store, which the button keeps alive as their owner.
#pragma once
#include "app/course/flow/ButtonBase.h"
#include "app/ui/FrameImage.h"

namespace app {

// ---- a picture that may move, and another for being chosen ----

enum class FrameAnimationType { Autoplay, Select2Play, CheckboxSelect2Play };
struct FrameData {
  std::string texture;
  int row = 1, column = 1;
  float interval = 0.1f;
  void ShowOn(FrameImage& image) const;
};

class ButtonFrame : public ButtonBase {
 public:
  Ref<FrameImage> frameImage;
  FrameAnimationType playType = FrameAnimationType::Autoplay;
  float inset = 0, foot = 0;  // free around the picture, and below it
  FIELDS(ButtonBase, frameImage, playType, inset, foot)
  Ref<Node> CheckboxContent, CheckboxMenuTop;  // it looks chosen, too, while the focus is inside the first

  void SetTexture(const std::string& texture, int row, int column, float interval);  // first the plain one
  void SwitchStartAddListener(Handler<int> callback) { frameImage->SwitchStart = std::move(callback); }
  void SetSize(float width, float height) override;
  void Play() override { SetPlaying(true); }
  void Stop() override { SetPlaying(false); }
  void start() override;
  void update() override;

 protected:
  void OnSelect() override;
  void OnDeselect() override;

 private:
  void SetPlaying(bool plays);  // holds for pictures that arrive later, too
  void ShowPicture();
  std::vector<FrameData> frameData;
  Ref<Node> lastSelected;
  bool isPlaying = false;
};

class ButtonMenu : public ButtonFrame {  // a tab: its menu says when it looks chosen
 public:
  void update() override {}

 protected:
  void OnSelect() override { ButtonBase::OnSelect(); }
  void OnDeselect() override { ButtonBase::OnDeselect(); }
};

// ---- games and units ----

class ButtonUnit : public ButtonBase {
 public:
  Ref<Picture> bg;
  FIELDS(ButtonBase, bg)
  void SetTexture(const std::string& texture);
  void SetStarShow(int count);
};

class ButtonStarGame : public ButtonUnit {
 public:
  using ButtonBase::SetDescText;
  void SetDescText();  // its name once more, for when it has the focus
  void SetIdText(int id);
};

class ButtonBoxGame : public ButtonStarGame {
 protected:
  void OnSelect() override;
  void OnDeselect() override;
};

// ---- the child, and the best of all ----

class ButtonBasicInfo : public ButtonBase {
 public:
  Ref<Picture> bg;
  Ref<Text> nickName, brainText, rankText;
  FIELDS(ButtonBase, bg, nickName, brainText, rankText)

  void SetBgTexture(const std::string& texture) { bg->image = texture; }
  void SetHeadAndNick(const std::string& url, const std::string& nick);
  void SetHeadImage(const std::string& url);
  void SetBrainPowerRank(int brain, int rank);

 private:
  std::string headUrl;
};

// ---- words on a picture; nothing to press ----

class ButtonImageText : public Component {
 public:
  Ref<Picture> bg, mask;
  Ref<Text> text;
  FIELDS(Component, bg, mask, text)

  void SetPosition(float x, float y) { node().position = {x, y}; }
  void SetSize(float width, float height) { node().size = mask->node().size = bg->node().size = {width, height}; }
  void SetContent(const std::string& content);
  void SetTextColor(const Color& color) { text->color = color; }
  void SetTexture(const std::string& mainTexture, const std::string& bgTexture);
  void update() override;  // words that do not fit creep along

 private:
  float creep = 0;  // 0 to 1
};

}  // namespace app
