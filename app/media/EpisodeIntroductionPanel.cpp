// Recorded series: what each is about and what it trains.
#include <cstdio>

#include "app/content/EntranceManager.h"
#include "app/core/StringHelper.h"
#include "app/media/ExtraItems.h"
#include "app/media/Introductions.h"
#include "app/media/VideoPlayerPanel.h"
#include "app/ui/PolygonImage.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

class PerEpisodeItem : public Component {
 public:
  Ref<Node> episodeTypePrefab;
  FIELDS(Component, episodeTypePrefab)

  void AttachData(const QEMBOExtraPkgItem& item) {
    episodeInfo = item;
    showCover(item.image, node("episodeImg"));
    setText(node("titleBG/titleText"), item.name);
    setText(node("episodeText"), item.description);
    for (const UF_ContentTagData& tag : item.tags) AddTag(tag.tagName);
    UIEventManager::AddOnClickHandler(node("btnPlay"), {this, &PerEpisodeItem::OnBtnPlayClick});
    ShowRadarInfo();
  }

 private:
  void AddTag(const std::string& name) {
    constexpr float perCharacter = 20, ends = 46;
    Node& tag = episodeTypePrefab->clone(node("EpisodeTypePanel"));
    tag.size.x = perCharacter * float(StringHelper::Length(name)) + ends;
    setText(tag.child("Text"), name);
    tag.setActive(true);
  }

  void ShowRadarInfo() {
    constexpr double fullScore = 10;
    const std::pair<const char*, double> scores[] = {
        {"reason", episodeInfo.reason}, {"acharacter", episodeInfo.acharacter}, {"habit", episodeInfo.habit},
        {"move", episodeInfo.move},     {"feeling", episodeInfo.feeling},       {"perceptual", episodeInfo.perceptual}};
    const bool isWeighed = std::ranges::any_of(scores, [](const auto& one) { return one.second > 0; });
    node("RightPanel").setActive(isWeighed);
    node("lengthPanel").setActive(!isWeighed && !episodeInfo.length.empty());
    setText(node("length"), episodeInfo.length);
    PolygonImage& radar = node("RadarChart/radarUI").get<PolygonImage>();
    radar.edgeWeights.Weights.clear();
    for (const auto& [ability, score] : scores) {
      radar.edgeWeights.Weights.push_back(float(score / fullScore));
      SetScore(node(ability).child("scoreText").get<Text>(), score);
    }
    radar.Refresh();
  }

  static void SetScore(Text& text, double score) {
    char digits[32];
    std::snprintf(digits, sizeof digits, "%g", score);
    text.text = digits;
    if (text.text.size() < 2) text.text += ".0";
  }

  void OnBtnPlayClick() {
    UIManager::Instance()->PushPanel(UIPanelType::VideoPlayer, QB::Entrance->IsEntrance(),
                                     {VideoPlayerPanel::Param::Create(episodeInfo)});
  }

  QEMBOExtraPkgItem episodeInfo;
};

std::vector<int> EpisodeIntroductionPanel::GetShowIndexList(int firstIndex, int count) {
  std::vector<int> order;
  for (int made = 0; made < count; ++made) {
    const int away = made % 2 ? (made + 1) / 2 : -made / 2;
    order.push_back((firstIndex + away + count) % count);
  }
  return order;
}

void EpisodeIntroductionPanel::ShowUI() {
  making.stop();
  making = MakeCards();
}

Routine EpisodeIntroductionPanel::MakeCards() {
  const std::vector<int> order = GetShowIndexList(param.curIndex, int(param.pkgList.size()));
  for (const int index : order) {
    Node& card = AddCard(index);
    card.get<PerEpisodeItem>().AttachData(param.pkgList[size_t(index)]);
    LetRemoteTurnTo(card, index);
    co_await frames(2);
  }
}

COMPONENT(PerEpisodeItem)
COMPONENT(EpisodeIntroductionPanel)

}  // namespace app
