using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>A fight ends, the player sees who has won, he gets just what he is told, and no ship loses more than she did there.</summary>
internal sealed class FightsEndAsTheyWere : PlayRule
{
    /// <summary>Seconds, with all talks and more than one stage.</summary>
    private const int Longest = 1200;

    /// <summary>Seconds from the server's word to the result, with a talk.</summary>
    private const int Patience = 120;

    /// <summary>What fights bring, by the names of the role's members.</summary>
    private static readonly (int Reward, string Member)[] goods =
    [
        .. MinedResource.All.Select(each => (each.Reward, each.Member)),
        (RewardType.PRIZE, "prize"),
    ];

    private readonly List<string> faults = [];
    private Dictionary<string, long> owned = [];

    /// <summary>The player's.</summary>
    private int level;
    private PlayedFight? fight;

    /// <summary>Hit points of the player's ships as the fight began, and what is left there of those that fight.</summary>
    private Dictionary<int, int> ships = [];
    private readonly Dictionary<int, int> left = [];

    /// <summary>When it began, or was decided.</summary>
    private double since;
    private bool isDecided;
    private bool isShown;

    public override void AfterStep(WholeGame game)
    {
        if (FindPlayer(game) is not { } player || player.Fight == null && fight == null)
            return;
        var (before, levelBefore) = (owned, level);
        level = player["role"].Int("level");
        owned = goods.ToDictionary(
            each => each.Member,
            each => JsonUtil.GetInt64(player["role"], each.Member, 0)
        );
        if (player.Fight != fight && player.Fight != null)
        {
            (since, isDecided, isShown) = (Clock.Now, false, false);
            ships = Ships(player);
            left.Clear();
        }
        // The client has just told how they come home.
        else if (fight != null && player.Fight == null)
            CheckShips(Ships(player));
        fight = player.Fight;
        if (fight?.Referee.Result is { } word && !isDecided)
        {
            (since, isDecided) = (Clock.Now, true);
            // A building that was finished in the same step may have raised him, which has a window of its own.
            var raises = Enumerable
                .Range(levelBefore + 1, Math.Max(0, level - levelBefore))
                .SelectMany(reached =>
                    game.Servers.Game.Tables.RoleLevel().GetItem(reached)!.Rewards.Elements()
                );
            CheckRewards(
                before,
                [.. word.Body["result"]?["reward_list"].Elements() ?? [], .. raises]
            );
        }
        if (fight != null && game.Scene == GameScenes.Fight && !isShown)
            Watch(player, fight);
    }

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        var found = faults.ToList();
        faults.Clear();
        return found;
    }

    private static Dictionary<int, int> Ships(Player player) =>
        player["ship"]["ship_list"]!.Items.ToDictionary(
            ship => ship.Int("ship_id"),
            ship => ship.Int("hp")
        );

    private void CheckShips(Dictionary<int, int> now)
    {
        foreach (var (id, hp) in left)
            if (now.GetValueOrDefault(id) != Math.Min(hp, ships.GetValueOrDefault(id)))
                faults.Add(
                    $"Ship {id} left with {hp} hit points, and has {now.GetValueOrDefault(id)}"
                );
    }

    private void CheckRewards(Dictionary<string, long> before, IReadOnlyList<JsonData> rewards)
    {
        // The arena pays for a better place at once, beside the result.
        if (FightSceneParams.Instance.iFightType == FightType.Arena)
            return;
        foreach (var (reward, member) in goods)
        {
            var told = rewards
                .Where(each => each.Int("reward_type") == reward)
                .Sum(each => each.Int("reward_num"));
            var gained = owned[member] - before.GetValueOrDefault(member);
            if (gained != told)
                faults.Add($"A fight brought {gained} {member}, and tells of {told}");
        }
    }

    /// <summary>Looks at what is left of a fight until its result is shown.</summary>
    private void Watch(Player player, PlayedFight fight)
    {
        var result = UIManager.Instance.GetTopWindowSceneObject()?.Get<UICompleteWindow>();
        if (result != null)
        {
            isShown = true;
            var isWon =
                JsonUtil.GetInt64(fight.Referee.Result?.Body["result"], "winner_cid", 0)
                == player.Id;
            if (isWon == result.Object.Name.Contains("Fail"))
                faults.Add($"He has {(isWon ? "won" : "lost")}, and sees {result.Object.Name}");
        }
        else if (Fight.Current is { } shown)
        {
            foreach (var sunk in shown.DataSources.GetSinkShips(false))
                left[sunk] = 0;
            foreach (var (id, hp) in shown.DataSources.OwnShips)
                left[id] = hp;
        }
        if (!isShown && Clock.Now - since > (isDecided ? Patience : Longest))
        {
            since = double.MaxValue;
            faults.Add(isDecided ? "No result is shown" : "A fight never ends");
        }
    }
}
