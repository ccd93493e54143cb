/*
 * Measures how many pixels the store and the painter keep while real frames are drawn on a hidden
 * screen. Files are made on the spot, held under ids and shown by nodes of `world`; since unseen
 * pixels are dropped and expected ones decoded between frames, the tests draw before they count.
 * Hiding a node or ending a hold is what makes its pixels dispensable.
 */
#include "engine/pictures.h"

#include <gtest/gtest.h>
#include <webp/encode.h>

#include "engine/draw.h"
#include "engine/screen.h"
#include "engine/ui.h"
#include "engine/worker.h"
#include "engine/world.h"

namespace eng {
namespace {

class KeptPixels : public testing::Test {
 protected:
  static constexpr int side = 1000;
  static constexpr size_t oneBytes = side * side * 4, many = 12;
  // 48,000,000 bytes must be well above the limit, or the upper bounds checked below would hold
  // even if nothing were ever dropped.
  static_assert(many * oneBytes > StoredPicture::mostUnseenBytes * 3 / 2);

  KeptPixels() { Screen::openHidden(); }
  // Runs before the members go, so workers are finished while the world and the holds still exist.
  ~KeptPixels() override { Worker::finish(); }

  static std::shared_ptr<const std::string> greyFile(int w, int h) {
    const std::vector<uint8_t> grey(size_t(w) * size_t(h) * 3, 100);
    uint8_t* bytes = nullptr;
    // Lossless, so that the grey read back from the screen can be compared with exactly 100.
    const size_t size = WebPEncodeLosslessRGB(grey.data(), w, h, w * 3, &bytes);
    const auto file = std::make_shared<const std::string>(reinterpret_cast<char*>(bytes), size);
    WebPFree(bytes);
    return file;
  }
  void holdMany() {
    const auto file = greyFile(side, side);
    for (size_t i = 0; i < many; ++i) held.emplace_back(std::to_string(i), file, PictureInfo{side, side});
  }
  Picture& show(const std::string& id) {
    Picture& picture = world.canvas().add(new Node(id)).add<Picture>();
    picture.image = id;
    picture.nativeSize();
    return picture;
  }
  static bool isDecoded(const std::string& id) { return !StoredPicture::find(id)->textures.empty(); }
  static int greyInTheMiddle() { return Painter::read({640, 360, 1, 1}).rgba[0]; }

  World world;
  std::vector<PictureHold> held;
};

TEST_F(KeptPixels, AreAllThatShowAndOfTheOthersThoseSeenLast) {
  holdMany();
  for (const PictureHold& picture : held) show(picture.id());
  Screen::draw(world);
  EXPECT_GE(StoredPicture::decodedBytes(), many * oneBytes);

  // Hidden one by one with a frame between, so each was last seen at a different time and "0" is
  // the oldest.
  for (const PictureHold& picture : held) {
    world.canvas().child(picture.id()).setActive(false);
    Screen::draw(world);
  }
  EXPECT_LE(StoredPicture::decodedBytes(), StoredPicture::mostUnseenBytes);
  EXPECT_TRUE(isDecoded(held.back().id()));
  ASSERT_FALSE(isDecoded("0"));

  world.canvas().child("0").setActive(true);
  Screen::draw(world);
  EXPECT_EQ(greyInTheMiddle(), 100);
}

TEST_F(KeptPixels, GoWithTheirSceneThoughThePictureIsShared) {
  const PictureHold shared("sky", greyFile(64, 64), {64, 64});
  Node& node = show("sky").node();
  // A second hold on the same id, without a file, as a scene has it that uses a shared picture.
  held.emplace_back("sky", nullptr, PictureInfo());
  Screen::draw(world);
  node.setActive(false);
  Screen::draw(world);
  EXPECT_TRUE(isDecoded("sky"));
  // `shared` still holds the picture, and it would fit into the limit; that one holder left is
  // enough to drop its pixels.
  held.clear();
  Screen::draw(world);
  EXPECT_FALSE(isDecoded("sky"));
}

TEST_F(KeptPixels, AreDecodedAheadOnlyAsFarAsThereIsRoom) {
  holdMany();
  std::vector<StoredPicture::Wish> wishes;
  // An empty size asks for all pixels, so room is reckoned from the file's header: 4,000,000 bytes
  // each.
  for (const PictureHold& picture : held) wishes.push_back({picture.id(), {}});
  StoredPicture::expect(wishes);
  EXPECT_EQ(Worker::running(), 0) << "the first frame comes first";
  Screen::draw(world);
  Worker::wait();
  EXPECT_GE(StoredPicture::decodedBytes(), 2 * oneBytes);
  EXPECT_LE(StoredPicture::decodedBytes(), StoredPicture::mostUnseenBytes);
  // Wishes are served in order, so the first is among those decoded.
  EXPECT_TRUE(StoredPicture::find("0")->prefetch());
}

TEST_F(KeptPixels, OfLayersGoWhenNothingNeedsThem) {
  Node& frame = world.canvas().add(new Node("frame"));
  frame.size = {100, 100};
  frame.add<Mask>().inverted = true;
  frame.add(new Node("inner"));
  Screen::draw(world);
  EXPECT_EQ(Painter::layers(), 2u);
  frame.setActive(false);
  for (int frames = 0; frames < 100; ++frames) {
    Screen::redraw();
    Screen::draw(world);
  }
  EXPECT_EQ(Painter::layers(), 0u);
}

TEST_F(KeptPixels, OfSceneryAreAsManyAsShow) {
  // The file's full 1920 x 150 would take 1,152,000 bytes; in the size shown it takes 512,000.
  constexpr size_t asShown = 1280 * 100 * 4;
  held.emplace_back("hills", greyFile(1920, 150), PictureInfo{1280, 100});
  show("hills");
  Screen::draw(world);
  EXPECT_EQ(StoredPicture::decodedBytes(), asShown);

  Picture& larger = show("hills");
  larger.covers = true;
  larger.node().size = {1280, 200};
  // Two frames to settle on pixels that serve both sizes; the third must find nothing left to do.
  for (int frame = 0; frame < 2; ++frame) Screen::draw(world);
  EXPECT_FALSE(Screen::draw(world)) << "shown in two sizes, it is decoded anew in each frame";
  EXPECT_EQ(greyInTheMiddle(), 100);
}

}  // namespace
}  // namespace eng
