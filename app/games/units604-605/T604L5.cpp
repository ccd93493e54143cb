// Halves of four-character words lie heaped up. The child takes free ones into a short row, where two that make a word
// leave; the row must not fill up.
#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/units604-605/ProcessBlock.h"
#include "app/games/units604-605/TableText.h"
#include "app/games/units604-605/TimedRun.h"
#include "app/games/units604-605/WordPieces.h"
#include "app/gameshell/MyUtil.h"
#include "app/indie/FirstWords.h"
#include "app/res/SoundComponent.h"
#include "engine/anim.h"
#include "engine/lists.h"
#include "engine/sound.h"

namespace app {

// A half from the heap (OnWorldsClick) and one from the stock (OnWordsCacheClick) both end in
// JudgeAnswerRemove, which joins or appends it and then decides whether the level is over. A tile
// is in curUseWordsGoList or in answerWords, not in both, and a word stays in curUseWordsList
// until Join forms it.
class GameViewT604L5 : public TimedRunView {
 public:
  std::string wordsTextAssets, levelConfigAssets;
  Ref<Node> wordsView, answerView, answerFrame, progressTrans, scoreTrans;
  Ref<WordsCacheT604L5> wordsCache;
  Ref<CDBtnT604L5> tipsCD, resortsCD;
  Ref<Picture> progressImg;
  Ref<Text> progressText, levelText, timeText, scoreText;
  Ref<YanHuaT604L5> yanhua;
  FIELDS(TimedRunView, wordsTextAssets, levelConfigAssets, wordsView, answerView, answerFrame, progressTrans,
         scoreTrans, wordsCache, tipsCD, resortsCD, progressImg, progressText, levelText, timeText, scoreText, yanhua)

  void Init() override {
    goPool = node().get<RecycleGoPool>();
    allWordsList = StringHelper::Split(wordsTextAssets, '\n');
    allLevelConfig = parseLevels<LevelConfigT604L5>(levelConfigAssets);
    tipsCD->node().get<Button>().click.add({this, &GameViewT604L5::OnTipsBtnClick});
    resortsCD->node().get<Button>().click.add({this, &GameViewT604L5::OnResortBtnClick});
    tipsCD->InitBtn(TIPS_CD);
    resortsCD->InitBtn(RESORT_CD);
    wordsCache->Init({this, &GameViewT604L5::OnWordsCacheClick});
    ProcessBlock::Instance().AddBlock(BlockLayerGameView, holdsInput);
  }
  // The predicate captures this, and the ProcessBlock singleton lives on after the view. It must
  // be taken out here through the same shared pointer that Init added, or it would read a
  // destroyed member.
  ~GameViewT604L5() override { ProcessBlock::Instance().RemoveBlock(BlockLayerGameView, holdsInput); }

  void ShowView(int number) override {
    constexpr int lastRow = 25;
    BeginLevel(number);
    firstWords.SayOnce(*game);
    progressTrans->setActive(!game->isChallangeModule);
    scoreTrans->setActive(game->isChallangeModule);
    ClearCache();
    // The level is used directly as the row index, up to 25. Higher levels draw a row between the
    // bounds 24 and 25. A table with too few rows throws here.
    curLevelConfig = allLevelConfig.at(size_t(level <= lastRow ? level : Random::between(lastRow - 1, lastRow)));
    // CreateWords must come first: JudgeAllInterable needs the whole heap to see what covers what,
    // ShowProgress counts curUseWordsList, and the focus needs at least one tile on the board.
    CreateWords();
    JudgeAllInterable();
    ShowProgress();
    levelText->text = std::to_string(level);
    Input::focus = curUseWordsGoList.at(0)->node();
    ResumeView();
    OpenAnswerRow();
    // True for each level outside the challenge, but only for level 1 within it, so later
    // challenge levels pass false to both buttons, as ResumeView does.
    const bool isReset = !game->isChallangeModule || level == 1;
    tipsCD->StartCountDown(isReset);
    resortsCD->StartCountDown(isReset);
    game->Music().PlayCustomBGM("T604L5Bgm");
  }
  void PauseView() override {
    tipsCD->PauseCountDown();
    resortsCD->PauseCountDown();
    isPause = true;
    yanhua->SetPlayState(false);
  }
  void ResumeView() override {
    isPause = false;
    yanhua->SetPlayState(true);
    tipsCD->StartCountDown(false);
    resortsCD->StartCountDown(false);
  }

  void update() override {
    if (isPause) return;
    firstWords.Last();
    challangeTime += float(Time::delta);
    timeText->text = MyUtil::GetTimeDes(challangeTime);
  }
  void hidden() override { firstWords.Reset(); }

 private:
  using Tile = Ref<WordsT604L5>;
  static constexpr float TIPS_CD = 15, RESORT_CD = 50;
  static constexpr double slideTime = 0.3;

  // ---- building ----

  void ClearCache() {
    stopAll();
    HideTips();
    for (const char* name : {"HorWords", "VerWords", "BaoDian"}) goPool->RecycleGos(name);
    curUseWordsGoList.clear();
    answerWords.clear();
    // A JudgeAnswerRemove that was cut off halfway would not reach its own reset, and the new
    // level would take no clicks.
    isCanNotClick = false;
    wordsCache->Clear();
  }

  void CreateWords() {
    curUseWordsList.clear();
    std::vector<std::string> halves;
    std::vector<std::string> words = allWordsList;
    Random::mix(words);
    Random::mix(words);  // the first time leaves many of the first ones where they are
    // Word i gives the halves 2i and 2i + 1, so half 5 is the second half of word 2. The deal
    // refers to halves by these numbers. wordsCount must not exceed the number of words, as the
    // index is not checked.
    for (int i = 0; i < curLevelConfig.wordsCount; ++i) {
      const std::string& word = curUseWordsList.emplace_back(words[size_t(i)]);
      // Left counts characters, while substr counts bytes; the byte size of the first half is
      // therefore where the second one starts.
      const std::string first = StringHelper::Left(word, 2);
      halves.insert(halves.end(), {first, word.substr(first.size())});
    }
    const WordDeal deal = dealWords(curLevelConfig);
    for (const WordDeal::Tile& dealt : deal.tiles) Lay(dealt, halves.at(size_t(dealt.half)));
    for (const int half : deal.stock) wordsCache->AddCacheWords(halves.at(size_t(half)));
    wordsCache->ShowCache(true);
  }

  void Lay(const WordDeal::Tile& dealt, const std::string& half) {
    const bool isHor = dealt.createPos.isHor;
    const Cell unit = dealt.createPos.mapUnitList[0];
    const Tile tile = NewTile(half, isHor);
    tile->groupIndex = dealt.groupIndex;
    tile->createPos = dealt.createPos;
    tile->AddClickAction([=, this] { OnWorldsClick(tile); }, true);
    Button& button = tile->node().get<Button>();
    // A tile from the pool may still carry the handler of an earlier deal. Clearing it keeps one
    // Speak for one press.
    button.down.clear();
    button.down.add([=] { Speak(tile->GetContent()); });  // for a child who cannot read it
    // Each new tile goes beneath those laid before it, so the first tiles of the deal lie
    // uppermost.
    tile->node().setIndex(0);
    // The offset leads from the tile's first cell to its place: two columns right and about one
    // row down if it lies, one right and two down if it stands. A lying tile at column 2, row 3
    // gets x = 76.5 + 76.5 = 153 and y = -114 - 38.5 = -152.5.
    tile->node().position =
        Vec{38.25f * float(unit.column), -38.f * float(unit.row)} + (isHor ? Vec{76.5f, -38.5f} : Vec{38.5f, -76.5f});
    curUseWordsGoList.push_back(tile);
  }
  // Tiles for the heap and for the row are all made under wordsView. That lets OnWorldsClick copy
  // a position from one tile to another, and lets Join average two of them.
  Tile NewTile(const std::string& half, bool isHor) {
    WordsT604L5& tile = goPool->GetGo(isHor ? "HorWords" : "VerWords", wordsView)->get<WordsT604L5>();
    tile.ShowContent(half);
    return tile;
  }

  void OpenAnswerRow() {
    const int room = curLevelConfig.answerCount;
    answerFrame->scale.x = room == 4 ? 0.7f : room == 5 ? 0.86f : 1;
    answerFrame->anim().playThenLoop("open", "loop");
    const std::vector<Node*>& hollows = node("Slots").children();
    for (size_t i = 0; i < hollows.size(); ++i) {
      hollows[i]->setActive(int(i) < room);
      hollows[i]->setWorldPosition(Slot(i));
    }
  }
  // Slots are 154 apart, and the start depends on the room so that the row stays roughly centred.
  // With room for 4 they lie at x = -238, -84, 70 and 224. World coordinates are needed because
  // the tiles hang under wordsView, not answerView.
  Vec Slot(size_t index) const {  // in the world
    const int room = curLevelConfig.answerCount;
    return answerView->frame().out({154 * float(index) + (room == 4 ? -238 : room == 5 ? -317 : -379), -255});
  }

  void ShowProgress() {
    // Formed words are those no longer waiting: with 10 in the level and 7 left, the text is "3/
    // 10" and the bar is filled to 0.3.
    const int all = curLevelConfig.wordsCount, formed = all - int(curUseWordsList.size());
    progressImg->filled = float(formed) / float(all);
    progressText->text = std::to_string(formed) + "/ " + std::to_string(all);
    scoreText->text = std::to_string(score);
  }

  // ---- taking ----

  bool IsCanClick(const WordsT604L5& tile) const {
    return std::ranges::none_of(curUseWordsGoList, [&](Tile other) { return other->createPos.Covers(tile.createPos); });
  }
  void JudgeAllInterable() {
    for (const Tile& tile : curUseWordsGoList) tile->SetInterable(IsCanClick(*tile));
  }
  bool IsRowFull() const { return int(answerWords.size()) >= curLevelConfig.answerCount; }

  // The tile leaves curUseWordsGoList before anything else, because a tile in that list still
  // counts as covering others and because the variable may name a different tile a few lines on.
  void OnWorldsClick(Tile tile) {
    if (IsRowFull() || isCanNotClick) return;
    HideTips();
    std::erase(curUseWordsGoList, tile);
    if (!tile->isHor) {
      // The row holds lying tiles only. An upright one is replaced by a lying one with the same
      // half at the same place, and goes back to the pool.
      const Tile upright = std::exchange(tile, NewTile(tile->GetContent(), true));
      tile->node().position = upright->node().position;
      goPool->Recycle(upright->node());
    }
    tile->SetInterable(false, true);
    tile->node().toFront();
    JudgeAllInterable();
    // Runs after JudgeAllInterable, so that tiles just uncovered are already open when a neighbour
    // is looked for.
    FocusBeside(tile->node());
    JudgeAnswerRemove(tile);
  }

  // Prefers a word tile around the taken one, then the first tile left on the board, then the
  // stock if it is showing. If none of these exists, the focus stays as it is.
  void FocusBeside(Node& taken) {
    const std::vector<Ref<Node>> round = GetRoundSelectList(taken);
    const auto tile = std::ranges::find_if(round, [](Ref<Node> each) { return bool(each->has<WordsT604L5>()); });
    if (tile != round.end()) Input::focus = *tile;
    else if (!curUseWordsGoList.empty()) Input::focus = curUseWordsGoList[0]->node();
    else if (wordsCache->node().active()) Input::focus = wordsCache->node();
  }

  // The half becomes a new lying tile that starts at the stock's place. It does not enter
  // curUseWordsGoList, and the heap is unchanged, so no covering has to be judged again.
  void OnWordsCacheClick(std::string half) {
    HideTips();
    const Tile tile = NewTile(half, true);
    tile->node().setWorldPosition(wordsCache->node().worldPosition());
    tile->SetInterable(false, true);
    JudgeAnswerRemove(tile);
  }

  // ---- judging ----

  bool IsWord(const std::string& text) const { return isAmong(curUseWordsList, text); }
  bool MakeAWord(const ITipsableT604L5& a, const ITipsableT604L5& b) const {
    return IsWord(a.GetContent() + b.GetContent()) || IsWord(b.GetContent() + a.GetContent());
  }

  // A partner is looked for before fullness is judged. With room for 4 and 3 in the row, a fourth
  // half that fits leaves 2 behind, while one that does not fit loses the level. The tile is
  // passed by value so that the coroutine keeps its own reference across the waits.
  Routine JudgeAnswerRemove(Tile cur) {
    isCanNotClick = true;
    tween(cur->node(), 0.2).scaleTo(1.1f).yoyo();
    const auto partner = std::ranges::find_if(answerWords, [&](Tile tile) { return MakeAWord(*tile, *cur); });
    // Join gets an index and not the iterator, since its insert into answerWords may invalidate
    // iterators.
    if (partner != answerWords.end()) co_await Join(cur, size_t(partner - answerWords.begin()));
    else co_await Append(cur);
    isCanNotClick = false;
    if (curUseWordsList.empty()) Report(true);
    else if (IsRowFull()) Lose();
  }

  static void Speak(const std::string& text) {
    if (Sound::has(text)) SoundMgr::Instance()->PlayClip(text);  // else it is still on its way
  }

  void Lose() {
    if (game->isChallangeModule) game->ShowResultAni(false);
    Report(false);
  }

  Routine Append(Tile cur) {
    static const Color colorList[] = {"#D9DDEE", "#EEB8C3", "#A9D2D2", "#C5A167"};
    // The four colours go round, so the fifth appended tile looks like the first. The counter runs
    // on from level to level.
    cur->SetColor(colorList[colorIndex++ % std::size(colorList)]);
    answerWords.push_back(cur);
    AnswerMoveRight(answerWords.size() - 1);
    if (!Sound::playing(cur->GetContent())) Speak(cur->GetContent());  // taken by remote, or from the stock
    co_await seconds(0.2);
  }

  // Holds the input for about 0.8 seconds in all: 0.3 for the slide, 0.1 and 0.1 for the squeeze,
  // 0.3 for the burst.
  Routine Join(Tile cur, size_t index) {
    const Tile other = answerWords[index];
    // Has to be settled before the word is erased from curUseWordsList, because IsWord knows only
    // the words still to be formed.
    const bool comesSecond = IsWord(other->GetContent() + cur->GetContent());
    const std::string word =
        comesSecond ? other->GetContent() + cur->GetContent() : cur->GetContent() + other->GetContent();
    std::erase(curUseWordsList, word);
    cur->SetColor(other->GetColor());
    // The bool counts as 0 or 1. With the partner at index 2, a second half goes in at 3, while a
    // first half goes in at 2 and pushes the partner to 3.
    answerWords.insert(answerWords.begin() + long(index + comesSecond), cur);
    AnswerMoveRight(index + comesSecond);
    co_await seconds(slideTime);
    // Read only after the slide, when both tiles have reached their slots; earlier the middle
    // would be wrong.
    const Vec middle = (cur->node().position + other->node().position) * 0.5f;
    cur->node().toFront();
    for (const Tile& tile : {cur, other}) tween(tile->node(), 0.2).xTo(middle.x).scaleTo(0.3f);
    Speak(word);
    co_await seconds(0.1);
    SoundMgr::Instance()->PlayClip("T604L5Match");
    const Ref<Node> burst = goPool->GetGo("BaoDian", answerView);
    // The middle is in the coordinates of wordsView, but the burst hangs under answerView, so it
    // is placed through world coordinates.
    burst->setWorldPosition(wordsView->frame().out(middle));
    co_await seconds(0.1);
    for (const Tile& tile : {cur, other}) {
      std::erase(answerWords, tile);
      goPool->Recycle(tile->node());
    }
    co_await seconds(0.3);
    goPool->Recycle(burst);
    AnswerMoveRight(0);
    ++score;
    ShowProgress();
  }

  // Slides the tiles from startIndex on to the slots of their present indices, in either
  // direction: right to make room for a joining half, left to close the gap after a word has gone.
  void AnswerMoveRight(size_t startIndex) {
    for (size_t i = startIndex; i < answerWords.size(); ++i) tween(answerWords[i]->node(), slideTime).worldTo(Slot(i));
  }

  // ---- help ----

  void OnTipsBtnClick() {
    if (!tipsGoList.empty() || isCanNotClick || tipsCD->isCD) return;
    // The order decides which pair is shown: halves in the row come first, then free tiles, then
    // the stock. The wait starts only when a pair was found; otherwise the button stays ready.
    std::vector<Ref<ITipsableT604L5>> candidates(answerWords.begin(), answerWords.end());
    for (const Tile& tile : curUseWordsGoList)
      if (tile->isFree()) candidates.emplace_back(tile);
    candidates.emplace_back(wordsCache);
    if (ShowTips(candidates)) tipsCD->StartCountDown(true);
    else SoundMgr::Instance()->PlayClip("EffectError2");
  }
  bool ShowTips(const std::vector<Ref<ITipsableT604L5>>& tipsList) {
    for (const Ref<ITipsableT604L5>& one : tipsList)
      for (const Ref<ITipsableT604L5>& other : tipsList) {
        if (one == other || !MakeAWord(*one, *other)) continue;
        tipsGoList = {one, other};
        one->ShowTips();
        other->ShowTips();
        return true;
      }
    return false;
  }
  // The list is emptied before the marks are taken off, so a call with nothing marked does
  // nothing.
  void HideTips() {
    for (const Ref<ITipsableT604L5>& marked : std::exchange(tipsGoList, {})) marked->HideTips();
  }

  // Tiles keep their places and only the halves move, each within its groupIndex. If a group holds
  // A, B, C and the mix gives C, A, B, its tiles take them in that order. Each tile put one half
  // in, so front() finds one. The row is not touched.
  void OnResortBtnClick() {
    if (isCanNotClick || resortsCD->isCD) return;
    HideTips();
    std::map<int, std::vector<std::string>> groups;
    for (const Tile& tile : curUseWordsGoList) groups[tile->groupIndex].push_back(tile->GetContent());
    for (auto& [index, halves] : groups) Random::mix(halves);
    for (const Tile& tile : curUseWordsGoList) {
      std::vector<std::string>& halves = groups[tile->groupIndex];
      tile->ShowContent(halves.front());
      halves.erase(halves.begin());
    }
    resortsCD->StartCountDown(true);
    wordsCache->RandomCacheWords();
  }

  Ref<RecycleGoPool> goPool;
  std::vector<std::string> allWordsList, curUseWordsList;  // the second: those still to be formed
  std::vector<LevelConfigT604L5> allLevelConfig;
  LevelConfigT604L5 curLevelConfig;
  std::vector<Tile> curUseWordsGoList, answerWords;  // on the board; in the row
  // Empty, or the two halves marked at present.
  std::vector<Ref<ITipsableT604L5>> tipsGoList;
  size_t colorIndex = 0;
  // isPause starts as true so that update does not count time before ShowView.
  bool isCanNotClick = false, isPause = true;
  FirstWords firstWords{"T604L5NpcGuide"};
  const ProcessBlock::Predicate holdsInput = std::make_shared<std::function<bool()>>([this] { return isCanNotClick; });
};

class GamePrimaryT604L5 : public TimedRunGame {
  void InitGame() override {
    TimedRunGame::InitGame();
    if (!IsTestScene()) SoundComponent::Instance()->DownloadSounds({"WordPieces", "WordRules"}, *this, {});
  }

  void FillRecord(IndieScoreInfo& record) override {
    constexpr int goodScore = 10;
    FillRun(record, goodScore);
    // The bool adds one: at gameIndex 3 the record says 4 after leaving from the result view, else
    // 3.
    record.passLevel = gameIndex + isResultViewExit;
  }
};

COMPONENT(GamePrimaryT604L5)
COMPONENT(GameViewT604L5)

}  // namespace app
