/*
 * Runs the picture and sound loaders against a small site that the fixture provides, and checks
 * both what arrives and how often the site was asked. Loads turns a series of requests into a
 * string of arrivals, with '-' for a failure. Reading site.Asked also empties its record, so each
 * count covers only what came since the last reading.
 */
#include "app/baselib/QBResMgr.h"
#include "app/baselib/QBSave.h"
#include "app/baselib/QBSoundMgr.h"
#include "app/baselib/site_test.h"

namespace app {
namespace {

struct LibraryLoaders : SiteTest {
  static std::string Shipped(const std::string& name) {
    std::string file;
    EXPECT_TRUE(Files::read(Files::shipped("build/content") + "/" + name, file));
    return file;
  }
  std::string Loads(QBTextureLoader& loader, const std::string& letters) {  // in the order of their arrival
    std::string came;
    for (const char letter : letters)
      loader.Load(site.url + "/" + letter,
                  [&](QBTexturePtr got, const std::string& uri) { came += got ? uri.back() : '-'; });
    EXPECT_TRUE(player->until(20, [&] { return came.size() == letters.size(); }));
    // Background work has to end before the caller looks at stored files or asks for the same
    // picture again.
    Worker::wait();
    return came;
  }
};

TEST_F(LibraryLoaders, TheNewestPictureComesFirstAndIsFetchedOnce) {
  for (const char* path : {"/a", "/b", "/c"}) site.Serve(path, {Shipped("img/prop/QB_prop_head1.webp")});
  site.Serve("/x", {"<html>sorry</html>"});
  QBTextureLoader& loader = QBResMgr::Instance()->CreateTextureLoader("own");
  // The first request is under way when the others come, and each of these goes in front of those
  // that wait: x, which is no picture, then c, then b.
  EXPECT_EQ(Loads(loader, "abcx"), "a-cb");
  site.Asked();

  loader.cache = true;
  // The second request is answered without the site, hence one fetch for two arrivals.
  EXPECT_EQ(Loads(loader, "aa"), "aa");
  EXPECT_EQ(site.Asked().size(), 1u);
  // Forgets the picture held in memory, so that the next "a" has to come from the site and be
  // saved.
  loader.Clear();
  loader.cache = false;
  loader.save = true;
  EXPECT_EQ(Loads(loader, "ax"), "a-");
  EXPECT_EQ(site.Asked().size(), 2u);
  // What does not decode as a picture is not kept as a file.
  EXPECT_FALSE(Files::exists(QBSave::Instance()->TexturePath(site.url + "/x")));
  EXPECT_EQ(Loads(loader, "a"), "a");
  EXPECT_EQ(site.Asked().size(), 0u);

  // A stored file that no longer decodes is no dead end: the picture is fetched once more.
  Files::write(QBSave::Instance()->TexturePath(site.url + "/a"), "damaged");
  EXPECT_EQ(Loads(loader, "a"), "a");
  EXPECT_EQ(site.Asked().size(), 1u);
}

TEST_F(LibraryLoaders, ASoundOutlivesItsBundleAndEndsOnce) {
  site.Serve("/s.ab", {bundleOf({{"pop.ogg", Shipped("builtin/sound/EffectPop.ogg")}})});
  QBSoundMgr& sounds = *QBSoundMgr::Instance();
  int ends = 0, steps = 0;
  sounds.OnSoundPlayComplete.add([&](std::string name) { ends += name == "pop"; });
  sounds.OnSoundPlayProgress.add([&](std::string, double) { ++steps; });
  // A name that was not registered must never reach its callback.
  sounds.Load("unknown", [] { ADD_FAILURE(); });
  sounds.RegisteSound("pop", "ab://" + site.url + "/s.ab");
  sounds.Play("pop");
  player->run(4);
  EXPECT_EQ(ends, 1);
  EXPECT_GT(steps, 1);
  EXPECT_TRUE(QBSave::Instance()->ExistAB(site.url + "/s.ab"));
  QBSave::Instance()->ClearAB();
  EXPECT_TRUE(player->until(10, [&] { return !QBSave::Instance()->ExistAB(site.url + "/s.ab"); }));
  // Played with true, the sound reports no end within the 4 seconds, so the count stays at 1.
  sounds.Play("pop", true);
  player->run(4);
  EXPECT_EQ(ends, 1);
}

}  // namespace
}  // namespace app
