-- Ten campaign islands of six stages, each once more in a hard form, and the prologue. An island teaches one thing, and
-- its stages ask for it in six ways.
use "pace"
use "arms"
use "ships"
use "crew"

local map_size = 160

local function at(x, y)
  return x + y * map_size + 1
end

-- Where an island's square begins when its land does so at a cell.
local function shore(x, y)
  return at(x - sea, y - sea)
end

-- What a stage asks for, by the number that fights use, the part that its targets play there, and its text.
-- A stage's VictoryCondition says the same to the server: so many of a target, by what the mission counts.
-- strength: of the enemy, as a part of what is a match where all must sink. StageTable tells when these are wrong.
local missions = {
  destroy = { kind = 0, target = 1, strength = 1, text = "CarbonStage10101stage1v2ordre1" },
  hunt = { kind = 1, target = 1, strength = 1.1, text = "CarbonStage10101stage1v2ordre2" },
  hold = { kind = 2, target = 2, strength = 1, text = "CarbonStage10101stage1v2ordre3" },
  escort = { kind = 3, target = 3, strength = 1.1, text = "CarbonStage10101stage1v2ordre4" },
  storm = { kind = 4, target = 4, strength = 0.92, text = "CarbonStage10101stage1v2ordre5" },
  keep = { kind = 5, target = 2, strength = 1, text = "CarbonStage10101stage1v2ordre6" },
  stop = { kind = 6, target = 6, strength = 1.07, text = "CarbonStage10101stage1v2ordre7" },
  guard = { kind = 7, target = 5, strength = 1.05, text = "CarbonStage10105stage1" },
}
for _, name in ipairs { "destroy", "hunt", "hold", "escort", "storm", "keep", "stop", "guard" } do
  local mission = missions[name]
  row("CarbonDescCondition", { Seq = mission.kind, Id = mission.kind, VictoryTarget = mission.target, VictoryDesc = " {0}/{1}" })
end

-- The skies of the fight's scene, by their place in its list; any is a late afternoon.
local skies = { any = 0, rain = 1, snow = 2, evening = 3, moonlight = 4, noon = 5 }

-- teaches: the kinds of ships that the enemy brings, 1 carriers to 4 destroyers. level: of the role that it is made for.
-- skies: of its fights, and of the last one. leader: the flagship of the last stage. strength: of the enemy, as for missions.
-- gift: what the last stage gives beside the usual. guests: ships that come in place of the last one of a stage, so that a
-- beginner meets more than one class. prize: the ship of theirs that joins the player.
local islands = {
  {
    level = 1, skies = { "any", "rain" }, fleet = "ENEMY_NAME_PIRATE", brings = { 4, 4, 4 },
    stages = { "destroy", "hunt", "escort", "destroy", "storm", "destroy" },
    -- Whoever beats the leader sails his ship.
    leader = ship("Leander", 2), gift = reward("ship", 1, ship("Leander", 2)),
    guests = { [2] = ship("Farragut"), [3] = ship("Mutsuki"), [4] = ship("Tenryu"), [5] = ship("Farragut"), [6] = ship("Omaha") }, prize = ship("Mutsuki"),
  },
  {
    level = 4, skies = { "noon", "evening" }, strength = 0.92, fleet = "ENEMY_NAME_PIRATE_CRUISER", brings = { 3, 4, 4, 3 },
    stages = { "destroy", "escort", "hunt", "storm", "stop", "destroy" }, leader = ship("Konigsberg", 2), gift = reward("gun", 1, arm("533 x4", 2)),
  },
  {
    level = 8, skies = { "evening", "moonlight" }, strength = 0.95, fleet = "ENEMY_NAME_ITALY", brings = { 3, 3, 4 },
    stages = { "hunt", "stop", "destroy", "guard", "storm", "destroy" }, leader = ship("Aoba", 3), gift = reward("ship", 1, ship("Aoba", 2)),
  },
  {
    level = 12, skies = { "any", "rain" }, strength = 0.98, fleet = "ENEMY_NAME_ITALY_Battleship", brings = { 2, 4, 4, 3 },
    stages = { "destroy", "hunt", "escort", "storm", "stop", "hunt" }, leader = ship("Bayern", 2), gift = reward("ship", 1, ship("Kongo", 2)),
  },
  {
    level = 16, skies = { "noon", "evening" }, strength = 0.97, fleet = "ENEMY_NAME_GERMANY", brings = { 4, 4, 4, 3, 4 },
    stages = { "stop", "hunt", "guard", "destroy", "storm", "destroy" }, leader = ship("Z_1", 3), gift = reward("gun", 1, arm("610 x3", 3)),
  },
  {
    level = 20, skies = { "evening", "moonlight" }, strength = 1.05, fleet = "ENEMY_NAME_Germany_aircraft", brings = { 1, 4, 3, 4 },
    stages = { "destroy", "escort", "hunt", "guard", "storm", "hunt" },
    leader = ship("Lexington", 2), gift = reward("ship", 1, ship("Independence", 2)),
  },
  {
    level = 24, skies = { "snow", "moonlight" }, strength = 1.02, fleet = "ENEMY_NAME_Germany_Battleship", brings = { 2, 3, 2, 4 },
    stages = { "hunt", "stop", "destroy", "storm", "escort", "destroy" }, leader = ship("Bismarck", 1), gift = reward("gun", 1, arm("410/45", 3)),
  },
  {
    level = 28, skies = { "any", "evening" }, fleet = "ENEMY_NAME_Axis_Aircraft", brings = { 1, 3, 4, 3, 4 },
    stages = { "destroy", "hunt", "guard", "stop", "storm", "destroy" }, leader = ship("Shokaku", 2), gift = reward("plane", 1, arm("F6F", 3)),
  },
  {
    level = 32, skies = { "moonlight", "rain" }, strength = 1.05, fleet = "ENEMY_NAME_Axis_Battleship", brings = { 2, 3, 1, 4, 4 },
    stages = { "stop", "destroy", "escort", "storm", "hunt", "destroy" }, leader = ship("Nagato", 3), gift = reward("ship", 1, ship("Takao", 3)),
  },
  {
    level = 36, skies = { "evening", "moonlight" }, fleet = "ENEMY_NAME_Allied_Battleship", brings = { 2, 1, 3, 2, 4 },
    stages = { "hunt", "guard", "stop", "destroy", "storm", "destroy" }, leader = ship("Yamato", 2), gift = reward("ship", 1, ship("Hood", 3)),
  },
}

-- Stages that come out harder or easier than their neighbours: their enemies' hit points, as a part of what they would be.
local evened = {
  [10102] = 0.65, [10104] = 1.8, [10105] = 2.6, [10106] = 1.68,
  [10201] = 1.2, [10202] = 2.4, [10203] = 1.04, [10204] = 1.48, [10205] = 1.13, [10206] = 1.68,
  [10301] = 0.92, [10302] = 0.95, [10303] = 0.8, [10304] = 0.78, [10305] = 0.97, [10306] = 1.41,
  [10401] = 1.09, [10402] = 1.06, [10403] = 1.2, [10404] = 0.93, [10405] = 1.2, [10406] = 1.16,
  [10501] = 0.73, [10502] = 2.48, [10503] = 1.38, [10504] = 1.12, [10505] = 1.15, [10506] = 1.24,
  [10601] = 1.07, [10602] = 1.26, [10603] = 1.2, [10604] = 1.4, [10605] = 1.19,
  [10701] = 0.8, [10702] = 1.15, [10704] = 1.15, [10705] = 0.93, [10706] = 1.04,
  [10801] = 1.49, [10802] = 1.15, [10803] = 1.98, [10804] = 0.98, [10805] = 1.24, [10806] = 0.85,
  [10901] = 1.1, [10902] = 1.14, [10903] = 0.66, [10904] = 0.78, [10905] = 0.97, [10906] = 0.75,
  [11001] = 0.9, [11002] = 1.82, [11003] = 1.05, [11004] = 0.89, [11005] = 0.79, [11006] = 1.15,
  [20101] = 0.84, [20102] = 1.36, [20103] = 1.87, [20104] = 0.88, [20105] = 1.2, [20106] = 0.77,
  [20201] = 0.59, [20202] = 2.07, [20203] = 0.76, [20204] = 0.84, [20205] = 0.82, [20206] = 1.05,
  [20302] = 1.2, [20303] = 0.95, [20304] = 0.83, [20305] = 0.81, [20306] = 0.95,
  [20401] = 1.2, [20402] = 0.88, [20403] = 0.85, [20404] = 1.25, [20405] = 0.96, [20406] = 0.91,
  [20501] = 0.9, [20502] = 1.72, [20503] = 1.2, [20504] = 1.09, [20505] = 0.76, [20506] = 1.63,
  [20601] = 0.64, [20602] = 0.46, [20603] = 0.94, [20604] = 0.69, [20606] = 1.59,
  [20701] = 0.73, [20702] = 0.88, [20704] = 1.07, [20705] = 0.54, [20706] = 0.91,
  [20801] = 0.83, [20802] = 0.83, [20803] = 1.76, [20804] = 1.2, [20805] = 0.73, [20806] = 0.68,
  [20901] = 0.84, [20902] = 0.61, [20903] = 0.66, [20904] = 0.81, [20905] = 0.67, [20906] = 0.57,
  [21001] = 0.82, [21002] = 1.29, [21003] = 0.89, [21004] = 0.59, [21005] = 0.69, [21006] = 0.63,
}

-- Fight power of a ship with what it brings along.
local function power(id)
  local ship = get("Ship", id)
  local sum = ship.FightCapacity
  for _, gun in ipairs(ship.InitMainGun) do
    sum = sum + get("Gun", gun.gun_type).FightCapacity
  end
  for column, name in pairs { InitSecondaryGun = "Gun", InitTorpedo = "Gun", InitEquip = "Equip", InitTurbine = "Equip", InitPlane = "Plane" } do
    for _, item in ipairs(ship[column]) do
      sum = sum + get(name, item).FightCapacity
    end
  end
  return sum
end

function battery(level)
  return level < 3 and "127/51" or level < 5 and "203/50" or level < 7 and "356/45" or "406/45"
end

-- Ships in an arrow whose head looks at the player.
local function formation(x, y, place)
  local side = place % 2 == 0 and -1 or 1
  return at(x + side * (place // 2) * 8, y + (place // 2) * 5)
end

-- Where a ship that flees leaves the sea.
local function refuge(place)
  return at(20 + 40 * (place % 4), 8)
end

-- Ships that flee cross the sea three times on their way, so that the player can head them off.
local function flight(place)
  local side = place % 2 == 0 and 50 or -50
  return { formation(80, 112, place), at(80 + side, 100), at(80 - side, 76), at(80 + side, 46), refuge(place) }
end

-- Two stages have something of their own: the player's ships escort the convoy by themselves, and a boat patrols before the hunted one.
local escorted, patrolled = 10403, 10502

-- What an enemy is after, as ShipAIType counts: every third one hunts the convoy, or goes for the battery, rather than for the
-- player's ships, so that somebody has to choose whom to stop first.
local function aim_of(mission, place)
  if place % 3 == 0 and (mission.kind == 3 or mission.kind == 7) then
    return mission.kind == 3 and 4 or 5
  end
  return mission.kind ~= 2 and place > 5 and 3 or 1
end

local function stage_ships(id, stage, mission, list, tough, north)
  for place, ship in ipairs(list) do
    local runs = mission.kind == 6 and place > 1
    local patrols = id == patrolled and place == 2
    -- The one that is hunted sails behind the others.
    local position = mission.kind == 1 and place == 1 and at(80, 138) or formation(80, north or 112, place)
    row("CarbonShip", {
      Id = id, CarbonStage = stage, ShipType = ship, Position = position, Target = runs and 6 or (mission.kind ~= 1 or place == 1) and 1 or 0, Group = 1,
      ShipAi = aim_of(mission, place), ShipCamp = 1, HpPercent = runs and tough * 3 // 5 or tough,
      PathType = runs and 2 or patrols and 1 or 0, ShipPath = runs and flight(place) or patrols and { at(60, 100), at(104, 100) } or {},
    })
  end
end

-- About the fight power of the fleet that a player has at a role level. Battleships and carriers come with the twelfth.
function fleet_power(role)
  return 3500 + 90 * role + 1400 * math.max(0, role - 11)
end

-- The level of the newest ships that a player of a role level can build. His dock is a little ahead of his port, later more.
function ship_level(role)
  return math.max(1, math.min(10, ((role + 1) // 2 + 2 + role // 14) // 3))
end

local function newest_of(kind, strength)
  return newest(ships, strength, function(class) return class.kind == kind end).id
end

-- What a ship adds to a fleet that no player leads, as fights show it: boats get there first and sink one by one.
local function worth(id)
  local ship = get("Ship", id)
  return power(id) * (ship.Kind == 4 and 0.7 or 1) * 1.03 ^ (ship.Quality - 1)
end

-- Enemies of the newest classes that reach a power together: more ships first, then better ones, then newer ones. A leader has company,
-- and there are at least so many as the last value says.
function enemies(kinds, strength, leader, power_needed, least)
  local list = { leader }
  -- One who is newer than all around him fights longer.
  local sum = leader and worth(leader) * 1.15 ^ math.max(0, get("Ship", leader).Level - strength) or 0
  while #list < (least or 2) or sum < 0.97 * power_needed and #list < 8 do
    -- The small ones come before the first kind. A leader is of that kind himself.
    local kind = leader and kinds[(#list - 1) % (#kinds - 1) + 2] or kinds[(#list + 1) % #kinds + 1]
    list[#list + 1] = newest_of(kind, strength)
    sum = sum + worth(list[#list])
  end
  for place = 1, 3 * #list do
    local at = (place - 1) % #list + 1
    if sum < power_needed and list[at] ~= leader then
      sum = sum + worth(list[at] + 1) - worth(list[at])
      list[at] = list[at] + 1
    end
  end
  if sum < 0.85 * power_needed and strength < 10 then
    -- Newer shells pierce more of the armour that players have by then.
    local newer = 1.12
    list, sum = enemies(kinds, strength + 1, leader, power_needed / newer, least)
    sum = newer * sum
  end
  return list, sum
end

-- The first stage once more, off the map, which unattended games fight for ever: it costs and brings nothing.
local endless = 1010101

-- One stage: its islands, what the enemy brings, what it pays. The sea's number is that of its Ids, pictures and texts; its place in
-- the list says when it comes, and how strong it is.
local function add(id, stage, island, hard)
  local number, place = island.number, island.place
  local earlier, later = islands[place - 1], islands[place + 1]
  local mission = missions[island.stages[stage]]
  local role = island.level + (stage - 1) // 2 + (hard and 5 or 0)
  local port = (role + 1) // 2
  local strength = ship_level(role)

  local west, east = 9001 + number % 2, 9002 - stage % 2
  local places = {
    { type = west, position = shore(22 + 3 * stage, 62), rotation = stage % 4 },
    { type = east, position = shore(118 - 2 * number, 78), rotation = number % 4 },
  }
  if mission.kind == 4 or mission.kind == 7 then
    local enemy = mission.kind == 4
    local x, y = 74, enemy and 130 or 40
    places[3] = { type = 9001, position = shore(x, y), rotation = 0 }
    for gun = 0, (place == 1 and 0 or 2) + place // 4 do
      row("CarbonBuild", {
        Id = id, CarbonStage = 1, BuildType = enemy and 50016 or 10016, BuildLv = math.min(levels, port),
        BuildPos = at(x + 2 + gun % 3 * 2, y + 2 + gun // 3 * 2), GunId = { arm(battery(strength)) }, BuildCamp = enemy and 1 or 2, Target = mission.target, Index = gun + 1,
      })
    end
  end

  -- The leader of the first island waits behind his last boats, and the player gets help.
  local in_two = number == 1 and stage == 6 and not hard
  local leader = stage == 6 and island.leader or mission.kind == 1 and newest_of(island.brings[1], strength) + 1 or nil
  -- With the recommended power a player who gives no orders wins half of the normal fights and one in five hard ones; with a
  -- few good orders he wins nine in ten, and most of the hard ones. Large fleets hurt each other more, so that later enemies are
  -- a little weaker. The first pirates are there to be beaten.
  local way = island.level + 2 / 3 * (stage - 1) + (hard and 5 or 0) -- rises from the first stage to the last
  local recommended = fleet_power(way) * (place == 1 and not hard and 0.6 + 0.04 * stage or 1)
  local advantage = (hard and 0.71 or place == 1 and 2.1 or stage == 6 and 0.94 or 0.92) * (1 + 0.01 * place)
  local wanted = recommended / advantage * mission.strength * (island.strength or 1) * pace.enemy
  local list, sum = enemies(island.brings, strength, leader, wanted, in_two and 3)
  local guest = not hard and island.guests and island.guests[stage]
  if guest then
    sum = sum - worth(list[#list]) + worth(guest)
    list[#list] = guest
  end
  -- Whole ships never come to the wanted power, so their hit points make up for it: two fleets are as strong as its squares.
  local tough = math.max(40, math.min(160, round(100 * (wanted / sum) ^ 2)))
  tough = round(tough * (evened[id] or 1))
  local weather = skies[in_two and "rain" or number == 2 and stage == 3 and "snow" or island.skies[stage == 6 and 2 or 1]]
  if in_two then
    stage_ships(id, 1, mission, { table.unpack(list, 3) }, tough)
    stage_ships(id, 2, mission, { list[1], list[2] }, tough, 132)
    row("CarbonShip", { Id = id, CarbonStage = 2, ShipType = newest_of(4, strength) + 1, Position = at(58, 60), Group = 2, ShipCamp = 2, ShipAi = 1 })
    row("CarbonShipCreator", { Id = id, MissionStage = 2, CreatorId = 2, TipType = 2, EventName = "CarbonEvent10204eventId1" })
    row("CarbonEvent", { Id = id, EventId = 1, EventName = "CarbonEvent10204eventId1", Condition = { { condition = 7, value = 12, index = 1 } }, Creator = { 2 } })
    row("CarbonEvent", {
      Id = id, EventId = 2, TipType = 3, EventName = "CarbonEvent10204eventId2",
      Condition = { { condition = 5, value = at(80, 128), radius = 2000, index = 1 } },
    })
    row("CarbonStage", {
      Id = id, StageId = 2, FinishMission = 1, FleetName = island.fleet, LimitTime = 300, VictoryDesc = mission.text, WeSurvive = 1,
      VictoryCondition = { { condition = mission.kind, target = mission.target } }, DescCondition = { mission.kind },
      EnemyAllPoint = { at(80, 132) }, TalkNum = 101062, CameraMove = at(80, 130), AddEvent = { 1, 2 },
    })
  else
    stage_ships(id, 1, mission, list, tough)
  end

  -- A friend that sails by itself and has to get through.
  if mission.kind == 3 then
    row("CarbonShip", {
      Id = id, CarbonStage = 1, ShipType = newest_of(3, strength) + 2, Position = at(80, 30), Target = 3, Group = 1, ShipCamp = 2, PathType = 2,
      ShipPath = { at(80, 30), at(136, 62), at(24, 104), at(62, 150) },
    })
  end

  -- Whom the opening talk is about, where that isn't the player's own side.
  local shown = at(80, mission.kind == 1 and 138 or mission.kind == 4 and 130 or 112)
  local talks = number < 8 and not hard and id ~= endless
  local mine, limit = number .. "_" .. stage, 360 + 30 * (stage // 3) + (mission.kind == 4 and 90 or 0) + (hard and 60 or 0)
  local chart = { -400 + 160 * (stage - 1), stage % 2 == 0 and 70 or -50 }
  local before = stage > 1 and id - 1 or hard and id - 10000 + 5 or earlier and earlier.first + 5 or nil
  local after = id == endless and {} or stage < 6 and { id + 1 } or hard and {} or { id + 10000 - 5, later and later.first }
  row("Carbon", {
    Id = id, FighterName = "Stage " .. number .. "-" .. stage, Name = "CARBON_NAME_MISSION_" .. mine, FleetName = island.fleet,
    Des = hard and "HardMission_" .. island.stages[stage] .. "_des" or number < 8 and "Mission_" .. mine .. "_des"
      or "PVEMISSION_" .. 33 + (number - 8) * 6 + stage - 1,
    Model = "CarbonIsland" .. number,
    Size = map_size, CarbonUiXy = chart, NeedRoleLv = role, NeedPass = { before }, NextOpenList = after,
    OpenFogList = stage == 6 and not hard and later and { later.number } or {}, OpenExpeditionList = stage == 3 and not hard and number < 10 and { number } or {},
    ConsumeOil = id == endless and 0 or neat(income(port) * resources.oil * 0.04 * pace.cost), LimitTime = limit, WeSurvive = 1, VictoryDesc = { mission.text },
    EndTalkID = in_two and 101063 or id == 10103 and 101032 or 0, WeatherRate = weather > 0 and { { rate = 100, weatherID = weather } } or {},
  })
  row("CarbonIsland", { Id = id, RecommendPower = neat(recommended, 3), MyPoint = at(80, 24), Islands = places, CarbonIslandId = id })
  row("CarbonStage", {
    Id = id, StageId = 1, FinishMission = in_two and 0 or 1, StageOpen = in_two and { 2 } or {}, FleetName = island.fleet, LimitTime = limit,
    VictoryDesc = in_two and "MISSION_VANGUARD" or mission.text, WeSurvive = 1,
    VictoryCondition = { { condition = mission.kind, target = mission.target } }, DescCondition = { mission.kind },
    EnemyAllPoint = { at(80, 112) }, CarbonIslandId = (mission.kind == 4 or mission.kind == 7) and id or 0,
    TalkNum = talks and id * 10 + 1 or 0, CameraMove = talks and mission.kind ~= 3 and mission.kind ~= 7 and shown or 0,
    DefaultAi = id == escorted and map({ at(136, 62), at(80, 83), at(24, 104) }, function(point) return { order = 1, point = point, radius = 700 } end) or {},
  })

  if id == endless then
    return
  end
  local first = spoils(port, 0.5 + 0.1 * stage, "gold", "oil", "steel")
  first[#first + 1] = reward("exp", 26 * role ^ 1.15 + 20 * stage)
  first[#first + 1] = reward("diamond", (stage == 6 and 40 or 10) * (hard and 2 or 1))
  if id == 10101 then
    -- Ida, who has asked on the way here whether there is room for her.
    first[#first + 1] = reward("captain", 1, captain_named("CaptainHead4"))
  end
  if stage == 3 and not hard then
    -- One of the beaten ships joins the player.
    first[#first + 1] = reward("ship", 1, island.prize or newest_of(island.brings[1], strength))
  end
  if stage == 6 then
    -- The hard form of the first islands brings an ornament for the port.
    first[#first + 1] = not hard and island.gift or hard and number < 6 and reward("ornament", 1, 20000 + number) or nil
  end
  for _, gain in ipairs(first) do
    row("CarbonReward", { Id = id, RewardType = gain.reward_type, RewardId = gain.reward_id, RewardNum = gain.reward_num })
  end
  local each = spoils(port, (0.33 + 0.05 * stage) * (1 + 0.07 * place), "gold", "steel")
  each[#each + 1] = reward("exp", 8 * role ^ 1.1 + 10)
  -- With these captains are promoted.
  each[#each + 1] = reward("medal", 4 + 2 * place + stage // 2)
  for _, gain in ipairs(each) do
    row("CarbonFixedReward", { Id = id, RewardType = gain.reward_type, RewardId = gain.reward_id, RewardNum = gain.reward_num, Probability = 100 })
  end
end

for place, island in ipairs(islands) do
  island.place, island.number = place, id_of("sea", island.fleet)
  island.first = 10000 + island.number * 100 + 1
  for at = 1, 2 do
    assert(skies[(island.skies or {})[at]], island.fleet .. ': its line in campaigns.lua lacks skies = { "noon", "evening" } or others')
  end
end
for place, island in ipairs(islands) do
  local number = island.number
  local normal, hard = {}, {}
  for stage = 1, 6 do
    normal[stage] = island.first + stage - 1
    hard[stage] = normal[stage] + 10000
    add(normal[stage], stage, island)
  end
  for stage = 1, 6 do
    add(hard[stage], stage, island, true)
  end
  -- A box for each three stages that are cleared, in either form.
  local boxes = {}
  for box = 1, 4 do
    local gains = spoils((island.level + 1) // 2, 0.6 * box, "gold", "steel")
    gains[#gains + 1] = reward("diamond", 20 * box)
    boxes["StarReward" .. box] = { reward = gains }
  end
  row("CarbonUi", with(boxes, {
    Id = number, Model = "CarbonIsland" .. number, PreviewModel = "Pveisland", Name = "CARBON_ISLAND_NAME_" .. number, CarbonOrder = normal,
    HardCarbonOrder = hard, NeedPass = place > 1 and { islands[place - 1].number } or {}, TalkId = number < 8 and 10000 + 100 * number or 0,
  }))
end

add(endless, 1, islands[1])

-- Waves of enemies that attack the player's own port at the weekend. Their places count from the first cell of a square that
-- the server lays into open sea; its rows are as long as those of the home map.
local raiders = { { 4, 4, 4 }, { 3, 4, 4 }, { 3, 4, 2, 4 }, { 2, 3, 4, 2 } }
local function gather(place)
  local side = place % 2 == 0 and -1 or 1
  return 20 + side * (place // 2) * 4 + (4 + place // 2 * 5) * 350 + 1
end
for wave = 1, 20 do
  local role = math.max(6, 2 * wave)
  local strength = ship_level(role)
  local list = wave < 3 and {} or enemies(raiders[(wave + 4) // 5], strength, nil, fleet_power(role) * (0.1 + 0.012 * wave) * pace.enemy)
  -- One battery has to do against the first three: the first two are a few worn boats, so that one sinks every few seconds.
  local tough = wave < 3 and 3 + wave or wave == 3 and 16 or math.min(100, 20 + 4 * wave)
  for place = 1, wave < 3 and 2 + wave or 0 do
    list[place] = newest_of(4, 1)
  end
  for place, ship in ipairs(list) do
    row("WaveShip", { Id = wave, ShipType = ship, Position = gather(place), Target = 1, Group = 1, ShipAi = 2, HpPercent = tough })
  end
  local name = "MONSTERSIEGE_FLEETNAME_LV" .. (wave + 4) // 5
  row("MonsterSiege", {
    Id = wave, FighterName = name, FleetName = name, NeedRoleLv = role, LimitTime = 300, WeSurvive = 1, Size = 350,
    NeedPass = { wave > 1 and wave - 1 or nil }, NextOpenList = { wave < 20 and wave + 1 or nil },
  })
end
local prizes = {}
for number, prize in ipairs {
  { 3, reward("diamond", 30) }, { 6, reward("silver", 2) }, { 9, reward("chest", 1, 5) }, { 12, reward("diamond", 80) },
  { 15, reward("golden", 1) }, { 18, reward("chest", 1, 8) }, { 20, reward("chest", 2, 10) },
} do
  prizes["WaveAward" .. number] = { score = prize[1], reward = { prize[2] } }
end
row("WaveStageReward", with(prizes, { Id = 1, Stages = 20 }))

-- The prologue: a great fleet that the player leads once, before the small port begins. Ships of camp 3 are lent.
local function prologue()
  local id = 990101
  local mission = missions.destroy
  row("Carbon", {
    Id = id, FighterName = "Prologue", Name = "ENEMY_NAME_Axis_Battleship", Des = "OPENING_3", FleetName = "ENEMY_NAME_Axis_Battleship",
    Model = "CarbonIsland1",
    Size = map_size, NeedRoleLv = 0, LimitTime = 300, WeSurvive = 1, VictoryDesc = { mission.text }, CarbonUiXy = { 0, 0 }, EndTalkID = 9901013,
  })
  row("CarbonIsland", {
    Id = id, RecommendPower = 1000, MyPoint = at(80, 40), CarbonIslandId = id,
    Islands = { { type = 9001, position = shore(30, 70), rotation = 0 }, { type = 9002, position = shore(116, 76), rotation = 1 } },
  })
  row("CarbonStage", {
    Id = id, StageId = 1, FinishMission = 1, FleetName = "ENEMY_NAME_Axis_Battleship", LimitTime = 300, VictoryDesc = mission.text, WeSurvive = 1,
    VictoryCondition = { { condition = 0, target = 1 } }, DescCondition = { 0 }, EnemyAllPoint = { at(80, 72) }, TalkNum = 9901011, CameraMove = at(76, 45),
  })
  for place, name in ipairs { "Nagato", "Kongo", "Aoba", "Mutsuki", "Mutsuki" } do
    row("CarbonShip", {
      Id = id, CarbonStage = 1, ShipType = ship(name), Position = formation(80, 68, place), Target = 1, Group = 1, ShipAi = 1, ShipCamp = 1,
    })
  end
  -- The flagship leads; destroyers sail at her sides.
  local own = { { "Iowa", 6 }, { "Essex", 4 }, { "Atlanta", 2 }, { "Fletcher", 3 }, { "Fletcher", 9 } }
  for place, each in ipairs(own) do
    local name, berth = table.unpack(each)
    local type = ship(name, 3)
    row("CarbonShip", { Id = id, CarbonStage = 1, ShipType = type, Position = formation(80, 40, place), Group = 2, ShipCamp = 3 })
    row("ClientInitShip", with(ships[name].outfit, {
      Id = 1, ShipType = type, Position = berth, InitCaptain = { type = 1010 + place % 4 + 1, lv = 60 }, InitSailor = { 13, 23, 33, 43 },
    }))
  end
  row("CarbonFixedReward", { Id = id, RewardType = 6, RewardNum = 20, Probability = 100 })
  for _, gain in ipairs { reward("exp", 20), reward("gold", 1500), reward("steel", 1000), reward("diamond", 50), reward("medal", 10) } do
    row("CarbonReward", { Id = id, RewardType = gain.reward_type, RewardId = gain.reward_id, RewardNum = gain.reward_num })
  end
end
prologue()

-- The ships of a new player: a cruiser that leads, and a destroyer that runs ahead.
for place, name in ipairs { "Tenryu", "Kamikaze" } do
  row("InitShip", with(ships[name].outfit, {
    Id = 1, ShipType = ship(name), HpPercent = 100, Position = place, InitCaptain = place == 1 and { type = 1001, lv = 1 } or {},
    InitSailor = place == 1 and { 11, 21, 31, 41 } or {},
  }))
end

-- A new player sees the power of these ships beside what the first stage recommends, and shall dare it.
local first_stage = get("CarbonIsland", 10101)
first_stage.RecommendPower = math.min(first_stage.RecommendPower, 2000)
