/*
 * Puts a UIManager through its pushes and pops and compares what the panels are told, and in which
 * frame, with expected texts. Apart from the last test, each builds a Panels app, whose loader
 * makes scenes holding a panel that writes its calls into the shared `told`. hears() empties that
 * text, acts, lets 0.2 seconds pass and returns it, with frames counted from the act. Other tests
 * step single frames and look at what is drawn or covered. The text, the loader and the builtin
 * path are static, so only one Panels may live at a time.
 */
#include "app/ui/UIManager.h"

#include <gtest/gtest.h>

#include "app/core/AppConfig.h"
#include "engine/player.h"
#include "engine/screen.h"
#include "engine/ui.h"

namespace app {
namespace {
using enum UIPanelType;

static std::string told;  // what the panels heard, and in which frame
static long began = 0;

// Each override calls BasePanel first and writes afterwards, so the panel still does its real work
// and an entry means that the base call has returned.
struct PanelThatTells : BasePanel {
  void Tell(const std::string& what) {
    // Counts from the act, not from the start of the program: with began at 40, a panel entered in
    // frame 43 writes "3 Set enters".
    told += (told.empty() ? "" : ", ") + std::to_string(Time::frame - began) + " " + node().name() + " " + what;
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    Tell(args.get<std::string>() ? "enters with " + *args.get<std::string>() : "enters");
  }
  void OnPause() override {
    BasePanel::OnPause();
    Tell("pauses");
  }
  void OnResume() override {
    BasePanel::OnResume();
    Tell("resumes");
  }
  void OnResumeWithParams(const Arg& params) override {
    BasePanel::OnResumeWithParams(params);
    Tell("resumes with " + *params.get<std::string>());
  }
  void OnExit() override {
    BasePanel::OnExit();
    Tell("leaves");
  }
  // The back key takes the same way as the close button, which the test of the Escape key relies
  // on.
  void OnBackHandler() override { OnCloseButtonClick(); }
  void destroyed() override { Tell("is gone"); }
};

struct Panels {  // an app whose panels all come from the package; there is none for WeixinUI
  World world;
  Player player{world};
  UIManager& ui{world.canvas().add<UIManager>()};
  // Swapped for the life of the fixture and put back by the destructor; otherwise the false folder
  // would stay for the tests that follow.
  const std::string builtin = std::exchange(PathConfig::builtin, "no such folder");
  Panels() {
    // Answers within the call itself, so the frames counted in the tests are the manager's own and
    // not time spent loading. A null scene stands for a panel that cannot be loaded. The new node
    // is handed to `then`; the fixture keeps no pointer to it.
    UIManager::loadFromPackage = [](UIPanelType type, Handler<Node*> then) {
      Node* scene = type == WeixinUI ? nullptr : new Node(nameOf(type));
      if (scene) scene->add<PanelThatTells>();
      then(scene);
    };
  }
  ~Panels() {
    PathConfig::builtin = builtin;
    UIManager::loadFromPackage = {};
  }
  // Opens from the bottom up. The pause after each push lets that panel enter before the next one
  // is pushed; without it the pushes would overlap, as in the case "push twice".
  void open(const std::vector<UIPanelType>& types) {
    for (const UIPanelType type : types) {
      ui.PushPanel(type);
      player.run(0.2);
    }
  }
  // Forgetting the old text first keeps out what open() or an earlier act caused. What the act
  // causes before the next frame begins is written with 0.
  std::string hears(const std::function<void(UIManager&)>& act) {
    told.clear();
    began = Time::frame;
    act(ui);
    player.run(0.2);
    return told;
  }
};

// Between being loaded and being entered the new panel exists but is not ready. In such a frame
// draw() must return false; before the panel exists, and once inThisPanel is set, it must return
// true.
TEST(UIManager, APanelIsNotDrawnBeforeItIsEntered) {
  Panels app;
  app.open({Shop});
  app.ui.PushPanel(Set, true);
  for (int frame = 0; frame < 5; ++frame) {
    app.player.frame();
    // Asks for a drawing in each frame, so that a false from draw() cannot merely mean that
    // nothing has changed.
    Screen::redraw();
    const Ref<BasePanel> panel = app.ui.GetPanel(Set);
    EXPECT_EQ(Screen::draw(app.world), !panel || panel->inThisPanel) << frame;
  }
}

// `open` lists the panels from bottom to top, and `hears` is the whole text, so an extra call
// fails a case as surely as a lost one. An empty text demands that no panel hears anything, as
// when Set is popped without being loaded.
TEST(UIManager, EveryRoadCallsThePanelsInOrderAndTime) {
  const struct {
    const char* what;
    std::vector<UIPanelType> open;
    std::function<void(UIManager&)> act;
    const char* hears;
  } cases[] = {
      {"push", {Shop}, [](UIManager& ui) { ui.PushPanel(Set, false, {"a"}); }, "2 Shop pauses, 3 Set enters with a"},
      {"push in place",
       {Shop},
       [](UIManager& ui) { ui.PushPanel(Set, true); },
       "2 Shop pauses, 2 Shop leaves, 2 Shop is gone, 3 Set enters"},
      {"push a kept panel",
       {Shop, Set},
       [](UIManager& ui) {
         // Without true the popped Set stays loaded, so no "is gone" is heard and the push finds
         // it again: it enters in frame 2, where a newly loaded one enters in frame 3.
         ui.PopPanel();
         ui.PushPanel(Set);
       },
       "0 Set leaves, 0 Shop resumes, 1 Shop pauses, 2 Set enters"},
      {"push what lies below", {Shop, Set}, [](UIManager& ui) { ui.PushPanel(Shop); }, "1 Set pauses, 2 Shop enters"},
      {"push the top",
       {Shop},
       [](UIManager& ui) { ui.PushPanel(Shop, true, {"b"}); },
       "1 Shop pauses, 2 Shop enters with b"},
      {"push what does not exist", {Shop}, [](UIManager& ui) { ui.PushPanel(WeixinUI); }, ""},
      {"push twice",
       {Shop},
       [](UIManager& ui) {
         // Two pushes in one frame are not merged: Shop is paused twice and Set entered twice.
         ui.PushPanel(Set);
         ui.PushPanel(Set);
       },
       "2 Shop pauses, 2 Shop pauses, 3 Set enters, 3 Set enters"},
      {"push two",
       {Shop},
       [](UIManager& ui) {
         // The async push pauses the top at once, and that is still Shop, in frame 0. The plain
         // push pauses Shop again in frame 2; Set then enters and is paused for Task within frame
         // 3.
         ui.PushPanel(Set);
         ui.PushPanelAsync(Task);
       },
       "0 Shop pauses, 2 Shop pauses, 3 Set enters, 3 Set pauses, 3 Task enters"},
      {"push async", {Shop}, [](UIManager& ui) { ui.PushPanelAsync(Set); }, "0 Shop pauses, 3 Set enters"},
      {"push async in place",
       {Shop},
       [](UIManager& ui) { ui.PushPanelAsync(Set, true); },
       "0 Shop pauses, 2 Shop leaves, 3 Set enters, 3 Shop is gone"},
      {"push the top async", {Shop}, [](UIManager& ui) { ui.PushPanelAsync(Shop, true); }, ""},
      {"push async the page below the no-network panel",
       {Shop, NoNet},
       [](UIManager& ui) { ui.PushPanelAsync(Shop, true); },
       "0 NoNet pauses, 2 Shop enters"},
      {"push async what does not exist",
       {Shop},
       [](UIManager& ui) { ui.PushPanelAsync(WeixinUI, true); },
       "0 Shop pauses, 2 Shop resumes"},
      {"push in place of a named one",
       {Shop, Set},
       [](UIManager& ui) { ui.PushPnl(Task, Shop, true); },
       "2 Shop leaves, 2 Task enters, 2 Shop is gone"},
      {"push over a named one that is closed",
       {Shop, Set},
       [](UIManager& ui) { ui.PushPnl(Task, Win, true); },
       "2 Set pauses, 2 Task enters"},
      {"push by force",
       {Shop, Set, Task},
       [](UIManager& ui) {
         // The listed panels are destroyed without hearing that they leave, and Task, on top but
         // not listed, is not even paused.
         ui.PushPnlForce(Win, {Set, Shop});
       },
       "2 Set is gone, 2 Shop is gone, 3 Win enters"},
      {"pop", {Shop, Set}, [](UIManager& ui) { ui.PopPanel(true); }, "0 Set leaves, 0 Shop resumes, 1 Set is gone"},
      {"pop with a result",
       {Shop, Set},
       [](UIManager& ui) { ui.PopPanel(false, "c"); },
       "0 Set leaves, 0 Shop resumes with c"},
      {"pop the last",
       {Shop},
       [](UIManager& ui) { ui.PopPanel(); },
       "2 Shop pauses, 2 Shop leaves, 2 Shop is gone, 3 MapPrimary enters"},
      {"pop the map", {MapPrimary}, [](UIManager& ui) { ui.PopPanel(); }, "1 MapPrimary pauses, 2 MapPrimary enters"},
      {"pop from the middle",
       {Shop, Set, Task},
       [](UIManager& ui) { ui.PopPanel(Set, true, "d"); },
       "0 Set leaves, 0 Task resumes with d, 1 Set is gone"},
      {"pop what is not loaded", {Shop}, [](UIManager& ui) { ui.PopPanel(Set); }, ""},
      {"remove", {Shop, Set}, [](UIManager& ui) { ui.RemovePanel(Set); }, "0 Set leaves, 1 Set is gone"},
  };
  // A new app for each case, so no stack or kept panel reaches the next one.
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    Panels panels;
    panels.open(c.open);
    EXPECT_EQ(panels.hears(c.act), c.hears);
  }
  // Stands after the loop and so covers all cases, also those that push a panel which cannot be
  // loaded.
  EXPECT_TRUE(errors().empty());
}

// PushPnlForce destroys panels that were opened below Win. First Shop is left, so popping Win
// resumes it; the second time nothing is left, and the map enters instead.
TEST(UIManager, PopsSkipWhatWasDestroyedInTheStack) {
  Panels panels;
  panels.open({Shop, Set, Task});
  panels.hears([](UIManager& ui) { ui.PushPnlForce(Win, {Set, Task}); });
  EXPECT_EQ(panels.hears([](UIManager& ui) { ui.PopPanel(); }), "0 Win leaves, 0 Shop resumes");
  panels.open({Task});
  panels.hears([](UIManager& ui) { ui.PushPnlForce(Win, {Shop, Task}); });
  EXPECT_EQ(panels.hears([](UIManager& ui) { ui.PopPanel(); }), "0 Win leaves, 3 MapPrimary enters");
}

// The cover may show in the second frame only. By the table above that is when Shop has been
// paused and Set has not yet entered.
TEST(UIManager, APageIsCoveredWhileTheNextComesUp) {
  Panels panels;
  panels.open({Shop});
  const Ref<Node> cover = panels.ui.GetPanel(Shop)->overPage = panels.ui.GetPanel(Shop)->node().add("cover");
  cover->setActive(false);
  std::string shown;
  panels.ui.PushPanel(Set);
  for (int frame = 0; frame < 5; ++frame) {
    panels.player.frame();
    shown += cover->active() ? "cover " : "- ";
  }
  EXPECT_EQ(shown, "- cover - - - ");
}

// Set resumes in the very frame in which Task leaves, yet the same press must not close it as
// well.
TEST(UIManager, OnePressOfTheBackKeyClosesOnePanel) {
  Panels panels;
  panels.open({Shop, Set, Task});
  EXPECT_EQ(panels.hears([&](UIManager&) { panels.player.press(Key::Escape); }),
            "1 Task leaves, 1 Set resumes, 1 Task is gone");
}

// Both pages carry a picture that covers the screen, so a change on the lower one cannot be seen
// while the upper one is opaque.
TEST(UIManager, WhatMovesOnAPageBelowCostsNoDrawing) {
  World world;
  const PictureHold wall = Pictures::fromPixels("wall", 1, 1, "\xff\xff\xff\xff", {.w = 1280, .h = 720});
  for (const char* name : {"lower", "upper"}) {
    Node& page = world.canvas().add(name);
    page.fill = true;
    Picture& picture = page.add<Picture>();
    picture.image = "wall";
    picture.covers = true;
    page.add("text").add<Text>().text = name;
  }
  auto redraws = [&](const char* page) {
    world.canvas().child(page).child("text").position.x += 10;
    world.frame(0.02);
    return Screen::draw(world);
  };
  // Uses up the first drawing, which is due whatever moves; only after it do the answers tell the
  // pages apart.
  redraws("upper");
  EXPECT_FALSE(redraws("lower"));
  EXPECT_TRUE(redraws("upper"));
  // A half transparent page hides nothing, so movement below counts again. The call after this one
  // uses up the drawing that the new alpha itself causes.
  world.canvas().child("upper").alpha = 0.5f;
  redraws("upper");
  EXPECT_TRUE(redraws("lower"));
}

}  // namespace
}  // namespace app
