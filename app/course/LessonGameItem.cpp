/*
 * Fills one card of a lesson list from an entry, of which it keeps a copy to hand on when the card
 * is pressed. AttachData turns on either the level's half of the card or the report's and fills
 * that half, so a card can be given another entry later. The pictures come from the page's
 * LessonArt, the badges from the card itself.
 */
#include "app/course/LessonGameItem.h"

#include "app/account/AccountManager.h"
#include "app/content/AbilityRadar.h"
#include "app/content/StageManager.h"
#include "app/data/Curriculum.h"
#include "app/ui/UIEventManager.h"

namespace app {

void LessonGameItem::wake() { UIEventManager::AddOnClickHandler(node(), {this, &LessonGameItem::OnBgClick}); }

const LessonArt& LessonGameItem::Art() const {
  // Climbs to the nearest node that bears a LessonArt; a card must hang below one.
  const Node* page = &node();
  while (page->parent() && !page->has<LessonArt>()) page = page->parent();
  return *page->has<LessonArt>();
}

void LessonGameItem::AttachData(const QEMBOStageDetail& data, bool isCurrent, bool isFreeLesson) {
  m_data = data;
  game->setActive(!isReport(data));
  report->setActive(isReport(data));
  if (isReport(data)) ShowReportInfo(isFreeLesson);
  else ShowGameInfo();
  node("flag/normal").setActive(!isCurrent);
  node("flag/selected").setActive(isCurrent);
  setText(node("flag/level"), std::to_string(data.unit()) + "-" + std::to_string(data.stage));
  node("finger").setActive(isCurrent);
}

void LessonGameItem::ShowGameInfo() {
  const bool hasGame = Curriculum::HasGame(m_data.unit(), m_data.stage);
  setText(game->child("type"), hasGame ? Description(m_data.scoreType) : "");
  setText(game->child("name"), m_data.name);
  imageOf(game->child("pic")) = Art().views.at(size_t(m_data.unit() - 1));
  imageOf(game->child("figure")) = Art().figures.at(size_t(m_data.grade - 1));
  game->child("mask").setActive(m_data.isMask);
  game->child("lock").setActive(m_data.isLock);
  game->child("freeFlag").setActive(m_data.isFree);

  // No score and a score of 0 both give level 0, which shows no badge. Levels count from 1: level
  // 1 takes the first picture and D, level 5 takes scoreTextureArr[4] and S.
  const int level = m_data.scoreInfo && m_data.scoreInfo->score > 0 ? m_data.scoreInfo->scoreLevel() : 0;
  Node& badge = game->child("score");
  badge.setActive(level > 0 && size_t(level) <= scoreTextureArr.size());
  if (!badge.active()) return;
  imageOf(badge) = scoreTextureArr[size_t(level - 1)];
  setText(badge.child("letter"), std::string(1, "DCBAS"[level - 1]));
}

void LessonGameItem::ShowReportInfo(bool isFreeLesson) {
  const int unit = m_data.unit();
  setText(report->child("name"), isFreeLesson ? "订购VIP查看" : "第" + std::to_string(unit) + "单元");
  // For a unit that the child has not reached the scores stay empty, and the question mark shows.
  QEMBOUnitScoreInfo scores;
  if (isFreeLesson) scores = QB::Stage->GetFreeUnitScore(unit);
  else if (QB::Account->GetUserInfo().currentUnit() >= unit) scores = QB::Stage->GetUnitScore(unit);
  report->child("questionImg").setActive(scores.abilityScore.empty());
  showAbilities(*report, scores);
}

COMPONENT(LessonArt)
COMPONENT(LessonGameItem)

}  // namespace app
