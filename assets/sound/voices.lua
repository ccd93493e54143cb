-- What the app itself says: clip name and text. (What a game says stands in its scene, under `voices`.)
-- A wrong reading is mended behind the character: 数{shu3}. Short, lively, and never a reproach.
local voices = {
  -- right, wrong, won; praise and comfort fit any answer, the first as the last, and a pause of two seconds
  soundcurrect1 = "答对啦！", soundcurrect2 = "真棒！", soundcurrect3 = "太厉害了！", soundcurrect4 = "没错！",
  soundcurrect5 = "真不错！", soundcurrect6 = "好眼力！", soundcurrect7 = "你真聪明！",
  soundcurrect8 = "你做到了！", soundcurrect9 = "完全正确！", soundcurrect10 = "了不起！",
  soundcurrect11 = "好样的！",
  sounderror1 = "再试一试！", sounderror2 = "再想一想。", sounderror3 = "再仔细看看？",
  sounderror4 = "别着急。", sounderror5 = "再来一次！",
  soundwin1 = "太好了，全部完成！", soundwin2 = "你赢啦，真了不起！",

  -- awards and the shop
  SoundAwardAche = "恭喜你，得到一枚新奖章！", SoundAwardMedal = "恭喜你，得到一枚奖牌！",
  SoundAwardCoin = "哗啦啦，金币来啦！", SoundAwardGift = "有礼物！快打开看看！",
  SoundAwardHead = "你有新头像啦！", SoundAwardProp = "得到新道具，真棒！",
  SoundNoneAward = "这次没有抽中，明天再来吧！", SoundLotto = "转一转，看看今天有什么好运气！",
  SoundNoCoin = "金币不够啦，做任务可以得到更多金币！", SoundGoodBuy = "这个你已经有啦！",
  SoundOrderTips = "所有课程都已经打开，快去学习吧！",
  SoundOrderPatHelp = "想玩更多游戏，请爸爸妈妈来帮忙。",

  -- battles
  SoundPk = "来一场智力比赛吧！", SoundPkSearch = "正在寻找对手。", SoundPkFind = "找到对手啦！",
  SoundPkStart = "准备好了吗？比赛开始！", SoundPkWin = "你赢啦！你是小冠军！", SoundPkLose = "就差一点，再比一次吧！",

  -- the friend who gives hints on the map, and today's tasks
  XiaoXingTalk = "你好呀！今天的任务在等着你呢！",
  ReportConclusion = "每天学一点，进步看得见。一起加油吧！",

  -- the fruit friends before a game and after a unit
  TalkGame1 = "第一个游戏来啦，跟我来！", TalkGame2 = "做得真好，再来一个！", TalkGame3 = "第三个游戏，准备好了吗？",
  TalkGame4 = "还差两个，加油！", TalkGame5 = "最后一个游戏，冲呀！",
  TalkUnitEnd1 = "这个单元都完成啦，你真了不起！", TalkUnitEnd2 = "下次再一起玩吧！",

  -- guides
  VoiceSelectAgeGroup = "你几岁啦？选一选吧！", VoiceSelectAge = "你几岁啦？选一选吧！",
  VoiceSystemLesson = "这里是每天的课程。", VoiceExtraLesson = "这里有更多好看的课程。",
  VoiceParentLesson = "这里是给爸爸妈妈的课堂。", VoiceExtraVedio = "来看看有趣的视频吧！",
  VoiceExtraCartoon = "动画片时间到啦！", VoiceExtraBook = "一起来看绘本吧！", VoiceMyLesson = "这里是你的课程。",
  VoiceExtraYearUnlockAllLesson = "开通年卡，就能打开全部课程。", VoiceExtraNeedBuy = "这个课程要先请爸爸妈妈购买。",
  VoiceSystemLearnTomorrow = "今天学完啦，明天再来吧！", VoiceStartStudy = "开始学习吧！",
  VoiceLoginPanelClip = "请爸爸妈妈帮你登录。", VoiceFreeLessonGuide = "点这里，先玩玩免费的课程！",
  VoiceStartFreeLessonGuide = "按这里，马上开始！", VoiceEnterMapGuide = "点一点，去地图上探险吧！",
  VoiceBackFrontGuide = "点这里，可以回到主页。", VoiceDayTaskGuideGuide = "完成今天的任务，会有奖励哦！",
  VoiceEnterPKGuide = "点这里，和小朋友比一比！", VoiceEnterTaskGuide = "点这里，看看有什么任务！",
}

-- Messages, for those who cannot read yet: each goes by its own words.
for _, message in ipairs {
  "即将开放，敬请期待", "今日课程已完成，明天再来吧！", "课程即将推出，耐心等候", "你已完成所有任务了，请前往单元复习！",
} do voices[message] = message end

-- The same tips go by several names.
for _, tips in ipairs { "SoundTduTips", "SoundTDQTips", "SoundTQTips" } do
  voices[tips .. 1] = "快来完成今天的任务吧！"
  voices[tips .. 2] = "任务还没做完，加油！"
  voices[tips .. 3] = "做完任务，就能领奖励啦！"
  voices[tips .. "NextDay"] = "今天的任务都完成了，明天见！"
end

for number, unit in ipairs(dofile("assets/tables/units.lua")) do
  voices["PrimaryUnit" .. number] = unit[1] .. "！"
  voices["unitIntroduce" .. number] = unit[2]
end
for unit, levels in ipairs(dofile("assets/tables/levels.lua")) do
  for level, row in ipairs(levels) do voices[("TalkT%dL%d"):format(unit, level)] = row.talk end
end
return voices
