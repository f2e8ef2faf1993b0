using System.Globalization;
using System.Numerics;
using System.Reflection;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Effects;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Tests.Battle;

/// <summary>
/// Watches a short fight and tells in a few lines what happened: shots, hits, occasions for captains, what was to be seen and
/// heard. Places and times are rounded, so that it tells the same on every machine.
/// </summary>
internal sealed class FightWitness : IDisposable
{
    private readonly Fight fight;
    private readonly Sounds sounds = new();
    private readonly FightReplayDetail recorder = new();
    private readonly Dictionary<int, string> names = [];
    private readonly HashSet<SceneObject> seenBefore = [];
    private readonly List<Way> ways = [];
    private readonly List<string> occasions = [];

    /// <summary>Comes before all ships, since each is recorded as she is made.</summary>
    public FightWitness(Fight fight)
    {
        this.fight = fight;
        FightFxNumbernManager.Instance.ResetAllInfo();
        fight.Context.fightReplayDetail = recorder;
        fight.Stepped.Add(NoteWays);
    }

    /// <summary>Calls a ship by a name, and hears of each occasion that her captain gets.</summary>
    /// <param name="skills">The rows of what he can do.</param>
    public void Name(ShipBase ship, string name, params int[] skills)
    {
        names[ship.ReplayID] = name;
        ways.Add(new Way(ship, name, fight.Context.currentFrame));
        var rows = ConfigManager.GetInstance().CaptainBuff().GetConfig();
        var triggers = NamesOf(typeof(TriggerType)).Where(each => each.Key > 0).ToList();
        foreach (var (trigger, _) in triggers)
            rows[RowOf(trigger)] = new ConfigItemCaptainBuff
            {
                Id = RowOf(trigger),
                Trigger = trigger,
                BuffType = CaptainBuffType.ClearDeBuff,
            };
        var captain = ship.CaptainBuffManager;
        var ears = triggers.Select(each => RowOf(each.Key));
        captain.InitCaptainBuff(ship, ears.Concat(skills), fight.Context);
        foreach (var (trigger, occasion) in triggers)
        {
            rows.Remove(RowOf(trigger));
            captain.GetCaptainBuff(trigger)![0] = new Ear(() =>
                occasions.Add($"{name} {occasion}")
            );
        }
        seenBefore.UnionWith(Lent());
    }

    public void Name(BuildingBase building, string name) => names[building.ReplayID] = name;

    /// <summary>What has happened since the beginning.</summary>
    public IEnumerable<string> Tell()
    {
        var seen = recorder.Result;
        var steps = Enumerable.Range(0, recorder.CurrentFrame + 1).ToList();
        var shots = steps.SelectMany(step => seen.BulletTable[step], (step, shot) => (step, shot));
        foreach (var kind in shots.GroupBy(each => each.shot.ReplayBulletType))
            yield return $"{NamesOf(typeof(ReplayBulletType))[kind.Key]} x{kind.Count()}"
                + $" at {Span(kind.Select(each => Round(each.shot.Speed)))}, "
                + $"{Span(kind.Select(each => Seconds(each.step)))} s, "
                + $"first from {Place(kind.First().shot.StartPosition)}";
        foreach (var way in ways)
            if (way.ToString() is { Length: > 0 } told)
                yield return told;
        var hits = steps.SelectMany(step => seen.HurtTable[step]);
        foreach (var kind in hits.GroupBy(hit => (hit.ID, hit.WeaponType)))
        {
            var last = kind.LastOrDefault(hit => hit is { IsMiss: false, IsNotBreakDown: false });
            yield return $"{names.GetValueOrDefault(kind.Key.ID, "planes")} by "
                + $"{NamesOf(typeof(WeaponType))[kind.Key.WeaponType]}: {Count(kind.Select(Tell))}"
                + (last == null ? "" : $", {last.Percent:0%} left");
        }
        var damage = fight.Context.damage.ToResult(fight.DataSources);
        foreach (
            var (side, name) in new[]
            {
                ("player", "damage done"),
                ("enemy", "damage by the enemy"),
            }
        )
            if (Sum(damage[side]) is { Length: > 0 } done)
                yield return $"{name}: {done}";
        var effects = steps
            .SelectMany(step => seen.EffectTable[step])
            .Select(each => NamesOf(typeof(FightEffectType))[each.ID]);
        var shown = Lent().Where(each => !seenBefore.Contains(each)).ToLookup(each => each.Name);
        // Numbers are told above.
        var words = shown[nameof(HurtValue)]
            .Select(each => each.Get<HurtValue>()!.Text!.Text)
            .Where(text => !char.IsDigit(text[^1]));
        foreach (
            var (what, list) in new[]
            {
                ("occasions", Count(occasions)),
                ("recorded", Count(effects)),
                (
                    "seen",
                    Count(
                        shown
                            .Where(same => same.Key != nameof(HurtValue))
                            .SelectMany(same => same.Select(Look))
                    )
                ),
                ("words", Count(words)),
                ("heard", Count(sounds.Heard)),
            }
        )
            if (list != "")
                yield return $"{what}: {list}";
    }

    /// <summary>What nobody has given back some seconds after the last step.</summary>
    public string TellRest() =>
        $"still there: {Count(Lent().Where(each => each.IsActiveInTree && !seenBefore.Contains(each)).Select(Look))}";

    public void Dispose() => sounds.Dispose();

    /// <summary>To whole tens, which a hair's breadth hardly ever changes.</summary>
    public static string Place(Vector3 at) => $"{Tens(at.X)} {Tens(at.Y)} {Tens(at.Z)}";

    /// <summary>Each once, with how often it came, in the order in which they came first.</summary>
    public static string Count(IEnumerable<string> things) =>
        string.Join(
            ", ",
            things
                .GroupBy(thing => thing)
                .Select(same => same.Count() == 1 ? same.Key : $"{same.Key} x{same.Count()}")
        );

    public static Dictionary<int, string> NamesOf(Type kinds) =>
        kinds
            .GetFields(BindingFlags.Static | BindingFlags.Public)
            .ToDictionary(field => (int)field.GetRawConstantValue()!, field => field.Name);

    /// <summary>By those who did any, as the fight's result has it.</summary>
    private static string Sum(JsonData? side) =>
        string.Join(
            " + ",
            side!["player_list"]![0]!["ship_list"]!.Items.Select(each => each["hurt"]!.ToString())
        );

    private static string Tell(ReplayHurtData hit) =>
        hit.IsMiss ? "missed"
        : hit.IsNotBreakDown ? "not pierced"
        : hit.TruthHurt == hit.Hurt ? Round(hit.Hurt)
        : $"{Round(hit.Hurt)} (for the side {Round(hit.TruthHurt)})";

    private static string Round(float value) =>
        MathF.Round(value).ToString(CultureInfo.InvariantCulture);

    private static string Span(IEnumerable<string> values)
    {
        var (first, last) = (values.First(), values.Last());
        return first == last ? first : $"{first} to {last}";
    }

    private static int Tens(float value) => 10 * (int)MathF.Round(value / 10 + 0.013f);

    private static int Degrees(float angle) => (Tens(angle) + 360) % 360;

    private static string Seconds(int steps) =>
        (steps * Fight.StepMilliseconds / 1000f).ToString("0.0", CultureInfo.InvariantCulture);

    /// <summary>No shipped row has such a number.</summary>
    private static int RowOf(int trigger) => -1000 - trigger;

    /// <summary>Effects, shells and planes that are to be seen now.</summary>
    public static IEnumerable<string> FindLent() =>
        Lent().Where(each => each.IsActiveInTree).Select(Look);

    /// <summary>What the fight's pools have lent out. As no frame passes, nothing goes back.</summary>
    private static IEnumerable<SceneObject> Lent() =>
        World
            .Current.FindAll<Component>()
            .Where(each => each.GetType().DeclaringType == typeof(EffectPool))
            .Select(each => each.Object);

    /// <summary>Its name, and which of its looks it has.</summary>
    private static string Look(SceneObject shown) =>
        shown.Children.All(part => part.IsActive)
            ? shown.Name
            : $"{shown.Name} ({string.Join('+', shown.Children.Where(part => part.IsActive).Select(part => part.Name))})";

    private void NoteWays(CommandContext context)
    {
        foreach (var isEnemy in new[] { false, true })
        foreach (var wing in context.dataSources.GetSquadrons(isEnemy))
            if (!ways.Exists(way => way.Of == wing))
                ways.Add(new Way(wing, wing.GetType().Name, context.currentFrame));
        foreach (var way in ways)
            if (way.Start < context.currentFrame)
                way.Follow(context.currentFrame);
    }

    /// <summary>Where a ship or a squadron is every few seconds. Squadrons are seen from their deck.</summary>
    private sealed class Way
    {
        private const int Gap = 250;
        private const int Most = 6;

        private readonly string name;
        private readonly List<string> places = [];
        private readonly List<string> turns = [];
        private int? end;

        public Way(CommandTransform of, string name, int start)
        {
            (Of, this.name, Start) = (of, name, start);
            Follow(start);
        }

        public CommandTransform Of { get; }

        public int Start { get; }

        public void Follow(int step)
        {
            if (Of.IsRemove)
                end ??= step;
            else if ((step - Start) % Gap == 0 && places.Count < Most)
            {
                places.Add(Place(Of.Position - ((Of as SquadronBase)?.Owner.Position ?? default)));
                turns.Add(Turn());
            }
        }

        /// <summary>Its heading; a squadron's nose and wings, too.</summary>
        private string Turn()
        {
            var angles = Of.EulerAngles;
            return Of is SquadronBase
                ? $"{Degrees(angles.Y)}/{Degrees(angles.X)}/{Degrees(angles.Z)}"
                : $"{Degrees(angles.Y)}";
        }

        /// <summary>Nothing for a ship that lies still.</summary>
        public override string ToString()
        {
            var isStill =
                Of is ShipBase ship
                && (
                    ship.MoveCommand!.Speed + ship.ShipData.Speed == 0
                    || places.TrueForAll(place => place == places[0])
                );
            var way = isStill ? "" : string.Join(" > ", places);
            var fate = Of is SquadronBase { IsCrash: false } ? "lands" : "is lost";
            return way == "" && end == null
                ? ""
                : $"{name} from {Seconds(Start)} s: {way}, turned {string.Join(" > ", turns)}"
                    + (end is { } at ? $", {fate} at {Seconds(at)} s" : "");
        }
    }

    /// <summary>Is told of an occasion, and never takes it.</summary>
    private sealed class Ear(Action hear) : CaptainBuffBase
    {
        public override void Check(ShipBase shipBase, CommandContext context) => hear();
    }
}
