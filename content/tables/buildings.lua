-- The home port: its islands, what can be built there and what each level of a building gives.
use "pace"

-- The cells of a rectangle on an island of a side, counted from 1 in rows.
local function cells(side, left, bottom, wide, high)
  local list = {}
  for y = bottom, bottom + high - 1 do
    for x = left, left + wide - 1 do
      list[#list + 1] = x + y * side + 1
    end
  end
  return list
end

-- Each place for an island opens at a role level; const.ini has the same levels. The numbers count from the land's first cell;
-- around it lies the sea. Docks lie on the shore behind the last row for buildings, and ships moor in front of them.
local islands = {
  { id = 1001, place = 1, level = 1, model = "Playerisland", side = 14, build = { 2, 2, 10, 9 }, dock = { 5, 11, 4, 3 } },
  { id = 2001, place = 2, level = 7, model = "MediumIsland1", side = 10, build = { 2, 2, 6, 4 }, dock = { 3, 6, 4, 4 } },
  { id = 2002, place = 2, level = 7, model = "MediumIsland2", side = 10, build = { 2, 2, 6, 4 }, dock = { 3, 6, 4, 4 } },
  { id = 3001, place = 3, level = 18, model = "MediumIsland2", side = 10, build = { 2, 2, 6, 4 }, dock = { 3, 6, 4, 4 } },
  { id = 3002, place = 3, level = 18, model = "MediumIsland1", side = 10, build = { 2, 2, 6, 4 }, dock = { 3, 6, 4, 4 } },
  { id = 4001, place = 4, level = 30, model = "Playerisland", shape = "Playerisland2", side = 14, build = { 2, 2, 10, 8 }, dock = { 5, 10, 4, 4 } },
  -- Where fights are about an island, and nobody has a port. No place in the port is for them.
  { id = 9001, name = 2001, place = 0, level = 9999, model = "MediumIsland1", shape = "WildIsland1", side = 10, build = { 2, 2, 6, 4 }, dock = { 3, 6, 4, 4 } },
  { id = 9002, name = 2002, place = 0, level = 9999, model = "MediumIsland2", shape = "WildIsland2", side = 10, build = { 2, 2, 6, 4 }, dock = { 3, 6, 4, 4 } },
}
for _, island in ipairs(islands) do
  local side, dock = island.side + 2 * sea, island.dock
  local function land(left, bottom, wide, high)
    return cells(side, left + sea, bottom + sea, wide, high)
  end
  local function berth(x)
    return land(x, island.side, 1, 3)
  end
  local build, docks, free = land(table.unpack(island.build)), land(table.unpack(dock)), {}
  for _, list in ipairs { build, docks } do
    for _, cell in ipairs(list) do
      free[cell] = true
    end
  end
  local wild = {}
  for _, cell in ipairs(land(0, 0, island.side, island.side)) do
    wild[#wild + 1] = not free[cell] and cell or nil
  end
  row("Island", {
    Id = island.id, UnlockType = island.place, UnlockLevel = island.level, IslandName = "ISLAND_NAME_" .. (island.name or island.id),
    IslandIcon = island.model, IslandBlueprint = island.shape or island.model, PvpIslandModel = "Playerisland", Size = side,
    CanBuildPos = build, NoBuildPos = wild, DockPos = docks,
    ShipPos1 = berth(dock[1] - 2), ShipPos2 = berth(dock[1]), ShipPos3 = berth(dock[1] + 3), ShipPos4 = berth(dock[1] + 5),
    Number = #build + #docks, Colliderx = island.side * 45, Collidery = island.side * 45,
  })
  row("IslandData", { Id = island.id, IslandName = "ISLAND_NAME_" .. (island.name or island.id), Icon = island.model })
end

-- Easy to read as far as each level still gives more than the one before.
local function rising(value)
  return math.max(neat(value), neat(value, 3))
end

-- opens: the role levels at which the first, the second … may be built.
-- share: what a level costs, as a part of the command post's; the parts say who pays it.
-- mine: the resource that it yields. gives: what else a level gives.
-- first: seconds that level 2 takes, where a beginner's next building shouldn't have to wait for it.
local buildings = {
  {
    id = 10012, model = "CommandPost", size = { 3, 3 }, opens = { 1 }, share = 1, pays = { gold = 0.6, steel = 0.4 }, hp = 6000, first = 5,
    gives = function(level) return { OrnamentBuildNum = 1 + level // 4 } end,
  },
  {
    id = 10001, model = "Dock", size = { 4, 3 }, opens = { 1 }, share = 0.8, pays = { gold = 0.4, steel = 0.6 }, hp = 4500,
    gives = function(level)
      -- The first dock already sends out a third small ship, so that the first one that a player builds can join.
      local load = neat(1700 + 420 * (level - 1) + 13 * (level - 1) ^ 2)
      return { FleetCost = math.max(load, 2000 + 100 * level), ShipNum = 10 + 2 * level }
    end,
  },
  { id = 10006, model = "GoldMine", size = { 2, 2 }, opens = { 1, 4, 9, 19, 31, 38 }, share = 0.22, pays = { steel = 1 }, hp = 2200, mine = "gold" },
  { id = 10008, model = "SteelMill", size = { 2, 2 }, opens = { 1, 6, 19, 31, 42 }, share = 0.22, pays = { gold = 1 }, hp = 2400, mine = "steel" },
  {
    id = 10004, model = "OilWell", size = { 2, 2 }, opens = { 1, 10, 20, 32, 44 }, share = 0.22, pays = { gold = 0.5, steel = 0.5 }, hp = 1800,
    mine = "oil",
  },
  {
    id = 10010, model = "AluminiumPlant", size = { 2, 2 }, opens = { 5, 11, 32, 46 }, share = 0.24, pays = { gold = 0.6, steel = 0.4 }, hp = 1900,
    mine = "aluminum",
  },
  { id = 10003, model = "Factory", size = { 3, 3 }, opens = { 1 }, share = 0.6, pays = { gold = 0.5, steel = 0.3, oil = 0.2 }, hp = 3000 },
  { id = 10015, model = "TechnologyCenter", size = { 3, 3 }, opens = { 3 }, share = 0.6, pays = { gold = 0.7, aluminum = 0.3 }, hp = 2800 },
  {
    id = 10002, model = "Airport", size = { 5, 3 }, opens = { 7 }, share = 0.5, pays = { gold = 0.6, aluminum = 0.4 }, hp = 2600,
    posts = { 1, 3, 6, 10, 15, 21 },
  },
  {
    id = 10018, model = "MilitaryPort", size = { 4, 4 }, opens = { 8, 18, 30 }, share = 0.45, pays = { gold = 0.4, steel = 0.6 }, hp = 3600,
    gives = function(level)
      return { FleetCost = rising(900 + 260 * (level - 1) + 8 * (level - 1) ^ 2), ShipNum = math.min(3, 1 + level // 5) }
    end,
  },
  {
    id = 10014, model = "Radar", size = { 2, 2 }, opens = { 7 }, share = 0.35, pays = { gold = 0.7, oil = 0.3 }, hp = 1700,
    gives = function(level) return { Radar = 1600 + 50 * level, Range = 60 + 12 * level } end,
  },
  {
    id = 10013, model = "Bunker", size = { 2, 2 }, opens = { 10 }, share = 0.35, pays = { steel = 1 }, hp = 5200,
    gives = function(level) return { ProtectRatio = 10 + level } end,
  },
  {
    id = 10016, model = "GunPlatform", size = { 2, 2 }, opens = { 6, 13, 33, 50 }, share = 0.3, pays = { gold = 0.3, steel = 0.7 }, hp = 4200,
    guns = 1,
    gives = function(level) return { Radar = 1500 + 30 * level } end,
  },
  {
    id = 10020, model = "GunPlatform2", size = { 2, 2 }, opens = { 15, 33, 51 }, share = 0.4, pays = { gold = 0.3, steel = 0.7 }, hp = 4800, guns = 2,
    gives = function(level) return { Radar = 1600 + 30 * level } end,
  },
  {
    id = 10021, model = "GunPlatform3", size = { 2, 2 }, opens = { 24, 34, 52 }, share = 0.5, pays = { gold = 0.3, steel = 0.7 }, hp = 5400, guns = 3,
    gives = function(level) return { Radar = 1700 + 30 * level } end,
  },
  {
    id = 10017, model = "WaterMine", size = { 1, 1 }, opens = { 12, 12, 16, 16, 20, 24, 28, 32 }, share = 0.08, pays = { steel = 0.7, oil = 0.3 },
    hp = 300,
    -- Mines lie up to 180 off the land, and ships pass an island at 260.
    gives = function(level) return { Power = rising(700 * 1.1 ^ level), Radar = 200 } end,
  },
}

local names = { gold = "Gold", steel = "Steel", oil = "Oil", aluminum = "Aluminum" }

-- Who pays for a level: as ports grow, oil takes over a part of the steel, and aluminium of the gold.
local function payers(pays, level)
  local grown = math.max(0, math.min(1, (level - 3) / 5))
  local gold, steel = pays.gold or 0, pays.steel or 0
  local oil, aluminum = 0.65 * grown * steel, 0.4 * grown * gold
  return { gold = gold - aluminum, steel = steel - oil, oil = (pays.oil or 0) + oil, aluminum = (pays.aluminum or 0) + aluminum }
end

-- How many mines of a kind a port of a level has, without the steps: up to six, in a curve that makes each level of a mine
-- worth its price.
local function mines(level)
  return 1.5 * 4 ^ (level / levels)
end

-- How many of the levels at which something opens are reached.
local function allowed(opens, level)
  local count = 0
  for _, from in ipairs(opens) do
    count = count + (from <= level and 1 or 0)
  end
  return count
end

-- How many buildings of each kind, and which places for islands, a port has at a role level.
local function buildings_at(role)
  local numbers = {}
  for _, building in ipairs(buildings) do
    local now = allowed(building.opens, role)
    if now > 0 then
      numbers[#numbers + 1] = { build_type = building.id, num = now }
    end
  end
  return numbers
end

local function islands_at(role)
  local places = {}
  for _, island in ipairs(islands) do
    -- The first island of a place stands for it.
    if island.id % 1000 == 1 and island.level <= role then
      places[#places + 1] = { island_group = island.place, num = 1 }
    end
  end
  return places
end

-- The part of a building's hit points that it has at a level. A port's are such that raiders who beat its ships and guns
-- can bring half of it down within a raid's time; early fleets have few guns for that.
local function toughness(level, in_campaign)
  local steps = math.max(level - 1, 0)
  return in_campaign and 0.3 * 1.09 ^ steps or 0.39 + 0.13 * steps + 0.0156 * steps ^ 2
end

-- Campaigns have copies of the buildings that can't be bought; those of theirs that fight are weaker.
local function add(building, id, in_campaign)
  row("Build", {
    Id = id, BuildName = "BUILD_NAME_" .. building.id, BuildDesc = "BUILD_DES_" .. building.id, Icon = building.model, CameraViewSize = 60,
    UnLockDesc = map(building.posts or {}, function(level, post) return { position = post, open_lv = level } end),
    IsBuy = not in_campaign and building.id ~= 10012 and 1 or 0, CellX = building.size[1], CellY = building.size[2],
    GunNum = building.guns or 0, UpLevelFx = "FX_Construction", UpLevelEffect = "FX_LevelUp", RuinsFx = "Ruins",
  })
  for level = 0, levels do
    local pays = payers(building.pays, level)
    if level == 1 then
      -- The shop's cards tell gold and steel, so a new building takes some of both.
      local gold = math.max(0.2, math.min(0.8, pays.gold or 0))
      pays = { gold = gold, steel = 1 - gold }
    end
    local cost = level == 0 and {} or price(level, effort(level) * building.share, pays)
    local cells = {
      Id = id, Level = level, Blueprint = building.model, BuildScale = 1,
      Hp = neat(building.hp * toughness(level, in_campaign), 3), PlaneNum = allowed(building.posts or {}, level),
    }
    if not in_campaign then
      cells = with(cells, {
        NeedCommandPostLv = building.id ~= 10012 and math.max(level, 1) or 0,
        UpTime = level == 0 and 0 or level == 2 and building.first or round(math.max(3, patience(level) * building.share)),
        UpGold = cost.gold, UpSteel = cost.steel, UpOil = cost.oil, UpAluminum = cost.aluminum,
        RewardList = level > 0 and { reward("exp", 8 * level ^ 1.5 * building.share + 2) } or nil,
      })
    end
    if id == 10012 then
      -- What the post allows is what the player may have by the time that he can raise it further.
      cells.BuildNum, cells.IslandNum = buildings_at(2 * level), #islands_at(2 * level)
    end
    if building.mine and level > 0 then
      local name = names[building.mine]
      local hourly = income(level) * resources[building.mine] / mines(level)
      cells[name .. "Production"] = round(hourly / 60)
      -- A night's work fits in, and so does the next thing to buy.
      cells["Storage" .. name] = neat(hourly * (10 + 1.5 * effort(level + 1)))
    end
    row("BuildLevel", with(cells, building.gives and level > 0 and building.gives(level) or {}))
  end
end

for _, building in ipairs(buildings) do
  add(building, building.id)
end
for _, building in ipairs(buildings) do
  add(building, building.id + 40000, true)
end
local battery = { id = 10100, model = "GunPlatform", size = { 2, 2 }, hp = 3800, share = 0.3, pays = {}, guns = 1 }
add(battery, 10100, true)
add(battery, 50100, true)
row("Build", { Id = 50000, BuildName = "BUILD_NAME_50000", BuildDesc = "BUILD_DES_50000", Icon = "Radar", CellX = 2, CellY = 2 })
for level = 0, levels do
  row("BuildLevel", { Id = 50000, Level = level, Hp = neat(1500 * 1.09 ^ level), Blueprint = "Radar", BuildScale = 1, Radar = 1600 })
end

-- What a role level allows and gives.
for level = 1, role_levels do
  local new, new_places = {}, {}
  for _, building in ipairs(buildings) do
    local now, before = allowed(building.opens, level), allowed(building.opens, level - 1)
    if now > before then
      new[#new + 1] = { unlock_id = building.id, unlock_num = now - before }
    end
  end
  for _, island in ipairs(islands) do
    if island.id % 1000 == 1 and island.level == level then
      new_places[#new_places + 1] = { island_group = island.place, num = 1 }
    end
  end
  local rewards = spoils((level + 1) // 2, 0.3, "gold", "oil", "steel")
  rewards[#rewards + 1] = reward("diamond", level % 5 == 0 and 50 or 10)
  row("RoleLevel", {
    Id = level, Exp = neat((16 * level ^ 2 + 40 * level) * pace.experience), Rank = "RANK_LEVEL" .. (1 + (level - 1) // 10),
    RankIcon = "RoleRank" .. (1 + (level - 1) // 10), BuildNum = buildings_at(level), IslandGroup = islands_at(level), Unlock = new,
    IslandDisplay = new_places, Rewards = rewards,
  })
end

-- A new player's port, in the middle of the map.
local home = { x = 155, y = 122 }
local function at(x, y)
  return home.x + x + (home.y + y) * 350 + 1
end
row("InitIsland", { Id = 1, IslandType = 1001, Position = at(-sea, -sea) })
for number, start in ipairs {
  { 10012, 5, 5 },
  { 10001, 5, 11 },
  { 10006, 3, 3 },
  { 10008, 9, 3 },
  { 10004, 10, 7 },
} do
  row("InitBuild", { Id = number, BuildType = start[1], BuildLv = 1, IslandType = 1001, Position = at(start[2], start[3]) })
end
