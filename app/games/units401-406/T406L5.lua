return include "units13-18/lift" {
  title = "电梯转转转", art = "elevator", timed = true,
  floors = { { 2, 2, "panda", "lion", "house" }, { 3, 2, "bus", "elephant", "sailboat" }, { 3, 3, "owl", "monkey-face", "tiger-face" },
    { 3, 3, "teddy-bear", "castle", "cat-face" } },
}
