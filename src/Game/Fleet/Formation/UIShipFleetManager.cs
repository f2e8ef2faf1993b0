using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// What the fleet screen is for: whoever opens it sets its type and target first. It also holds the ways from there into
/// fights, by type.
/// </summary>
public sealed class UIShipFleetManager : SingletonMono<UIShipFleetManager>
{
    private const int MoreTonnage = 23;

    public int NowFleetIndex { get; set; }

    /// <summary>A <see cref="ShipFleetType"/>.</summary>
    public int NowShipFleetType { get; set; }

    /// <summary>A number for the scene that the player came from, for scripts.</summary>
    public int PreviousWindowsType { get; set; }

    /// <summary>The resource island whose defence is put together.</summary>
    public int ConfigDefendIslandId { get; set; }

    public List<FleetShipItemData> Defend_Ship_List { get; set; } = [];

    /// <summary>The campaign's stage or the island that is attacked.</summary>
    public int CurrentCarboneAttackId { get; set; }

    /// <summary>The kind of the attacked resource island, at which the map opens next. Its number is <see cref="CurrentCarboneAttackId"/>.</summary>
    public int CurrentAttackResIslandId { get; set; }

    public int GoldCost { get; set; }
    public int OilCost { get; set; }
    public int SteelCost { get; set; }
    public int AluminiumCost { get; set; }

    /// <summary>The island's defence has changed.</summary>
    public Action? OnResIslandDefFleetChanageEvent
    {
        get;
        set
        {
            field = value;
            // A window that has gone hears nothing, and needn't be kept for it.
            (value?.Target as Component)?.WhenDestroyed += _ =>
                field = field == value ? null : field;
        }
    }

    /// <summary>What the window does for a type when it opens; ways into a fight set its attack action.</summary>
    public Dictionary<int, Action> all_attack_list { get; } = [];

    /// <summary>What the dock's level and the port's bonuses allow a fleet to carry.</summary>
    public int ConfigFleetCost => PortWorth.Now.DockLoad;

    /// <summary>The same with research and cards.</summary>
    public int MaxFleetCost => PortWorth.Now.FleetLoad;

    public int NowFleetCost => FleetPlan.LoadOf(FleetPlan.OwnShips);

    private static UIShipFleetWindow? Window => World.Current.FindFirst<UIShipFleetWindow>();

    public bool IsDontDestroy() => true;

    public override void OnAwake()
    {
        NowShipFleetType = ShipFleetType.EditFleet;
        all_attack_list.Clear();
        all_attack_list.Add(ShipFleetType.CarbonAttack, CarboneAttack);
        all_attack_list.Add(ShipFleetType.ResIslandDefend, ConfigIslandData);
        all_attack_list.Add(ShipFleetType.ResIslandAttack, ResIslandAttack);
        all_attack_list.Add(ShipFleetType.PvpAttack, PvPAttack);
    }

    public override void OnPlayerLogout()
    {
        OnAwake();
        // Another player's fleets begin with his first.
        NowFleetIndex = PreviousWindowsType = 0;
        CurrentCarboneAttackId = CurrentAttackResIslandId = ConfigDefendIslandId = 0;
        GoldCost = OilCost = SteelCost = AluminiumCost = 0;
        Defend_Ship_List = [];
        OnResIslandDefFleetChanageEvent = null;
    }

    public void ClearCarboneData() =>
        (NowShipFleetType, CurrentCarboneAttackId) = (ShipFleetType.EditFleet, 0);

    public void ConfigIslandData()
    {
        Window?.SetIslandId(ConfigDefendIslandId);
        Window?.SetFleetShipList(Defend_Ship_List);
    }

    public void CarboneAttack()
    {
        if (Window is { } window)
            window.OnSelectFleetClick = fleet =>
                CampaignAttack.Begin(
                    CurrentCarboneAttackId,
                    fleet,
                    window.AllowAgain,
                    () =>
                    {
                        if (window.IsGone())
                            ClearCarboneData();
                        else
                            window.AllowAgain();
                    }
                );
    }

    public void ResIslandAttack()
    {
        if (Window is { } window)
            window.OnSelectFleetClick = fleet =>
                new ResIslandRequest
                {
                    Owner = window,
                    Always = reply =>
                        FightRoad.EnterOnce(
                            reply.JsonObject,
                            FightType.ResIsland,
                            window.AllowAgain
                        ),
                    OnError = _ => window.SetButtonEnable(true),
                    OnFail = () => window.SetButtonEnable(true),
                }.Attack(CurrentCarboneAttackId, fleet);
    }

    /// <summary>A raid goes without the number of a fleet; the port is chosen already.</summary>
    public void PvPAttack()
    {
        if (Window is { } window)
            window.OnSelectFleetClick = _ => RaidRoad.Claim(window);
    }

    public IEnumerator DelayLoadScenes(JsonData? reply, float seconds) =>
        FightRoad.Enter(reply, FightType.Carbon, seconds);

    /// <summary>Shows an amount of a kind of reward as it is gained or spent.</summary>
    public static void ShowSourceTip(long amount, int rewardType)
    {
        var goods = GoodsDataManager.Instance.GetGoodType(rewardType);
        goods.InitGoodsData(0, 1, (int)amount);
        UITipUtil.ShowSourceTipUI(goods);
    }
}
