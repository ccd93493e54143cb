return include("popUp").message { title = "继续加油！", color = "sky", friend = "pear", mood = "smile", arms = "wave",
  text = "上个赛季没有得到奖品\n进入前十名就有奖品啦！" }
