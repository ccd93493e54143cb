-- Road tiles on a hillside. Boards row by row, as they are when solved; the letters stand in RoadBoard.h.
local boards = { "S-7." .. "..|." .. "..|." .. "..LE", "S7.." .. ".L7." .. "..|." .. "..LE", "S--7" .. ".r-J" .. ".|.." .. ".L-E" }
local roads = { { "-", "M0 66 H132" }, { "|", "M66 0 V132" }, { "7", "M0 66 Q66 66 66 132" }, { "J", "M66 0 Q66 66 0 66" },
  { "r", "M132 66 Q66 66 66 132" }, { "L", "M66 0 Q66 66 132 66" }, { "S", "M0 66 H132", "house" }, { "E", "M0 66 H132", "chequered-flag" },
  { "." } }

local function tile(kind)
  local letter, road, sign = table.unpack(kind)
  local ground = sign and "#B9AEDD" or "#8FD96E"
  local function line(c, width, more) return path(road, "none", ('stroke="%s" stroke-width="%d" %s'):format(c, width, more or "")) end
  return node { letter, solid = true, run = { Touch = {} }, pic = picture(132, 132,
    rect(2, 2, 128, 128, 14, deep(ground, .25)) .. rect(2, 2, 128, 122, 14, down(light(ground, .25), ground))
    .. (road and line("#A96A3E", 56) .. line("#FFE9B8", 46) .. line("#D69A5E", 4, 'stroke-dasharray="12 10"') or tree(54, 100, 76, "#4FAE57") .. bush(96, 104, 44, "#6CC25A"))
    .. (sign and art(sign, 66, 30, 54) or "")) }
end
local function lane(from, y)
  return rect(from, y, 520, 56, 0, "#A96A3E") .. rect(from, y + 5, 520, 46, 0, down("#FFF0CC", "#F7DDA2")) .. times(11, function(i)
    return rect(from + i * 48 - 40, y + 26, 26, 4, 2, "#D69A5E") end)
end
local drive = picture(1600, 960, move(0, 120, path("M0 150 H560 Q900 150 1100 330 T1600 470 V840 H0z", down("#C9EE9A", "#8ED86E", "#5FBE5C")),
  tree(206, 178, 110, "#7CCB72"), tree(470, 176, 86, "#8FD08E"), lane(0, 180), lane(1080, 576),
  oval(430, 520, 96, 34, "#5FAE5A"), oval(430, 516, 90, 30, down("#8FE3EE", "#4FB8E8")), stroke("M380 512 h34 M432 524 h40", "#FFFFFF", 4, 'opacity=".7"'),
  tree(262, 430, 190), bush(196, 470, 110), bush(336, 350, 80), grass(498, 470, 40), rock(498, 548, 50), bush(220, 684, 150), grass(330, 640, 50),
  blossoms { { 300, 560, 28 }, { 396, 640, 26 }, { 470, 688, 30 }, { 214, 560, 24 } }, tree(1390, 560, 170), bush(1300, 566, 90), bush(1130, 548, 80),
  bush(1400, 700, 150), grass(1120, 690, 46), blossoms { { 1190, 680, 28 }, { 1280, 700, 26 } }))

local function hint(board, i)
  local shapes = ""
  for at = 0, 15 do
    for _, kind in ipairs(roads) do
      if kind[2] and kind[1] == board:sub(at + 1, at + 1) then
        shapes = shapes .. move(at % 4 * 132, at // 4 * 132, stroke(kind[2], "coral", 12, 'stroke-dasharray="2 22"'))
      end
    end
  end
  return node { "luxiantishi" .. i, pic = picture(528, 528, shapes), off = true, anim = "fade" }
end

return lesson {
  theme = "meadow", intro = "点空格旁边的路块，把路接起来！", friend = "pear",
  voices = { T22L4HuanHu = "路通啦！" }, fields = { boards = boards },
  sounds = { T22L4PanelEnter = "EffectLift", T22L4PanelExit = "EffectWhoosh", T22L4DaLuanGezi = "EffectCardTurn", T22L4KaiCe = "EffectEngine" },
  steering {}, node { pic = drive }, node { "kinds", off = true, each(roads, tile) },
  node { "levelPanle", y = 800, node { pic = picture(564, 564, group(clay { rim = 6, drop = 8 }, rect(0, 0, 564, 564, 26, "wood"))
    .. rect(16, 16, 532, 532, 16, deep("wood", .55)), { pad = 20 }) }, node { "tiles" }, node { "notiSpine", each(boards, hint) } },
  node { "car", x = -380, y = 152, node { "tuiche_chemian", pic = "automobile", size = 104, flip = true, y = 26 },
    node { "tuiche_zhengmian", pic = "oncoming-automobile", size = 88, y = 16, off = true } },
  mascot { "npc", friend = "pear", x = 470, y = -100 },
}
