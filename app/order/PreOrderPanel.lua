-- What stands below while a parent orders on a web page.
return backdrop("classroom", { run = { PreOrderPanel = { lockUI = ref "lock" } },
  include "account/browserSheet" { opened = "开通会员的页面已经在浏览器里打开\n办好以后再回来吧！", failed = "开通会员的页面现在打不开" },
  include "ui/lock", node { "loading", fill = true, solid = true, off = true } })
