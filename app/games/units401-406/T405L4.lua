-- The bar has one zone, which the game narrows and moves.
local function band(name, c, w, kids)
  return node { name, w = w, h = 44, pic = picture(16, 44, rect(0, 0, 16, 44, 5, down(light(c, .12), c)), { slice = { 5, 5, 5, 5 } }), kids }
end
return include "units07-12/parachute" {
  title = "高空跳伞", art = "parachute",
  zones = node { y = 4, band("safetyArea", "sun", 220, band("inner", "#1F8A45", 110)) },
  countdown { "clock" }, pill { "timeOverImg", text = "时间到！", art = "alarm-clock", w = 300, h = 90, font = 44, scale = 0 },
}
