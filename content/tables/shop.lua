-- Chests, cards and everything that diamonds buy.
use "pace"
use "arms"
use "ships"
use "crew"

-- Chests in three kinds for each ten steps of the game: plain ones, good ones and the best.
local kinds = {
  { rank = 1, icon = "Chest1", hours = 0.4, gifts = { { "gold", 400 }, { "steel", 400 }, { "oil", 200 } } },
  { rank = 2, icon = "Chest2", hours = 0.9, gifts = { { "gold", 350 }, { "steel", 350 }, { "aluminum", 200 } } },
  { rank = 3, icon = "Chest3", hours = 2, gifts = { { "gold", 300 }, { "steel", 300 }, { "aluminum", 200 } } },
}
local goods = {
  { "533 x4", "127/50", "127/38" }, { "search radar", "belt armour", "bulge" }, { "F4F", "SBD", "TBF" },
}
for kind, chest in ipairs(kinds) do
  for step = 1, 10 do
    local id = (chest.rank - 1) * 10 + step
    row("ChestType", {
      Id = id, Icon = chest.icon, N = "Chest " .. id, Name = "CHESTTPYE_NAME_" .. id, Rank = chest.rank, ItemGroup = id,
      Tips = "CHESTTPYE_DES_" .. id,
    })
    local place = 0
    local function hold(gain, chance)
      place = place + 1
      row("ChestData", {
        Id = id * 100 + place, ItemGroup = id, Type = gain.reward_type, ItemId = gain.reward_id, Amount = gain.reward_num, Probability = chance,
      })
    end
    -- The best comes first, since previews show five.
    hold(reward("plane", 1, arm(goods[3][(step - 1) % 3 + 1], kind)), 60)
    hold(reward("gun", 1, arm(goods[1][(step - 1) % 3 + 1], kind)), 70)
    hold(reward("equip", 1, arm(goods[2][(step - 1) % 3 + 1], kind)), 70)
    for _, gift in ipairs(chest.gifts) do
      hold(spoils(3 * step - 2, chest.hours, gift[1])[1], gift[2])
    end
  end
end

-- What a missing piece costs in diamonds: a tenth of an hour's income some fifteen of them, a day's some hundreds, at the
-- beginning as at the end. Prices bend from the first diamond on, since one that fell only beyond some amount would make
-- more cost less.
local conversion = { exponent = 0.6 }
for id, name in ipairs { "gold", "steel", "oil", "aluminum" } do
  conversion[name] = round(8 * resources[name])
  row("ResourceConversion", {
    Id = id, Type = name, Desc = name, Base = conversion[name], Exponent = conversion.exponent, UnreducedDiamond = 1,
  })
end
-- Time at once: a beginner's ten minutes cost some fifty diamonds, a night some hundreds.
row("ResourceConversion", { Id = 5, Type = "time", Desc = "time", Base = 1, Exponent = 0.62, UnreducedDiamond = 1 })

-- Cards: resources at once, days of peace, and a larger fleet for a while. They count in minutes.
local resource_cards = { { "gold", 10000, "Gold" }, { "oil", 12000, "Oil" }, { "steel", 11000, "Steel" }, { "aluminum", 13000, "Aluminium" } }
for kind, card in ipairs(resource_cards) do
  local name, first, icon = table.unpack(card)
  -- The larger the offer, the more piles its picture has.
  for _, offer in ipairs { { 1, 1, "" }, { 2, 5, 2 }, { 5, 20, 3 }, { 6, 100, 4 }, { 7, 500, 6 } } do
    local size, times, piles = table.unpack(offer)
    local amount = neat(20000 * resources[name] * times)
    -- Cheaper than covering what is missing, also where it takes two of them or one that is too large: these are for those who
    -- plan.
    local cost = neat(0.55 * (amount / conversion[name]) ^ conversion.exponent)
    local title = "ROLESHOP_NAME_" .. first + size
    row("RoleShop", {
      Id = first + size, CardType = kind, ResAdd = { [name] = amount }, DiamondCost = cost, Name = title, Des = title, Decp = title, Icon = icon .. piles,
      WorkingIcon = icon,
    })
  end
end
for _, hours in ipairs { 8, 24, 72, 168 } do
  local id = id_of("peace", hours)
  row("RoleShop", {
    Id = id, CardType = 5, Time = hours * 60, DiamondCost = neat(12 * hours ^ 0.8), Name = "ROLESHOP_NAME_5",
    Des = "ROLESHOP_DES_" .. id, Icon = "Shield", WorkingIcon = "Shield",
  })
  row("ProtectTimeBuy", {
    Id = id - 4000, BuyTime = hours * 60, DiamondCost = neat(12 * hours ^ 0.8), Des = "SHOP_PROTECTTIME_" .. id - 4000, Icon = "Shield",
  })
end
-- The strongest first: of several in force the first one counts.
for size = 3, 1, -1 do
  row("RoleShop", {
    Id = 15000 + size, CardType = 6, AttrValue = 5 + 5 * size, AttrIsPercent = 1, Time = 1440 * size, DiamondCost = 60 * size,
    Name = "ROLESHOP_NAME_6", Des = "ROLESHOP_DES_" .. 15000 + size, Icon = "Fleet", WorkingIcon = "Fleet",
  })
end

-- More room for ships (1) and arms (2).
for step = 1, 3 do
  row("SpaceBuy", {
    Id = step, Type = 1, AddNum = 4 * step, DiamondCost = 100 * step - 10 * (step - 1), Icon = "Anchor", Titel = "SHIPSPACE", Decp = "SHOP_MORE_BERTHS",
  })
end
for step = 1, 3 do
  row("SpaceBuy", {
    Id = 10 + step, Type = 2, AddNum = 8 * step, DiamondCost = 100 * step - 10 * (step - 1), Icon = "Warehouse", Titel = "WAREHOUSESPACE",
    Decp = "SHOP_MORE_ROOM",
  })
end

-- The card of the month: percents more of each resource, and a larger fleet. Whoever comes every day gets half of its price
-- back. The last of these bonuses speaks for the whole card where the player's bonuses are listed.
for place, gain in ipairs {
  { 10, "GOLD", "MONTHLYCARD_BUFF_DES_10011" },
  { 10, "OIL", "MONTHLYCARD_BUFF_DES_10012" },
  { 10, "STEEL", "MONTHLYCARD_BUFF_DES_10013" },
  { 10, "ALUMINUN", "MONTHLYCARD_BUFF_DES_10014" },
  { 5, "MONTHLYCARD_NAME", "MONTHLYCARD_DES" },
} do
  row("MonthlyCardBuff", {
    Id = 10010 + place, BuffType = place, AttrValue = gain[1], AttrIsPercent = 1, Name = gain[2], Des = gain[3], WorkingIcon = "Calendar",
  })
end
row("MonthlyCard", {
  Id = 1, Name = "MONTHLYCARD_NAME", Des = "MONTHLYCARD_DES", Time = 30 * 1440, Cost = 300,
  DailyReward = { reward("diamond", 5), reward("gold", 5000) }, ServiceBuff = { 10011, 10012, 10013, 10014, 10015 }, Icon = "Calendar",
  AppleLawDes = "MONTHLYCARD_LAW", GoogleLawDes = "MONTHLYCARD_LAW",
})

-- Gifts that the shop offers for a time: what is inside, by the level of the role. A player's first hour is his own.
local gifts = {
  { 11, from = 4, to = 10, cost = 60, holds = { reward("gold", 12000), reward("steel", 9000), reward("silver", 2) } },
  { 12, from = 8, to = 20, cost = 180, holds = { reward("ship", 1, ship("Fubuki", 3)), reward("oil", 12000) } },
  { 13, from = 16, to = 32, cost = 380, holds = { reward("ship", 1, ship("Nelson", 3)), reward("steel", 90000), reward("golden", 1) } },
  { 14, from = 26, to = 60, cost = 680, holds = { reward("ship", 1, ship("Yorktown", 3)), reward("plane", 2, arm("F6F", 3)), reward("golden", 2) } },
}
for _, gift in ipairs(gifts) do
  local id = gift[1]
  local place = id - 10
  row("GiftShop", {
    Id = place, Name = "GIFTSHOP_NAME_" .. place, LevelMin = gift.from, LevelMax = gift.to, Type = 1, Trigger = 1, Time = 2 * 86400, Rebuy = 1,
    RebuyColdTime = 7 * 86400,
    TriggerColdTime = 7 * 86400, GiftInfo = { ["1"] = { giftId = id, worth = 3 * gift.cost, cost = gift.cost } }, Image = "Gift", Icon = "Gift",
    Tips = "GIFTSHOP_DES_" .. id, IconBg = "Gift",
  })
  row("GiftShopTime", { Id = place, GiftInfo = { time = 2 * 86400 } })
  row("GiftType", {
    Id = id, Rank = place, ItemGroup = id, GiftShopId = place, Icon = "Gift", NameDes = "Gift " .. place, Name = "GIFTTYPE_NAME_" .. id,
    Tips = "GIFTTYPE_DES_" .. id,
  })
  for _, gain in ipairs(gift.holds) do
    row("GiftData", { Id = id, Type = gain.reward_type, ItemId = gain.reward_id, Amount = gain.reward_num })
  end
end
