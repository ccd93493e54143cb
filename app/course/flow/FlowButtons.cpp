#include "app/course/flow/FlowButtons.h"

#include <utility>

#include "app/account/Avatar.h"
#include "app/core/StringHelper.h"
#include "engine/clock.h"
#include "engine/pictures.h"

namespace app {

// ---- moving pictures ----

void FrameData::ShowOn(FrameImage& image) const {
  imageOf(image.node("sheet")) = texture;
  image.SetFrameData(row, std::max(column, 1), interval);
}

void ButtonFrame::SetSize(float width, float height) {
  ButtonBase::SetSize(width, height);
  frameImage->SetSize(width - 2 * inset, height - inset - foot);
  frameImage->node().position.y = (foot - inset) / 2;
}

void ButtonFrame::SetTexture(const std::string& texture, int row, int column, float interval) {
  frameData.push_back({texture, row, column, interval});
  ShowPicture();
}

void ButtonFrame::SetPlaying(bool plays) {
  if (std::exchange(isPlaying, plays) != plays) ShowPicture();
}

void ButtonFrame::ShowPicture() {
  if (frameData.empty() || frameData.size() > 2) return;
  (isPlaying ? frameData.back() : frameData.front()).ShowOn(*frameImage);
  if (isPlaying || frameData.size() == 2) frameImage->Play();
  else frameImage->Stop();
}

void ButtonFrame::start() {
  if (playType == FrameAnimationType::Autoplay) Play();
}
void ButtonFrame::OnSelect() {
  ButtonBase::OnSelect();
  if (playType != FrameAnimationType::Autoplay) Play();
}
void ButtonFrame::OnDeselect() {
  ButtonBase::OnDeselect();
  if (playType == FrameAnimationType::Select2Play) Stop();
}

void ButtonFrame::update() {
  if (playType != FrameAnimationType::CheckboxSelect2Play || !usable()) return;
  if (std::exchange(lastSelected, Input::focus) == Input::focus) return;
  const Node* at = Input::focus.get();
  while (at && at != &node() && at != CheckboxContent.get()) at = at->parent();
  SetPlaying(at);
}

// ---- games and units ----

// A square picture is a bare figure: it stands above the name instead of filling the tile.
void ButtonUnit::SetTexture(const std::string& texture) {
  bg->image = texture;
  const PictureInfo info = Pictures::info(texture);
  if (info.w != info.h) return;
  bg->node().scale = {0.68f, 0.68f, 1};
  bg->node().position.y = 26;
}

void ButtonUnit::SetStarShow(int count) {
  const Ref<Node> stars = node().find("stars");
  if (!stars) return;
  for (Node* place : stars->children())
    if (count-- > 0) place->child("star").setActive(true);
}

void ButtonStarGame::SetDescText() {
  if (descImage && descImage->active()) setText(node("DescText"), descText->text);
}
void ButtonStarGame::SetIdText(int id) {
  node("id").setActive(true);
  setText(node("id/index"), id);
}

void ButtonBoxGame::OnSelect() {
  ButtonBase::OnSelect();
  node("DescText").setActive(true);
}
void ButtonBoxGame::OnDeselect() {
  ButtonBase::OnDeselect();
  node("DescText").setActive(false);
}

// ---- the child ----

void ButtonBasicInfo::SetHeadAndNick(const std::string& url, const std::string& nick) {
  nickName->text = StringHelper::CutNickName(nick, 6);
  if (!url.empty() && std::exchange(headUrl, url) != url) SetHeadImage(url);
}
void ButtonBasicInfo::SetHeadImage(const std::string& url) { node("pho").get<Avatar>().Show(url); }

void ButtonBasicInfo::SetBrainPowerRank(int brain, int rank) {
  constexpr int lastTold = 9999;
  brainText->text = "启明值:" + StringHelper::BrainToString(brain);
  if (rank < 1) rankText->text = " 未参赛";
  else rankText->text = "排名:" + std::to_string(std::min(rank, lastTold)) + (rank > lastTold ? "+" : "");
}

// ---- words ----

void ButtonImageText::SetContent(const std::string& content) {
  text->node().setActive(!content.empty());
  text->text = content;
  text->size = float(int(node().size.y * 0.7f));
}

// With a background, the main picture only gives it its shape.
void ButtonImageText::SetTexture(const std::string& mainTexture, const std::string& bgTexture) {
  const bool hasBackground = !mainTexture.empty() && !bgTexture.empty();
  bg->image = hasBackground ? bgTexture : "";
  mask->image = hasBackground ? "" : mainTexture;
  mask->node().get<Mask>().image = hasBackground ? mainTexture : "";
}

void ButtonImageText::update() {
  if (!text->running()) return;
  const float excess = text->extent().x - node().size.x;
  const bool isHeading = mask->image.empty() && bg->image.empty();
  if (excess > 0) creep = (creep > 1 ? 0 : creep) + float(Time::delta) * 0.02f;
  if (excess > 0 || isHeading) text->node().position.x = excess * (0.5f - creep);  // it begins at the left edge
  else text->node().position.x = 0;
}

COMPONENT(ButtonFrame)
COMPONENT(ButtonMenu)
COMPONENT(ButtonUnit)
COMPONENT(ButtonStarGame)
COMPONENT(ButtonBoxGame)
COMPONENT(ButtonBasicInfo)
COMPONENT(ButtonImageText)

}  // namespace app
