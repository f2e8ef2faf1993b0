-- The lessons of the first days: someone says a few words when the player comes back to the port, one lesson at a time.
-- They hold nobody up. Each has its talk; a building stands where the player is asked to tap it.
use "talks"

local lessons = {
  { 110001, lines = 3, building = 10012 }, -- welcome
  { 110003, lines = 2, building = 10001 }, -- ships are built in the dock
  { 110009, lines = 2 }, -- the world map and its first island
  { 110012, lines = 2 }, -- fit the ships out
  { 110017, lines = 2 }, -- mines and storage
  { 110002, lines = 1 }, -- the arms factory
  { 110005, lines = 1 }, -- research
  { 110006, lines = 1 }, -- captains and sailors
  { 110007, lines = 1 }, -- improvement
  { 110008, lines = 1 }, -- hard stages
  { 110010, lines = 1 }, -- the coast's defence
  { 110016, lines = 1 }, -- time that speeds up work
  { 110018, lines = 1 }, -- farewell
}

-- The prologue is a fight with words of its own.
row("Guide", { Id = 100001, Order = 1, Type = 1, IsUI = 7, SceneName = "FightScene", Tips = "dialogue9901011order1", Finish = 1 })

for number, lesson in ipairs(lessons) do
  local id, order = 100001 + number, 0
  local function step(cells)
    order = order + 1
    row("Guide", with({ Id = id, Order = order, Type = 1, SceneName = "MainScene", TipOffest = { 0, 60 }, DelayTime = order == 1 and 1 or 0 }, cells))
  end
  local speakers = {}
  for line = 1, lesson.lines do
    speakers[line] = line % 2 == 1 and "mate" or "ida"
  end
  talk(lesson[1], table.unpack(speakers))
  step { IsUI = 4, TalkId = lesson[1], Tips = "dialogue" .. lesson[1] .. "order1", Finish = lesson.building and 0 or 1 }
  if lesson.building then
    step { IsUI = 1, ObjValue = lesson.building, ShowNextGuideIm = 1, Tips = "GUIDE_" .. id .. "_2", Finish = 1 }
  end
end
