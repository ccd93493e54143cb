-- Play money, and where it is laid. The rules are in common/Till.h.
local money = {}
local tones = { [1] = "#58B368", [5] = "#9A66E0", [10] = "#3E97E8", [20] = "#D98A3D", [50] = "#22A99C", [100] = "#F0566F" }

local function value(text, c, font, x)
  return label { text = text, style = "button", font = font, x = x, y = 2, edge = { 5, deep(c, .55) } }
end

local function note(yuan)
  local c = tones[yuan]
  return node { "picture", value(yuan .. "元", c, yuan < 10 and 52 or yuan < 100 and 46 or 38, 26), pic = picture(190, 100,
    rect(0, 0, 190, 100, 12, down(light(c, .3), c), drop(5, 5, .3))
    .. rect(7, 7, 176, 86, 8, "none", 'stroke="#FFF" stroke-width="3" opacity=".75"')
    .. circle(38, 50, 22, light(c, .7)) .. path(star_path(38, 51, 14), c, edge(c, 3)), { pad = 14 }) }
end

local function metal(yuan)
  local c = yuan < 1 and "#F2B632" or "#A9B4D6"
  return node { "picture", value(yuan < 1 and ("%.0f角"):format(yuan * 10) or yuan .. "元", c, 38, 0),
    pic = picture(104, 104, group(clay { rim = 5, drop = 4 }, circle(52, 52, 50, down(light(c, .4), c)))
      .. circle(52, 52, 41, "none", 'stroke="#FFF" stroke-width="3" opacity=".6"'), { pad = 12 }) }
end

-- money.piece{"Button_1", yuan = 10}: a note; a coin when it is less than one yuan, or with coin = true
function money.piece(t)
  needs(t, "yuan")
  local is_coin = t.coin or t.yuan < 1
  local w, h = is_coin and 104 or 190, is_coin and 104 or 100
  return piece(t, { w = w, h = h, run = { Money = { fen = math.floor(t.yuan * 100 + .5) } },
    is_coin and metal(t.yuan) or note(t.yuan), focus(w, h, is_coin and 52 or 14) }, "yuan coin")
end

-- money.tray{"till", w =, h =, display = ref "sum"}: holds a note for each 98 x 54 of its size
function money.tray(t)
  needs(t, "w h")
  return piece(t, { run = { Till = { display = t.display } }, pic = picture(t.w, t.h,
    group(clay { rim = 5, drop = 5 }, rect(0, 0, t.w, t.h, 26, "#FFFFFF"))
    .. rect(8, 8, t.w - 16, t.h - 16, 20, down("#D9D0F2", "#EFEAFC")), { pad = 16 }) }, "display")
end

-- money.tag{"jiagepai", text = "7"}: a price board; the number is its "Text"
function money.tag(t)
  return piece(t, panel { w = 150, h = 76, r = 20, color = "#FFE98A",
    label { "Text", text = t.text or "0", style = "number", font = 52, x = -22, y = 3 },
    label { text = "元", style = "head", font = 32, x = 38 } }, "text")
end

return money
