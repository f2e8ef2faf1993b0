using System.Globalization;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere;

/// <summary>
/// Goes the ways that players go most, and tells how long they wait for each place and which frames they would notice.
/// </summary>
internal sealed class Tour
{
    /// <summary>Milliseconds that a frame may take.</summary>
    private const double Smooth = 33;

    /// <summary>Seconds after which a place won't come any more.</summary>
    private const double Patience = 60;

    private const string OwnWork = "/proc/thread-self/schedstat";

    private readonly World world;
    private readonly Queue<Leg> legs;
    private readonly List<(double Length, double Work, double At)> frames = [];
    private double left;
    private double arrived;
    private double workBefore;

    public Tour(World world)
    {
        this.world = world;
        // The tutorial would lead elsewhere.
        ProfileSetting.IsGuided = false;
        var home = new Leg("the port", () => { }, IsHome, 6);
        var dock = new Leg(
            "the dock",
            () =>
                ShipCare.FitOut(
                    DataPool.Instance.shipDataMgr.ListShipItem[0].ShipId,
                    null,
                    WayBack.Here()
                ),
            () => world.FindFirst<UIDockShip>() != null,
            4
        );
        legs = new Queue<Leg>([
            home,
            new(
                "the map",
                () => Top<UIMainWindow>()!.btnResIsland!.Click(),
                () => Top<UIResIslandMainWindow>() != null,
                8
            ),
            home with
            {
                Go = () => Top<UIResIslandMainWindow>()!.OnButtonCloseClick(),
            },
            dock,
            home with
            {
                Go = GoHome,
            },
            dock,
            new(
                "the map",
                () => SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false),
                () => Top<UIResIslandMainWindow>() != null,
                6
            ),
            new(
                "an island",
                () => world.FindFirst<ResIslandCarbonLoader>()!.SetResIslandCarbon("CarbonIsland1"),
                () => Top<UICarbonWindow>() != null,
                2
            ),
            new(
                "a stage",
                () => Top<UICarbonWindow>()!.CarbonParent!.Children[0].Get<Button>()!.Click(),
                () => Top<UISubCarbonWindow>() != null,
                2
            ),
            new(
                "the fleet",
                () => Top<UISubCarbonWindow>()!.FightBtn!.Click(),
                () => world.FindFirst<UIShipFleetWindow>() != null,
                4
            ),
            new(
                "the fight",
                () => world.FindFirst<UIShipFleetWindow>()!.btnAttack!.Click(),
                () => IsAt(GameScenes.Fight) && Fight.Current != null,
                30
            ),
            home with
            {
                Go = GoHome,
            },
        ]);
    }

    public bool IsOver => legs.Count == 0;

    public bool HasFailed { get; private set; }

    public void Begin() => workBefore = Work();

    public void Note(TimeSpan frame)
    {
        // Talks would stop the fight.
        world.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        // Who was raided since the last run is asked whether he wants to read of it.
        if (IsAt(GameScenes.Home))
            Top<UIMessageBoxWindow>()?.OnBtnCancelClick();
        var length = frame.TotalMilliseconds;
        var now = FrameTimes.SinceStart();
        frames.Add((length, workBefore > 0 ? Work() - workBefore : length, now - left));
        var leg = legs.Peek();
        if (arrived == 0 && leg.HasCome())
            arrived = now;
        if (arrived == 0)
        {
            HasFailed = now > left + Patience;
            if (!HasFailed)
                return;
            Console.WriteLine($"{leg.Place} never came");
            legs.Clear();
        }
        if (HasFailed || now < arrived + leg.Stay)
            return;
        Console.WriteLine(Describe(leg));
        legs.Dequeue();
        frames.Clear();
        (left, arrived) = (FrameTimes.SinceStart(), 0);
        if (legs.TryPeek(out var next))
            next.Go();
    }

    private static void GoHome() =>
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_MAIN, false);

    /// <summary>
    /// Milliseconds of processor time that this thread had so far, which other programs hardly change; 0 where the system
    /// doesn't tell.
    /// </summary>
    private static double Work() =>
        File.Exists(OwnWork)
            ? double.Parse(File.ReadAllText(OwnWork).Split(' ')[0], CultureInfo.InvariantCulture)
                / 1e6
            : 0;

    private static T? Top<T>()
        where T : Component => UIManager.Instance.GetTopWindowSceneObject()?.Get<T>();

    private string Describe(Leg leg)
    {
        var usual = frames.Select(frame => frame.Length).Order().ElementAt(frames.Count / 2);
        var slow = frames.FindAll(frame => frame.Work > Smooth);
        var text =
            $"{leg.Place, -10} after {arrived - left:F1} s; {usual:F0} ms a frame at {world.Drawing.Detail:P0}, {slow.Count} of {frames.Count} slow";
        return slow.Count == 0
            ? text
            : $"{text}: {string.Join(", ", slow.Select(frame => $"{frame.Work:F0} ms at {frame.At:F1} s"))}";
    }

    private bool IsAt(string scene) => world.Scenes.Active.Name == scene;

    private bool IsHome() => IsAt(GameScenes.Home) && Top<UIMainWindow>() != null;

    /// <param name="Stay">Seconds to look around.</param>
    private sealed record Leg(string Place, Action Go, Func<bool> HasCome, double Stay);
}
