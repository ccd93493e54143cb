-- A short message of the device.
return node { w = 720, h = 100, y = -250, run = { HostToast = {} }, anim = "pop",
  panel { w = 720, h = 100, r = 50, color = "ink", label { "message", text = " ", color = "white", font = 32, wrap = 640 } } }
