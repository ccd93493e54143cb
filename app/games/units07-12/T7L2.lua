-- A friend holds up a towel, the scanner comes down in front of it, and the monitor beside them asks.
local props = include "props"

local kinds = {
  props.spiky_germ "#6FDB4F",
  props.drawing(stroke("M30 30 L16 20 M70 30 L84 20 M30 52 H12 M70 52 H88 M30 72 L16 82 M70 72 L84 82", "#FF7FB8", 7),
    rect(27, 4, 46, 92, 23, "#FF7FB8")) .. props.germs_face(38),
  props.drawing(path("M50 12 L90 84 H10z", "#FFB52E", edge("#FFB52E", 14))) .. props.germs_face(56),
}
local ring = picture(76, 76, circle(38, 38, 35, "#FFF6B8", edge("coral", 5)))
local function germ(drawing, i)
  return node { tostring(i - 1), run = { Anim = { clips = { daiji = { seconds = 1.6, turn = 8 },
    daiji_huidazhengque = { scale = { 0, 1, .3, 1.12, .6, 1 } } } } },
    node { "ring", pic = ring, scale = .5, off = true }, node { pic = props.picture(drawing, 70), scale = .5 } }
end

local towel = picture(470, 560, group(clay { rim = 5, drop = 6 }, stroke("M14 20 V550 M456 20 V550 M14 20 H456", "wood", 16),
  rect(30, 6, 410, 440, 20, "paper")) .. rect(30, 30, 410, 10, 0, "sky", 'opacity=".5"') .. rect(30, 414, 410, 10, 0, "sky", 'opacity=".5"'), { pad = 20 })
local housing = picture(470, 720, group(clay { rim = 7, drop = 8 }, rect(215, 0, 40, 290, 8, "#B7C3DE"), rect(0, 260, 470, 460, 40, "white"))
  .. rect(26, 286, 418, 408, 14, "#232A66"), { pad = 24 })
local beam = picture(410, 360, rect(0, 0, 410, 360, 0, down("#3F7BD9", "#35539F", "#3F7BD9"))
  .. times(11, function(i) return rect(0, i * 30, 410, 1.5, 0, "white", 'opacity=".14"') end)
  .. rect(0, 0, 410, 7, 0, "#8FF7FF") .. rect(0, 353, 410, 7, 0, "#8FF7FF"))
local monitor = picture(400, 570, group(clay { rim = 7, dark = .25, drop = 8 }, rect(0, 0, 400, 570, 40, "white"))
  .. rect(24, 24, 352, 160, 24, "#35539F") .. rect(24, 198, 352, 348, 24, "cloud")
  .. stroke("M44 164 H160 l10 -14 l12 24 l10 -10 H356", "#8FF7FF", 3, 'opacity=".6"'), { pad = 24 })

return props.on(props.surgery(), lesson {
  theme = "classroom", intro = "仔细看，每种细菌有几个？", friend = "blueberry",
  voices = { T7L2GameExplain = "仔细看，每种细菌有几个？", PrimaryIntroduceT7L2 = "刚才这种细菌有几个？点数字！" },
  sounds = { T7L2RabbitUp = "EffectJump", T7L2ScannerDown = "EffectWhoosh", T7L2Scanner = "EffectPkSearching",
    T7L2ShowTitle = "EffectPop", T7L2ScannerUp = "EffectWhoosh", T7L2Disappear = "EffectDiu" },
  node { "germs", off = true, each(kinds, germ) },
  node { x = -254, y = -1000, node { pic = towel, x = 144, y = 200 },
    mascot { "rabbit", friend = "strawberry", size = 260, x = -216, y = 90, arms = "wave" } },
  node { x = -110, y = -80,
    node { "scanner", y = 900, run = { Anim = { clips = { saomiao = { parts = { lamp = { alpha = { 0, 1, 1, .2, 2, 1, 3, .2, 4, 1 } } } } } } },
      node { pic = housing, y = 130 }, node { "lamp", y = 217, pic = picture(90, 12, rect(0, 0, 90, 12, 6, "leaf")) },
      node { w = 410, h = 400, run = { Mask = {} },
        node { y = 122, node { "maskPanel", pic = beam, run = { Mask = {} } } } } },
    -- In the window the germs start at -122, and so end at 65 when it has slid down by 187.
    node { "GermsGroup", y = 40, node { "germsParent", scale = 2 } } },
  node { x = 380, y = -52, pic = monitor,
    node { "answerGermsParent", x = -70, y = 186, each(kinds, function(drawing, i)
      return node { tostring(i - 1), pic = props.picture(drawing, 120), off = true }
    end) },
    label { "questionIcon", text = "?", style = "title", font = 100, x = 80, y = 186, off = true },
    -- While the scanner works, what there is to count; the numbers then come over it.
    grid { columns = 2, gap = 60, y = -87, each(4, function(i)
      return node { pic = kinds[i] and props.picture(kinds[i], 110) or "magnifying-glass-tilted-left", size = 110,
        anim = kinds[i] and { .4 * i, "sway" } }
    end) },
    grid { "answerBoard", columns = 2, gap = 20, y = -87, off = true, each(4, function(i)
      return card { i .. "_anim", w = 150, run = { Anim = { clips = { xiaochi = { scale = { 0, 1, .3, 0 } } } } },
        label { "Text", text = "1", style = "number", font = 76, y = 6 } }
    end) } },
})
