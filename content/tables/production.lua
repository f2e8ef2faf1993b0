-- What the docks and the arms factory make. A player pays for a kind and draws one of those that the building's level
-- knows; up to five extra steps make rare ones likelier, and new ships.
use "pace"
use "arms"
use "ships"

-- The odds of the four qualities for 0 to 5 extra steps, in thousandths. Whoever pays for four gets nothing plain any more.
local odds = {
  [0] = { 700, 230, 62, 8 }, { 500, 365, 115, 20 }, { 300, 465, 190, 45 }, { 120, 495, 300, 85 }, { 0, 430, 430, 140 }, { 0, 230, 560, 210 },
}

-- How likely something of the newest level, of the one before and of the third is after 0 to 5 extra steps, however many
-- there are of each. Who pays all of them gets nothing old any more.
local function shares(steps)
  return { 10 + 8 * steps, 15 - 3 * steps, 15 - 3 * steps }
end

-- Those of a list that a level of classes makes: the newest three levels, with their ages and how many are as old.
local function choice(list, level, fits)
  local found, newest = {}, 1
  for _, item in pairs(list) do
    if fits(item) and item.level > level - 3 then
      found[#found + 1] = { id = item.id, level = item.level }
      newest = math.max(newest, item.level)
    end
  end
  local counts = { 0, 0, 0 }
  for _, item in ipairs(found) do
    item.age = newest - item.level + 1
    counts[item.age] = counts[item.age] + 1
  end
  for _, item in ipairs(found) do
    item.peers = counts[item.age]
  end
  table.sort(found, function(a, b) return a.id < b.id end)
  return found
end

-- Adds the groups for 0 to 5 extra steps, and gives their Ids and everything that is in them. Arms are of too many uses for
-- the newest to push out the others.
local function draw(name, column, level, kind, found)
  local groups, items = {}, {}
  for steps = 0, 5 do
    local group = level * 100 + kind * 10 + steps
    groups[steps + 1] = group
    for _, item in ipairs(found) do
      for quality, chance in ipairs(odds[steps]) do
        local id = item.id + quality - 1
        local share = name == "ShipLotteryGroup" and round(10 * shares(steps)[item.age] * chance / item.peers)
          or shares(0)[item.age] * chance
        if share > 0 then
          row(name, { Id = group, [column] = id, Ratio = share })
        end
        if steps == 0 then
          items[#items + 1] = id
        end
      end
    end
  end
  return groups, items
end

-- Hours of income that a plain ship costs at first and at most, and who bears them. A step costs as much as five of them: plain
-- ones are within everybody's reach, rare ones for those who save, or who have no time to order many. With all steps the
-- dearest takes half a day.
local yards = {
  { hours = 0.52, most = 1.4, pays = { gold = 0.5, aluminum = 0.5 } },
  { hours = 0.5, most = 1.4, pays = { gold = 0.5, steel = 0.5 } },
  { hours = 0.35, most = 1.3, pays = { gold = 0.4, steel = 0.6 } },
  { hours = 0.21, most = 1.1, pays = { gold = 0.4, steel = 0.6 } },
}

local drawn = {}
for level = 1, levels do
  local classes = (level + 2) // 3
  for kind, yard in ipairs(yards) do
    -- The first dock already makes some of the second level; the fourth makes nothing older any more.
    local found = choice(ships, classes, function(class)
      return class.kind == kind and class.dock <= level and (classes ~= 2 or class.level == 2)
    end)
    if #found > 0 then
      -- Levels that build the same draw from the same groups.
      local key = kind .. ":" .. table.concat(map(found, function(item) return item.id .. "/" .. item.age end), " ")
      drawn[key] = drawn[key] or { draw("ShipLotteryGroup", "ShipId", level, kind, found) }
      -- The newest that can be drawn sets the price: nobody pays more for the same odds because his port has grown. Only the
      -- fourth dock asks more for the same destroyers after all five steps; after fewer it draws better ones.
      local newest = found[1].level + found[1].age - 1
      local at = 3 * math.min(classes, newest) - 1
      local hours = math.min(yard.most, yard.hours * (effort(at) / effort(1)) ^ 0.45)
      row("ShipProductPoint", {
        Id = level, ShipType = kind, Unlock = level, ResNeed = price(at, hours, yard.pays), ResAdd = price(at, 5 * hours, yard.pays),
        Group = drawn[key][1], Item = drawn[key][2],
      })
    end
  end
end

-- The factory makes guns for steel, equipment for oil and planes for aluminium. hours: of income that a plain one costs at first.
-- step: what an extra step does, which grows faster: a beginner's are within reach, and later ones keep their worth.
local lines = {
  { name = "Gun", list = arms.guns, hours = 0.08, step = 0.5, pays = { gold = 0.4, steel = 0.6 } },
  { name = "Equip", list = arms.equipment, hours = 0.09, step = 0.55, pays = { gold = 0.5, oil = 0.5 } },
  { name = "Plane", list = arms.planes, hours = 0.12, step = 0.75, pays = { gold = 0.4, aluminum = 0.6 } },
}
for _, line in ipairs(lines) do
  local drawn = {}
  for level = 1, levels do
    local classes = (level + 2) // 3
    drawn[classes] = drawn[classes] or {
      draw(line.name .. "LotteryGroup", line.name .. "Type", classes, 0, choice(line.list, classes, function(item) return item.level <= classes end)),
    }
    local at = 3 * classes - 1
    local grown = effort(at) / effort(1)
    local need, add = price(at, line.hours * grown ^ 0.1, line.pays), price(at, line.step * grown ^ 0.36, line.pays)
    row(line.name .. "ProductPoint", {
      Id = level, Unlock = level, ResNeed = need, ResAdd = add, Group = drawn[classes][1], Item = drawn[classes][2],
    })
  end
end
