using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Game.Factory;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// Repairs, finishes, sells and fits out ships, as all lists of ships offer it: it asks the player, and then the server.
/// </summary>
public static class ShipCare
{
    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    private static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    /// <summary>The text that says why a ship can't be sold; 0 when she can.</summary>
    public static int WhyKept(ShipItemData ship) =>
        ship.Expedition_BaseId != 0 ? Language.SHIP_KEPT_EXPEDITION
        : ship.IsUse(ShipUseType.FLEET_USE) ? Language.SHIP_KEPT_FLEET
        : ship.IsUse(ShipUseType.UNION_FLEET_USE) ? Language.SHIP_KEPT_GUILD
        : ship.IsUse(ShipUseType.RES_ISLAND_USE) ? Language.SHIP_KEPT_ISLAND
        : ship.IsUse(ShipUseType.PORT_USE) ? Language.SHIP_KEPT_PORT
        : ship.IsLock ? Language.SHIP_KEPT_LOCKED
        : 0;

    public static bool IsUnderRepair(ShipItemData ship) =>
        ship.RepairEndTime - TimeSync.Instance.GetServerTime() >= 1;

    /// <summary>Whether all that are hurt are being repaired already, and there are any.</summary>
    public static bool AreAllUnderRepair(IEnumerable<ShipItemData> ships)
    {
        var hurt = ships.Where(ship => !ship.GetFullHp()).ToList();
        return hurt.Count > 0 && hurt.TrueForAll(ship => ship.RepairEndTime != 0);
    }

    /// <summary>Shows what a repair costs, and begins it when the player agrees.</summary>
    public static void Repair(int shipId, Action? begun = null)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIDOCK, "UIShipRepair", false)
            ?.Get<UIShipRepairWindow>();
        if (window == null)
            return;
        window.ShipId = shipId;
        window.OnRepairConfirmEvent = id =>
        {
            if (UIDockManger.Instance.NowOpScene != UIDockManger.OpenScene.Main)
                return;
            if (!IsOwn(id))
            {
                UIManager.Instance.PopWindow(window);
                return;
            }
            new ShipRepairRequest
            {
                Owner = window,
                OnSuccess = _ => UIManager.Instance.PopWindow(window),
            }.Repair(id);
            begun?.Invoke();
        };
    }

    /// <summary>Begins the repair of all that are hurt; those that are under repair have been paid for.</summary>
    public static void RepairAll(IEnumerable<ShipItemData> ships, Action send)
    {
        var cost = ShipDataInfoManager.Instance.GetShipRepairCost([
            .. ships
                .Where(ship => !ship.GetFullHp() && ship.RepairEndTime == 0)
                .Select(ship => ship.ShipId),
        ]);
        ResourceConversionManager.Instance.ShowResRepairSHip(
            JsonUtil.GetInt64(cost, "gold", 0),
            JsonUtil.GetInt64(cost, "steel", 0),
            JsonUtil.GetInt64(cost, "oil", 0),
            JsonUtil.GetInt64(cost, "aluminum", 0),
            _ => send()
        );
    }

    /// <summary>Ends a running repair now: for stored time, and diamonds for what that doesn't cover.</summary>
    public static void Finish(int shipId, Action? asked = null)
    {
        if (Ships.GetShipItemData(shipId) is not { } ship)
            return;
        var left = ship.RepairEndTime - TimeSync.Instance.GetServerTime();
        if (Role.Diamond == 0 && Diamonds(left) > 0)
            UITipUtil.ShowEx(Language.code_114);
        else if (Role.MilitaryAccelerateTime > 0)
            UIMessageUtil.ShowMsgBox(
                Text(Language.DIAMOND_SPEEDUP_TITLE),
                Text(Language.ACCELERATE_TIP, Text(Language.MILITARY_TITLE)) + "\n" + Price(left),
                Send
            );
        else
            UIFactoryAccelerateWindow.Open(
                ship.RepairEndTime,
                () =>
                {
                    Send();
                    asked?.Invoke();
                }
            );

        void Send()
        {
            if (IsOwn(shipId))
                new ShipDirectRepairRequest().DirectRepair(shipId);
        }
    }

    /// <summary>The same for all repairs under way among some ships.</summary>
    /// <param name="atEnd">What to do when their time has run out already.</param>
    public static void FinishAll(IEnumerable<ShipItemData> ships, Action send, Action? atEnd = null)
    {
        var now = TimeSync.Instance.GetServerTime();
        var left = ships.Sum(ship => Math.Max(0, ship.RepairEndTime - now));
        if (left == 0)
        {
            UITipUtil.ShowEx(Language.SHIP_NOT_NEED_REPAIR);
            atEnd?.Invoke();
        }
        else
            UIMessageUtil.ShowMsgBox(Text(Language.ISLANDMAP_UI_RES_COST), Price(left), send);
    }

    /// <summary>Asks for a ship's new name.</summary>
    public static void Rename(int shipId) =>
        UIShipAsseChangeNameWindow.Open(name =>
        {
            if (IsOwn(shipId))
                new ShipRequest().SetShipName(shipId, name);
        });

    /// <summary>Shows what a ship brings, and sells her when the player agrees.</summary>
    /// <param name="sold">Comes before the news of her leave.</param>
    public static void Sell(int shipId, Action? asked = null, Action? sold = null)
    {
        var reason =
            Ships.GetShipItemData(shipId) is { IsLock: true } ? Language.SHIP_LOCK_NOT_SELL
            : Ships.GetShipItemData(shipId) is { Expedition_BaseId: not 0 }
                ? Language.EXPEDITION_ALREADY_IN
            : Ships.IsShipUse(shipId) ? Language.SHIP_IN_USE
            : 0;
        if (reason != 0)
        {
            UITipUtil.ShowEx(reason);
            return;
        }
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIDOCK, "UIShipSold", false)
            ?.Get<UIShipSoldWindow>();
        if (window == null)
            return;
        window.ShipId = shipId;
        window.InitDockShip();
        window.OnSellConfirmEvent = () =>
        {
            var request = new ShipSellRequest
            {
                Always = _ => window.TellGains(),
                OnSuccess = _ => sold?.Invoke(),
            };
            request.Sell(shipId);
            asked?.Invoke();
        };
    }

    /// <summary>A sale may be answered while the player is asked about something else.</summary>
    private static bool IsOwn(int shipId) => Ships.GetShipItemData(shipId) != null;

    /// <summary>Shows one of the player's ships in the dock, to be fitted out.</summary>
    /// <param name="choice">The ships that he can go through there; null keeps those of the last time.</param>
    public static void FitOut(int shipId, List<int>? choice, ChangeSceneData from) =>
        GoToDock(shipId, choice, false, from);

    /// <summary>The same from a scene with a fleet, whatever that sails for.</summary>
    public static void FitOutOfFleet(int shipId, ChangeSceneData from) =>
        GoToDock(shipId, [shipId], true, from);

    private static void GoToDock(
        int shipId,
        List<int>? choice,
        bool isFromFleet,
        ChangeSceneData from
    )
    {
        var dock = DockSceneParams.Instance;
        (dock.ShipID, dock.isEnemy, dock.isHideFleetButton) = (shipId, false, isFromFleet);
        dock.DataList = choice ?? dock.DataList;
        WayBack.Go(AssetFamilyName.SCENE_DOCK, from);
    }

    /// <summary>For what the stored time doesn't cover.</summary>
    private static long Diamonds(int seconds) =>
        ResourceConversionManager.Instance.ResourceConversionToDiamond(
            ResourceType.TIME,
            Math.Max(0, seconds - Role.MilitaryAccelerateTime),
            0
        );

    private static string Price(int seconds)
    {
        var stored = (int)Math.Min(seconds, Role.MilitaryAccelerateTime);
        var time =
            stored == 0
                ? ""
                : Text(Language.USE_MILITARY_TIME, Timestamp.AccelerateTimeToString(stored));
        var diamonds =
            stored == seconds ? "" : Text(Language.STORE_DIAMOND_LIST_NAME, Diamonds(seconds));
        return string.Join("\n", new[] { time, diamonds }.Where(part => part != ""));
    }

    private static string Text(int id, params object[] values) =>
        Localization.Instance.GetStringFormat(id, values);
}
