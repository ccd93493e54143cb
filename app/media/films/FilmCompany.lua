-- For parents: three ways to keep a child company while it learns.
local film = include "filming"

local function advice(theme, heading, first, second)
  local function line(told, x) return film.say { words = told[1], film.thing { told[2], name = told[3], x = x, size = 200, y = -70 } } end
  return film.place(theme, { film.actor { "plum", x = -470, size = 300, arms = "point" }, film.actor { "orange", x = -250, y = -190, size = 180, arms = "up" },
    pill { text = heading, w = 360, h = 72, font = 40, color = "sun", x = 210, y = 110, anim = "pop" }, line(first, 60), line(second, 360) })
end

return film.of {
  film.opening { theme = "meadow", title = "怎样陪孩子学", words = "陪孩子学习，有三个好办法。", film.actor { "plum", x = -100, y = -170, size = 280 },
    film.actor { "orange", x = 130, y = -215, size = 180, arms = "up", anim = "hop" } },
  advice("classroom", "一　每天一点", { "每天学一小会儿。", "alarm-clock", "按时开始" }, { "学完看看远处。", "deciduous-tree", "休息眼睛" }),
  advice("kitchen", "二　多等多问", { "答错了，先别着{zhao2}急。", "hourglass-not-done", "等一等" }, { "问问孩子怎么想。", "speech-balloon", "问一问" }),
  advice("meadow", "三　多夸努力", { "夸孩子肯动脑筋。", "clapping-hands", "夸一夸" }, { "再给一个拥抱。", "sparkling-heart", "抱一抱" }),
}
