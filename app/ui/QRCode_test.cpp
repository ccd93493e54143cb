/*
 * Reads codes back from the screen, so that encoding, drawing and showing are checked together.
 */
#include "app/ui/QRCode.h"

#include <gtest/gtest.h>

#include "app/ui/scan_test.h"

namespace app {

TEST(QRCode, ACameraReadsWhatIsShown) {
  World world;
  Node& place = world.canvas().add("qrImage");
  place.size = {300, 300};
  QRPicture& code = place.add<QRPicture>();
  for (const std::string& text : {std::string("1"), "https://example.org/share?id=" + std::string(200, 'x')}) {
    EXPECT_TRUE(code.Show(text));
    EXPECT_EQ(scanScreen(world), text);
  }
  // Neither text fits a code: one is empty, the other exceeds the format's limit of 2953 bytes.
  for (const std::string& text : {std::string(), std::string(5000, 'x')}) {
    EXPECT_FALSE(code.Show(text));
    EXPECT_EQ(scanScreen(world), "") << "the code before must not stay";
  }
}

}  // namespace app
