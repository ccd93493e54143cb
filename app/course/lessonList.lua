-- The page that the free lessons and the whole course share: units in one long row, and what the middle one is about.
local units, levels = dofile("assets/tables/units.lua"), dofile("app/content/levelArt.lua")
local grades = { { "D", "#756D94" }, { "C", "#7A4FE0" }, { "B", "#1F6FC4" }, { "A", "#1B7F3C" }, { "S", "#B35F00" } }
local height, labelWidth = 300, 84

local function tag(w, c) return picture(w, 40, rect(0, 0, w, 40, 20, c)) end

local function level(w)
  local inner = w - 20
  return node { "game", thumb { "pic", theme = "farm", w = inner, h = 180, y = 48,
      node { "figure", pic = "cow", size = 140, y = -4 },
      node { "mask", off = true, pic = picture(inner, 180, rect(0, 0, inner, 180, 20, "ink", 'opacity=".45"')),
        node { "lock", pic = "locked", size = 76 } } },
    label { "name", text = "影子找朋友", style = "head", font = w < 240 and 27 or 32, y = -70 },
    label { "type", text = "观察", style = "note", y = -112 },
    node { "freeFlag", pic = tag(84, "#C91F4A"), x = w / 2 - 56, y = 114, label { text = "免费", font = 25, color = "white" } },
    node { "score", pic = dot_picture(52, grades[5][2]), x = -w / 2 + 42, y = 108, off = true,
      label { "letter", text = "S", style = "button", font = 32, edge = false } } }
end

-- A radar small enough for a card
local function report()
  local r = 48
  local function corner(i, far) return far * math.sin(i * 2 * math.pi / 5), far * math.cos(i * 2 * math.pi / 5) end
  local web = path(times(5, function(i)
    local x, y = corner(i - 1, r)
    return ("%s%.1f %.1f"):format(i == 1 and "M" or "L", r + x, r - y)
  end) .. "Z", "#EDE7FF", edge("#CFC3F2", 4))
  local places = { { -14, 74 }, { 76, 44 }, { 44, -62 }, { -44, -62 }, { -76, 44 } }
  return node { "report", off = true,
    node { "radar", y = 40, pic = picture(2 * r, 2 * r, web, { pad = 4 }),
      node { "radarUI", size = 2 * r, run = { PolygonImage = { color = "#FF8F3AD0" } } },
      node { "questionImg", pic = dot_picture(56, "white"), label { text = "?", style = "number", font = 44, color = "grape" } },
      each({ "观察", "判断", "数学", "逻辑", "记忆" }, function(ability, i)
        return node { "ability" .. i, x = places[i][1], y = places[i][2], label { text = ability, font = 24 },
          node { "Grade", x = i == 1 and 42 or 0, y = i == 1 and 0 or -30, each(grades, function(grade, n)
            return node { tostring(n), pic = dot_picture(30, grade[2]), off = true, label { text = grade[1], font = 24, color = "white" } }
          end) } }
      end) },
    label { "name", text = "第1单元", style = "head", font = 28, y = -104 } }
end

local list = {}

-- item("name", w): one card
function list.item(name, w)
  return panel { name, w = w, h = height, r = 30, button = true, focus(w, height, 30),
    run = { LessonGameItem = { scoreTextureArr = each(grades, function(grade) return dot_picture(52, grade[2]) end) } },
    level(w), report(),
    node { "flag", y = -height / 2 - 8, node { "normal", pic = tag(92, "soft") }, node { "selected", pic = tag(92, "#C2570A"), off = true },
      label { "level", text = "1-1", font = 25, color = "white" } },
    finger { "finger", x = w / 2 - 40, y = -10, scale = .8, off = true } }
end

-- page{class =, fields =, title =, pitch =}: a unit takes six times `pitch`
function list.page(t)
  local rowWidth = 6 * t.pitch
  local step = (rowWidth - labelWidth) / 6
  local w = math.floor(step) - 24
  local rows = scroll { "gameList", w = 1280, h = 400, y = -152, across = true,
    node { "row", w = rowWidth, h = 400, off = true,
      panel { "unit", w = 56, h = 200, r = 28, color = "sun", x = -rowWidth / 2 + 48, y = 16,
        label { "text", text = "第\n1\n课", style = "head", font = 28, y = 2 } },
      each(6, function(n)
        return piece({ x = -rowWidth / 2 + labelWidth + (n - .5) * step, y = 16 }, list.item("lessonGameItem" .. n, w))
      end) } }
  rows.run.ScrollViewLoop = {}
  rows.run.UsesRoom = { across = true }
  t.fields.titleText = ref "title/Text"
  return piece(t, { fill = true,
    run = { [t.class] = t.fields, LessonArt = { figures = levels.games(146),
      places = each(units, function(unit) return backdrop(unit[6]).pic end),
      views = each(units, function(unit) return thumb { theme = unit[6], w = w - 20, h = 180 }.pic end) } },
    backdrop("meadow", { "bg", fill = true, solid = true, run = { Picture = { covers = true } } }),
    node { fill = true, alpha = .76, pic = picture(64, 64, rect(0, 0, 64, 64, 0, "#FFFDF8"), { slice = { 8, 8, 8, 8 } }) },  -- calm behind the cards
    round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64 },
    ribbon { "title", text = t.title, w = 480, y = 294 },
    panel { "mid", w = 1160, h = 164, y = 140,
      round_button { "voiceBtn", icon = "sound", color = "sky", size = 88, x = -512, y = 4, halo { "ani", size = 116, off = true } },
      label { "introduce", text = units[1][2], font = 30, align = "left", wrap = 290, x = -300, y = 4 },
      grid { "abilities", columns = 2, gap = 8, gapy = 7, x = 226, y = 4, each(5, function(i)
        return node { "item" .. i, pic = picture(340, 44, rect(0, 0, 340, 44, 22, "cloud")),
          label { "text", text = "看影子，认出小动物", font = 24 } }
      end) } },
    rows }, "class fields title pitch")
end
return list
