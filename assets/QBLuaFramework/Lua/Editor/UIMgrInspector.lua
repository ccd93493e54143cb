-- For developers: tells the app which pages the scripts hold. A page that closes is not kept, so both lists are one.
local json = require "cjson"

UIMgrInspector = {}

function UIMgrInspector.StackPanels()
  local page = App.Shown()
  return page and json.encode { { name = page.name, objName = page.name } } or "[]"
end
UIMgrInspector.CachePanels = UIMgrInspector.StackPanels
