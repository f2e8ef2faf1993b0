-- Errors that the server reports outside of replies.

-- error is the id of the text that tells the player.
function OnCommonError(opcode, error, parameters)
  game.DebugHelp.LogWarning("server error {0} for message {1}", error, opcode)
  if error > 0 then
    game.OrbekCore.Instance:GetAppInstance():ShowTip(error)
  end
end
