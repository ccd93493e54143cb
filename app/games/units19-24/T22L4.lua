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
    .. (road and line("#A96A3E", 56) .. line("#FFE9B8", 46) .. line("#D69A5E", 4, 'stroke-dasharray="12 10"') or art("herb", 66, 64, 44))
    .. (sign and art(sign, 66, 30, 54) or "")) }
end
local drive = picture(1600, 720, path("M0 150 H560 Q900 150 1100 330 T1600 470 V720 H0z", down("#BDE98C", "#74CC5E"))
  .. art("deciduous-tree", 290, 420, 170) .. art("tulip", 420, 610, 60) .. art("sunflower", 240, 640, 60) .. rect(0, 183, 520, 50, 0, "#FFE9B8", edge("#A96A3E", 5)) .. rect(1080, 579, 520, 50, 0, "#FFE9B8", edge("#A96A3E", 5)))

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
