local demo = include "demoPage"
return demo.page { title = "网络图片 QBImage", run = { QBImageDemo = {} },
  demo.note("左边四张来自图片文件，右边两张来自资源包", 212),
  demo.image("image100", 100, -510, 100), demo.image("image150", 150, -510, -80), demo.image("image200", 200, -311, -20),
  demo.image("image250", 250, -62, -20), demo.image("imageAB200", 200, 211, -20), demo.image("imageAB250", 250, 460, -20) }
