-- The arena: its sections, 1 the best, what a place in them brings, and the fleets that stand in for players.
use "pace"
use "ships"

for section = 1, 6 do
  row("RankData", {
    Id = section, Name = "Arena_RankData_0" .. section, Icon = "Section" .. section, Num = ({ 10, 50, 200, 1000, 5000, 100000 })[section],
    Aiid = section, ScoreList = { 7 - section },
  })
end

-- From the best step to the worst, each with the place that it needs at least.
local steps = { { 1, 1 }, { 1, 3 }, { 1, 10 }, { 2, 10 }, { 2, 50 }, { 3, 50 }, { 3, 200 }, { 4, 1000 }, { 5, 5000 }, { 6, 100000 } }
for place, step in ipairs(steps) do
  row("RankReward", {
    Id = place, RankLevel = step[1], RankNum = step[2],
    Rewards = { reward("diamond", 120 - 11 * (place - 1)), reward("medal", 300 - 28 * (place - 1)), reward("gold", neat(40000 / place ^ 0.8 * pace.reward)) },
  })
end

-- Six seasons with a prize of their own, then they begin again.
local prizes = { "Hood", "Kaga", "Kirov", "Bismarck", "Shokaku", "Shimakaze" }
for season, prize in ipairs(prizes) do
  for place, step in ipairs(steps) do
    if place < 9 then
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
end

local crews = {
  { "Kamikaze", "Tenryu" }, { "Farragut", "Fubuki", "Omaha" }, { "Mahan", "Aoba", "Kongo" }, { "Benson", "Myoko", "Nagato", "Hosho" },
  { "Fletcher", "Takao", "Bismarck", "Yorktown" }, { "Gearing", "Baltimore", "Iowa", "Essex", "Yamato" },
}
for robot, crew in ipairs(crews) do
  row("ArenaRobot", {
    Id = robot, Name = "ArenaRobot_" .. robot, ShipList = map(crew, function(name) return ship(name, math.min(4, 1 + robot // 2)) end),
  })
end
row("ArenaMap", {
  Id = 1, MyPoint = 70 + 20 * 140 + 1, EnemyAllPoint = 70 + 110 * 140 + 1, Size = 140, LimitTime = 240,
  Islands = { { type = 2001, position = 20 - sea + (60 - sea) * 140 + 1, rotation = 0 }, { type = 3001, position = 105 - sea + (60 - sea) * 140 + 1, rotation = 1 } },
})
