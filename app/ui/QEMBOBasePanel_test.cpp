/*
 * Checks that a panel gets the component of its channel and that an input field takes text only
 * once OK was pressed.
 */
#include "app/ui/QEMBOBasePanel.h"

#include <gtest/gtest.h>

#include "engine/player.h"
#include "engine/world.h"

namespace app {
namespace {

struct UsualPart : QEMBOComponent {
  int entered = 0;
  void OnEnter(const Args&) override { ++entered; }
};
// Being a UsualPart too, it is found by has<UsualPart>() below, so one check of entered serves
// both channels.
struct ZuvirePart : UsualPart {};
struct TwoWayPanel : QEMBOBasePanel {
  void Init() override {
    RegisteDefaultPanel(componentType<UsualPart>());
    RegistePanel(ChannelEnum::zuvire_mobile, componentType<ZuvirePart>());
  }
};

TEST(ChannelPanel, ShowsThePartOfItsChannel) {
  for (const ChannelEnum channel : {ChannelEnum::mobile_qembo, ChannelEnum::zuvire_mobile}) {
    World world;
    // The channel must be set before the panel is added, since its wake looks it up.
    world.canvas().add<GlobalConfig>().RuntimeConfig.channel = channel;
    Node& page = world.canvas().add("page");
    page.add<TwoWayPanel>().OnEnter({});
    EXPECT_EQ(bool(page.has<ZuvirePart>()), channel == ChannelEnum::zuvire_mobile);
    EXPECT_EQ(page.has<UsualPart>()->entered, 1);
  }
}

TEST(ChannelPanel, ItsInputTakesTextOnlyAfterOk) {
  World world;
  Player parent(world);
  Node* around = new Node("around");
  QEMBOInputField& input = around->add<QEMBOInputField>();
  input.field = around->add("field").add<TextInput>();
  int selections = 0;
  input.onSelectEvent.add([&] { ++selections; });
  Input::focus = world.canvas().add(around);
  // Typed while only the button around has the focus, this must be lost.
  Input::typed("一");
  parent.frame();
  parent.press(Key::Enter);
  Input::typed("二");
  parent.frame();
  EXPECT_EQ(input.field->text, "二");
  // Going from the button into its field is no second selection.
  EXPECT_EQ(selections, 1);
}

}  // namespace
}  // namespace app
