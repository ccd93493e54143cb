-- A tray of sweets with numbers on them; icing joins those that make ten.
local levels = {  -- columns, rows, barriers, numbers, target, seconds before a refresh, seconds for three stars
  { 5, 4, 0, 12, 5, 8, 40 }, { 5, 4, 0, 13, 7, 8, 45 }, { 6, 4, 1, 15, 8, 8, 50 }, { 6, 4, 1, 16, 10, 8, 55 }, { 6, 5, 2, 18, 11, 10, 60 },
  { 7, 5, 2, 20, 12, 10, 60 }, { 7, 5, 3, 22, 14, 10, 65 }, { 8, 5, 3, 24, 15, 10, 65 }, { 8, 5, 4, 26, 17, 10, 70 }, { 8, 6, 4, 28, 18, 12, 70 },
  { 9, 6, 5, 30, 20, 12, 75 }, { 9, 6, 5, 32, 22, 12, 80 }, { 10, 6, 6, 34, 23, 12, 80 }, { 10, 6, 6, 36, 25, 12, 85 }, { 10, 7, 7, 38, 27, 15, 90 },
  { 11, 7, 7, 41, 29, 15, 90 }, { 11, 7, 8, 44, 31, 15, 95 }, { 12, 7, 8, 47, 34, 15, 100 }, { 12, 7, 9, 50, 36, 15, 100 },
  { 12, 8, 10, 53, 39, 18, 105 }, { 13, 8, 11, 56, 41, 18, 110 }, { 13, 8, 12, 59, 44, 18, 115 }, { 14, 8, 13, 62, 46, 20, 115 },
  { 14, 8, 14, 66, 50, 20, 120 }, { 14, 8, 15, 70, 54, 20, 125 },
}
local level_lines = each(levels, function(l, i)
  return table.concat({ i, l[1], l[2], l[3], l[4], l[5], "", l[6], l[7], l[7] * 3 // 2, l[7] * 2, l[7] * 3 }, "\t")
end)

local floors = each({ "#FFF7E6", "#FBE9CB" }, function(c) return picture(64, 64, rect(0, 0, 64, 64, 0, c)) end)
local tones = { "coral", "orange", "#E8B400", "leaf", "teal", "sky", "#5B6CFF", "grape", "pink", "stone" }
local sprites = each(tones, function(c)
  return picture(54, 54, group(clay { rim = 4, drop = 2 }, circle(27, 27, 26, ball(light(c, .25), c))), { pad = 6 })
end)
sprites[11] = stored("rock", 54)

local function bar(name, c, ...)
  return panel { name, w = 256, h = 110, r = 30, x = 496, y = 150, node { y = -20, pic = picture(216, 28, rect(0, 0, 216, 28, 14, "line")) },
    node { "FillImg", y = -20, pic = picture(216, 28, rect(0, 0, 216, 28, 14, down(light(c, .25), c))), run = { Picture = { fill = 1 } } }, ... }
end
local star_bar = bar("StarProgress", "sun", each({ .16, .45, .84 }, function(at, i)
  return node { x = (at - .5) * 216, star { size = 42, y = 22, on = false }, star { "star" .. i, size = 42, y = 22 },
    node { y = -20, pic = picture(4, 28, rect(0, 0, 4, 28, 0, "white")) } }
end))
star_bar.run = { StarProgressT605L2 = {} }

local function gauge(name, title, w)
  return panel { name, w = w, h = 60, r = 30, label { text = title, style = "note", x = 52 - w / 2 },
    label { "Text", text = "0", style = "head", font = 32, x = 36 } }
end
local function refresh(c) return button { w = 128, h = 128, r = 64, icon = "again", color = c } end
local ring = piece(focus(107, 107, 5), { scale = .6 })  -- cells of a small board are drawn twice as large
local by_remote = "按确定键开始，用方向键连线，再按确定键"

return include "indiegame" {
  levels = 25, stars = "earned", color = "pink", pass = { "T605L2PassEffect" }, lose = { "T605L2LoseSound", "T605L2Lose" }, failure = { stopsMusic = true },
  guide = { node { "GuideCheckFinger", off = true, run = { GuideCheckFinger = {} }, finger { "Hand", x = 22, y = -58 } },
    pill { "GuideRemoteHint", text = by_remote, w = 720, h = 68, x = 40, y = 300, off = true } },
  theme = "candy", title = "连线凑十", art = "lollipop", intro = "用手指连起来，凑成十！",
    remote = { ["用手指连起来，凑成十！"] = "把数字连起来，凑成十！" },
  voices = { T605L2NpcGuide = "用手指连起来，凑成十！", T605L2Guide1 = "按住二，向下滑到八，再松开手指。",
    T605L2Guide2 = "按住二，滑过三和五，再松开手指。",
    T605L2LoseSound = "时间到了，再试一次吧！" },
  sounds = { T605L2Bgm = "BGMStage", T605L2Pick = "EffectSelect", T605L2ItemFail = "EffectError1", T605L2Match = "EffectCurrect1",
    T605L2PassEffect = "EffectFinishLevel", T605L2Lose = "EffectPKLose" },
  templates = {
    node { "MapFloorItem", pic = floors[1], run = { MapFloorItemT605L2 = { goName = "MapFloorItem", spriteList = floors } }, ring },
    node { "MapNumberItem", run = { MapNumberItemT605L2 = { goName = "MapNumberItem", sprites = sprites, checkImg = ref "CheckImg" } },
      node { "CheckImg", off = true, pic = picture(62, 62, circle(31, 31, 30, "white", edge("#FF7FB8", 3)), { pad = 2 }) },
      node { "showImg", pic = sprites[1] }, label { "value", text = "1", style = "button", font = 36, edge = 3, y = 1 } },
    node { "ResultEffect", size = 60, label { text = "10", style = "title", font = 60, color = "sun" },
      run = { RecycleGo = { goName = "ResultEffect" }, Particles = { kind = 0, count = 10 },
        Anim = { clips = { animation1 = { scale = { 0, .3, .3, 1 }, y = { 0, 0, .5, 20 }, ease = "over" } } } } } },
  view = node { "GameView", fill = true, off = true,
    run = { GameViewT605L2 = { levelConfigAssets = "#level\twidth\theight\n" .. table.concat(level_lines, "\n"),
      itemParent = ref "MapItems", floorParent = ref "FloorItems", numberParent = ref "NumberItems", bg = ref "GameView/Bg",
      lineRenderer = ref "LineRender", refreshBtn = ref "RefreshInfo/Button", levelText = ref "Hor/Level/Text",
      scoreText = ref "Hor/Score/Text", targetScoreText = ref "TargetScore/Text", totalTimeText = ref "TotalTime/Text",
      starProgress = ref "StarProgress", timeProgress = ref "TimeProgress", challangeProgressImg = ref "TimeProgress/FillImg" } },
    node { "Bg", fill = true, run = { Touch = {} } },
    panel { "MapItems", w = 350, h = 286, r = 22, color = "pink", x = -136, y = -34,
      node { "FloorItems", at = "top left" },
      node { "LineRender", at = "top left", run = { Shape = { color = "#FF5FA8", width = 14, closed = false } } },
      node { "NumberItems", at = "top left" } },
    node { "GameInfo", fill = true,
      node { "Hor", x = 40, y = 300, run = { Row = { gap = 20 } },
        gauge("Level", "关卡", 220), gauge("Score", "分数", 190), gauge("TargetScore", "目标", 190), gauge("TotalTime", "时间", 230) },
      star_bar, bar("TimeProgress", "leaf", node { pic = "alarm-clock", size = 46, y = 24 }),
      pill { "Rule", text = "连起来，凑成10", w = 256, font = 28, x = 496, y = 50 },
      label { "RemoteHint", text = by_remote, style = "note", color = "ink", at = "bottom", x = -136, y = 24, off = true },
      node { "RefreshInfo", x = 480, y = -256, pic = picture(148, 148, circle(74, 74, 74, "cloud")),
        piece({ "Button", run = { CDBtn = { disableSprite = refresh("stone").pic } },
          label { "timeText", text = "", style = "button", font = 40, x = 52, y = 44 } }, refresh("orange")) } } },
  node { "GuideArea", node { "Guide1" }, node { "Guide2" } },
}
