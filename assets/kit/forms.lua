-- Parts that the user sets, scrolls and fills in, and what pops up over a page. The engine's controls
-- (engine/controls.h) do the work; here is how they look.

-- toggle{"MusicSwitch", on = true, group = "theme"}: its children "on" and "off" show the state
function toggle(t)
  local w, h = 120, 64
  local function state(name, c, at, sign)
    return node { name, pic = picture(w, h, rect(0, 0, w, h, h / 2, down(deep(c, .18), c))
      .. circle(at, 31, 27, "#FFFFFF", drop(4, 4, .35)) .. icon(sign, at, 31, 30, c), { pad = 8 }) }
  end
  local on, off = state("on", "leaf", w - 32, "check"), state("off", "#B9B2D3", 32, "minus")
  on.off, off.off = not t.on or nil, t.on or nil
  return piece(t, { w = w, h = h, touch = 96, button = true, run = { Toggle = { on = t.on or false, group = t.group } },
    on, off, focus(w, h, h / 2) }, "on group")
end

local function rail(w, h, ...) return picture(w, h, rect(0, 0, w, h, h / 2, down(...))) end
local function bar(w, h, c) return rail(w, h, light(c, .2), c) end

-- slider{"MusicVolume", value = 0.7, w = 420, lowest = 0, highest = 1, step = 0.1}: moves "knob", cuts "filled"
function slider(t)
  local w, c, low, high = t.w or 420, t.color or "sky", t.lowest or 0, t.highest or 1
  local at = t.value or (low + high) / 2
  local knob = picture(60, 60, circle(30, 30, 28, "#FFFFFF", drop(4, 4, .35)) .. circle(30, 30, 13, c), { pad = 10 })
  return piece(t, { w = w, h = 88, button = true,
    run = { Slider = { value = at, lowest = low, highest = high, step = t.step } },
    node { "rail", pic = rail(w, 22, "#D3C9EE", "#E6DEFA") }, node { "filled", pic = bar(w, 22, c) },
    node { "knob", x = ((at - low) / (high - low) - 0.5) * w, pic = knob },
    focus(w + 30, 80, 40) }, "value lowest highest step w color")
end

-- progress{"bar", value = 0.4, w = 420, h = 30}: code sets `filled` of the picture "filled"
function progress(t)
  local w, h, c = t.w or 420, t.h or 30, t.color or "sun"
  return piece(t, { w = w, h = h, node { pic = rail(w, h, "#D3C9EE", "#E6DEFA") },
    node { "filled", pic = bar(w, h, c), run = { Picture = { fill = 1, filled = t.value or 0 } } } }, "value w h color")
end

-- scroll{"list", w =, h =, column{...}}: a window on content that may be larger; `across` for a sideways one,
-- `snap` for pages. The node "content" starts at the upper left.
function scroll(t)
  needs(t, "w h")
  local inner, w, h = kids_of(t), 0, 0
  for _, kid in ipairs(inner) do w, h = math.max(w, kid.w or 0), math.max(h, kid.h or 0) end
  if t.across then h = math.max(h, t.h) else w = math.max(w, t.w) end
  local content = piece(inner, { name = "content", w = w, h = h, x = (w - t.w) / 2, y = (t.h - h) / 2 })
  local run = { ScrollView = { horizontal = t.across or false, vertical = not t.across, snap = t.snap } }
  return piece(bare(t), { solid = true, run = run, content }, "across snap")
end

-- input{"phone", hint = "手机号", kind = "digits" or "password", most = 11, lines = true}
function input(t)
  local w, h = t.w or 420, t.h or 88
  local kinds = { any = 0, digits = 1, password = 2 }
  local kind = known(kinds, t.kind or "any", "kind of input")
  local field = { text = t.text, hint = t.hint, most = t.most, lines = t.lines, kind = kind }
  local sheet = panel { w = w, h = h, r = math.min(30, h // 2), color = "cloud" }
  return piece(t, piece(sheet, { button = true, run = { TextInput = field }, focus(w, h, 30),
    label { "text", text = t.hint or " ", w = w - 56, h = h, align = "left", wrap = t.lines and w - 56 or nil } }),
    "w h text hint most lines kind")
end

-- tabs{"tabs", w = 208, down = true, list = { "声音", { "时间", icon = "clock" } }}: toggles "tab1", "tab2", ...; one is on
function tabs(t)
  needs(t, "list")
  local w, h, c = t.w or 208, t.h or 88, t.color or "sky"
  local function face(tab, on)
    local text, tint = type(tab) == "table" and tab[1] or tab, on and "white" or "soft"
    local sign = type(tab) == "table" and tab.icon
    return node { on and "on" or "off", w = w, h = h, on and panel { w = w, h = h, r = 28, color = c } or nil,
      sign and node { x = -w / 2 + 38, pic = icon_picture(sign, 44, tint) } or nil,
      label { text = text, style = "head", font = 30, x = sign and 26 or 0, color = tint,
        edge = on and { 4, deep(c, .5) } or false } }
  end
  local list = {}
  for i, tab in ipairs(t.list) do
    local on, off = face(tab, true), face(tab, false)
    on.off, off.off = i > 1 or nil, i == 1 or nil
    list[i] = node { "tab" .. i, w = w, h = h, button = true, run = { Toggle = { on = i == 1, group = "tabs" } },
      on, off, focus(w, h, 28) }
  end
  return piece(t, (t.down and column or row) { gap = t.gap or 10, list }, "list w h color down gap")
end

-- Over the page -----------------------------------------------------------------------------------

-- shade{}: darkens the page below and keeps touches from it
function shade(t)
  local dark = picture(64, 64, rect(0, 0, 64, 64, 0, "#2A1458"), { slice = { 8, 8, 8, 8 } })
  return piece(t, { name = "shade", fill = true, solid = true, pic = dark, alpha = .55 })
end

-- says("选一个，玩一玩！"): what a page, or one of its views, tells a child that cannot read, each time it opens. What a
-- child need not understand is for the parents: says().
function says(text)
  if not text then return node { run = { PageLine = { clip = "请爸爸妈妈来看看！" } } } end
  local clip = text:gsub("{%l+[1-5]}", "")
  return node { run = { PageLine = { clip = clip } }, voices = { [clip] = text } }
end

-- One of the answers to a question: its sign is for those who cannot read it.
local function answer(name, text, sign, c)
  return button { name, text = text, icon = sign, w = math.max(240, 110 + 44 * utf8.len(text)), color = c }
end

-- dialog{"quit", title = "休息一下？", text = "…", yes = "继续玩", no = "退出", close = true, w = 640, h = 400}: a sheet
-- with a ribbon, a text, the buttons "yesBtn", "noBtn" and "closeBtn". Further children lie on the sheet.
function dialog(t)
  local w, h = t.w or 640, t.h or 400
  local sheet = panel { "sheet", w = w, h = h, r = 48, anim = "pop",
    t.text and label { "message", text = t.text, wrap = w - 120, y = t.yes and 34 or 0 } or nil,
    t.yes and row { "buttons", y = -h / 2 + 78, gap = 32, t.no and answer("noBtn", t.no, "close", "white") or nil,
      answer("yesBtn", t.yes, "check", "leaf") } or nil,
    t.title and plate { "title", text = t.title, w = math.min(w - (t.close and 220 or 60), 480), y = h / 2 } or nil,
    t.close and round_button { "closeBtn", icon = "close", x = w / 2 - 12, y = h / 2 - 12, size = 88 } or nil }
  return piece(bare(t), { name = "dialog", fill = true, shade {}, piece(kids_of(t), sheet) },
    "title text yes no close w h")
end

-- quit_panel("QuitGamePanel", {friend = "pear", mood =, arms =, title =, text =, leave = "离开", stay = "继续玩"}): the
-- whole scene of a QuitPanel. The title is spoken; a house leaves, an arrow plays on. `way = "door"` ends the app.
function quit_panel(class, t)
  local figure = friend(t.friend, 200, { mood = t.mood or "sad", arms = t.arms or "hold", ground = false })
  return node { fill = true, run = { [class] = {} }, says(t.title), shade {},
    panel { "sheet", w = 680, h = 400, r = 48,
      node { "friend", pic = figure, y = 226 },
      label { "title", text = t.title, style = "head", font = 46, y = 68 },
      label { "msg", text = t.text },
      button { "btn_confirm", text = t.leave or "离开", icon = t.way or "home", w = 260, x = -152, y = -116, color = "white" },
      button { "btn_cancel", text = t.stay or "继续玩", icon = "play", w = 270, x = 152, y = -116, color = "leaf" } } }
end

-- toast{text = "已保存"}: a short notice that code shows and hides
function toast(t)
  return piece(t, panel { "toast", w = t.w or 460, h = 84, r = 42, color = "ink", at = "bottom", y = 110, anim = "rise",
    label { "message", text = t.text or "", font = 30, color = "white" } }, "text w")
end

-- head_image{"head", art = "cat" or friend = "plum", size = 92}: a child's or rival's face in its round frame
function head_image(t)
  local s = t.size or 92
  local ring = picture(s, s, circle(s / 2, s / 2, s / 2, "#FFFFFF", drop(4, 4, .3))
    .. circle(s / 2, s / 2, s * .424, down("#BFE9FF", "#8AD0FF")))
  local face = t.art or friend(t.friend or "strawberry", s * .848, { mood = t.mood or "happy", ground = false })
  return piece(t, { pic = ring, node { "face", pic = face, size = s * .74, y = 2 } }, "size art friend mood")
end

-- avatar{"head", size = 92, own = true}: a child's head picture in its photo frame (app/account/Avatar.h). With `own`
-- it follows the signed-in child; any other is filled by code. The frame reaches 8 % beyond the size on each side.
function avatar(t)
  local s = t.size or 92
  local inner = s * .848
  local rim = picture(s, s, circle(s / 2, s / 2, s / 2, "#FFFFFF", drop(4, 4, .3)), { pad = 12 })
  local disc = picture(inner, inner, circle(inner / 2, inner / 2, inner / 2, down("#BFE9FF", "#8AD0FF")))
  return piece(t, { pic = rim, run = { Avatar = { own = t.own or false } },
    node { "disc", pic = disc,
      node { "nobody", pic = friend("strawberry", s * .74, { mood = "happy", ground = false }), y = 2 },
      node { "face", size = inner, run = { Picture = {} } } },
    node { "kuang", size = s * 1.16, off = true, run = { Picture = {} } } }, "size own")
end

-- skin_friend{"mascot", size = 130, mood =, arms =, ground =, own = true}: the fruit friend that a child has chosen as its skin
function skin_friend(t)
  local s, skins = t.size or 130, { A = "orange", B = "strawberry", C = "blueberry", D = "pear" }
  return piece(t, { w = s, h = s, run = { SkinFriend = { own = t.own or false } },
    each({ "A", "B", "C", "D" }, function(skin)
      local pose = { mood = t.mood or "happy", arms = t.arms, ground = t.ground }
      return node { skin, off = skin ~= "A" or nil, pic = friend(skins[skin], s, pose) }
    end) }, "size mood arms ground own")
end

-- keypad{"pad", columns = 11}: "qingchuButton", which wipes, and "button0" to "button9"
function keypad(t)
  local function key(name, o)
    o[1], o.w, o.h, o.r, o.font = name, 92, 96, 26, 52
    return button(o)
  end
  local keys = each(10, function(n) return key("button" .. n - 1, { text = tostring(n - 1), color = "white" }) end)
  table.insert(keys, 1, key("qingchuButton", { icon = "erase", color = "orange" }))
  return piece(t, grid { columns = t.columns or #keys, gap = 18, keys }, "columns")
end
