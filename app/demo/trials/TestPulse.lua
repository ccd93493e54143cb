local demo = include "demoPage"
return demo.page { title = "逐帧缩放 ani", node { "ball", pic = "soccer-ball", size = 180, run = { ani = {} } } }
