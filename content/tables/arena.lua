-- The arena: its sections, 1 the best, what a place in them brings, and the fleets that stand for the captains' places.
use "pace"
use "ships"
use "campaigns"

-- The places of each section, and the points that they bring a minute: the last place of each group with its points.
local sections = {
  { 10, { { 1, 24 }, { 2, 22 }, { 3, 20 }, { 4, 18 }, { 5, 17 }, { 6, 16 }, { 7, 15 }, { 8, 14 }, { 9, 13 }, { 10, 12 } } },
  { 50, { { 10, 11 }, { 25, 10 }, { 50, 9 } } },
  { 100, { { 50, 8 }, { 100, 7 } } },
  { 150, { { 75, 6 }, { 150, 5 } } },
  { 200, { { 100, 4 }, { 200, 3 } } },
  -- Whoever hasn't won yet stands below the last place.
  { 300, { { 300, 2 }, { 100000, 1 } } },
}
for section, each in ipairs(sections) do
  row("RankData", {
    Id = section, Name = "Arena_RankData_0" .. section, Icon = "Section" .. section, Num = each[1], Aiid = section,
    ScoreList = map(each[2], function(group) return { rankNum = group[1], score = group[2] } end),
  })
end

-- From the best step to the worst, each with the place that it needs at least. Each is paid once.
local steps = {
  { 1, 1 }, { 1, 3 }, { 1, 10 }, { 2, 20 }, { 2, 50 }, { 3, 50 }, { 3, 100 }, { 4, 75 }, { 4, 150 }, { 5, 100 }, { 5, 200 }, { 6, 150 }, { 6, 300 },
}
for place, step in ipairs(steps) do
  row("RankReward", {
    Id = id_of("step", table.unpack(step)), RankLevel = step[1], RankNum = step[2],
    Rewards = { reward("diamond", 152 - 11 * (place - 1)), reward("medal", 300 - 22 * (place - 1)), reward("gold", neat(40000 / place ^ 0.8 * pace.reward)) },
  })
end

-- Six seasons with a prize of their own, then they begin again.
local prizes = { "Hood", "Kaga", "Kirov", "Bismarck", "Shokaku", "Shimakaze" }
for season, prize in ipairs(prizes) do
  for place, step in ipairs { { 1, 1 }, { 1, 3 }, { 1, 10 }, { 2, 50 }, { 3, 100 }, { 4, 150 }, { 5, 200 }, { 6, 300 } } do
    row("SeasonReward", {
      Id = season, RankLevel = step[1], RankNum = step[2], Des = "SeasonReward_0" .. place,
      Rewards = {
        place == 1 and reward("ship", 1, ship(prize, 4)) or place < 4 and reward("ship", 1, ship(prize, 3)) or reward("golden", math.max(1, 9 - place)),
        reward("diamond", neat(1500 / place)),
        place < 4 and reward("ornament", 1, 20006) or nil,
      },
    })
  end
end

-- The captains' fleets, from the last place to the first; the server brings them to the power of their place.
local weakest, strongest, fleets = 4000, 160000, 30
local crews = { { 4, 3, 4 }, { 3, 4, 2 }, { 2, 3, 4, 1 } }
for number = 1, fleets do
  local power = weakest * (strongest / weakest) ^ ((number - 0.5) / fleets)
  local role = 1
  while role < role_levels and fleet_power(role) < power do
    role = role + 1
  end
  row("ArenaRobot", {
    Id = number, Name = "ArenaRobot_" .. number,
    ShipList = enemies(crews[number < 9 and 1 or number < 15 and 2 or 3], ship_level(role), nil, power),
  })
end

-- The fleets meet on the open sea, 30 cells apart, in rows of the home map's length.
row("ArenaMap", { Id = 1, MyPoint = 175 + 160 * 350 + 1, EnemyAllPoint = 175 + 190 * 350 + 1, Size = 350, LimitTime = 180, Islands = {} })
