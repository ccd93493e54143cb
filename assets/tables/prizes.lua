-- What a child can win, by id: name, picture, how to win it, and a word about it. Every unit adds two of its own: a medal
-- (its number) for its last level, and a gift (100 + its number) for the whole unit.
-- The pictures are "prize" .. id.
return {
  achievement = {  -- for a level of the course, counted from the first
    [43] = { "迈出第一步", "footprints", grade = 1, "每一次出发都了不起。" },
    [44] = { "小树苗", "seedling", grade = 21, "你正在一点点长大。" },
    [45] = { "登山家", "mountain", grade = 51, "一步一步，越走越高。" },
    [46] = { "小小领航员", "compass", grade = 81, "你知道该往哪里走。" },
    [47] = { "瞭望者", "telescope", grade = 111, "看得越来越远了。" },
    [48] = { "点子大王", "light-bulb", grade = 141, "好主意总能找到你。" },
    [49] = { "智慧之星", "glowing-star", grade = 171, "你的坚持在发光。" },
    [50] = { "小博士", "graduation-cap", grade = 201, "就要走到终点啦！" },
  },
  gift = {
    [63] = { "拳击手套", "boxing-glove", "对战赢1次", "第一场胜利的纪念。" },
    [64] = { "小弓箭", "bow-and-arrow", "对战赢10次", "又快又准！" },
    [65] = { "闪电徽章", "high-voltage", "对战赢50次", "反应像闪电一样快。" },
    [66] = { "靶心王", "bullseye", "对战赢100次", "每一次都正中靶心。" },
    [67] = { "流星", "shooting-star", "对战赢200次", "许个愿望吧！" },
    [68] = { "钻石", "diamond-with-a-dot", "对战赢500次", "越磨越亮。" },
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
