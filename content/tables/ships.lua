-- The ships. Each class is a line; its values follow from its kind and its level, and its character from a few factors.
-- There are four qualities of each, with Ids that follow each other.
use "pace"
use "improvements"
use "arms"

local exp = 400

-- What a ship of level 1 is. weight: its own load; it may carry as much again as "room" says. models: up to which level
-- a ship looks so. own: hulls of single classes. paint: what the paint makes better, and how ship and guns look in it. fires_at: for each secondary gun
-- from the yard 1 boats, 2 planes, 3 both. outfit: the types of the equipment from there.
local kinds = {
  {
    name = "carrier", icon = "Carrier", models = { { 6, "Carrier02" }, { 10, "Essex" } }, own = { "Hosho" }, tag = "Ship_tagList_01",
    paint = { 109, "armor", 3, "Storm", "Gun127" },
    hp = 5000, armor = 45, speed = 84, agility = 14, radar = 3800,
    weight = 850, room = 0.95,
    main = 0, secondary = 2, fires_at = { 3, 3 }, equip = 3, planes = 4, torpedoes = 0, carries = { 1, 2, 3, 4 }, time = 1.4, fight = 1000, outfit = { 3 },
  },
  {
    name = "battleship", icon = "Battleship", models = { { 5, "Battleship03" }, { 7, "Battleship01" }, { 9, "Battleship02" }, { 10, "Battleship01" } },
    own = { "Nelson", "Yamato", "Hood" }, tag = "Ship_tagList_02",
    paint = { 211, "hp", 3, "Winter", "Gun406Winter" },
    hp = 12000, armor = 105, speed = 66, agility = 8, radar = 1600,
    weight = 1000, room = 0.95,
    main = 3, secondary = 4, fires_at = { 2, 1, 1, 1 }, equip = 4, planes = 1, torpedoes = 0, carries = { 4 }, time = 1.3, fight = 1000, outfit = { 3, 4 },
  },
  {
    name = "cruiser", icon = "Cruiser", models = { { 3, "Cruiser02" }, { 7, "Cruiser01" }, { 10, "Cruiser03" } }, own = { "Omaha", "Atlanta" }, tag = "Ship_tagList_03",
    paint = { 312, "speed", 3, "Racing", "Gun203Racing" },
    hp = 6000, armor = 75, speed = 92, agility = 30, radar = 1700,
    weight = 700, room = 0.75,
    main = 3, secondary = 2, fires_at = { 2, 2 }, equip = 3, planes = 1, torpedoes = 1, carries = { 4 }, time = 0.8, fight = 520, outfit = { 3 },
  },
  {
    name = "destroyer", icon = "Destroyer", models = { { 1, "Destroyer02" }, { 6, "Destroyer01" }, { 10, "Destroyer03" } }, own = {}, tag = "Ship_tagList_04",
    paint = { 406, "agility", 4, "Night", "Gun152Night" },
    hp = 2700, armor = 18, speed = 118, agility = 66, radar = 1400,
    weight = 370, room = 0.75,
    main = 3, secondary = 1, fires_at = { 2 }, equip = 2, planes = 0, torpedoes = 2, carries = {}, time = 0.5, fight = 280, outfit = { 2 },
  },
}

-- A paint is the same for all ships of a kind, but each hull has a row for it. Players own it by the row's Id, beside things with
-- running numbers, which never get as far as these.
local function paint(hull)
  return id_of("paint", hull)
end

for number, kind in ipairs(kinds) do
  row("ShipKind", { Id = number, Icon = kind.icon })
  local id, gain, value, look, gun = table.unpack(kind.paint)
  local text, made = "ShipSkin_" .. id, {}
  local hulls = map(kind.models, function(model) return model[2] end)
  for _, hull in ipairs(kind.own) do hulls[#hulls + 1] = hull end
  for _, hull in ipairs(hulls) do
    local model = hull .. look
    if not made[model] then
      row("ShipSkin", {
        Id = paint(hull), Type = 1, Icon = model, Name = text, Des = text, Quality = 3,
        Model = model, ModelShow = model, ModelHigh = model, GunModelLow = gun, GunModelHigh = gun,
        SkinBuff = { { buff = buff("ship", { number }, gain, value, 80) } }, DiamondBack = { diamond = 60 }, DiamondCost = 300, FightCapacity = 150,
      })
    end
    made[model] = true
  end
end

-- Traits show from the second quality on and grow to the value given here. The number is the one of their icon.
local traits = {
  planes = { number = 1, column = "Reload", seconds = true }, -- until planes are ready again
  main = { number = 2, column = "MainGunDamage" },
  secondary = { number = 3, column = "SecondaryGunDamage" },
  torpedo = { number = 4, column = "TorpedoDamage" },
  fire = { number = 5, column = "GunSpeed", seconds = true }, -- between salvos
  aim = { number = 6, column = "GunHit" },
}

-- tough, thick, fast, nimble, sharp: factors for hit points, armour, speed, agility and radar. main, planes, torpedoes:
-- mounts that differ from the kind's. dock: the level from which docks build her, where that is sooner than others of her level. navy: whose colours she wears. hull: her own, where she has one. flak: all secondary guns fire at planes.
local classes = {
  { "Hosho", kind = 1, level = 4, navy = "East", hull = "Hosho", nimble = 1.3, planes = 3, trait = { planes = -2 } },
  { "Langley", kind = 1, level = 4, navy = "West", tough = 1.15, fast = 0.85, trait = { secondary = 6 } },
  { "ryujo", kind = 1, level = 5, navy = "East", fast = 1.1, tough = 0.9, trait = { planes = -3 } },
  { "Independence", kind = 1, level = 5, navy = "West", fast = 1.12, planes = 3, sharp = 1.1, trait = { aim = 12 } },
  { "Lexington", kind = 1, level = 6, navy = "West", tough = 1.15, fast = 1.1, trait = { secondary = 10 } },
  { "Kaga", kind = 1, level = 6, navy = "East", tough = 1.25, thick = 1.3, fast = 0.92, planes = 5, trait = { secondary = 12 } },
  { "Yorktown", kind = 1, level = 7, navy = "West", planes = 5, trait = { planes = -4 } },
  { "Zeppelin", kind = 1, level = 7, navy = "North", thick = 1.5, trait = { secondary = 18 } },
  { "Shokaku", kind = 1, level = 8, navy = "East", fast = 1.12, planes = 5, trait = { planes = -4 } },
  { "Essex", kind = 1, level = 9, navy = "West", tough = 1.1, planes = 6, trait = { planes = -5 } },
  { "Taiho", kind = 1, level = 10, navy = "East", thick = 2, tough = 1.2, planes = 5, trait = { planes = -4 } },

  { "NewYork", kind = 2, level = 3, navy = "West", thick = 1.05, trait = { main = 12 } },
  { "Fuso", kind = 2, level = 3, navy = "East", main = 4, thick = 0.9, trait = { main = 10 } },
  { "Kongo", kind = 2, level = 4, navy = "East", fast = 1.25, thick = 0.8, trait = { fire = -0.5 } },
  { "Bayern", kind = 2, level = 4, navy = "North", thick = 1.2, fast = 0.95, trait = { main = 16 } },
  { "QueenElizabeth", kind = 2, level = 4, fast = 1.1, trait = { aim = 14 } },
  { "Pennsylvania", kind = 2, level = 5, navy = "West", tough = 1.1, trait = { main = 14 } },
  { "Newmexico", kind = 2, level = 5, navy = "West", thick = 1.15, trait = { aim = 14 } },
  { "Nelson", kind = 2, level = 6, hull = "Nelson", thick = 1.25, fast = 0.88, trait = { main = 22 } },
  { "Colorado", kind = 2, level = 6, navy = "West", tough = 1.15, fast = 0.92, trait = { main = 20 } },
  { "Nagato", kind = 2, level = 6, navy = "East", fast = 1.12, trait = { main = 18 } },
  { "Hood", kind = 2, level = 7, hull = "Hood", fast = 1.3, thick = 0.8, tough = 1.1, trait = { aim = 18 } },
  { "Bismarck", kind = 2, level = 8, navy = "North", tough = 1.2, fast = 1.15, trait = { fire = -1 } },
  { "NorthCarolina", kind = 2, level = 8, navy = "West", fast = 1.08, sharp = 1.2, thick = 1.1, flak = true, trait = { secondary = 22 } },
  { "SouthDakota", kind = 2, level = 8, navy = "West", thick = 1.25, flak = true, trait = { secondary = 20 } },
  { "Iowa", kind = 2, level = 9, navy = "West", fast = 1.4, trait = { aim = 22 } },
  { "Yamato", kind = 2, level = 10, navy = "East", hull = "Yamato", tough = 1.3, thick = 1.4, fast = 0.95, trait = { main = 45 } },

  { "Tenryu", kind = 3, level = 1, navy = "East", fast = 1.08, tough = 0.85, torpedoes = 2, trait = { torpedo = 30 } },
  { "Omaha", kind = 3, level = 2, dock = 1, navy = "West", hull = "Omaha", main = 4, fast = 1.1, thick = 0.85, trait = { fire = -0.3 } },
  { "Leander", kind = 3, level = 2, nimble = 1.15, trait = { aim = 10 } },
  { "Konigsberg", kind = 3, level = 3, navy = "North", torpedoes = 2, thick = 0.85, trait = { torpedo = 45 } },
  { "Aoba", kind = 3, level = 3, navy = "East", tough = 1.05, trait = { main = 8 } },
  { "Pensacola", kind = 3, level = 4, navy = "West", main = 4, thick = 0.8, trait = { main = 8 } },
  { "NewOrleans", kind = 3, level = 5, navy = "West", thick = 1.25, trait = { main = 9 } },
  { "Myoko", kind = 3, level = 5, navy = "East", torpedoes = 2, fast = 1.05, trait = { torpedo = 60 } },
  { "Brooklyn", kind = 3, level = 5, navy = "West", main = 4, trait = { fire = -0.5 } },
  { "Mogami", kind = 3, level = 6, navy = "East", fast = 1.12, torpedoes = 2, trait = { torpedo = 60 } },
  { "Atlanta", kind = 3, level = 6, navy = "West", hull = "Atlanta", main = 4, tough = 0.85, nimble = 1.3, trait = { secondary = 14 } },
  { "Takao", kind = 3, level = 7, navy = "East", tough = 1.15, torpedoes = 2, trait = { torpedo = 70 } },
  { "Atago", kind = 3, level = 7, navy = "East", sharp = 1.2, torpedoes = 2, trait = { aim = 16 } },
  { "Kirov", kind = 3, level = 7, fast = 1.15, thick = 0.9, trait = { main = 14 } },
  { "Admiralhipper", kind = 3, level = 8, navy = "North", tough = 1.2, thick = 1.15, trait = { main = 14 } },
  { "Cleveland", kind = 3, level = 8, navy = "West", fast = 1.1, nimble = 1.15, trait = { secondary = 18 } },
  { "Baltimore", kind = 3, level = 9, navy = "West", thick = 1.2, sharp = 1.15, trait = { aim = 22 } },
  { "DesMoines", kind = 3, level = 10, navy = "West", tough = 1.2, thick = 1.2, trait = { fire = -1 } },

  { "Kamikaze", kind = 4, level = 1, navy = "East", trait = { torpedo = 25 } },
  { "Farragut", kind = 4, level = 2, dock = 1, navy = "West", main = 4, torpedoes = 1, trait = { main = 3 } },
  { "Mutsuki", kind = 4, level = 2, dock = 2, navy = "East", main = 2, fast = 1.05, trait = { torpedo = 50 } },
  { "Fubuki", kind = 4, level = 3, navy = "East", fast = 1.06, torpedoes = 3, trait = { torpedo = 50 } },
  { "Mahan", kind = 4, level = 3, navy = "West", torpedoes = 3, nimble = 1.05, trait = { fire = -0.2 } },
  { "Akatsuki", kind = 4, level = 4, navy = "East", nimble = 1.1, torpedoes = 3, trait = { torpedo = 60 } },
  { "Sims", kind = 4, level = 4, navy = "West", main = 4, trait = { aim = 12 } },
  { "Z_1", kind = 4, level = 4, navy = "North", tough = 1.2, nimble = 0.9, main = 4, trait = { main = 5 } },
  { "Benson", kind = 4, level = 5, navy = "West", tough = 1.1, main = 4, trait = { fire = -0.3 } },
  { "Kagero", kind = 4, level = 6, navy = "East", fast = 1.05, trait = { torpedo = 90 } },
  { "1936A", kind = 4, level = 6, navy = "North", tough = 1.15, main = 4, trait = { main = 9 } },
  { "Akizuki", kind = 4, level = 7, navy = "East", sharp = 1.2, nimble = 1.1, main = 4, torpedoes = 1, trait = { secondary = 14 } },
  { "Fletcher", kind = 4, level = 7, navy = "West", tough = 1.15, main = 4, trait = { aim = 18 } },
  { "1936C", kind = 4, level = 8, navy = "North", main = 4, trait = { fire = -0.4 } },
  { "Shimakaze", kind = 4, level = 9, navy = "East", fast = 1.2, torpedoes = 3, trait = { torpedo = 130 } },
  { "Gearing", kind = 4, level = 9, navy = "West", tough = 1.2, main = 4, sharp = 1.25, trait = { aim = 24 } },
  { "Z52", kind = 4, level = 10, navy = "North", tough = 1.3, main = 4, trait = { main = 18 } },
}

ships = {}

-- Finds a class; the quality is 1 if it isn't said.
function ship(name, quality)
  if not ships[name] then
    error("there is no ship " .. name, 2)
  end
  return ships[name].id + (quality or 1) - 1
end

local function model_of(kind, level)
  for _, model in ipairs(kind.models) do
    if level <= model[1] then
      return model[2]
    end
  end
end

local function fill(count, id)
  local list = {}
  for i = 1, count do
    list[i] = id
  end
  return list
end

-- The arms that a class leaves the yard with.
local function outfit(class, kind)
  local level = class.level
  local function get_newest(list, fits)
    return newest(list, level, fits).id
  end
  local function gun(position, fits)
    return get_newest(arms.guns, function(item) return item.position == position and fits(item) end)
  end
  local outfit = {
    InitMainGun = map(fill(class.main or kind.main, 0), function()
      return { gun_type = gun(1, function(item) return item.size == class.kind - 1 end) }
    end),
    InitSecondaryGun = map(kind.fires_at, function(at)
      at = class.flak and 2 or at
      return gun(at == 3 and 3 or 2, function(item) return item.at == at end)
    end),
    InitTorpedo = fill(class.torpedoes or kind.torpedoes, gun(4, function() return true end)),
    InitEquip = map(kind.outfit, function(type)
      return get_newest(arms.equipment, function(item) return item.type == type end)
    end),
    InitTurbine = { get_newest(arms.equipment, function(item) return item.type == 5 end) },
    InitPlane = {},
  }
  for place = 1, class.planes or kind.planes do
    local type = class.kind ~= 1 and 4 or ({ 3, 2, 1, 3, 2, 1 })[place]
    outfit.InitPlane[place] = get_newest(arms.planes, function(item) return item.type == type end)
  end
  return outfit
end

for _, class in ipairs(classes) do
  local name, kind, level = class[1], kinds[class.kind], class.level
  class.id = id_of(kind.name, name)
  class.dock = class.dock or 3 * level - 2
  ships[name] = class
  class.outfit = outfit(class, kind)
  local main, planes, torpedoes = class.main or kind.main, class.planes or kind.planes, class.torpedoes or kind.torpedoes
  local hull = class.hull or model_of(kind, level)
  local model = hull .. (class.navy or "")
  local weight = neat(kind.weight * (1 + 0.06 * (level - 1)), 3)
  for quality = 1, 4 do
    local strength = growth(level) * qualities[quality]
    local cells = {
      Id = class.id + quality - 1, Size = class.kind, Kind = class.kind, Strength = level, Quality = quality, Level = level,
      ProductionLevel = class.dock, S = name, ShipName = "SHIP_NAME_" .. name, ShipDes = "SHIP_DES_" .. name, TagList = { kind.tag }, ShipSkin = { paint(hull) },
      Model = model, ModelShow = model, ModelHigh = model, Icon = model, ShipDesIcon = model,
      Splash = "ShipSplash", GunScale = 1, LensDistance = 400, Colliderx = 180, Collidery = 40,
      Hp = neat(kind.hp * strength * (class.tough or 1), 3),
      Armor = round(kind.armor * (class.thick or 1) * (1 + 0.07 * (level - 1)) + 2 * (quality - 1)),
      Speed = round(kind.speed * (class.fast or 1)), Agility = round(kind.agility * (class.nimble or 1) + 2 * (quality - 1)),
      Radar = neat(kind.radar * (class.sharp or 1) * (1 + 0.02 * (level - 1)), 3),
      Weight = weight, Cost = neat(weight * (1 + kind.room) * (1 + 0.03 * (quality - 1)), 3),
      MainGunNum = main, SecondaryGunNum = kind.secondary, EquipNum = kind.equip, TurbineNum = 1, PlaneNum = planes, TorpedoNum = torpedoes,
      MainGunNumMin = main, MainGunNumMax = main, SecondaryGunNumMin = kind.secondary, SecondaryGunNumMax = kind.secondary,
      EquipNumMin = kind.equip, EquipNumMax = kind.equip, PlaneNumMin = planes, PlaneNumMax = planes,
      TorpedoNumMin = torpedoes, TorpedoNumMax = torpedoes,
      SailorTypeList = { 1, 2, 3, 4 }, PlaneTypeList = kind.carries,
      ProductTime = neat(math.max(8, patience(3 * level - 1) * kind.time * ({ 1, 1.2, 1.5, 1.9 })[quality])),
      RepairTime = neat(math.max(10, patience(3 * level - 2) ^ 0.65 * kind.time)),
      RepairCostRes = with({ gold = 0, oil = 0, steel = 0, aluminum = 0 }, price(3 * level - 2, 0.72 / level ^ 0.6 * kind.time, { steel = 0.6, oil = 0.4 })),
      SellGetRes = price(3 * level - 2, 0.12 * kind.time * quality, { gold = 0.4, steel = 0.6 }),
      FightCapacity = round(kind.fight * strength * ((class.tough or 1) + (class.thick or 1) + (class.fast or 1)) / 3),
      Trait = {}, Material = 1, DesignPaper = 10 * quality, StrengthenExp = material(exp, quality),
    }
    cells.StrengthenBuffId =
      improvements("ship", { 1, 2, 3, 4 }, { "hp", 4, "armor", 3, "agility", 2, "hp", 4, "speed", 2, "load", 4 }, exp, cells)
    for trait, value in pairs(class.trait) do
      cells.Trait[1] = traits[trait].number
      local part = value * (quality - 1) / 3
      cells[traits[trait].column] = traits[trait].seconds and round(part, 2) or round(part)
    end
    row("Ship", with(cells, class.outfit))
  end
end
