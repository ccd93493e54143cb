// Questions on animals decide a battle: each right pick fells a sea creature, each wrong one a friend.
#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"

namespace app {

// Play prepares the cast and six questions once, then runs the levels. OnStart asks until the
// right cards are found or the friends have fallen, and a pick leads through Judge to Strike. The
// IsDied flags carry the battle from level to level: losses add up, so three misses over the whole
// game lose it.
class GamePrimaryT23L5 : public RoundGame {
 public:
  Ref<Node> heroes, enermy, tiban_spine, options, sought, topics, shots, BG_qianjing_spine;
  std::vector<std::string> lines, names, animals;
  FIELDS(RoundGame, heroes, enermy, tiban_spine, options, sought, topics, shots, BG_qianjing_spine, lines, names,
         animals)

  GamePrimaryT23L5() : RoundGame(4) {
    tipMaxTime = 10;
    tipsAlways = tipsAgain = true;
    choices.keepsOrder = true;
  }

 private:
  // The opponents are indices into the other side, in order of preference.
  struct Figure {
    Ref<Node> obj;
    Vec origionPos;
    std::vector<int> opponents;  // whom it meets first
    int strikeVoice;
    bool IsDied = false;
  };
  using Side = std::vector<Figure>;
  // Both lists hold indices into names and animals; optionItems has the four cards, right answers
  // included.
  struct TiMu {
    std::vector<int> result, optionItems;  // animals
  };
  static constexpr float boardUp = 800, boardDown = -40;
  Side m_HeroArr, m_EnermyArr;
  std::vector<TiMu> m_TiMuArr;

  // A lost battle leads back to the first question, so the rounds are told here and not by the frame.
  Routine Play() override {
    InitCast();
    InitTiMus();
    co_await ShowTitle(pace.title);
    co_await tween(BG_qianjing_spine, 1).moveTo({});
    Enter(m_HeroArr);
    co_await seconds(2.5);
    Enter(m_EnermyArr);
    co_await seconds(2);
    Say(introduction(1));
    co_await seconds(4);
    for (int level = 1; level <= roundCount;) {
      co_await OnStart(level);
      // Read before Enter, which brings the fallen back. After a solved level neither side is
      // revived; after a loss both are.
      const bool isSolved = !IsLose();
      EndQuestion();
      ShowRounds(isSolved ? level : 0, 3);
      chosen = {};
      FinalVerdict(isSolved);
      co_await seconds(isSolved || IsPk() ? 3 : 1);
      level = isSolved ? level + 1 : 1;
      if (isSolved) continue;
      Enter(m_HeroArr);
      Enter(m_EnermyArr);
    }
    End();
  }

  void InitCast() {
    const auto add = [](Side& side, Node& group, std::vector<int> opponents, int voice) {
      // The size of the side is the index of the next figure, so the calls must follow the order
      // of the children in the scene. The place is read here, before anything moves the figure.
      Node& figure = group.nth(int(side.size()));
      figure.setActive(false);
      side.push_back({figure, figure.position, std::move(opponents), voice});
    };
    add(m_HeroArr, *heroes, {0, 3, 4}, 8);
    add(m_HeroArr, *heroes, {1, 4, 5}, 10);
    add(m_HeroArr, *heroes, {2, 5, 6}, 9);
    for (const int hero : {0, 1, 2}) add(m_EnermyArr, *enermy, {hero}, 11);
    for (const int hero : {0, 0, 1, 1}) add(m_EnermyArr, *enermy, {hero, hero + 1}, 12);
  }

  void InitTiMus() {
    // The two groups of a question share no number; otherwise a card from the others would count
    // as right. Those that do share one, such as standing and grazing, are not paired.
    const std::vector<int> standing = {9, 1, 2, 11}, lying = {4, 17, 6, 15}, hunting = {6, 0, 14, 5},
                           grazing = {8, 10, 2, 7}, hatching = {13, 16, 3, 12};
    // Two questions for each level, in the order of lines and of the children of topics. The
    // levels need 2, 2 and 3 right picks, seven together, which is the number of enemies.
    AddTiMu(standing, 2, lying);
    AddTiMu(lying, 2, standing);
    AddTiMu(hunting, 2, grazing);
    AddTiMu(grazing, 2, hunting);
    AddTiMu(hatching, 3, grazing);
    AddTiMu(grazing, 3, hatching);
  }
  void AddTiMu(const std::vector<int>& fitting, int count, const std::vector<int>& others) {
    TiMu& made = m_TiMuArr.emplace_back();
    // With a count of 3, three cards come from the fitting group and one from the others.
    for (const int i : Random::distinct(count, 0, 3)) made.result.push_back(fitting[size_t(i)]);
    made.optionItems = made.result;
    for (const int i : Random::distinct(4 - count, 0, 3)) made.optionItems.push_back(others[size_t(i)]);
  }

  // From beyond the screen's edge, in the order in which they will stand.
  void Enter(Side& side) {
    constexpr float halfAFigure = 90;
    const auto fromTheMiddle = [](const Figure& figure) { return std::abs(figure.origionPos.x); };
    const float first = std::ranges::min_element(side, {}, fromTheMiddle)->origionPos.x;
    // The shift that puts the figure nearest the middle 90 beyond the edge on its own side. On a
    // width of 1600 with that figure at -200 it is -890 + 200 = -690; the others keep their
    // distance from it and start farther out.
    const float from = std::copysign(node().size.x / 2 + halfAFigure, first) - first;
    for (Figure& figure : side) {
      figure.IsDied = false;
      Battle::enter(*this, figure.obj, figure.origionPos, from, 2);
    }
  }
  bool IsLose() const { return std::ranges::all_of(m_HeroArr, &Figure::IsDied); }

  void ShowSought(size_t count, size_t unfound) {
    constexpr float halfAStep = 27;
    // Half a step to the right for each hidden mark keeps the row centred: with three marks and
    // two shown, 27.
    sought->position.x = halfAStep * float(sought->children().size() - count);
    for (Node* mark : sought->children()) {
      const size_t place = size_t(mark->index());
      mark->setActive(place < count);
      // The marks fill from the first one on, whichever card was found.
      mark->child("found").setActive(place < count - unfound);
    }
  }

  // The cards of the right answers.
  Nodes ShowOptions(TiMu& tiMu) {
    // Swaps 0 with 3 or 1 with 2, so two right answers at the head of the list are parted. The
    // change stays in tiMu, and a question asked again after a loss is swapped from there.
    const size_t swapped = size_t(Random::between(0, 3));
    std::swap(tiMu.optionItems[swapped], tiMu.optionItems[3 - swapped]);
    Nodes fitting;
    for (Node* card : options->children()) {
      const int animal = tiMu.optionItems[size_t(card->index())];
      imageOf(card->child("picture")) = animals[size_t(animal)];
      setText(card->child("name"), names[size_t(animal)]);
      card->child("duigou").setActive(false);
      card->interactable = true;
      if (isAmong(tiMu.result, animal)) fitting.push_back(card);
    }
    return fitting;
  }

  // Until all answers are found, or all friends have fallen.
  Routine OnStart(int level) override {
    // Level 2 gives entry 2 or 3.
    const int entry = 2 * level - 2 + Random::between(0, 1);
    Nodes unfound = ShowOptions(m_TiMuArr[size_t(entry)]);
    const size_t count = unfound.size();
    ShowSought(count, count);
    topics->showOnly(entry);
    SetChoices(*options);
    // Only the first pass pauses, and the board comes down meanwhile.
    for (double pause = 2; !unfound.empty() && !IsLose(); pause = 0) {
      const Tween entrance = tween(tiban_spine, 1).yTo(boardDown).ease(Ease::InOutBack);
      co_await seconds(pause);
      Ask(lines[size_t(entry)], introduction(entry + 2));
      // Choosing opens three seconds after the question is asked, even when the board takes one of
      // them to come down.
      const double opens = Time::now + 3;
      co_await entrance;  // whatever was pressed before it left is judged where the child sees it
      co_await seconds(opens - Time::now);
      // One of the right cards stands for them in right; whether a pick counts is decided by
      // erase, which accepts whichever is still unfound.
      right = unfound.front();
      co_await Choose();
      const bool isRight = std::erase(unfound, chosen) > 0;
      Judge(isRight);
      ShowSought(count, unfound.size());
      co_await seconds(0.5);
      // Asked before the strike, while the last friend still stands.
      if (!isRight && std::ranges::count(m_HeroArr, false, &Figure::IsDied) == 1) co_await ShowUnfound(unfound);
      tween(tiban_spine, 1).yTo(boardUp).ease(Ease::InBack);  // slowly at first: a quick child presses the next card
      if (isRight) co_await seconds(1);
      // The strike is not awaited, so the loop goes on while the shot flies.
      if (isRight) Strike(&m_HeroArr, &m_EnermyArr);
      else Strike(&m_EnermyArr, &m_HeroArr);
      if (!unfound.empty()) co_await seconds(2);
    }
  }

  // The last friend is about to fall, and other questions will follow.
  Wait ShowUnfound(const Nodes& unfound) {
    constexpr double lasts = 1.5;
    for (const Ref<Node>& card : unfound) card->child("duigou").setActive(true);
    return seconds(lasts);
  }

  void Judge(bool isRight) {
    Count(isRight);
    if (isRight) {
      SoundMgr::Instance()->PlayCorrect();
      chosen->child("duigou").setActive(true);
      // A found card can't be pressed again, or it would count as a miss.
      chosen->interactable = false;
    } else {
      Verdict(false);
      chosen->anim().play("wrong");
    }
  }

  static Figure* AnyStanding(Side& side) {
    // Starts at a random figure and goes round: from 5 in a side of seven the order is 5, 6, 0, 1.
    // A null result means that all have fallen.
    const size_t first = size_t(Random::between(0, int(side.size()) - 1));
    for (size_t i = 0; i < side.size(); ++i)
      if (Figure& figure = side[(first + i) % side.size()]; !figure.IsDied) return &figure;
    return nullptr;
  }

  // The victim's own opponent strikes; when those have fallen, another steps into the first one's place.
  Routine Strike(Side* strikers, Side* victims) {
    Figure* victim = AnyStanding(*victims);
    if (!victim) co_return;
    // Marked before the first wait, because OnStart tests IsLose without waiting for the shot and
    // a later strike must not choose the same victim.
    victim->IsDied = true;
    const auto own = std::ranges::find_if(victim->opponents, [&](int i) { return !(*strikers)[size_t(i)].IsDied; });
    // If enemy 0 is the victim and hero 0 has fallen, another standing hero strikes from hero 0's
    // place. With no striker left the victim falls without a shot.
    Figure* striker = own != victim->opponents.end() ? &(*strikers)[size_t(*own)] : AnyStanding(*strikers);
    if (striker) {
      if (own == victim->opponents.end()) striker->obj->position = (*strikers)[size_t(victim->opponents[0])].origionPos;
      // The pointer stays valid because the sides do not grow after InitCast.
      after(1.5, [striker] { striker->obj->position = striker->origionPos; });
      Say(introduction(striker->strikeVoice));
      // The number of the voice also names the shot, so a new voice needs a child of shots with
      // that number.
      const Ref<Node> shot = shots->child("gongjixiaoguo" + std::to_string(striker->strikeVoice));
      const float size = victim->obj->name().starts_with("yu_spine") ? 1.2f : 1;
      shot->scale = {size, size, 1};
      co_await Battle::strike(*this, striker->obj, victim->obj, shot);
    }
    victim->obj->anim().play(victims == &m_HeroArr ? "siwang" : "out");
  }
};
COMPONENT(GamePrimaryT23L5)

}  // namespace app
