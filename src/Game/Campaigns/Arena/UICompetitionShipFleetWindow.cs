using Saltmere.Core.Events;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>Puts the arena's fleet together: nine places on the water, and the strip of the player's ships.</summary>
public sealed partial class UICompetitionShipFleetWindow : UIComponentCollectWindow
{
    /// <summary>Seconds between two tips that say the same.</summary>
    private const float TipsApart = 0.5f;

    public UICompetitionFleetBar? Ships;

    private readonly Dictionary<int, UICompetitionFleetGrid> dicGrid = [];
    private readonly List<ShipGroupData> groupDataList = [];
    private int currentGroup;
    private float msgTime = TipsApart;

    /// <summary>For scripts, which may want to go on from here.</summary>
    public static Action? attackAction
    {
        get => Arena.AttackAction;
        set => Arena.AttackAction = value;
    }

    /// <summary>Which of the player's two fleets is shown.</summary>
    public static bool isAttack
    {
        get => Arena.IsAttack;
        set => Arena.IsAttack = value;
    }

    private static ArenaDataManager Arena => DataPool.Instance.arenaDataMgr;

    private static int MaxCost => UIShipFleetManager.Instance.MaxFleetCost;

    private ShipGroupData Group => groupDataList[currentGroup];

    public override bool IsHideMainCamera() => false;

    public bool IsInFleet(int shipId) =>
        groupDataList.Count > 0 && Group.shipdic.Values.Any(ship => ship?.ShipId == shipId);

    public int GetLoadedWeight() => LoadOf(Group.shipdic.Values);

    public void RefreshLoadedWeightAndPower()
    {
        var (load, limit) = (GetLoadedWeight(), MaxCost);
        var isOver = load > limit;
        var text = load.ToCurrencyFormat();
        Write(
            "Text_WeightValue",
            $"{(isOver ? StringColor.GetStringColor(text, StringColorType.Red) : text)}/{limit.ToCurrencyFormat()}"
        );
        GetTargetUIComponent<Slider>("Slider_LoadSlider")?.Value = isOver
            ? 1
            : (float)load / Math.Max(1, limit);
        GetTargetUIComponent<Button>("Button_save").SetIdle(isOver);
        RefreshTotalPower();
    }

    public void RefreshTotalPower() =>
        Write("Text_PowerValue", $"{Group.shipdic.Values.Sum(ship => ship?.FightPower ?? 0)}");

    /// <summary>Shows in the strip who has been chosen.</summary>
    public void RefreshShipList() => Ships?.BottomUpdate();

    /// <summary>Gives a ship the first free place, or tells why she can't have one.</summary>
    /// <returns>Whether she has got it.</returns>
    public bool ButtonGoFleet(ShipItemData ship)
    {
        if (IsInFleet(ship.ShipId))
            TipOnce(Language.FORMATION_SHIP_USED);
        else if (ship.IsNotWeapon())
            TipOnce(Language.FLEET_SHIP_NOT_EQUIP);
        else if (GetLoadedWeight() + LoadOf([ship]) > MaxCost)
            FleetPlan.TellOverload(GetLoadedWeight() + LoadOf([ship]) - MaxCost);
        else if (Group.ValidPositionEmpty is var place && !dicGrid.ContainsKey(place))
            UITipUtil.ShowEx(Language.FLEETSHIP_FULL);
        else
        {
            Put(place, ship);
            Refresh();
            EventEmitter.Instance.Emit(UIEventType.ARENA_FLEET_DRAG_OK, null);
            return true;
        }
        return false;
    }

    /// <summary>Leads to the dock; what isn't saved waits here.</summary>
    public void Equip(int shipId)
    {
        Arena.Draft = Group;
        ShipCare.FitOutOfFleet(shipId, WayBack.Here(this));
    }

    /// <param name="saved">Runs once the server has taken it.</param>
    public void SaveFleet(Action? saved = null)
    {
        if (!IsGroupValid())
        {
            UITipUtil.ShowEx(Language.EMPTY_DEF_WARSHIP);
            return;
        }
        if (GetLoadedWeight() > MaxCost)
        {
            FleetPlan.TellOverload(GetLoadedWeight() - MaxCost);
            return;
        }
        var (group, attacks) = (groupDataList[0], isAttack);
        new ArenaRequest
        {
            Owner = this,
            Always = _ =>
            {
                if (attacks)
                    UICompetitionWindow.SaveAttackGroup(group);
                else
                    UICompetitionWindow.SaveDefenderGroup(group);
                UITipUtil.ShowEx(Language.ARENA_SAVE_FLEET_SUC);
            },
            OnSuccess = _ => saved?.Invoke(),
        }.SetArenaFleet(group);
    }

    /// <summary>For scripts, which may refuse a fleet.</summary>
    public bool IsGroupValid() => true;

    public void ReturnToUICompetitionWindow() => UICompetitionWindow.ShowCompetitionWindow(false);

    protected override void OnStarted()
    {
        base.OnStarted();
        Write("Text_des_shipload", Localization.Instance.GetString(Language.ARENA_WEIGHT));
        Write("Text_save", Localization.Instance.GetString(Language.ARENA_SAVE_FLEET));
        GetTargetUIComponent<Button>("Button_save").onClickAddListener(() => SaveFleet());
        Object.GetInChildren<UITopPanelTempBase>()!.OnPopEvent = Leave;
        BindPlaces();
        InitGroupData();
        GetTargetUIComponent<UICSList>("UICSList_group")
            ?.Init(groupDataList.Count, FillGroup, canDrag: false);
        ShowGroup();
    }

    protected override void OnFrame() => msgTime += Clock.Delta;

    private static int LoadOf(IEnumerable<ShipItemData?> ships) =>
        ships.Sum(ship =>
            ship == null ? 0 : ShipDataInfoManager.Instance.GetNowShipLoad(ship.ShipId)
        );

    private void InitGroupData()
    {
        var known = UICompetitionWindow.groupData.ElementAtOrDefault(isAttack ? 0 : 1);
        var group = Arena.Draft ?? new ShipGroupData(known ?? new ServerShipGroupData());
        Arena.Draft = null;
        group.ForgetLost();
        group.gourpid = isAttack ? 1 : 2;
        group.isGroupSelected = true;
        group.gourpname = Localization.Instance.GetString(
            isAttack ? Language.ARENA_ATTAK : Language.ARENA_DEFENCE
        );
        group.shipContainer = Object.World.Find("3DUI_attack");
        groupDataList.Add(group);
    }

    private void FillGroup(UICSListItem cell, int index)
    {
        var group = groupDataList[index];
        cell.GetTargetUIComponent<Image>("Image_select")?.Object.SetActive(group.isGroupSelected);
        cell.GetTargetUIComponent<Image>("Image_unselect")
            ?.Object.SetActive(!group.isGroupSelected);
        cell.GetTargetUIComponent<Label>("Text_groupname")?.Text = group.gourpname;
        cell.SetAction(at =>
        {
            if (at == currentGroup)
                return;
            Group.isGroupSelected = false;
            currentGroup = at;
            Group.isGroupSelected = true;
            GetTargetUIComponent<UICSList>("UICSList_group")?.SetItemCount(groupDataList.Count);
            ShowGroup();
        });
    }

    private void ShowGroup()
    {
        foreach (var group in groupDataList)
            group.shipContainer?.SetActive(group.isGroupSelected);
        foreach (var (place, child) in Group.shipContainer?.Children.ToArray().Index() ?? [])
        {
            var grid = dicGrid[place] = child.GetOrAdd<UICompetitionFleetGrid>();
            grid.InitShipItemData(place, Group.shipdic.GetValueOrDefault(place));
            grid.SetMouseUpAction((at, _, _) => OnRelease(at));
        }
        Refresh();
    }

    /// <summary>Shows a ship at a place, or nobody, and keeps it in the group.</summary>
    private void Put(int place, ShipItemData? ship)
    {
        Group.shipdic[place] = ship;
        dicGrid[place].SetShipItemData(ship);
    }

    private void Refresh()
    {
        RefreshShipList();
        RefreshLoadedWeightAndPower();
    }

    /// <summary>What isn't saved is lost only when the player says so.</summary>
    private void Leave()
    {
        if (!UICompetitionWindow.IsGroupChange(groupDataList, isAttack))
        {
            ReturnToUICompetitionWindow();
            return;
        }
        UIMessageUtil.ShowMsgBox(
            Localization.Instance.GetString(Language.STORE_BUFF_CHECK_TITLE),
            Localization.Instance.GetString(Language.ARENA_WHETHER_SAVE_FLEET),
            () => SaveFleet(ReturnToUICompetitionWindow),
            ReturnToUICompetitionWindow
        );
    }

    private void TipOnce(int text)
    {
        if (msgTime < TipsApart)
            return;
        msgTime = 0;
        UITipUtil.ShowEx(text);
    }

    private void Write(string part, string text) => GetTargetUIComponent<Label>(part)?.Text = text;
}
