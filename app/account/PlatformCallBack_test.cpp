#include "app/account/PlatformCallBack.h"

#include "app/account/start_test.h"

namespace app {

struct HostTest : StartTest {
  void SetUp() override {
    StartTest::SetUp();
    ASSERT_TRUE(Start(1));
  }
  std::string Pay(const char* choice, const std::string& order) {  // the host's answer
    std::string answer;
    PlatformCallBack::MallPay(order, [&](const std::string& text) { answer = text; });
    player->run(0.5);
    EXPECT_TRUE(player->tap(choice)) << player->screen();
    player->run(0.5);
    return answer;
  }
};

TEST_F(HostTest, PaymentAsksAndPlacesTheOrder) {
  const std::string order = R"({"skuCode":"qembo_year","skuQuantity":1,"clientId":"g1","token":"secret"})";
  EXPECT_EQ(JsonOf(Pay("取消", order))["code"].integer(), 1);
  const std::string mine = R"({"userId":"g1","pageNumber":1,"pageSize":9})";
  EXPECT_EQ(JsonOf(service.answer("ssg/mall/order/list-my-order", mine))["data"]["dataList"].size(), 0u);
  EXPECT_EQ(JsonOf(Pay("付款", order))["code"].integer(), 0);
  EXPECT_EQ(JsonOf(service.answer("ssg/mall/order/list-my-order", mine))["data"]["dataList"].size(), 1u);
  EXPECT_EQ(JsonOf(Pay("付款", R"({"skuCode":"unknown","clientId":"g1"})"))["code"].integer(), 1);
}

TEST_F(HostTest, TheAlbumKeepsPicturesWhenItMay) {
  Files::write(folder + "/info.png", "picture");
  std::string refused, picked;
  PlatformCallBack::RequestPermissionFaildCallBack = [&](const std::string& why) { refused = why; };
  PlatformCallBack::PicCallBack = [&](const std::string& file) { picked = file; };
  PlatformCallBack::DoPermissionChange("android.permission.WRITE_EXTERNAL_STORAGE", -1);
  PlatformCallBack::SaveImageToPhotoAlbum(folder + "/info.png");
  EXPECT_FALSE(refused.empty());
  PlatformCallBack::DoPermissionChange("android.permission.WRITE_EXTERNAL_STORAGE", 0);
  PlatformCallBack::SaveImageToPhotoAlbum(folder + "/info.png");
  player->frame();
  EXPECT_TRUE(player->see("已保存到相册"));
  PlatformCallBack::CreateSelectImageDialog();
  EXPECT_EQ(picked, PlatformCallBack::AlbumFolder() + "/info.png");
  player->run(3);
  EXPECT_FALSE(player->see("已保存到相册"));
  PlatformCallBack::RequestPermissionFaildCallBack = {};
  PlatformCallBack::PicCallBack = {};
}

TEST_F(HostTest, OnlyWebPagesOpenInTheBrowser) {
  for (const char* address : {"file:///etc/passwd", "javascript:alert(1)", "-h", ""})
    EXPECT_FALSE(PlatformCallBack::ShowWebUrl(address)) << address;
}

}  // namespace app
