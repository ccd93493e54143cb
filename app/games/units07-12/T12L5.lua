-- For each friend a narrower pair of zones: how far the green and the yellow reach from the middle.
local zones = { { 71, 142 }, { 55, 113 }, { 40, 80 } }
local function zone(reach, i)
  local inner, outer = reach[1], reach[2]
  local pic = picture(2 * outer, 56, rect(0, 0, 2 * outer, 56, 0, down("#FFE27A", "sun"))
    .. rect(outer - inner, 0, 2 * inner, 56, 0, down("#2FA056", "#1F8A45")))
  local light = picture(2 * outer, 56, rect(0, 0, 2 * outer, 56, 8, "#FFFFFF", 'opacity=".75"'))
  return node { "tiao" .. i, y = 4, off = true, pic = pic, node { "sliderBlink", pic = light, off = true, anim = "pulse" } }
end

return include "parachute" { zones = each(zones, zone) }
