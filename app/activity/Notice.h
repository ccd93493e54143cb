// One line of notices that pass from right to left. They are copies of "line" in its child "window".
#pragma once
#include <deque>

#include "engine/node.h"

namespace app {
using namespace eng;

struct NoticeConfig {
  float spaceX = 100, speed = 90;  // between two texts; a second
  std::deque<std::string> noticeContentQueue;
  bool isLoopShow = true;
  void AddContent(const std::vector<std::string>& texts) {
    noticeContentQueue.insert(noticeContentQueue.end(), texts.begin(), texts.end());
  }
};

class Notice : public Component {
 public:
  void Init(NoticeConfig config) { noticeConfig = std::move(config); }
  void AddContent(const std::string& text) { noticeConfig.noticeContentQueue.push_back(text); }
  void ShowNotice();  // it hides itself when the last text has passed
  void HideNotice();
  void update() override;

 private:
  void StartNext();
  NoticeConfig noticeConfig;
  std::deque<Ref<Node>> passing;  // from the left
};

}  // namespace app
