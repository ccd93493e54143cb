local indie_game, mine = include "indiegame", include "mine"
return indie_game { theme = "desert", title = "小小矿工", art = "pick", intro = "挖到目标分数，就能进下一关！", banners = true,
  voices = mine.voices, sounds = mine.sounds, remote = mine.remote,
  view = mine.pit { red_packets = true, scoreStartPos = { -250, 233 } },
  pill { "gameLevel", id = "gameLevelText", text = "第1关", w = 190, h = 64, at = "top right", x = -121, y = -64 } }
