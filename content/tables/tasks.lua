-- What the game asks players to do, beside fighting: achievements, tasks of the day and the week, the pass, and gifts for
-- coming back.
use "pace"
use "buildings"
use "improvements"
use "arms"

-- What the server counts, by the numbers of ACHIEVEMENT_SUBTYPE. The two parameters say of what: the building, the kind and
-- quality of a ship, the stage.
counters = {
  stage = 20, -- a campaign stage that is cleared
  role = 30, -- the role's level
  level = 40, -- the highest level of a building
  research = 70, -- levels researched in a tree
  ships = 90, -- ships taken from the docks, of a kind and at least a quality
  fleet = 91, -- ships of a kind in the harbour, 0 for all
  arms = 100, -- arms taken from the factory: 1 equipment, 2 guns, 3 planes
  raids = 120, -- raids won
  recruit = 140, -- sailors and captains found
  count = 210, -- buildings of a type
  campaigns = 520, -- campaign fights won
  improve = 600, -- levels given to 9 ships, 2 guns, 3 planes or 1 equipment
  duels = 602, -- arena fights won
}

-- Where a task leads when the player asks for the way. A window opens only for the tasks that it knows, so the others lead
-- back to the port or out to sea. The last way is to the upgrade of the building that a task names. Behind a window stands what an
-- arrow points at there.
local function factory(kind)
  return "Data/UIFactory" .. kind .. "Panel(Clone)/Slots/One/Show/IdleBuilding/BtnBuilding"
end
local ways = {
  { 1, "MainScene", "" }, { 2, "MainScene", "UIFactory", factory("Ship") }, { 3, "MainScene", "UICommandPostRecruit", "Offices/Lower/BtnSingle" }, { 4, "MainScene", "UIWarehouse" },
  { 5, "MainScene", "UIDock" }, { 6, "ResIslandScene", "" }, { 7, "MainScene", "UICreateBuilding" },
  { 8, "MainScene", "UICommandPost" }, { 9, "ResIslandScene", "UIPVEIslandInfo", "Box/Attack/Button" }, { 10, "MainScene", "UITechnologyCenter" },
  { 11, "MainScene", "UIFactory", factory("Arms") },
}
for _, way in ipairs(ways) do
  row("AchievementGuidance", { Id = way[1], TargetScene = way[2], TargetWindow = way[3], TargetControl = way[4] or "" })
end
local guides = {
  role = 6, level = 8, stage = 6, research = 10, ships = 2, arms = 11, improve = 4, recruit = 3, collect = 1, wins = 6, fleet = 2, count = 7,
  raids = 6, campaigns = 6, duels = 1, repair = 5, diamonds = 1,
}

local icons = {
  role = "Exp", level = "Upgrade", stage = "Flag", research = "Technology", ships = "Ship", arms = "Gun", improve = "Star", recruit = "Recruit",
  collect = "Gold", wins = "Attack", fleet = "Fleet", count = "Build", repair = "Repair", raid = "Torpedo", oil = "Oil",
  island = "Island", raids = "Torpedo", campaigns = "Attack", duels = "Trophy", diamonds = "Diamond",
}

-- The place of a building in the texts of tasks.
local text_places = {
  [10012] = 1, [10001] = 2, [10003] = 3, [10015] = 4, [10006] = 5, [10008] = 6, [10004] = 7, [10010] = 8, [10002] = 9, [10018] = 10,
  [10014] = 11, [10013] = 12, [10016] = 13, [10020] = 14, [10021] = 15,
}

local titles = {
  role = "30_1", recruit = "140_1", raids = "190_2", campaigns = "190_1", duels = "190_3", fleet = "200_1",
}
local function title(counter, one, two, goal)
  local place = one
  if counter == "level" or counter == "count" then
    place = text_places[one]
  elseif counter == "stage" and one % 100 == 1 then
    return "ACHIEVEMENT_FIRST_STAGE"
  elseif counter == "stage" then
    place = one // 100 % 100
  elseif counter == "ships" then
    place = (one - 1) * 4 + math.max(two, 1)
  elseif counter == "improve" then
    place = ({ [9] = 1, [2] = 2, [3] = 3, [1] = 4 })[one]
  end
  local kind = counter == "stage" and 50 or counter == "improve" and 110 or counters[counter]
  local alone = goal == 1 and (counter == "ships" or counter == "research" or counter == "raids" or counter == "improve")
  return "ACHIEVEMENT_" .. (titles[counter] or kind .. "_" .. place) .. (alone and "_ONE" or "")
end

local made, titles_made = {}, {}

-- level: of the port that usually gets there; it sets the reward.
local function achievement(level, counter, one, two, goal, recommend)
  -- What the main line asks for shall not stand in the list a second time.
  local aim = title(counter, one, two, goal) .. goal
  if titles_made[aim] then
    return
  end
  titles_made[aim] = true
  local gains = spoils(level, recommend and 0.35 or 0.25, "gold", "steel")
  gains[#gains + 1] = reward("diamond", recommend and 20 or 10)
  gains[#gains + 1] = recommend and reward("exp", 20 + 12 * level ^ 1.2) or nil
  local id = id_of(recommend and "main" or "chain", counter, one, two, goal)
  -- Later stages aren't open from the start; the map shows how far the player is.
  local way = counter == "stage" and one % 100 == 1 and 9 or counter == "improve" and one == 9 and 5 or guides[counter]
  made[id] = true
  row("Achievement", {
    Id = id, Sub_type = counters[counter], Param1 = one, Param2 = two, Num = goal,
    Rewards = gains,
    Recommend = recommend or 0, Show_Achievement_ui = 1, Guideid = way, Title = title(counter, one, two, goal), DES = title(counter, one, two, goal),
    Icon = icons[counter],
  })
end

-- The main line: one at a time, from the first minute on.
local line = {
  { 1, "level", 10012, 0, 2 }, { 1, "stage", 10101, 0, 1 }, { 1, "count", 10003, 0, 1 }, { 1, "ships", 4, 0, 1 }, { 2, "level", 10001, 0, 2 },
  { 2, "count", 10015, 0, 1 }, { 2, "arms", 2, 0, 2 }, { 2, "level", 10012, 0, 3 }, { 2, "ships", 3, 0, 1 }, { 3, "research", 6, 0, 1 },
  { 3, "stage", 10106, 0, 1 }, { 3, "count", 10010, 0, 1 }, { 3, "recruit", 0, 0, 3 }, { 3, "level", 10012, 0, 4 }, { 4, "improve", 2, 0, 1 },
  { 4, "count", 10016, 0, 1 }, { 4, "fleet", 0, 0, 6 }, { 5, "stage", 10206, 0, 1 }, { 5, "level", 10012, 0, 5 }, { 5, "count", 10002, 0, 1 },
  { 5, "raids", 0, 0, 1 }, { 6, "research", 5, 0, 5 }, { 6, "improve", 9, 0, 3 }, { 7, "level", 10001, 0, 7 }, { 7, "ships", 2, 0, 1 },
  { 8, "stage", 10306, 0, 1 }, { 8, "level", 10012, 0, 8 }, { 9, "duels", 0, 0, 3 }, { 10, "ships", 1, 0, 1 }, { 11, "stage", 10406, 0, 1 },
  { 12, "level", 10012, 0, 12 }, { 12, "stage", 10506, 0, 1 }, { 14, "research", 3, 0, 20 }, { 15, "stage", 10606, 0, 1 },
  { 16, "level", 10012, 0, 16 },
}
for place, step in ipairs(line) do
  local level, counter, one, two, goal = table.unpack(step)
  achievement(level, counter, one, two, goal, place)
end

-- The others come in chains, one for each thing that is counted. Players see the first that they haven't reached, by the order of
-- the Ids: one that is added later comes last in its chain.
local others = {}
local function later(level, ...)
  others[#others + 1] = { level = level, place = #others, ... }
end
for _, building in ipairs { 10012, 10001, 10003, 10015, 10006, 10008, 10004, 10010, 10002, 10018, 10014, 10013 } do
  for _, level in ipairs { 5, 10, 15, 20, 25, 30 } do
    later(level, "level", building, 0, level)
  end
end
for _, role in ipairs { 10, 20, 30, 40, 50, 60 } do
  later(role // 2, "role", 0, 0, role)
end
for island = 1, 10 do
  later(2 * island, "stage", 10006 + island * 100, 0, 1)
end
-- The port's level at which docks begin to build carriers, battleships, cruisers and destroyers.
local first_ships = { 10, 7, 2, 1 }
for kind = 1, 4 do
  for quality = 1, 4 do
    for _, goal in ipairs { 1, 5, 20 } do
      later(first_ships[kind] + 3 * (quality - 1) + goal // 3, "ships", kind, quality, goal)
    end
  end
end
for _, goal in ipairs { 10, 50, 200 } do
  for kind = 1, 3 do
    later(3 + goal // 10, "arms", kind, 0, goal)
  end
  for _, fights in ipairs { "campaigns", "raids", "duels" } do
    later(3 + goal // 10, fights, 0, 0, goal)
  end
end
for _, kind in ipairs { 9, 2, 3, 1 } do
  for _, goal in ipairs { 5, 25, 100 } do
    later(4 + goal // 6, "improve", kind, 0, goal)
  end
end
for _, goal in ipairs { 10, 50, 200 } do
  later(3 + goal // 12, "recruit", 0, 0, goal)
end
table.sort(others, function(one, other)
  return one.level < other.level or one.level == other.level and one.place < other.place
end)
for _, aim in ipairs(others) do
  achievement(aim.level, table.unpack(aim))
end

-- Chapters of the first days: some achievements together, and something for all of them.
local function chapter_goals(chapter)
  local ids = {}
  for id = 1000 + chapter * 5 - 4, 1000 + chapter * 5 do
    ids[#ids + 1] = made[id] and id or nil
  end
  return ids
end
for chapter = 1, 4 do
  row("ChapterGuide", {
    Id = chapter, ChapterName = "ChapterGuide_Name_" .. chapter, ChapterDesc = "ChapterGuide_Des_" .. chapter,
    AchievementId = chapter_goals(chapter),
    ChapterRewards = { reward("diamond", 50 * chapter), reward("silver", chapter) },
  })
end

-- What the tasks of the day count.
local counted = {
  wins = 606, ships = 510, arms = 511, collect = 500, level = 604, improve = 600, recruit = 601, research = 603, repair = 522, raid = 521,
  duels = 610, oil = 608, stage = 607, island = 605, campaigns = 520,
}

-- Fifteen of these are offered each day, first of all those that weren't there the day before. open: the window behind the button, as UIDailyMissionWindow numbers them.
local daily = {
  { 1, "wins", 3, open = 9 }, { 2, "ships", 2, open = 8 }, { 3, "arms", 3, open = 7 }, { 4, "collect", 10, open = 1 }, { 5, "level", 1, open = 1 },
  { 6, "improve", 2, open = 6 }, { 7, "recruit", 1, open = 3 }, { 8, "research", 1, open = 1 }, { 9, "repair", 2, open = 5 },
  { 10, "raid", 1, open = 9, role = 10 },
  { 11, "duels", 2, open = 1, role = 12 }, { 12, "oil", 1, open = 1 }, { 13, "stage", 1, open = 9 }, { 14, "island", 1, open = 9, role = 14 },
  { 15, "wins", 8, open = 9, role = 8 },
  { 16, "arms", 8, open = 7, role = 8 }, { 17, "ships", 5, open = 8, role = 8 },
  { 18, "campaigns", 5, open = 9, role = 4 }, { 19, "improve", 5, open = 6, role = 5 }, { 20, "collect", 25, open = 1, role = 4 },
  { 21, "level", 3, open = 1, role = 4 },
  { 22, "recruit", 3, open = 3, role = 8 }, { 23, "repair", 5, open = 5, role = 6 }, { 24, "oil", 3, open = 1, role = 4 },
  { 25, "stage", 3, open = 9, role = 4 }, { 26, "research", 2, open = 1, role = 8 },
}
for _, task in ipairs(daily) do
  -- Worth the same on every level.
  local extra = task[1] % 2 == 0 and reward("diamond", 5) or reward("medal", 5)
  row("DailyTask", {
    Id = task[1], NeedRoleLevel = task.role or 1, Name = "DAILYTASK_NAME_" .. task[1], Des = "DAILYTASK_DES_" .. task[1],
    TypeIcon = icons[task[2]], Type = counted[task[2]], Value = task[3], OpenType = task.open,
  })
  for _, gain in ipairs { reward("exp", 40 + 10 * (task.role or 1)), extra } do
    row("DailyTaskReward", { Id = task[1], RewardType = gain.reward_type, RewardNum = gain.reward_num })
  end
end

-- Two months of signing in, in turn; the seventh days are the good ones. All of it is worth the same on every level.
local weeks = {
  { { "diamond", 10 }, { "government_time", 1800 }, { "medal", 10 }, { "diamond", 15 }, { "military_time", 1800 }, { "silver", 1 }, { "ticket", 80 } },
  { { "medal", 10 }, { "military_time", 1800 }, { "diamond", 10 }, { "government_time", 1800 }, { "silver", 1 }, { "diamond", 15 }, { "ticket", 80 } },
}
for group, week in ipairs(weeks) do
  for day = 1, 30 do
    local kind, amount = table.unpack(week[(day - 1) % 7 + 1])
    local gain = day == 30 and reward("golden", 2) or reward(kind, kind == "silver" and 1 or amount * (1 + (day - 1) // 7))
    row("DailyCheckIn", {
      Id = group * 100 + day, Group = group, Day = day, Reward = { gain }, DailyFx = (day % 7 == 0 or day == 30) and "Fx_jiangli_icon" or "null",
    })
  end
end
local gifts = {
  { 3, "government_time", 600, "GOVERNMENT_TITLE" }, { 10, "diamond", 10, "GEM" }, { 25, "military_time", 1800, "MILITARY_TITLE" },
  { 60, "ticket", 15, "COIN" },
}
for step, gift in ipairs(gifts) do
  local minutes, kind, amount, name = table.unpack(gift)
  row("OnlineReward", { Id = step, Note = name, Day = minutes * 60, Reward = { reward(kind, amount) }, DailyFx = "null" })
end

-- Active tasks bring points, and points open boxes. One group for each level of the command post; "from" is the one at which a
-- port can do it.
local active = {
  { 500, "collect", 1, 0, 10, points = 10 }, { 510, "ships", 0, 0, 2, points = 20 }, { 511, "arms", 0, 0, 3, points = 20 },
  { 520, "stage", 0, 0, 3, points = 20 }, { 521, "wins", 0, 0, 1, points = 15, from = 4 }, { 600, "improve", 0, 0, 2, points = 15, way = 4 },
  { 601, "recruit", 0, 0, 1, points = 10 },
  { 522, "repair", 0, 0, 2, points = 10 }, { 530, "diamonds", 0, 0, 20, points = 10 },
}
local single = { [500] = true, [510] = true, [511] = true, [520] = true, [521] = true, [522] = true, [600] = true, [601] = true }
local function wanted(text, kind, goal)
  return "ACTIVETASK_" .. text .. "_" .. kind .. (goal == 1 and single[kind] and "_ONE" or "")
end

for level = 1, levels do
  local function box(score, ...)
    return { score = score, reward = { ... } }
  end
  local chest = math.min(10, 1 + (level - 1) // 3)
  row("ActiveTaskGroup", {
    Id = level, DayReward1 = box(20, reward("chest", 1, chest)), DayReward2 = box(40, reward("chest", 1, chest)),
    DayReward3 = box(60, reward("chest", 1, 10 + chest)),
    DayReward4 = box(80, reward("chest", 1, 10 + chest)), DayReward5 = box(100, reward("chest", 1, 20 + chest)),
    WeekReward1 = box(300, reward("chest", 2, 20 + chest)), WeekReward2 = box(600, reward("chest", 4, 20 + chest)),
  })
  for _, task in ipairs(active) do
    local kind, counter, one, two, goal = table.unpack(task)
    if level >= (task.from or 1) then
      row("ActiveTask", {
        Id = kind * 100 + level, HeadquarterLv = level, Sub_type = kind, Param1 = one, Param2 = two, Num = goal,
        Rewards = { reward("score", task.points) },
        Guideid = task.way or guides[counter], Icon = icons[counter], Title = "ACTIVETASK_NAME_" .. kind, Desc = wanted("GOAL", kind, goal),
      })
    end
  end
end

-- The pass: chains of tasks for stars, and a reward for each level. A step uses up what it counted, so a day asks for all three
-- together. A season has time for all levels, but not for many idle days.
local asked = {
  [500] = { { 1, 1, 2 }, { 5, 8, 10 } }, [510] = { { 1, 2, 3 }, { 10, 15, 20 } }, [511] = { { 1, 2, 3 }, { 10, 15, 20 } },
  [520] = { { 1, 1, 1 }, { 3, 5, 7 } }, [521] = { { 1 }, { 1, 2, 3 } }, [522] = { { 1, 1, 1 }, { 3, 5, 7 } },
  [530] = { { 10, 10, 20 }, { 50, 50, 100 } }, [600] = { { 1, 1, 2 }, { 3, 5, 8 } }, [601] = { { 1 }, { 1, 2, 3 } },
}
for _, chain in ipairs(active) do
  local kind, counter, one, two = table.unpack(chain)
  local number = id_of("pass", kind)
  for period, name in ipairs { "activeDayTasks", "activeWeekTasks" } do
    local steps = {}
    local goals = asked[kind][period]
    for step, goal in ipairs(goals) do
      steps[step] = period * 1000 + number * 10 + step
      row(name, {
        Id = steps[step], Sub_type = kind, Param1 = one, Param2 = two, Num = goal, Reward = (#goals == 1 and 6 or step) * period,
        Guideid = chain.way or guides[counter], Desc = wanted("DES", kind, goal),
      })
    end
    row("activeTaskList", {
      Id = period * 100 + number, TaskType = period, HeadquarterLvMix = chain.from or 1, HeadquarterLvMax = levels, Task = steps,
      Icon = icons[counter], Title = "ACTIVETASK_NAME_" .. kind,
    })
  end
end
-- What the pass makes better while it runs; the rows have the Ids of their buffs.
local gains = { { "gold", 10006, "Gold" }, { "steel", 10008, "Steel" }, { "fleet", 10001, "Fleet" } }
local function gain_of(number, tier)
  local name, building = table.unpack(gains[number])
  return buff("building", { building }, name, 5 * tier, 90 + tier)
end
for number, gain in ipairs(gains) do
  for tier = 1, 3 do
    local raised = gain_of(number, tier)
    row("battlePassBuff", { Id = raised.id, Name = "BPBUFF_ICON_0" .. number, Icon = gain[3], Buff = { { buff = raised } } })
  end
end

-- What keeps its worth while the port grows: time, tickets, medals, diamonds, recruits and arms. Higher tiers give more of it.
local free_gifts = { { "government_time", 1800 }, { "ticket", 100 }, { "medal", 15 }, { "ticket", 100 }, { "silver", 1 } }
local paid_gifts = {
  { { "military_time", 3600 }, { "medal", 20 } }, { { "government_time", 3600 }, { "diamond", 20 } }, { { "medal", 40 }, { "silver", 1 } },
  { { "diamond", 30 }, { "military_time", 3600 } },
}
local finds = { { "gun", "127/50" }, { "equip", "search radar" }, { "plane", "SBD" }, { "gun", "533 x4" }, { "equip", "belt armour" }, { "plane", "TBF" } }
for season = 1, 3 do
  for tier = 1, 3 do
    local function gift(kind, amount)
      return reward(kind, (kind == "ticket" or amount < 5) and amount or amount * (1 + tier) / 2)
    end
    for level = 1, 30 do
      local free, paid = { gift(table.unpack(free_gifts[(level - 1) % 5 + 1])) }, {}
      if level % 5 == 0 then
        local kind, name = table.unpack(finds[(level // 5 + season - 2) % 6 + 1])
        paid = { reward(kind, 1, arm(name, tier + 1)), gift("golden", 1) }
      else
        for place, gain in ipairs(paid_gifts[level % 5]) do
          paid[place] = gift(table.unpack(gain))
        end
      end
      row("battlePassRewardList", {
        Id = (season * 10 + tier) * 1000 + level, SeasonId = season, BpLevel = tier, Level = level, Star = 10 + 2 * level, NormalReward = free,
        HighReward = paid,
      })
    end
    row("battlePassType", {
      Id = season * 10 + tier, SeasonId = season, BpLevel = tier, LevelLimitMix = ({ 1, 21, 41 })[tier], LevelLimitMax = ({ 20, 40, 60 })[tier],
      -- The window that sells it asks for so many.
      Cost = 2001, BuffReward = map(gains, function(_, number) return gain_of(number, tier).id end),
    })
  end
  row("battlePassTimeSet", { Id = season, Time = 30 * 86400 })
end

-- Activities. Their goals count what the achievements count, but only while the activity runs; the server tells them apart by
-- numbers that lie so much higher.
local apart = 30000
local function goal(kind, one, number, rewards, words, icon, way)
  local id = id_of("goal", words, number)
  row("Achievement", {
    Id = id, Sub_type = apart + kind, Param1 = one, Num = number, Rewards = rewards, Title = words, DES = words, Icon = icon, Guideid = way,
  })
  return id
end

-- The present for the first purchase; the shop's tables have it, too, for the window that shows what is inside.
local present = { reward("diamond", 100), reward("golden", 1), reward("gun", 1, arm("127/50", 3)), reward("government_time", 7200) }
row("GiftShop", { Id = 21, Name = "GIFTSHOP_NAME_FIRST", LevelMin = 1, LevelMax = role_levels, Type = 6, Image = "Gift", Icon = "Gift", IconBg = "Gift" })
row("GiftType", { Id = 21, ItemGroup = 21, GiftShopId = 21, Icon = "Gift", NameDes = "Gift 21", Name = "GIFTSHOP_NAME_FIRST", Tips = "ACTIVITY_FIRST_WORDS" })
for _, gain in ipairs(present) do
  row("GiftData", { Id = 21, Type = gain.reward_type, ItemId = gain.reward_id, Amount = gain.reward_num })
end

local funds = {}
for place, step in ipairs { { 5, 60 }, { 7, 60 }, { 9, 80 }, { 11, 80 }, { 13, 100 }, { 15, 120 }, { 18, 150 }, { 21, 200 }, { 25, 250 }, { 30, 400 } } do
  funds[place] = goal(40, 10012, step[1], { reward("diamond", step[2]) }, "ACTIVITY_GOAL_POST", "Upgrade")
end

local function activity(id, page, sort, goals, more)
  local columns = { Id = id, Name = "ActivityMenu_" .. id, ListSort = sort, FunctionEvent = page, AchievementList = goals, IconBg = "", AtlasBg = "" }
  for name, value in pairs(more or {}) do
    columns[name] = value
  end
  row("ActivityMenu", columns)
end
activity(1, "FirstPay", 2, { goal(609, 0, 1, present, "ACTIVITY_GOAL_BUY", "Diamond") })
activity(2, "Sign", 3, {})
activity(3, "OnlineReward", 4, {})
activity(4, "Growth", 5, funds, { Cost = 500 })

-- One of these each week: six days to do it, and a seventh to collect.
local turns = {
  { 606, 0, "ACTIVITY_GOAL_FIGHTS", "Attack", 6, { 3, 8, 14, 20, 26 } }, { 510, 0, "ACTIVETASK_GOAL_510", "Ship", 2, { 2, 6, 12, 18, 24 } },
  { 500, 1, "ACTIVETASK_GOAL_500", "Gold", 1, { 8, 16, 28, 40, 55 } }, { 511, 0, "ACTIVETASK_GOAL_511", "Gun", 11, { 3, 8, 16, 24, 32 } },
}
for turn, aims in ipairs(turns) do
  local kind, one, words, icon, way, numbers = table.unpack(aims)
  local goals = {}
  for step, number in ipairs(numbers) do
    local rewards = { reward("ticket", 20 + 20 * step), reward("medal", 5 * step), step == 5 and reward("golden", 1) or reward("diamond", 5 * step) }
    goals[step] = goal(kind, one, number, rewards, words, icon, way)
  end
  activity(id_of("activity", words), "Goals", 1, goals, { StartTime = (turn - 1) * 7 * 86400, Time = 6 * 86400, GetRewardTime = 86400 })
end
