/*
 * Holds one pending charge until a matching game has begun, and one sentence for the order page
 * until it is read.
 */
#include "app/data/FreePlay.h"

#include <utility>

namespace app {
using namespace eng;

static std::string awaited, word;
static Handler<> spendIt;

void FreePlay::Await(const std::string& what, Handler<> spend) {
  awaited = what;
  spendIt = std::move(spend);
}
void FreePlay::Begun(const std::string& what) {
  const Handler<> spend = std::exchange(spendIt, {});  // another game was begun: what was pressed before is forgotten
  // The handler was taken out beforehand, so a charge is spent at most once, and a new Await made
  // from inside it is kept.
  if (what.starts_with(awaited)) spend();
}

void FreePlay::UsedUp(int days) {
  word =
      "免费的次数用完啦，" + (days > 1 ? "再过" + std::to_string(days) + "天" : std::string("明天")) + "又可以免费玩！";
}
void FreePlay::AllLearnt() { word = "免费的单元都学完啦，请爸爸妈妈来看看！"; }
std::string FreePlay::TakeWord() { return std::exchange(word, {}); }

}  // namespace app
