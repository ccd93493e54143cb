// Small texts that the app leaves here for a child, for good or for a time.
#include "service/Call.h"

namespace app::service {

static Value cacheSet(Call& call) {
  // A duration of 0 sets no end. Any other is added to the present time, so 60 lets the text end a
  // minute from now.
  const int seconds = call.number("duration");
  call.keep("cache", call.name("key"), call.text("value", 200000), seconds ? call.now + seconds : 0);
  return ok("");
}

static const Endpoints caches{
    {"isg/cache/set", cacheSet},
    {"isg/cache/get", [](Call& call) { return ok(call.kept("cache", call.name("key"))); }},
    {"isg/cache/delete",
     [](Call& call) {
       // Deleting a key that is not there changes nothing and gets the same reply.
       call.store.rows("DELETE FROM kept WHERE user = ? AND kind = 'cache' AND key = ?",
                       {call.user(), call.name("key")});
       return ok("");
     }},
    {"qembo/user/get-daily-cached-data",
     [](Call& call) {
       // The request brings its own default, which is the answer while nothing is kept for today.
       const Value value = call.kept("day", call.name("key"));
       return ok(value ? value : Value(call.text("defaultValue")));
     }},
    {"qembo/user/update-daily-cached-data",
     [](Call& call) {
       // Ends at midnight, so the next day starts from the default again.
       call.keep("day", call.name("key"), call.text("value", 20000), call.midnight());
       return ok("");
     }},
};

}  // namespace app::service
