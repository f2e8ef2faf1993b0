-- What ships and arms gain when others of their kind are put into them, and the buffs that carry it.

-- An attribute's code in the fight, and its text. A flat one adds points, the others add percents.
local attributes = {
  load = { code = 1001, text = 1 },
  hp = { code = 1002, text = 2 },
  armor = { code = 1003, text = 3 },
  speed = { code = 1004, text = 4 },
  agility = { code = 1005, text = 5, flat = true },
  radar = { code = 1006, text = 6 },
  power = { code = 2002, text = 7 },
  range = { code = 2003, text = 8 },
  gap = { code = 2005, text = 9 },
  hits = { code = 2006, text = 10, flat = true },
  pierce = { code = 2007, text = 11, flat = true },
  bulge = { code = 4001, text = 12, flat = true },
  gold = { code = 5002, text = 13 },
  steel = { code = 5003, text = 14 },
  oil = { code = 5004, text = 15 },
  aluminum = { code = 5005, text = 16 },
  fleet = { code = 5006, text = 17 },
}

local objects = { ship = 1, building = 2, gun = 3, plane = 4, equip = 5 }
local made = {}

-- A buff for the objects of some types. One that several places give counts once, so each place has a number of its own.
function buff(object, types, name, value, place)
  local attribute = attributes[name]
  local id = objects[object] * 1000000 + attribute.code * 100 + place
  if not made[id] then
    made[id] = true
    row("Buff", {
      Id = id, BuffType = attribute.code, ActionObjectType = objects[object], ActionObjectSubType = types,
      UpgradeDes = string.format("Ship_buff_%02d", attribute.text),
    })
  end
  return { id = id, buffType = attribute.code, value = { type = attribute.flat and 1 or 2, value = value } }
end

-- Ten levels of improvement: lists such as { "power", 4, "range", 2 }, taken in turn.
function improvements(object, types, gains, exp)
  local list = {}
  for level = 1, 10 do
    local at = (level - 1) * 2 % #gains
    list[level] = {
      lv = level,
      needexp = neat(exp * level ^ 1.4),
      buff = buff(object, types, gains[at + 1], gains[at + 2], level),
    }
  end
  return list
end

-- What one of a quality is worth as material, for the same exp.
function material(exp, quality)
  return exp * ({ 1, 2.5, 6, 15 })[quality] // 1 | 0
end
