// Scenes as data: a tree of named nodes with their components, as tools/pack writes it.
//
//   {"name": "Button_1", "x": -360, "y": -240, "w": 184, "h": 184, "pic": 0, "button": true, "kids": [...]}
//
// A component's references need no wiring: the field `panel` is the node called "panel", and a list takes the
// children of its node. The scene names a node only where they differ. For what is not there the loader makes a
// placeholder and notes it as missing, so a game runs before it has art.
#pragma once
#include "engine/node.h"

namespace eng {

// `pictures` are the ids that "pic" counts through. The node is not yet in the tree; Node::add wakes it.
Node* makeScene(const Value& root, const std::vector<std::string>& pictures = {});

}  // namespace eng
