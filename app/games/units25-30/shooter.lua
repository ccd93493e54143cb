-- shooter {title =, art =, ...}: a ship against saucers in three lanes, for the lesson and its challenge
local fleet, vista = include "units25-30/fleet", include "vista"
local lanes = { -240, -50, 140 }  -- below the question line

local tints = { "#7DE0FF", "#B79CFF", "#FF9FD8" }
local roads = vista("roads", heavens "far" .. times(3, function(i)
  local y, c = 360 - lanes[i], tints[i]
  return rect(0, y - 84, 1600, 168, 0, down({ c, 0, .42 }, { c, .35, .12 }, { c, .65, .12 }, { c, 1, .42 }))
    .. times(2, function(side) return rect(0, y + (side * 2 - 3) * 84 - 2, 1600, 4, 2, light(c, .3), 'opacity=".7"') end)
end), include("units25-30/planets").ground)
-- What passes with the stars: clouds and arrows in the lanes, and between these belts of rocks with lamps. None looks like
-- something to shoot at.
local belts = { lanes[1] - 95, (lanes[1] + lanes[2]) / 2, (lanes[2] + lanes[3]) / 2, lanes[3] + 95 }
local roll = dice(5)
local function boulder(x, y, r)
  return oval(x, y, r, r * .8, ball("#BDB0F5", "#6A58B8"), edge("#4A3A94", 1.5))
    .. (r > 11 and oval(x - r * .25, y - r * .1, r * .26, r * .2, "#5F4DB0") .. oval(x + r * .4, y + r * .25, r * .17, r * .13, "#5F4DB0") or "")
end
local function lamp(x, y, c)
  return shine(x, y - 8, 44, c, .75) .. rect(x - 15, y, 30, 13, 6, down("#F2ECFF", "#A99AE8")) .. circle(x, y - 5, 9, ball("#FFFFFF", c), edge("#FFFFFF", 2))
end
local passing = picture(1280, 720, fleet.specks .. times(3, function(i)
  local y = 360 - lanes[i]
  return times(2, function(k)
    local x = (k * 640 + i * 210) % 1280
    return oval(math.min(math.max(x, 230), 1050), y, 220, 70, glow({ tints[i], 0, .3 }, { tints[i], 1, 0 }))
  end) .. times(3, function(k) return stroke(("M%g %g l24 30 l-24 30"):format(i * 350 - 190 + k * 36, y - 30), "#FFFFFF", 10, ('opacity="%g"'):format(.07 * k)) end)
end) .. times(#belts, function(i)
  local y = 360 - belts[i]
  return times(24, function(k)
    return boulder(k * 52 - 20 + roll() * 16, y - 8 + roll() * 14, 5 + roll() * roll() * 14)
  end) .. times(2, function(k) return lamp(k * 640 - 480 + i % 2 * 320, y, i % 2 == 0 and "#FFD94F" or "#7DF5E8") end)
end))
local function limping(by) return { loop = true, seconds = 1 / by, turn = 2 * by, parts = { smoke = { alpha = { 0, by / 2 } } } } end

return function(t)
  local code, intro = game_code(), "上下划，躲开子弹，按星星开火！"
  local ship = fleet.runner { "feichuan", size = 130, x = -870, y = lanes[2], off = true,
    clips = { daiji2 = limping(1), daiji3 = limping(2), daiji4 = { turn = { 0, 0, .8, -200 }, alpha = { 0, 1, .8, .3 } } },
    also = { Lanes = { places = lanes, secondsALane = .41 }, Body = { extent = { 84, 44 } }, [code .. "Player"] = {} },
    node { "smoke", pic = "cloud", size = 54, x = -34, y = 44 }, node { "fireHole", x = 64 } }
  ship.run.Anim.clips.daiji.parts.smoke = { alpha = { 0, 0 } }
  return lesson {
    theme = "space", title = t.title, art = t.art, banners = true, friend = "blueberry", intro = intro,
    remote = { [intro] = "按上下键躲子弹，按确定键开火！" },
    voices = fleet.verdicts("T20L5", { PrimaryIntroduceT29L3 = intro }),
    sounds = fleet.sounds("T29L3", { Jiguang = "Diu", FeichuanChuxian = "Whoosh", FeichuanZuoyouYidong = "CardFly", FeichuanBaozha = "Crash" }),
    roads, endless { "bg", pic = passing },
    node { "enemies", off = true, each({ "coral", "teal", "grape" }, function(c)
      return node { "saucer", pic = fleet.saucer(c, 150), run = fleet.moves({ baozha = fleet.vanish }, { Body = { extent = { 110, 84 } } }) }
    end) },
    node { "jiguangPreset", pic = fleet.bolt(76, 18, "#35E0C8"), off = true, run = { Body = {}, [code .. "Jiguang"] = {} } },
    node { "enemyBullet", pic = picture(40, 40, circle(20, 20, 20, ball("#FFE0A0", "#FF4F4F"), edge("#FFFFFF", 2)), { pad = 2 }), off = true,
      run = { Body = { extent = { 28, 24 } }, [code .. "EnemyBullet"] = {} } },
    fleet.blast("enemyBulletEffect", 110), fleet.blast("dijiBaozhaTexiao"),
    node { "enemyRoot", x = 0 }, node { "bulletRoot", x = 0 }, node { "enemyBullets", x = 0 }, ship, node { "effects", x = 0 },
    steering { keys = { { "Attack", at = "right", x = -84, y = (lanes[1] + lanes[2]) / 2, w = 108, h = 108, r = 54, alpha = .85 } }, swipe = true },
    node { fill = true, health { "aixingRoot", y = -140, size = 38, off = true, run = fleet.moves({ hit = { scale = { 0, 1, .25, 1.5, .5, 1 } } }, { HealthCells = {} }) } },
    kids_of(t), node { "front", run = { ScreenWipe = {} } },
  }
end
