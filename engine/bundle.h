// A bundle: one data-only file made by tools/pack. It holds a scene (a tree of nodes), pictures, sound clips
// and text tables. Everything in it is read with bounds checks; a damaged file gives an error and nothing else.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/node.h"

namespace eng {

class Bundle {
 public:
  // Puts the bundle's pictures and clips at the app's disposal for as long as somebody holds the bundle, or a
  // node made from it lives. Null, with the reason in error, when the file is damaged.
  static std::shared_ptr<Bundle> read(std::string file, std::string& error);
  static std::shared_ptr<Bundle> open(const std::string& path, std::string& error);
  ~Bundle();

  const Value& scene() const;  // the data of its scene; Null when it has none
  Node* make();                // a new copy of the scene, not yet in the tree; null without one
  const std::string* text(const std::string& name) const;  // a table or another text; null when absent
  std::vector<std::string> names() const;                  // of all entries
  std::vector<std::string> clips() const;                  // names of the sound clips

 private:
  struct Content;
  std::unique_ptr<Content> content_;
  std::weak_ptr<Bundle> self_;
  Bundle();
};

}  // namespace eng
