-- The world around the port: where its islands lie, who holds the rich ones, and where ships go by themselves.
use "pace"
use "arms"
use "ships"
use "campaigns"

-- The sea opens area by area: the port's own in the middle, the others around it as the campaign leads on.
local middle, apart = 9000, 2300
local seas = { { middle, middle } }
local function sea_at(distance, degrees)
  local angle = math.rad(degrees)
  seas[#seas + 1] = { middle + distance * math.sin(angle), middle + distance * math.cos(angle) }
end
for number = 2, 7 do
  sea_at(apart, 60 * number - 90)
end
for _, degrees in ipairs { 0, 60, 300 } do
  sea_at(apart * 3 ^ 0.5, degrees)
end

-- The next free place in a sea: its middle first, then a ring of six around that.
local taken = {}
local function place(sea)
  local number = taken[sea] or 0
  taken[sea] = number + 1
  local distance = number == 0 and 0 or (sea == 1 and 760 or 690) + (number % 2) * 60
  local angle = math.rad(35 + 37 * sea + 120 * number + (number > 3 and 60 or 0))
  return { round(seas[sea][1] + distance * math.sin(angle)), 0, round(seas[sea][2] + distance * math.cos(angle)) }
end

local next_id = 0
local function put(name, island, position, turn)
  next_id = next_id + 1
  row("RESIslandConfigData", {
    Id = next_id, Name = name, IslandblueprintName = island, LocalPosition = { 0, 0, 0 }, LocalScale = { 1, 1, 1 }, LocalRotation = { 0, 0, 0 },
    IslandLocalPosition = position, IslandLocalScale = { 1, 1, 1 }, IslandLocalRotation = { 0, turn or 0, 0 },
  })
end

put("1_playerisland", "null", place(1))
for number = 1, 10 do
  put("CarbonIsland" .. number, "Pveisland", place(number), number * 40)
end

-- Resource islands: four of each kind, the rich ones farther out and better held. Two lie in each sea from the second on.
local fogs = {}
for number = 1, 10 do
  fogs[number] = { Id = number, ResIslandList = {}, PvpIslandList = {} }
end
local yields = {
  { "gold", "Gold_coin_factory", "GoldIsland" }, { "steel", "Steel_factory", "SteelIsland" }, { "oil", "Petroleum_Factory", "OilIsland" },
  { "aluminum", "Aluminum_plant", "AluminumIsland" },
}
for kind, yield in ipairs(yields) do
  for rank = 1, 4 do
    local id = kind * 10 + rank
    local sea = 2 * rank + (kind > 2 and 1 or 0)
    put("ResIsland" .. id, yield[3], place(sea), id * 25)
    table.insert(fogs[sea].ResIslandList, id)
    row("ResIsland", {
      Id = id, Name = yield[2], Model = "ResIsland" .. id, Size = 140, WayPointLine = "CargoLine", HeatValue = rank, MatchTime = 600, ResType = kind,
      Production = round(income(4 * rank) * resources[yield[1]] / 60 * 0.35), ConsumeOil = 100 * rank, ResGroup = rank,
    })
  end
end

-- On no map: developers try the strongest garrison there.
row("ResIsland", { Id = 999, Name = "Gold_coin_factory", Size = 140, ResType = 1, ResGroup = 4 })

-- Two islands for whoever lays out a stage.
local function plot(x, y)
  return x + sea + (y + sea) * (10 + 2 * sea) + 1
end
for id, island in ipairs { { "Battery", 2001, 50016 }, { "Outpost", 3001, 10016 } } do
  row("CarbonEditor", {
    Id = id, Name = island[1], IslandId = island[2],
    Builds = { { type = island[3], lv = 3, cell = plot(3, 3), rot = 0 }, { type = island[3], lv = 5, cell = plot(6, 4), rot = 1 } },
  })
end

-- Who holds a resource island, for its ten levels.
local function at(x, y)
  return x + y * 140 + 1
end
local crews = { { 4, 3 }, { 3, 4, 4 }, { 2, 3, 4 }, { 2, 1, 3, 4 } }
for rank, kinds in ipairs(crews) do
  for level = 1, 10 do
    -- In the middle of the six role levels that meet this garrison.
    local set, role = rank * 100 + level, 6 * level - 3
    local strength = math.max(1, math.min(10, round(((role + 1) / 2 + 2) / 3)))
    local gun, guns = arm(battery(strength)), 0
    for place = 0, 1 + level // 3 do
      row("ResBuild", {
        Id = set, BuildType = 10100, BuildLv = math.min(levels, 3 * level), BuildPos = at(62 + place % 3 * 2, 92 + place // 3 * 2), GunId = { gun },
      })
      guns = guns + get("Gun", gun).FightCapacity
    end
    local crew, power = enemies(kinds, strength, nil, fleet_power(role) * (0.4 + 0.1 * rank) * pace.enemy - guns)
    for place, type in ipairs(crew) do
      row("ResIslandShip", { Id = set, ShipType = type, ShipId = place - 1, Position = at(38 + 9 * place, 80), Group = 1, ShipAi = 1 })
    end
    row("ResGroup", {
      Id = rank, ResLevel = level, ResIslandId = set, RecommendPower = neat(power), BuildPower = neat(guns), MyPoint = at(70, 20),
      EnemyAllPoint = { at(70, 80) },
      Islands = { { type = 9001, position = at(60 - sea, 90 - sea), rotation = 0 } }, Name = "ISLAND_GUARD", MainGun = gun, SecondaryGun = arm "127/40",
      Plane = arm "F4F",
    })
  end
end

-- Other players' ports come and go in these places.
for number = 1, 8 do
  local sea = number == 8 and 2 or number + 1
  put("PvpIsland" .. number, "null", place(sea), number * 45)
  row("PvpIsland", { Id = number, IslandType = 11, Model = "PvpIsland" .. number, IslandPos = at(70, 70) })
  table.insert(fogs[sea].PvpIslandList, number)
end
for _, fog in ipairs(fogs) do
  row("Fog", fog)
end

-- Expeditions: ships that are sent away bring something back. Each base opens with the third stage of a campaign island.
-- A base asks for three of its five errands at a time, so that another fleet suits it each time.
local errands = {
  { "Kind 4", kind = 4, num = 1 }, { "Kind 3", kind = 3, num = 1 }, { "Kind 4 x2", kind = 4, num = 2 }, { "Quality 2", quality = 2, num = 2 },
  { "Kind 2", kind = 2, num = 1 }, { "Level 4", level = 4, num = 3 }, { "Kind 1", kind = 1, num = 1 }, { "Quality 3", quality = 3, num = 2 },
  { "Kind 3 x2", kind = 3, num = 2 }, { "Level 7", level = 7, num = 3 }, { "Kind 2 x2", kind = 2, num = 2 },
}
for _, errand in ipairs(errands) do
  local id = id_of("errand", errand[1])
  row("expeditionConditio", {
    Id = id, Conditio = id, Probability = 100, Num = errand.num, Level = errand.level or 0, Quality = errand.quality or 0, Kind = errand.kind or 0,
    Desc = errand[1],
  })
end
for number = 1, 9 do
  local level = 4 * number - 2
  put("ExpeditionIsland" .. number, "Reisland", place(number), number * 70)
  local hourly = income((level + 1) // 2)
  local gains = {}
  for name, share in pairs(resources) do
    gains[name] = round(hourly * share * 0.18 / 3600, 3)
  end
  row("Expedition", {
    Id = number, CarbonId = 10003 + 100 * number, Model = "ExpeditionIsland" .. number, ExpeditionName = "Expedition_Name_" .. number,
    Des = "Expedition_Name_Des_" .. number,
    ExpeditionLv = level, Time = neat(1800 * number ^ 0.9 * pace.time), CoolingTime = 1800, RandomInterval = 900, TriggerProbability = 50,
    Resources = gains, RewardId = number,
    Condition = map({ 0, 1, 2, 3, 4 }, function(next) return math.min(number, 7) + next end),
  })
  local finds = spoils((level + 1) // 2, 0.12, "gold", "oil", "steel", "aluminum")
  finds[#finds + 1] = reward("silver", 1)
  finds[#finds + 1] = reward("chest", 1, math.min(10, number + 1))
  -- The first base is near and poor. Its fleets find coins and chests more often, which a full port still needs.
  local rare = number == 1 and 200 or 60
  for place, find in ipairs(finds) do
    row("expeditionReward", {
      Id = number * 10 + place, GroupId = number, Probability = place < 5 and 250 - rare // 2 or rare, Type = find.reward_type, ItemId = find.reward_id,
      Amount = find.reward_num,
    })
  end
end

-- Wild islands between them.
for number = 1, 14 do
  row("DEIslandConfigDdata", {
    Id = number, Name = "DEIsland" .. number, IslandblueprintName = "FalseIsland" .. number % 3 + 1,
    LocalPosition = place(number < 11 and number or number < 13 and 1 or 10),
    LocalScale = { 1, 1, 1 }, LocalRotation = { 0, number * 53 % 360, 0 },
  })
end

-- What a raid takes of a rival's stores, in percent, and how much of that each number of stars brings.
row("PvpPlunderRatio", { Id = 1, PlunderRatio = 10 })
for stars, share in pairs { [0] = 0, 40, 70, 100 } do
  row("PvpStar", { Id = stars, PlunderRatio = share })
end

-- The rivals that every port has: one for every second level, with the ships of that time.
local rivals = {
  "Albatross", "Brandt", "Calloway", "Darrow", "Estrada", "Fenwick", "Garrick", "Hollis", "Ibarra", "Jansen",
  "Kestrel", "Lindqvist", "Marlowe", "Novak", "Okafor", "Pell", "Quintero", "Ravn", "Sorrel", "Tamura",
  "Ulster", "Varga", "Westcott", "Xanthe", "Yorke", "Zeller", "Ashdown", "Brisco", "Corvin", "Dumont",
}
local fleets = {
  { "Kamikaze", "Tenryu" }, { "Kamikaze", "Fubuki", "Tenryu" }, { "Farragut", "Fubuki", "Omaha", "Leander", "Aoba" }, { "Mahan", "Aoba", "Leander", "Kongo" },
  { "Benson", "Kagero", "Myoko", "Nagato" }, { "Fletcher", "Takao", "Nelson", "Kaga" }, { "Fletcher", "Takao", "Bismarck", "Yorktown" },
  { "Gearing", "Baltimore", "Iowa", "Essex" },
}
for number, name in ipairs(rivals) do
  row("ArenaRobot", {
    Id = 100 + number, Name = name,
    -- The first one has only his gunboat: he is whom new players raid.
    ShipList = map(number == 1 and { "Kamikaze" } or fleets[1 + (number - 1) // 4], function(class) return ship(class, 1 + (number - 1) % 4) end),
  })
  row("BuildEquip", { Id = number, GunType = arm(number < 12 and "152/50" or "356/45", math.min(4, 1 + number // 8)), PlaneType = {} })
end

-- The batteries of their ports, beside what every new port has. A higher one has more of them.
for seq, place in ipairs { { 7, 2 }, { 2, 6 }, { 9, 9 }, { 2, 9 } } do
  row("PvpBuild", { Id = seq, BuildType = 10100, BuildPos = 155 + place[1] + (122 + place[2]) * 350 + 1 })
end

-- From here, raiders sail against the player's own port.
put("HellDog_Island", "Pveisland", place(1), 200)
