/*
 * Plays the privacy centre through its screens and then looks at what remains on the device and in
 * the service's data. The tests cover the agreement, the way through the windows, saving under a
 * permission, and the closing of an account. Those derived from Traces first leave recognisable
 * texts and pictures behind, and then search the files for them.
 */
#include "app/account/AuthManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/GameRoot.h"
#include "app/core/ImageMgr.h"
#include "app/data/CacheManager.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Contacts.h"
#include "app/net/records/Envelopes.h"
#include "app/profile/family_test.h"
#include "engine/pictures.h"
#include "service/ReplyCode.h"

namespace app {

using Privacy = FamilyTest;

TEST_F(Privacy, TheAgreementIsAskedAtFirstAndWhenItsVersionRises) {
  ASSERT_TRUE(Play("start asking; see BtnOK 30; wait 0.5; key back"));
  // The back key on the question must not count as consent, so no user exists yet.
  EXPECT_EQ(ID::usrId, "");  // nothing is known of the child yet
  ASSERT_TRUE(Play("tap PrivacyBtn1; see 保存在哪里 3; key back; wait 0.3; tap BtnCancle; see 还需要您的同意 2"));
  // Resets the flag as it reads it, so that the second refusal has to set it again by itself.
  EXPECT_TRUE(std::exchange(GameApplication::ended, false)) << "but a platform may let it go on";
  ASSERT_TRUE(Play("wait 0.5; tap BtnCancle; wait 1"));
  EXPECT_TRUE(GameApplication::ended);

  ASSERT_TRUE(Play("start asking; see BtnOK 30; wait 0.5; key ok; see personCenterBtn 30"));
  // The second start goes straight to the map, because the consent was kept.
  ASSERT_TRUE(Play("start asking; see personCenterBtn 30"));
  // Puts the accepted version back, which must bring the question up again, with words about an
  // update.
  Preferences::set(SettingKey::AggrementVersion, "0.9.0");  // what was accepted is older than the column's
  ASSERT_TRUE(Play("start asking; see 协议有更新 30; wait 0.5; tap BtnCancle; see 还需要您的同意 2; wait 0.5"));
  ASSERT_TRUE(Play("key ok; see personCenterBtn 30; start asking; see personCenterBtn 30"));
}

TEST_F(Privacy, EveryWindowLeadsBack) {
  using enum PlatformCallBack::Orientation;
  ASSERT_TRUE(StartToMap());
  ASSERT_TRUE(OpenSettings());
  ASSERT_TRUE(Tap("btnPrivacyBtn PersonalInfoMgr Visit AccountInfo"));
  EXPECT_TRUE(IsOnTop(UIPanelType::PersonalCenter));
  // The personal page was opened from within the centre and turns the screen; going back must make
  // it upright again.
  EXPECT_EQ(PlatformCallBack::orientation, LandscapeLeft);
  ASSERT_TRUE(Play("key back"));
  EXPECT_EQ(PlatformCallBack::orientation, Portrait);
  ASSERT_TRUE(Tap("BackBtn Admin Delete LogoutBtn CancleBtn Admin Delete SureBtn"));
  // Each press of back goes one window up, and the third leaves the centre for the settings.
  for (const std::string window : {"AdminUserInfoWindow", "PersonalInfoMgrWindow", "MainWindow"})
    ASSERT_TRUE(Play("see " + window + "; key back"));
  EXPECT_TRUE(IsOnTop(UIPanelType::Set));
  EXPECT_EQ(PlatformCallBack::orientation, LandscapeLeft);
}

TEST_F(Privacy, TheInformationIsSavedOnlyWithThePermission) {
  ASSERT_TRUE(Play("panel LawPrivacy"));
  // The switch takes the storage permission away, so that the download below has to fail and leave
  // the album empty.
  ASSERT_TRUE(Tap("AuthMgr 授权脑力小世界使用您的文件存储功能 SwitchBtn BackBtn BackBtn PersonalInfoMgr Download"));
  ASSERT_TRUE(Play("see \"宝宝出生日期: 未填写\"; tap DownloadBtn; see 保存失败 1; gone 保存失败 4"));
  EXPECT_TRUE(Files::list(PlatformCallBack::AlbumFolder()).empty());

  // The same switch gives the permission back, and now exactly one readable picture must appear.
  ASSERT_TRUE(Tap("BackBtn BackBtn AuthMgr 授权脑力小世界使用您的文件存储功能 SwitchBtn BackBtn BackBtn"));
  ASSERT_TRUE(Tap("PersonalInfoMgr Download DownloadBtn"));
  const std::vector<std::string> album = Files::list(PlatformCallBack::AlbumFolder());
  ASSERT_EQ(album.size(), 1u);
  std::string picture;
  Files::read(PlatformCallBack::AlbumFolder() + "/" + album[0], picture);
  EXPECT_TRUE(Pictures::decodable(picture));

  // Uploaded pictures leave the service together with the account, used or not.
  ASSERT_TRUE(Play("panel EditInfo; wait 3; tap btnEditPhoto; wait 0.3; tap btnSave; see 保存成功 3; wait 2"));
  // Put there by hand and tied to no account; it shows that closing the account does not empty the
  // whole folder.
  Files::write(folder.path + "/data/photo/another.png", picture);
  bool isUploaded = false;
  // Uploaded under the child's id but not set as the head picture, so it can be found only by its
  // owner and not through the record.
  WebMgr::UploadUserHeadImg({{"userId", ID::usrId}, {"file", picture, "unused.png", "image/png"}},
                            [&](const UF_UploadUserHeadImgResponse& reply) { isUploaded = !reply.code; });
  ASSERT_TRUE(player().until(3, [&] { return isUploaded; }));
  ASSERT_TRUE(Play("key back"));
  ASSERT_TRUE(Tap("BackBtn Logout SureBtn"));
  ASSERT_TRUE(Play("see LogoutSuccessWindow 3"));
  EXPECT_EQ(Files::list(folder.path + "/data/photo"), std::vector<std::string>{"another.png"});
}

// Where the app or its service still has that text. The album is the parents' own.
static std::vector<std::string> placesOf(const std::string& text, const std::string& serviceData) {
  std::vector<std::string> places;
  for (const std::string& folder : {serviceData, Files::dataPath()})
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
      const std::string path = entry.path();
      std::string content;
      // Folders have no content to read, and what lies in the album is left out.
      if (path.starts_with(PlatformCallBack::AlbumFolder()) || !entry.is_regular_file()) continue;
      Files::read(path, content);
      // The path is searched together with the content, as the name of a file may itself be the
      // trace, for instance that of an uploaded photo.
      if ((path + content).find(text) != text.npos) places.push_back(path);
    }
  return places;
}

// Helpers that leave traces of a child through the usual calls, and a search for them in both the
// service's data and the device's.
class Traces : public Privacy {
 protected:
  // Waits up to three seconds for a good answer. A bad answer and none at all both fail the
  // expectation, so a later search does not rest on data that was not stored.
  void Await(const std::function<void(Handler<bool>)>& ask) {
    bool isDone = false;
    ask([&](bool isGood) { isDone = isGood; });
    EXPECT_TRUE(player().until(3, [&] { return isDone; }));
  }
  void BindPhone(const std::string& number) {
    Await([&](Handler<bool> done) { QB::Account->GetVerifyCode(number, [=](int code) { done(!code); }); });
    // Can be read only once the first wait is over, as the message with the code is sent by that
    // request.
    const std::string code = PlatformCallBack::lastMessage;
    Await([&](Handler<bool> done) { QB::Account->ConfirmVerifyCode(number, code, done); });
    Await([&](Handler<bool> done) {
      QB::Account->BindThird(BindType::Phone, number, [=](const std::string& user, Outcome) { done(!user.empty()); });
    });
    Await([&](Handler<bool> done) {  // as each start does
      QB::Account->GetUserId(ID::deviceCode, [=](const std::string& user) { done(!user.empty()); });
    });
    // Fetches the bindings, so that the device too has been told of the number and not the service
    // alone.
    Await([&](Handler<bool> done) {
      QB::Account->GetBindList(ID::usrId, [=](const QEMBOBindInfo& known) { done(known.IsBindThird()); });
    });
  }
  // A shot of the present screen serves as the photo in the album, and goes through the editing
  // page like one a parent picks.
  void WearPhoto() {
    const std::string photo = PlatformCallBack::AlbumFolder() + "/photo.png";
    Files::makeFolder(PlatformCallBack::AlbumFolder());
    ASSERT_TRUE(Play("shot " + photo + "; panel EditInfo; wait 3; tap btnEditPhoto; wait 0.3; tap btnSave"));
    ASSERT_TRUE(Play("see 保存成功 3; wait 2; key back; wait 1"));
  }
  std::vector<std::string> PlacesOf(const std::string& text) {
    // Settings held in memory are written out first, since the search reads files only.
    Preferences::save();
    return placesOf(text, folder.path + "/data");
  }
  // Comparing with an empty list, rather than asking whether it is empty, makes a failure print
  // the places found.
  const std::vector<std::string> nowhere;
};

TEST_F(Traces, OfAClosedAccountAreNowhere) {
  ASSERT_TRUE(StartToMap());
  // The JSON object is left open on purpose: each use adds its own members and the closing brace.
  const std::string child = ID::usrId, user = R"({"userId":")" + child + "\"";
  // This key contains the closed child's id as the beginning of a longer one, so a removal by mere
  // search for the id would wrongly take it.
  Preferences::set("LastMapIndex" + child + "2", 3);  // of another child
  Await([](Handler<bool> done) {
    QB::Account->UpdateUserInfo(ID::usrId, {.birthday = "2021-03-04", .nickname = "王小明豆"}, done);
  });
  WearPhoto();
  const std::vector<std::string> photos = Files::list(folder.path + "/data/photo");
  ASSERT_EQ(photos.size(), 1u);
  std::string photo;
  Files::read(folder.path + "/data/photo/" + photos[0], photo);
  BindPhone("13812345678");
  UF_AddContactInfoRequest address;
  address.userId = child;
  address.realName = "李四海";
  address.phone = "13987654321";
  address.address = "浙江省,杭州市,西湖区,灵隐路88号";
  Await([&](Handler<bool> done) {
    WebMgr::AddContactInfo(address, [=](const UF_AddContactInfoResponse& reply) { done(!reply.code); });
  });
  QB::Cache->CacheStageScore(child, 10, 1, {});
  // Sent to the service directly, without the pages that would normally do it, so that more of its
  // records hold something about the child.
  const std::pair<const char*, std::string> others[] = {
      {"qembo/share/add", R"(,"code":"activity"})"},
      {"ssg/antiaddiction/idcard-authentication", R"(,"realName":"赵大河","idcard":"110101199003070011"})"},
      {"qembo/stage/update-stage-score", R"(,"stageCode":"46","stageScore":80})"},
      {"qembo/user/login", "}"}};
  for (const auto& [path, members] : others) service.answer(path, user + members, path);
  // The help below must name the share, whose id the service has given, so it is read back first.
  const Value share = jsonOf(service.answer("qembo/share/get", user + R"(,"code":"activity"})"))["data"];
  service.answer("qembo/share/help", R"({"shareId":")" + share["id"].text() + R"(","helperId":"h","name":"孙奶奶家"})",
                 "help");
  // A set-aside copy of the settings can hold the name as well, and has to go with the rest.
  Files::write(Files::dataPath() + "/preferences.json.damaged", "王小明豆");
  // Proves that the search finds these texts while the account exists; without this, finding
  // nothing afterwards would mean little.
  for (const char* entered : {"王小明豆", "13812345678", "灵隐路", "孙奶奶家"}) EXPECT_FALSE(PlacesOf(entered).empty());

  ASSERT_TRUE(OpenSettings());
  ASSERT_TRUE(Tap("btnPrivacyBtn PersonalInfoMgr Logout SureBtn"));
  ASSERT_TRUE(Play("see LogoutSuccessWindow 3; key back; see guestBtn 1; wait 8"));
  // Besides the texts, the list has the key of a cached score, the photo's file name and 64 bytes
  // from its middle, which find a copy under any other name.
  for (const std::string& entered :
       {std::string("王小明豆"), std::string("2021-03-04"), std::string("13812345678"), std::string("李四海"),
        std::string("13987654321"), std::string("灵隐路"), std::string("赵大河"), std::string("110101199003070011"),
        std::string("孙奶奶家"), child + "_10_1", photos[0], photo.substr(photo.size() / 2, 64)})
    EXPECT_EQ(PlacesOf(entered), nowhere) << entered.substr(0, 30);
  // No setting may still carry the id, except the one of the other child set at the beginning.
  for (const std::string& key : Preferences::keys())
    EXPECT_TRUE(key.find(child) == key.npos || key == "LastMapIndex" + child + "2") << key;
  EXPECT_EQ(jsonOf(service.answer("qembo/stage/get-list", user + "}"))["data"].size(), 0u);

  // Nobody has agreed since, so the next child's use is not told, and the next start asks first.
  const std::string next = R"("userId":")" + ID::usrId + "\"";
  EXPECT_EQ(PlacesOf(next), nowhere);
  // Looks again after a new start has reached the question: until it is answered, the new id must
  // still be written nowhere in this form.
  ASSERT_TRUE(Play("start asking; see BtnOK 30; wait 1"));
  EXPECT_EQ(PlacesOf(next), nowhere);
}

TEST_F(Traces, OfAChildWhoseAccountWasClosedOnAnotherDeviceGoAtTheNextStart) {
  ASSERT_TRUE(StartToMap());
  const std::string child = ID::usrId, user = R"({"userId":")" + child + "\"";
  QB::Account->UpdateUserInfo(child, {.nickname = "王小明豆"}, {});
  WearPhoto();
  const std::string photo = Files::list(folder.path + "/data/photo").at(0);
  std::string picture;  // the device has copies of its own
  Files::read(folder.path + "/data/photo/" + photo, picture);
  picture = picture.substr(picture.size() / 2, 64);
  // More than one place means that the device holds the picture too, and not just the service.
  EXPECT_GT(PlacesOf(picture).size(), 1u);
  // With the service stopped, the coins added next cannot reach it, so the account is closed while
  // a change is still on its way.
  ASSERT_TRUE(Play("service stop"));
  QB::Account->AddUserCoins(child, 50, "通关奖励", {});
  ASSERT_TRUE(Play("wait 1"));
  const std::string another = R"(,"deviceCode":"another")";
  // Another device signs in to the same account and closes it. The first device hears nothing of
  // this until it starts again.
  service.answer("acc/user/login", user + another + R"(,"thirdType":"wx","thirdId":"w","uid":")" + child + "\"}");
  service.answer("qembo/user/cancel", user + another + "}");
  ASSERT_TRUE(Play("service start; start; see personCenterBtn 30; wait 3"));

  // The start must have given the device a new user instead of going on with the closed one.
  EXPECT_NE(ID::usrId, child);
  for (const std::string& left : {std::string("王小明豆"), photo, picture})
    EXPECT_EQ(PlacesOf(left), nowhere) << left.substr(0, 30);
  Preferences::remove("ClosedAccounts");  // the id alone stays
  // Once the device's own list of closed accounts is removed, the id may be found in the service's
  // database and nowhere else.
  for (const std::string& place : PlacesOf(child)) EXPECT_NE(place.find("/service.db"), place.npos) << place;
  // A late question about the closed account gets a refusal and does not bring the account back.
  EXPECT_EQ(jsonOf(service.answer("ssg/integral/get-integral", user + "}"))["code"].integer(), ReplyCode::noSuchUser);
}

TEST_F(Traces, OfAnUnboundNumberAndAReplacedPhotoAreNowhere) {
  ASSERT_TRUE(StartToMap());
  BindPhone("13812345678");
  // Checked before unbinding, so that the empty result afterwards is due to the unbinding.
  EXPECT_FALSE(PlacesOf("13812345678").empty());
  Await([](Handler<bool> done) { QB::Account->UnbindThird(BindType::Phone, done); });
  EXPECT_EQ(PlacesOf("13812345678"), nowhere);

  const std::string photos = folder.path + "/data/photo";
  WearPhoto();
  ASSERT_EQ(Files::list(photos).size(), 1u);
  const std::string before = Files::list(photos)[0];
  // Taken before the second photo, because afterwards the account names the new picture and the
  // old path could no longer be asked for.
  const std::string onDevice = ImageMgr::Instance()->LocalPath(QB::Account->GetUserInfo().headImageUrl());
  EXPECT_TRUE(Files::exists(onDevice));
  WearPhoto();
  // Still one file: the new photo has taken the place of the old, and the device's copy must be
  // gone as well.
  EXPECT_EQ(Files::list(photos).size(), 1u);
  EXPECT_EQ(PlacesOf(before), nowhere);
  EXPECT_FALSE(Files::exists(onDevice));
}

TEST_F(Privacy, ClosingTheAccountBeginsAnew) {
  ASSERT_TRUE(StartToMap());
  const std::string closed = ID::usrId;
  QB::Account->UpdateUserInfo(closed, {.nickname = "豆豆"}, {});
  ASSERT_TRUE(OpenSettings());
  // Makes the child a member, which has to stop the closing with a notice before anything is
  // deleted.
  QB::Auth->GetAuthInfo(closed).vipTypes = {QEMBOVipType::Month};
  ASSERT_TRUE(Tap("btnPrivacyBtn PersonalInfoMgr Logout SureBtn"));
  ASSERT_TRUE(Play("see 这个账号还是会员; service error"));
  // Asks the service anew at each call, past the app's own copy, so it shows what is really stored
  // at that moment.
  const auto kept = [&] { return service.answer("qembo/user/get-user", R"({"userId":")" + closed + "\"}"); };
  EXPECT_NE(kept().find("豆豆"), std::string::npos);

  QB::Auth->GetAuthInfo(closed).vipTypes.clear();
  ASSERT_TRUE(Tap("DownloadBtn Logout SureBtn"));
  // With the membership gone, the service's error is the next obstacle; the parent must be told
  // that the closing failed.
  ASSERT_TRUE(Play("see 注销没有成功 5; service start"));

  ASSERT_TRUE(Tap("DownloadBtn Logout SureBtn"));
  ASSERT_TRUE(Play("see LogoutSuccessWindow 3; key back; see guestBtn 1; wait 1.5"));
  // Only the third attempt succeeds, and only now may the nickname be gone from the service.
  EXPECT_EQ(kept().find("豆豆"), std::string::npos);
  // The centre and the settings beneath it must be closed too, leaving the page with the guest
  // button alone.
  EXPECT_EQ(UIManager::Instance()->PeekAllPanel().size(), 1u);
  ASSERT_TRUE(Play("tap guestBtn; see BtnOK 3; wait 0.5; tap BtnOK; see 小朋友 30"));
  // Going on as a guest gives a new id; the closed account is not taken up again.
  EXPECT_NE(ID::usrId, closed);
}

}  // namespace app
