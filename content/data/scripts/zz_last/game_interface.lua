-- Runs last. These are the functions that the game calls.

function cb_on_recv_msg(method, opcode, count, text, bytes)
  messages.receive(method, opcode, text, bytes)
end

function cb_jsonstring_decompress(count, bytes)
  return game.MessageBodies.UnpackText(bytes)
end

function cb_protobuf2json(opcode, count, bytes)
  return game.XProto.ToJson(opcode, bytes)
end

function cb_bin2table(opcode, count, bytes)
  return game.MessageBodies.TableToJson(bytes)
end

function reload_lua()
  game.LuaMgr.Instance:reload_scripts()
end

-- Commands of the developer console that these scripts handle.
local commands = {
  luamemory = function()
    game.LuaHelper.LogDebug("[lua] {0} KB in use", math.ceil(collectgarbage("count")))
  end,
  luatrace = function(arguments)
    messages.trace = arguments[0] ~= "0"
    game.LuaHelper.LogDebug("[lua] trace of messages: {0}", messages.trace)
  end,
}

for name in pairs(commands) do
  game.LuaHelper.RegistertClientCmdToLua(name)
end

local HANDLED, UNKNOWN = 123, 1

function cb_on_ProcessClientCmd(name, arguments)
  local command = commands[name]
  if not command then
    return UNKNOWN
  end
  command(arguments)
  return HANDLED
end
