using Saltmere.Core.App;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>
/// The guild fight that is watched. A record is far too long to be sent, so the server tells forces and seed, and the fight is worked
/// out here again.
/// </summary>
public sealed class GuildFightReplay : Singleton<GuildFightReplay>
{
    private string[]? lines;

    private GuildFightReplay() { }

    public string AttackerName { get; private set; } = "";
    public string DefenderName { get; private set; } = "";

    /// <summary>The watcher's guild has attacked.</summary>
    public bool IsAttacker { get; private set; } = true;

    /// <summary>The attackers have won.</summary>
    public bool IsVictory { get; private set; } = true;

    /// <summary>What each fleet did, and what both sides lost; null for a fight that wasn't worked out.</summary>
    public GuildFightResultData? Tally { get; private set; }

    /// <param name="from">Where its end leads back to.</param>
    public static void Play(int report, ChangeSceneData from) =>
        new GuildReplayRequest
        {
            OnSuccess = reply =>
            {
                if (JsonUtil.GetJsonObject(reply.JsonObject, "report") is not { } found)
                    return;
                Instance.Take(found);
                WayBack.Go(AssetFamilyName.SCENE_UNIONFIGHT, from);
            },
        }.Replay(report);

    /// <summary>Works out a fight that comes with its forces and its seed.</summary>
    public void Take(JsonData report)
    {
        var nobody = Localization.Instance.GetString(Core.Text.Language.WAR_NOBODY);
        AttackerName = Name("atk_name");
        DefenderName = Name("def_name");
        IsAttacker = JsonUtil.GetBool(report, "is_atk", true);
        var fight = new FleetBattle(
            report["forces"]!,
            JsonUtil.GetInt32(report, "seed", 1),
            isRecorded: true
        );
        (IsVictory, Tally) = (fight.IsVictory, fight.Tally);
        lines = [.. fight.Record];

        string Name(string member) =>
            JsonUtil.GetString(report, member, "") is { Length: > 0 } name ? name : nobody;
    }

    /// <summary>Null when there is none to watch.</summary>
    public string[]? TakeLines()
    {
        var taken = lines;
        lines = null;
        return taken;
    }
}
