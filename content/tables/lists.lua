-- Small lists that windows and fights go by.
use "pace"
use "improvements"

-- What each reward is called and looks like.
for _, currency in ipairs {
  { "gold", "GOLD_TIP_DES", "MainResourceIconGold", "GOLD" }, { "steel", "STEEL_TIP_DES", "MainResourceIconSteel", "STEEL" },
  { "oil", "OIL_TIP_DES", "MainResourceIconOil", "OIL" }, { "aluminum", "ALUMINUM_TIP_DES", "MainResourceIconAluminum", "ALUMINUN" },
  { "diamond", "Diamond_TIP_DES", "MainResourceIconDiamond", "GEM" }, { "exp", "EXP_TIP_DES", "MainExp", "EXP_TIPS" },
  { "medal", "MEDAL_TIP_DES", "Medal", "MEDAL_DES" }, { "prize", "PRIZE_TIP_DES", "Trophy", "PRIZE" },
  { "military_time", "MILITARYTIME_DES", "MilitaryTimeIcon", "MILITARY_TIME" },
  { "government_time", "GOVERNMENTTIME_DES", "GovernmentTimeIcon", "GOVERNMENT_TIME" },
  { "silver", "SILVER_TIP_DES", "Recruit_Silver", "SILVER_DES" }, { "golden", "Golden_TIP_DES", "Recruit_Gold", "GOLDEN_DES" },
  { "score", "ACTIVITY_TIP_DES", "MainExp", "ACTIVITY_SCORCE" },
} do
  row("Currency", { Id = reward_types[currency[1]], Name = currency[4], Des = currency[2], Icon = currency[3] })
end

-- The attributes by the numbers that windows use: one for what a thing has, often others for what it adds. Some show two
-- values.
local attributes = {
  { "Power", "Power", 1, 2 }, { "Ship", "HP", 3, 4 }, { "Armor", "ARMOR", 5, 6 }, { "Shield", "TORPEDO_ARMOR", 7 }, { "Gun", "GUN", 8 },
  { "Plane", "AIR_GUN", 9, 10 }, { "Gun", "WEAPEN", 11, 14 }, { "Torpedo", "TORPEDO_GUN", 38 }, { "Torpedo", "TORPEDO_GUN", 12, unit = "{0} x {1}" },
  { "Torpedo", "TORPEDO_GUN", 13, unit = "{1}" }, { "Target", "RANGE", 15, 16, 19 }, { "Radar", "RADAR", 17, 18 },
  { "Timer", "GUNSPEED", 20, 21, unit = "{0} s" }, { "Refresh", "ROTATE", 23 }, { "Eye", "HITS", 24, 25 }, { "Helm", "AGILITY", 26, 27 },
  { "Shell", "CRITICAL", 28, 29 }, { "Timer", "SUPPLY", 30, 31, unit = "{0} s" }, { "Speed", "SPEED", 22, 32, 33, 34 },
  { "Warehouse", "WEIGHT", 35, 36, 41 }, { "Warehouse", "WEIGHT", 37, unit = "{0}/{1}" }, { "Fire", "FIRE_PROTECTION", 39 },
  { "Sunk", "WATER_PROTECTION", 40 },
}
for _, attribute in ipairs(attributes) do
  local icon, text, tip = attribute[1], "AbilityInFor_Des_" .. attribute[2], "AbilityInFor_Tip_" .. attribute[2]
  for place = 3, #attribute do
    row("AbilityInFor", { Id = attribute[place], Type = icon, Name = text, Unit = attribute.unit or "{0}", Tips = tip, Icon = icon })
  end
end

for id = 1, 12 do
  row("PlayerHeadIcon", { Id = id, Icon = "PlayerHead" .. id })
end

-- What a hit can do beside its damage: the chance in thousandths, for how many seconds, and to which kinds of ships.
-- Fire and water take percents of the hit points each time.
local all = { 1, 2, 3, 4 }
for id, harm in ipairs {
  { icon = "Fire", chance = 35, time = 12, every = 3, value = { { type = 2, value = 1 } }, ships = all },
  { icon = "Sunk", chance = 180, time = 15, every = 3, value = { { type = 2, value = 2 } }, ships = all },
  { icon = "Engine", chance = 12, time = 8, ships = all },
  { icon = "Gun", chance = 10, time = 6, ships = { 2, 3, 4 } },
  { icon = "Plane", chance = 25, time = 15, ships = { 1 } },
  { icon = "Radar", chance = 12, time = 12, value = { { type = 2, value = -20 } }, ships = all },
  { icon = "Torpedo", chance = 15, time = 12, ships = { 3, 4 } },
} do
  local value = harm.value and harm.value[1].type
  assert(id > 2 or value == 1 or value == 2, "fire and water need a value, or they do no harm")
  row("FixedBuff", {
    Id = id, Priority = id, Probability = harm.chance, Time = harm.time, Interval = harm.every or 0,
    Value = harm.value or { { type = 1, value = 0 } },
    Name = "FIXEDBUFF_NAME_" .. id, Des = "FIXEDBUFF_DES_" .. id, Icon = harm.icon, ShipType = harm.ships,
  })
end

-- How far the camera may go, in normal play and while islands are moved. The port's first island stays in view.
local function corners(left, right, low, high)
  return {
    left_up = { x = left, z = high }, left_down = { x = left, z = low }, right_up = { x = right, z = high }, right_down = { x = right, z = low },
  }
end
for id, scene in ipairs {
  { "MainScene", 4400, 9000, 4800, 10000 }, { "ResIslandScene", 1200, 16800, -1500, 14500 }, { "GuildMainScene", -400, 2650, -3700, 600 },
  { "SociatyScene", -400, 400, 700, 1600 },
} do
  local name, left, right, low, high = table.unpack(scene)
  row("Sceneborder", {
    Id = id, Name = name, Corners = corners(left, right, low, high),
    Corners_IslandEditor = id == 1 and corners(2300, 11224, 3000, 12600) or corners(left, right, low, high),
    Angles = { x = 45, y = 0, z = 0 }, Fieldofview = 40, MinY = 600, MaxY = 3000,
  })
end

-- Effects that recorded fights and bombs show by number.
for _, effect in ipairs {
  { 1, "Fx_paojishuihua" }, { 2, "FX_baozha_small", "ShipObject" }, { 4, "FX_kaipao" }, { 5, "Fx_paojitudi" }, { 6, "Fx_paojishuihua_small" },
  { 8, "Fx_paojishuihua_bbig" }, { 9, "Fx_yulei" }, { 10, "FX_jianchuanbaozha" }, { 12, "PlaneCrash" }, { 13, "SummonBombing" }, { 14, "SummonBombingSmall" },
} do
  row("Effect", { Id = effect[1], Effect = effect[2], Parent = effect[3] or "", Time = 3, Name = effect[2] })
end

-- Ornaments make something better where they stand; the memorial shows the arena's section.
for _, ornament in ipairs {
  { "Lighthouse", "fleet", 10001, 3, size = 1 }, { "Memorial_1", "gold", 10006, 4, size = 2 }, { "Memorial_2", "steel", 10008, 4, size = 2 },
  { "Memorial_3", "oil", 10004, 4, size = 2 }, { "Memorial_4", "aluminum", 10010, 4, size = 2 }, { "Memorial_", "gold", 10006, 6, size = 2 },
} do
  local model, gain, building, value = table.unpack(ornament)
  local id = id_of("ornament", model)
  row("OrnamentBuild", {
    Id = id, BuildName = "BUILD_NAME_" .. id, BuildDesc = "BUILD_DES_" .. id, GetDesc = "BUILD_GETDES_" .. id,
    Icon = model:find "Mem" and "Memorial" or model, CameraViewSize = 60, Type = 1, CellX = ornament.size, CellY = ornament.size,
    Buff = { { buff = buff("building", { building }, gain, value, 60 + id - 20000) } }, Blueprint = model,
  })
end
