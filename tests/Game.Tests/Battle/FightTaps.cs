using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.DevTools;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Tests.Chance;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Taps all that a fight offers, and tells each time what is to be seen and heard that wasn't before.</summary>
internal sealed class FightTaps(WindowGame game) : IDisposable
{
    private const double Frame = 0.1;

    private readonly Sounds sounds = new();
    private readonly List<string> lines = [];
    private readonly HashSet<string> known = [];
    private readonly List<string> news = [];
    private List<string> shown = [];

    public void Dispose() => sounds.Dispose();

    /// <summary>Plays a fight that has been entered, to its end.</summary>
    public List<string> Play(LocalJudge judge, bool isLost)
    {
        judge.Left = () => lines.Add("leads home");
        while (Fight.Current is not { Context.currentTime: > 0 })
            Step();
        var sources = Fight.Current.DataSources;
        // In even rows, the last digits would decide who is nearest.
        var uneven = new Random(1);
        foreach (var ship in sources.GetShips(false).Concat(sources.GetShips(true)))
            ship.Position += new Vector3(uneven.Next(40), 0, uneven.Next(40)) / 3;
        Run(2);
        Tell("at first");
        TapAll(sources);
        if (!isLost)
            Run(5);
        Tell("later");
        while (judge.HasWon == null)
        {
            // Those who lose fall one by one.
            if (sources.GetShips(!isLost).MaxBy(ship => ship.Target) is { } ship)
                ship.ShipData.Hp = 0;
            else if (sources.GetBuildings(!isLost).FirstOrDefault() is { } building)
                building.BuildingData.Hp = 0;
            Run(1);
            Tell("one falls");
        }
        Run(8);
        Tell("at the end");
        if (FindFree().Find(each => each.Object.Name == "DataBtn") is { } table)
            Tap(table);
        lines.AddRange(FindSights().Select(sight => sight.ToString()));
        FightRoad.LeadHome();
        game.Enter("MainScene");
        return lines;
    }

    /// <summary>Taps each button; then the last one of those that come of it, or else something in the scene.</summary>
    private void TapAll(DataSources sources)
    {
        var taps = 0;
        foreach (var control in FindFree().AsEnumerable().Reverse())
        {
            if (control.IsGone() || !StrayHand.IsFree(game.World, control))
                continue;
            var before = FindFree();
            Tap(control);
            TellPlaces(sources);
            if (FindFree().Except(before).LastOrDefault() is { } next)
                Tap(next);
            else if (sources.GetShips(false).FirstOrDefault() is { } own)
            {
                var (what, place) = (taps++ % 4) switch
                {
                    0 => ("an enemy", sources.GetShips(true).FirstOrDefault()?.Position),
                    1 => ("the sea", own.Position + new Vector3(300, 0, 300)),
                    2 => ("a building", sources.GetBuildings(true).FirstOrDefault()?.Position),
                    _ => ("a ship", own.Position),
                };
                if (place is { } at)
                    Tap(what, Hand.Seen(at));
            }
        }
    }

    private List<Component> FindFree() => StrayHand.FindFree(game.World);

    private void Tap(Component control) => Tap(control.Object.Path, Hand.Of(control));

    private void Tap(string what, Vector2 at)
    {
        game.World.Input.Press(1, at);
        Step();
        game.World.Input.Release(1, at);
        Run(0.5);
        Tell($"taps {what}");
    }

    private void Run(double seconds)
    {
        for (; seconds > Frame / 2; seconds -= Frame)
            Step();
    }

    private void Step()
    {
        // So that loading takes as many frames on each machine.
        TestCore.AwaitSideWork();
        game.Core.Step(Frame);
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        // Whether a wreck falls is left to chance.
        var models = game
            .World.FindAll<MeshRenderer>()
            .Where(part =>
                part.IsActiveAndEnabled
                && part.Mesh != null
                && part.Object.GetInParents<PlaneCrash>() == null
            )
            .Select(part => part.Mesh!.Name);
        news.AddRange(models.Concat(FightWitness.FindLent()).Where(known.Add));
        if (Fight.Current is not { } fight)
            return;
        foreach (var isEnemy in (bool[])[false, true])
        {
            var ships = fight.DataSources.GetShips(isEnemy);
            ships.ForEach(KeptFights.HitSurely);
            // Last digits go astray all the time, not only at the start.
            ships.ForEach(ship => ship.Position += KeptFights.Hair());
            foreach (var wing in fight.DataSources.GetSquadrons(isEnemy))
                wing.Position += KeptFights.Hair();
        }
    }

    /// <summary>What has come since the last time; what comes and goes by itself only once in a fight.</summary>
    private void Tell(string when)
    {
        lines.Add(when);
        var screen = FindSights().Select(sight => sight.What).Distinct().ToList();
        Add("screen", screen.Except(shown));
        shown = screen;
        Add("scene", news);
        news.Clear();
        Add("heard", sounds.Heard.Where(known.Add));
        sounds.Heard.Clear();
    }

    private void Add(string kind, IEnumerable<string> things)
    {
        if (string.Join(", ", things) is { Length: > 0 } told)
            lines.Add($"  {kind}: {told}");
    }

    /// <summary>Without amounts, which hang on every single shot, and what glitters behind a result.</summary>
    private IEnumerable<Sight> FindSights() =>
        Sight
            .FindAll(game.World)
            .Where(sight =>
                sight.What is not (Sight.Plain or "Rays" or "Disc" or "Fill")
                && !sight.What.Trim('"', '+', '-').All(sign => char.IsDigit(sign) || sign == ',')
            );

    private void TellPlaces(DataSources sources)
    {
        var ships = sources.GetShips(false);
        Add("places", ships.Select(ship => $"{ship.ShipData.ShipName} {Place(ship.Position)}"));
        Add("view", [Place(World.Current.FindFirst<CameraManager>()!.TargetPos)]);
    }

    /// <summary>
    /// In hundreds, of which each third is told. So none of these places is near the border to the next, and a machine on which
    /// ships end up some units elsewhere tells the same.
    /// </summary>
    private static string Place(Vector3 at) => $"{Hundreds(at.X)} {Hundreds(at.Z)}";

    private static int Hundreds(float value) => 3 * (int)MathF.Floor(value / 300 + 0.238f);
}
