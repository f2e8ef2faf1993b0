-- Captains with their skills, sailors with theirs, and how they are found.
use "pace"

-- What a fight raises on a ship, and the ships that a skill is for.
local when = { sunk = 2, hurt = 4, launch = 5, hit = 6, main = 7, second = 8, missed = 9, harmed = 13, torpedo = 14, low = 15, flak = 17 }
local all, big, small, guns = { 1, 2, 3, 4 }, { 1, 2 }, { 3, 4 }, { 2, 3, 4 }

-- Each skill has six levels; value is what the first gives, more what each further one adds. In percent unless it is flat.
-- fight: what it does when it fires. always: a bonus that the ship has from the start, for the ships of a mode.
local skills = {
  { "heavy salvo", text = 1, icon = "Shell", fight = 9, on = when.main, ships = guns, chance = 20, time = 15, value = 10, more = 3 },
  { "quick loading", text = 2, icon = "Timer", fight = 13, on = when.hit, ships = guns, chance = 15, time = 8, value = 12, more = 2 },
  { "hard rudder", text = 3, icon = "Helm", fight = 5, on = when.hurt, ships = all, chance = 20, time = 8, value = 20, more = 6, flat = true },
  {
    "pumps and patches", text = 4, icon = "Repair", fight = 18, on = when.hurt, ships = all, chance = 15, time = 10, value = 1, more = 0.5,
    every = 2,
  },
  {
    "never surrender", text = 5, icon = "Flag", fight = 19, on = when.low, ships = all, chance = 100, time = 12, value = 35, more = 0, every = 3,
    second = 2, second_more = 0.5,
  },
  { "cornered", text = 6, icon = "Power", fight = 20, on = when.low, ships = guns, chance = 100, time = 0, value = 12, more = 4, once = true },
  { "second fan", text = 7, icon = "Torpedo", fight = 16, on = when.torpedo, ships = small, chance = 25, time = 1, value = 0, more = 0 },
  { "double broadside", text = 8, icon = "Gun", fight = 14, on = when.main, ships = guns, chance = 8, time = 1, value = 0, more = 0 },
  { "incendiary shells", text = 9, icon = "Fire", fight = 23, on = when.main, ships = guns, chance = 15, time = 15, value = 0, more = 0 },
  { "open seams", text = 10, icon = "Sunk", fight = 22, on = when.torpedo, ships = small, chance = 30, time = 40, value = 0, more = 0 },
  { "deck hands", text = 11, icon = "Plane", fight = 1, on = when.launch, ships = { 1, 2, 3 }, chance = 30, time = 25, value = 10, more = 3 },
  {
    "flak umbrella", text = 12, icon = "Shield", fight = 27, on = when.flak, ships = all, chance = 12, time = 8, value = 30, more = 10, every = 1,
    radius = 650, flat = true,
  },
  { "brace", text = 13, icon = "Armor", fight = 24, on = when.hurt, ships = big, chance = 15, time = 10, value = 15, more = 4 },
  {
    "smoke screen", text = 15, icon = "Wind", fight = 28, on = when.hurt, ships = small, chance = 12, time = 10, value = 15, more = 5, every = 1,
    radius = 700, flat = true,
  },
  { "avenger", text = 16, icon = "Attack", fight = 2, on = when.sunk, ships = guns, chance = 100, time = 25, value = 10, more = 3 },
  { "fire drill", text = 17, icon = "Build", fight = 21, on = when.harmed, ships = all, chance = 25, time = 2, value = 0, more = 0 },
  { "long range", text = 18, icon = "Target", always = 18, ships = { 2 }, value = 3, more = 1 },
  { "full holds", text = 19, icon = "Warehouse", always = 14, mode = 4, ships = { 3 }, value = 4, more = 2 },
  { "packed lockers", text = 20, icon = "Chest", always = 14, mode = 16, ships = { 4 }, value = 4, more = 2 },
  { "ready room", text = 21, icon = "Carrier", always = 20, ships = { 1 }, value = 4, more = 2 },
  { "hot tubes", text = 22, icon = "ArrowUp", fight = 7, on = when.torpedo, ships = small, chance = 25, time = 40, value = 15, more = 5 },
  { "small calibre", text = 23, icon = "Cruiser", always = 6, ships = { 3 }, value = 3, more = 1 },
  { "drumfire", text = 24, icon = "Shell", fight = 26, on = when.main, ships = big, chance = 8, time = 1, value = 6, more = 1, count = 10, radius = 220 },
  { "all tubes", text = 25, icon = "Torpedo", fight = 25, on = when.torpedo, ships = small, chance = 15, time = 1, value = 40, more = 8 },
  { "close order", text = 26, icon = "Helm", fight = 3, on = when.hurt, ships = all, chance = 12, time = 12, value = 12, more = 4, flat = true },
  { "second battery", text = 27, icon = "Gun", fight = 15, on = when.second, ships = guns, chance = 10, time = 1, value = 0, more = 0 },
  { "damage party", text = 28, icon = "Repair", fight = 17, on = when.hurt, ships = all, chance = 10, time = 1, value = 3, more = 1 },
}

-- The Ids of their first levels.
local first = {}
for _, skill in ipairs(skills) do
  first[skill[1]] = id_of("skill", skill[1])
  for level = 1, 6 do
    local scale = skill.flat and 1 or 100
    local value = round((skill.value + skill.more * (level - 1)) * scale)
    local second = round(((skill.second or 0) + (skill.second_more or 0) * (level - 1)) * 100)
    -- What a lasting skill gives is also read as a plain share of the ship's own value.
    local more = { type = skill.count and 1 or 2, value = skill.count or skill.always and value / 10000 or second }
    local text = string.format("CaptainBuff%02d", skill.text)
    local effects = { [13] = "fx_ship_nuqi", [24] = "fx_baohu", [27] = "fx_baohu", [28] = "fx_miwu" }
    row("CaptainBuff", {
      Id = first[skill[1]] + level - 1, Lv = level, N = skill[1], Name = "CAPTAINBUFF_NAME_" .. text, Des = "CAPTAINBUFF_DES_" .. text,
      ContrastingText = "CAPTAINBUFF_CONTRASTING_" .. text, Trigger = skill.on or 0, TriggerParament = skill.ships,
      IsTriggerOnce = skill.once and 1 or 0, BuffType = skill.fight or 0, Effect = effects[skill.fight], Icon = skill.icon, LaunchMode = skill.mode or 0, Type = skill.always or 0,
      Probability = skill.chance and math.min(100, skill.chance + 2 * (level - 1)) or 0, Time = skill.time or 0,
      Value = { type = skill.flat and 1 or 2, value = value, value2 = second / 100 }, Value2 = more,
      TimeInterval = skill.every or 0, Radius = skill.radius or 0, FightCapacity = 20 * level,
    })
  end
end

-- likes: the ships that a captain is best on, for the order of the lists. The third skill comes with the third star.
local captains = {
  { "CaptainHead1", quality = 2, likes = 4, skills = { "hard rudder", "packed lockers", "second fan" } },
  { "CaptainHead2", quality = 2, likes = 3, skills = { "quick loading", "full holds", "pumps and patches" } },
  { "CaptainHead4", quality = 3, likes = 4, skills = { "open seams", "hot tubes", "smoke screen" } },
  { "CaptainHead5", quality = 3, likes = 1, skills = { "deck hands", "ready room", "flak umbrella" } },
  { "CaptainHead7", quality = 3, likes = 2, skills = { "heavy salvo", "long range", "brace" } },
  { "CaptainHead10", quality = 3, likes = 3, skills = { "incendiary shells", "small calibre", "fire drill" } },
  { "CaptainHead12", quality = 4, likes = 2, skills = { "double broadside", "long range", "damage party" } },
  { "CaptainHead14", quality = 4, likes = 4, skills = { "second fan", "hot tubes", "hard rudder" } },
  { "CaptainHead16", quality = 4, likes = 3, skills = { "avenger", "full holds", "close order" } },
  { "CaptainHead17", quality = 4, likes = 1, skills = { "deck hands", "ready room", "brace" } },
  { "LegendCaptainHead1", quality = 5, likes = 2, skills = { "double broadside", "heavy salvo", "drumfire" } },
  { "LegendCaptainHead2", quality = 5, likes = 4, skills = { "second fan", "open seams", "all tubes" } },
  { "LegendCaptainHead4", quality = 5, likes = 1, skills = { "deck hands", "flak umbrella", "never surrender" } },
  { "LegendCaptainHead5", quality = 5, likes = 3, skills = { "quick loading", "incendiary shells", "second battery" } },
}

captain_ids = {}

-- The id of the captain with this name.
function captain_named(name)
  for _, captain in ipairs(captains) do
    if captain[1] == name then return captain.id end
  end
end

for number, captain in ipairs(captains) do
  local id = id_of("captain", captain[1])
  local head = "Captain" .. id - 1000
  captain.id = id
  captain_ids[number] = { id = id, quality = captain.quality }
  local cells = {
    Id = id, CaptainName = "CAPTAIN_NAME_" .. captain[1], HeadIcon = head, HeadIcon2 = head, HeadIcon3 = head, Quality = captain.quality,
    ContrastingText = get("CaptainBuff", first[captain.skills[1]]).ContrastingText, TagList = { "Ship_tagList_0" .. captain.likes },
    Adaptability = { captain.likes },
  }
  -- They answer with signals; nobody has recorded their voices.
  for occasion, signals in pairs {
    Speech = { "Signal_bell" }, Choicespeech = { "Signal_pipe", "Signal_bell" }, Attackspeech = { "Signal_morse_attack", "Signal_horn_short" },
    Movespeech = { "Signal_morse_aye", "Signal_pipe" }, Skillspeech = { "Signal_horn_short" },
  } do
    cells[occasion] = map(signals, function(name)
      return { name = name, probability = 100 // #signals }
    end)
  end
  for star = 1, 6 do
    local list = {}
    for place, name in ipairs(captain.skills) do
      -- The first skill is always there; the others come later and stay behind it.
      local level = star - place + 1
      if level > 0 then
        list[#list + 1] = first[name] + level - 1
      end
    end
    cells["StarSkill" .. star] = list
    if star < 6 then
      cells["Chip" .. star] = neat(5 * star ^ 1.6 * captain.quality)
    end
  end
  row("Captain", cells)
  -- Twenty levels for each star.
  for level = 1, 120 do
    local strength = (level + 4) * (0.7 + 0.1 * captain.quality)
    row("CaptainLevel", {
      Id = id, Level = level, Star = (level + 19) // 20, CaptainExp = neat(6 * level ^ 1.35 * pace.experience),
      Hp = round(11 * strength), Armor = round(0.12 * strength), Speed = round(0.06 * strength), Load = round(2.2 * strength),
      Agility = round(0.12 * strength, 1), RadarRange = round(1.6 * strength), Hits = round(0.14 * strength, 1),
      -- What raises the guns, told for the main and the secondary ones.
      Power = round(8 * strength), MainGunDamage = round(8 * strength), SecondaryGunDamage = round(8 * strength),
      FightCapacity = round(9 * strength),
    })
  end
end

-- The ranks of captains, by the cups that the arena and raids bring.
for rank = 0, 9 do
  row("CaptainRank", {
    Id = rank, Des = "CAPTAINRANK_LEVEL_" .. rank + 1, Icon = "CaptainRank" .. rank, IconSmall = "CaptainRank" .. rank,
    ArenaCup = neat(220 * rank ^ 1.4), CupParameter = 10, WinCup = 30 - 2 * rank, LostCup = 2 * rank,
  })
end

-- By type, 1 to 4: a sailor's place on board, what he adds there for each quality, and the buffs that he can bring. 5 and 11 raise
-- the aim of what always hits; only those who have them already keep them.
local places = {
  { name = "SailorName1", tag = "TAG_LIST_Fighter", adds = { Hits = 3, Power = 90 }, buffs = { 1, 2, 4 } },
  { name = "SailorName3", tag = "TAG_LIST_Service", adds = { Hp = 110, Armor = 1, RadarRange = 25 }, buffs = { 13, 15 } },
  { name = "SailorName2", tag = "TAG_LIST_Warehouse", adds = { Load = 25, Hp = 60 }, buffs = { 13, 10 } },
  { name = "SailorName4", tag = "TAG_LIST_Turbine", adds = { Speed = 1, Agility = 2 }, buffs = { 14, 10 } },
}

-- Flat steps for each level: seconds, points and metres.
local buffs = {
  [1] = { -0.1, "Timer" }, [2] = { 4, "Target" }, [4] = { -0.8, "Torpedo" }, [5] = { 4, "Shell" }, [10] = { -0.5, "Repair" },
  [11] = { 4, "Shield" }, [13] = { 3, "Armor" }, [14] = { 3, "Helm" }, [15] = { 40, "Radar" },
}
for type = 1, 15 do
  for level = 1, buffs[type] and 4 or 0 do
    local text = "SkillIcon" .. 15 + type
    row("SailorBuff", {
      Id = type * 10 + level, Lv = level, Type = type, ValueType = 1, Value = buffs[type][1] * level, Name = "SAILORBUFF_NAME_" .. text,
      AddDes = "SAILORBUFF_ADDDES_" .. text, Des = "SAILORBUFF_DES_" .. text, Icon = buffs[type][2], GetProbability = ({ 500, 300, 150, 50 })[level],
    })
  end
end

sailor_ids = {}

for _, place in ipairs(places) do
  local type = id_of("sailor", place.name) // 10
  for quality = 1, 4 do
    local id, can, adds = type * 10 + quality, {}, {}
    local head = "Sailor" .. 3 * (type - 1) + math.min(quality, 3)
    for _, buff in ipairs(place.buffs) do
      for level = 1, quality do
        can[#can + 1] = buff * 10 + level
      end
    end
    for name, value in pairs(place.adds) do
      adds[name] = value * quality
    end
    sailor_ids[#sailor_ids + 1] = { id = id, quality = quality }
    row("Sailor", {
      Id = id, SailorType = type, SailorName = place.name, HeadIcon = head, HeadIcon1 = head, CanGetBuff = can,
      Quality = quality, TagList = { place.tag },
    })
    row("SailorLevel", with(adds, {
      Id = id, Level = 1, BuffNum = quality > 2 and 2 or 1, SellMedal = 5 * quality ^ 2, UpgradeMedal = 20 * quality,
      FightCapacity = 25 * quality ^ 2,
    }))
  end
end

for rank = 0, 5 do
  row("SailorRank", { Id = rank, Des = "RANK_LEVEL" .. rank + 1, Icon = "SailorRank" .. rank, IconSmall = "SailorRank" .. rank })
end

-- The recruiting offices: sailors for silver tickets, captains too for golden ones. Each takes on one, or ten for fewer diamonds.
-- JobType 1 is a sailor, 2 a captain.
local offices = { { price = 50, name = "NORMAL" }, { price = 160, name = "HIGH" } }
for office, offer in ipairs(offices) do
  for place, cards in ipairs { 1, 10 } do
    row("RecruitBox", {
      Id = 2 * office - 2 + place, IdGroup = office, CardNum = cards, DiamondCost = round(offer.price * cards ^ 0.95 / 10) * 10,
      HonorCost = cards == 1 and 1 or 0, CardGroup = office, CardCount = cards, Name = "RECRUITBOX_NAME_" .. offer.name,
      Des = "RECRUITBOX_DES_" .. office,
    })
  end
end

-- The older office, which scripts open: the people of the golden one, for diamonds alone.
for place, cards in ipairs { 1, 3 } do
  row("RecruitBox", {
    Id = 10000 + place, IdGroup = 2, CardNum = cards, DiamondCost = cards == 1 and 150 or 400, CardGroup = 2, CardCount = cards,
    Name = "RECRUITBOX_NAME_OLDER_" .. cards, Des = "RECRUITBOX_DES_OLDER",
  })
end

-- By quality, out of MayRecruit. Ten at once bring at least one out of MustRecruit, which holds the better ones.
local function add_people(office, people, job, chances)
  for _, one in ipairs(people) do
    local cells = { Id = office, SailorType = one.id, JobType = job, Probability = chances[one.quality] }
    row("MayRecruit", with(cells, {}))
    if one.quality > office then
      row("MustRecruit", with(cells, {}))
    end
  end
end
add_people(1, sailor_ids, 1, { 600, 280, 100, 20 })
add_people(2, sailor_ids, 1, { 0, 300, 250, 60 })
add_people(2, captain_ids, 2, { 0, 600, 240, 80, 25 })
