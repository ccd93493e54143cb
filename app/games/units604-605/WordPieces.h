// The pieces of the word game: tiles, the stock, buttons that cool down, fireworks.
#pragma once
#include "app/games/units604-605/WordRules.h"
#include "app/gameshell/RecycleGoPool.h"
#include "engine/input.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {

class ITipsableT604L5 : public RecycleGo {  // what a hint can mark
 public:
  virtual std::string GetContent() const = 0;
  void ShowTips();
  void HideTips();

 protected:
  virtual Node& Face() = 0;

 private:
  Tween glowing;
  Color unmarked;
};

class WordsT604L5 : public ITipsableT604L5 {
 public:
  bool isHor = true;
  FIELDS(ITipsableT604L5, isHor)
  int groupIndex = 0;
  CreatePos createPos;

  void ShowContent(const std::string& half);
  std::string GetContent() const override { return content; }
  void SetInterable(bool active, bool isToAnswer = false);
  bool isFree() const { return node().get<Button>().enabled(); }
  void SetColor(Color colour) { node().get<Picture>().tint = colour; }
  Color GetColor() const { return node().get<Picture>().tint; }
  void AddClickAction(Handler<> action, bool isClearPre);
  void OnRecycle() override;

 private:
  Node& Face() override { return node(); }
  std::string content;
};

class WordsCacheT604L5 : public ITipsableT604L5 {
 public:
  void Init(Handler<std::string> take);
  void AddCacheWords(const std::string& half) { cacheWords.push_back(half); }
  void RandomCacheWords();
  void ShowCache(bool isChange);  // isChange: the next half will lie on the other side
  std::string GetContent() const override { return cacheWords.empty() ? "" : cacheWords.back(); }
  void OnClick();
  void Clear();

 private:
  Node& Face() override { return node(isShownLeft ? "Left" : "Right"); }
  Handler<std::string> taken;
  std::vector<std::string> cacheWords;  // the last is on top
  bool isLeft = true, isShownLeft = true;
};

// Where the arrow keys lead from there: down, up, left, right.
std::vector<Ref<Node>> GetRoundSelectList(Node& select);

class CDBtnT604L5 : public Component {
 public:
  std::string cdSprite;
  Ref<Text> cdText;
  Ref<Node> tips;
  FIELDS(Component, cdSprite, cdText, tips)
  float cd = 0;
  bool isCD = true;

  void InitBtn(float seconds);
  void StartCountDown(bool isReset, float startTime = 0);
  void PauseCountDown() { isStart = false; }
  void update() override;

 private:
  void SetCooling(bool cools);
  std::string oriSprite;
  float addTime = 0;
  bool isStart = false;
};

class YanHuaT604L5 : public Component {
 public:
  float intervalTime = 6;
  Ref<Node> ps;
  FIELDS(Component, intervalTime, ps)
  void SetPlayState(bool isPlay);
  void update() override;

 private:
  float addTime = 0;
};

}  // namespace app
