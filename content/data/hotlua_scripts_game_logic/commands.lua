-- Commands of the developer console that the hot-fix scripts handle.
local commands = {
  hotmemory = function()
    game.DebugHelp.LogApp("hot-fix scripts: {0} KB in use", math.ceil(collectgarbage("count")))
  end,
  hottimers = function()
    for name, timer in pairs(timers.list) do
      game.DebugHelp.LogApp("timer {0} every {1} s", name, timer.seconds)
    end
  end,
}

for name in pairs(commands) do
  game.Custom_GMCmd.RegisterHotLuaGMCmd(name)
end

function hotlua_ProcessGMCmd(name, arguments)
  local command = commands[name]
  if command then
    command(arguments)
  end
end
