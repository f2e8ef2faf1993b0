-- The tutorial: the prologue's fight, four lessons that lead by the hand to the first victory and through the dock, and a
-- few words at each return to the port. What a step says is a text named after its lesson and number.
use "talks"

local port, map, fleet, fight = "MainScene", "ResIslandScene", "FleetScene", "FightScene"

-- What a row is about decides how a lesson is taken up again after a break.
local building, stage, prologue = 10001, 20002, 20001

-- Kinds of steps. A tap on a building or an island goes on at once by its own row, a talk or a button by the next one.
local function tap(type, cells)
  return with({ IsUI = 1, ObjValue = type, ShowNextGuideIm = 1, TipOffest = { 0, 110 } }, cells or {})
end

local function button(path, cells)
  return with({ IsUI = 0, FatherPath = "Canvas/" .. path, ShowNextGuideIm = 1, TipOffest = { 0, 110 }, ArrowRotation = { 0, 0, 0 }, DelayTime = 0.3 }, cells or {})
end

-- Where something stands above a button, arrow and words come from a side.
local fromRight = { TipOffest = { 1, 0 }, ArrowRotation = { 0, 0, -90 } }

-- The button of an entry in a list.
local function entry(kind, value, window)
  return with(button(""), { FatherPath = "", ComponentName = kind, ObjValue = value, UIName = window })
end

local function says(id, lines, cells, other)
  local speakers = {}
  for line = 1, lines do
    speakers[line] = line % 2 == 1 and "mate" or other or "ida"
  end
  talk(id, table.unpack(speakers))
  return with({ IsUI = 4, TalkId = id, DelayTime = 1 }, cells or {})
end

local id = 100000
local function lesson(about, scene, steps)
  id = id + 1
  for order, step in ipairs(steps) do
    row("Guide", with({
      Id = id, Order = order, Type = 1, Model_type = about, SceneName = scene,
      Tips = step.IsUI ~= 4 and step.IsUI ~= 7 and "GUIDE_" .. id .. "_" .. order or "",
      Finish = order == #steps and 1 or 0,
    }, step))
  end
end

-- The fight waits for the first order.
lesson(prologue, fight, {
  { IsUI = 3, ShowNextGuideIm = 1, Pause = 1, Tips = "GUIDE_100001_2", TipOffest = { 0, 110 } },
  { IsUI = 5, ShowNextGuideIm = 1, Pause = 2, Tips = "GUIDE_100001_3", TipOffest = { 320, 20, 0, 80 } },
  { IsUI = 5, ComponentName = "EnemyShip", ShowNextGuideIm = 1, Pause = 2, Tips = "GUIDE_100001_4", TipOffest = { 0, 110 } },
  { IsUI = 7, ShowNextGuideIm = 1 },
})
lesson(building, port, {
  says(110001, 3, {}, "mate"),
  tap(10012),
  button "SelectBuildPanel/Buttons/BtnHLaytou/Up",
  button "UIMain(Clone)/Window/BuildInfoPanelBg(Clone)/Info/BtnUp",
})
lesson(building, port, {
  says(110002, 1, { ShowNextGuideIm = 1 }),
  button "UIMain(Clone)/Window/Port/New/BuildBtn",
  with(entry("UIBuildCell", 10003, "uicreatebuilding"), fromRight),
})
lesson(building, port, {
  -- It waits until the factory has its place, leads back once to whoever has none, and is left out after a victory.
  says(110009, 2, { Model_type = stage, Chapter_param = 1, Function_param = 1, PreBuild = 10003, PreGuide = 100003 }, "mate"),
  button "UIMain(Clone)/Window/Port/World",
  { SceneName = map, IsUI = 6, ComponentName = "CarbonIsland1", ShowNextGuideIm = 1, TipOffest = { 0, 110 } },
  with(entry("carbon", 1, "uicarboninfowindow"), { SceneName = map }),
  button("UISubCarbonInfoWindow(Clone)/Box/FightBtn", { SceneName = map, UIName = "uisubcarboninfowindow", Tips = "" }),
  button("UIShipFleet/Orders/BtnAttack", { SceneName = fleet, Tips = "GUIDE_BATTLE", TipOffest = { -1, 0 }, ArrowRotation = { 0, 0, 90 } }),
})
lesson(building, port, {
  says(110012, 2),
  tap(10001),
  button "SelectBuildPanel/Buttons/BtnHLaytou/Enter",
})
for _, words in ipairs {
  { 110003, 2 }, -- ships are built in the dock
  { 110017, 2 }, -- mines and storage
  { 110005, 1, 10015 }, -- research
  { 110006, 1 }, -- captains and sailors
  { 110007, 1 }, -- spare ships
  { 110010, 1, 10016 }, -- the coast's defence
  { 110008, 1 }, -- hard stages
  { 110016, 1 }, -- time that speeds up work, while some is running
  { 110018, 1 }, -- farewell
} do
  -- Words that ask for a building are left out once it stands.
  local talk_id, lines, asks_for = table.unpack(words)
  lesson(0, port, { says(talk_id, lines, { ObjValue = asks_for }) })
end
