local parts = include "adventure"
return include "lift" {
  floors = { { 2, 2, "panda", "lion", "house" }, { 3, 2, "bus", "elephant", "sailboat" }, { 3, 3, "owl", "monkey-face", "tiger-face" } },
  top = node { x = 110, y = -110, pic = parts.figure("monkey-face", "grape", 420), anim = "breathe", node { pic = "crown", size = 130, y = 204 } },
}
