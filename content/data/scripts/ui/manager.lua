-- Opens windows for the game and its scripts.
g_UIManager = g_UIManager or {}

-- Takes "family/Window", or the one name of a window and its family.
function g_UIManager.show_dialog(window)
  local windows = game.UIManager.Instance
  local family, name = window:match("^(.+)/(.+)$")
  if family then
    return windows:PushWindow(family, name)
  end
  return windows:PushWindowSimple(window, true)
end
