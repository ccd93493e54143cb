-- The module that the app calls: which pages the scripts have, and their opening, pausing and resuming.
App = {}

local pages = { QBChallenge = true } -- each is a module of that name
local shown                          -- the module of the page that is open

function App.OnInit()
  for name in pairs(pages) do require(name) end
end

function App.ExistPanel(name) return pages[name] == true end
App.HasPage = App.ExistPanel

function App.Host() return UIManager.Instance():GetPanel(UIPanelType.Lua) end

function App.Shown() return shown end
function App.Closed(page)
  if shown == page then shown = nil end
end

function App.SayAbsent()
  PlatformCallBack.Toast("即将开放，敬请期待")
  QEMBOLuaBridge.PopPanel(true)
end

function App.OpenPanel(name, args)
  for _, old in ipairs(App.Host().root.children) do old:destroy() end
  shown = pages[name] and _G[name]
  if shown then return shown.Open(type(args) == "table" and args[1] or args) end
  App.SayAbsent()
end

function App.PausePanel()
  if shown then shown.Pause() end
end
function App.ResumePanel()
  if shown then shown.Resume() else QEMBOLuaBridge.PopPanel(true) end
end

-- This package has no pop-up for the start.
function App.PopUpInit(complete) QEMBOLuaBridge.DOAction(complete) end
function App.IsShowPopUp() return false end

-- Its pages play through the app's own sound, which the switch has muted already; they may ask here how it stands.
QB = { Sound = { muted = {} } }
function QB.Sound.SetBgMute(group, isMute) QB.Sound.muted[group] = isMute end
