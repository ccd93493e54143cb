// The road from the app's start to the first page is made of steps that announce themselves:
//
//   static const StartStep stages("stages", StartStep::Login,
//                                 [](Handler<> done) { QB::Stage->Load(ID::usrId, done); });
//
// The steps of one stage run side by side; the next stage begins when all have called `done`. One that does not is left
// behind after a while, so that no single answer keeps a child from playing. It may still end later.
#pragma once
#include <memory>
#include <vector>

#include "engine/handler.h"

namespace app {
using namespace eng;

struct StartStep {
  enum Stage {
    Data,   // a token is held; the user is not known yet
    Login,  // the user is signed in: ID::usrId, its record and its entitlement are there
    Map,    // the lesson map is open; it waits for these before it counts prizes
  };
  const char* name;
  Stage stage;
  Handler<Handler<>> run;
  StartStep(const char* name, Stage stage, Handler<Handler<>> run);
};

class StartSteps {  // some that run side by side
 public:
  static constexpr double longest = 8;  // seconds; less than a request may take

  void Begin(StartStep::Stage stage);
  void Begin(const char* name, const Handler<Handler<>>& run);
  bool Over();  // to be asked in every frame
  float Progress() const;

 private:
  struct Step {
    const char* name;
    std::shared_ptr<bool> ended;
  };
  std::vector<Step> begun;
  double waited = 0;
};

// A handler to be called by each of several parts; the last call runs `then`.
Handler<> afterAll(int parts, Handler<> then);

}  // namespace app
