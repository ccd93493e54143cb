-- The personal centre's tab of skins.
return include "wardrobeTab" { class = "SkinPanel", scroll = "SkinScroll", words = "选一个朋友，在地图上陪着你",
  default = friend("orange", 140, { mood = "happy", arms = "wave" }) }
