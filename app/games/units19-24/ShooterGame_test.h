// A gunner who knows shapes and colours by their words, and loads a shot whenever a boar is in sight.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

inline bool isWantedFigure(Child& child, const Node& figure) {
  static const std::pair<const char*, const char*> meanings[] = {
      {"三角形", "sanjiao"}, {"正方形", "zhengfang"}, {"长方形", "changfang"}, {"圆形", "yuanxing"},
      {"五边形", "wubian"},  {"四边形", "fangxing"},  {"四边形", "tixing"},    {"红色", "_chen"},
      {"绿色", "_lv"},       {"黄色", "_huang"},      {"蓝色", "_lan"},        {"紫色", "_zi"},
      {"粉色", "_fen"}};
  return std::ranges::any_of(meanings, [&](const auto& meaning) {
    return child.reads(meaning.first) && figure.name().find(meaning.second) != std::string::npos;
  });
}

inline Child::Nodes cellsWith(Child& child, bool wanted) {
  Child::Nodes cells;
  for (Node* cell : child.node("buttons").children())
    for (const Node* figure : cell->child("holder").children())
      if (figure->alpha == 1 && isWantedFigure(child, *figure) == wanted) cells.push_back(cell);
  return cells;
}

inline void shootBoars(Child& child) {
  const auto isInSight = [](const Node* boar) { return boar->active() && boar->position.x < 720; };
  child.waitUntil([&] { return std::ranges::any_of(child.node("yezhus").children(), isInSight); });
  const Child::Nodes cells = cellsWith(child, child.rightly());
  if (cells.empty() || child.open().empty()) return;
  if (child.byRemote && Input::focus != cells.front()) {  // key by key, for the wave may end meanwhile
    const Vec way = cells.front()->position - Input::focus->position;
    return child.steer(way.y > 0 ? Key::Up : way.y < 0 ? Key::Down : way.x < 0 ? Key::Left : Key::Right);
  }
  child.press(*cells.front());
  child.wait(0.1);  // the last layer sends five boars in two seconds
}

}  // namespace app
