local demo = include "demoPage"
local cases = {
  { "Http", "请求 → B" }, { "A_B_C_D", "A→B→C→D" }, { "ABCD", "A B C D 同时" }, { "AB_CD", "AB → CD" },
  { "GroupAnd", "A 且 B" }, { "GroupOr", "A 或 B" }, { "AorB_CD", "A 或 B → CD" }, { "Delay", "A → 等待 → B" },
  { "Cancel", "计数" }, { "CancelGroup", "A 或计数" }, { "PauseResume", "计数，可暂停" }, { "PauseResumeGroup", "组内暂停" },
  { "Coroutine", "协程 → A → B" }, { "CoroutineGroupSequene", "协程组 → B" }, { "CoroutineGroup", "A 且协程" },
  { "100", "一百个任务" }, { "Result", "带结果" } }
return demo.page { title = "任务 QBTaskMgr", run = { QBTaskDemo = {} },
  label { "num", text = "0", style = "number", x = -300, y = 170 },
  node { pic = "soccer-ball", size = 52, x = -500, y = 170, run = { ["qbtask.ani"] = {} } },
  each({ { "pauseBtn", "暂停计数" }, { "resumeBtn", "继续计数" }, { "cancelBtn", "取消计数" } }, function(key, i)
    return demo.key { key[1], text = key[2], w = 190, x = i * 198 - 99, y = 170, color = "sun" }
  end),
  grid { columns = 6, gap = 8, gapy = 14, y = -66, each(cases, function(case)
    return demo.key { "Test" .. case[1], text = case[2], w = 190, font = 24, button = "Test" .. case[1] }
  end) } }
