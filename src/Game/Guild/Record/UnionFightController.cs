/*
 * Plays a guild fight from its record: the first line holds the forces, each later one a frame of
 * events. OnCreated reads the lines, queues the events, connects the callbacks for ships and
 * shore, and starts the forces and the camera. OnFrame waits for the models, then lets the event
 * center hand out what is due while Sail moves the fleets and the view. Ship damage comes back
 * through Hurt, which keeps hit points, ship bars and the sides' totals in step. End opens the
 * result window once, whether time, the skip button or the back button calls it.
 */
using System.Numerics;
using Saltmere.Core.Files;
using Saltmere.Engine;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Effects;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>
/// Shows a recorded guild fight: the one that <see cref="GuildFightReplay"/> has worked out, or else the one in the game's files.
/// </summary>
public sealed class UnionFightController : Component, IOverlay
{
    private const string Shipped = "setting/unionfight.txt";

    /// <summary>Seconds after which it begins without models that never came.</summary>
    private const float LongestWait = 15;

    /// <summary>Seconds after the last shot that its end is looked at.</summary>
    private const float ToEnd = 4;

    public int MapSize = 200;
    public SceneObject? fightSea;
    public SceneObject? rootTrans;
    public SceneObject? BloodParent;
    public BloodControl? BloodControl;
    public Label? TimeText;
    public Button? SkipBtn;

    /// <summary>What a ship with her name takes to both sides of her place.</summary>
    private const float HalfShip = 230;

    /// <summary>Narrower windows show as much from side to side, see <see cref="KeepsWidth"/>.</summary>
    private const float UsualAspect = 16f / 9;

    /// <summary>How near ships may come to the upper edge, where the bars are, and to the lower one.</summary>
    private const float MostUp = 0.6f;
    private const float MostDown = 0.85f;

    /// <summary>
    /// Holds only ships whose bar could be loaded; Hurt does without one for the others.
    /// </summary>
    private readonly Dictionary<UnionShipDetailData, ShipBlood> bars = [];
    private CameraManagerEx? eye;
    private UnionInitData? unionInitData;
    private UnionFightEventCenter fightEventCenter = null!;
    private float waited;
    private float ended;
    private bool isOver;

    /// <summary>Of the fight, so far.</summary>
    public float Seconds => fightEventCenter.msTimeCount / 1000;

    private static GuildFightReplay Replay => GuildFightReplay.Instance;

    /// <summary>Whether a side is the watcher's own; groups count from 0, the attackers.</summary>
    private static bool IsOwn(int group) => group == 0 == Replay.IsAttacker;

    protected override void OnCreated()
    {
        fightEventCenter = new UnionFightEventCenter();
        // TakeLines gives a fight out once, so a second visit without a new fight falls back to
        // the shipped record.
        var lines = Replay.TakeLines() ?? CoreIO.encrypdata_readTextFile(Shipped) ?? [];
        // With no readable first line this stays null, and OnFrame then does nothing; skipping and
        // going back still work.
        unionInitData = RecordReader.Read<UnionInitData>(lines.FirstOrDefault() ?? "");
        if (unionInitData == null)
            return;
        unionInitData.EventCenter = fightEventCenter;
        foreach (var line in lines.Skip(1))
            if (RecordReader.Read<UnionFightLineData>(line) is { } events)
                fightEventCenter.EnqueueEventLineData(events);
        // Mirrors the camera for a defender: X 300 with a yaw of -90 becomes X -300 with a yaw of
        // 90.
        if (!Replay.IsAttacker && Object.World.Find("Main Camera") is { } view)
        {
            // The own line lies in front.
            view.Position = view.Position with
            {
                X = -view.Position.X,
            };
            view.Euler = view.Euler with { Y = -view.Euler.Y };
        }
        var scale = 0.75f * MapSize / 400;
        fightSea?.LocalScale = new Vector3(scale, 1, scale);
        // Effects and callbacks are set before InitData, so they are in place for whatever it
        // starts.
        unionInitData.Effects = new UnionFightEffects(Object, BloodParent);
        unionInitData.ShipCame = AddBar;
        unionInitData.ShipHurt = Hurt;
        // Only defenders have a shore.
        unionInitData.ShoreHurt = damage => BloodControl?.ChangeHp(-damage, !IsOwn(1));
        // Sides go by their order in start, not by their keys: the first group gets the attackers'
        // name, the next the defenders'.
        foreach (var (at, group) in unionInitData.start.Values.Index())
        {
            var ships = group.ship_list.SelectMany(fleet => fleet.ships).ToList();
            // Walls count as whole at the start, so they go into both sums: ships with 300 of 400
            // and walls of 100 give 400 of 500.
            var walls = group.build_list.Sum(build => build.hp);
            BloodControl?.Init(
                at == 0 ? Replay.AttackerName : Replay.DefenderName,
                0,
                ships.Sum(ship => ship.remain_hp) + walls,
                ships.Sum(ship => ship.total_hp) + walls,
                !IsOwn(at),
                IsOwn(at) ? 1 : 2
            );
        }
        unionInitData.InitData(MapSize, rootTrans ?? Object);
        eye = Object.World.Find("Main Camera")?.Get<CameraManagerEx>();
        if (eye != null)
            Frame(eye);
    }

    /// <summary>To the end, and from there back to where the fight was chosen.</summary>
    public void OnBack()
    {
        if (isOver)
            WayBack.Back();
        else
            End();
    }

    protected override void OnStarted() => SkipBtn?.onClickAddListener(End);

    protected override void OnFrame()
    {
        if (unionInitData == null)
            return;
        // The fleets sail on behind the result window, but no more events are handed out.
        if (isOver)
        {
            Sail();
            return;
        }
        // Until the models are there or the wait is used up, neither the events' clock nor the
        // fleets' course moves.
        waited += Clock.Delta;
        if (!unionInitData.IsInitOk && waited < LongestWait)
            return;
        fightEventCenter.OnFrame();
        Sail();
        // The event clock stops once the queue is empty, so the shown time stands still while
        // ended counts up. 75 seconds read 1:15.
        var seconds = (int)Seconds;
        TimeText?.Text = $"{seconds / 60}:{seconds % 60:D2}";
        if (!fightEventCenter.IsOver || ended > ToEnd)
            return;
        ended += Clock.Delta;
        if (ended > ToEnd)
            End();
    }

    /// <summary>The view goes with the fleets.</summary>
    private void Sail()
    {
        // The camera is moved by this frame's share of the way, not set to a place. The course is
        // a closed oval, so the step stays small when a lap starts over.
        var before = UnionFightCourse.At(unionInitData!.Seconds).Way;
        unionInitData.Seconds += Clock.Delta;
        eye?.Carry(UnionFightCourse.At(unionInitData.Seconds).Way - before);
    }

    /// <summary>Looks from where both lines are seen from end to end.</summary>
    private void Frame(CameraManagerEx eye)
    {
        var places = unionInitData!
            .start.Values.SelectMany(group => group.ship_list)
            .SelectMany(fleet => fleet.ships)
            .Select(ship => BuildPositionUtil.CellToLocalPos(ship.position, MapSize, 0))
            .ToList();
        if (places.Count == 0 || eye.Object.Get<Camera>() is not { } camera)
            return;
        // The middle between the outermost ships, not their average, so a crowded end doesn't pull
        // the view to itself.
        var middle = new Vector3(
            (places.Min(place => place.X) + places.Max(place => place.X)) / 2,
            0,
            (places.Min(place => place.Z) + places.Max(place => place.Z)) / 2
        );
        var (ahead, up) = (
            eye.Object.Forward,
            Vector3.Transform(Vector3.UnitY, eye.Object.Rotation)
        );
        // Half the view's height for each unit of depth. At 60 degrees it is about 0.577, so 1000
        // units away the view reaches 577 up and down and, at 16:9, about 1026 to each side.
        var high = MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        var distance = eye.m_MinDistance;
        // Backs off in steps of 25 until every ship is seen, or until the distance is no longer
        // below the maximum.
        while (distance < eye.m_MaxDistance && !places.TrueForAll(IsSeen))
            distance += 25;
        eye.SetPosition(middle, distance);

        bool IsSeen(Vector3 place)
        {
            // The camera stands at middle - ahead * distance, so this leads from the camera to the
            // ship.
            var way = place - middle + ahead * distance;
            var depth = Vector3.Dot(way, ahead) * high;
            // The lines run along Z, which is the view's width here. With an edge at 1026, a ship
            // may lie up to 796 from the middle, as HalfShip is kept free for her and her name.
            return Math.Abs(way.Z) + HalfShip < depth * UsualAspect
                && Vector3.Dot(way, up) is var height
                && height < depth * MostUp
                && height > -depth * MostDown;
        }
    }

    private void End()
    {
        if (isOver)
            return;
        // Models may still come after it.
        isOver = true;
        UIManager
            .Instance.PushWindowWithBlueprint(UIDefine.UIGuildFightEnd, false)
            ?.Get<UIGuildFightEndWindow>()
            ?.Show(Replay);
    }

    /// <summary>
    /// The group's place in start; -1 for a ship in none, which IsOwn treats like the defenders.
    /// </summary>
    private int GroupOf(UnionShipDetailData ship) =>
        unionInitData!
            .start.Values.ToList()
            .FindIndex(group => group.ship_list.Exists(fleet => fleet.ships.Contains(ship)));

    private void AddBar(UnionShipDetailData ship)
    {
        if (
            BloodParent == null
            || AssetLoader
                .Instance.LoadSceneObject(AssetFamilyName.UIFIGHT, nameof(ShipBlood))
                ?.Get<ShipBlood>()
                is not { } bar
        )
            return;
        bar.Init(
            BloodParent,
            ship.Row?.ShipName ?? "",
            ship.Row?.Quality ?? 1,
            ship.kind,
            ship.Row?.Level ?? 1,
            IsOwn(GroupOf(ship)) ? 1 : 2
        );
        bar.SetTarget(ship.GetElementTransform());
        // Hurt stores remain_hp even for ships without a bar, so a bar that comes late starts at
        // the right value. Math.Max keeps a total of 0 from dividing by zero.
        bar.SetValue((float)ship.remain_hp / Math.Max(1, ship.total_hp));
        bars[ship] = bar;
    }

    private void Hurt(UnionShipDetailData ship, int hp)
    {
        // hp is what is left, not the damage, so the change must be taken before remain_hp is
        // overwritten: from 500 to 380 the side's total changes by -120.
        BloodControl?.ChangeHp(hp - ship.remain_hp, !IsOwn(GroupOf(ship)));
        ship.remain_hp = hp;
        if (!bars.TryGetValue(ship, out var bar))
            return;
        bar.SetValue((float)hp / Math.Max(1, ship.total_hp));
        if (hp <= 0)
            bar.HideBlood();
    }
}
