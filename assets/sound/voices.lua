-- What the app itself says: clip name and text. (What a game says stands in its scene, under `voices`.)
-- A wrong reading is mended behind the character: 数{shu3}. Short, lively, and never a reproach.
local voices = {
  -- right, wrong, won; praise and comfort fit any answer, the first as the last, and a pause of two seconds
  soundcurrect1 = "答对啦！", soundcurrect2 = "真棒！", soundcurrect3 = "太厉害了！", soundcurrect4 = "没错！",
  soundcurrect5 = "真不错！", soundcurrect6 = "好眼力！", soundcurrect7 = "你想得真仔细！",
  soundcurrect8 = "你做到了！", soundcurrect9 = "完全正确！", soundcurrect10 = "了不起！",
  soundcurrect11 = "好样的！",
  sounderror1 = "再试一试！", sounderror2 = "再想一想。", sounderror3 = "再仔细看看！",
  sounderror4 = "别着急。", sounderror5 = "再来一次！",
  SoundDeadEnd = "走不通啦，退一步！",
  soundwin1 = "太好了，全部完成！", soundwin2 = "你赢啦，真了不起！",

  -- awards and the shop
  SoundAwardAche = "恭喜你，得到一个新成就！", SoundAwardMedal = "恭喜你，得到一枚勋章！",
  SoundAwardCoin = "哗啦啦，金币来啦！", SoundAwardGift = "有礼物！快打开看看！",
  SoundAwardHead = "你有新头像啦！", SoundAwardProp = "得到新道具，真棒！",
  SoundNoneAward = "这次没有抽中，明天再来吧！", SoundLotto = "转一次要用金币，看看有什么好运气！",
  SoundNoCoin = "金币不够啦，做任务可以得到更多金币！", SoundGoodBuy = "这个你已经有啦！",
  SoundOrderTips = "会员已经开通啦，快去学习吧！",
  SoundOrderPatHelp = "想玩更多游戏，请爸爸妈妈来帮忙。",

  -- battles
  SoundPk = "来比一比！答对就往上爬，先到山顶就赢！", SoundPkSearch = "正在寻找对手。", SoundPkFind = "找到对手啦！",
  SoundPkStart = "准备好了吗？比赛开始！", SoundPkWin = "你赢啦！你是小冠军！", SoundPkLose = "对手先到山顶啦，下次加油！",

  -- the friend who gives hints on the map, and today's tasks
  XiaoXingTalk = "你好呀！今天的任务在等着你呢！",
  ReportConclusion = "每天学一点，进步看得见。一起加油吧！",

  -- the fruit friends before a game and after a unit
  TalkGame1 = "第一个游戏来啦，跟我来！", TalkGame2 = "做得真好，再来一个！", TalkGame3 = "第三个游戏，准备好了吗？",
  TalkGame4 = "还差两个，加油！", TalkGame5 = "最后一个游戏，冲呀！",
  TalkUnitEnd1 = "这个单元都完成啦，你真了不起！", TalkUnitEnd2 = "下次再一起玩吧！",

  -- guides
  VoiceSelectAgeGroup = "三四岁点草莓，五六岁点橙子，七八岁点蓝莓！", VoiceSelectAge = "你几岁啦？选一选吧！",
  VoiceSystemLesson = "这里是每天的课程。", VoiceExtraLesson = "这里有更多好看的课程。",
  VoiceParentLesson = "这里是给爸爸妈妈的课堂。", VoiceExtraVedio = "来看看有趣的视频吧！",
  VoiceExtraCartoon = "动画片时间到啦！", VoiceExtraBook = "一起来看绘本吧！", VoiceMyLesson = "这里是你的课程。",
  VoiceExtraYearUnlockAllLesson = "请爸爸妈妈来帮忙！", VoiceExtraNeedBuy = "这里请爸爸妈妈来看看。",
  VoiceSystemLearnTomorrow = "今天学完啦，明天再来吧！", VoiceStartStudy = "开始学习吧！",
  VoiceLoginPanelClip = "请爸爸妈妈帮你登录。", VoiceFreeLessonGuide = "点这里，先玩玩免费的课程！",
  VoiceStartFreeLessonGuide = "按这里，马上开始！", VoiceEnterMapGuide = "点一点，去地图上探险吧！",
  VoiceBackFrontGuide = "从这里可以回到主页。", VoiceDayTaskGuideGuide = "完成今天的任务，会有奖励哦！",
  VoiceEnterPKGuide = "这里可以和小朋友比一比！", VoiceEnterTaskGuide = "这里能看到有什么任务！",
}

-- What a child need not understand is for its parents.
for _, call in ipairs { "请爸爸妈妈来看看！", "请爸爸妈妈来帮忙！" } do voices[call] = call end

-- Messages, each by its own words, and how they are told to those who cannot read yet. One that is not listed calls the
-- parents.
local messages = {
  ["即将开放，敬请期待"] = "这里还没开门，先去别处玩吧！",
  ["课程即将推出，耐心等候"] = "这里还没开门，先去别处玩吧！",
  ["游戏尚未上线, 敬请期待"] = "这里还没开门，先去别处玩吧！",
  ["今日课程已完成，明天再来吧！"] = "今天学完啦，明天再来吧！",
  ["你已完成所有任务了，请前往单元复习！"] = "任务做完啦，去玩学过的吧！",
  ["已完成所有关卡"] = "任务做完啦，去玩学过的吧！",
  ["今日任务未完成，快去做任务吧！"] = "先来玩今天的任务吧！",
  ["您还没有完成今日任务，没有学习报告，请继续学习今日任务的课程哦！"] = "先完成今天的任务吧！",
  ["免费的次数用完啦，明天又可以免费玩！"] = "免费的次数用完啦，明天又可以免费玩！",
  ["免费的单元都学完啦，请爸爸妈妈来看看！"] = "免费的单元都学完啦，请爸爸妈妈来看看！",
  ["这周已经解锁很多课了，下周一再来吧"] = "这周换完啦，下个星期一再来吧！",
  ["您好,直播课还没有开始,请耐心等待！"] = "直播还没有开始，过一会儿再来吧！",

  ["金币不足，请通过完成学习任务获取金币"] = "金币不够啦，做任务可以得到更多金币！",
  ["积分不足"] = "宝石不够啦，明天再来吧！",
  ["今天首次登录奖励+1积分"] = "今天第一次来，送你一颗宝石！",
  ["今天PK次数达到5次，增加3积分奖励"] = "比了五次，送你三颗宝石！",
  ["您已经使用道具，不能重复使用！"] = "这个已经用过啦！",
  ["启明加倍数量不足！不能使用！"] = "这个已经用完啦！",
  ["免扣启明道具数量不足！不能使用！"] = "这个已经用完啦！",
  ["今天已经点赞过，不能重复点赞哦！"] = "今天已经点过赞啦，明天再来吧！",
  ["抱歉，您上个赛季没有获奖哦，请继续加油吧 !"] = "上次没有得奖，继续加油吧！",
  ["购买成功"] = "买好啦！",
  ["新版福利送10积分"] = "送你十颗宝石，去换好玩的吧！",

  ["分享成功"] = "分享好啦！",
  ["已分享"] = "分享好啦！",
  ["分享失败"] = "没有分享出去，再试一次吧！",
  ["恭喜分享打卡成功"] = "打卡成功，真棒！",
  ["已分享，但是打卡没有成功"] = "打卡没有成功，再试一次吧！",
  ["图片没有生成，请再试一次"] = "图片没有画好，再试一次吧！",
  ["已保存到相册"] = "保存好啦！",
  ["保存失败"] = "没有保存好，再试一次吧！",
  ["页面出了点问题，请稍后再试"] = "这里出了点问题，过一会儿再来吧！",

  ["服务没有回应，请再试一次"] = "现在连不上，等一会儿再试吧！",
  ["转盘没有转起来，请再试一次"] = "转盘没有转起来，再试一次吧！",
  ["签到没有成功，请再试一次"] = "礼物还没有领到，再试一次吧！",
  ["奖励还没有领到，请再试一次"] = "奖励还没有领到，再试一次吧！",
  ["没有买到，金币还在，请再试一次"] = "没有买到，金币还在。再试一次吧！",
  ["游戏还没有准备好，再试一次吧！"] = "游戏还没有准备好，再试一次吧！",
  ["现在还不能开始，请再试一次"] = "现在还不能开始，再试一次吧！",
  ["通关的成绩没有送到，再送一次吧"] = "再按一次，把成绩送出去！",
  ["获取金币失败,请重试"] = "没有成功，再试一次吧！",
  ["获取积分失败,请重试"] = "没有成功，再试一次吧！",
  ["消耗积分失败,请重试"] = "没有成功，再试一次吧！",
}
for message, told in pairs(messages) do voices[message] = told end
for days = 2, 7 do
  local message = ("免费的次数用完啦，再过%d天又可以免费玩！"):format(days)
  voices[message] = message
end
for _, price in ipairs { 60, 120, 180 } do  -- a photo frame
  voices[("在商店里用 %d 金币可以买到"):format(price)] = "去商店，用金币换吧！"
end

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
