// The games of the training page as they ship with the app, all and by ability, and the buttons of the units. The page
// itself shows the server's columns. tools/pack/make_tables.lua writes these tables.
#pragma once
#include "app/data/BuiltinTables.h"

namespace app {

struct HomePageConfig : Record {
  int locationIndex = 0;
  std::string imgName, btnText, functionLink;
  bool pay = false;
  FIELDS(Record, locationIndex, imgName, btnText, functionLink, pay)
};
struct HomePageButtomBtn : Record {
  int unit = 0;
  std::string btnText;
  bool pay = false;
  FIELDS(Record, unit, btnText, pay)
};

template <class T, class Row = HomePageConfig> struct HomePageTable : BaseJson<T, Row> {
  explicit HomePageTable(const char* name) : BaseJson<T, Row>(name) {}
  int Length() const { return int(this->jsonList.size()); }
  const Row& GetInfo(int index) const { return this->jsonList.at(size_t(index)); }
};

struct HomePageConfigJson : HomePageTable<HomePageConfigJson> {
  HomePageConfigJson() : HomePageTable("HomePageConfig") {}
};
struct HomePageLogicConfigJson : HomePageTable<HomePageLogicConfigJson> {
  HomePageLogicConfigJson() : HomePageTable("HomePageLogicConfig") {}
};
struct HomePageJudgeConfigJson : HomePageTable<HomePageJudgeConfigJson> {
  HomePageJudgeConfigJson() : HomePageTable("HomePageJudgeConfig") {}
};
struct HomePageMathConfigJson : HomePageTable<HomePageMathConfigJson> {
  HomePageMathConfigJson() : HomePageTable("HomePageMathConfig") {}
};
struct HomePageMemoryConfigJson : HomePageTable<HomePageMemoryConfigJson> {
  HomePageMemoryConfigJson() : HomePageTable("HomePageMemoryConfig") {}
};
struct HomePageObserveConfigJson : HomePageTable<HomePageObserveConfigJson> {
  HomePageObserveConfigJson() : HomePageTable("HomePageObserveConfig") {}
};
struct HomePageButtomBtnsConfigJson : HomePageTable<HomePageButtomBtnsConfigJson, HomePageButtomBtn> {
  HomePageButtomBtnsConfigJson() : HomePageTable("HomePageMainPnlButtomBtns") {}
};

}  // namespace app
