using Saltmere.Core.Logging;
using Saltmere.Game.Battle;

namespace Saltmere.Game.Guild;

/// <summary>A guild fight goes on without a player who leaves.</summary>
public sealed class GuildFightProcess : FightProcessBase
{
    public override void ExitBattle() => DebugHelp.LogError("exit");
}
