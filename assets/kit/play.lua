-- Parts that games share: head line, cards, slots, ring, marks, pointing hand, title card.

-- talk{"question", text =, friend =}: the line at the top that says what to do; the voice says the same
function talk(t)
  local w = t.w or 620
  local speaker = friend(t.friend or "orange", 124, { arms = t.arms or "point", mood = t.mood, ground = false })
  return piece(t, panel { w = w, h = 84, r = 42, at = "top", y = -64,
    label { t.id or "Text", text = t.text, style = "head", font = t.font or 40, x = 54 },
    node { pic = speaker, x = -w / 2 + 28, y = 2, anim = "breathe" } }, "w text friend arms mood font id")
end

-- rounds{"rounds", of = 3, done = 1}: how far the game has come, as ticks; stars are for its result
function rounds(t)
  local of, done = t.of or 3, t.done or 0
  local step = math.min(48, 200 // of)  -- many stay clear of the question
  local w = of * step + 30
  return piece(t, panel { w = w, h = 64, r = 32, at = "top right", x = -w / 2 - 26, y = -64, each(of, function(i)
    local size = step - 8
    local open = circle(size / 2, size / 2, size / 2 - 3, "cloud", edge("#C9BCEB", 4))
    local ticked = circle(size / 2, size / 2, size / 2, "leaf") .. icon("check", size / 2, size / 2, size * .66, "white", 9)
    return node { "round" .. i, x = (i - (of + 1) / 2) * step, y = 2, pic = picture(size, size, open),
      node { "done", pic = picture(size, size, ticked), off = i > done or nil, anim = "pop" } }
  end) }, "of done")
end

-- head{text =, of = 3, done =}: back button, question and rounds: the upper edge of every game
function head(t)
  return node { "head", fill = true, round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64 },
    talk { "question", text = t.text, friend = t.friend, w = t.w, mood = t.mood },
    rounds { "rounds", of = t.of, done = t.done } }
end

-- card{"Button_1", art = "cow", w = 190, text =}: something to choose
function card(t)
  local w, h, lip, r = t.w or 184, t.h or t.w or 184, t.lip or "sky", 34
  local sheet = picture(w, h, rect(0, 4, w, h - 4, r, deep(lip, .12), drop(8, 8, .3))
    .. rect(0, 0, w, h - 12, r, down("#FFFFFF", t.color or "paper"))
    .. rect(8, 8, w - 16, h - 28, r - 8, down(light(lip, .80), light(lip, .62))), { pad = 22 })
  local out = { w = w, h = h, button = true, pic = sheet, focus(w, h, r) }
  if t.art then
    local size = t.size or math.min(w, h) * .74
    out[#out + 1] = node { t.id or "picture", pic = t.art, size = size, y = 6 + (t.text and 14 or 0) }
  end
  if t.text then out[#out + 1] = label { "name", text = t.text, style = "head", font = 28, y = -h / 2 + 36 } end
  return piece(t, out, "w h color lip art size text id")
end

-- slot{"slot1", size = 150, art = "cow"}: a hollow where a dragged piece belongs; art: its faint shape inside
function slot(t)
  local w, h = t.w or t.size or 150, t.h or t.size or 150
  local ghost = t.art and art(t.art, w / 2, h / 2, math.min(w, h) * .74, { flat = "#8C80C4", alpha = .45 }) or ""
  local hollow = picture(w, h, rect(0, 0, w, h, 30, down("#B9AEDD", "#DCD4F4"))
    .. rect(4, 9, w - 8, h - 12, 27, down("#D3CAEE", "#EAE4FB")) .. ghost
    .. rect(3, 3, w - 6, h - 6, 28, "none", 'stroke="#FFF" stroke-width="4" stroke-dasharray="14 12" opacity=".9"'))
  return piece(t, { w = w, h = h, pic = hollow }, "w h size art")
end

-- shadow{"Image_1", art = "cow", size = 170}: the place where something belongs, as its silhouette
function shadow(t)
  needs(t, "art")
  local s = t.size or 170
  local shape = art(t.art, s / 2, s / 2, s, { flat = t.color or "#6A62B0" })
  return piece(t, { pic = picture(s, s, group('opacity=".9" ' .. drop(0, 5, .9, "#FFFFFF"), shape), { pad = 16 }) },
    "size art color")
end

-- halo{"ring", size = 220}: the ring that marks the next place
function halo(t)
  local s = t.size or 220
  local m, r = s / 2, s / 2 - 8
  return piece(t, { anim = "pulse", pic = picture(s, s,
    circle(m, m, s / 2 - 10, glow({ "#FFF6B8", 0, 0 }, { "#FFF6B8", .6, .08 }, { "#FFE766", 1, .5 }))
    .. circle(m, m, r, "none", 'stroke="#FFE14A" stroke-width="18" opacity=".6" ' .. blur(6))
    .. circle(m, m, r, "none", 'stroke="#FFFFFF" stroke-width="13"')
    .. circle(m, m, r, "none", 'stroke="#FFB800" stroke-width="9" stroke-linecap="round" stroke-dasharray="2 19"'),
    { pad = 20 }) }, "size")
end

-- finger{}: the hand that shows where to press
function finger(t)
  local hand = art("backhand-index-pointing-up", 60, 60, 116, { angle = -18 })
  local pic = picture(120, 120, group(drop(6, 5, .35), hand), { pad = 14 })
  return piece(t, { name = "Finger", pic = pic, anim = "float" })
end

-- mascot{"ren", friend = "plum", size = 220}: a friend who breathes while the child thinks, and is glad or sorry with each
-- praise and comfort. by_itself = false: only when the game says so (app/gameshell/Mascot.h).
function mascot(t)
  local size = t.size or 200
  local function face(name, mood, arms)
    return node { name, pic = friend(t.friend or "orange", size, { mood = mood, arms = arms }), anim = "breathe",
      off = name ~= "calm" or nil }
  end
  return piece(t, { w = size, h = size, run = { Mascot = { byItself = t.by_itself ~= false } },
    face("calm", "smile", t.arms or "down"), face("happy", "happy", "up"), face("sad", "sad", "down") },
    "friend size arms by_itself")
end

-- mark{"dui"}, mark{"cuo"}: a tick for right, an orange "try again" for wrong, never a red cross
function mark(t)
  local good = t[1] == "dui" or t.good
  local c = good and "leaf" or "orange"
  local shape = circle(130, 138, 122, deep(c, .35), drop(10, 10, .35)) .. circle(130, 126, 122, down(light(c, .3), c))
    .. circle(130, 126, 108, "none", 'stroke="#FFF" stroke-width="6" opacity=".5"')
    .. icon(good and "check" or "again", 130, 126, good and 190 or 170, "white", good and 9 or 6)
  return piece(t, { off = true, anim = "pop", pic = picture(260, 260, shape, { pad = 30 }) }, "good")
end

-- A piece of a background, `zoomed`, as a picture inside a picture; `at` is the height on which it is centred
local function view(theme, w, h, zoomed, at, clip)
  local place = ('transform="translate(%g %g) scale(%g) translate(-800 -%g)"'):format(w / 2, h / 2, zoomed, at)
  return '<clipPath id="in">' .. clip .. "</clipPath>",
    group(place, known(themes, theme, "theme")())
end

-- frame{"Image", w =, h =, theme =}: a wooden frame round a piece of a background
function frame(t)
  needs(t, "w h theme")
  local w, h, c = t.w, t.h, t.color or "wood"
  local clip, inner = view(t.theme, w, h, math.max(w / 1000, h / 560), t.focus or 400,
    '<rect x="20" y="20" width="' .. w - 40 .. '" height="' .. h - 48 .. '" rx="24"/>')
  return piece(t, { w = w, h = h, pic = picture(w, h, rect(0, 0, w, h, 40, deep(c, .34), drop(12, 12, .32))
    .. rect(0, 0, w, h - 8, 40, down(light(c, .34), c))
    .. rect(5, 5, w - 10, h - 18, 36, "none", 'stroke="#FFF" stroke-width="3" opacity=".4"')
    .. clip .. group('clip-path="url(#in)"', inner)
    .. rect(20, 20, w - 40, h - 48, 24, "none", ('stroke="%s" stroke-width="5" opacity=".5"'):format(deep(c, .5))),
    { pad = 30 }) }, "theme color focus")
end

-- thumb{theme =, art =, w =, h =}: a small picture of a game, made of its background and, unless that varies, its figure
function thumb(t)
  needs(t, "theme")
  local w, h = t.w or 230, t.h or 130
  local clip, inner = view(t.theme, w, h, math.max(w / 700, h / 400), 450,
    '<rect width="' .. w .. '" height="' .. h .. '" rx="20"/>')
  local ground = oval(w / 2, h * .9, h * .32, h * .06, "#33106B", 'opacity=".22" ' .. blur(3))
  local figure = t.art and art(t.art, w / 2, h * .53, h * .84) or ""
  local scene = group('clip-path="url(#in)"', inner, ground, figure)
  return piece(t, { pic = picture(w, h, clip .. scene) }, "theme art")
end

-- radar{size =, values = {0.9, ...}, grades = {"S", ...}}: the five abilities. Without values the app fills it: the
-- polygon of its "radarUI", and each ability's "Grade", where one of "1" (D) to "5" (S) shows.
local abilities = { "观察", "判断", "数学", "逻辑", "记忆" }
local grades = { S = "#B35F00", A = "#1B7F3C", B = "#1F6FC4", C = "#7A4FE0", D = "#756D94" }
function radar(t)
  local r = t.size or 100
  local function corner(i, far) return far * math.sin(i * 2 * math.pi / 5), far * math.cos(i * 2 * math.pi / 5) end
  local function web(part, fill, more)
    return path(times(5, function(i)
      local x, y = corner(i - 1, r * (type(part) == "table" and part[i] or part))
      return ("%s%.1f %.1f"):format(i == 1 and "M" or "L", r + x, r - y)
    end) .. "Z", fill, more)
  end
  local pic = picture(2 * r, 2 * r, web(1, "#EDE7FF", edge("#CFC3F2", 4)) .. web(.66, "#F8F5FF", edge("#DDD4F7", 3))
    .. web(.33, "#EDE7FF", edge("#DDD4F7", 3))
    .. (t.values and web(t.values, down("#FFC24A", "#FF8F3A"), edge("#F47B1F", 5) .. ' fill-opacity=".82"') or ""),
    { pad = 8 })
  local function badge(grade, name)
    return node { name, off = name and true, pic = picture(34, 34, circle(17, 17, 17, known(grades, grade, "grade"))),
      label { text = grade, style = "button", font = 24, edge = false } }
  end
  local live = not t.values and node { "radarUI", w = 2 * r, h = 2 * r, run = { PolygonImage = { color = "#FF8F3AD0" } } } or nil
  return piece(t, { pic = pic, live, node { "Level", each(5, function(i)
    local x, y = corner(i - 1, 1)
    local rise = ({ 2, 20, 0, 0, 20 })[i]  -- the names beside the corners stand above them
    return node { "ability" .. i, x = x * (r + 38), y = y * (r + 32) + rise,
      label { text = abilities[i], style = "note", color = "ink", x = -16 },
      node { "Grade", x = 30, t.values and badge(t.grades[i])
        or each({ "D", "C", "B", "A", "S" }, function(grade, level) return badge(grade, tostring(level)) end) } }
  end) } }, "size values grades")
end

-- confetti{count =, clear = 330}: paper bits at fixed places, so many for 1280 x 720, and as far as the largest screens
-- reach; it keeps clear of the middle
function confetti(t)
  local w, h = 1600, 960
  local roll, bits = dice(t.seed or 7), {}
  local tones = { "#FFD23F", "#FF7E93", "#5CD6A0", "#5DB8FF", "#FFFFFF", "#C9A2FF" }
  for i = 1, (t.count or 70) * w * h // (1280 * 720) do
    local x, y, angle, c = roll() * w, roll() * h, roll() * 360, tones[i % 6 + 1]
    if math.abs(x - w / 2) > (t.clear or 330) then
      bits[#bits + 1] = turn(angle, x, y, i % 3 == 0 and circle(x, y, 6, c) or rect(x - 5, y - 9, 10, 18, 3, c))
    end
  end
  return piece(t, { pic = picture(w, h, table.concat(bits)) }, "seed count clear")
end

-- title_card{text =, place =, art =, hint =}: how every game opens: where we are, its name, its figure and friends
function title_card(t)
  needs(t, "text art")
  local cloud = oval(500, 280, 500, 280, glow({ "#FFFFFF", 0, .9 }, { "#FFFFFF", .55, .55 }, { "#FFFFFF", 1, 0 }))
  local figure = group(drop(10, 9, .28), art(t.art, 165, 165, 320))
  local left = friend(t.friend or "orange", 230, { mood = "happy", arms = "up" })
  local right = friend(t.friend2 or "strawberry", 210, { mood = "cheer", arms = "wave" })
  return piece(t, { name = "title", fill = true, node { pic = picture(1000, 560, cloud, { detail = .2 }), y = 20 },
    node { "figure", pic = picture(330, 330, figure, { pad = 20 }), y = 104, anim = { "pop", "float" } },
    pill { "place", text = t.place, w = 330, h = 64, font = 32, y = 306, anim = "drop" },
    label { "name", text = t.text, style = "title", font = t.font or math.min(104, 640 / utf8.len(t.text)), y = -132,
      anim = { 0.2, "pop" }, edge = { 10, t.color and deep(t.color, .35) or "#C2385A" } },
    label { "hint", text = t.hint, style = "button", font = math.min(36, 620 / utf8.len(t.hint or "")), edge = { 5, "ink" }, y = -236 },
    node { pic = left, x = -430, y = -170, anim = "hop" },
    node { pic = right, x = 430, y = -180, anim = { 0.3, "hop" } } },
    "text place art hint friend friend2 font color")
end

-- wipe{}: covers the scene and leaves it along a slanted edge, each time the game activates it
function wipe(t)
  return piece(t, { name = "HuanChang", off = true, run = { HuanChang = {}, Shape = { color = color(t.color or "sky") } } },
    "color")
end

-- A game's title and picture: the map shows the same ones
local function listed(unit, level, t)
  local unit_levels = dofile("assets/tables/levels.lua")[tonumber(unit)]
  if not unit_levels then  -- challenges and games that stand alone
    needs(t, "title art")
    return t.title, t.art
  end
  local listing = unit_levels[tonumber(level)]
  if listing.soon then fail(listing.soon .. " is only promised in assets/tables/levels.lua: give it its row there") end
  local title, _, _, art = table.unpack(listing)
  if (t.title or title) ~= title or (t.art or art) ~= art then
    fail(("level %s of unit %s is '%s' with the picture '%s' in assets/tables/levels.lua: change it there"):format(
      level, unit, title, art))
  end
  return title, art
end

-- The question of a lesson; a finger on it repeats the voice
function lesson_question(text, friend)
  return talk { "question", text = text, friend = another_friend(friend or "orange"), w = 740, font = math.min(40, 560 / utf8.len(text)),
    solid = true, touch = 88, run = { Touch = {} } }
end

local function written(text) return (text:gsub("%b{}", "")) end  -- without the readings: 数{shu3}

-- The voice that says a text: the first that has these words, or a new one that goes by them
local function clip_of(text, voices)
  local found
  for clip, words in pairs(voices) do
    if written(words) == written(text) and (not found or clip < found) then found = clip end
  end
  return found or written(text)
end

-- The other words for a child with a remote, by the clips that say the first ones: { those for a finger, these }
function words_for_remote(others, voices)
  local words, clips = {}, {}
  for text, other in pairs(others) do
    local found
    for clip, spoken in pairs(voices) do
      if written(spoken) == written(text) then found, words[clip], clips[clip .. "ByRemote"] = true, { written(text), written(other) }, other end
    end
    if not found then fail("remote: no voice says '" .. text .. "'") end
  end
  for clip, text in pairs(clips) do voices[clip] = text end
  return words
end

local function asks(title)
  for _, word in ipairs { "谁", "什么", "哪", "几" } do
    if title:find(word, 1, true) then return true end
  end
end

-- lesson{theme =, intro =, ask =, ...}: a whole lesson game, for the class GamePrimary + its file's name: the title with
-- the game's figure, its name and the one sentence that explains it, both spoken; what the game shows, in "gameContent";
-- the question, which starts as `ask`; the rounds, the marks, the hand, the way back. Name and figure stand in
-- assets/tables/levels.lua. `fields` are those of the class. A voice without a name goes by its own words:
-- voices = { "有几只？" } for Ask("有几只？"). banners = true: for the result type ChuangGuan.
-- rounds = 5: as many ticks as the class has `roundCount`.
-- remote = { ["按箭头开小车！"] = "按方向键开小车！" }: what a child with a remote reads and hears instead.
function lesson(t)
  needs(t, "theme intro")
  local unit, level = SCENE:match("T(%d+)L(%d+)%.lua$")
  local title, art = listed(unit, level, t)
  local code, ask = "T" .. unit .. "L" .. level, t.ask or t.intro
  local voices = { ["GamePrimaryName" .. code] = title .. (asks(title) and "？" or "！"), ["PrimaryIntroduce" .. code] = t.intro }
  for clip, text in pairs(t.voices or {}) do voices[math.type(clip) and written(text) or clip] = text end
  local fields = { asked = clip_of(ask, voices) }
  voices[fields.asked] = voices[fields.asked] or ask
  if t.remote then fields.remoteWords = words_for_remote(t.remote, voices) end
  for name, value in pairs(t.fields or {}) do fields[name] = value end
  local number = tonumber(unit)
  local isChallenge = number > 400 and number < 600
  local place = isChallenge and "挑战赛" or number > 42 and "小游戏" or "第" .. unit .. "单元 · 第" .. level .. "关"
  local progress = isChallenge
    and pill { "rounds", text = "第1关", w = 190, h = 64, at = "top right", x = -121, y = -64 } or rounds { "rounds", of = t.rounds }
  local function result(name, text, tone)
    return t.banners and ribbon { name, text = text, color = tone, w = 560, h = 130, font = 72, off = true, anim = "pop" }
      or mark { name }
  end
  return backdrop(t.theme, { run = { ["GamePrimary" .. code] = fields }, voices = voices, sounds = t.sounds,
    node { "gameContent", fill = true, off = true, node { "game", fill = true, kids_of(t) },
      lesson_question(written(ask), t.friend), progress, result("dui", "闯关成功！", "leaf"), result("cuo", "再试一次！", "orange"), finger {} },
    title_card { text = title, place = place, art = art, hint = written(t.intro), font = t.font },
    round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64 } })
end
