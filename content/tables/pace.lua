-- The pace of the game. These numbers come first when it feels too slow, too fast, too hard or too easy.
pace = {
  cost = 1, -- prices of buildings, ships, arms and research
  time = 1, -- how long building, production, research and repairs take
  reward = 1, -- what fights, tasks and gifts give
  experience = 1, -- what a role level asks for
  enemy = 1, -- strength of the enemies in the campaigns
}

-- Cells of sea on each side of an island's square: there lie ships and mines, and neighbours don't grow together.
sea = 4

-- The command post has so many levels, and no building has more. The player's role has two for each of them.
levels = 30
role_levels = 2 * levels

-- The gold that a port of this level earns in an hour, with all the mines that it may have.
function income(level)
  return 2400 * 1.17 ^ (level - 1)
end

-- What the other resources earn for each piece of gold.
resources = { gold = 1, steel = 0.7, oil = 0.34, aluminum = 0.28 }

-- Hours of income that the step to a level of the command post costs; other prices are parts of it. Beginners win more than
-- they earn, so the first levels cost something on top.
function effort(level)
  return 0.25 + 0.1 * level ^ 1.95 + 0.5 * level * 0.6 ^ level
end

-- Seconds that this step takes.
function patience(level)
  return 3 * level ^ 3.1 * pace.time
end

-- So many hours of a level's income as a price. The parts say how much of it each resource bears.
function price(level, hours, parts)
  local amounts = {}
  for name, part in pairs(parts) do
    amounts[name] = neat(income(level) * hours * part * resources[name] * pace.cost)
  end
  return amounts
end

-- Each level of a ship or an arm is so much stronger than the one before, and each quality than the plain one.
function growth(level)
  return 1.13 ^ (level - 1)
end

qualities = { 1, 1.15, 1.33, 1.55 }

-- The kinds of rewards by the names that the scripts use.
reward_types = {
  gold = 1, steel = 2, oil = 3, aluminum = 4, diamond = 5, exp = 6, medal = 7, ship = 8, plane = 9, gun = 10,
  equip = 11, captain = 12, sailor = 13, prize = 14, guild_coin = 15,
  guild_point = 16, skin = 17, military_time = 18, government_time = 19, chest = 21,
  silver = 23, golden = 24, score = 27, ticket = 30, ornament = 32, gift = 33,
}

-- One reward: reward("gold", 500), or reward("ship", 1, 4011).
function reward(kind, amount, id)
  return { reward_type = reward_types[kind], reward_id = id or 0, reward_num = round(amount) }
end

-- So many hours of a level's income as rewards.
function spoils(level, hours, ...)
  return map({ ... }, function(name)
    return reward(name, neat(income(level) * hours * resources[name] * pace.reward))
  end)
end
