using Saltmere.Game.Tests.Road;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// Something that holds for whoever plays through the client, whatever he taps. Each class that derives from it is asked
/// by <see cref="StrayPlay"/>, with an object for each play; what it answers is broken, a line each.
/// </summary>
internal abstract class PlayRule
{
    /// <summary>One of each.</summary>
    public static List<PlayRule> MakeAll() =>
        [
            .. typeof(PlayRule)
                .Assembly.GetTypes()
                .Where(type => type.IsSubclassOf(typeof(PlayRule)) && !type.IsAbstract)
                .OrderBy(type => type.Name)
                .Select(type => (PlayRule)Activator.CreateInstance(type)!),
        ];

    /// <summary>Whether it holds only for who orders by the screen, and not past it.</summary>
    public virtual bool GoesByScreen => false;

    /// <summary>Sees what the player has before him when he acts.</summary>
    public virtual void BeforeAct(WholeGame game) { }

    /// <summary>Sees what the server does from one picture to the next.</summary>
    public virtual void AfterStep(WholeGame game) { }

    /// <summary>Looks after each act, while answers may still be under way.</summary>
    public virtual IEnumerable<string> AfterAct(WholeGame game) => [];

    /// <summary>Looks when the player is back in his port, and all is answered.</summary>
    public virtual IEnumerable<string> InPort(WholeGame game) => [];

    /// <summary>Looks when he has logged in again since.</summary>
    public virtual IEnumerable<string> AfterLogin(WholeGame game) => [];

    /// <summary>Looks last, and may do something that the next acts go on from.</summary>
    public virtual IEnumerable<string> BeforeLeaving(WholeGame game) => [];

    /// <summary>What the server knows of whoever plays; null before the first login.</summary>
    public static Player? FindPlayer(WholeGame game)
    {
        var id = (int)DataPool.Instance.roleDataMgr.Cid;
        return id == 0 ? null : game.Servers.Game.Players.Find(id);
    }
}
