-- Research: the skills for fights, the port's technologies, and a tree for each kind of ship.
use "pace"
use "ships"

-- What a technology can raise. add and define are the codes by which fights and windows know it; kind is 1 for ships,
-- 2 planes, 3 guns, 4 buildings. value is what each level adds, in percent unless it is flat. Values count in whole points: a
-- few percent of a small number are nothing, so there it takes fewer and larger steps.
local effects = {
  hp = { define = 2, kind = 1, value = 2.5, icon = "Ship" },
  armor = { define = 1, kind = 1, value = 2, icon = "Armor" },
  bulges = { define = 3, kind = 1, value = 12, flat = true, icon = "Armor" },
  load = { define = 4, kind = 1, value = 2, icon = "Warehouse" },
  speed = { define = 7, kind = 1, value = 1, icon = "Engine" },
  agility = { define = 8, kind = 1, value = 2, icon = "Engine" },
  plane_slot = { define = 5, kind = 1, value = 1, flat = true, steps = 1, icon = "Plane" },
  torpedo_slot = { define = 9, kind = 1, value = 1, flat = true, steps = 1, icon = "Torpedo" },
  gun_slot = { define = 6, kind = 1, value = 1, flat = true, steps = 1, icon = "Gun" },
  main_power = { define = 11, kind = 3, gun = 1, value = 2, icon = "Gun" },
  main_range = { define = 12, kind = 3, gun = 1, value = 1, icon = "Gun" },
  main_speed = { define = 13, kind = 3, gun = 1, value = 2, icon = "Gun" },
  light_power = { define = 11, kind = 3, gun = 1, value = 5, steps = 4, icon = "Gun" },
  second_power = { define = 11, kind = 3, gun = 2, value = 5, steps = 5, icon = "Target" },
  second_range = { define = 12, kind = 3, gun = 2, value = 1.5, icon = "Target" },
  second_speed = { define = 13, kind = 3, gun = 2, value = 2, icon = "Target" },
  torpedo_power = { define = 11, kind = 3, gun = 4, value = 2.5, icon = "Torpedo" },
  torpedo_range = { define = 12, kind = 3, gun = 4, value = 2, icon = "Torpedo" },
  torpedo_time = { define = 14, kind = 3, gun = 4, value = -4, steps = 5, icon = "Torpedo" },
  ready = { define = 15, kind = 2, plane = 1, value = -2, icon = "Plane" },
  fighter_hp = { define = 17, kind = 2, plane = 1, value = 3, icon = "Plane" },
  bomber_hp = { define = 17, kind = 2, plane = 3, value = 3, icon = "Plane" },
  torpedo_plane_hp = { define = 17, kind = 2, plane = 2, value = 3, icon = "Plane" },
  fighter_power = { define = 16, kind = 2, plane = 1, value = 5, steps = 5, icon = "Plane" },
  bomber_power = { define = 16, kind = 2, plane = 3, value = 2.5, icon = "Plane" },
  torpedo_plane_power = { define = 16, kind = 2, plane = 2, value = 2.5, icon = "Plane" },
  fighter_count = { define = 18, kind = 2, plane = 1, value = 1, flat = true, steps = 2, icon = "Plane" },
  bomber_count = { define = 18, kind = 2, plane = 3, value = 1, flat = true, steps = 2, icon = "Plane" },
  torpedo_plane_count = { define = 18, kind = 2, plane = 2, value = 1, flat = true, steps = 2, icon = "Plane" },
  building_time = { define = 19, kind = 4, value = -3, steps = 5, icon = "Build" },
  gold = { define = 20, kind = 4, building = 10006, value = 2, icon = "Gold" },
  steel = { define = 20, kind = 4, building = 10008, value = 2, icon = "Steel" },
  oil = { define = 20, kind = 4, building = 10004, value = 2, icon = "Oil" },
  aluminum = { define = 20, kind = 4, building = 10010, value = 2, icon = "Aluminium" },
  islands = { define = 22, kind = 4, value = 2, icon = "Island" },
  fleet = { define = 23, kind = 4, value = 1.5, icon = "Fleet" },
  port = { define = 27, kind = 4, value = 1.5, icon = "Fleet" },
  mines = { define = 24, kind = 4, value = 4, icon = "Mine" },
  mine_count = { define = 21, kind = 4, building = 10017, value = 1, flat = true, steps = 3, icon = "Mine" },
  bunkers = { define = 25, kind = 4, value = 1, flat = true, steps = 5, icon = "Shield" },
  walls = { define = 26, kind = 4, add = 71, value = 3, icon = "Shield" },
  coast = { define = 28, kind = 4, add = 70, value = 1, icon = "Gun" },
}

-- A tree has a trunk; each of its technologies opens the next one and those that branch off there. The numbers of an
-- effect that fights ask for stand behind it. points = 7 has it add a whole point at each of so many levels.
local trees = {
  {
    table = "TechnologyGovernment", type = 2, name = "GOVERNMENT", opens = 1, pays = { gold = 0.6, oil = 0.4 },
    { 21700, "building_time", { 23200, "gold" }, { 23300, "steel" }, { 23400, "oil" } },
    { 21800, "fleet", { 23500, "aluminum" }, { 23600, "islands" } },
    { 21900, "bunkers", { 23700, "walls" }, { 23800, "mines" }, { 23900, "mine_count" } },
    { 22000, "port", { 24000, "coast" }, { 24100, "steel" } },
    { 22100, "building_time" },
    { 22200, "gold" },
  },
  {
    table = "TechnologyCV", type = 3, name = "CV", opens = 10, pays = { gold = 0.5, aluminum = 0.5 },
    { 32300, "hp", 24, { 34200, "fighter_hp", 56 }, { 34300, "bomber_hp", 30 }, { 34400, "torpedo_plane_hp", 53 } },
    {
      32400, "load", { 34500, "fighter_power" }, { 34600, "bomber_power" }, { 34700, "torpedo_plane_power" }, { 34800, "ready", 9 },
      { 34900, "second_power" }, { 35000, "second_range" },
    },
    { 32500, "armor", { 35100, "fighter_count", 54 }, { 35200, "bomber_count", 28 }, { 35300, "torpedo_plane_count", 51 } },
    { 32600, "speed", points = 8, { 35400, "bulges" }, { 35500, "agility", points = 4 }, { 35600, "plane_slot" } },
    { 32700, "hp", { 35700, "fighter_power" }, { 35800, "bomber_power" }, { 35900, "torpedo_plane_power" } },
    { 32800, "armor" },
  },
  {
    table = "TechnologyBB", type = 4, name = "BB", opens = 7, pays = { gold = 0.4, steel = 0.6 },
    { 42900, "hp", 57, { 46000, "main_power" }, { 46100, "second_range", 60 } },
    { 43000, "armor", { 46200, "main_range", 64 }, { 46300, "second_power" }, { 46400, "second_speed", 61 } },
    { 43100, "load", { 46500, "bulges" }, { 46600, "speed", points = 7 } },
    { 43200, "hp", { 46700, "main_power" }, { 46800, "main_speed" }, { 46900, "agility", points = 2 } },
    { 43300, "armor" },
    { 43400, "main_power" },
  },
  {
    table = "TechnologyCA", type = 5, name = "CA", opens = 3, pays = { gold = 0.5, steel = 0.5 },
    { 53500, "hp", 42, { 57000, "light_power" }, { 57100, "second_range", 45 }, { 57200, "torpedo_power" } },
    { 53600, "load", { 57300, "main_range", 49 }, { 57400, "second_power", points = 3 }, { 57500, "torpedo_time" } },
    { 53700, "armor", { 57600, "main_speed", 50 }, { 57700, "agility", points = 7 }, { 57800, "bulges" } },
    { 53800, "speed", points = 10, { 57900, "main_power" }, { 58000, "torpedo_range" }, { 58100, "torpedo_slot" } },
    { 53900, "hp" },
  },
  {
    table = "TechnologyDD", type = 6, name = "DD", opens = 1, pays = { gold = 0.5, oil = 0.5 },
    { 64000, "hp", 32, { 68200, "torpedo_power" }, { 68300, "light_power" } },
    { 64100, "speed", 34, { 68400, "torpedo_range", 39 }, { 68500, "main_range" } },
    { 64200, "agility", { 68600, "torpedo_time", 38 }, { 68700, "second_power", points = 3 } },
    { 64300, "load", { 68800, "main_speed" }, { 68900, "bulges" } },
    { 64400, "hp", { 69000, "torpedo_power" }, { 69100, "torpedo_slot" } },
    { 64500, "agility" },
  },
}

-- What the steps of a technology cost, by the level of the institute that each needs.
local function steps(building, pays)
  local cost = price(building, effort(building + 1) * 0.35, pays)
  return {
    BuildLv = building, UpTime = round(math.max(20, patience(building + 1) * 0.5)), Gold = cost.gold or 0, Steel = cost.steel or 0,
    Oil = cost.oil or 0, Aluminum = cost.aluminum or 0,
  }
end

local function technology(tree, place, from, node, needs)
  local id, effect = node[1], effects[node[2]]
  if node.points then
    effect = with(effect, { value = 1, flat = true, steps = node.points })
  end
  local top = effect.steps or 10
  for level = 0, top do
    local building = math.min(levels, from + math.max(level - 1, 0) * (10 // top))
    local value = effect.value * level
    row(tree.table, with(level > 0 and steps(building, tree.pays) or { BuildLv = from }, {
      Id = id, Icon = effect.icon, Name = "TECH_" .. tree.name .. "_NAME_" .. id, Lv = level, Type = tree.type, TechType = place,
      IsDetailed = needs.main and 1 or 0, LvMax = top, AdditionType = type(node[3]) == "number" and node[3] or effect.add or 0,
      UpgradeDes = "TECH_" .. tree.name .. "_DES_" .. id, UpConditions = level > 0 and needs.list or nil,
      Value_Des = "{0}", Value = { type1 = effect.flat and 1 or 2, value1 = value < 0 and math.ceil(value) or value // 1 | 0 },
      DefineType = effect.define, Kind = effect.kind, PlaneType = effect.plane or 0, GunPosition = effect.gun or 0, BuildID = effect.building or 0,
    }))
  end
end

for _, tree in ipairs(trees) do
  local place, before = 0, nil
  for step, trunk in ipairs(tree) do
    local from = math.min(levels - 9, tree.opens + 4 * (step - 1))
    place = place + 1
    technology(tree, place, from, trunk, { main = true, list = before and { { id = before, level = 3 } } })
    for _, branch in ipairs(trunk) do
      if type(branch) == "table" then
        place = place + 1
        technology(tree, place, from, branch, { list = { { id = trunk[1], level = 1 } } })
      end
    end
    before = trunk[1]
  end
end

-- The skills of fights, and what makes each better: so many bombs, hit points or seconds more for each of ten levels, or of
-- fewer. A level of the skill itself says what its three values are then.
local skills = {
  {
    11100, icon = "Plane", from = 3, radius = 260, cd = 60, values = function(l) return 8 + l, 110 * growth(l), 60 end,
    { 12100, 1, 5 }, { 12200, 12 },
  },
  {
    11200, icon = "Target", from = 5, radius = 160, cd = 45, values = function(l) return 4 + l // 3, 380 * growth(l), 40 end,
    { 12300, 1, 3 }, { 12400, 40 },
  },
  { 11400, icon = "Repair", from = 1, cd = 40, values = function(l) return 2400 * growth(l), 0, 0 end, { 12800, 240 }, { 12900, -1 } },
  {
    11500, icon = "Refresh", from = 8, radius = 420, cd = 75, values = function(l) return 300 * growth(l), 8 + l // 2, 0 end, { 13000, 30 },
    { 13100, 1, 5 },
  },
  {
    11600, icon = "Fleet", from = 12, cd = 120, values = function(l) return l, 0, 0 end, 
    summon = { "Benson", "Omaha", "Kagero", "Fletcher", "Konigsberg", "Pensacola", "NewOrleans", "Myoko", "Brooklyn", "Takao" },
  },
}

local function tactic(place, id, from, top, cells)
  for level = 0, top do
    local building = math.min(levels, from + math.max(level - 1, 0) * (20 // top))
    row("Technology", with(with(level > 0 and steps(building, { gold = 0.7, oil = 0.3 }) or { BuildLv = from }, {
      Id = id, Name = "TECH_NAME_" .. id, Lv = level, Type = 1, TechType = place, LvMax = top, UpgradeDes = "TECH_DES_" .. id, Value_Des = "{0}",
    }), cells(level)))
  end
end

local place = 0
for _, skill in ipairs(skills) do
  place = place + 1
  tactic(place, skill[1], skill.from, 10, function(level)
    local one, two, three = skill.values(math.max(level, 1))
    local helpers = {}
    for i = 2, #skill do
      helpers[i - 1] = skill[i][1]
    end
    return {
      Icon = skill.icon, IsDetailed = 2, SubSkill = helpers, Radius = skill.radius or 0, Cd = skill.cd,
      Value = { type1 = 1, value1 = round(one), type2 = 1, value2 = round(two), type3 = 2, value3 = round(three) },
      Summon = skill.summon and { { id = ship(skill.summon[math.max(level, 1)]) } } or {},
    }
  end)
  for i = 2, #skill do
    local id, each, top = table.unpack(skill[i])
    place = place + 1
    tactic(place, id, skill.from + 1, top or 10, function(level)
      local value = each * level
      return {
        Icon = skill.icon, UpConditions = level > 0 and { { id = skill[1], level = 1 } } or nil,
        Value = { type1 = 1, value1 = value, type2 = 1, value2 = value, type3 = 0, value3 = 0 },
      }
    end)
  end
end

-- The trees as the institute lists them: what opens first stands first, and the tactics behind those that open with them, as all
-- players know the first of those and need a higher institute for the next.
for number, tree in ipairs { { "Tactics", 1 }, { "Government", 1 }, { "Carrier", 10 }, { "Battleship", 7 }, { "Cruiser", 3 }, { "Destroyer", 1 } } do
  row("TechnologyList", { Id = number, SortNum = tree[2] * 10 + (number == 1 and 9 or number), Icon = "Tree" .. tree[1], Name = "TECHLIST_NAME_" .. number, Opening_condition = tree[2] })
end

-- The tactical centre shows the same skills in three groups.
local groups = { [10000] = { 11100, 11200 }, [20000] = { 11600 }, [30000] = { 11400, 11500 } }
local values = { [11100] = "BOMBS", [11200] = "BOMBS", [11400] = "HP", [11500] = "HP_EACH_SECOND", [11600] = "SHIPS" }
for _, group in ipairs { 10000, 20000, 30000 } do
  for _, id in ipairs(groups[group]) do
    row("SkillTree", { Id = group, SkillId = id })
    for _, skill in ipairs(skills) do
      if skill[1] == id then
        row("Skill", {
          Id = id, Type = group, Icon = skill.icon, Name = "TECH_NAME_" .. id, Des = "SKILL_DES_" .. id, AttrDes = "SKILL_" .. values[id], Unit = "{0}",
        })
        for level = 1, 10 do
          local one, two = skill.values(level)
          local building = math.min(levels, skill.from + (level - 1) * 2)
          -- Of bombs, all that they can do together: their number rises but now and then.
          local shown = values[id] == "BOMBS" and one * two or one
          row("SkillLevel", {
            Id = id, Level = level, NeedBuildLv = building, UpgradeTime = steps(building, {}).UpTime, Value = round(shown), ValueType = 1,
            Cd = skill.cd,
            Time = id == 11500 and two or 0, UpgradeRes = { price(building, effort(building + 1) * 0.3, { gold = 0.7, oil = 0.3 }) },
            BuyGold = neat(income(building) * 0.05),
            EffectRange = skill.radius or 0,
          })
        end
      end
    end
  end
end
