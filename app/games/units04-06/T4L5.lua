-- Two paintings of the shopping street hang in the picture shop. The right one carries the differences.
local props, differences, curtain = include "props", include "differences", include "curtain"
local box, soft, lit, shape = props.box, props.soft, props.lit, props.shape
local W, H = 540, 400

local function shelves(wall, c)
  return box(0, 0, W, H, 6, down(light(wall, .4), wall)) .. props.shelf(0, 12, W - 16) .. props.shelf(0, 180, W - 16)
    .. props.awning(-212, W - 20, c)
end
local street = box(0, 0, W, H, 6, down("#9ADBFF", "#F1FAFF"))
  .. times(5, function(i)
    local h = ({ 70, 110, 60, 96, 76 })[i]
    return box(i * 104 - 312, 110 - h / 2, 88, h, 8, ({ "#D7DEFF", "#FFDDE6" })[i % 2 + 1])
  end) .. box(0, 152, W, 96, 6, "#B9B2D9") .. stroke("M-250 182 H250", "white", 5, 'stroke-dasharray="30 30"')

local paintings = {  -- in the order of reading: what stands there, and what may stand there instead
  { base = shelves("#FFE7BE", "pink"), columns = 2, apart = 240,
    { "birthday-cake", "hamburger" }, { "doughnut", "soft-ice-cream" }, { "bread", "lollipop" }, { "cupcake" } },
  { base = street, columns = 3, apart = 174,
    { "sun", "cloud-with-rain" }, { "balloon", "kite" }, { "small-airplane", "dove" },
    { "bus", "fire-engine" }, { "bicycle", "motor-scooter" }, { "taxi" } },
  { base = shelves("#DDF6EE", "leaf"), columns = 3, apart = 174,
    { "red-apple", "green-apple" }, { "banana", "lemon" }, { "grapes", "blueberries" },
    { "strawberry", "cherries" }, { "pear", "peach" }, { "watermelon", "pineapple" } },
}

local function painting(name, x, differs)
  return node { name, x = x, y = -6, pic = shape(W + 44, H + 44, soft(box(0, 0, W + 44, H + 44, 20, lit("wood")))),
    each(paintings, function(t, number)
      return node { "ti" .. number, off = true, anim = "fade", pic = shape(W, H, t.base), node { "spots", each(t, function(looks, i)
        local column, row = (i - 1) % t.columns - (t.columns - 1) / 2, (i - 1) // t.columns
        return differences.spot { (t.columns == 2 and "Button4_" or "Button_") .. i, x = column * t.apart,
          y = (t.columns == 2 and 67 or 58) - row * 168, size = t.columns == 2 and 190 or 164, plain = looks[1], odd = differs and looks[2] or nil }
      end) } }
    end) }
end

return curtain(lesson {
  theme = props.place("gallery", props.room("#EADCFB", "#C9A2E8", 262)), intro = "哪里不一样？点一点！",
  voices = { T4L5TwoDiffEare = "有两个地方不一样，点一点！" },
  sounds = { T4L5ChangeQuestion = "EffectCardTurn", jiesu1 = "EffectPop" },
  painting("Image_1", -308), painting("Image_2", 308, true),
  mascot { x = -130, y = -292, size = 130 }, differences.tally { x = 50, y = -296 },
})
