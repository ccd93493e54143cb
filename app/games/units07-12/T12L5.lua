-- For each friend a narrower pair of zones: how far the green and the yellow reach from the middle.
local zones = { { 71, 142 }, { 55, 113 }, { 40, 80 } }
-- Green is best, and yellow will do: so their faces say.
local function face(x, mouth)
  return circle(x - 9, 22, 4, "#FFFFFF") .. circle(x + 9, 22, 4, "#FFFFFF") .. stroke(("M%g 33 %s"):format(x - 10, mouth), "#FFFFFF", 5)
end
local function zone(reach, i)
  local inner, outer = reach[1], reach[2]
  local pic = picture(2 * outer, 56, rect(0, 0, 2 * outer, 56, 0, down("#FFE27A", "sun"))
    .. rect(outer - inner, 0, 2 * inner, 56, 0, down("#2FA056", "#1F8A45"))
    .. face(outer, "q10 12 20 0") .. group('opacity=".9"', face((outer - inner) / 2, "h20"), face(outer + (outer + inner) / 2, "h20")))
  local light = picture(2 * outer, 56, rect(0, 0, 2 * outer, 56, 8, "#FFFFFF", 'opacity=".75"'))
  return node { "tiao" .. i, y = 4, off = true, pic = pic, node { "sliderBlink", pic = light, off = true, anim = "pulse" } }
end

return include "parachute" { zones = each(zones, zone) }
