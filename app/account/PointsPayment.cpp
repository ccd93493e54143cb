/*
 * Keeps a payment's name in the preferences under a key of user, points and description, so the
 * same purchase finds its old name again.
 */
#include "app/account/PointsPayment.h"

#include "app/baselib/Digest.h"
#include "engine/files.h"

namespace app {
using namespace eng;

void PointsPayment::Note() const {
  if (Name().empty()) Preferences::set(Key(), UUID::Create());
}
std::string PointsPayment::Name() const { return Preferences::text(Key()); }
void PointsPayment::Forget() const { Preferences::remove(Key()); }

}  // namespace app
