-- The guild: whom it takes, what it builds, researches, sells and writes down.
use "pace"
use "ships"
use "arms"
use "crew"

-- How many members may hold each title, the highest first.
for title, holders in ipairs { 1, 2, 4, 6, 99 } do
  row("UnionProfessional", {
    Id = title, InitNum = holders, BaseNum = holders, Name = "UNION_PRO_" .. title, Icon = "com_guild_icon_0" .. math.min(title, 4),
  })
end

for id = 1, 2 do
  row("UnionLanguage", { Id = id, Description = "GUILD_LANGUAGE_" .. id })
end

-- The trophies that newcomers need.
for _, cups in ipairs { 0, 100, 250, 500, 1000, 2000, 4000 } do
  row("UnionCupLimit", { Id = id_of("trophies", cups), CupNum = cups })
end

for id = 1, 16 do
  row("UnionIcon", { Id = id, Icon = "Badge" .. id, SelectIcon = "ChosenBadge" .. id })
end

-- The buildings, ten levels each. hp: hit points of the first level; those of all buildings together are the capital's walls in
-- the war. hours: how long they take at first; each further one takes longer. coins: what the first one costs. fort: the main fort's level for the first one, and so on upward.
local builds = {
  { 10001, "CommandPost", hp = 6000, hours = 1.5, coins = 100, text = 1 },
  { 10002, "TechnologyCenter", hp = 3000, hours = 1, coins = 50, fort = 1, text = 2 },
  { 10003, "Airport", hp = 3600, hours = 1.2, coins = 80, fort = 2, text = 3 },
  { 10004, "MilitaryPort", hp = 4000, hours = 1.2, coins = 80, fort = 1, text = 4 },
  { 10005, "Bunker", hp = 3000, hours = 1.6, coins = 120, fort = 3, text = 5 },
  { 10006, "GunPlatform", hp = 1800, hours = 0.8, coins = 60, fort = 1 },
  { 10007, "GunPlatform", hp = 1800, hours = 0.8, coins = 60, fort = 2 },
  { 10008, "GunPlatform2", hp = 1800, hours = 0.8, coins = 60, fort = 2 },
  { 10009, "GunPlatform2", hp = 1800, hours = 0.8, coins = 60, fort = 3 },
  { 10010, "GunPlatform3", hp = 1800, hours = 0.8, coins = 60, fort = 4 },
}
local top = 10
for _, build in ipairs(builds) do
  local id, model = build[1], build[2]
  row("UnionBuild", {
    Id = id, Model = model, BuildName = "UNION_BUILD_NAME_" .. (build.text and id or 10006), BuildDesc = "UNION_BUILD_DES_" .. id,
    AttributesDesc = "UNION_BUILD_ATTR_DES_10001", BuildType = id, Icon = model,
  })
  -- Each row has what the step from it to the next level takes and costs; level 0 is the bare ground.
  for level = 0, top do
    row("UnionBuildLevel", {
      Id = id, Seq = level, Level = level, Hp = level == 0 and 0 or neat(build.hp * growth(level)), Blueprint = model,
      NeedCommandPostLv = build.fort and level > 0 and math.min(build.fort + level - 1, top) or 0,
      UpTime = neat(3600 * build.hours * pace.time * (4 + 1.7 * level ^ 1.9)),
      UpUnionCoin = level == 0 and 0 or neat(build.coins * level ^ 1.5),
    })
  end
end

-- What a member gives to hasten a work, how much time that saves, and his coins for it. Each further time on a day costs more.
local steps, first = 10, 400
for resource, share in ipairs { resources.gold, resources.steel, resources.oil, resources.aluminum } do
  for times = 0, steps - 1 do
    row("UnionContribute", {
      Id = resource, Seq = times, Times = times, Cost = neat(first * share * 2 ^ times), Addtime = 600 + 60 * times, Reward = 10 + times,
    })
  end
end
for times = 0, steps - 1 do
  row("UnionContribute", { Id = 5, Seq = times, Times = times, Cost = 10 * (times + 1), Addtime = 1800 + 120 * times, Reward = 20 + times })
end

-- Technologies for the war, by tree: garrisons, fleets, and how fast these sail. Each level adds as many percent.
-- quality: pieces of higher ones come seldom.
local trees = {
  { id = 10000, icon = "GuildFort", text = 1, techs = {
    { "Shield", percent = 4, quality = 1 }, { "Gun", percent = 4, quality = 1 }, { "Torpedo", percent = 5, quality = 2 },
    { "Plane", percent = 5, quality = 3 },
  } },
  { id = 20000, icon = "GuildFleet", text = 2, techs = {
    { "Armor", percent = 3, quality = 1 }, { "Shell", percent = 3, quality = 2 }, { "Torpedo", percent = 4, quality = 2 },
    { "Plane", percent = 4, quality = 4 },
  } },
  { id = 30000, icon = "GuildSpeed", text = 3, techs = { { "Wind", percent = 5, quality = 2 }, { "Engine", percent = 5, quality = 3 } } },
}
local levels_of_technology = 5
for place, tree in ipairs(trees) do
  row("TechnologyListUnion", { Id = tree.id, SortNum = place, Icon = tree.icon, Name = "UNION_TECHLIST_" .. tree.text })
  for _, tech in ipairs(tree.techs) do
    local id = id_of(tree.icon, tech[1])
    for level = 1, levels_of_technology do
      row("TechnologyUnion", {
        Id = id, Seq = level - 1, Level = level, Name = "UNION_TECH_NAME_" .. id, Icon = tech[1], Type = tree.id, Quality = tech.quality,
        LvMax = levels_of_technology, BuffType = tree.id + (id - tree.id) // 100, UpgradeDes = "UNION_TECH_DES_" .. id + level - 1,
        Value = { type = 2, value = tech.percent * (level - 1) },
        BuildLv = 2 * level - 1, UpTime = neat(6 * 3600 * pace.time * level ^ 1.8), UpUnionCoin = neat(80 * level ^ 1.5 * (1 + 0.3 * tech.quality)),
        NeedPiece = neat(8 * level ^ 2.5 / (0.7 + 0.3 * tech.quality)),
      })
    end
  end
end

-- The log has two pages: 1 for the guild's works and wars, 2 for its people.
local pages = { 1, 2, 1, 2, 1, 1, 1, 2, 2, 2, 2, 2, 2, 2, 2, 2, 1, 1, 1 }
for event, page in ipairs(pages) do
  row("UnionLog", { Id = event, Type = page, Name = "", Info = "UnionLog_" .. event })
end

-- The shop. Each good is offered from a level of the main fort on; the better it is, the dearer and the rarer.
local offers = {}
local function sell(page, kind, id, level, quality, coins)
  offers[#offers + 1] = {
    Id = reward_types[kind] * 100000 + id, Unlock = math.max(1, math.min(level, top)), Tab = page, Ratio = 5 - quality,
    Cost = math.min(neat(coins * ({ 1, 1.6, 2.6, 4.5 })[quality]), 10000), Commodity = { with(reward(kind, 1, id), { reward_lv = 1 }) },
  }
end
for _, class in pairs(ships) do
  for quality = 2, 4 do
    sell(1, "ship", class.id + quality - 1, class.level, quality, ({ 240, 150, 90, 60 })[class.kind] * (1 + class.level / 2))
  end
end
for kind, list in pairs { gun = arms.guns, plane = arms.planes, equip = arms.equipment } do
  for _, item in pairs(list) do
    for quality = 3, 4 do
      sell(2, kind, item.id + quality - 1, item.level, quality, 25 * (1 + item.level / 2))
    end
  end
end
for _, captain in ipairs(captain_ids) do
  local quality = math.min(captain.quality, 4)
  sell(3, "captain", captain.id, 2 * quality - 2, quality, 400)
end
for _, sailor in ipairs(sailor_ids) do
  sell(3, "sailor", sailor.id, 2 * sailor.quality - 2, sailor.quality, 40)
end
table.sort(offers, function(one, other) return one.Id < other.Id end)
for _, offer in ipairs(offers) do
  row("UnionShop", offer)
end

-- What guards the strongholds: ships that the guild's military port chooses, and planes of its airport, the best of each kind at
-- the building's level.
local function best(list, level, fits)
  local found
  for _, item in pairs(list) do
    if fits(item) then
      local value, known = item.level <= level and item.level or -item.level, found and (found.level <= level and found.level or -found.level)
      if not found or value > known or value == known and item.id < found.id then
        found = item
      end
    end
  end
  return found and found.id
end
-- Carriers, battleships, cruisers and destroyers; then fighters, torpedo planes and bombers.
local teams = { { 0, 1, 2, 1 }, { 0, 2, 0, 1 }, { 1, 0, 1, 2 }, { 0, 0, 3, 1 }, { 0, 0, 1, 5 } }
-- What a team is named after; it has at least one of them.
local namesakes = { [2] = 2, [3] = 1 }
local wings = { { 2, 1, 1 }, { 4, 0, 1 }, { 1, 3, 0 }, { 1, 0, 3 }, { 0, 2, 2 } }
for level = 1, top do
  local ship, plane, lacks = {}, {}, {}
  for kind = 1, 4 do
    ship[kind] = best(ships, level, function(class) return class.kind == kind end)
    lacks[kind] = best(ships, level, function(class) return class.kind == kind and class.level <= level end) == nil
    plane[kind] = best(arms.planes, level, function(each) return each.type == kind end)
  end
  for _, wanted in ipairs(teams) do
    local team = id_of("team", table.unpack(wanted))
    -- Cruisers stand in for what can't be built yet, or a single namesake for all the larger ships.
    local counts = { table.unpack(wanted) }
    for kind = 1, 2 do
      if lacks[kind] and namesakes[team] == kind then
        counts[kind], counts[3] = 1, 0
      elseif lacks[kind] then
        counts[kind], counts[3] = 0, counts[3] + counts[kind]
      end
    end
    row("UnionShipTeam", {
      Id = team * 1000 + level, Name = "UNION_SHIPTEAM_NAME_" .. team, AircraftCarrier = ship[1], AircraftCarrierNum = counts[1],
      BattleShip = ship[2], BattleShipNum = counts[2], Cruiser = ship[3], CruiserNum = counts[3], Destroyer = ship[4], DestroyerNum = counts[4],
    })
  end
  for _, counts in ipairs(wings) do
    local wing = id_of("wing", table.unpack(counts))
    row("UnionPlaneTeam", {
      Id = wing * 1000 + level, Name = "UNION_PLANETEAM_NAME_" .. wing, Fighter = plane[1], FighterNum = counts[1],
      Torpedo = plane[2], TorpedoNum = counts[2], Bomber = plane[3], BomberNum = counts[3],
    })
  end
end
