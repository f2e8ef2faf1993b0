-- What ships and arms gain when others of their kind are put into them, and the buffs that carry it.

-- An attribute's code in the fight, and its text. A flat one adds points, the others add percents.
local attributes = {
  load = { code = 1001, text = 1, column = "Cost" },
  hp = { code = 1002, text = 2, column = "Hp" },
  armor = { code = 1003, text = 3, column = "Armor" },
  speed = { code = 1004, text = 4, column = "Speed" },
  agility = { code = 1005, text = 5, flat = true },
  radar = { code = 1006, text = 6, column = "Radar" },
  power = { code = 2002, text = 7, column = "Power" },
  range = { code = 2003, text = 8, column = "Range" },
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
-- Points add so much instead of percents; they have places and texts of their own, 20 further on.
function buff(object, types, name, value, place, points)
  local attribute = attributes[name]
  local further = points and 20 or 0
  local id = objects[object] * 1000000 + attribute.code * 100 + place + further
  if not made[id] then
    made[id] = true
    row("Buff", {
      Id = id, BuffType = attribute.code, ActionObjectType = objects[object], ActionObjectSubType = types,
      UpgradeDes = string.format("Ship_buff_%02d", attribute.text + further),
    })
  end
  return { id = id, buffType = attribute.code, value = { type = (points or attribute.flat) and 1 or 2, value = value } }
end

-- Ten levels of improvement: lists such as { "power", 4, "range", 2 }, taken in turn. Where percents of the item's own value
-- would round to nothing, a level gives a point: each one is paid for.
function improvements(object, types, gains, exp, item)
  local list, values = {}, {}
  for level = 1, 10 do
    local at = (level - 1) * 2 % #gains
    local name, value = gains[at + 1], gains[at + 2]
    local column = attributes[name].column
    local points = false
    if column then
      local now = values[column] or item[column] or 0
      local gain = now * value / 100
      points = gain < 0.75
      values[column] = now + (points and 1 or round(gain))
      value = points and 1 or value
      if values[column] <= now then
        error("level " .. level .. " of an improvement changes nothing", 2)
      end
    end
    list[level] = { lv = level, needexp = neat(exp * level ^ 1.4 / 4), buff = buff(object, types, name, value, level, points) }
  end
  return list
end

-- What one of a quality is worth as material, for the same exp.
function material(exp, quality)
  return exp * ({ 1, 2.5, 6, 15 })[quality] // 1 | 0
end
