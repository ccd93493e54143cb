#include "app/account/AuthManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/GameRoot.h"
#include "app/net/WebMgr.h"
#include "app/profile/family_test.h"
#include "engine/pictures.h"

namespace app {

using Privacy = FamilyTest;

TEST_F(Privacy, TheAgreementIsAskedAtFirstAndWhenItsVersionRises) {
  ASSERT_TRUE(Play("start asking; see BtnOK 30; wait 0.5; key back"));
  EXPECT_EQ(ID::usrId, "");  // nothing is known of the child yet
  ASSERT_TRUE(Play("tap PrivacyBtn1; see 保存在哪里 3; key back; wait 0.3; tap BtnCancle; see 还需要您的同意 2"));
  EXPECT_FALSE(GameApplication::ended);
  ASSERT_TRUE(Play("wait 0.5; tap BtnCancle; wait 1"));
  EXPECT_TRUE(GameApplication::ended);

  ASSERT_TRUE(Play("start asking; see BtnOK 30; wait 0.5; key ok; see personCenterBtn 30"));
  ASSERT_TRUE(Play("start asking; see personCenterBtn 30"));
  Preferences::set(SettingKey::AggrementVersion, "0.9.0");  // what was accepted is older than the column's
  ASSERT_TRUE(Play("start asking; see BtnOK 30; wait 0.5; tap BtnCancle; see 还需要您的同意 2; wait 0.5"));
  ASSERT_TRUE(Play("key ok; see personCenterBtn 30; start asking; see personCenterBtn 30"));
}

TEST_F(Privacy, EveryWindowLeadsBack) {
  using enum PlatformCallBack::Orientation;
  ASSERT_TRUE(StartToMap());
  ASSERT_TRUE(OpenSettings());
  ASSERT_TRUE(Tap("btnPrivacyBtn PersonalInfoMgr Visit AccountInfo"));
  EXPECT_TRUE(IsOnTop(UIPanelType::PersonalCenter));
  EXPECT_EQ(PlatformCallBack::orientation, LandscapeLeft);
  ASSERT_TRUE(Play("key back"));
  EXPECT_EQ(PlatformCallBack::orientation, Portrait);
  ASSERT_TRUE(Tap("BackBtn Admin Delete LogoutBtn CancleBtn Admin Delete SureBtn"));
  for (const std::string window : {"AdminUserInfoWindow", "PersonalInfoMgrWindow", "MainWindow"})
    ASSERT_TRUE(Play("see " + window + "; key back"));
  EXPECT_TRUE(IsOnTop(UIPanelType::Set));
  EXPECT_EQ(PlatformCallBack::orientation, LandscapeLeft);
}

TEST_F(Privacy, TheInformationIsSavedOnlyWithThePermission) {
  ASSERT_TRUE(Play("panel LawPrivacy"));
  ASSERT_TRUE(Tap("AuthMgr 授权脑力小世界使用您的文件存储功能 SwitchBtn BackBtn BackBtn PersonalInfoMgr Download"));
  ASSERT_TRUE(Play("see \"宝宝出生日期: 未填写\"; tap DownloadBtn; see 保存失败 1; gone 保存失败 4"));
  EXPECT_TRUE(Files::list(PlatformCallBack::AlbumFolder()).empty());

  ASSERT_TRUE(Tap("BackBtn BackBtn AuthMgr 授权脑力小世界使用您的文件存储功能 SwitchBtn BackBtn BackBtn"));
  ASSERT_TRUE(Tap("PersonalInfoMgr Download DownloadBtn"));
  const std::vector<std::string> album = Files::list(PlatformCallBack::AlbumFolder());
  ASSERT_EQ(album.size(), 1u);
  std::string picture;
  Files::read(PlatformCallBack::AlbumFolder() + "/" + album[0], picture);
  EXPECT_TRUE(Pictures::decodable(picture));

  // Uploaded pictures leave the service together with the account, used or not.
  ASSERT_TRUE(Play("panel EditInfo; wait 3; tap btnEditPhoto; wait 0.3; tap btnSave; see 保存成功 3; wait 2"));
  Files::write(folder.path + "/data/photo/another.png", picture);
  bool isUploaded = false;
  WebMgr::UploadUserHeadImg({{"userId", ID::usrId}, {"file", picture, "unused.png", "image/png"}},
                            [&](const UF_UploadUserHeadImgResponse& reply) { isUploaded = !reply.code; });
  ASSERT_TRUE(player().until(3, [&] { return isUploaded; }));
  ASSERT_TRUE(Play("key back"));
  ASSERT_TRUE(Tap("BackBtn Logout SureBtn"));
  ASSERT_TRUE(Play("see LogoutSuccessWindow 3"));
  EXPECT_EQ(Files::list(folder.path + "/data/photo"), std::vector<std::string>{"another.png"});
}

TEST_F(Privacy, ClosingTheAccountBeginsAnew) {
  ASSERT_TRUE(StartToMap());
  const std::string closed = ID::usrId;
  QB::Account->UpdateUserInfo(closed, {.nickname = "豆豆"}, {});
  ASSERT_TRUE(OpenSettings());
  QB::Auth->GetAuthInfo(closed).vipTypes = {QEMBOVipType::Month};
  ASSERT_TRUE(Tap("btnPrivacyBtn PersonalInfoMgr Logout SureBtn"));
  ASSERT_TRUE(Play("see 这个账号还是会员; service error"));
  const auto kept = [&] { return service.answer("qembo/user/get-user", R"({"userId":")" + closed + "\"}"); };
  EXPECT_NE(kept().find("豆豆"), std::string::npos);

  QB::Auth->GetAuthInfo(closed).vipTypes.clear();
  ASSERT_TRUE(Tap("DownloadBtn Logout SureBtn"));
  ASSERT_TRUE(Play("see 注销没有成功 5; service start"));

  ASSERT_TRUE(Tap("DownloadBtn Logout SureBtn"));
  ASSERT_TRUE(Play("see LogoutSuccessWindow 3; key back; see guestBtn 1; wait 1.5"));
  EXPECT_EQ(kept().find("豆豆"), std::string::npos);
  EXPECT_EQ(UIManager::Instance()->PeekAllPanel().size(), 1u);
  ASSERT_TRUE(Play("tap guestBtn; see BtnOK 3; wait 0.5; tap BtnOK; see 小朋友 30"));
  EXPECT_NE(ID::usrId, closed);
}

}  // namespace app
