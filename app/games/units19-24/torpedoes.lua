-- torpedoes {title =, art =}: a submarine in three lanes below an equation, for the lesson and its challenge
local battle = include "battle"
local lanes = { -250, -90, 70 }
-- Three currents, parted by strings of bubbles
local currents = picture(1600, 720, times(3, function(i)
  local y = 360 - lanes[i]
  return path(("M0 %g %s V%g %s z"):format(y - 70, ("q50 -12 100 0 t100 0 "):rep(8), y + 70, ("q-50 12 -100 0 t-100 0 "):rep(8)),
    down({ "#FFFFFF", 0, .42 }, { "#FFFFFF", .35, .1 }, { "#FFFFFF", 1, .24 })) .. times(11, function(k)
    return stroke(("M%g %g q22 -9 44 0 t44 0"):format(k * 151 - 110, y - 46 + k * 53 % 96), "#FFFFFF", 4, 'opacity=".38"') end)
end) .. times(40, function(i) return circle(i % 20 * 82 + 20, (i <= 20 and 360 or 520), 5 + i * 7 % 5, "#FFFFFF", 'opacity=".5"') end))
local boat = picture(190, 130, group(clay { rim = 6, drop = 4 }, stroke("M70 40 V10 H92", "stone", 12), path("M30 76 L0 46 V106z", "orange"),
  rect(150, 64, 40, 20, 8, "stone"), oval(92, 76, 78, 48, "sun")) .. circle(100, 74, 34, "#DFF4FF", edge("orange", 6)), { pad = 12 })
local body = picture(150, 80, group(clay { rim = 5, drop = 3 }, path("M100 40 L150 0 V80z", "coral"), rect(0, 12, 130, 56, 28, light("grape", .3)), rect(62, 12, 16, 56, 0, "sun"), rect(84, 12, 8, 56, 0, "sun")), { pad = 10 })
local head = picture(108, 108, group(clay { rim = 5, drop = 3 }, circle(54, 54, 52, "coral")) .. circle(54, 54, 41, "paper"), { pad = 10 })

local submarine = battle.fighter { "player", x = -900, y = lanes[2], node { scale = .86, x = 8, node { pic = boat },
  node { pic = friend("orange", 60, { ground = false }), x = 5, y = -8 } } }
submarine.run.Lanes = { places = lanes, secondsALane = .3, followsTap = true }

return function(t)
  return lesson {
    theme = "deep", title = t.title, art = t.art, intro = "答案是几？对准它，按星星！",
    remote = { ["答案是几？对准它，按星星！"] = "答案是几？对准它，按确定键！" },
    sounds = { T23L4BgMusic = "EffectPond", T23L4TiMuTanChu = "EffectPop", T23L4Attack = "EffectDiu", T23L4Boom = "EffectBurst",
      T23L4BoomDamage = "EffectCrash" },
    node { pic = currents },
    panel { "qustionPanel", w = 660, h = 92, r = 30, color = "#FFE9B8", y = 196, off = true, run = { Anim = {} },
      node { "timu", each(7, function(i) return label { tostring(i), text = "0", style = "head", font = 58, x = (i - 4) * 88, off = true, run = { Anim = {} } } end) } },
    node { "yulei", each(lanes, function(y, i)
      return node { "torpedo" .. i, x = 1100, y = y, node { pic = body, x = 90 }, node { pic = "bubbles", size = 56, x = 190, anim = "spin" },
        node { "head", pic = head, solid = true, run = { Touch = {} }, label { "Text", text = "0", style = "head", font = 52 } } }
    end) },
    submarine,
    battle.shot { "bullet", size = 50 }, battle.shot { "blast" }, health { "hearts" },
    steering { keys = { { "Up", x = 74 }, { "Down", x = 74 }, { "Attack", at = "bottom left", x = 78, y = 356, w = 112, h = 112 } }, swipe = true },  -- a torpedo that got past swims out behind the keys
  }
end
