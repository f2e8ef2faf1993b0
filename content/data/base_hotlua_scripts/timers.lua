-- Functions that run again and again while the game runs, driven by App_Update.
timers = timers or { list = {} }

-- Calls action(now) every so many seconds. A timer of the same name is replaced.
function timers.every(name, seconds, action)
  timers.list[name] = { seconds = seconds, action = action }
end

function timers.stop(name)
  timers.list[name] = nil
end

-- now counts in milliseconds of the local time, which can jump.
function timers.run(now)
  local due = {}
  for name, timer in pairs(timers.list) do
    local pause = timer.seconds * 1000
    if not timer.due or timer.due > now + pause then
      timer.due = now + pause
    elseif now >= timer.due then
      timer.due = now + pause
      due[name] = timer
    end
  end
  for name, timer in pairs(due) do
    -- An action may start and stop timers.
    if timers.list[name] == timer then
      local ok, problem = pcall(timer.action, now)
      if not ok then
        game.DebugHelp.LogError("timer {0}: {1}", name, problem)
      end
    end
  end
end
