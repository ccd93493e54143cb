// The card that tells others how a child is learning: who it is, its stars and its five abilities.
#pragma once
#include <optional>

#include "app/data/QEMBOStageScoreInfo.h"
#include "engine/ui.h"

namespace app {

using GivenScore = std::optional<QEMBOUnitScoreInfo>;

int sumOfAbilities(const QEMBOUnitScoreInfo& scores);

class LearningCard : public Component {
 public:
  Ref<Picture> headImage;
  Ref<Text> nameLabel, unitTitleLabel, currentUnitLabel, InviteCode, dayLabel, brainLabel;
  Ref<Node> stars, Radar;
  FIELDS(Component, headImage, nameLabel, unitTitleLabel, currentUnitLabel, InviteCode, dayLabel, brainLabel, stars,
         Radar)

  // Both call back when what they asked for is there, or will not come.
  void ShowChild(Handler<> complete);
  void ShowInviteCode(Handler<> complete);
  void ShowUnit(int unit, const GivenScore& unitScore);  // without a score: the stored one

 protected:
  void ShowScore(const QEMBOUnitScoreInfo& scores, int starCount);
};

// The card as a tall picture, which ShareTool captures.
class SignShareImage : public LearningCard {
 public:
  Ref<Text> unitsLabel, targetLabel;
  FIELDS(LearningCard, unitsLabel, targetLabel)

  static Ref<SignShareImage> Instance();
  // Unit 0: the whole course. `complete` comes when the picture is ready to be captured.
  void Share(int unit, const GivenScore& unitScore, Handler<> complete);
  void Share(int unit, Handler<> complete) { Share(unit, {}, complete); }

 protected:
  void ShowAllUnit(const QEMBOUnitScoreInfo& average, int finished, const std::string& title);
};

// The same picture for a unit's report: the course's own scores, and no invitation.
class SharePanel : public SignShareImage {
 public:
  static Ref<SharePanel> Instance();
  void Share(int unit, Handler<> complete);
};

}  // namespace app
