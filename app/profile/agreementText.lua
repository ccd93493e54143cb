-- One of the documents, to be read: include "agreementText" ("ServiceTipPanel", "服务协议").
local page = include "parentPage"

return function(class, title)
  return page.frame { title = title, back = "closeBtn", w = 1080, run = { [class] = { contentRect = ref "scroll" } },
    page.reading { w = 900, h = 510, x = -20, y = -50,
      label { "label", text = "正在打开…", font = 30, wrap = 880, align = "left", run = { Fit = {} } } },
    node { pic = friend("plum", 140, { mood = "smile", arms = "wave", ground = false }), x = 562, y = -262 } }
end
