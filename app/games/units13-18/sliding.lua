-- sliding {title =, art =, timed =}: the raccoon's paintings on an easel, for the lesson and its challenge
local parts = include "units13-18/adventure"

-- Something stands in every part of a painting, so that no two pieces look alike
local function painting(sky, ground, big, small)
  local spots = { { 84, 84 }, { 576, 88 }, { 76, 262 }, { 586, 256 }, { 116, 418 }, { 552, 416 } }
  return picture(660, 495, rect(0, 0, 660, 495, 0, down(sky, light(sky, .7))) .. path("M0 340 Q200 270 380 330 T660 310 V495 H0z", down(light(ground, .2), ground))
    .. times(6, function(i) return art(small[i], spots[i][1], spots[i][2], 120) end) .. art(big, 330, 250, 420))
end
local paintings = {
  painting("#7FD0FF", "#6FCB62", "panda", { "sun-with-face", "butterfly", "tanabata-tree", "deciduous-tree", "tulip", "mushroom" }),
  painting("#FFC98A", "#E8B85C", "lion", { "cloud", "parrot", "palm-tree", "giraffe", "cactus", "turtle" }),
  painting("#B9A6F7", "#7FD068", "castle", { "rainbow", "balloon", "evergreen-tree", "unicorn", "sunflower", "rabbit" }),
  painting("#55C3EE", "#F2CD8A", "octopus", { "tropical-fish", "dolphin", "jellyfish", "blowfish", "coral", "crab" }),
}
local function image() return node { "Image", pic = paintings[1] } end

return function(t)
  local task = t.timed and "把空格旁边的图块推过去，把画拼好！" or "点空格旁边的图块，把画拼好！"
  return lesson {
    theme = "school", title = t.title, art = t.art, intro = task, friend = "plum",
    voices = { T16L5NpcTalk = task }, remote = { [task] = "按方向键，把画拼好！" }, fields = { textureList = paintings },
    sounds = { T16L5TitleMove = "EffectWhoosh", T16L5CardChange = "EffectCardFly", T16L5SuccessCardMove = "EffectReward" },
    t.timed and node { "swipeArea", fill = true } or nil,
    parts.master { x = -496, y = -200, size = 250 },
    node { y = -56, panel { "easel", w = 700, h = 540, r = 24, color = "wood", x = 1500,
      node { "well", w = 660, h = 495, pic = picture(660, 495, rect(0, 0, 660, 495, 0, "#7A4A2E")) },
      panel { x = -496, y = 150, w = 240, h = 190, r = 16, node { "model", scale = .32, w = 660, h = 495, y = 2, run = { Mask = {} }, image() } },
      node { "ExPos", x = 490, y = -160, pic = parts.framed(170, 176, "wood", "#7A4A2E") },
      node { "cards" }, board { "board", cell = 165 } } },
    node { "cardItem", off = true, size = 160, run = { Mask = {} }, image(),
      node { at = "top left", x = 24, y = -24, pic = picture(40, 40, circle(20, 20, 20, "paper")), label { "Text", text = "1", style = "head", font = 24 } } },
    t.timed and parts.clock() or nil,
  }
end
