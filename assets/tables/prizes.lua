-- What a child can win, by id: name, picture, how to win it, and a word about it. Every unit adds two of its own: a medal
-- for its last level and a gift for the whole unit, counted from `firstMedal` and `firstGift`.
-- app/report/PrizeArt.lua draws them all.
return {
  firstMedal = 201, firstGift = 101,
  achievement = {  -- for a level of the course, counted from the first; each comes with a certificate
    [31] = { "记忆大师", "brain", grade = 12, "看过的都记得牢牢的。" },
    [32] = { "计算能手", "abacus", grade = 61, "加加减减难不倒你。" },
    [33] = { "观察高手", "magnifying-glass-tilted-left", grade = 1, "什么都逃不过你的眼睛。" },
    [34] = { "数字达人", "input-numbers", grade = 6, "数字都是你的好朋友。" },
    [35] = { "判断能手", "balance-scale", grade = 23, "比一比，就知道选哪个。" },
    [36] = { "空间掌握", "compass", grade = 68, "前后左右，一清二楚。" },
    [37] = { "推理达人", "detective", grade = 54, "一点线索就能找到答案。" },
    [38] = { "创意联想", "light-bulb", grade = 42, "你的好主意真多！" },
    [39] = { "全神贯注", "telescope", grade = 33, "认真起来真了不起。" },
    [40] = { "快速反应", "rocket", grade = 96, "眼睛快，小手更快！" },
    [41] = { "时间管理", "alarm-clock", grade = 162, "每一分钟都安排得好好的。" },
    [42] = { "统筹分析", "puzzle-piece", grade = 123, "先想好，再一步一步做。" },
  },
  gift = {
    [63] = { "拳击手套", "boxing-glove", "对战赢1次", "第一场胜利的纪念。" },
    [64] = { "小弓箭", "bow-and-arrow", "对战赢10次", "又快又准！" },
    [65] = { "闪电徽章", "high-voltage", "对战赢50次", "反应像闪电一样快。" },
    [66] = { "神射手", "bullseye", "对战赢100次", "每一次都正中靶心。" },
    [67] = { "流星", "shooting-star", "对战赢200次", "许个愿望吧！" },
    [68] = { "钻石", "gem-stone", "对战赢500次", "越磨越亮。" },
    [69] = { "王冠", "crown", "对战赢1000次", "送给真正的冠军。" },
    [70] = { "大拇指", "thumbs-up", "得到1个赞", "有人为你点赞啦！" },
    [71] = { "小红花", "hibiscus", "得到100个赞", "大家都喜欢你。" },
    [72] = { "四叶草", "four-leaf-clover", "得到200个赞", "好运跟着你。" },
    [73] = { "花束", "bouquet", "得到500个赞", "一大束祝福送给你。" },
    [74] = { "蝴蝶", "butterfly", "得到1000个赞", "翩翩飞舞的小明星。" },
    [75] = { "彩虹", "rainbow", "得到2000个赞", "你让大家更快乐。" },
    [76] = { "旋转木马", "carousel-horse", "得到5000个赞", "欢乐转个不停。" },
  },
}
