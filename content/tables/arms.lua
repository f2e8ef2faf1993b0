-- Guns, torpedoes, planes and equipment. Each kind is a line; its values follow from its calibre and its level, and its
-- character from a few factors. There are four qualities of each, with Ids that follow each other.
use "pace"
use "improvements"

local exp = 100

-- What every arm of a level and quality has in common. second: what its sale brings in beside gold.
local function common(level, quality, hours, second)
  return {
    Quality = quality, Level = level, ProductionLevel = 3 * level - 2,
    ProductTime = neat(patience(3 * level - 1) * ({ 0.25, 0.35, 0.55, 0.8 })[quality]),
    SellGetRes = price(3 * level - 2, hours * ({ 0.25, 0.5, 1, 2 })[quality], { gold = 0.6, [second] = 0.4 }),
    Material = 1, StrengthenExp = material(exp, quality),
  }
end

arms = { guns = {}, planes = {}, equipment = {} }

-- Finds an arm by its short name; the quality is 1 if it isn't said.
function arm(name, quality)
  for _, kind in pairs(arms) do
    if kind[name] then
      return kind[name].id + (quality or 1) - 1
    end
  end
  error("there is no arm " .. name, 2)
end

-- The newest of a list that a level knows and that fits; the next one to come if it knows none yet.
function newest(list, level, fits)
  local function rank(item)
    return item.level <= level and item.level or -item.level
  end
  local best
  for _, item in pairs(list) do
    if fits(item) and (not best or rank(item) > rank(best) or rank(item) == rank(best) and item.id < best.id) then
      best = item
    end
  end
  return best
end

-- position: 1 main, 2 secondary, 3 both, 4 torpedoes. at: what it fires at, 1 ships and shores, 2 planes, 3 all of them.
-- fast, far, true_: factors for the rate of fire, the range and the aim.
local guns = {
  -- For destroyers: small and quick.
  { "120/45", "Vosk_3y12cm45_01", position = 1, at = 1, mm = 120, barrels = 1, level = 1 },
  { "127/51", "Vosk_mk7_51_01", position = 1, at = 1, mm = 127, barrels = 1, level = 2, fast = 1.1 },
  { "128/45", "Vosk_sk34_128_01", position = 1, at = 1, mm = 128, barrels = 1, level = 3, far = 1.08 },
  { "127/50", "Vosk_3y127cm_01", position = 1, at = 1, mm = 127, barrels = 2, level = 4, fast = 0.85 },
  { "150/48", "Vosk_sk36_150_01", position = 1, at = 1, mm = 150, barrels = 1, level = 6, fast = 1.3, far = 1.1, size = 3 },
  { "128/61", "Vosk_sk41_128_01", position = 1, at = 1, mm = 128, barrels = 2, level = 8, fast = 1.1, far = 1.1 },
  -- For cruisers.
  { "140/50", "Vosk_3y14cm_01", position = 1, at = 1, mm = 140, barrels = 1, level = 1 },
  { "152/50", "Vosk_bl6_mk12_01", position = 1, at = 1, mm = 152, barrels = 2, level = 2 },
  { "150/60", "Vosk_sk25_150_01", position = 1, at = 1, mm = 150, barrels = 3, level = 3, far = 1.1, fast = 0.9 },
  { "203/50", "Vosk_3y20cm_01", position = 1, at = 1, mm = 203, barrels = 2, level = 3 },
  { "152/47", "Vosk_mk16_47_01", position = 1, at = 1, mm = 152, barrels = 3, level = 5, fast = 1.3, far = 0.92 },
  { "155/60", "Vosk_3y155cm_01", position = 1, at = 1, mm = 155, barrels = 3, level = 5, far = 1.12 },
  { "203/55", "Vosk_mk15_55_01", position = 1, at = 1, mm = 203, barrels = 3, level = 6 },
  { "203/60", "Vosk_skc34_203mm_01", position = 1, at = 1, mm = 203, barrels = 2, level = 7, far = 1.1, true_ = 12 },
  { "203/55 auto", "Vosk_mk16_55_01", position = 1, at = 1, mm = 203, barrels = 3, level = 9, fast = 1.5, far = 0.95 },
  -- For battleships: slow and heavy.
  { "305/50", "Vosk_mk7_50_01", position = 1, at = 1, mm = 305, barrels = 2, level = 2, fast = 1.1 },
  { "356/45", "Vosk_mk12_45_01", position = 1, at = 1, mm = 356, barrels = 2, level = 3 },
  { "381/42", "Vosk_bl15_mk1_01", position = 1, at = 1, mm = 381, barrels = 2, level = 4, true_ = 10 },
  { "410/45", "Vosk_3y41cm_01", position = 1, at = 1, mm = 410, barrels = 2, level = 5 },
  { "406/45", "Vosk_mk6_45_01", position = 1, at = 1, mm = 406, barrels = 3, level = 7 },
  { "380/52", "Vosk_sk34_380_01", position = 1, at = 1, mm = 380, barrels = 2, level = 7, fast = 1.25, far = 1.08 },
  { "406/50", "Vosk_mk16_50_01", position = 1, at = 1, mm = 406, barrels = 3, level = 9, far = 1.1, true_ = 8 },
  { "460/45", "Vosk_94s46cm_01", position = 1, at = 1, mm = 460, barrels = 3, level = 10, fast = 0.9, far = 1.12 },
  -- Beside the main guns: against planes, or against boats that come close.
  { "25 AA", "Vosk_96s25mms_01", position = 2, at = 2, mm = 25, barrels = 2, level = 1 },
  { "20 AA", "Vosk_mk2_20mm70_01", position = 2, at = 2, mm = 20, barrels = 4, level = 3, fast = 1.2, far = 0.85 },
  { "28 AA", "Vosk_28mm75_01", position = 2, at = 2, mm = 28, barrels = 4, level = 4 },
  { "40 AA", "Vosk_mk2_56s_01", position = 2, at = 2, mm = 40, barrels = 4, level = 6, far = 1.1 },
  { "76 AA", "Vosk_mk7_76mm23_01", position = 2, at = 2, mm = 76, barrels = 2, level = 9, fast = 1.25, far = 1.15 },
  { "76/40", "Vosk_3y8cm_01", position = 2, at = 1, mm = 76, barrels = 1, level = 1 },
  { "127/25", "Vosk_mk13_25_01", position = 2, at = 1, mm = 127, barrels = 1, level = 4, fast = 1.15, far = 0.9 },
  -- Guns for both places, against everything; they do nothing best.
  { "127/40", "Vosk_89s127_40_01", position = 3, at = 3, mm = 127, barrels = 2, level = 3, fast = 0.9, far = 0.95 },
  { "105/65", "Vosk_skc33_105mm_01", position = 3, at = 3, mm = 105, barrels = 2, level = 5, fast = 1.05 },
  { "127/38", "Vosk_mk12_38s_01", position = 3, at = 3, mm = 127, barrels = 2, level = 7, fast = 1.1, far = 0.95 },
  -- Torpedoes: wide fans, or few that run far and hit hard.
  { "533 x3", "Vosk_533mm3_01", position = 4, at = 1, mm = 533, barrels = 3, level = 1 },
  { "533 x4", "Vosk_533mm4_01", position = 4, at = 1, mm = 533, barrels = 4, level = 3, fast = 0.9 },
  { "610 x3", "Vosk_90s61cm3_01", position = 4, at = 1, mm = 610, barrels = 3, level = 4, far = 1.25 },
  { "533 x5", "Vosk_533mm5_01", position = 4, at = 1, mm = 533, barrels = 5, level = 6, fast = 0.9 },
  { "610 x4", "Vosk_92s61cm4_01", position = 4, at = 1, mm = 610, barrels = 4, level = 8, far = 1.35, fast = 0.85 },
}

local targets = { { 1, 2 }, { 3 }, { 1, 2, 3 } }

-- Power, seconds between salvos, range, speed, piercing and aim of the calibres.
local function shell(gun)
  local cm = gun.mm / 10
  if gun.position == 4 then
    return 165 * (gun.mm / 533) ^ 1.6, 34, 1250, gun.mm > 600 and 260 or 230, 0, 0, 24 + 6 * gun.barrels
  elseif gun.at == 2 then
    -- Planes fly at a height of 500, which the range counts too.
    return 1.2 * cm ^ 0.9, 0.55 + 0.09 * cm, 820 + 45 * cm, 2000, 0, 20, 4 + 2.6 * cm * gun.barrels ^ 0.5
  end
  -- Cruisers fire more than the others and aim better at boats, but pierce less.
  local power, pierce, aim = 0.3, 0.87, 0
  if cm > 13.5 and cm < 25 then
    power, pierce, aim = 0.37, 0.74, 20
  end
  return power * cm ^ 1.75, 0.15 * cm ^ 1.18, 330 * cm ^ 0.525, 1400 - 7 * cm, pierce * cm ^ 1.35, gun.position == 1 and aim or 15,
    5 + 0.17 * gun.barrels * cm ^ 1.62
end

-- 1 for battleships, 2 for cruisers, 3 for destroyers.
local function size_of(gun)
  return gun.size or gun.mm > 250 and 1 or gun.mm >= 140 and 2 or 3
end

-- Each has as many barrels as its name says.
local counts = { "Single", "Twin", "Triple", "Quad" }
local function model_of(gun)
  local mm, count = gun.mm, counts[gun.barrels]
  if gun.position == 4 then
    return "Tubes" .. gun.barrels
  elseif gun.at == 2 then
    return "Flak" .. count
  end
  local size, usual = "406", "Triple"
  if mm <= 130 then
    size, usual = "127", "Single"
  elseif mm <= 180 then
    size, usual = "152", "Twin"
  elseif mm <= 250 then
    size, usual = "203", "Triple"
  elseif mm <= 380 then
    size, usual = "356", "Twin"
  end
  return "Gun" .. size .. (count == usual and "" or count)
end

-- A half turn takes nine seconds divided by this.
local function turning(gun)
  return gun.position == 1 and gun.mm > 250 and round(4.8 / (gun.mm / 100), 2) or 4
end

-- Fight power for the damage that it could do in a second, as fights show it: heavy shells pierce everything.
local function worth(gun)
  return gun.position == 4 and 5 or gun.at == 2 and 10 or ({ 12, 6, 5 })[gun.size]
end

for _, gun in ipairs(guns) do
  local name, text = gun[1], gun[2]
  gun.id = id_of("gun", name)
  arms.guns[name] = gun
  local power, gap, range, speed, pierce, hits, weight = shell(gun)
  gap = gap / (gun.fast or 1)
  gun.size = gun.position == 4 and 3 or size_of(gun)
  local size, model = gun.size, model_of(gun)
  local gains = gun.position == 4 and { "power", 5, "gap", -3, "range", 3 }
    or gun.at == 2 and { "power", 6, "range", 3 }
    or { "power", 4, "hits", 3, "range", 2, "pierce", 3, "gap", -2 }
  for quality = 1, 4 do
    local each = power * growth(gun.level) * qualities[quality]
    local reach = neat(range * (gun.far or 1), 3)
    row("Gun", with(common(gun.level, quality, 0.12, "steel"), {
      Id = gun.id + quality - 1, AttackType = gun.at, GunPosition = gun.position, MainGunSize = gun.position == 4 and 0 or size,
      Size = 4 - size, AttackTarget = targets[gun.at], G = name, GunName = "GUN_NAME_" .. text, Model = model,
      Model2 = model, BattleModel = model, Texture = model, Icon = model,
      ShootingNumber = gun.barrels, Weight = round(weight), Power = round(each), Range = reach,
      Speed = round(speed), Rotate = turning(gun), Gap = round(gap, 2),
      Hits = hits + (gun.true_ or 0) + 2 * (quality - 1), CriticalStrike = round(pierce * (1 + 0.06 * (gun.level - 1))),
      FightCapacity = round(each * gun.barrels / gap * worth(gun) * (gun.far or 1)),
      Fire = gun.position == 4 and 0 or round(gun.mm / 10), Water = gun.position == 4 and round(gun.mm / 10) or 0,
      TagList = { gun.at == 2 and "TAG_LIST_GUN_AIR" or "TAG_LIST_GUN_Ground" },
      StrengthenBuffId = improvements("gun", { 1, 2, 3, 4 }, gains, exp, { Power = round(each), Range = reach }),
    }))
  end
end

-- The batteries of a guild's coast: by what they fire at and their level.
for at = 1, 3 do
  for level = 1, 10 do
    local gun = arms.guns[({ "356/45", "40 AA", "127/38" })[at]]
    local power, gap, range, speed, pierce = shell(gun)
    local model = model_of(gun)
    row("Gun", with(common(level, 1, 0.12, "steel"), {
      Id = at * 1000 + level, AttackType = at, GunPosition = 3, MainGunSize = size_of(gun), Size = 3, AttackTarget = targets[at],
      G = gun[1], GunName = "GUN_NAME_" .. gun[2], Model = model, Model2 = model, BattleModel = model, Texture = model, Icon = model,
      ShootingNumber = gun.barrels, Power = round(power * growth(level)), Range = neat(range * 1.1, 3), Speed = round(speed),
      Rotate = turning(gun), Gap = round(gap, 2), Hits = 10, CriticalStrike = round(pierce), FightCapacity = round(power * growth(level) * 12),
    }))
  end
end

-- type: 1 fighter, 2 torpedo plane, 3 bomber, 4 scout.
local kinds = {
  {
    model = "Fighter01", hp = 1400, power = 20, speed = 330, agility = 40, gap = 1.2, bullets = 30, count = 6, supply = 6, range = 320, radar = 60,
    weight = 70,
  },
  {
    model = "Bomber01", hp = 1800, power = 650, speed = 260, agility = 15, gap = 4, bullets = 1, count = 4, supply = 5, range = 900, radar = 60,
    weight = 110,
  },
  {
    model = "Bomber01", hp = 1650, power = 1100, speed = 290, agility = 20, gap = 5, bullets = 2, count = 5, supply = 3, range = 260, radar = 60,
    weight = 100,
  },
  {
    model = "Scout01", hp = 600, power = 5, speed = 280, agility = 30, gap = 2, bullets = 10, count = 2, supply = 6, range = 300, radar = 420,
    weight = 30,
  },
}

-- tough, fast, strong: factors for hit points, speed and power.
local planes = {
  { "Gladiator", "Vosk_SeaGladiator1_01", type = 1, level = 1, tough = 0.95 },
  { "A5M", "Vosk_A5M4Claude_01", type = 1, level = 2, fast = 1.05, tough = 0.85, strong = 1.1 },
  { "F4F", "Vosk_F4FWildcat_01", type = 1, level = 3, tough = 1.2, fast = 0.95 },
  { "A6M", "Vosk_A6M2Zeke_01", type = 1, level = 4, tough = 0.8, fast = 1.1, strong = 1.15 },
  { "Seafire", "Vosk_Seafire1_01", type = 1, level = 5, fast = 1.1 },
  { "F6F", "Vosk_F6FHellcat_01", type = 1, level = 6, tough = 1.25 },
  { "F4U", "Vosk_F4UCorsair_01", type = 1, level = 8, tough = 1.1, fast = 1.1 },
  { "F8F", "Vosk_F8FBearcat_01", type = 1, level = 10, fast = 1.2, strong = 1.1 },
  { "Swordfish", "Vosk_SwordfishMkI1_01", type = 2, level = 1, fast = 0.8, tough = 1.15 },
  { "TBD", "Vosk_TBDDevastator1_01", type = 2, level = 3 },
  { "B5N", "Vosk_B5N2Kate_01", type = 2, level = 4, tough = 0.85, strong = 1.2 },
  { "TBF", "Vosk_TBFAverger1_01", type = 2, level = 6, tough = 1.25 },
  { "B6N", "Vosk_B6N2Jill_01", type = 2, level = 8, fast = 1.2, strong = 1.1 },
  { "Skua", "Vosk_blackburnSkuaMkI_01", type = 3, level = 1, strong = 0.9, tough = 1.1 },
  { "D3A", "Vosk_D3A2Val_01", type = 3, level = 3, tough = 0.85, strong = 1.1 },
  { "SBD", "Vosk_SBDDauntless1_01", type = 3, level = 4, tough = 1.1 },
  { "Ju 87", "Vosk_Ju87CStuka_01", type = 3, level = 6, fast = 0.85, strong = 1.3 },
  { "SB2C", "SB2CHelldriver1", type = 3, level = 8, tough = 1.2, fast = 1.05 },
  { "SON", "Vosk_SON_1_01", type = 4, level = 1 },
  { "E13A", "Vosk_E13A1Jake_01", type = 4, level = 3 },
  { "Ar 196", "Vosk_ARADOAR196A3_01", type = 4, level = 5, tough = 1.3 },
  { "C6N", "Vosk_C6N1Myrt_01", type = 4, level = 8, fast = 1.4 },
}

for _, plane in ipairs(planes) do
  local name, text = plane[1], plane[2]
  local kind = kinds[plane.type]
  plane.id = id_of("plane", name)
  arms.planes[name] = plane
  for quality = 1, 4 do
    local strength = growth(plane.level) * qualities[quality]
    local power, hp = round(kind.power * strength * (plane.strong or 1)), neat(kind.hp * strength * (plane.tough or 1), 3)
    row("Plane", with(common(plane.level, quality, 0.2, "aluminum"), {
      Id = plane.id + quality - 1, PlaneType = plane.type, Size = 1, FormationNum = kind.count, Bullets = kind.bullets,
      Weight = kind.weight, Model = kind.model, ModelShow = kind.model, P = name, PlaneName = "PLANE_NAME_" .. text,
      Icon = kind.model, Hp = hp, Speed = neat(kind.speed * (plane.fast or 1), 3),
      Agility = kind.agility + 2 * quality, Radar = kind.radar, Power = power,
      Range = kind.range, Gap = kind.gap, Hits = 5 * quality, Supply = kind.supply,
      FightCapacity = round((kind.hp * (plane.tough or 1) * 0.115 + 105 * (plane.strong or 1)) * (plane.fast or 1) * strength),
      StrengthenBuffId = improvements("plane", { 1, 2, 3, 4 }, { "power", 5, "hp", 5 }, exp, { Power = power, Hp = hp }),
    }))
  end
end

-- type: 1 radar, 2 sonar, 3 armour, 4 torpedo bulges, 5 turbines. Turbines carry more than they weigh. On ships bulges are
-- armour too: the game knows 4 as torpedo tubes.
local equipment = {
  { "search radar", "Vosk_Electricexploration01_01", type = 1, level = 1, Radar = 220, Weight = 14 },
  { "gunnery radar", "Vosk_Electricexploration02_01", type = 1, level = 3, Radar = 120, AttackRange = 90, CriticalStrike = 6, Weight = 20 },
  { "air radar", "Vosk_Electricexploration03_01", type = 1, level = 5, Radar = 420, Weight = 22 },
  { "fire control", "Vosk_Electricexploration04_01", type = 1, level = 8, Radar = 200, AttackRange = 160, CriticalStrike = 12, Weight = 30 },
  { "sonar", "Vosk_radar03_01", type = 2, level = 1, Agility = 6, TorpedoArmor = 30, Weight = 12 },
  { "deep sonar", "Vosk_radar05_01", type = 2, level = 6, Agility = 10, TorpedoArmor = 60, Weight = 18 },
  { "belt armour", "Vosk_armor01_01", type = 3, level = 1, Armor = 8, Weight = 45 },
  { "deck armour", "Vosk_armor02_01", type = 3, level = 4, Armor = 13, Weight = 70 },
  { "citadel", "Vosk_armor03_01", type = 3, level = 7, Armor = 20, Weight = 105 },
  { "bulge", "Vosk_thetorpedo01_01", type = 4, level = 1, TorpedoArmor = 110, Weight = 40 },
  { "deep bulge", "Vosk_thetorpedo02_01", type = 4, level = 4, TorpedoArmor = 180, Weight = 60 },
  { "triple bulge", "Vosk_thetorpedo03_01", type = 4, level = 7, TorpedoArmor = 260, Weight = 85 },
  { "turbine", "Vosk_system02_01", type = 5, level = 1, Speed = 5, Load = 60, Weight = 25 },
  { "light turbine", "Vosk_system02_01_1", type = 5, level = 4, Speed = 12, Agility = 5, Load = 45, Weight = 25 },
  { "heavy turbine", "Vosk_system03_01", type = 5, level = 7, Speed = 8, Load = 160, Weight = 40 },
}

-- Which values an item improves, by its type.
local equip_gains = {
  { "radar", 5 }, { "agility", 1, "bulge", 5 }, { "armor", 6 }, { "bulge", 12 }, { "speed", 6, "agility", 1 },
}
local equip_icons = { "Radar", "Submarine", "Armor", "Shield", "Engine" }
local equip_values = { "Radar", "AttackRange", "CriticalStrike", "Agility", "TorpedoArmor", "Armor", "Speed", "Load" }
local worth = {
  Radar = 0.3, AttackRange = 0.8, CriticalStrike = 9, Agility = 8, TorpedoArmor = 1, Armor = 14, Speed = 12, Load = 0.5,
}

for _, item in ipairs(equipment) do
  local name, text = item[1], item[2]
  item.id = id_of("equipment", name)
  arms.equipment[name] = item
  for quality = 1, 4 do
    local values, fight = {}, 0
    for _, value in ipairs(equip_values) do
      if item[value] then
        values[value] = round(item[value] * qualities[quality])
        fight = fight + values[value] * worth[value]
      end
    end
    local icon = equip_icons[item.type]
    row("Equip", with(with(common(item.level, quality, 0.15, "oil"), values), {
      Id = item.id + quality - 1, EquipType = item.type == 4 and 3 or item.type, Size = 1, Weight = item.Weight, E = name, EquipName = "EQUIP_NAME_" .. text,
      Model = icon, Texture = icon, Icon = icon, FightCapacity = round(fight),
      StrengthenBuffId = improvements("equip", { 1, 2, 3, 4, 5 }, equip_gains[item.type], exp, values),
    }))
  end
end
