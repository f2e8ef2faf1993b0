using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

/// <summary>
/// Short scenes on open sea, one for each row or kind of something, held against what they told before. What they show is
/// shipped; the ships that show it are always the same.
/// </summary>
public abstract class KeptFights : IDisposable
{
    /// <summary>
    /// Other machines work out the last digits otherwise. NUDGE=2 has all ships lie a hair's breadth elsewhere, in whole
    /// fights again and again, which must change no line.
    /// </summary>
    private static readonly Random? Nudge = Environment.GetEnvironmentVariable("NUDGE") is { } seed
        ? new Random(int.Parse(seed, CultureInfo.InvariantCulture))
        : null;

    /// <summary>Five seconds, by which effects have ended.</summary>
    private const int FramesToRest = 15;

    private readonly List<string> lines = [];
    private readonly HashSet<string> usual = [];
    private readonly WindowGame game = new();

    protected KeptFights() => WindowGame.LoadTables();

    protected static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>One of each, so that whatever something changes, she has it.</summary>
    protected static FightOutfit Armed =>
        new()
        {
            MainGuns = [GunAt(BagType.GunPosition.MainGun)],
            SecondaryGuns = [GunAt(BagType.GunPosition.SecondGun)],
            Torpedoes = [GunAt(BagType.GunPosition.Torpedo)],
            Planes = [FightRange.Plane(PlaneType.Fighter)],
        };

    internal FightRange Range { get; private set; } = null!;

    internal FightWitness Witness { get; private set; } = null!;

    public virtual void Dispose()
    {
        game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Plays a scene by itself and notes under its title what was seen.</summary>
    /// <param name="play">May tell lines of its own, which come first.</param>
    /// <param name="of">The beginning of the lines that matter.</param>
    protected void Show(string title, Func<IEnumerable<string>> play, string of = "")
    {
        // What chance does to looks is none of the fight's.
        Dice.Shared = new Random(1);
        var bars = new SceneObject("Bars");
        using (Range = new FightRange(7, watched: true, bars))
        using (Witness = new FightWitness(Range.Fight))
        {
            var told = play().ToList();
            told.AddRange(
                Witness.Tell().Where(line => line.StartsWith(of, StringComparison.Ordinal))
            );
            if (of == "")
            {
                for (var frame = 0; frame < FramesToRest; frame++)
                    game.Core.Step(Clock.LongestDelta);
                told.Add(Witness.TellRest());
            }
            lines.AddRange(["", title, .. told.Select(Shorten).Where(line => line != "")]);
        }
        // Whatever is left would be in the next one's way.
        game.Enter("MainScene");
    }

    /// <summary>Scenes that follow tell only what is otherwise than in the last one.</summary>
    protected void TakeAsUsual() =>
        usual.UnionWith(
            lines.SelectMany(line => Split(line).Items, (line, item) => Split(line).Name + item)
        );

    protected void Compare(string name) => Kept.Compare($"Fights/{name}", lines.Skip(1));

    /// <summary>A ship whose own values are the same whatever her class is worth.</summary>
    protected ShipBase Add(
        string name,
        int kind,
        Vector3 place,
        FightOutfit? outfit = null,
        bool isEnemy = false,
        float heading = 0,
        Action<JsonData>? change = null,
        params int[] skills
    )
    {
        var ship = Range.Add(
            FightRange.Type(kind),
            isEnemy,
            place + Hair(),
            heading,
            _ => outfit ?? new(),
            json =>
            {
                json["hp"] = json["remain_hp"] = 100_000;
                json["speed"] = 0;
                (json["armor"], json["agility"]) = (60, 50);
                json["radar"] = 1500;
                // All different, so that none is taken for another.
                (json["reload"], json["gun_speed"], json["gun_hit"]) = (1, 0.5f, 3);
                json["main_gun_damage"] = 10;
                json["secondary_gun_damage"] = 20;
                json["torpedo_damage"] = 30;
                change?.Invoke(json);
            }
        );
        Witness.Name(ship, name, skills);
        return ship;
    }

    /// <summary>The heaviest, of whose damage a few percent are to be seen; it leaves planes alone.</summary>
    private static int GunAt(int position) =>
        Tables
            .Gun()
            .GetItems()
            .Where(row => row.GunPosition == position && row.AttackType == GunType.OnlySea)
            .MaxBy(row => row.Power)!
            .Id;

    /// <summary>Nothing without NUDGE. For who adds or moves ships in another way.</summary>
    internal static Vector3 Hair() =>
        Nudge == null
            ? default
            : new Vector3(Nudge.NextSingle() - 0.5f, 0, Nudge.NextSingle() - 0.5f) / 500;

    /// <summary>Whoever fires hits her and does no harm besides, and so does she: nothing is left to chance.</summary>
    internal static void HitSurely(ShipBase ship)
    {
        ship.ShipData.Agility = ship.ShipData.Armor = 0;
        foreach (var gun in ship.GunList.Concat(ship.TorpedoList))
            gun.FixBuffList = [];
    }

    /// <summary>Leaves out what is usual, and lines of which nothing is left.</summary>
    private string Shorten(string line)
    {
        var (name, items) = Split(line);
        var left = items.Where(item => item != "" && !usual.Contains(name + item)).ToList();
        return left.Count == 0 ? "" : name + string.Join(", ", left);
    }

    /// <summary>Lines are lists, most of them with a name before them.</summary>
    private static (string Name, string[] Items) Split(string line)
    {
        var end = line.IndexOf(": ", StringComparison.Ordinal);
        return end < 0 ? ("", [line]) : (line[..(end + 2)], line[(end + 2)..].Split(", "));
    }
}
