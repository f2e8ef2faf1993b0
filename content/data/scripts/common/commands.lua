-- What the server says to a command of the developer console.
game.ControlGmCmd.OnGmCmdResult = function(_, text)
  game.DebugHelp.LogApp("server: {0}", text)
  game.UITipUtil.Show(text)
end
