-- Functions that run again and again while the game runs, driven by App_Update.
timers = timers or { list = {} }

-- Calls action(now) every so many seconds. A timer of the same name is replaced.
function timers.every(name, seconds, action)
  timers.list[name] = { seconds = seconds, action = action }
end

function timers.stop(name)
  timers.list[name] = nil
end

-- now counts in milliseconds.
function timers.run(now)
  for name, timer in pairs(timers.list) do
    timer.due = timer.due or now + timer.seconds * 1000
    if now >= timer.due then
      timer.due = now + timer.seconds * 1000
      local ok, problem = pcall(timer.action, now)
      if not ok then
        game.DebugHelp.LogError("timer {0}: {1}", name, problem)
      end
    end
  end
end
