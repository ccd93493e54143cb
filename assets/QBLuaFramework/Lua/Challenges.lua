-- Which challenges this app has, and how far each child has come in them.
local json = require "cjson.safe"

local Challenges = { layers = 10 }
local firstUnit, lastUnit, levels = 401, 406, 5

-- `catalogue` is the bundle with their names and figures. One that it does not know yet is offered all the same.
function Challenges.All(catalogue)
  local known = catalogue and json.decode(catalogue:text("challenges.json") or "") or {}
  local all = {}
  for unit = firstUnit, lastUnit do
    for level = 1, levels do
      if GameHost.Exists(unit, level) then
        local code = ("T%dL%d"):format(unit, level)
        local looks = known[code] or {}
        all[#all + 1] = { unit = unit, level = level, code = code, title = looks.title or "挑战" .. #all + 1,
          picture = looks.picture }
      end
    end
  end
  return all
end

-- The one that a game code such as "QB1009902001" names, and its place among all.
function Challenges.Find(all, gameCode)
  local grade = GradeTool.ToGameGrade(gameCode)
  for place, challenge in ipairs(all) do
    if GradeTool.ToGradeFromUnitAndLevel(challenge.unit, challenge.level) == grade then return challenge, place end
  end
end

local function keyOf(challenge) return "ChallengeBest" .. challenge.code end

function Challenges.Best(challenge) return GameEntry.Setting:GetInt(keyOf(challenge), 0) end

function Challenges.Passed(challenge, layer)
  if layer > Challenges.Best(challenge) then GameEntry.Setting:SetInt(keyOf(challenge), layer) end
end

return Challenges
