local scene = include "doorcode" {}
scene.run = { GamePrimary22_5 = scene.run.GamePrimaryT22L5 }
return scene
