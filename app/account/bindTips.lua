-- bindTips(text): a friend asks the parents to bind an account
return function(text)
  return dialog { says(), run = { BindTipsPanel = {} }, title = "给家长", text = text, yes = "去绑定", no = "以后再说", w = 720,
    node { pic = friend("strawberry", 150, { mood = "happy", arms = "wave", ground = false }), x = 350, y = -130, anim = "float" } }
end
