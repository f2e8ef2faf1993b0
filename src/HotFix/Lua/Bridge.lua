-- Runs first in each state and binds it to the host.
-- Host functions can't raise Lua errors: they answer FAILED and a text, and the functions here raise it.
local FAILED, collect, find, class, length, walk, step, equal, text, write, loosenGone, patch, base, own = ...
local error, tostring, type = error, tostring, type
local traceback = debug.traceback

local METHOD, VALUE, ACCESSOR = 1, 2, 3
local READ, WRITE = 0, 1
local MOST_KEYS = 1000
local GET_ITEM, SET_ITEM = "[get]", "[set]"

local function checked(first, ...)
  if first == FAILED then
    error((...), 2)
  end
  return first, ...
end

local function safe(host)
  return function(...)
    return checked(host(...))
  end
end

-- Most methods take a fixed number of arguments and answer one result, which is faster without lists of arguments.
local fixed = {}
for count, names in pairs { [0] = "", "a", "a, b", "a, b, c", "a, b, c, d" } do
  local code = [[
    local FAILED, error = ...
    return function(host)
      return function(NAMES)
        local answer, problem = host(NAMES)
        if answer == FAILED then
          error(problem, 2)
        end
        return answer
      end
    end]]
  fixed[count] = load((code:gsub("NAMES", names)), "=bridge")(FAILED, error)
end

-- The metatable of all objects of one class, or of the class itself.
-- takesNames: texts that name no member are keys of its indexer.
local function binding(id, name, callee, takesNames)
  local values, getters, setters = {}, {}, {}
  local getItem, setItem
  local keys = 0

  -- Remembers that a text names no member, so that the host isn't asked each time; scripts may use texts without end.
  local function remember(accessors, key, accessor)
    if keys < MOST_KEYS then
      keys = keys + 1
      accessors[key] = accessor
    end
  end

  local function fail(key)
    error(name .. " has no member '" .. tostring(key) .. "'", 3)
  end

  local function index(object, key)
    local value = values[key]
    if value ~= nil then
      return value
    end
    local get = getters[key]
    if not get and type(key) == "string" then
      local kind, found, arguments = find(id, key, READ)
      if kind == METHOD then
        found = (fixed[arguments] or safe)(found)
      end
      if kind == METHOD or kind == VALUE then
        values[key] = found
        return found
      elseif kind == ACCESSOR then
        getters[key] = found
        get = found
      elseif kind == FAILED then
        error(found, 2)
      elseif not takesNames then
        fail(key)
      end
    end
    if not get then
      if getItem == nil then
        local _, found = find(id, GET_ITEM, READ)
        getItem = found or false
      end
      get = getItem
      if not get then
        fail(key)
      end
      if type(key) == "string" then
        remember(getters, key, get)
      end
    end
    local answer, problem = get(object, key)
    if answer == FAILED then
      error(problem, 2)
    end
    return answer
  end

  local function newindex(object, key, value)
    local set = setters[key]
    if set == nil and type(key) == "string" then
      local kind, found = find(id, key, WRITE)
      if kind == ACCESSOR then
        setters[key] = found
        set = found
      elseif kind == FAILED then
        error(found, 2)
      elseif not takesNames then
        fail(key)
      else
        remember(setters, key, false)
      end
    end
    local answer, problem
    if set then
      answer, problem = set(object, value)
    else
      if setItem == nil then
        local _, found = find(id, SET_ITEM, READ)
        setItem = found or false
      end
      if not setItem then
        fail(key)
      end
      answer, problem = setItem(object, key, value)
    end
    if answer == FAILED then
      error(name .. "." .. tostring(key) .. ": " .. problem, 2)
    end
  end

  return {
    __index = index,
    __newindex = newindex,
    __call = callee and function(object, ...)
      return index(object, callee)(object, ...)
    end,
    __len = safe(length),
    __pairs = function(object)
      return safe(step), checked(walk(object))
    end,
    __eq = safe(equal),
    __tostring = safe(text),
    __gc = collect,
    __name = name,
    __metatable = false,
  }
end

for _, name in ipairs { "load", "loadfile", "dofile", "require", "package", "io", "debug" } do
  _G[name] = nil
end
string.dump = nil
os = { clock = os.clock, date = os.date, difftime = os.difftime, time = os.time }

function print(...)
  local parts = table.pack(...)
  for i = 1, parts.n do
    parts[i] = tostring(parts[i])
  end
  write(table.concat(parts, "\t"))
end

-- game.Ship is the class of that name; game["Saltmere.Game.Ship"] names it in full.
game = setmetatable({}, {
  __index = function(classes, name)
    local found = checked(class(name))
    if found ~= nil then
      rawset(classes, name, found)
    end
    return found
  end,
})

-- Runs once in each round of Lua's collector.
local setmetatable = setmetatable
local function watch()
  setmetatable({}, {
    __gc = function()
      loosenGone()
      watch()
    end,
  })
end
watch()

if patch then
  hotfix = { patch = safe(patch), base = safe(base), own = safe(own) }
end

return function(problem)
  return traceback(tostring(problem), 2)
end, binding, function(object, key)
  return object[key]
end, function(object, key, value)
  object[key] = value
end
