// A child who looks for the whole way along the legend, and then flies it.
#pragma once
#include "app/gameshell/Child.h"
#include "engine/lists.h"

namespace app {

struct StarWay {
  Child::Nodes stars;
  std::vector<std::string> legend;
  const char* picture;  // the child of a star that shows it
  size_t width = 0;
  std::vector<size_t> way = {0};

  StarWay(Child& child, const char* picture) : stars(child.choices()), picture(picture) {
    for (int i = 1; const Ref<Node> sort = child.see("sort" + std::to_string(i)); ++i)
      legend.push_back(Child::picture(*sort));
    while (stars[width]->position.y == stars[0]->position.y) ++width;
  }
  std::vector<size_t> steps() const {  // from where the way ends
    std::vector<size_t> found;
    const size_t from = way.back();
    for (const size_t to : {from + 1, from + width, from - 1, from - width}) {
      if (to >= stars.size() || (to / width != from / width && to % width != from % width)) continue;
      if (isAmong(way, to)) continue;
      if (Child::picture(stars[to]->child(picture)) == legend[way.size() % legend.size()]) found.push_back(to);
    }
    return found;
  }
  bool search() {
    return follow([this] { return way.back() + 1 == stars.size(); });
  }
  bool getLost() {  // by right steps alone
    return follow([this] { return way.back() + 1 != stars.size() && steps().empty(); });
  }

 private:
  bool follow(const std::function<bool()>& isThere) {
    if (isThere()) return true;
    for (const size_t to : steps()) {
      way.push_back(to);
      if (follow(isThere)) return true;
      way.pop_back();
    }
    return false;
  }
};

inline void crossStarGrid(Child& child, const char* picture = "xingqiu", const char* traveller = "feichuan") {
  StarWay sky(child, picture);
  ASSERT_TRUE(sky.search()) << "no way leads to the flag";
  const Node& ship = child.node(traveller);
  const auto isOn = [&](const Node& star) {
    constexpr float near = 45;
    return squaredLength(star.parent()->frame().in(ship.worldPosition()) - star.position) < near * near;
  };
  size_t step = 0;
  while (step + 2 < sky.way.size() && !isOn(*sky.stars[sky.way[step]])) ++step;
  const bool canErr = step + 2 < sky.way.size();
  child.press(*sky.stars[child.rightly() || !canErr ? sky.way[step + 1] : sky.way.back()]);
}

}  // namespace app
