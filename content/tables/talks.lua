-- Who speaks before the stages and islands, and on which side. The words are texts named after the talk and the line.
local people = {
  mate = { "CaptainHead0", "Captain20", 0 },
  ida = { "CaptainHead4", "Captain3", 1 },
  oren = { "CaptainHead2", "Captain2", 1 },
  foe = { "CaptainHead18", "Captain17", 1 },
}

-- One line of a talk.
local function line(id, order, name, text)
  local caption, head, side = table.unpack(people[name])
  row("Talk", {
    Id = id, Order = order, HeadIcon = head, Position = side, IsShowName = 1, Name = "CAPTAIN_NAME_" .. caption, Dialogue = "dialogue" .. text,
  })
end

function talk(id, ...)
  for order, name in ipairs { ... } do
    line(id, order, name, id .. "order" .. order)
  end
end

talk(9901011, "mate", "ida", "mate")
line(9901013, 1, "mate", "9901012order1")
line(9901013, 2, "ida", "9901012order2")
line(9901013, 3, "mate", "9901013order1")

talk(101032, "mate", "ida")
talk(101062, "foe", "mate")
talk(101063, "ida", "mate")

for island = 1, 7 do
  talk(10000 + 100 * island, "mate", island < 4 and "ida" or "oren", "mate")
  for stage = 1, 6 do
    talk((10000 + 100 * island + stage) * 10 + 1, "mate", stage == 6 and "foe" or island < 4 and "ida" or "oren")
  end
end
