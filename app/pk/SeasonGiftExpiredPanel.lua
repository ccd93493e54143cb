return include("popUp").message { title = "颁奖结束啦", color = "grape", friend = "blueberry", mood = "smile", arms = "wave",
  text = "上个赛季的奖收起来了\n这个赛季再赢一个吧！" }
