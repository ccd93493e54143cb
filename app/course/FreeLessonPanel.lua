-- The free units of an age group.
local list, guide = include "lessonList", include "guideParts"

return list.page { class = "FreeLessonPanel", fields = { guideLayer = ref "FreeLessonGuide" }, title = "免费课", pitch = 250,
  panel { w = 820, h = 160, r = 44, off = true, label { "none", text = "", font = 34, x = 70 },
    node { pic = friend("strawberry", 190, { mood = "sad", arms = "hold" }), x = -320, y = 20 } },
  guide.layer { "FreeLessonGuide", run = { FreeLessonGuide = { gameItem = ref "gameTip/lessonGameItem" } },
    node { "gameTip", x = -438, y = -136, off = true, list.item("lessonGameItem", 212),
      panel { "unit", w = 56, h = 200, r = 28, color = "sun", x = -154, label { text = "第\n1\n课", style = "head", font = 28 } },
      guide.says { text = "按这里，马上开始！", w = 440, x = 410, y = 30 } } } }
