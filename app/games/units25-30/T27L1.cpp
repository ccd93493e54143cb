// The launch code shows for a moment. Typed from memory, it starts the rocket.
#include "app/gameshell/StepGame.h"

namespace app {

struct GamePrimaryT27L1 : StepGame {
  static constexpr int boards = 5;
  static constexpr float consoleAway = -700, consoleShown = -164;
  static constexpr float boardPlaces[2][boards] = {{-186, -62, 62, 186, 0}, {-245, -120, 2, 130, 255}};

  Ref<Node> bg_spine, caozuotai, qingchu, shuzibanKuang;
  FIELDS(StepGame, bg_spine, caozuotai, qingchu, shuzibanKuang)

  std::vector<int> progressAnswer, progressAnswerPost;  // the code, and what is typed of it

  GamePrimaryT27L1() { showsHow = false; }  // a hand over the keys would be taken for the code

  Node& Board(size_t place) const { return Numbered("shuziban", int(place) + 1); }

  Routine PlayLayer(int round) override {
    while (true) {
      co_await ShowCode(round);
      co_await Type();
      shuzibanKuang->setActive(false);
      chosen = bg_spine;  // the mark stands beside it
      if (progressAnswerPost == progressAnswer) break;
      ShowWhatWasRight();
      co_await Wrong(1.6);  // long enough to read the code
      if (IsPk()) co_return;
      co_await LeaveConsole(0.6);
    }
    LeaveConsole(1);
    co_await Won(0, 1, 3);
    Say("T27L1HuojianShengkong");
    bg_spine->child("flame").setActive(true);
    co_await bg_spine->anim().play("fashe");
  }

  Routine ShowWhatWasRight() override {
    for (size_t i = 0; i < progressAnswer.size(); ++i) {
      SetTopNumber(i, progressAnswer[i]).alpha = 1;
      if (progressAnswer[i] != progressAnswerPost[i]) tween(Board(i).child("number"), 0.2).scaleTo(1.4f).yoyo(4);
    }
    co_return;
  }

  Routine LeaveConsole(double time) {
    Say("T27L1CaozuotaiTuichang");
    co_await tween(caozuotai, time).yTo(consoleAway);
  }

  Routine ShowCode(int round) {
    const double numberOutTime = round == 2 ? 2.5 : 4;
    bg_spine->anim().reset();
    bg_spine->child("flame").setActive(false);
    progressAnswer = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
    SwapFirst(boards, progressAnswer);
    progressAnswer.resize(round < 3 ? boards - 1 : boards);
    ReleaseKeys();
    node("keys").alpha = 0.45f;  // for now there is only something to look at
    for (size_t i = 0; i < boards; ++i) {
      Board(i).setActive(i < progressAnswer.size());
      Board(i).position.x = boardPlaces[round == 3][i];
      if (Board(i).active()) SetTopNumber(i, progressAnswer[i]).alpha = 1;
    }
    Ask("看好数字，再按出来！", introduction());
    Say("T27L1CaozuotaiJinchang");
    tween(caozuotai, 1).yTo(consoleShown);
    co_await seconds(numberOutTime);
  }

  Node& SetTopNumber(size_t place, int digit) {
    Node& number = Board(place).child("number");
    Tween::stopAll(number);
    number.scale = {1, 1, 1};
    number.get<Text>().text = std::to_string(digit);
    return number;
  }
  void FadeNumbers(double time) {
    for (size_t i = 0; i < boards; ++i) {
      Tween::stopAll(Board(i));
      tween(Board(i).child("number"), time).fadeTo(0);
    }
  }
  void ReleaseKeys() {
    progressAnswerPost.clear();
    for (int digit = 0; digit <= 9; ++digit) Numbered("shuzi", digit).child("B").setActive(false);
  }

  Routine Type() {
    choices.keepsOrder = true;  // a quick child types on
    Ask("刚才是哪几个数字？按出来！", introduction(2));
    Input::focus = {};         // a remote begins anew after each try
    SetChoices(node("keys"));  // who knows the code may type while it fades
    FadeNumbers(0.5);
    co_await seconds(0.5);
    tween(node("keys"), 0.2).fadeTo(1);
    shuzibanKuang->setActive(true);
    while (progressAnswerPost.size() < progressAnswer.size()) {
      shuzibanKuang->position = Board(progressAnswerPost.size()).position;
      const auto [typed, next] = std::ranges::mismatch(progressAnswerPost, progressAnswer);
      right = typed == progressAnswerPost.end() ? Ref(Numbered("shuzi", *next)) : qingchu;
      co_await Pick();
      if (chosen == qingchu) {
        ReleaseKeys();
        FadeNumbers(0.2);
      } else if (!chosen->child("B").active()) {
        const int digit = chosen->name().back() - '0';
        chosen->child("B").setActive(true);
        tween(SetTopNumber(progressAnswerPost.size(), digit), 0.5).fadeTo(1);
        progressAnswerPost.push_back(digit);
      }
    }
  }
};
COMPONENT(GamePrimaryT27L1)

}  // namespace app
