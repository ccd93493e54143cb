/*
 * Feeds Init made-up replies through the answer of NetTest and checks the flags and the code that
 * was asked for.
 */
#include "app/data/AssistConfig.h"

#include "app/net/net_test.h"

namespace app {

struct AssistTest : NetTest {};
TEST_F(AssistTest, TheColumnSaysWhereHomeIs) {
  const auto ask = [&](const char* materials) {
    answer = [=](const Sent&) {
      return Answer{200, R"({"code":0,"data":{"groups":[)" + std::string(materials) + "]}}"};
    };
    AssistConfig& config = *AssistConfig::Instance();
    // Clears what the previous reply left, so each result stems from its own.
    config = {};
    config.Init();
    finish();
    return std::to_string(config.loaded) + std::to_string(config.GetStartHome()) + std::to_string(config.GetQuitHome());
  };
  // The digits are loaded, start and quit; "100" is a reply that names no home.
  EXPECT_EQ(ask(R"({"materials":[{"text":"QB_home_column"},{"text":"QB_home_column"}]})"), "111");
  EXPECT_EQ(ask(R"({"materials":[{"text":"other"}]})"), "100");
  EXPECT_EQ(ask(""), "100");
  EXPECT_EQ(sent[0].body["code"].text(), "QB_showhome_column");
}

}  // namespace app
