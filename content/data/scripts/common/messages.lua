-- Script messages from the game server, by their opcode.
local JSON, BINARY, SCHEMA, PACKED_JSON, _, SCHEMA_TO_JSON, TABLE = 0, 1, 2, 3, 4, 5, 6

messages = messages or { handlers = {}, trace = false }

-- Calls handler(json, bytes) for each message of the opcode; json is nil when the body is binary.
function messages.on(opcode, name, handler)
  game.LuaHelper.RegisterOpCode(opcode, name)
  game.LuaHelper.RegisterLuaOpCodeHandleByLua(opcode)
  messages.handlers[opcode] = handler
end

-- The JSON text of a body.
function messages.text(method, opcode, text, bytes)
  if method == JSON then
    return text
  elseif method == PACKED_JSON then
    return game.MessageBodies.UnpackText(bytes)
  elseif method == SCHEMA or method == SCHEMA_TO_JSON then
    return game.XProto.ToJson(opcode, bytes)
  elseif method == TABLE then
    return game.MessageBodies.TableToJson(bytes)
  end
end

function messages.receive(method, opcode, text, bytes)
  if messages.trace then
    game.LuaHelper.LogDebug("[lua] message {0} {1} of {2} bytes", opcode, game.LuaMgr.Instance:getOpCodeName(opcode), #bytes)
  end
  local handler = messages.handlers[opcode]
  if not handler then
    return
  end
  local json = messages.text(method, opcode, text, bytes)
  handler(json and game.JsonData.Parse(json), bytes)
end
