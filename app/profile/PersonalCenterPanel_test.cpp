/*
 * Tests head photos by their pixels, and the profile editor and the walls of prizes by playing
 * them through the app. The photo tests paint small pictures with SDL, pass their bytes to
 * HeadPhoto, in one case by way of PickedPhoto, and look at the resulting rgba. The others drive
 * the interface with scripts of taps, keys and waits and check what it shows; the editing tests
 * also check the account. Those two fix the clock first, since the age and the latest birthday
 * depend on it.
 */
#include <SDL_image.h>

#include "app/account/PickedPhoto.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/DateTime.h"
#include "app/data/BuiltinTables.h"
#include "app/profile/HeadPhoto.h"
#include "app/profile/family_test.h"

namespace app {

using Profile = FamilyTest;

// Leaves the file on disk and returns its bytes as well: one test decodes the bytes, another needs
// the file in the album. PNG loses nothing, so the colours can be compared exactly.
static std::string twoColours(const std::string& file, int w, int h) {  // red, and its last column blue
  SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, w, h, 32, SDL_PIXELFORMAT_RGBA32);
  const SDL_Rect last{w - 1, 0, 1, h};
  SDL_FillRect(picture, nullptr, SDL_MapRGB(picture->format, 255, 0, 0));
  SDL_FillRect(picture, &last, SDL_MapRGB(picture->format, 0, 0, 255));
  IMG_SavePNG(picture, file.c_str());
  SDL_FreeSurface(picture);
  std::string content;
  Files::read(file, content);
  return content;
}

TEST_F(Profile, ASmallPhotoIsNotReadPastItsEdge) {
  const std::optional<HeadPhoto> photo = HeadPhoto::From(twoColours(folder.path + "/small.png", 3, 3));
  ASSERT_TRUE(photo);
  EXPECT_EQ(photo->rgba.substr(0, 4), std::string("\xff\0\0\xff", 4));
  // The last pixel must be pure blue, the colour of the last source column, with nothing mixed in
  // from beyond it or from the red beside it.
  EXPECT_EQ(photo->rgba.substr(photo->rgba.size() - 4), std::string("\0\0\xff\xff", 4));
  EXPECT_EQ(HeadPhoto::From(photo->Png())->rgba, photo->rgba);
  EXPECT_FALSE(HeadPhoto::From("no picture"));
}

// A wide JPEG: white at its ends, red above blue between them. It notes how the telephone was held.
static std::string fromTelephone(char orientation) {
  SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, 128, 64, 32, SDL_PIXELFORMAT_RGBA32);
  const SDL_Rect above{32, 0, 64, 32}, below{32, 32, 64, 32};
  SDL_FillRect(picture, nullptr, SDL_MapRGB(picture->format, 255, 255, 255));
  SDL_FillRect(picture, &above, SDL_MapRGB(picture->format, 255, 0, 0));
  SDL_FillRect(picture, &below, SDL_MapRGB(picture->format, 0, 0, 255));
  std::string file(100'000, '\0');
  SDL_RWops* to = SDL_RWFromMem(file.data(), int(file.size()));
  // The false keeps the stream open, so that SDL_RWtell can still give the length to which the
  // buffer is cut.
  IMG_SaveJPG_RW(picture, to, false, 95);
  file.resize(size_t(SDL_RWtell(to)));
  SDL_RWclose(to);
  SDL_FreeSurface(picture);
  using namespace std::string_literals;
  const std::string note = "Exif\0\0II*\0\x08\0\0\0\x01\0\x12\x01\x03\0\x01\0\0\0"s + orientation + "\0\0\0\0\0\0\0"s;
  // The note goes in behind the two bytes that open a JPEG. Its length counts the two length bytes
  // too: 32 + 2 = 34, which fits the low byte.
  return file.insert(2, "\xff\xe1\0"s + char(note.size() + 2) + note);
}

TEST_F(Profile, APickedPhotoStandsUprightAndIsNotSqueezed) {
  const std::pair<char, const char*> cases[] = {// what is seen at the left, the top, the right and the bottom
                                                {1, "-r-b"},
                                                {3, "-b-r"},
                                                {6, "b-r-"},
                                                {8, "r-b-"}};
  for (const auto& [orientation, seen] : cases) {
    const std::optional<HeadPhoto> photo = HeadPhoto::From(PickedPhoto::From(fromTelephone(orientation)));
    ASSERT_TRUE(photo);
    constexpr int last = HeadPhoto::side - 1, middle = last / 2;
    // In the order of the letters in seen, each four pixels inside its edge. A '-' stands for an
    // edge where red meets blue at the middle, so no one colour can be expected there.
    const std::pair<int, int> edges[] = {{4, middle}, {middle, 4}, {last - 4, middle}, {middle, last - 4}};
    for (size_t i = 0; i < std::size(edges); ++i) {
      const auto& [x, y] = edges[i];
      const auto* pixel = reinterpret_cast<const uint8_t*>(&photo->rgba[size_t(y * HeadPhoto::side + x) * 4]);
      // JPEG shifts colours a little, hence limits instead of equality. White passes neither test
      // and gives '?'.
      const char colour = pixel[0] > 200 && pixel[2] < 60 ? 'r' : pixel[2] > 200 && pixel[0] < 60 ? 'b' : '?';
      if (seen[i] == '-') continue;
      EXPECT_EQ(colour, seen[i]) << int(orientation) << " at edge " << i;
    }
  }
}

TEST_F(Profile, IsEditedByTouchAndKeyboardAndShowsOnTheMap) {
  DateTime::SetNow(DateTime::Of(2026, 2, 10, 12));
  ASSERT_TRUE(StartToMap());
  Files::makeFolder(PlatformCallBack::AlbumFolder());
  twoColours(PlatformCallBack::AlbumFolder() + "/child.png", 512, 300);
  ASSERT_TRUE(Tap("personCenterBtn") && Play("see btnEditInfo 2"));
  ASSERT_TRUE(Tap("btnEditInfo btnEditPhoto female nameInputField"));
  for (int i = 0; i < 3; ++i) player().press(Key::Backspace);
  ASSERT_TRUE(Play("tap btnSave; see 名称不能为空哦 1; wait 0.5"));
  ASSERT_TRUE(Tap("btn_confirm nameInputField"));
  // The emoji, the scissors, the private-use and the unassigned character must all be dropped; the
  // account later holds the twelve others.
  Input::typed("一😀二✂三\uE000四\u0378");
  Input::typed("五六7八九十一二");
  Node& line = *player().see("nameInputField/text");
  EXPECT_LE(line.get<Text>().extent().x, line.size.x + 20) << "with the caret";
  ASSERT_TRUE(Tap("btnBirth"));
  ASSERT_TRUE(Play("wait 0.3; drag rows/row5 rows/row3"));  // the last wheel, by two days
  ASSERT_TRUE(Tap("3月"));
  ASSERT_TRUE(Tap("2021年 btnComplete"));
  EXPECT_EQ(TextOf("birthText"), "2021年3月");
  // On 10 February 2026 a child born on 3 March 2021 is still 4. The page cuts the name to six
  // characters, while the account must hold all twelve.
  ASSERT_TRUE(Play("tap btnSave; see 保存成功 3; key back; wait 0.3; see 一二三四五六…; see female; see 4岁"));

  ASSERT_TRUE(StartToMap());
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  EXPECT_EQ(user.nickname + " " + user.gender + " " + user.birthday, "一二三四五六7八九十一二 F 2021-3-3");
  ASSERT_TRUE(Play("see 一二三四五六…; gone nobody 2"));
  EXPECT_EQ(player().see("head/disc/face")->get<Picture>().image, user.headImage);
  EXPECT_TRUE(user.headImage.ends_with(".jpg")) << user.headImage;
}

TEST_F(Profile, IsEditedByRemoteAndKeepsWhatCouldNotBeSaved) {
  DateTime::SetNow(DateTime::Of(2026, 2, 10, 12));
  ASSERT_TRUE(Play("panel EditInfo; wait 0.5; key ok; gone 小朋友 2; wait 0.3"));
  std::string names;
  Files::read("assets/columns/names.json", names);
  const std::string drawn = TextOf("nameInputField/text");
  EXPECT_NE(toJson(jsonOf(names)["M"]).find(drawn), std::string::npos) << drawn << " is no boy's name";
  // The steps overshoot: the wheels must stop at the fixed today, 2026-2-10.
  ASSERT_TRUE(Play("key down 2; key ok; wait 1; key down 9; key right; key down 5; key right; key down 30"));
  ASSERT_TRUE(Play("key right; key ok; wait 0.3; see 2026年2月; key down"));  // nobody is born tomorrow

  // The first save fails. The later one succeeds with nothing entered again, so the drawn name and
  // the date must have stayed on the page.
  ASSERT_TRUE(Play("service error; key ok; see 保存失败，请重新尝试。 5; wait 0.6; service start; key ok; wait 0.6"));
  ASSERT_TRUE(Play("key ok; see 保存成功 5"));
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  EXPECT_EQ(user.nickname + " " + user.gender + " " + user.birthday, drawn + " M 2026-2-10");
  EXPECT_EQ(user.headImage, "QB_prop_head1");
}

TEST_F(Profile, WallsShowWhatWasEarned) {
  ASSERT_TRUE(robot.signIn());
  const PrizeJsonMgr prizes;
  const auto idOf = [&](const char* type, size_t index) { return prizes.GetId(type, prizes.GetAllPath(type)[index]); };
  const int medal = idOf("medal", 1), achievement = idOf("achievement", 2), gift = idOf("gift", 0);
  // Names one owned prize of each kind, so each wall must count 1.
  service.answer("qembo/user/update-owned", R"({"userId":")" + ID::usrId + R"(","medalId":")" + std::to_string(medal) +
                                                R"(","achieveId":")" + std::to_string(achievement) + R"(","giftId":")" +
                                                std::to_string(gift) + "\"}");
  ASSERT_TRUE(StartToMap());
  ASSERT_TRUE(Tap("personCenterBtn"));
  for (const auto& [tab, id] :
       {std::pair{"btnMadalHall", medal}, {"btnAchievement", achievement}, {"btnReward", gift}}) {
    ASSERT_TRUE(Tap(tab));
    ASSERT_TRUE(Play("see \"已经得到 1 /\" 2"));
    EXPECT_EQ(player().see("earned")->parent()->child("nameText").get<Text>().text, prizes.GetNameById(id));
  }
  const int wrapped = idOf("gift", 1);
  // A gift not yet earned only shows how to get it, and that text goes by itself; the earned one
  // below opens GiftPop.
  ASSERT_TRUE(Tap(prizes.GetNameById(wrapped)));
  EXPECT_EQ(TextOf("conditionText"), prizes.GetIntroById(wrapped));
  ASSERT_TRUE(Play("gone conditionText 2.5"));
  ASSERT_TRUE(Tap(prizes.GetNameById(gift)));
  EXPECT_TRUE(IsOnTop(UIPanelType::GiftPop));
}

}  // namespace app
