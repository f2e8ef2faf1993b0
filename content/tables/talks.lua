-- Who speaks before the stages and islands, and on which side. The words are texts named after the talk and the line.
local people = {
  mate = { "CaptainHead0", "Captain20", 0 },
  ida = { "CaptainHead4", "Captain3", 1 },
  oren = { "CaptainHead2", "Captain2", 1 },
  foe = { "CaptainHead18", "Captain17", 1 },
}

function talk(id, ...)
  for line, name in ipairs { ... } do
    local text, head, side = table.unpack(people[name])
    row("Talk", {
      Id = id, Order = line, HeadIcon = head, Position = side, IsShowName = 1, Name = "CAPTAIN_NAME_" .. text,
      Dialogue = "dialogue" .. id .. "order" .. line,
    })
  end
end

talk(9901011, "mate", "ida", "mate")
talk(9901012, "mate", "ida", "mate")

talk(101032, "mate", "ida")
talk(101062, "foe", "mate")
talk(101063, "ida", "mate")

for island = 1, 7 do
  talk(10000 + 100 * island, "mate", island < 4 and "ida" or "oren", "mate")
  for stage = 1, 6 do
    talk((10000 + 100 * island + stage) * 10 + 1, "mate", stage == 6 and "foe" or island < 4 and "ida" or "oren")
  end
end
