-- What the shops' columns show: courses, memberships, the battle, and the signs of the zones.
local units, levels = dofile("assets/tables/units.lua"), dofile("assets/tables/levels.lua")
local firstOffered, lastOffered = 4, 8  -- no age group has these for free
local all = {}

local function ground(w, h, tint) return rect(0, 0, w, h, 24, down(light(tint, .75), light(tint, .3))) end
for number = firstOffered, lastOffered do
  local _, _, figure, beside, tint = table.unpack(units[number])
  all["unit" .. number] = picture(198, 120, ground(198, 120, tint) .. oval(99, 92, 86, 20, deep(tint, .12))
    .. art(figure, 88, 68, 80) .. art(beside, 152, 76, 52))
  for level, game in ipairs(levels[number]) do
    all["game" .. (number - 1) * 5 + level] = picture(198, 120, ground(198, 120, tint) .. art(game[4], 99, 60, 98))
  end
end

for days, card in pairs { [1] = { "sky", "glowing-star" }, [3] = { "coral", "trophy" }, [7] = { "grape", "crown" } } do
  local tint = card[1]
  all["vip_" .. days .. "day"] = picture(240, 240, rect(0, 0, 240, 240, 36, down(light(tint, .55), light(tint, .1)))
    .. rect(8, 8, 224, 224, 29, "none", 'stroke="#FFF" stroke-width="4" opacity=".6"') .. art(card[2], 120, 100, 140)
    .. times(days, function(day) return path(star_path(120 + (day - (days + 1) / 2) * 29, 200, 13, .5), "#FFFFFF") end))
end

all.battle = picture(464, 259, rect(0, 0, 464, 259, 34, down("#7CC8FF", "#DDF3FF"))
  .. art("cloud", 70, 44, 80) .. art("snow-capped-mountain", 232, 160, 190) .. art("trophy", 232, 50, 76)
  .. path("M0 192 Q232 166 464 192 V225 Q464 259 430 259 H34 Q0 259 0 225 Z", down("#5FD27A", "#35B45C"))
  .. art("lion", 78, 134, 104) .. art("panda", 386, 134, 104))
for zone, word in pairs { battle = "trophy", lesson = "books", vip = "crown", goods = "teddy-bear" } do
  all["zone_" .. zone] = stored(word, 64)
end
return all
