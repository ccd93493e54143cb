/*
 * Keeps play counts by user in memory and in the preferences, as one JSON text for each user: the
 * first question about a user reads it, and each Add writes it whole.
 */
#include "app/content/PlayCounts.h"

#include "app/core/Log.h"
#include "engine/fields.h"
#include "engine/files.h"

namespace app {

PlayCounts::Plays& PlayCounts::OfUser(const std::string& userId) const {
  const auto [plays, isNew] = read.try_emplace(userId);
  const std::string text = isNew ? Preferences::text(table + userId) : std::string();
  Dictionary<int> stored;
  if (!text.empty() && !fromJson(stored, text))
    Log::Error("the play counts " + (table + userId) + " cannot be read; they begin anew");
  plays->second.insert(stored.begin(), stored.end());
  return plays->second;
}
// A key that is not there gives 0, and operator[] puts it into the map, so the next Add stores
// that zero as well.
int PlayCounts::Of(const std::string& userId, const std::string& key) const { return OfUser(userId)[key]; }
void PlayCounts::Add(const std::string& userId, const std::string& key, int offset) {
  Plays& plays = OfUser(userId);
  plays[key] += offset;
  Preferences::set(table + userId, toJson(Dictionary<int>(plays.begin(), plays.end())));
}

}  // namespace app
