// Runs a scene file: the kit (assets/kit) checks it and says which pictures and voices it needs.
#pragma once
#include <map>
#include <string>

#include "tools/pack/pictures.h"

struct Scene {
  std::string file, json;
  std::map<std::string, Drawing> pictures;    // by id
  std::map<std::string, std::string> voices;  // what each clip says
  std::map<std::string, std::string> sounds;  // which of the app's effects each clip is
  std::map<std::string, std::string> files;   // which picture each file is, where pictures are all there is
};

Scene runScene(const std::string& file);    // throws with file, node and reason
Scene readVoices(const std::string& file);  // a file that returns {Clip = "text"}
