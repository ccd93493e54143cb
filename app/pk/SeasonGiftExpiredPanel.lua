return include("popUp").message { title = "奖品过期了", color = "grape", friend = "blueberry", mood = "sad", arms = "down",
  text = "领奖的时间已经过了\n这个赛季再赢一个吧！" }
