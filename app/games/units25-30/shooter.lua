-- shooter {title =, art =, ...}: a ship against saucers in three lanes, for the lesson and its challenge
local fleet, planets = include "units25-30/fleet", include "units25-30/planets"
local lanes = { -252, -74, 104 }  -- below the hearts and the clock

-- What passes with the stars: clouds and arrows in the lanes, and between these the belts. None looks like something to shoot at.
local passing = picture(1280, 720, fleet.specks .. planets.clouds(lanes) .. times(3, function(i)
  return times(3, function(k) return stroke(("M%g %g l24 30 l-24 30"):format(i * 350 - 190 + k * 36, 330 - lanes[i]), "#FFFFFF", 10, ('opacity="%g"'):format(.07 * k)) end)
end) .. planets.belts(lanes))
local light = picture(1600, 176, rect(0, 0, 1600, 176, 0, down({ "#FFE766", 0, .8 }, { "#FFE766", .3, .15 }, { "#FFE766", .7, .15 }, { "#FFE766", 1, .8 })))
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
    remote = { [intro] = "按上下键躲子弹，按确定键开火！", ["上下划，对准飞碟！"] = "按上下键，对准飞碟！", ["按星星，打飞碟！"] = "按确定键，打飞碟！" },
    voices = fleet.verdicts("T20L5", { PrimaryIntroduceT29L3 = intro, "上下划，对准飞碟！", "按星星，打飞碟！" }),
    sounds = fleet.sounds("T29L3", { Jiguang = "Diu", FeichuanChuxian = "Whoosh", FeichuanZuoyouYidong = "CardFly", FeichuanBaozha = "Crash" }),
    planets.roads(lanes), endless { "bg", pic = passing }, node { "lights", each(lanes, function(y) return node { y = y, alpha = 0, pic = light } end) },
    node { "enemies", off = true, each({ "coral", "teal", "grape" }, function(c)
      return node { "saucer", pic = fleet.saucer(c, 126), run = fleet.moves({ baozha = fleet.vanish }, { Body = { extent = { 100, 74 } } }) }
    end) },
    node { "jiguangPreset", pic = fleet.bolt(76, 18, "#35E0C8"), off = true, run = { Body = {}, [code .. "Jiguang"] = {} } },
    node { "enemyBullet", pic = picture(40, 40, circle(20, 20, 20, ball("#FFE0A0", "#FF4F4F"), edge("#FFFFFF", 2)), { pad = 2 }), off = true,
      run = { Body = { extent = { 28, 24 } }, [code .. "EnemyBullet"] = {} } },
    fleet.blast("enemyBulletEffect", 110), fleet.blast("dijiBaozhaTexiao"),
    node { "enemyRoot", x = 0 }, node { "bulletRoot", x = 0 }, node { "enemyBullets", x = 0 }, ship, node { "effects", x = 0 },
    steering { keys = { { "Attack", x = -72, y = 72, w = 108, h = 108, r = 54, alpha = .85 } }, swipe = true },
    node { fill = true, health { "aixingRoot", y = -140, size = 38, off = true, run = fleet.moves({ hit = { alpha = { 0, 1, .12, .2, .25, 1, .37, .2, .5, 1 } } }, { HealthCells = {} }) } },
    kids_of(t), node { "front", run = { ScreenWipe = {} } },
  }
end
