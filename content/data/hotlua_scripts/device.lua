-- What the game asks about the machine at its first start. The answers are texts.
local LEAST_CORES = 4
-- So many draw fast enough without a graphics card.
local ENOUGH_CORES = 8
local SLOW_GRAPHICS = { "llvmpipe", "softpipe", "swrast", "software" }

-- "1" when the screen's edge cuts into the picture: the safe area, "x,y,width,height", begins further in.
function IsNotchEx()
  local x, y = tostring(game.Device.Describe("safeArea")):match("^([%d.]+),([%d.]+)")
  return x and (tonumber(x) > 1 or tonumber(y) > 1) and "1" or "0"
end

-- "0" chooses high quality.
function IsLowQualityDeviceEx()
  local cores = game.Device.Describe("processorCount")
  if cores < LEAST_CORES then
    return "1"
  elseif cores >= ENOUGH_CORES then
    return "0"
  end
  local graphics = tostring(game.Device.Describe("graphicsDeviceName")):lower()
  for _, slow in ipairs(SLOW_GRAPHICS) do
    if graphics:find(slow, 1, true) then
      return "1"
    end
  end
  return "0"
end
