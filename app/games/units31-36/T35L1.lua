-- Four paths lead through the forest to the heroes' fence; the giant takes one of them.
local puppet = include "puppets"
local pitch = 89
local lanes = { 94, 94 - pitch, 94 - 2 * pitch, 94 - 3 * pitch }
local sounds = { T35L1walk = "EffectSteps", T35L1jurenAttack = "EffectCrash", T35L1jurenAttackedOrDie = "EffectHit" }
for name, effect in pairs { jiangjun = "EffectDiu", vilmo = "EffectSpray", xiaoxing = "EffectJump", guozai = "EffectDrum" } do
  sounds["T35L1" .. name .. "Attack"], sounds["T35L1" .. name .. "Die"] = effect, "EffectSob"
end

local field = picture(1600, 580, path("M0 30 Q400 -10 800 20 T1600 16 V580 H0z", down("#A5DF88", "#62B862"))
  .. times(4, function(i)
    local y = i * pitch - 30
    return rect(0, y - 27, 1600, 54, 0, down("#F3DDA8", "#E6C486"))
      .. times(7, function(k) return k > 1 and oval(k * 229 - 120 + i * 61 % 120, y, 15, 5, "#CFA56A", 'opacity=".45"') or "" end)
  end) .. times(16, function(i) return grass(i * 101 - 30, (i % 3 + 1) * pitch + 23, 20, "#57AE5C") end) .. bush(196, 44, 90, "#5DB55E")
    .. bush(1420, 40, 100, "#5DB55E")
  .. bush(210, 420, 110, "#4FA558") .. bush(1390, 424, 120, "#4FA558") .. grass(420, 410, 40, "#4FA558")
    .. blossoms { { 330, 400, 24 }, { 1290, 404, 24 } }, { pad = 40 })
-- Each hero guards the gate at the end of a path.
local gate = picture(190, 92, oval(72, 72, 62, 17, "#FFF3C9", edge("#D9A35C", 5)) .. group(clay { rim = 4, drop = 2 },
  rect(142, 30, 30, 12, 5, "#E8B070"), rect(142, 54, 30, 12, 5, "#E8B070"), path("M134 80 V22 L143 10 L152 22 V80z M164 80 V22 L173 10 L182 22 V80z", "wood")),
  { pad = 8 })
local danger = picture(900, 62, rect(0, 0, 900, 62, 31, across("#FFB25C", "#FFD98A"))
  .. times(9, function(i) return icon("back", i * 96 - 40, 31, 42, "white") end))

-- Neighbours stand a little left and right of each other, so that each is seen whole.
local function beside(lane) return lane % 2 * 60 - 30 end
local function hero(name, kind, lane, bullet)
  return node { name, x = -860, y = lanes[lane] + 8, puppet { "figure", kind = kind, size = 108, x = beside(lane), y = 12 },
    bullet and node { "bullet", pic = bullet, size = 60, x = beside(lane) + 40, off = true } }
end
local function number(name, x, more) return label(piece(more or {}, { name = name, text = "0", style = "number", font = 52, x = x, y = 3 })) end
local function signs(i, x)
  return { node { "fuhao" .. i, pic = icon_picture("plus", 52, "coral", 8), x = x },
    node { "fuhao" .. i .. "_1", pic = icon_picture("minus", 52, "#1F6FC4", 8), x = x, off = true } }
end
local function banner(name, text, tone) return ribbon { name, text = text, color = tone, w = 560, h = 130, font = 72, off = true, anim = "pop" } end

return lesson {
  theme = "forest", intro = "算一算，等于几？点数字！", sounds = sounds,
  voices = { T35L1GamePass = "巨人倒下啦！", T32L1FailLevel = "再试一次！" },
  fields = { juren = ref "juren_spine", questionBan = ref "sum/ban", answerParent = ref "answer/ban" },
  node { pic = field, y = -184 }, node { "lane", y = lanes[1], node { pic = danger, x = 90, y = -58 } },
  each(lanes, function(y, lane) return node { pic = gate, x = beside(lane) - 517, y = y - 12 } end),
  node { "rote", hero("wangjiangjun_spine", "cat", 1, "carrot"), hero("vilmo_spine", "rabbit", 2, "glowing-star"),
    hero("xiaoxing_spine", "bear", 3), hero("guozai_spine", "orange", 4) },
  node { "juren_spine", x = 990, puppet { "giant", kind = "goblin", size = 124, faces = -1, x = -110, y = 0 } }, node { "shots" },
  node { "sum", y = 213, panel { "ban", w = 620, h = 78, y = 320, color = "#FFF3C9", number("qnum1", -245), signs(1, -170),
    number("qnum2", -95), signs(2, -20), number("qnum3", 55), number("equals", 140, { text = "=" }),
    node { "wenhao", pic = "red-question-mark", size = 66, x = 232, anim = "pulse" },
    number("daan", 232, { off = true, color = "#1B7F3C", anim = "pop" }) } },
  node { "answer", x = 54, y = -302, row { "ban", x = 1100, gap = 30, each(4, function(i)
    return button { "snum" .. i, w = 150, h = 88, color = "sky", label { "Text", text = "0", style = "button", font = 52, y = 5, edge = { 5, "ink" } } }
  end) } },
  banner("gamewin", "闯关成功！", "leaf"), banner("gameover", "再试一次！", "orange"), wipe { color = "leaf" },
}
