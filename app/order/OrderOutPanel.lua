-- Before the order page is left.
return node { fill = true, run = { OrderOutPanel = { againBtn = ref "yesBtn", outBtn = ref "noBtn" } },
  dialog { title = "要离开吗？", text = "还没有开通会员，\n免费的课程可以继续学习。", yes = "再看看", no = "离开" } }
