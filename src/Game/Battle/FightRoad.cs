using System.Collections;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Net.Messages;

namespace Saltmere.Game.Battle;

/// <summary>Who judges fights that need no server.</summary>
public interface IFightJudge
{
    void Hear(enumLuaOpCodeGame opcode, JsonData body);

    void Hear(string route, JsonData body);

    /// <summary>The player goes back to where the fight was begun.</summary>
    void LeadHome();
}

/// <summary>
/// The way into a fight, and from there to its judge: the game's server, or one in this process.
/// </summary>
public static class FightRoad
{
    /// <summary>What came ahead of a reply is worked through by then.</summary>
    public const float SecondsToEnter = 0.5f;

    /// <summary>Set for fights that are played without a login.</summary>
    public static IFightJudge? Judge { get; set; }

    /// <summary>Takes the reply to any attack into its fight.</summary>
    public static void Enter(JsonData? reply, int fightType) =>
        App.Instance!.StartRoutine(Enter(reply, fightType, SecondsToEnter));

    public static IEnumerator Enter(JsonData? reply, int fightType, float seconds)
    {
        yield return Wait.Seconds(seconds);
        FightSceneParams.Instance.Init(reply, fightType);
    }

    /// <summary>The same for who takes no other order meanwhile.</summary>
    /// <param name="allowAgain">Told once the load is over: where the scene couldn't be had, the player is still there.</param>
    internal static void EnterOnce(JsonData? reply, int fightType, Action allowAgain)
    {
        App.Instance!.StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Enter(reply, fightType, SecondsToEnter);
            yield return Wait.Until(() => !SceneManagerEx.Instance.IsLoading);
            allowAgain();
        }
    }

    public static void Send(enumLuaOpCodeGame opcode, SentMessage message)
    {
        if (Judge == null)
            NumberedMessages.Send(opcode, message);
        else if (message.packTo())
            Judge.Hear(opcode, message.GetJO()!);
    }

    public static void Ask(BaseRequest request, string route, JsonData body)
    {
        if (Judge == null)
            request.Request(route, body);
        else
            Judge.Hear(route, body);
    }

    /// <summary>
    /// Asks for the end of a fight. When the judge can't be asked any more, the player is led home instead of waiting for a
    /// result.
    /// </summary>
    public static void End(BaseRequest request, string route)
    {
        request.OnError = _ => LeadHome();
        request.OnFail = LeadHome;
        Ask(request, route, new JsonData());
    }

    /// <summary>The way out of a fight, also of one that gets no result any more.</summary>
    public static void LeadHome()
    {
        if (Judge == null)
            WayBack.Back();
        else
            Judge.LeadHome();
    }
}
