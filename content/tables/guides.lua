-- The tutorial: the prologue's fight, four lessons that lead by the hand to the first victory and through the dock, and one for
-- each new thing when it opens. What a step says is a text named after its lesson and number, or after what it is about.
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

-- Above a chosen building's buttons stands the building itself.
local fromBelow = { TipOffest = { 0, -110 }, ArrowRotation = { 0, 0, 180 } }
local function action(name)
  return button("SelectBuildPanel/Buttons/BtnHLaytou/" .. name, fromBelow)
end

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

-- The code knows some of these lessons: the first is the prologue, the fourth leads to the first stage and the fifth through the
-- dock (GuideTypeNew, douckId, KnownSteps).
local function lesson(id, about, scene, steps)
  for order, step in ipairs(steps) do
    row("Guide", with({
      Id = id, Order = order, Type = 1, Model_type = about, SceneName = scene,
      Tips = step.IsUI ~= 4 and step.IsUI ~= 7 and "GUIDE_" .. id .. "_" .. order or "",
      Finish = order == #steps and 1 or 0,
    }, step))
  end
end

-- The fight waits for the first order. Each order wants its ships chosen anew.
lesson(100001, prologue, fight, {
  { IsUI = 3, ShowNextGuideIm = 1, Pause = 1, Tips = "GUIDE_100001_2", TipOffest = { 0, 110 } },
  { IsUI = 5, ShowNextGuideIm = 1, Pause = 2, Tips = "GUIDE_100001_3", TipOffest = { 320, 20, 0, 80 } },
  { IsUI = 3, ShowNextGuideIm = 1, Tips = "GUIDE_100001_4", TipOffest = { 0, 110 } },
  { IsUI = 7, ShowNextGuideIm = 1 },
})
lesson(100002, building, port, {
  says(110001, 3, {}, "mate"),
  tap(10012),
  action "Up",
  button "UIMain(Clone)/Window/BuildInfoPanelBg(Clone)/Info/BtnUp",
})
lesson(100003, building, port, {
  says(110002, 1, { ShowNextGuideIm = 1, ObjValue = 10003 }),
  button "UIMain(Clone)/Window/Port/New/BuildBtn",
  with(entry("UIBuildCell", 10003, "uicreatebuilding"), fromRight),
})
lesson(100004, building, port, {
  -- It waits until the factory has its place, leads back once to whoever has none, and is left out after a victory.
  says(110009, 2, { Model_type = stage, Chapter_param = 1, Function_param = 1, PreBuild = 10003, PreGuide = 100003 }, "mate"),
  button "UIMain(Clone)/Window/Port/World",
  { SceneName = map, IsUI = 6, ComponentName = "CarbonIsland1", ShowNextGuideIm = 1, TipOffest = { 0, 110 } },
  with(entry("carbon", 1, "uicarboninfowindow"), { SceneName = map }),
  button("UISubCarbonInfoWindow(Clone)/Box/FightBtn", { SceneName = map, UIName = "uisubcarboninfowindow", Tips = "" }),
  button("UIShipFleet/Orders/BtnAttack", { SceneName = fleet, Tips = "GUIDE_BATTLE", TipOffest = { -1, 0 }, ArrowRotation = { 0, 0, 90 } }),
})
lesson(100005, building, port, {
  says(110012, 2),
  tap(10001),
  action "Enter",
})

-- What is new from then on. Each lesson comes once, when what it is about opens and the player has nothing else before him: a few
-- words, and an arrow that he may follow. Of those that are open the one with the lowest Id comes first.
-- What a lesson waits for, by the numbers of ACHIEVEMENT_SUBTYPE: the player's level, a building's, or so many stages won.
-- It begins as soon as it has that, so these lie apart: LessonTests prints when each one comes.
local function from_level(level) return { Sub_type = 1000, Num = level } end
local function with_building(type, level) return { Sub_type = 1003, Param1 = type, Num = level or 1 } end
local function after_stages(count) return { Sub_type = 1004, Num = count } end

local function add(lesson_id, achievement_id, opens, steps)
  row("Achievement", with({ Id = achievement_id, Guideid = lesson_id }, opens))
  for order, step in ipairs(steps) do
    row("Guide", with({ Id = lesson_id, Order = order, SceneName = port, Tips = order == 1 and "" or "GUIDE_" .. step.about }, step.cells))
  end
end

local function tell(opens, first, ...)
  local id = id_of("lesson", first.cells.TalkId)
  add(id, 9000 + id - 200000, opens, { first, ... })
end
-- Comes before all others.
local function tell_first(opens, first, ...)
  local id = id_of("urgent", first.cells.TalkId)
  add(id, 8900 + id - 190000, opens, { first, ... })
end

-- Nobody is asked for a building that he has.
local function words(talk_id, lines, building)
  return { cells = says(talk_id, lines, { ShowNextGuideIm = 1, ObjValue = building or 0 }) }
end
local function arrow(about, cells)
  return { about = about, cells = cells }
end
local function shortcut(about, path, cells)
  return arrow(about, with(button("UIMain(Clone)/Window/" .. path), cells or {}))
end
local function inside(about, door)
  return arrow(about, action(door))
end
local fromLeft = { TipOffest = { -1, 0 }, ArrowRotation = { 0, 0, 90 } }
-- The building in the catalogue that the talk has asked for.
local function raise(type)
  return shortcut("RAISE", "Port/New/BuildBtn"), arrow("PLACE", with(entry("UIBuildCell", type, "uicreatebuilding"), fromRight))
end

tell(after_stages(1), words(110017, 2), shortcut("HARVEST", "Works/Harvest"))
tell(after_stages(3), words(110003, 2), arrow("DOCK", tap(10001)), inside("YARD", "Research"))
tell(after_stages(5), words(110006, 1), arrow("POST", tap(10012)), inside("CREW", "Enter"), arrow("RECRUIT", button("UICommandPost(Clone)/BtnRecruit", { UIName = "uicommandpost" })))
tell(with_building(10012, 4), words(110101, 2), shortcut("SIGN_IN", "Left/Mission", fromRight))
tell(with_building(10003, 3), words(110102, 1), arrow("FACTORY", tap(10003)), inside("ARMS", "Research"))
tell(after_stages(17), words(110103, 1), shortcut("TODAY", "Goal/Today", fromRight))
tell(with_building(10012, 3), words(110005, 1, 10015), raise(10015))
tell(after_stages(9), words(110104, 2), shortcut("EXPEDITION", "Port/World"))
tell(with_building(10015), words(110016, 1), arrow("INSTITUTE", tap(10015)), inside("RESEARCH", "Research"), arrow("TREE", with(entry("UITechnologyCenterCell", 2, "uitechnologycenter"), fromBelow)))
tell(after_stages(7), words(110007, 2), shortcut("RAID", "Port/World"))
tell(from_level(8), words(110105, 2), shortcut("GUILD", "RightButtonPanel/Guild", fromLeft))
tell(after_stages(13), words(110010, 1, 10016), raise(10016))
-- Whoever wins each stage once lacks a level for the first time when the third sea is done.
tell(after_stages(18), words(110008, 1))
-- An airfield needs more room than the first island has left.
tell(after_stages(20), words(110108, 1), shortcut("ISLAND", "Port/Islands"))
tell(with_building(10012, 5), words(110106, 1, 10002), raise(10002))
tell(from_level(9), words(110107, 2), shortcut("ARENA", "RightButtonPanel/Arena", fromLeft))
tell(from_level(11), words(110109, 1), shortcut("PASS", "RightButtonPanel/BattlePass", fromLeft))
tell(from_level(12), words(110018, 1))

-- Whoever builds these believes that they defend his port.
tell_first(with_building(10016), words(110110, 1), arrow("BATTERY", tap(10016)), inside("GUNS", "Enter"))
tell_first(with_building(10002), words(110111, 1), arrow("AIRFIELD", tap(10002)), inside("PLANES", "Enter"))
tell_first(with_building(10018), words(110112, 1), arrow("BASE", tap(10018)), inside("GUARDS", "Enter"))
