-- Backgrounds by theme. Each is 1600 x 720, so that wide screens are covered; the middle 1280 are always seen.
-- Rule: pale and calm in the middle, details at the sides and the lower edge, nothing that looks like a button.
local W, H = 1600, 720

local function all(...) return rect(0, 0, W, H, 0, down(...)) end
local function place(list, draw) return table.concat(each(list, draw)) end
local function shine(x, y, r, c, strength) return circle(x, y, r, glow({ c, 0, strength }, { c, 1, 0 })) end

local function clouds(list)  -- { x, y, size, opacity }
  local soft = clay { rim = 10, dark = 0.10, bright = 0.8, shade = "#4C7BD9" }
  local shape = "M-86 24 a30 30 0 0 1 6 -58 a46 46 0 0 1 84 -18 a36 36 0 0 1 62 24 a28 28 0 0 1 14 52z"
  return place(list, function(p)
    local where = ('transform="translate(%g %g) scale(%g)" opacity="%g" '):format(p[1], p[2], p[3], p[4] or 0.92)
    return group(where .. soft, path(shape, "#FFFFFF"))
  end)
end
local function hill(points, fill)
  local outline = curve(points, true) .. ("L%d %d L0 %d Z"):format(W, H + 40, H + 40)
  return group(clay { rim = 12, dark = 0.16, bright = 0.5, shade = "#1F7A5A" }, path(outline, fill))
end
local function flowers(list)
  local petals = { "#FFFFFF", "#FFD94F", "#FF9CC8", "#C9A6FF" }
  return place(list, function(p, i)
    local blossom = times(5, function(k)
      local a = k * 2 * math.pi / 5
      return circle(7 * math.cos(a), 7 * math.sin(a), 5.5, petals[(i - 1) % 4 + 1])
    end)
    return move(p[1], p[2], stroke("M0 0 v16", "#3E9E54", 4), blossom, circle(0, 0, 4.5, "#FFB52E"))
  end)
end
function dice(seed)  -- numbers from 0 to 1, the same at every build
  return function()
    seed = (seed * 16807) % 2147483647
    return seed / 2147483647
  end
end
local function stars_above(n, seed, fill, low)
  local roll = dice(seed)
  return times(n, function()
    local x, y, r = roll() * W, roll() * low, 1 + roll() * 2.6
    return circle(x, y, r, fill, ('opacity="%.2f"'):format(0.35 + 0.6 * roll()))
  end)
end
local function bubbles(list)
  return place(list, function(p)
    local x, y, r = p[1], p[2], p[3]
    return circle(x, y, r, "#FFFFFF", 'opacity=".16"')
      .. circle(x, y, r, "none", 'stroke="#FFF" stroke-width="2.5" opacity=".55"')
      .. oval(x - r * .35, y - r * .4, r * .22, r * .14, "#FFFFFF", 'opacity=".8"')
  end)
end
local function window(x, y, w, h)
  local cloud = { { .3, .62, 0, 22 }, { .3, .6, 26, 28 }, { .3, .63, 54, 20 } }
  return group(clay { rim = 5, dark = 0.25 }, rect(x, y, w, h, 18, "#FFFFFF"))
    .. rect(x + 12, y + 12, w - 24, h - 24, 10, down("#9FDEFF", "#E6F8FF"))
    .. group('opacity=".9"', place(cloud, function(c)
      return circle(x + w * c[1] + c[3], y + h * c[2], c[4], "#FFFFFF")
    end))
    .. rect(x + w / 2 - 5, y + 8, 10, h - 16, 0, "#FFFFFF") .. rect(x + 8, y + h / 2 - 5, w - 16, 10, 0, "#FFFFFF")
end
local function planks(y, a, b)
  local gap = deep(a, 0.22)
  return rect(0, y, W, H - y, 0, down(a, b))
    .. times(9, function(i) return rect(i * 178 - 60, y, 4, H - y, 0, gap, 'opacity=".25"') end)
    .. rect(0, y, W, 8, 0, deep(a, 0.25), 'opacity=".35"')
end

themes = {}

function themes.meadow()
  return all("#7FD0FF", "#E9FAFF") .. shine(1330, 110, 190, "#FFF6C2", 0.95)
    .. clouds { { 232, 214, 0.8 }, { 1376, 236, 0.7 } }
    .. hill({ -40, 500, 200, 430, 480, 470, 800, 420, 1150, 470, 1400, 410, 1640, 470 }, down("#C9F2A4", "#9FE07F"))
    .. place({ { 236, 408, 150 }, { 1390, 384, 170 }, { 1500, 420, 120 } }, function(p)
      return art("deciduous-tree", p[1], p[2], p[3], { alpha = .9 })
    end)
    .. hill({ -40, 560, 260, 530, 560, 572, 860, 540, 1200, 580, 1640, 520 }, down("#A4E57C", "#6FCB62"))
    .. flowers { { 190, 620 }, { 262, 668 }, { 340, 640 }, { 1270, 660 }, { 1350, 620 }, { 1420, 676 }, { 70, 650 },
      { 1530, 640 } }
end

function themes.farm()
  return all("#86D5FF", "#FFF7DF") .. shine(270, 120, 190, "#FFF0B0", 1)
    .. clouds { { 214, 236, 0.62, 0.9 }, { 1352, 200, 0.8 } }
    .. hill({ -40, 430, 260, 400, 640, 440, 1000, 396, 1300, 430, 1640, 380 }, down("#F9E58A", "#E8CB5C"))
    .. art("house", 1356, 340, 160) .. art("deciduous-tree", 1490, 344, 150) .. art("deciduous-tree", 214, 350, 150)
    .. art("sunflower", 300, 410, 74) .. art("sunflower", 346, 418, 62)
    .. hill({ -40, 480, 300, 456, 700, 492, 1100, 456, 1640, 486 }, down("#B3E67E", "#79CF63"))
    .. times(17, function(i) return rect((i - 1) * 100 + 6, 470, 16, 74, 7, "#FFFFFF") end)
    .. rect(-10, 488, W + 20, 12, 6, "#FFFFFF") .. rect(-10, 516, W + 20, 12, 6, "#FFFFFF")
    .. hill({ -40, 566, 400, 540, 800, 560, 1200, 538, 1640, 566 }, down("#9ADF70", "#5FC259"))
    .. flowers { { 200, 640 }, { 1400, 640 }, { 90, 676 }, { 1500, 684 } }
end

function themes.sea()  -- seen from above: for the map
  local waves = { { 210, 250, .5 }, { 690, 200, .45 }, { 1270, 240, .5 }, { 900, 640, .5 }, { 1090, 330, .35 },
    { 560, 420, .35 }, { 1400, 500, .45 }, { 80, 470, .45 } }
  return all("#7DE3F4", "#3FBDEB", "#3AA8EE")
    .. oval(800, 420, 760, 300, glow({ "#B8F6F2", 0, 0.75 }, { "#B8F6F2", 1, 0 }))
    .. place(waves, function(p)
      local line = ("M%g %g q14 -10 28 0 q14 10 28 0"):format(p[1], p[2])
      return stroke(line, "#FFFFFF", 5, ('opacity="%g"'):format(p[3]))
    end)
end

function themes.deep()  -- under water
  local rays = "M420 0 L520 0 L360 720 L120 720z M760 0 L900 0 L860 720 L600 720z M1130 0 L1220 0 L1400 720 L1180 720z"
  return all("#8BEBF5", "#3DB5F2", "#2C77DB")
    .. group('opacity=".28"', path(rays, down({ "#FFFFFF", 0, .8 }, { "#FFFFFF", 1, 0 })))
    .. hill({ -40, 610, 300, 580, 700, 630, 1100, 590, 1640, 620 }, down("#FFE9B0", "#F0C983"))
    .. art("coral", 230, 590, 130) .. art("coral", 1400, 580, 150, { flip = true })
    .. art("spiral-shell", 420, 660, 56) .. art("spiral-shell", 1240, 660, 50, { flip = true })
    .. bubbles { { 250, 330, 16 }, { 280, 270, 9 }, { 1370, 300, 18 }, { 1340, 230, 10 }, { 1420, 190, 7 } }
end

function themes.space()
  return all("#2B2A72", "#5B3FA8", "#A05AC8") .. stars_above(90, 77, "#FFFFFF", 620)
    .. oval(500, 260, 520, 200, glow({ "#FF8FD0", 0, .28 }, { "#FF8FD0", 1, 0 }))
    .. art("ringed-planet", 262, 170, 190) .. art("full-moon", 1370, 150, 130)
    .. hill({ -40, 640, 300, 590, 800, 650, 1300, 580, 1640, 630 }, down("#D9B8F7", "#9B74D6"))
    .. oval(420, 664, 70, 14, "#8A62C9", 'opacity=".5"') .. oval(1180, 650, 90, 16, "#8A62C9", 'opacity=".5"')
end

function themes.classroom()
  return all("#FFF3D6", "#FFE7BE")
    .. times(11, function(i) return rect(i * 150 - 90, 0, 60, 560, 0, "#FFFFFF", 'opacity=".28"') end)
    .. window(196, 90, 190, 210) .. window(1216, 90, 190, 210) .. planks(556, "#E9B57C", "#D49457")
    .. rect(0, 540, W, 18, 0, "#FFFFFF") .. art("potted-plant", 226, 500, 120) .. art("books", 1384, 510, 96)
end

function themes.kitchen()
  local function tiles(i)
    return times(6, function(j) return rect(i * 100 - 96, j * 92 - 86, 92, 84, 12, "#FFFFFF", 'opacity=".45"') end)
  end
  return all("#DDF6EE", "#C8EEE4") .. times(17, tiles)
    .. window(1236, 130, 190, 190) .. rect(176, 236, 180, 16, 8, "#C98A52")
    .. art("honey-pot", 220, 200, 76) .. art("teapot", 306, 202, 76)
    .. group(clay { rim = 8, dark = .2 }, rect(-20, 548, W + 40, 40, 12, "#FFF8EE"))
    .. rect(0, 586, W, 140, 0, down("#FFB27A", "#F59A5C"))
    .. times(6, function(i) return rect(i * 270 - 240, 612, 240, 140, 16, "#FFC596", 'opacity=".7"') end)
end

function themes.city()
  local function tower(x, w, h, c)
    local columns = w // 44
    return group(clay { rim = 6, dark = .14, bright = .5 }, rect(x, 560 - h, w, h + 20, 14, c))
      .. times(h // 56, function(j)
        return times(columns, function(i)
          local left, top = x + 14 + (i - 1) * ((w - 22) / columns), 560 - h + 20 + (j - 1) * 52
          return rect(left, top, 22, 28, 6, "#FFFFFF", 'opacity=".65"')
        end)
      end)
  end
  return all("#9ADBFF", "#FFF0E4") .. clouds { { 236, 190, .7 }, { 1180, 210, .6 } }
    .. group('opacity=".75"', tower(150, 110, 260, "#B9C8FF"), tower(280, 130, 190, "#FFC7D6"),
      tower(1190, 120, 220, "#FFD9A8"), tower(1330, 140, 300, "#BFE6D9"), tower(430, 100, 150, "#D7C8FF"),
      tower(1080, 96, 140, "#B9E0FF"))
    .. rect(0, 556, W, 24, 0, "#E9E4F5") .. rect(0, 580, W, 140, 0, down("#8D86B5", "#7A72A6"))
    .. times(10, function(i) return rect(i * 170 - 130, 642, 90, 12, 6, "#FFFFFF", 'opacity=".75"') end)
end

function themes.museum()
  local function column(x)
    local stone = group(clay { rim = 7, dark = .2 }, rect(x, 90, 70, 470, 10, "#FFFDF6"),
      rect(x - 16, 70, 102, 34, 10, "#FFFDF6"), rect(x - 16, 540, 102, 30, 10, "#FFFDF6"))
    return stone .. times(3, function(i) return rect(x + i * 17 - 2, 110, 6, 426, 3, "#D8CDEB", 'opacity=".6"') end)
  end
  return all("#F4E8FF", "#E4D3FA") .. rect(0, 0, W, 62, 0, down("#C8A8F0", "#B591E6"))
    .. rect(0, 62, W, 10, 0, "#FFD873") .. column(190) .. column(1340) .. art("amphora", 320, 506, 110)
    .. art("classical-building", 1256, 500, 120) .. planks(566, "#D9B5EE", "#BC93DE")
end

function themes.fair()
  return all("#8BD8FF", "#FFF4E0") .. clouds { { 210, 190, .7 }, { 1390, 210, .8 } }
    .. art("ferris-wheel", 246, 380, 250, { alpha = .8 }) .. art("circus-tent", 1380, 410, 230, { alpha = .85 })
    .. hill({ -40, 540, 400, 500, 800, 530, 1200, 496, 1640, 540 }, down("#B8EA8C", "#7FD068"))
end

function themes.factory()
  local gears = { { 270, 170, 250, "#A9CDF3" }, { 430, 300, 150, "#B5D5F6" }, { 1350, 190, 260, "#A9CDF3" },
    { 1190, 110, 130, "#B5D5F6" } }
  return all("#D6ECFF", "#BFDDFB")
    .. place(gears, function(g) return group('opacity=".5"', art("gear", g[1], g[2], g[3], { flat = g[4] })) end)
    .. rect(0, 52, W, 20, 0, "#9DBFE8") .. times(14, function(i) return circle(i * 120 - 70, 62, 5, "#7FA5D6") end)
    .. rect(0, 560, W, 170, 0, down("#8FA8D8", "#7790C6")) .. rect(0, 560, W, 12, 0, "#FFFFFF", 'opacity=".35"')
end

function themes.night()
  return all("#27357F", "#5470C8", "#A9B8F0") .. stars_above(60, 5, "#FFF6D0", 420)
    .. art("crescent-moon", 1330, 130, 130)
    .. hill({ -40, 540, 300, 480, 800, 550, 1300, 470, 1640, 530 }, down("#5C7FD0", "#4463B4"))
    .. art("evergreen-tree", 250, 470, 160) .. art("evergreen-tree", 1400, 450, 180)
    .. hill({ -40, 620, 500, 590, 1000, 630, 1640, 590 }, down("#4A68BC", "#364E9C"))
end

function themes.party()  -- rays of light: results and awards
  local function ray(i)
    local a, b = i * math.pi / 6, i * math.pi / 6 + 0.26
    return path(("M800 330 L%.0f %.0f L%.0f %.0f Z"):format(800 + 1200 * math.cos(a), 330 + 1200 * math.sin(a),
      800 + 1200 * math.cos(b), 330 + 1200 * math.sin(b)), "#FFFFFF")
  end
  return rect(0, 0, W, H, 0, glow("#8F7BFF", "#6A4FE0", "#4A33B8")) .. group('opacity=".16"', times(12, ray))
end

-- More places for the later units -----------------------------------------------------------------

function themes.snow()
  return all("#A9DDFF", "#F3FBFF") .. clouds { { 230, 190, .7, .8 }, { 1380, 180, .8, .8 } }
    .. hill({ -40, 470, 260, 410, 640, 460, 1000, 420, 1380, 400, 1640, 460 }, down("#E8F5FF", "#C9E4FA"))
    .. art("evergreen-tree", 226, 400, 150) .. art("evergreen-tree", 330, 430, 100) .. art("snowman", 1350, 410, 150)
    .. hill({ -40, 570, 400, 540, 800, 576, 1200, 540, 1640, 570 }, down("#FFFFFF", "#DCEEFC"))
    .. stars_above(70, 31, "#FFFFFF", 540)
end

function themes.forest()
  local trees = { { 60, 330, 300 }, { 230, 370, 230 }, { 1380, 360, 250 }, { 1540, 320, 310 } }
  return all("#C4F0D0", "#F3FBD9") .. shine(800, 200, 420, "#FFFCE0", .9)
    .. place(trees, function(p) return art("deciduous-tree", p[1], p[2], p[3], { alpha = .85 }) end)
    .. hill({ -40, 520, 300, 480, 700, 520, 1100, 486, 1640, 510 }, down("#9EDB84", "#69BF66"))
    .. art("mushroom", 330, 540, 70) .. art("mushroom", 1290, 546, 60, { flip = true }) .. art("herb", 1394, 560, 80)
    .. hill({ -40, 620, 500, 596, 1000, 630, 1640, 600 }, down("#7FCB6C", "#4FA95A"))
end

function themes.desert()
  return all("#FFD9A0", "#FFF3D8") .. shine(1300, 130, 200, "#FFF6C8", 1)
    .. hill({ -40, 440, 300, 400, 700, 450, 1100, 390, 1640, 440 }, down("#FBD998", "#EDBB6C"))
    .. art("cactus", 250, 420, 150) .. art("cactus", 1366, 404, 120, { flip = true })
    .. hill({ -40, 560, 400, 530, 900, 570, 1300, 530, 1640, 560 }, down("#F8CB80", "#DDA055"))
end

function themes.beach()
  return all("#84D8FF", "#E8FAFF") .. clouds { { 250, 180, .7 }, { 1340, 160, .7 } }
    .. rect(0, 400, W, 180, 0, down("#55CBEA", "#8BE3EE"))
    .. hill({ -40, 560, 400, 530, 800, 560, 1200, 530, 1640, 560 }, down("#FFEBB8", "#F2CD8A"))
    .. art("palm-tree", 290, 400, 260) .. art("umbrella-on-ground", 1330, 470, 190)
    .. art("spiral-shell", 400, 650, 54) .. art("spiral-shell", 1230, 660, 50, { flip = true })
end

function themes.candy()
  return all("#FFD3E8", "#FFF5E6") .. clouds { { 230, 180, .8 }, { 1370, 170, .7 } }
    .. hill({ -40, 480, 300, 430, 700, 480, 1100, 430, 1640, 470 }, down("#FFC0DC", "#F99BC4"))
    .. art("lollipop", 266, 400, 190) .. art("cupcake", 1340, 400, 180) .. art("candy", 1220, 456, 66)
    .. hill({ -40, 580, 400, 550, 800, 584, 1200, 550, 1640, 580 }, down("#C9F0DC", "#93D9BC"))
end

-- backdrop("meadow", {...}): the node every screen starts with
local made = {}
function backdrop(theme, o)
  made[theme] = made[theme] or picture(W, H, known(themes, theme, "theme")())
  return piece(o or {}, { pic = made[theme] })
end
