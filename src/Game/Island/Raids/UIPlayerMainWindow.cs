using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Fleet;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Over a rival's port, before the raid begins: the player taps where his fleet shall enter.</summary>
public sealed class UIPlayerMainWindow : UIWindow
{
    private const int SecondsToChoose = 30;

    public Button? btnExit;
    public Label? Name;
    public Label? BackTime;
    public FightAreaGrid? fightAreaGrid;

    private TapGesture? tap;
    private FightReplayManager? fight;

    /// <summary>A landing is on its way; taps wait.</summary>
    private bool isClick;

    /// <summary>Where no fleet may enter: the islands with a margin.</summary>
    public IslandArea IslandArea { get; private set; }

    public static void Open(FightReplayManager fight)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIPLAYERMAIN, "UIPlayerMain", false)
            ?.Get<UIPlayerMainWindow>();
        window?.fight = fight;
    }

    /// <summary>The smallest box around some islands, widened by a margin and cut at the map's edges.</summary>
    /// <param name="islands">Their corner cells and sides.</param>
    public static IslandArea AreaOf(
        IEnumerable<(int Cell, int Size)> islands,
        int margin,
        int width
    )
    {
        var corners = islands
            .Select(island =>
                (X: (island.Cell - 1) % width, Y: (island.Cell - 1) / width, island.Size)
            )
            .ToList();
        return corners.Count == 0
            ? default
            : new IslandArea(
                Math.Max(0, corners.Min(each => each.X) - margin),
                Math.Min(width, corners.Max(each => each.X + each.Size) + margin),
                Math.Max(0, corners.Min(each => each.Y) - margin),
                Math.Min(width, corners.Max(each => each.Y + each.Size) + margin)
            );
    }

    public override bool IsCollide() => false;

    public void OnClick(Vector3 place)
    {
        if (isClick || fight.IsGone())
            return;
        var map = FightMap.Instance;
        var (x, y) = ((int)(place.X / map.CellWidth), (int)(place.Z / map.CellWidth));
        var isInside =
            x >= IslandArea.MinX
            && x < IslandArea.MaxX
            && y >= IslandArea.MinY
            && y < IslandArea.MaxY;
        if (isInside || x < 0 || y < 0 || x >= map.MapWidth || y >= map.MapWidth)
        {
            UITipUtil.ShowEx(Language.CLICK_GREEN_AREA);
            return;
        }
        var cell = x + y * map.MapWidth + 1;
        var protection = DataPool.Instance.roleDataMgr.ProtectEndTime;
        if (protection > TimeSync.Instance.GetServerTime())
            UIPvpProtectTipWindow.Ask(protection, () => PayAndLand(cell));
        else
            PayAndLand(cell);
    }

    private void PayAndLand(int cell) =>
        ResourceConversionManager.Instance.ShowResourceConversion(
            0,
            0,
            FleetPlan.Oil,
            0,
            _ => Land(cell, (int)FleetPlan.Oil)
        );

    protected override void OnStarted()
    {
        base.OnStarted();
        var target = RaidTarget.Instance;
        Name!.Text = $"{target.Name}  Lv.{target.Lv}";
        btnExit.onClickAddListener(RaidRoad.Cancel);
        IslandArea = AreaOf(
            (Object.World.FindFirst<BuildLoader>()?.GetIslandList() ?? []).Select(island =>
                (
                    island.Cell,
                    ConfigIslandService.Instance.GetIslandInfo(island.IslandType)?.Size ?? 0
                )
            ),
            Const.ISLAND_UNSELECT_AREA,
            FightMap.Instance.MapWidth
        );
        fightAreaGrid!.CreateArea(IslandArea);
        tap = new SceneObject("LandingTap").Add<TapGesture>();
        tap.Recognised.Add(gesture =>
        {
            if (gesture.HasHit)
                OnClick(gesture.Hit.Point);
        });
        UITimeCountDownCommon.Count(
            BackTime!,
            TimeSync.Instance.GetServerTime() + SecondsToChoose,
            () =>
            {
                if (!isClick)
                    RaidRoad.Cancel();
            },
            Localization.Instance.GetString(Language.PVP_EXIT_PREVIEW)
        );
    }

    protected override void OnDestroyed()
    {
        fightAreaGrid?.Destroy();
        if (!tap.IsGone())
            tap.Object.Destroy();
        base.OnDestroyed();
    }

    private void Land(int cell, int oil)
    {
        isClick = true;
        var target = RaidTarget.Instance;
        new PvpAttackRequest
        {
            OnSuccess = reply =>
            {
                UIShipFleetManager.ShowSourceTip(-oil, RewardType.OIL);
                FightSceneParams.Instance.InitSceneId(reply.JsonObject, FightType.Pvp);
                StartRoutine(Begin(cell, oil));
            },
            OnError = _ => isClick = false,
            OnFail = () => isClick = false,
        }.Attack(target.IslandId, target.Fleet, cell);
    }

    private IEnumerator Begin(int cell, int oil)
    {
        yield return Wait.Seconds(RaidRoad.SecondsToEnter);
        var (target, begun) = (RaidTarget.Instance, fight);
        UIManager.Instance.PopWindow(this);
        if (!begun.IsGone())
            begun.OnPvpFightStart(
                cell,
                new RaidInfo(target.Name, target.Lv, target.RewardList, oil)
            );
    }
}
