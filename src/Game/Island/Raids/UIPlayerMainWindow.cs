/*
 * Shows the name and plunder of another player's port and, where a landing can follow, leads from
 * a tap to the fight. With a PlayerMainScene in the world, OnStarted stops after name and plunder;
 * else it sets up fleets, forbidden area, camera, taps and countdown. A tap runs through OnClick,
 * PayAndLand and SendRequest to Begin, which closes the window and starts the fight. IsClick bars
 * a second landing or an exit meanwhile, and the raid's data lives in PlayerMainSceneParams,
 * shared with RaidRoad.
 */
using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Effects;
using Saltmere.Game.Fleet;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>
/// Over another player's port, before the raid begins: which fleet goes, what there is to take, and the water on which
/// the player taps where it shall enter.
/// </summary>
public sealed class UIPlayerMainWindow : UIWindow
{
    /// <summary>What the eye looks at from afar, from the middle of the free water's near edge.</summary>
    private static readonly Vector2 Aim = new(650, -200);

    private const float Afar = 2900;

    public Button? btnExit;
    public Label? Name;
    public Label? BackTime;
    public SceneObject? ResourceBg;

    /// <summary>What the lines of plunder are copied from.</summary>
    public PlayerSourceCell? Cell;

    /// <summary>The player's fleets, from 1.</summary>
    public UICheckBoxControl? Fleets;

    /// <summary>What the landing costs.</summary>
    public Label? Oil;

    public FightAreaGrid? fightAreaGrid;

    /// <summary>What only a landing needs.</summary>
    public SceneObject[] ForLanding = [];

    private PlayerClick? playerClick;
    private FightReplayManager? fight;
    private CameraManager? view;
    private float distance;

    /// <summary>A landing, or the way home, has begun; taps wait.</summary>
    private bool IsClick;

    /// <summary>Where no fleet may enter: the islands with a margin.</summary>
    public IslandArea IslandArea { get; private set; }

    /// <summary>The fleet that goes, from 0. It is the one whose oil is counted, too.</summary>
    public static int SelectIndex => UIShipFleetManager.Instance.NowFleetIndex;

    private static PlayerMainSceneParams Raid => PlayerMainSceneParams.Instance;

    public static void Open(FightReplayManager fight)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIPLAYERMAIN, "UIPlayerMain", false)
            ?.Get<UIPlayerMainWindow>();
        window?.fight = fight;
    }

    public override bool IsCollide() => false;

    public void OnSelect(int index)
    {
        UIShipFleetManager.Instance.NowFleetIndex = index;
        ShowOil();
    }

    public void OnClick(Vector3 place)
    {
        if (IsClick || fight.IsGone())
            return;
        var map = FightMap.Instance;
        var (x, y) = ((int)(place.X / map.CellWidth), (int)(place.Z / map.CellWidth));
        if (IslandArea.IsInArea(x, y) || IsOutRange(x, y))
        {
            UITipUtil.ShowEx(Language.CLICK_GREEN_AREA);
            return;
        }
        // Cells are numbered from 1, row by row: on a map 40 wide, x 3 and y 2 give 3 + 80 + 1 =
        // 84. The range check above keeps x below the width, so no two cells share a number.
        var cell = x + y * map.MapWidth + 1;
        var protection = DataPool.Instance.roleDataMgr.ProtectEndTime;
        if (protection > TimeSync.Instance.GetServerTime())
            UIPvpProtectTipWindow.Ask(protection, () => PayAndLand(cell));
        else
            PayAndLand(cell);
    }

    public static bool IsOutRange(int x, int y)
    {
        var width = FightMap.Instance.MapWidth;
        return x < 0 || y < 0 || x >= width || y >= width;
    }

    /// <summary>Keeps the water around the islands free, and marks the rest.</summary>
    public void InitFightArea(IEnumerable<IslandObject> islands)
    {
        // Gathered in a local and stored when complete, since IslandArea is a struct and calls on
        // the property would change a copy. Islands whose kind has no config row add nothing.
        var area = default(IslandArea);
        foreach (var island in islands)
            if (ConfigIslandService.Instance.GetIslandInfo(island.IslandType) is { } row)
                area.CalculateArea(island.Cell, row.Size);
        area.AddConstArea();
        IslandArea = area;
        fightAreaGrid!.CreateArea(area);
    }

    /// <summary>Says why the fleet can't land; true when it has to stay.</summary>
    public bool IsShowTip()
    {
        if (!FleetOrders.Ships.Any())
        {
            UITipUtil.ShowEx(Language.EMPTY_WARSHIP);
            return true;
        }
        // Another fleet can be chosen here than the one that was looked at.
        if (FleetPlan.Load > FleetPlan.Limit)
        {
            FleetPlan.TellOverload(FleetPlan.Load - FleetPlan.Limit);
            return true;
        }
        return !FleetOrders.IsAttack(Language.SHIP_DAMAGE, Language.NO_WEAPONE);
    }

    /// <summary>Goes home. A landing that is on its way is paid for, so it comes first.</summary>
    public void OnButtonExitClick()
    {
        if (IsClick)
            return;
        // The button, StepBack and the end of the countdown all come here; the flag lets the first
        // of them cancel the raid and stops the rest.
        IsClick = true;
        RaidRoad.Cancel();
    }

    public override bool StepBack()
    {
        OnButtonExitClick();
        return true;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Name!.Text = $"{Raid.Name} {LevelText.Short(Raid.Lv)}";
        btnExit.onClickAddListener(OnButtonExitClick);
        foreach (var line in Cell!.List(ResourceBg!, Raid.RewardList))
            if (!line.IsCapacityMax)
                line.Num!.SetValue(ShortNumber.Short(line.MaxValue), "029FFFFF");
        if (Object.World.FindFirst<PlayerMainScene>() != null)
        {
            foreach (var part in ForLanding)
                part.SetActive(false);
            Name.Object.Parent!.Rect!.Size = new Vector2(560, 50);
            return;
        }
        // Boxes count from 1 and SelectIndex from 0: index 0 ticks box 1, and box 3 calls
        // OnSelect(2). The handler is attached after the first tick, so ShowOil needs its own
        // call.
        Fleets!.SetCheckBoxSelectedClick(SelectIndex + 1);
        Fleets.OnDataTypeChangeEvent = fleet => OnSelect(fleet - 1);
        ShowOil();
        // The area comes first, as StandBack aims by it and OnClick tests taps against it.
        InitFightArea(Object.World.FindFirst<BuildLoader>()?.GetIslandList() ?? []);
        StandBack();
        playerClick = new SceneObject("LandingTap").Add<PlayerClick>();
        playerClick.OnClickAction = OnClick;
        InitBackTime();
    }

    protected override void OnDestroyed()
    {
        fightAreaGrid?.Destroy();
        // The tap object is a scene object of its own, so it is destroyed here; over a scouted
        // port it was never made.
        if (!playerClick.IsGone())
            playerClick.Object.Destroy();
        base.OnDestroyed();
    }

    private void ShowOil()
    {
        // The price is hidden when the fleet costs nothing. A cost above the player's oil is
        // coloured but not refused here, as PayAndLand passes it to the resource conversion.
        Oil!.Object.Parent!.SetActive(FleetPlan.Oil > 0);
        var cost = FleetPlan.Oil.ToCurrencyFormat();
        Oil.Text = Localization.Instance.GetStringFormat(
            Language.RAID_COSTS_OIL,
            FleetPlan.Oil > DataPool.Instance.roleDataMgr.Oil
                ? StringColor.GetStringColor(cost, "E0533D")
                : cost
        );
    }

    /// <summary>Shows the port with the water before it.</summary>
    private void StandBack()
    {
        view = Object.World.FindFirst<CameraManager>();
        if (view == null || fight == null)
            return;
        // Kept so that Begin can put the camera back to this distance before the fight.
        distance = view.CameraDistance;
        var edge = FightMap.Instance.GetAreaPosition(
            (IslandArea.MinX + IslandArea.MaxX) / 2,
            IslandArea.MinY
        );
        view.SetCameraPosition(new Vector3(edge.X + Aim.X, view.TargetPos_y, edge.Z + Aim.Y), Afar);
    }

    private void InitBackTime()
    {
        // LeftTime lives in the raid's data and is lowered by the last callback below, so a window
        // opened again goes on from what is left; below 1 it starts afresh at 30 seconds.
        if (Raid.LeftTime < 1)
            Raid.ResumeTime();
        UITimeCountDownCommon.Count(
            BackTime!,
            TimeSync.Instance.GetServerTime() + Raid.LeftTime,
            OnButtonExitClick,
            Localization.Instance.GetString(Language.PVP_EXIT_PREVIEW),
            () => Raid.LeftTime--
        );
    }

    private void PayAndLand(int cell)
    {
        if (IsShowTip())
            return;
        // Read once, so the sum that is converted is also the one that SendRequest shows as spent
        // and keeps as OilCost.
        var oil = FleetPlan.Oil;
        ResourceConversionManager.Instance.ShowResourceConversion(
            0,
            0,
            oil,
            0,
            _ => SendRequest(cell, oil)
        );
    }

    private void SendRequest(int cell, int oil)
    {
        // Tested again, because the exit or the countdown may have set the flag while a dialog
        // waited for its answer.
        if (IsClick)
            return;
        IsClick = true;
        var request = new PvpAttackRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                // IsClick stays set after a success, so no tap or exit can come between the paid
                // landing and Begin. LeftTime goes back to 30 for the next countdown.
                UITimeCountDownCommon.Remove(BackTime!);
                Raid.ResumeTime();
                Raid.OilCost = oil;
                UIShipFleetManager.ShowSourceTip(-oil, RewardType.OIL);
                FightSceneParams.Instance.InitSceneId(reply.JsonObject, FightType.Pvp);
                StartRoutine(Begin(cell));
            },
            OnError = _ => AllowAgain(),
            OnFail = AllowAgain,
        };
        if (Raid.IsRevenge == 1)
            request.PvpRevengeAttack(Raid.atk_id, SelectIndex + 1, cell, Raid.revengeMail_id);
        else
            request.Attack(Raid.IslandId, SelectIndex + 1, cell);

        void AllowAgain()
        {
            // If the countdown ran out while the request was under way, its call to
            // OnButtonExitClick was ignored because of IsClick. A missing countdown therefore
            // means that the time is up, and the exit is made up for here. The flag has to be
            // cleared first, or this call would be ignored too.
            IsClick = false;
            if (BackTime!.Object.Get<UITimeCountDownCommon>() == null)
                OnButtonExitClick();
        }
    }

    private IEnumerator Begin(int cell)
    {
        yield return Wait.Seconds(FightRoad.SecondsToEnter);
        // Held in a local, as the window is popped before the fight is used.
        var begun = fight;
        view?.CameraDistance = distance;
        UIManager.Instance.PopWindow(this);
        if (!begun.IsGone())
            begun.OnPvpFightStart(
                cell,
                new RaidInfo(Raid.Name, Raid.Lv, Raid.RewardList, Raid.OilCost)
            );
    }
}
