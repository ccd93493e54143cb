-- The challenge screen, a page of the scripts: assets/QBLuaFramework/Lua/QBChallenge.lua fills it and leads through it.
local layers = 10

-- The model of a challenge's card: its figure, its name, and a dot for each layer that the child has passed.
local function challenge()
  local w, h = 232, 252
  return card { "model", w = w, h = h, lip = "grape", off = true,
    node { "figure", size = 136, y = 42, pic = "mountain" },
    label { "name", text = "卫星大冒险", style = "head", font = 28, y = -48 },
    row { "dots", y = -84, gap = 3, each(layers, function(layer)
      return node { "layer" .. layer, pic = dot_picture(16, "#B9A6E8"), node { "passed", pic = dot_picture(16, deep("leaf", .1)), off = true } }
    end) },
    pill { "best", text = "10关", w = 92, h = 46, font = 26, color = "sun", x = 72, y = 108, off = true },
    node { "trophy", pic = "trophy", size = 72, x = -88, y = 104, off = true } }
end

-- Ten steps up a hill; a friend stands on the one that was played.
local function stairs()
  local function step(layer, name, c, ink)
    local h = 44 + 9 * layer
    return node { name, y = h / 2, off = name == "passed" or nil,
      pic = picture(58, h, rect(0, 0, 58, h, 14, deep(c, .2)) .. rect(0, 0, 58, h - 5, 14, down(light(c, .3), c))),
      label { text = tostring(layer), style = "head", font = 28, color = ink, y = h / 2 - 24 } }
  end
  local function climber(name, mood, arms)
    return node { name, pic = friend("orange", 124, { mood = mood, arms = arms, ground = false }), y = 52,
      anim = mood == "happy" and "hop" or "breathe", off = name == "sorry" or nil }
  end
  return node { "stairs", y = -104,
    each(layers, function(layer)
      return node { "step" .. layer, x = (layer - 5.5) * 64, step(layer, "ahead", "#E6DEFA", "ink"),
        step(layer, "passed", "sun", "ink"), node { "top", y = 44 + 9 * layer } }
    end),
    node { "prize", pic = "trophy", size = 76, x = 4.5 * 64, y = 172, anim = "sway" },
    node { "climber", x = -4.5 * 64, y = 53, climber("glad", "happy", "up"), climber("sorry", "sad", "down") } }
end

return node { fill = true, run = { LuaBehaviour = {} },
  voices = {
    ChallengeChoose = "选一个挑战，看看你能闯过几关！",
    ChallengePassed = "闯关成功！去下一关吧！",
    ChallengeFailed = "差一点点，再试一次吧！",
    ChallengeAllPassed = "十关全部通过，你太厉害啦！",
    ChallengeLeave = "要离开挑战吗？",
  },

  backdrop("fair", { "hall", fill = true, solid = true, run = { Picture = { covers = true } },
    round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 },
    ribbon { "heading", text = "挑战赛", w = 380, y = 294 },
    node { "cards", y = -46, challenge() },
    round_button { "previousBtn", icon = "back", x = -574, y = -28, color = "orange", off = true },
    round_button { "followingBtn", icon = "next", x = 574, y = -28, color = "orange", off = true },
    pill { "page", text = "1 / 4", w = 140, h = 52, font = 28, at = "top right", x = -96, y = -64, off = true },
    panel { "none", w = 640, h = 150, r = 44, off = true, label { text = "挑战还在准备中，敬请期待！", font = 36 } } }),

  node { "play", fill = true, off = true, game_host { "host" },
    round_button { "giveUpBtn", icon = "back", at = "top left", x = 72, y = -64 } },

  node { "result", fill = true, off = true, shade {},
    confetti { "confetti", count = 90, clear = 420, anim = "fade" },
    panel { "sheet", w = 800, h = 540, r = 48, y = -30, anim = "pop",
      ribbon { "won", text = "闯关成功！", w = 480, y = 270, color = "leaf" },
      ribbon { "lost", text = "差一点点！", w = 480, y = 270, color = "orange", off = true },
      label { "record", text = "最好成绩：第10关", style = "head", font = 32, x = -130, y = 172, w = 420, h = 44, align = "left" },
      stairs(),
      button { "quitBtn", text = "退出", icon = "home", w = 200, x = -264, y = -190, color = "white" },
      button { "againBtn", text = "再来", icon = "again", w = 210, x = -33, y = -190 },
      button { "nextBtn", text = "下一关", icon = "play", w = 266, x = 231, y = -190, color = "leaf" } } },

  -- Nothing moves here: the game below has stopped the time.
  node { "leave", fill = true, off = true, shade {},
    panel { "question", w = 680, h = 400, r = 48,
      node { pic = friend("strawberry", 200, { mood = "sad", arms = "hold", ground = false }), y = 226 },
      label { text = "要离开挑战吗？", style = "head", font = 46, y = 68 },
      label { text = "最好成绩会帮你记着的。", font = 32 },
      button { "leaveBtn", text = "离开", icon = "home", w = 260, x = -152, y = -116, color = "white" },
      button { "stayBtn", text = "继续玩", icon = "play", w = 270, x = 152, y = -116, color = "leaf" } } } }
