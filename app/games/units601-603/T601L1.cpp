// The miner without an end: each level adds to the target, the score runs on, and the first level missed is the last.
#include "app/games/common/Mine.h"
#include "app/indie/IndieGame.h"

namespace app {

class GamePrimaryT601L1 : public IndieGame {
 public:
  Ref<Mine> mine;
  Ref<Text> gameLevelText;
  FIELDS(IndieGame, mine, gameLevelText)

  void OnGameLayerChange(int gameLayer) override {  // the index of a level, from 0
    ClearLayer();
    gameIndex = gameLayer;
    GameStart();
  }
  void GameContinue(bool success) { OnGameLayerChange(success ? gameIndex + 1 : 0); }
  void GameOver(bool isSuccess) override {  // the record leaves at once, and is shown when the mine has been seen
    constexpr double seen = 3;              // seconds
    isPass = isSuccess;
    untilReport = seen;
    SendScoreInner(!isSuccess, isSuccess, !isSuccess);
    if (isSuccess) after(seen, [this] { GameContinue(true); });
  }
  void KeepRun() override { SendScoreInner(false, true, true); }

 private:
  // Here a row's target is what it adds to those before.
  static constexpr Mine::Level levels[] = {{1500, 40, {4, 6}, {3, 4}, {1, 2}}, {2500, 40, {4, 5}, {5, 6}, {2, 3}},
                                           {3500, 60, {3, 5}, {5, 6}, {4, 5}}, {4500, 62, {3, 5}, {4, 7}, {4, 5}},
                                           {5500, 64, {3, 5}, {4, 7}, {4, 5}}, {6500, 66, {4, 7}, {4, 7}, {4, 5}},
                                           {7000, 68, {4, 7}, {4, 7}, {4, 6}}, {8000, 70, {5, 8}, {5, 7}, {6, 7}},
                                           {9000, 72, {6, 8}, {5, 7}, {7, 8}}, {10000, 74, {6, 8}, {6, 7}, {7, 8}}};
  static constexpr int rows = int(std::size(levels)), startLevel = 5;  // the rows from this one on repeat

  void InitGame() override {
    resultType = ChuangGuan;
    countsFeedback = false;
    ConstReplayQuestionTime = 0;
    mine->arrives = [this](T31L4Item& item) {
      if (item.type == "redPacket") item.score = Random::pick(redpackets);
    };
  }

  int GetCurLevelIndex() const { return gameIndex < rows ? gameIndex : startLevel + gameIndex % (rows - startLevel); }

  void GameStart() override { PlayLevel(); }

  Routine PlayLevel() {
    CloseCtrl();
    title->setActive(false);
    gameContent->setActive(true);
    Mine::Level level = levels[GetCurLevelIndex()];
    levelTarScores = level.target += gameIndex == 0 ? 0 : levelTarScores;
    if (gameIndex == 0) mine->SetScore(0);
    gameLevelText->text = "第" + std::to_string(gameIndex + 1) + "关";
    mine->SetLevel(level, gameIndex + 1);
    Ask("钩子对准宝贝，就点一下！", "PrimaryIntroduceT31L4");
    stroke = {{260, 50}};
    showsHow = gameIndex == 0;
    co_await seconds(Mine::introduction);
    mine->StartControl(GetCurLevelIndex(), [this] { Decide(mine->HasReachedTarget()); });
    OpenCtrl();
    BeginShowing();  // beside the clock: it waits for nobody where all are ranked
    co_await UntilDecided(Routine());

    EndQuestion();
    mine->StopGame(isPass);
    ++(isPass ? currectCount : errorCount);
    if (isPass) ShowMark(true);
    GameOver(isPass);
  }

  void SendScoreInner(bool gameOver, bool isSuccess, bool isRanked) {
    constexpr int goodFromLevel = 6;
    const IndieScoreInfo::Shared record = NewRecord(gameOver, true);
    record->score = score;  // what the record before was worth
    record->totalScore = mine->Score();
    record->level = GetLevel();
    record->passLevel = gameIndex + isSuccess;
    record->resultLevel = GetLevel() >= goodFromLevel;
    record->onRankList = isRanked;
    LevelEndSendScore(isSuccess);
    Send(record);
  }

  std::vector<int> redpackets = {800, 900, 1000, 1100, 1200};
  int levelTarScores = 0;
};

COMPONENT(GamePrimaryT601L1)

}  // namespace app
