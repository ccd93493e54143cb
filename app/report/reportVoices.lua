-- A report read aloud: a word on the stars, then one of three on the best ability (A) and on the weakest (B).
local voices = { reportStar1 = "这个单元学完啦，继续加油！", reportStar2 = "得到两颗星，真不错！", reportStar3 = "三颗星，太棒啦！" }
local abilities = {
  Observe = { "观察", "小小的不同也能发现", "和爸爸妈妈玩玩找不同" },
  Judge = { "判断", "比一比就知道选哪个", "先看清楚，再做选择" },
  Math = { "数学", "数字都是你的好朋友", "上楼的时候数{shu3}一数{shu3}台阶" },
  Logic = { "逻辑", "藏起来的规律也能找到", "给玩具排排队" },
  Memory = { "记忆", "看过的东西都能记住", "睡觉前想一想今天的事" } }
for code, words in pairs(abilities) do
  local name, praise, advice = table.unpack(words)
  for i, text in ipairs { "这一次，你的%s能力最棒，%s！", "你最拿手的是%s，%s！", "你的%s能力真不错，%s！" } do
    voices["Report" .. code .. "A" .. i] = text:format(name, praise)
  end
  for i, text in ipairs { "%s能力还可以更好，%s吧。", "再练一练%s能力，试试%s。", "想让%s能力更棒吗？%s吧！" } do
    voices["Report" .. code .. "B" .. i] = text:format(name, advice)
  end
end
return voices
