-- The challenge screen: a hall of cards, and a climb through the ten layers of the chosen game. Its scene is
-- app/script/QBChallenge.lua.
local json = require "cjson.safe"
local Challenges = require "Challenges"

QBChallenge = { name = "QBChallenge" }

local columns, cardsOnPage, cardWidth, cardHeight = 4, 8, 256, 280
local voices = { "ChallengeChoose", "ChallengePassed", "ChallengeFailed", "ChallengeAllPassed", "ChallengeLeave" }

local view          -- the page's node; nil while it is not open
local parts         -- its main nodes, by name
local behaviour     -- takes its clicks
local host          -- holds the game
local all           -- the challenges
local state         -- "hall", "play", "result", "leave" or "closed"
local stateSince    -- the frame: one press of the back key does one thing
local place = 1     -- of the card that was chosen last, or the first of the page
local layer         -- that was reported last
local fromHome      -- opened for one game: leaving that closes the page
local enterClicked  -- whether the game lets OK click, for after a result

-- A game's nodes may have any name, so the page's own are never looked for where the game lies.
local function node(path)
  return parts[path] or parts.hall:find(path) or parts.result:find(path) or parts.leave:child(path)
end
local function write(under, text) under:get("Text").text = text end
local function sound() return SoundMgr.Instance() end

local function hush()
  for _, voice in ipairs(voices) do sound():StopClip(voice) end
end

local function become(new, focus, voice)
  state, stateSince = new, Time.frame
  node("hall"):setActive(new == "hall")
  node("play"):setActive(new ~= "hall")
  node("play").interactable = new == "play"
  node("result"):setActive(new == "result")
  node("leave"):setActive(new == "leave")
  hush()
  if focus then UIEventManager.SetAsDefault(focus) end
  if voice then sound():PlayClip(voice) end
end

local function close()
  state = "closed"
  view.interactable = false
  QEMBOLuaBridge.PopPanel(true)
end

-- The climb ---------------------------------------------------------------------------------------

local function showStairs(isPass)
  for step = 1, Challenges.layers do
    node("step" .. step .. "/passed"):setActive(step < layer or step == layer and isPass)
  end
  local step = node("step" .. layer)
  node("climber").position = { step.position[1], step:child("top").position[2] }
  node("climber/glad"):setActive(isPass)
  node("climber/sorry"):setActive(not isPass)
  node("prize"):setActive(layer < Challenges.layers)
end

local function showResult(score)
  local challenge, isPass = all[place], score.isPass
  layer = math.max(1, math.min(score.index, Challenges.layers))
  if isPass then Challenges.Passed(challenge, layer) end
  local best, goesOn = Challenges.Best(challenge), isPass and layer < Challenges.layers
  local isAtTop = isPass and not goesOn

  node("won"):setActive(isPass)
  node("lost"):setActive(not isPass)
  node("confetti"):setActive(isPass)
  write(node("won/Text"), isAtTop and "十关全部通过！" or ("第%d关成功！"):format(layer))
  write(node("record"), best > 0 and ("最好成绩：第%d关"):format(best) or "加油，你能行！")
  showStairs(isPass)
  node("nextBtn"):setActive(goesOn)
  node("quitBtn").position = { goesOn and -264 or -120, -190 }
  node("againBtn").position = { goesOn and -33 or 120, -190 }

  host:SetPause(false)  -- the report may come in the very frame in which the child asked to leave
  enterClicked, InputMgr.enableEnterKey = InputMgr.enableEnterKey, true
  become("result", node(goesOn and "nextBtn" or isAtTop and "quitBtn" or "againBtn"),
    goesOn and "ChallengePassed" or isAtTop and "ChallengeAllPassed" or "ChallengeFailed")
end

local function playLayer(wanted)
  if state ~= "result" then return end
  become("play")
  InputMgr.enableEnterKey = enterClicked
  host.game:OnGameLayerChange(wanted)
end

local function onGameMade(game)
  node("giveUpBtn"):setActive(not game.node:find("backBtn"))
  game:Init(all[place].unit, all[place].level, true, true)
  game.OnGameOverHandler = showResult
  game:OnInit()
end

local function play(chosen)
  place = chosen
  DataMgr.Instance().GamePlayMode = GamePlayModeEnum.Home
  sound():StopAllBgClip()
  become("play")
  node("giveUpBtn"):setActive(true)
  host:Load(all[place].unit, all[place].level)
end

-- The hall ----------------------------------------------------------------------------------------

local function fillCard(card, challenge)
  local best = Challenges.Best(challenge)
  local name = card:child("name"):get("Text")
  name.text = challenge.title
  name.size = math.min(name.size, 200 // utf8.len(challenge.title))
  if challenge.picture then card:child("figure"):get("Picture").image = challenge.picture end
  for step = 1, Challenges.layers do card:child("layer" .. step .. "/passed"):setActive(step <= best) end
  card:child("best"):setActive(best > 0)
  write(card:child("best/Text"), best .. "关")
  card:child("trophy"):setActive(best == Challenges.layers)
end

local function placeOnPage(index, count)  -- both rows stand in the middle
  local row, column = (index - 1) // columns, (index - 1) % columns
  local inRow, rows = math.min(columns, count - row * columns), (count - 1) // columns + 1
  return { (column - (inRow - 1) / 2) * cardWidth, ((rows - 1) / 2 - row) * cardHeight }
end

local function pageOf(at) return (at - 1) // cardsOnPage + 1 end

local function dealCards()  -- gives the card of `place`
  for _, old in ipairs(node("cards").children) do
    if old.name ~= "model" then
      behaviour:RemoveClick(old)
      old:destroy()
    end
  end
  local before = (pageOf(place) - 1) * cardsOnPage
  local count, current = math.min(cardsOnPage, #all - before), nil
  for index = 1, count do
    local card = node("cards/model"):clone(node("cards"))
    card.position = placeOnPage(index, count)
    fillCard(card, all[before + index])
    card:setActive(true)
    behaviour:AddClick(card, function() play(before + index) end)
    if before + index == place then current = card end
  end
  return current
end

local function showHall(voice)
  local page, pages = pageOf(place), pageOf(#all)
  node("previousBtn"):setActive(page > 1)
  node("followingBtn"):setActive(page < pages)
  node("page"):setActive(pages > 1)
  write(node("page/Text"), page .. " / " .. pages)
  node("none"):setActive(#all == 0)
  become("hall", dealCards() or node("closeBtn"), #all > 0 and voice or nil)
  sound():PlayBGM("BGMMain")
end

local turned = 0  -- when

local function turnPage(by)
  local doubleTap = 0.45  -- seconds, in which one page is turned and not two
  if Time.now < turned + doubleTap then return end
  turned = Time.now
  place = (pageOf(place) - 1 + by) * cardsOnPage + 1
  showHall()
end

-- Leaving -----------------------------------------------------------------------------------------

local function leaveGame()
  host:SetPause(false)
  host:Unload()
  sound():StopAllClip()
  if fromHome then close() else showHall() end
end

local function askToLeave()
  if state ~= "play" then return end
  local game = host.game
  if not game then return leaveGame() end  -- what takes too long must not hold the child
  if not game.EnableQuitGame or game.backSkipsGuide then return end
  host:SetPause(true)
  become("leave", node("stayBtn"), "ChallengeLeave")
end

local function stay()
  become("play")
  host:SetPause(false)
end

local onBack = { hall = close, play = askToLeave, result = leaveGame, leave = stay }

local function update()
  if not Node.isAlive(view) or not App.Host().inThisPanel or not onBack[state] then return end
  if state ~= "play" then sound():PlayKeySoundUpdate() end
  if InputMgr.GetKeyDown(KeyCodeInput.Esc) and stateSince ~= Time.frame then onBack[state]() end
end

-- Its life ----------------------------------------------------------------------------------------

local clicks = {
  closeBtn = close, giveUpBtn = askToLeave, quitBtn = leaveGame, leaveBtn = leaveGame, stayBtn = stay,
  previousBtn = function() turnPage(-1) end,
  followingBtn = function() turnPage(1) end,
  againBtn = function() playLayer(layer) end,
  nextBtn = function() playLayer(layer + 1) end,
}

local function build(scene, catalogue)
  view = scene:make(App.Host().root)
  parts = {}
  for _, name in ipairs { "hall", "play", "host", "giveUpBtn", "result", "leave" } do parts[name] = view:child(name) end
  if catalogue then catalogue:make(view) end  -- its pictures last as long as this node
  behaviour, host = view:get("LuaBehaviour"), node("host"):get("GameHost")
  for name, click in pairs(clicks) do behaviour:AddClick(node(name), click) end
  host.made, host.closeRequest = onGameMade, askToLeave
  all = Challenges.All(catalogue)
  App.Host():HidePanelsBelow()
  LuaHelper.GetTimerManager():AddUpdateLisener(update)
end

local function begin(argument)
  local asked = type(argument) == "string" and json.decode(argument) or {}
  local challenge, at = Challenges.Find(all, asked.gameCode)
  fromHome = challenge and asked.fromHome
  if challenge then return play(at) end
  if asked.gameCode then PlatformCallBack.Toast("即将开放，敬请期待") end
  place = 1
  showHall("ChallengeChoose")
end

-- `argument` is absent, or a JSON text: { "gameCode": "QB1009902009", "isFree": true, "fromHome": true }.
-- Challenges are free for every child.
function QBChallenge.Open(argument)
  local panel, scripts = App.Host(), QBLuaMgr.Instance()
  scripts:LoadTemplate("QBChallenge", "QBChallenge", function(scene)
    scripts:LoadTemplate("Challenges", "Challenges", function(catalogue)
      if not Node.isAlive(panel) then return end
      if not scene then return App.SayAbsent() end
      build(scene, catalogue)
      begin(argument)
      if not panel.inThisPanel then QBChallenge.Pause() end
    end)
  end)
end

function QBChallenge.Pause()
  if not Node.isAlive(view) then return end
  hush()
  host:SetPause(true)
end

function QBChallenge.Resume()
  if not Node.isAlive(view) then return end
  stateSince = Time.frame
  host:SetPause(state == "leave")
end

function QBChallenge.Awake() end
function QBChallenge.Start() end

function QBChallenge.Destroy()
  if Node.isAlive(view) then return end  -- an earlier page has gone, and a new one is open already
  LuaHelper.GetTimerManager():RemoveUpdateLisener(update)
  view, parts, behaviour, host = nil, nil, nil, nil
  if not Node.isAlive(App.Host()) then App.Closed(QBChallenge) end
end
