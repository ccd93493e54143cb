-- A board game on the sea bed. A route is its cells as column and row, two digits each.
local puppet = include "puppets"
local routes = { "00 10 20 30 40 50 60 70 71 61 51 41 31 21 11 01 02 12 22 32 42 52",
  "02 12 22 32 42 52 62 72 71 61 51 41 31 21 11 01 00 10 20 30 40 50 60",
  "00 01 02 12 11 10 20 21 22 32 31 30 40 41 42 52 51 50 60 61 62 72 71 70" }
local function route(cells, n)
  local places, line = {}, ""
  for column, row in cells:gmatch("(%d)(%d)") do
    places[#places + 1] = { (column - 3.5) * 144, 120 - row * 138 }
    line = line .. (line == "" and "M" or "L") .. 640 + places[#places][1] .. " " .. 360 - places[#places][2]
  end
  return node { "dixing_" .. n, off = true, node { pic = picture(1280, 720, stroke(line, "#C98A4E", 44) .. stroke(line, "#FFE9B8", 32)) },
    node { "rote", each(places, function(place, i)
      local c = i == 1 and "#D9C8FF" or i == #places and "coral" or i % 2 == 0 and "#FFF6DC" or "#FFD98A"
      return node { tostring(i), x = place[1], y = place[2], pic = picture(112, 92, group(clay { rim = 5, drop = 4 }, rect(0, 0, 112, 92, 36, c)), { pad = 12 }),
        i == #places and node { pic = "chequered-flag", size = 80, y = 14 } or false }
    end) } }
end
local function sign(name, c)
  return node { name, pic = picture(80, 60, rect(0, 0, 80, 60, 18, c, edge("#FFFFFF", 4)), { pad = 4 }),
    label { "Text", text = "+1", style = "button", font = 40, edge = { 4, "ink" } } }
end
-- Z: seen from the front; B: from behind, where it has no face
local poses = {}
for side, face in pairs { Z = { alpha = { 0, 1 } }, B = { alpha = { 0, 0 } } } do
  poses[side .. "_daiji"] = { face = face, loop = true, seconds = 2.4, scaleY = .02, feet = true, armL = 4, armR = -4 }
  for name, lean in pairs { tiaozuo = 16, tiaoyou = -16 } do
    poses[side .. "_" .. name] = { face = face, y = { 0, 0, .3, 56, .6, 0 }, ease = "thrown", turn = { 0, 0, .2, lean, .6, 0 },
      armL = { 0, 0, .25, -110, .6, 0 }, armR = { 0, 0, .25, 110, .6, 0 } }
  end
end
local front = { alpha = { 0, 1 } }
poses.Z_huanhu = { face = front, mood = "glad", loop = true, up = { 0, 0, .3, .2, .6, 0 }, armL = { 0, -120 }, armR = { 0, 120 } }
poses.Z_kuqi = { face = front, mood = "sorry", loop = true, seconds = 1, head = 9 }
poses.Z_beidian = { face = front, mood = "sorry", loop = true, seconds = .12, x = 6, armL = { 0, -80 }, armR = { 0, 80 } }
local function sparks(name, kind) return node { name, off = true, run = { Particles = { kind = kind } } } end
local fish = node { "fish", run = { Anim = { clips = { dian = { loop = true, seconds = .15, turn = 10 } } } },
  node { "dian_texiao", off = true, each(2, function(i) return node { pic = "high-voltage", size = 90, x = i * 124 - 186, y = 50, anim = "pulse" } end) },
  node { "look", pic = picture(88, 88, circle(44, 44, 43, "ink") .. art("blowfish", 44, 44, 76)), node { pic = "high-voltage", size = 44, x = 32, y = 26 } } }

local voices = { "亮到几，就跳几步！", "还差钥匙哦！" }
for n = 1, 5 do
  voices["T24L1Qianjin" .. n], voices["T24L1Houtui" .. n] = "前进" .. n .. "步！", "后退" .. n .. "步！"
end

return lesson {
  theme = "deep", intro = "拿三把钥匙，别碰带电的鱼！", ask = "亮到几，就跳几步！", voices = voices,
  sounds = { T24L1HaidiBeijing = "EffectPond", T24L1Zoumadeng = "EffectTick", T24L1XiaoxingTiao = "EffectJump", T24L1AddReduceFoot = "EffectCardFly",
    T24L1BeiYuDian = "EffectSpray", T24L1Yaoshi = "EffectReward", T24L1ZhongdianCaidai = "EffectFinishLevel" },
  node { "dixing", each(routes, route) },
  node { "daoju", off = true, sign("plus", "leaf"), sign("minus", "grape"), node { "key", node { "look", pic = picture(84, 84, circle(42, 42, 41, "#2F7FE0") .. art("key", 42, 42, 68)) } }, fish },
  panel { w = 230, h = 92, r = 30, x = -490, y = -290, row { "yaoshi", gap = 4, each(3, function(i)
    return shadow { "slot" .. i, art = "key", size = 64, color = "line", node { "taken", pic = "key", size = 64, off = true, anim = "pop" } }
  end) } },
  halo { "landing", size = 130, off = true }, node { "items" }, puppet { "xiaoxing_spine", kind = "orange", size = 124, clips = poses },
  sparks("ruchang_texiao", 2), sparks("yaoshi_texiao", 0), sparks("footEffect", 4),
  panel { w = 620, h = 108, r = 36, color = "cloud", x = -20, y = -290, row { "tiban", gap = 12, each(6, function(n)
    return node { tostring(n), size = 86, node { "lit", off = true, pic = picture(86, 86, circle(43, 43, 41, "sun", edge("orange", 5)), { pad = 4 }) },
      label { text = tostring(n), style = "head", font = 56 } }
  end) } },
  node { "jump", button { "okButton", text = "跳", font = 56, w = 220, h = 96, color = "orange", x = 460, y = -290, anim = "pulse" } },  -- the wipe stays before it
  confetti { "win_texiao", off = true, clear = 0 }, wipe {},
}
