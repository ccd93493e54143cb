/*
 * Plays the race by ear: the player finds out which clip is sounding and picks the card with its
 * character. The test expects 3 + 3 + 4 = 10 right answers, and the same first card after a miss.
 */
#include "app/core/StringHelper.h"
#include "app/gameshell/Child.h"
#include "engine/sound.h"

namespace app {

// `clips` and `characters` run in parallel, so the index of the sounding clip gives the character.
// The result is empty while none of the clips sounds.
static std::string characterHeard(Child& child) {
  const std::vector<std::string> clips = child.pictures("clips"), playing = Sound::playing();
  for (size_t i = 0; i < clips.size(); ++i)
    if (std::ranges::count(playing, StringHelper::Lower(clips[i]))) return child.pictures("characters")[i];
  return "";
}

PLAYER(T25L5) {
  // Cards can be open before the clip is heard, so both are waited for.
  child.waitUntil([&] { return !child.open().empty() && !characterHeard(child).empty(); });
  const std::string heard = characterHeard(child);
  child.pick([&](Node& card) { return Child::text(card) == heard; });
}

TEST(T25L5, AsksTenCharactersAndKeepsTheCardsAfterAMiss) {
  GamePlayer play("T25L5");
  Child child(play);
  const std::string first = Child::text(*child.choices().front());
  child.answer(false);
  EXPECT_EQ(Child::text(*child.choices().front()), first);
  while (!play.game->isOverGame) child.answer(true);
  EXPECT_EQ(play.game->currectCount, 10);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app
