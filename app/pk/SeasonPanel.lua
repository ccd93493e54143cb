local width = 940  -- of a row

local function heart(name, c) return node { name, pic = icon_picture("heart", 52, c), y = 14, off = name == "2" } end
local function likes(isButton)
  return node { "like", w = 88, h = 88, x = 270, button = isButton or nil, isButton and focus(80, 76, 26) or nil,
    heart("1", "stone"), heart("2", "coral"), label { "num", text = "0", style = "head", font = 24, y = -24 } }
end

local function list(name, row, h, y)
  local window = scroll { name, w = width + 32, h = h, y = y, row }
  window.run.ScrollList = { space = { 0, 8 }, before = 10, after = 10 }
  window[1].w, window[1].x = width, 0
  return window
end

local function nothingYet(text)
  return node { "empty", off = true, node { pic = friend("orange", 240, { mood = "happy", arms = "up" }), x = -90, y = 50, anim = "breathe" },
    node { pic = "trophy", size = 190, x = 130, y = 40, anim = "float" },
    label { text = text, color = "soft", y = -120 } }
end

local function ranks(name, class, emptyText, hasSeason)
  local own = rank_row { "self", y = -200, off = true, likes(hasSeason),
    pill { text = "我", w = 84, h = 56, color = "sun", x = 394 },
    hasSeason and label { "offset", text = " ", style = "note", color = "ink", font = 24, y = -66 } or nil }
  own.tint = light("sun", .62)
  if not hasSeason then own.y = -214 end
  return node { name, off = true, run = { [class] = { list = ref "RankInfo/seasonList" } }, nothingYet(emptyText), own,
    node { "few", off = true, y = -36,
      node { pic = friend("strawberry", 170, { mood = "cheer", arms = "up" }), x = -270, anim = "breathe" },
      label { text = "多赢几局，启明值就会越来越高！", color = "soft", x = 70 } } }
end

local gifts = node { "giftContent", off = true, run = { SeasonGiftContent = {} },
  nothingYet("赛季结束后，前十名会在这里领奖"),
  node { "info", off = true,
    node { "months", w = width, h = 88, y = 232, run = { Row = { gap = 20, along = 0 } } },
    list("seasonList", rank_row { "seasonGiftItem", odd = "#FFE6CB", even = "#FFF5D2", button = true, focus(width - 20, 84, 24),
      node { pic = "wrapped-gift", size = 46, x = 236 },
      label { "gift", text = "奖品", style = "head", font = 28, align = "left", w = 190, h = 40, x = 364 } }, 350, 6),
    button { "myGiftBtn", text = "我的奖品", icon = "star", w = 290, h = 88, color = "coral", x = -170, y = -230 },
    button { "addressBtn", text = "我的地址", icon = "home", w = 290, h = 88, color = "sky", x = 170, y = -230 } },
  panel { "monthItem", w = 136, h = 72, r = 30, button = true, touch = 88, off = true, focus(136, 72, 30),
    panel { "selected", w = 136, h = 72, r = 30, color = "sun" }, label { "num", text = "1月", style = "head", font = 32, y = 2 } } }

local function tab(number, text, art, c)
  local function look(name, fill, ink, rim)
    return panel { name, w = 208, h = 100, r = 32, color = fill, off = name == "selected",
      node { pic = art, size = 52, x = -68, y = 2 },
      label { "name", text = text, style = "head", font = 30, x = 28, y = 2, color = ink, edge = rim } }
  end
  return node { "tab" .. number, w = 208, h = 100, y = 312 - 122 * number, button = true,
    off = number == 1 or number == 4, run = { SeasonTab = {} },
    look("normal", "paper", "ink"), look("selected", c, "white", { 4, deep(c, .5) }), focus(208, 100, 32) }
end
local function title(number, text, c) return ribbon { tostring(number), text = text, color = c, w = 400, h = 80, font = 42, off = true } end

return backdrop("party", {
  says "看看谁是第一名！喜欢谁，就点爱心！",
  run = { SeasonPanel = { tabArr = ref "btns", titleArr = ref "title", rankInfoGo = ref "RankInfo",
    contentArr = { ref "seasonContent", ref "localContent", ref "countryContent", ref "giftContent" } } },
  panel { "bg", w = 1000, h = 596, r = 44, x = 120, y = -48,
    panel { "red", w = 1000, h = 596, r = 44, color = light("coral", .82), off = true },
    node { "RankInfo", list("seasonList", rank_row { "seasonRankItem", likes(true),
      button { "PKBtn", text = "PK", w = 116, h = 68, touch = 88, font = 34, x = 394 } }, 428, 70) },
    ranks("seasonContent", "SeasonRankContent", "这个月还没有人上榜，快去当第一名吧！", true),
    ranks("localContent", "CityRankContent", "排行榜暂时看不到，等一会儿再来吧"),
    ranks("countryContent", "CountryRankContent", "排行榜暂时看不到，等一会儿再来吧"),
    gifts },
  node { "title", x = 120, y = 300, title(1, "赛季排行", "orange"), title(2, "同城排行", "teal"), title(3, "全部排行", "sky"),
    title(4, "赛季奖品", "coral") },
  pill { "month", text = "2026年01月", w = 230, h = 60, x = -262, y = 300, off = true },
  node { "btns", w = 208, h = 480, x = -508, y = -18, run = { Column = { gap = 22, along = 0 } },
    tab(1, "赛季", "trophy", "orange"), tab(2, "同城", "house", "teal"), tab(3, "全部", "globe-showing-asia-australia", "sky"),
    tab(4, "奖品", "wrapped-gift", "coral") },
  button { "ruleBtn", text = "规则", icon = "info", w = 190, h = 80, touch = 88, font = 32, color = "white", x = 520, y = 302,
    off = true },
  round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64 } })
