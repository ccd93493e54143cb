/*
 * Gives the bubble game a button that repeats an operation while it is held, sounds that can be
 * switched off, and scores kept in the device's preferences. The score functions hold no state of
 * their own: they read and write Preferences directly. The button and the sounds each go by a
 * flag.
 */
#include "app/games/units604-605/BubbleExtras.h"

#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "engine/files.h"
#include "engine/input.h"
#include "engine/random.h"
#include "engine/world.h"

namespace app {

void BtnPressEvent::start() {
  Touch& button = node().get<Touch>();
  button.down.add([this] { isPressed = true; });
  button.up.add([this] { isPressed = false; });
}
void BtnPressEvent::update() {
  if (isPressed) node().call(onPress);
}

void AudioManager::Play(const std::string& sound) const {
  if (isPlaying) SoundMgr::Instance()->PlayClip(sound);
}
void AudioManager::PlayBubble() { Play("T605L1Boom" + std::to_string(Random::between(1, 3))); }

PlayerData& PlayerData::Instance() {
  static Ref<PlayerData> instance;
  // Made on first use, and again in the current world whenever the reference is empty.
  if (!instance) instance = World::current().add("PlayerData").add<PlayerData>();
  return *instance;
}
void PlayerData::Init() { Preferences::set("IsFirstInit", 1); }
int PlayerData::HightestScore() const { return Preferences::integer("HightestScore"); }
int PlayerData::GameTimes() const { return Preferences::integer("GameTimes"); }
void PlayerData::AddGameTimes() { Preferences::set("GameTimes", GameTimes() + 1); }

std::vector<int> PlayerData::Record() const {
  std::vector<int> scores;
  for (const std::string& score : StringHelper::Split(Preferences::text("Record"), ','))
    scores.push_back(std::atoi(score.c_str()));
  return scores;
}
void PlayerData::AddRecord(int score) {
  constexpr size_t kept = 5;
  std::vector<int> scores = Record();
  scores.push_back(score);
  std::ranges::sort(scores);
  std::string text;
  // The sort is ascending, so the lowest drop out: with six scores the loop starts at 1 and keeps
  // the last five. Equal scores each keep a place.
  for (size_t i = scores.size() - std::min(scores.size(), kept); i < scores.size(); ++i)
    text += (text.empty() ? "" : ",") + std::to_string(scores[i]);
  Preferences::set("Record", text);
  if (score > HightestScore()) Preferences::set("HightestScore", score);
}

COMPONENT(BtnPressEvent)
COMPONENT(AudioManager)

}  // namespace app
