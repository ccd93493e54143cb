local fleet, planets = include "fleet", include "planets"
local radius = 216

local ring = picture(2 * radius, 2 * radius, circle(radius, radius, radius, "none", 'stroke="#C9B8FF" stroke-width="6" stroke-dasharray="2 16" stroke-linecap="round"'), { pad = 6 })
local mirror = picture(60, 560, rect(0, 14, 60, 532, 30, across({ "#7DF5E8", 0, 0 }, { "#7DF5E8", .5, .55 }, { "#7DF5E8", 1, 0 })) .. rect(23, 10, 14, 540, 7, across("#FFFFFF", "#9FE8FF"))
  .. circle(30, 14, 14, "teal") .. circle(30, 546, 14, "teal") .. circle(30, 280, 20, "teal", edge("#FFFFFF", 4)))
local function flag(number)
  return node { "flag" .. number, off = true, anim = "pop", label { text = tostring(number), style = "button", font = 34, x = 4, y = 17, edge = { 4, deep("coral", .5) } },
    pic = picture(64, 84, rect(2, 0, 7, 84, 3, "#FFFFFF") .. path("M9 2 H62 L54 25 L62 48 H9z", "coral", edge("#FFFFFF", 2)), { pad = 2 }) }
end
local function key(name, sign, side, c, text)
  return { name, icon = sign, color = c, w = 150, h = 150, r = 75, at = "bottom " .. side, x = side == "left" and 170 or -170, y = 170,
    label { text = text, style = "button", font = 32, y = -104, edge = { 4, "ink" } } }
end

return lesson {
  theme = "space", friend = "blueberry", intro = "转一转镜子，照到小旗，就按对勾！",
    remote = { ["转一转镜子，照到小旗，就按对勾！"] = "按向右键转镜子，照到小旗，就按确定键！" }, voices = { T30L5PassLevel = "旗子都拿到啦！" },
  sounds = fleet.sounds("T30L5", { ShowRing = "Bell", ShowPlane = "Pop", Rotation = "Tick", Portal = "Whoosh", Win = "Reward", HideStar = "Whoosh" }),
  fleet.night "giant", node { "stars", off = true, each(8, function(i) return node { "planet", pic = planets.planet(i, 98) } end) },
  node { "sky", y = -66, node { "ring", pic = ring, off = true }, node { "diagonal", pic = mirror, off = true },
    node { "starParent", each(8, function(i)
      local angle = math.rad(i * 45 - 22.5)
      return node { "place" .. i, x = radius * math.sin(angle), y = radius * math.cos(angle) }
    end) },
    node { "flagParent", each(3, flag) }, fleet.portal { "portal", size = 120, off = true },
    node { "ray", off = true, alpha = .8, run = { Shape = { color = "#FFF3B0", width = 8, closed = false } } },
    node { "image", off = true, anim = "pulse", node { pic = picture(130, 130, circle(65, 65, 64, glow({ "#FFF3B0", .35, .9 }, { "#FFF3B0", 1, 0 })), { detail = .5 }) },
      node { pic = fleet.ship(84), tint = "#A8F4FF" } },
    node { "plane", pic = fleet.ship(72), off = true, run = fleet.moves { xiaoshi = { scale = { 0, 1, 2, 0 }, turn = { 0, 0, 2, 540 } } } } },
  node { "caidai", off = true, run = { Particles = { kind = 1, count = 50 } } },
  node { "btn", fill = true, off = true, alpha = .5, steering { keys = { key("Right", "again", "left", "sky", "转一转"), key("Attack", "check", "right", "leaf", "跳过去") }, attack = "check" } },
}
