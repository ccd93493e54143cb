// The tiles, tabs and rows of the pages that list extra lessons.
#pragma once
#include "app/content/ExtraLessons.h"
#include "app/ui/ScrollList.h"
#include "engine/tween.h"

namespace app {

using PackageChosen = Handler<int /*index*/, std::string /*subtype*/>;

void showCover(const std::string& url, Node& on);  // until it is there, and without one, the node's own picture stays

// On a title that is too long for the mask around it: moves it to and fro.
class TitleMarquee : public Component {
 public:
  void Rest();
  void ScrollText(float margin);  // a title that rests in the middle
  void ViodeScrollText();         // one that begins at the mask's left edge

 private:
  Routine Swing(float left, float right, float way);
  std::optional<Vec> restPlace;
  Routine swinging;
  Tween move;
};

// A package with one of two titles: "bootLive" for a live class, "bootKnowledge" for any other.
class PackageTile : public QBScrollItem {
 public:
  void wake() override;

 protected:
  // Returns the title that shows.
  Node& Bind(const QEMBOExtraPkgItem& entry, PackageChosen callback, int index, Node& picture,
             const std::string& imageUrl);
  bool IsLive() const { return type == QEMBOExtraPkgItem::live; }

 private:
  PackageChosen btnClickAction;
  int curIndex = 0;
  std::string type;
  std::optional<std::string> originBg;
};

class ExtraItem : public PackageTile {
 public:
  using PackageTile::AttachData;
  void AttachData(const QEMBOExtraPkgItem& entry, PackageChosen callback, int index);
};

class LiveItem : public PackageTile {  // for scenes that list packages outside the grid
 public:
  using PackageTile::AttachData;
  void AttachData(const QEMBOExtraPkgItem& entry, PackageChosen callback, int index);
};

class MyLessionItem : public PackageTile {  // the first of each kind has a head with that kind's name
 public:
  void InitItem(const QEMBOExtraPkgItem& entry, PackageChosen callback, int index, bool isFirst,
                const std::string& extraName);
};

class KnowledgeItem : public Component {  // a picture and a name, in a list of topics
 public:
  void InitItem(const QEMBOExtraPkgItem& knowledgeInfo, Handler<int> callback, int index);
  void wake() override;

 private:
  Handler<int> btnClickAction;
  int curIndex = 0;
};
struct KnowledgePanel : Component {};  // marks the node of such a list

class MenuTabItem : public Component {
 public:
  Value operations;  // by subtype: what a click calls besides, such as "ShowLiveUI"
  FIELDS(Component, operations)

  void InitItem(const QEMBOPageExtraMenu& menuInfo, Handler<std::string /*code*/, int> callback, int index);
  void OnItemClick();
  void OnItemSelected() { node("selected").setActive(true); }
  void OnItemUnSelected() { node("selected").setActive(false); }
  const QEMBOPageExtraMenu& data() const { return m_menuInfo; }

 private:
  QEMBOPageExtraMenu m_menuInfo;
  Handler<std::string, int> callBack;
  int index = 0;
};

}  // namespace app
