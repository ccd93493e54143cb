// A path has gaps. The child fills each with a piece; then the duck sets a stone rolling, which stops at the first
// piece that does not fit.
#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/units37-42/LayerPuzzle.h"

namespace app {

// SetLevelData drives a layer: it lets the child choose a gap and then a piece for it, over and
// over until no gap is blank, and only then judges the whole path by the roll. The pictures on the
// gaps are the only record of what has been filled in.
struct GamePrimaryT39L4 : LayerPuzzle {
  std::vector<std::string> answerImg;  // the first fits a gap "an1", and so on
  std::string bgImg;                   // of a gap
  Ref<Node> leves, panel, panelBg, item, content, refresh, yunyun_spine, ledge, stone, hole, bomb_TX, dadui_TX;
  FIELDS(LayerPuzzle, answerImg, bgImg, leves, panel, panelBg, item, content, refresh, yunyun_spine, ledge, stone, hole,
         bomb_TX, dadui_TX)

  static constexpr size_t piecesShown = 4;
  // Both lists refer to the same nodes, so a picture laid in a gap is also seen through the path.
  Nodes path, ansBtnList;  // its cells from the start to the end; the gaps among them
  Nodes panelBtnList;      // the pieces, in the panel's order

  static bool IsGap(Ref<Node> cell) { return cell->name().starts_with("an"); }
  // "an1" leaves "1" after its two letters and becomes index 0. A number beyond the list throws.
  const std::string& GetBtnImg(Ref<Node> gap) const { return answerImg.at(std::stoul(gap->name().substr(2)) - 1); }
  // A gap counts as blank while it still shows bgImg. When none does, the result is a null
  // reference, which ends the loop in SetLevelData.
  Ref<Node> FirstBlank() const {
    const auto blank = std::ranges::find(ansBtnList, bgImg, [](Ref<Node> button) { return imageOf(*button); });
    return blank == ansBtnList.end() ? Ref<Node>() : *blank;
  }

  Routine GameStart() override {
    // A tap on the panel's background is an ordinary choice, so it ends the wait in ChoosePiece
    // without filling anything.
    panelBg->add<Touch>().click.add([this] { Choice(panelBg); });
    return LayerPuzzle::GameStart();
  }

  Routine SetLevelData() override {
    TimeLayer(true);
    BuildPath();
    ResetGame();
    co_await seconds(0.2);
    // The child may take another gap than the one offered, even a filled one, so the gap is read
    // back from the choice. Closing the panel keeps that gap in front; after a piece was taken the
    // next blank one is offered.
    for (Ref<Node> gap = FirstBlank(); FirstBlank();) {
      co_await ChooseGap(gap);
      gap = chosen;
      co_await ChoosePiece(gap);
      if (chosen != panelBg) gap = FirstBlank();
    }
    PassGuide();
    co_await StoneRolling();
    TimeLayer(false);
  }

  void BuildPath() {
    leves->showOnly(gameIndex);
    path = childrenOf(leves->nth(gameIndex).child("lu"));
    ansBtnList.clear();
    // Copying in path order makes FirstBlank find the blank gap nearest to the start.
    std::ranges::copy_if(path, std::back_inserter(ansBtnList), IsGap);
    for (const Ref<Node>& gap : ansBtnList) {
      imageOf(*gap) = bgImg;
      gap->child("select").setActive(false);
    }
    SetChoices(ansBtnList);
    stone->position = path.front()->position;
    hole->position = dadui_TX->position = path.back()->position;
    yunyun_spine->position.y = path.front()->position.y - 77;
    ledge->position.y = yunyun_spine->position.y - 112;
    ledge->setActive(path.front()->position.y > 0);  // further down it stands on the ground
    yunyun_spine->anim().play("daiji", Loop);
    for (const Ref<Node>& part : {stone, hole, bomb_TX, dadui_TX}) part->setActive(false);
  }

  void ResetGame() {
    ShowPanel(false);
    EnableQuitGame(true);
    // The list is emptied before its pieces are destroyed, so it never holds dead ones.
    for (const Ref<Node>& piece : std::exchange(panelBtnList, {})) piece->destroy();
    // One piece is made for each gap. From then on there are as many pieces in the panel as blank
    // gaps, so the panel is not empty while SetLevelData still loops.
    for (const Ref<Node>& gap : ansBtnList) {
      panelBtnList.push_back(item->clone(content));
      imageOf(*panelBtnList.back()) = GetBtnImg(gap);
    }
    if (!IsGuiding) MixPieces();  // the guide's first piece fits its first gap
  }

  // Sends the piece at each drawn place to the end. With A B C and the places 1, 0, 2 the order
  // becomes A C B, then C B A, and the last step changes nothing.
  void MixPieces() {
    const int count = int(panelBtnList.size());
    for (const int place : Random::distinct(count, 0, count - 1))
      std::rotate(panelBtnList.begin() + place, panelBtnList.begin() + place + 1, panelBtnList.end());
  }

  // ---- filling ----

  Routine ChooseGap(Ref<Node> focused) {
    // Only a copy is reordered, because ansBtnList has to stay in path order. The focused gap must
    // be one of the list, or the swap would reach past its end.
    Nodes gaps = ansBtnList;
    std::swap(gaps.front(), *std::ranges::find(gaps, focused));
    SetChoices(gaps);
    Input::focus = {};
    GuideBtn(focused, ByRemote() ? "T39L4Guide1" : "T39L4Guide3", {.guideTips = "点击空白方格"});
    right = focused;
    co_await Choose();
  }

  // Until a piece is taken or the panel is closed. Meanwhile the remote's back key closes it, and not the game.
  Routine ChoosePiece(Ref<Node> curAnsBtn) {
    curAnsBtn->child("select").setActive(true);
    ShowPanel(true);
    EnableQuitGame(!ByRemote());
    LayOutPieces(curAnsBtn);
    GuideBtn(panelBtnList.front(), ByRemote() ? "T39L4Guide2" : "T39L4Guide4",
             {.guideTips = "点击匹配的图形, 填充到空白方格"});
    // Each refresh deals again and waits again, so the loop is left only with a piece or with
    // panelBg.
    for (co_await Choose(); chosen == refresh; co_await Choose()) OnClickRefresh(curAnsBtn);
    if (chosen != panelBg) Fill(curAnsBtn, chosen);
    curAnsBtn->child("select").setActive(false);
    ShowPanel(false);
    // The short delay keeps the press of the back key that closed the panel from leaving the game
    // as well.
    after(0.05, [this] { EnableQuitGame(true); });
  }

  void ShowPanel(bool isShown) {
    panel->setActive(isShown);
    panelBg->setActive(isShown);
  }
  void GameUpdate() override { ClickLastBtnEsc(); }
  // With the panel open, quitting is disabled only for the remote, so that flag also tells that
  // Escape belongs to the panel. The guide does not let it be closed this way.
  void ClickLastBtnEsc() {
    if (panel->active() && !EnableQuitGame() && !IsGuiding && Input::pressed(Key::Escape)) Choice(panelBg);
  }

  void LayOutPieces(Ref<Node> gap) {
    constexpr float step = 132;
    Nodes shown;
    for (const Ref<Node>& piece : panelBtnList) {
      // The first four pieces stand at x = 0, 132, 264 and 396. The others are hidden until a
      // refresh brings them to the front.
      piece->setActive(shown.size() < piecesShown);
      piece->position.x = step * float(shown.size());
      if (piece->active()) shown.push_back(piece);
    }
    const std::string& fitting = GetBtnImg(gap);
    const auto fits = std::ranges::find(shown, fitting, [](Ref<Node> piece) { return imageOf(*piece); });
    // If the fitting piece is not among those on show, the right thing to press is refresh.
    right = fits == shown.end() ? refresh : *fits;
    shown.push_back(refresh);
    SetChoices(shown);
  }

  void OnClickRefresh(Ref<Node> gap) {
    Staging::pulse(*this, refresh, 0.2);
    MixPieces();
    LayOutPieces(gap);
    // New choices have just been set, so the focus is put back to let the remote refresh again at
    // once.
    Input::focus = refresh;
  }

  // What lay in the gap before goes back to the panel.
  void Fill(Ref<Node> gap, Ref<Node> piece) {
    // A blank gap hands bgImg to the piece, which is then used up and removed. A filled gap hands
    // over its old picture, and the piece stays in the panel with that.
    std::swap(imageOf(*gap), imageOf(*piece));
    if (imageOf(*piece) != bgImg) return SoundMgr::Instance()->PlayEffectSelect();
    std::erase(panelBtnList, piece);
    piece->destroy();
  }

  // ---- the roll ----

  Routine StoneRolling() {
    const auto misfit =
        std::ranges::find_if(path, [this](Ref<Node> cell) { return IsGap(cell) && imageOf(*cell) != GetBtnImg(cell); });
    const bool isRight = misfit == path.end();
    // Counts the cells up to and including the misfit. If the fifth of ten cells is wrong, that is
    // 5, so the roll lasts 1.5 * 5 / 10 = 0.75 seconds and runs from cell 0 to cell 4.
    const size_t wayPointCount = isRight ? path.size() : size_t(misfit - path.begin()) + 1;
    stone->setActive(true);
    yunyun_spine->anim().playThenLoop("animation", "daiji");
    after(0.6, [this] { Say("T39L4roll"); });
    co_await seconds(0.5);
    const double time = 1.5 * double(wayPointCount) / double(path.size());
    tween(stone, time).turnBy({0, 0, -360 * float(time)}).ease(Ease::Linear);
    co_await tween(stone, time)
        .vary(0, float(wayPointCount - 1), {this, &GamePrimaryT39L4::PlaceStone})
        .ease(Ease::InCubic);
    Say(isRight ? "T39L4Explode" : "T39L4Lock");
    stone->setActive(false);
    bomb_TX->position = stone->position;
    bomb_TX->setActive(!isRight);
    hole->setActive(isRight);
    dadui_TX->setActive(isRight);
    chosen = path[wayPointCount - 1];  // the mark stands beside it
    Answer(isRight);
  }

  void PlaceStone(float cellsGone) {
    // The last step must still have a cell ahead of it. On ten cells, 9 gone is taken as cell 8
    // plus a whole step, which is exactly the last cell. The path needs at least two cells.
    const size_t cell = std::min(size_t(cellsGone), path.size() - 2);
    const Vec from = path[cell]->position, to = path[cell + 1]->position;
    stone->position = from + (to - from) * (cellsGone - float(cell));
  }
};
COMPONENT(GamePrimaryT39L4)

}  // namespace app
