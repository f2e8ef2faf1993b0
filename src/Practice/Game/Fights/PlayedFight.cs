using Saltmere.Core.Fights;

namespace Saltmere.Practice.Game.Fights;

/// <summary>The fight that a player is in. It isn't kept: whoever comes back later is out of it.</summary>
internal sealed class PlayedFight(Request begun)
{
    /// <summary>The one at work, for all that the fight changes and sends.</summary>
    public Request Request { get; private set; } = begun;

    public required IReferee Referee { get; set; }

    /// <summary>What the player may call during the fight.</summary>
    public DeployedSkills? Skills { get; init; }

    public void Tell(Request request, Action<IReferee> tell)
    {
        Request = request;
        tell(Referee);
    }

    public void Send(FightMessage message) =>
        Request.Connection.SendJson((int)message.Opcode, message.Body);
}
