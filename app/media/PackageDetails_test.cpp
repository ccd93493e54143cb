// What PageManager makes of columns and packages that operators have written.
#include "app/media/viewer_test.h"

namespace app {
namespace {

class PackageDetails : public ViewerTest {
 protected:
  // The entries are uneven on purpose: empty objects, a column without a code, pictures out of
  // order and an album without a package.
  PackageDetails()
      : ViewerTest({{"QB_Extra_Lesson",
                     R"([{"type": "column", "objectCode": "QB_Extra_Book"}, {"type": "viewpage", "name": "x"},
                                            {}, {}, {}, {"type": "column"}, {"type": "column"}])"},
                    {"QB_Extra_Book", R"([{"type": "contentpkg", "objectCode": "CP_friends", "text": {"is_free": "1"},
          "imageUrl": {"img0": "0", "img10": "10", "img2": "", "img1": "1"}, "extra": {"content_tag": "x", "live_time": "2030/5/4 10:00:00"}},
        {"type": "album", "name": "no package"}])"}}) {}

  // Turns a call that answers later into a plain value. The callback shares ownership of the place
  // for the answer, so one that comes after the wait has ended still writes to live memory.
  // Without an answer the test is marked as failed and goes on with an empty T.
  template <class T> T Got(const std::function<void(Handler<const T&>)>& ask) {
    const auto got = std::make_shared<std::optional<T>>();
    ask([got](const T& answer) { *got = answer; });
    EXPECT_TRUE(Comes([&] { return got->has_value(); }));
    return got->value_or(T());
  }
};

TEST_F(PackageDetails, AreReadFromTheColumns) {
  const auto menus = Got<PageManager::ExtraMenus>([](auto then) { QB::Page->GetExtraLessonMenu(ID::usrId, then); });
  // Seven entries are written and five menus come out. This has to be an ASSERT, as the next line
  // reads by index.
  ASSERT_EQ(menus.size(), 5u);
  EXPECT_EQ(menus[0].subType + "," + menus[1].name, "book,");

  const auto list =
      Got<PageManager::ExtraPackages>([](auto then) { QB::Page->GetExtraPkgList(ID::usrId, "QB_Extra_Book", then); });
  ASSERT_EQ(list.size(), 2u);
  // Of four pictures two remain: img0 and the empty img2 are left out, and img1 comes before img10
  // although it is written after it.
  EXPECT_EQ(list[0].reviewImages, (std::vector{server.url() + "img/1", server.url() + "img/10"}));
  EXPECT_TRUE(list[0].isFree && list[0].flagType == ShowFlagType::Unknown && list[0].liveTime == DateTime());
  // The album keeps its place in the list, but its own name is not taken over.
  EXPECT_EQ(list[1].name, "");

  const auto package =
      Got<QEMBOExtraPkgDetail>([](auto then) { QB::Page->GetExtraPkgDetail(ID::usrId, "CP_friends", then); });
  EXPECT_EQ(package.reviewImages, list[0].reviewImages);
  std::vector<std::pair<QEMBOPkgFreeType, int>> rules;
  for (const QEMBOExtraLessonDetail& episode : package.contentList)
    rules.emplace_back(episode.freeType, episode.freeDuration);
  using enum QEMBOPkgFreeType;
  // In the order of the episodes: free without limit, free for a duration of 12, not free. Only
  // the middle one has a duration.
  EXPECT_EQ(rules, (decltype(rules){{Forever, 0}, {Duration, 12}, {None, 0}}));
}

// The order of the calls matters. A count shared by all users would give b a 2, and one kept for
// each package would give the last call a 1.
TEST_F(PackageDetails, ViewsAreCountedForEachUser) {
  EXPECT_EQ(QB::Page->EnterPkgItem("a", "p", "c"), 1);
  EXPECT_EQ(QB::Page->EnterPkgItem("b", "p", "c"), 1);
  EXPECT_EQ(QB::Page->EnterPkgItem("a", "another", "c"), 2);
}

}  // namespace
}  // namespace app
