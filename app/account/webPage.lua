-- The page that stands below one in the browser: include "webPage" { isWebview = true }
return function(fields)
  return backdrop("meadow", { says(), run = { WebPanel = fields },
    include "account/browserSheet" { opened = "网页已经在浏览器里打开\n看完再回来吧！", failed = "这个网页现在打不开" },
    node { "loading", fill = true, solid = true, off = true } })
end
