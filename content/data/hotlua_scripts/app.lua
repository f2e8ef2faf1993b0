-- What the application calls at fixed moments.

-- Called ten times a second with the local time.
function App_Update(milliseconds, seconds, year, month, day, hour, minute, second, millisecond)
  timers.run(milliseconds)
end

function App_UpdateFinished()
  -- Scripts make many small tables; clearing them up bit by bit never shows in a frame.
  timers.every("collect", 1, function()
    collectgarbage("step", 200)
  end)
end

function App_OnPlayerLogin()
  game.DebugHelp.LogApp("hot-fix scripts: player {0} is in", game.GameClient.Instance.heroInfo.current_player_id)
end

function App_OnPlayerLogout()
  game.DebugHelp.LogApp("hot-fix scripts: player is out")
end
