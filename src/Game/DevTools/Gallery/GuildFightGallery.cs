/*
 * Hands a made-up guild fight to the replay and opens the scene that plays it. Begin reads the
 * side to watch from and an optional second out of Choice, and has Fight build the forces before
 * the scene loads. Where a number is given, a routine lets the fight run up to that second and
 * then stops the clock.
 */
using System.Collections;
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Guild;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class GuildFightGallery : GameGallery
{
    /// <summary>
    /// The slash belongs to the prefix, so cutting it from "defender/30" leaves "30", which parses
    /// as a number.
    /// </summary>
    private const string Defender = "defender/";

    /// <summary>The attackers have to shoot these down at the end.</summary>
    private const int Walls = 30_000;

    private static readonly int[] fleet = [4011, 3011, 2011, 3011, 1011];

    private static readonly string[] captains =
    [
        "Albatross",
        "P. Okafor",
        "C. Brandt",
        "H. Lindqvist",
        "M. Farouk",
    ];

    public override string Summary =>
        "A recorded fight of 15 ships against 10; guildfight/30 stands at half a minute, guildfight/defender/30 is seen by the defender, guildfight/shipped shows the game's own.";

    protected override void Begin(World world)
    {
        if (Choice != "shipped")
            Fight(!Choice.StartsWith(Defender, StringComparison.Ordinal));
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_UNIONFIGHT, false);
        // An empty choice or "shipped" does not parse, and the fight then plays on without a stop.
        if (
            int.TryParse(
                Choice.Replace(Defender, ""),
                CultureInfo.InvariantCulture,
                out var seconds
            )
        )
            App.Instance!.StartRoutine(StandAt(seconds));
    }

    /// <summary>Works out the fight, which the attackers win.</summary>
    internal static void Fight(bool isAttacker) =>
        GuildFightReplay.Instance.Take(
            new JsonData
            {
                ["atk_name"] = "Harbour Lights",
                ["def_name"] = "Iron Keels",
                ["forces"] = Forces(),
                ["seed"] = 5,
                ["is_atk"] = isAttacker,
            }
        );

    private static JsonData Forces()
    {
        var ships = new FightShips(ConfigManager.GetInstance());
        var forces = new BattleForces();
        // The flag is true for fleets 4 and 5, which makes 3 x 5 = 15 ships against 2 x 5 = 10.
        // OfType drops a ship for which Make returns null.
        for (var number = 1; number <= 5; number++)
            forces.AddFleet(
                number > 3,
                number,
                captains[number - 1],
                1,
                fleet.Select(type => ships.Make(type)).OfType<JsonData>().Select(BattleForces.Sum),
                new BattleGains()
            );
        forces.AddIsland(3001, "", [], [], new BattleGains(), Walls);
        return forces.Data;
    }

    private static IEnumerator StandAt(int seconds)
    {
        // While the scene loads there may be no controller yet, so a missing one counts as too
        // early.
        while (
            World.Current.FindFirst<UnionFightController>() is not { } fight
            || fight.Seconds < seconds
        )
            yield return null;
        Clock.Scale = 0;
    }
}
