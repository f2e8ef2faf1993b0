-- What the scripts beside the tables can call. They describe the game in a few numbers and compute its rows from them.

local rows, tables, counts, found, used = {}, {}, {}, {}, {}

-- Runs another script first, unless it ran already.
function use(name)
  if not used[name] then
    used[name] = true
    run(name .. ".lua")
  end
end

-- Adds a row. Columns that it doesn't name are 0, empty, [] or {}; Seq counts by itself.
function row(name, cells)
  if not rows[name] then
    rows[name], counts[name], found[name] = {}, {}, {}
    tables[#tables + 1] = name
  end
  local count = counts[name][cells.Id] or 0
  counts[name][cells.Id] = count + 1
  cells.Seq = cells.Seq or count
  found[name][cells.Id] = found[name][cells.Id] or cells
  local _, place = pcall(error, "", 3)
  table.insert(rows[name], { place = place, cells = cells })
  return cells
end

-- A row that was added before; the first of its Id.
function get(name, id)
  return found[name] and found[name][id] or error("there is no " .. name .. " " .. tostring(id), 2)
end

-- The Id by which players' files know something. "ids.txt" has it, so it doesn't matter where in a list something stands.
function id_of(kind, ...)
  return find_id(kind, table.concat({ ... }, " "))
end

-- A number that people like to read: so many digits that count, two if it isn't said, and the last one 0 or 5.
function neat(value, digits)
  if value < 20 then
    return math.floor(value + 0.5)
  end
  local step = 10 ^ math.max(0, math.floor(math.log(value, 10) + 1e-9) + 1 - (digits or 2))
  if value / step > 2 * 10 ^ ((digits or 2) - 1) then
    step = step * 5
  end
  return math.floor(value / step + 0.5) * step // 1 | 0
end

function round(value, digits)
  local scale = 10 ^ (digits or 0)
  local rounded = math.floor(value * scale + 0.5) / scale
  return digits and rounded or rounded // 1 | 0
end

function map(list, change)
  local changed = {}
  for i, value in ipairs(list) do
    changed[i] = change(value, i)
  end
  return changed
end

-- A copy with the entries of another table in it.
function with(original, changes)
  local copy = {}
  for key, value in pairs(original) do
    copy[key] = value
  end
  for key, value in pairs(changes) do
    copy[key] = value
  end
  return copy
end

local escapes = { ['"'] = '\\"', ["\\"] = "\\\\", ["\n"] = "\\n" }

local function json(value)
  local kind = type(value)
  if kind == "string" then
    return '"' .. value:gsub('["\\\n]', escapes) .. '"'
  elseif kind == "number" then
    return value == value // 1 and string.format("%d", value) or string.format("%.7g", value)
  elseif kind ~= "table" then
    return tostring(value)
  elseif #value > 0 or next(value) == nil then
    return "[" .. table.concat(map(value, json), ",") .. "]"
  end
  local keys = {}
  for key in pairs(value) do
    keys[#keys + 1] = key
  end
  table.sort(keys)
  return "{" .. table.concat(map(keys, function(key)
    return '"' .. key .. '":' .. json(value[key])
  end), ",") .. "}"
end

-- Everything in the order in which it was written: a name, then its rows.
function finish()
  return json(map(tables, function(name)
    return { name = name, rows = rows[name] }
  end))
end
