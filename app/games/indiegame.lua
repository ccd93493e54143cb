-- A whole game that stands alone (app/indie/IndieGame.h, IndieLevelGame.h), for the class GamePrimary + its file's name.
--
--   local indie_game = include "indiegame"
--   return indie_game { theme = "city", title = "影子商店", art = "shopping-cart", intro = "这是什么的影子？",
--     view = node { "GameView", fill = true, off = true, run = { GameViewT604L2 = {} }, ... },
--     levels = 30, pass = { "T604L2PassEffect" }, lose = { "T604L2LoseEffect" } }
--
-- voices, remote, sounds, fields, banners   as in a lesson; a sound may also name a piece of music: T604L2Bgm = "BGMGame1"
-- templates                what the game's `pool` makes copies of
-- guide = true             its `gameGuide`; or a table of nodes that stand in it
-- further children         lie above the view and below the pop-ups
-- With `levels` it has the five views around the play, and the way back in the top left corner:
-- pass, lose               the clips of the result and of the failure
-- stars                    true: a result shows three; "earned": as many as were won, and so do the levels
-- sign = "Setting"         the pause has a switch for marking
-- result, failure          fields of these views (IndieViews.h)
-- select                   a "LevelSelectView" of the game's own; color: of the usual one's levels
local function popup(name, fields, sheet)
  return node { name, fill = true, off = true, run = { [name] = fields }, shade {}, sheet }
end
local function stacked(gap) return { Column = { gap = gap } } end

local function module_view(t)
  local function choice(name, figure, text, note, tone, x)
    return card { name, w = 330, h = 340, lip = tone, x = x, y = -40, anim = "pop",
      node { pic = figure, size = 180, y = 56 }, label { text = text, style = "head", y = -72 },
      label { text = note, style = "note", color = "ink", y = -120 } }
  end
  return node { "ModuleSelectView", fill = true, off = true, run = { ModuleSelectView = {} }, says "点地图，一关一关玩！",
    ribbon { text = t.title, w = 480, h = 104, font = 58, y = 250, anim = "drop" },
    choice("ChallangeBtn", "trophy", "挑战模式", "看看你能闯多远", "sun", -190),
    choice("LevelSelectBtn", "world-map", "关卡模式", "一关一关慢慢玩", "sky", 190),
    node { pic = t.art, size = 190, x = -500, y = -150, anim = "float" },
    node { pic = friend(t.friend or "orange", 210, { mood = "happy", arms = "wave" }), x = 500, y = -150, anim = "breathe" },
    t.stars == "earned" and button { "GuideBtn", text = "怎么玩", icon = "info", color = "grape", w = 280, y = -282 }
      or pill { text = t.intro, w = 80 + 30 * utf8.len((t.intro:gsub("%b{}", ""))), h = 68, y = -280 } }
end

local function level_view(t)
  local columns, w, h, size = 6, 160, 150, 124
  local function tile(c)
    return picture(size, size, rect(0, 6, size, size - 6, 32, deep(c, .36), drop(5, 5, .3))
      .. rect(0, 0, size, size - 10, 32, down(light(c, .3), c))
      .. rect(4, 4, size - 8, size - 18, 28, "none", 'stroke="#FFF" stroke-width="3" opacity=".5"'), { pad = 14 })
  end
  local function star_row(name, on)
    return node { name, each(3, function(i) return star { size = 38, on = on, x = (i - 2) * 38 } end), x = 0 }
  end
  local tone = t.color or "orange"
  local item = node { "LevelItem", size = size, off = true, button = true, run = { LevelItem = {}, Anim = {} },
    node { "Lock", pic = tile("line"), label { "LockLevelText", text = "1", style = "head", font = 40, color = "soft", y = 24 },
      node { pic = icon_picture("lock", 44, "soft"), y = -22 } },
    node { "UnLock", pic = tile(tone),
      label { "UnLockLevelText", text = "1", style = "button", font = 54, y = 8, edge = { 5, deep(tone, .5) } } },
    focus(size, size, 32),
    t.stars == "earned" and node { "StarList", y = -50, star_row("Off", false), star_row("On", true) } or nil }
  local rows = math.ceil(t.levels / columns)
  return node { "LevelSelectView", fill = true, off = true,
    run = { LevelSelectView = { itemPrafab = ref "LevelSelectView/LevelItem", parent = ref "Scroll View/content/Levels",
      columns = columns, cell = { w, h } } }, says "选一关，开始玩！",
    panel { w = 1040, h = 590, r = 48, y = -42 },
    scroll { "Scroll View", w = 1000, h = 520, y = -58, node { "Levels", w = columns * w, h = rows * h } },
    ribbon { text = "选择关卡", w = 400, y = 264 }, item }
end

local function pause_view(t)
  local function switch(name, text, tone)
    return node { name, x = 0, off = name == "on" or nil, pill { text = text, w = 380, h = 92, font = 34, color = tone, art = "triangular-flag" } }
  end
  local h = t.sign and 570 or 470
  return popup("LevelExitView", { signKey = t.sign }, panel { "sheet", w = 540, h = h, r = 48, y = -30,
    ribbon { text = "休息一下", w = 380, y = h / 2, color = "sky" },
    node { pic = friend("strawberry", 170, { mood = "smile", arms = "wave" }), x = -330, y = -h / 2 + 80 },
    node { "Btns", w = 400, h = h - 100, y = -20, run = stacked(24),
      button { "ContinueBtn", text = "继续玩", icon = "play", w = 380, color = "leaf" },
      button { "RestartBtn", text = "重新开始", icon = "again", w = 380 },
      t.sign and node { "SignBtn", w = 380, h = 92, button = true, switch("on", "标记：开", "sun"),
        switch("off", "标记：关", "cloud"), focus(380, 92, 46) } or nil,
      button { "ExitBtn", text = "退出", icon = "home", w = 380, color = "white" } } })
end

local function with(fields, more)
  for name, value in pairs(more or {}) do fields[name] = value end
  return fields
end

local function result_view(t)
  local h = t.stars and 520 or 420
  local function line(name) return label { name, text = " ", style = "head", font = 38, w = 520, h = 50 } end
  local function star_row(name, on)
    return node { name, y = h / 2 - 124, each(3, function(i)
      return star { size = 112, on = on, x = (i - 2) * 126, y = i == 2 and 12 or -4 }
    end) }
  end
  return popup("LevelResultView", with({ sounds = t.pass }, t.result),
    panel { "sheet", w = 660, h = h, r = 48, y = -30,
      ribbon { text = "闯关成功！", w = 440, h = 100, font = 54, y = h / 2 + 4 },
      t.stars and { star_row("Hollows", false), star_row("Stars", true) } or nil,
      node { pic = friend(t.friend or "orange", 210, { mood = "cheer", arms = "up" }), x = -420, y = -h / 2 + 100, anim = "hop" },
      node { "Lines", w = 520, h = 170, y = -h / 2 + 236, run = stacked(4), line "Level", line "Time", line "Score" },
      node { "Buttons", w = 600, h = 100, y = -h / 2 + 84, run = { Row = { gap = 32 } },
        button { "NextLevelBtn", text = "下一关", icon = "play", w = 280, color = "leaf" },
        button { "ExitBtn", text = "退出", icon = "home", w = 240, color = "white" } } })
end

local function failure_view(t)
  return popup("GameFaildView", with({ sounds = t.lose }, t.failure), panel { "sheet", w = 680, h = 420, r = 48, y = -30,
    ribbon { text = "差一点点！", w = 440, h = 100, font = 54, y = 214, color = "grape" },
    node { pic = friend("blueberry", 190, { mood = "sad", arms = "hold" }), x = -170, y = 40 },
    label { text = "没关系，\n再试一次吧！", style = "head", font = 40, x = 100, y = 36 },
    button { "RestartBtn", text = "再玩一次", icon = "again", w = 310, x = -136, y = -126, color = "leaf" },
    button { "ExitBtn", text = "退出", icon = "home", w = 240, x = 171, y = -126, color = "white" } })
end

return function(t)
  needs(t, "theme title art intro view")
  local code, intro = game_code(), t.intro:gsub("%b{}", "")
  local voices = { ["GamePrimaryName" .. code] = t.title .. "！", ["PrimaryIntroduce" .. code] = t.intro }
  for clip, text in pairs(t.voices or {}) do voices[math.type(clip) and text:gsub("%b{}", "") or clip] = text end
  local fields = { pool = ref "RecycleGoPool", remoteWords = t.remote and words_for_remote(t.remote, voices) }
  if t.levels then
    voices.T601L5LevelLock = "先过了前面的关，才能玩这一关哦！"
    with(fields, { levelCount = t.levels, moduleView = ref "ModuleSelectView", levelSelectView = ref "LevelSelectView",
      levelExitView = ref "LevelExitView", levelResultView = ref "LevelResultView", faildView = ref "GameFaildView" })
  end
  local question = lesson_question(intro, t.friend)
  question.off = true
  return backdrop(t.theme, { voices = voices, sounds = t.sounds,
    run = { ["GamePrimary" .. code] = with(fields, t.fields), GameBgmMgr = {} },
    node { "RecycleGoPool", run = { RecycleGoPool = { prefabList = ref "RecycleGoPool/Prefabs" } },
      node { "Prefabs", off = true, t.templates } },
    node { "gameContent", fill = true, off = true, t.view, kids_of(t),
      t.levels and { module_view(t), t.select or level_view(t) } or nil,
      question, node { "rounds", x = 0 }, t.banners and ribbon { "dui", text = "闯关成功！", color = "leaf", w = 560, h = 130, font = 72, off = true, anim = "pop" }
        or mark { "dui" }, mark { "cuo" }, finger {} },
    t.guide and node { "GameGuide", fill = true, run = { GameGuide = { isReplayable = true } }, t.guide ~= true and t.guide or nil } or nil,
    t.levels and { result_view(t), failure_view(t), pause_view(t),
      round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64, off = true } } or nil,
    title_card { text = t.title, place = "游戏乐园", art = t.art, hint = intro, font = t.font } })
end
