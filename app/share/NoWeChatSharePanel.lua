-- The picture as it will be saved, and the way into the album.
return dialog { says(), "NoWeChatSharePanel", w = 860, h = 600, close = true, run = { NoWeChatSharePanel = {} },
  panel { w = 264, h = 548, r = 20, color = "cloud", x = -256 },
  node { "preview", w = 240, h = 520, x = -256, y = 2, run = { Picture = { keepShape = true } } },
  label { text = "分享图片做好啦", style = "head", x = 140, y = 170 },
  label { text = "这台设备上没有微信。\n把图片保存到相册，\n就可以发给家人和朋友。", font = 30, x = 140, y = 16 },
  button { "downLoadImage", text = "保存到相册", w = 320, color = "leaf", x = 140, y = -170 } }
