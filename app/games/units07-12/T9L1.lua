-- Three posters on the wall of the hangar, each cut into nine tiles. No two tiles of one look alike, and the big
-- machine in the middle reaches into nearly all of them.
local props = include "props"
local cell, drawn = 294, 180  -- a tile on the board, and as it is drawn
local whole = 3 * drawn

local function sky(...) return rect(0, 0, whole, whole, 0, down(...)) end
local function ground(y, c) return path(("M0 %g Q140 %g 270 %g T540 %g V540 H0z"):format(y, y - 50, y, y - 20), c) end
local posters = {
  sky("#5DBDFF", "#E4F6FF") .. art("sun", 70, 70, 170) .. art("cloud", 470, 60, 150) .. ground(450, "#8FD977")
    .. art("house", 80, 460, 130) .. art("deciduous-tree", 480, 450, 150) .. art("bird", 60, 250, 84) .. art("balloon", 270, 56, 90)
    .. art("butterfly", 490, 240, 76) .. art("tulip", 290, 490, 76) .. art("small-airplane", 270, 250, 470),
  sky("#C9B8FF", "#F1ECFF") .. art("rainbow", 90, 90, 200) .. art("balloon", 476, 66, 120) .. ground(440, "#55CBEA")
    .. art("sailboat", 84, 460, 140) .. art("spouting-whale", 460, 470, 140) .. art("dove", 470, 290, 100)
    .. art("helicopter", 270, 240, 460),
  sky("#2B2A72", "#A05AC8") .. art("ringed-planet", 100, 100, 210) .. art("globe-showing-asia-australia", 470, 470, 260)
    .. art("star", 270, 50, 70) .. art("crescent-moon", 486, 270, 90) .. art("rocket", 266, 266, 500),
}

local function board(poster, n)
  return node { "stage" .. n .. "Root", x = -210, y = -7, size = 3 * cell, off = true, each(9, function(k)
    local column, line = (k - 1) % 3, (k - 1) // 3
    return node { ("picture%dstage%d"):format(k, n), x = (column - 1) * cell, y = (1 - line) * cell, size = cell - 6, button = true,
      pic = picture(drawn, drawn, move(-column * drawn, -line * drawn, poster)), piece({ scale = 1 / .6 }, focus(174, 174, 4)) }
  end) }
end

local frame = picture(570, 570, group(clay { rim = 6, drop = 8 }, rect(0, 0, 570, 570, 22, "wood")) .. rect(16, 16, 538, 538, 6, deep("wood", .5)), { pad = 24 })
local dashed = picture(310, 310, rect(0, 0, 310, 310, 22, "white", 'fill-opacity=".55" stroke="#8A5CF0" stroke-width="5" stroke-dasharray="16 12"')
  .. art("white-question-mark", 155, 155, 150, { flat = "#B9AEDD" }), { pad = 6 })
local picked = picture(cell, cell, rect(9, 9, cell - 18, cell - 18, 16, "white", 'fill-opacity=".25" ' .. edge("white", 26))
  .. rect(9, 9, cell - 18, cell - 18, 16, "none", edge("coral", 16)), { pad = 8 })

return lesson {
  theme = "factory", intro = "点两块，换一换，把图拼好！", friend = "blueberry",
  sounds = { T9L1MV = "EffectCardFly", T9L1GD = "EffectCardTurn" },
  node { x = -50, y = -50, scale = .6,
    node { "frameKuang", x = -210.49, y = 1000, off = true, node { pic = frame, scale = 1 / .6, y = 4 } },
    each(posters, board),
    node { x = -210, y = -7, node { "hightLightCursor2", pic = picked, off = true } } },
  node { "xuxian", x = 360, y = 76, pic = dashed, off = true, anim = "fade" },
  each(posters, function(poster, n)
    return node { "cankao" .. n, x = 360, y = 76, pic = picture(284, 284, zoom(284 / whole, poster)), off = true, anim = "fade" }
  end),
  node { x = 360, y = -220, props.dressed(mascot { "xiaoxing", x = 600, size = 240, arms = "wave", off = true }, props.hard_hat) },
}
