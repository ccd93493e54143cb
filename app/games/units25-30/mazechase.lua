-- What the two chases through a maze share: rocks, those who wander between them, the gate, and the scene around
local fleet = include "units25-30/fleet"
local chase = {}

chase.rock = picture(30, 58, path("M14 1 L27 10 L29 34 L24 54 L10 57 L2 42 L1 16z", across("#D8C6F2", "#9C84CC"), edge("#6A52A8", 2))
  .. circle(12, 20, 4, "#8A72BC") .. circle(18, 40, 3, "#8A72BC"), { pad = 2 })
chase.gate = picture(24, 92, rect(4, 0, 16, 92, 8, "coral") .. times(4, function(i) return rect(4, i * 19 - 6, 16, 8, 0, "#FFFFFF") end))
-- A deck in space, as large as its maze: the game sets its size.
local deck = group(clay { rim = 8, drop = 8 }, rect(0, 0, 400, 400, 64, "#7C6AD0")) .. rect(16, 16, 368, 368, 50, "#2C2070") .. rect(22, 22, 356, 356, 46, "none", edge("#5FD0FF", 3) .. ' opacity=".55"')
  .. times(4, function(i) return turn(i * 90, 200, 200, circle(30, 30, 9, "#C9B8FF"), circle(30, 30, 4, "#5A49A8"), rect(52, 4, 40, 8, 4, "#FFD91F")) end)
chase.floor = node { "floor", pic = picture(400, 400, deck, { pad = 24, slice = { 124, 124, 124, 124 } }), w = 1000, h = 700 }
chase.shot = picture(30, 22, oval(15, 11, 15, 11, glow({ "#FFFFFF", .3, 1 }, { "#35E0C8", 1, 1 })))

-- It looks to the right, where it goes.
function chase.enemy(t, c)
  return piece(t, { off = true, run = fleet.moves({ shanshuo = fleet.blink, daiji = { loop = true, seconds = .8, scale = .06 } }, t.also),
    pic = picture(62, 62, path(star_path(31, 31, 30, .76, 9), ball(light(c, .4), c), edge(deep(c, .3), 2)) .. times(2, function(i)
      return circle(38, i * 18 + 4, 8.5, "#FFFFFF") .. circle(41, i * 18 + 4, 4.5, "ink")
    end), { pad = 3 }) }, "also")
end

local way_out = picture(110, 76, times(3, function(i) return stroke(("M%g 14 l22 24 l-22 24"):format(i * 32 - 18), i == 3 and "#FFE14A" or "#7DF58A", 13) end), { pad = 8 })
function chase.lesson(t)
  local intro = "按箭头飞，按星星打小怪！"
  return lesson {
    theme = "space", title = t.title, art = t.art, banners = true, friend = "plum", intro = intro,
    remote = { [intro] = "按方向键飞，按确定键打小怪！" },
    voices = fleet.verdicts("T20L5", { PrimaryIntroduceT29L5 = intro, "出口开啦，快飞出去！" }),
    sounds = fleet.sounds("T29L5", { FeichuanFei = "Engine", JiguangQiu = "Diu", Baozha = "Burst", FeichuanBeiXishou = "Lift", TimukuangTuichang = "Whoosh" },
      { T7L4ChoiceItem = "EffectPop" }),
    fleet.night "rose", node { "field", scale = .8, x = 62, y = -58, kids_of(t), node { "wayOut", off = true, anim = "pulse", node { pic = way_out, x = 40 } } }, node { "effects", x = 0 },
    steering { off = true,  -- a little closer together, clear of the maze
      keys = { { "Up", x = 172 }, { "Down", x = 172 }, "Left", { "Right", x = 270 }, { "Attack", x = -98, y = 98, w = 130, h = 130, r = 65 } } },
    pill { t.clock, id = t.time, text = "00:00", art = "alarm-clock", w = t.time == "timeText" and 150 or 190, h = 56, font = 32, scale = .85, at = "top right", x = -107, y = -125 },
    ribbon { t.time_up, text = "时间到！", color = "sky", w = 560, h = 130, font = 72, off = true, anim = "pop" },
  }
end

return chase
