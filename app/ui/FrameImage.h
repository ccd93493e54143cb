// A moving picture: the cells of a sheet, shown one after the other. The sheet is the node's own picture.
#pragma once
#include "engine/ui.h"

namespace app {
using namespace eng;

class FrameImage : public Component {
 public:
  int row = 1, column = 1;  // of the sheet
  float interval = 0.1f;
  FIELDS(Component, row, column, interval)
  Handler<int> SwitchStart;  // the number of the cell that shows now
  void SetFrameData(int row, int column, float interval = 0.1f);
  void Play();
  void Stop();
  void SetSize(float w, float h);
  void wake() override;
  void update() override;

  // ---- for others: nothing in the app calls these ----
  void SetCurrentFrame(int currentFrame, bool isPlay = false);  // shows with the next step

 private:
  void ShowCell(int atLine, int atPlace);
  int currentFrame = 0;
  int line = 0, place = 0;  // of the cell that shows
  double frameTimer = 0;
  bool isPlaying = false;
};

}  // namespace app
