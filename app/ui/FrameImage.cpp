/*
 * Plays a sheet of cells by sliding it behind a masked window. wake() builds the window, update()
 * counts time and picks the next cell, and ShowCell() moves the sheet.
 */
#include "app/ui/FrameImage.h"

#include "engine/clock.h"

namespace app {

// The node becomes a window as large as one cell; the sheet moves behind it.
void FrameImage::wake() {
  if (!node().find("sheet")) {
    Picture& own = node().get<Picture>();
    node().add<Mask>();
    node().add("sheet").add<Picture>().image = own.image;
    own.image.clear();
  }
  SetFrameData(row, column, interval);
}
void FrameImage::ShowCell(int atLine, int atPlace) {
  line = atLine;
  place = atPlace;
  Node& sheet = node("sheet");
  sheet.size = node().size * Vec{float(column), float(row), 1};
  sheet.position = node().size * Vec{float(column - 1) / 2 - float(place), float(line) - float(row - 1) / 2, 0};
}
void FrameImage::SetSize(float w, float h) {
  node().size = {w, h};
  ShowCell(line, place);
}
void FrameImage::SetFrameData(int rows, int columns, float seconds) {
  row = rows;
  column = columns;
  interval = seconds;
  currentFrame = 0;
  ShowCell(row - 1, 0);
}
void FrameImage::SetCurrentFrame(int frame, bool isPlay) {
  currentFrame = frame;
  isPlaying = isPlay;
}
void FrameImage::Play() {
  if (!isPlaying) SetFrameData(row, column, interval);
  isPlaying = true;
}
void FrameImage::Stop() {
  isPlaying = false;
  SetFrameData(row, column, interval);
}
void FrameImage::update() {
  if (row * column < 2 || !isPlaying || (frameTimer += Time::delta) < interval) return;
  // Time left over is dropped, so a slow frame moves on by one cell only.
  frameTimer = 0;
  currentFrame = (currentFrame + 1) % (row * column);
  ShowCell(currentFrame / column, currentFrame % column);
  SwitchStart(currentFrame);
}

COMPONENT(FrameImage)

}  // namespace app
