/*
 * Drives the simulated host through the static functions of PlatformCallBack and checks what comes
 * back and what the player then sees on the screen. The fixture starts the app before the body of
 * a test runs. The callbacks are static too, so they outlive a test that sets them.
 */
#include "app/account/PlatformCallBack.h"

#include "app/account/start_test.h"

namespace app {

struct HostTest : StartTest {
  void SetUp() override {
    StartTest::SetUp();
    ASSERT_TRUE(Start(2));
  }
};

TEST_F(HostTest, TheAlbumKeepsPicturesWhenItMay) {
  Files::write(folder + "/info.png", "picture");
  std::string refused, picked;
  PlatformCallBack::RequestPermissionFaildCallBack = [&](const std::string& why) { refused = why; };
  PlatformCallBack::PicCallBack = [&](const std::string& file) { picked = file; };
  PlatformCallBack::DoPermissionChange("android.permission.WRITE_EXTERNAL_STORAGE", -1);
  EXPECT_FALSE(PlatformCallBack::SaveImageToPhotoAlbum(folder + "/info.png"));
  EXPECT_FALSE(refused.empty());
  PlatformCallBack::DoPermissionChange("android.permission.WRITE_EXTERNAL_STORAGE", 0);
  EXPECT_TRUE(PlatformCallBack::SaveImageToPhotoAlbum(folder + "/info.png"));
  EXPECT_FALSE(PlatformCallBack::SaveImageToPhotoAlbum(folder + "/absent.png"));
  // A message needs a frame to appear before it can be seen.
  player->frame();
  EXPECT_TRUE(player->see("保存失败"));
  PlatformCallBack::CreateSelectImageDialog();
  EXPECT_FALSE(picked.empty());
  // The failure message has to be gone after a while, not stay on the screen.
  player->run(3);
  EXPECT_FALSE(player->see("保存失败"));
  // Both handlers hold references to this test's local strings; left in place, a later call would
  // write to strings that no longer exist.
  PlatformCallBack::RequestPermissionFaildCallBack = {};
  PlatformCallBack::PicCallBack = {};
}

TEST_F(HostTest, AMessageStaysWithinItsBubbleHoweverLongTheFoldersNameIs) {
  for (const std::string name : {"anna", "anna-maria-and-her-little-brother"}) {
    PlatformCallBack::Toast("保存成功：/home/" + name + "/.local/share/qembo/album");
    player->run(0.5);
    const Ref<Node> message = player->see("保存成功");
    ASSERT_TRUE(message) << player->screen();
    // The extent is measured before scaling, so it is multiplied by the node's own scale to
    // compare with the height of the bubble.
    EXPECT_LE(message->get<Text>().extent().y * message->scale.y, message->parent()->size.y);
  }
}

TEST_F(HostTest, OnlyWebPagesOpenInTheBrowser) {
  // A local file, a script, something shaped like a command's option and nothing at all: each must
  // give false.
  for (const char* address : {"file:///etc/passwd", "javascript:alert(1)", "-h", ""})
    EXPECT_FALSE(PlatformCallBack::ShowWebUrl(address)) << address;
}

}  // namespace app
