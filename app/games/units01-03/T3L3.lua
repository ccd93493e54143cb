-- The robot looks for a thing of the same kind. Each kind has two looks, and the robot's own is a third.
local robot = include "robot"
local kinds = {
  { "alarm-clock", "watch", "mantelpiece-clock" }, { "light-bulb", "candle", "flashlight" },
  { "mobile-phone", "telephone", "telephone-receiver" }, { "automobile", "bus", "delivery-truck" },
  { "hammer", "carpentry-saw", "screwdriver" },
}
local looks = {}
for _, kind in ipairs(kinds) do looks[#looks + 1], looks[#looks + 2] = kind[2], kind[3] end

return lesson {
  theme = "classroom", title = "给它找同伴", art = "toolbox", friend = "blueberry",
  intro = "看看机器人的肚子，哪个和它是同一类？", ask = "哪个和它是同一类？",
  voices = { T3L3Ask = "哪个和它是同一类？" }, sounds = robot.sounds,
  fields = { kinds = pictures(each(kinds, function(kind) return kind[1] end), 132), looks = pictures(looks, 132) },
  robot.scene { slots = 3, size = 164, gap = 120,
    hatch = { robot.plate("wanted", 142, "alarm-clock"), node { "inside" } },
    slot = function() return robot.plate("item", 164, "watch") end },
}
