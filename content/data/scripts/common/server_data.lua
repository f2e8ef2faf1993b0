-- What the scripts know of the server.
local C2B_GET_SERVER_TIME, B2C_GET_SERVER_TIME = 601, 602

server_data = server_data or {}

messages.on(B2C_GET_SERVER_TIME, "B2C_GET_SERVER_TIME", function(json)
  server_data.time = json.server_time:ToInt64()
  server_data.timezone = json.timezone:ToInt64()
end)

-- Asks the server; the answer fills server_data.
function get_server_data()
  game.LuaHelper.SendPkgToServer(0, C2B_GET_SERVER_TIME, "", 0)
end
