-- What lies in a mine, as shapes in a box of 100 x 100, and the cave around it.
local treasure, vista = {}, include "vista"
local soft = clay { rim = 6, drop = 3 }

function treasure.stone(c)
  return group(soft, path("M8 66 L20 26 L52 12 L84 28 L94 66 L72 88 L28 88z", c, edge(c, 8))) .. stroke("M36 36 L48 50 L42 66 M66 44 L74 58", deep(c, .3), 4)
end
function treasure.ore(c)
  return group(soft, path("M10 60 L26 24 L60 14 L88 38 L86 74 L50 90 L22 82z", down(light(c, .45), c), edge(c, 8)))
    .. path("M30 34 L56 26 L50 48 L26 56z", "white", 'opacity=".55"') .. path(star_path(68, 60, 13, .35, 4), "white")
end
function treasure.crystal(c)
  return group(soft, path("M26 16 H74 L94 42 L50 92 L6 42z", c, edge(c, 5))) .. path("M26 16 H74 L66 42 H34z", light(c, .6))
    .. path("M34 42 H66 L50 92z", light(c, .3)) .. path("M6 42 L26 16 L34 42z M94 42 L74 16 L66 42z", light(c, .4))
end
function treasure.pic(kind, c, size) return picture(size, size, zoom(size / 100, treasure[kind](c)), { pad = 8 }) end
local function lying(kind, c, x, y, size) return move(x, y, zoom(size / 100, treasure[kind](c))) end

-- A gallery with its timbers and rails.
function treasure.cave()
  local function post(x) return rect(x, 40, 44, 600, 8, across("#D69A5E", "#B8763C")) .. circle(x + 22, 120, 6, "#8A5A34") end
  local roof = "M0 0 H1600 V70 " .. times(16, function(i) return ("L%d %d "):format(1600 - i * 100, i % 2 == 0 and 56 or 96 + i % 3 * 16) end) .. "z"
  local function lantern(x) return shine(x, 196, 170, "#FFE9A0", .7) .. stroke(("M%g 60 V160"):format(x), "#6A4A8A", 5)
    .. rect(x - 17, 168, 34, 46, 9, down("#FFF6C8", "#FFC95C")) .. rect(x - 21, 156, 42, 14, 6, "#7A5238")
    .. rect(x - 21, 210, 42, 10, 5, "#7A5238") end
  local roll = dice(12)
  return vista("cave", rect(0, 0, 1600, 720, 0, glow("#D9C6F2", "#A98FD8", "#7B62B8"))
    .. faint(.5, path("M0 720 V180 Q120 150 190 230 T300 420 T340 620z M1600 720 V170 Q1480 150 1410 240 T1300 420 T1260 620z", "#6A52A8"))
    .. times(34, function(i) local x = roll() * 420; return path(star_path(i % 2 == 0 and x or 1600 - x, 130 + roll() * 440, 5 + roll() * 6, .3, 4),
      ({ "#FFF3C0", "#BFF3FF", "#FFD3F0" })[i % 3 + 1], 'opacity=".7"') end)
    .. post(168) .. post(1388) .. lantern(330) .. lantern(1270)
    .. path(roof, "#6A52A8") .. rect(0, 610, 1600, 110, 0, down("#B08A78", "#8E6A66"))
    .. times(20, function(i) return rect(i * 84 - 60, 668, 30, 34, 5, "#7A5238") end) .. rect(0, 670, 1600, 11, 0, "#DAD5EE")
    .. lying("crystal", "teal", 196, 556, 70) .. lying("stone", "stone", 110, 570, 76) .. lying("crystal", "pink", 1352, 562, 62)
    .. lying("ore", "sun", 1420, 574, 60))
end

-- cart{"caseSpine1", size = 160}: a mine cart to choose; its load is its first child, "picture" unless told otherwise
function treasure.cart(t)
  local s = t.size
  local function wheel(x) return circle(x, s + 8, 19, "ink") .. circle(x, s + 8, 8, "stone") end
  local body = group(clay { rim = 5, drop = 4 }, rect(0, 0, s, s + 2, 24, "orange")) .. rect(10, 10, s - 20, s - 24, 16, "paper") .. wheel(s * .25) .. wheel(s * .75)
  return piece(t, { w = s, h = s, button = true, pic = picture(s, s, body, { pad = 30 }),
    t.load or node { "picture", size = s - 38, y = 2, run = { Picture = {} } }, focus(s, s, 24) }, "size load")
end

return treasure
