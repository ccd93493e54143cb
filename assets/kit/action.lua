-- Parts of games in which the child steers, races a clock or plays on a board. Their rules are in app/games/common/.

-- "T27L2": of the scene that is being made, for the clips of twins that share one part
function game_code() return SCENE:match("(T%d+L%d+)%.lua$") end

local keys = {  -- icon, corner, place, and the place when there is no key of the cross across from it
  Up = { "up", "left", 178, 282, alone = { 96, 216 } }, Down = { "down", "left", 178, 74, alone = { 96, 88 } },
  Left = { "back", "left", 74, 178, alone = { 88, 88 } }, Right = { "next", "left", 282, 178, alone = { 216, 88 } },
  Attack = { "star", "right", -110, 110, size = 150, color = "orange" },
  Return = { "undo", "right", -76, 196, color = "sky" }, Replay = { "again", "right", -76, 76, color = "orange" },
}

-- steering{keys = {"Up", "Down", "Left", "Right", "Attack", "Return", "Replay"}, swipe = true, attack = "star"}: the
-- remote's keys, any of them on the screen too, and with `swipe` a stroke anywhere. A key may bring fields of its own:
-- { "Up", at = "bottom right", x = -100, y = 100 }. It comes before whatever else can be touched.
function steering(t)
  local wanted = each(t.keys or {}, function(key) return type(key) == "table" and key or { key } end)
  local has = {}
  for _, key in ipairs(wanted) do has[key[1]] = true end
  local cross = (has.Up or has.Down) and (has.Left or has.Right)
  local function draw(own)
    local key = known(keys, own[1], "key")
    local size, place = key.size or (cross and 96 or 104), not cross and key.alone or { key[3], key[4] }
    return button(piece(own, { own[1], icon = own[1] == "Attack" and t.attack or key[1], w = size, h = size,
      r = key.color and size / 2 or 30, color = key.color or "grape", at = "bottom " .. key[2], x = place[1],
      y = place[2], run = { NormalButton = {} } }))
  end
  return piece(t, { name = "steering", fill = true, run = { Steering = {} },
    t.swipe and node { "swipeArea", fill = true, solid = true } or false,
    node { "MobileInputView", fill = true, run = { MobileControl = {} }, each(wanted, draw) } }, "keys swipe attack")
end

-- endless{"bg", pic =, downwards = true, speed = 40}: a picture whose ends fit each other, passing without end
function endless(t)
  needs(t, "pic")
  return piece(t, { run = { EndlessScroll = { downwards = t.downwards, speed = t.speed } }, each(3, function(i)
    return node { tostring(i), pic = t.pic, x = t.downwards and 0 or (i - 2) * t.pic.w,
      y = t.downwards and (i - 2) * t.pic.h or 0 }
  end) }, "pic downwards speed")
end

-- countdown{"clock", minutes = false}: the time that is left, below the rounds
function countdown(t)
  local w = t.minutes == false and 140 or 190
  return piece(t, pill { text = t.minutes == false and "0" or "00:00", art = "alarm-clock", w = w, h = 56, font = 32,
    at = "top right", x = -26 - w / 2, y = -136, run = { Countdown = { minutes = t.minutes } } }, "minutes")
end

-- health{"lives", of = 3, art = "red-heart", size = 44}: below the way back
function health(t)
  local of, size, figure = t.of or 3, t.size or 44, t.art or "red-heart"
  local w = of * (size + 4) + 26
  local hollow = picture(size, size, art(figure, size / 2, size / 2, size, { flat = "#D9CFF5" }))
  return piece(t, panel { w = w, h = size + 16, r = (size + 16) // 2, at = "top left", x = 26 + w / 2, y = -152,
    run = { HealthCells = {} }, row { "cells", gap = 4, y = 2, each(of, function()
      return node { pic = hollow, node { "full", pic = figure, size = size, anim = "pop" } }
    end) } }, "of size art")
end

-- board{"board", cell = 80}: takes presses on its cells, and has the remote's ring; the game brings what lies on it
function board(t)
  needs(t, "cell")
  return piece(t, { run = { GridCursor = {} },
    node { "cursor", size = t.cell, focus(t.cell - 14, t.cell - 14, 12) } }, "cell")
end
