-- Opens windows by name for the game and its scripts.
g_UIManager = g_UIManager or { families = {} }

-- Says in which asset family a window lies; without it the window's name in small letters is the family.
function g_UIManager.register(window, family)
  g_UIManager.families[window] = family
end

function g_UIManager.show_dialog(window)
  local family = g_UIManager.families[window] or window:lower()
  return game.UIManager.Instance:PushWindow(family, window, true, nil, family)
end
