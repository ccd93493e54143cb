// The tables of the bubble game, and layouts of its box as text.
#pragma once
#include <map>

#include "engine/node.h"

namespace app {
using namespace eng;

// Lines end in a carriage return, cells are parted by commas. The first line names the columns; a line's first cell is
// its id. Cells that a line lacks are empty.
class IData {
 public:
  virtual ~IData() = default;
  void InitData(const std::string& binAsset);
  int GetDataRow() const { return DataRow; }
  virtual std::string GetProperty(const std::string& name, int id) const {
    return GetProperty(name, std::to_string(id));
  }
  virtual std::string GetProperty(const std::string& name, const std::string& id) const;

 private:
  std::map<std::string, std::string> DataTable;
  int DataRow = 0;
};

struct BubbleData : IData {
  static BubbleData& Instance();
  std::string GetSpriteName(int id) const { return GetProperty("SpriteName", id); }
  int GetSingleScore(int id) const;  // 0 when it is no number
};

struct BubbleLayoutData : IData {
  static BubbleLayoutData& Instance();
  std::string GetData(int id) const { return GetProperty("Data", id); }

  // ---- for others: nothing in the app calls these ----
  std::string GetDes(int id) const { return GetProperty("Des", id); }
};

struct BubbleConfigStruct {  // one bubble of a layout
  int id = 0;
  std::string prefabName;
  Vec pos, rotate, scale;
};
struct BubbleConfig {  // "11^BubbleUnit^0*50*0^0*0*0^1*1*1|12^..."
  static std::vector<BubbleConfigStruct> Parse(const std::string& layoutStr);
  static std::string VecToStr(Vec vector);
};

class SpriteManager : public Component {
 public:
  static inline Ref<SpriteManager> Instance;
  Dictionary<std::string> spriteList;
  FIELDS(Component, spriteList)
  void wake() override;
  std::string GetSprite(const std::string& name) const;  // empty: none

 private:
  std::map<std::string, std::string> spriteTable;
};

}  // namespace app
