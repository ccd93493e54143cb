#include "app/gameshell/Child.h"

namespace app {

PLAYER(T22L1) {
  static const std::map<std::string, std::string> knows = {
      {"elephant", "最大"},     {"mouse", "最小"},         {"bird", "天上飞"},   {"fish", "水里"},
      {"banana", "水果"},       {"airplane", "翅膀"},      {"sailboat", "海上"}, {"automobile", "马路"},
      {"green-circle", "圆形"}, {"blue-square", "正方形"}, {"star", "五个角"},   {"running-shoe", "脚上"},
      {"ear", "声音"},          {"rooster", "起床"},       {"sun", "暖暖"},      {"crescent-moon", "夜里"},
      {"rainbow", "七种"}};
  child.pick([&](Node& gate) {
    return std::ranges::any_of(knows,
                               [&](const auto& fact) { return gate.find(fact.first) && child.reads(fact.second); });
  });
}

}  // namespace app
