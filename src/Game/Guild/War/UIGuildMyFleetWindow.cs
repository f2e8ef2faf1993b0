using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The player's five fleets for the guild's war, and the ships that he can give to them.</summary>
public sealed class UIGuildMyFleetWindow : ClosableWindow
{
    public List<UIGuildMyFleetCard> Cards = [];
    public ShipStrip? Strip;

    private int chosen = 1;

    private static GuildFleetDataManager Fleets => DataPool.Instance.guildFleetDataMgr;

    public override bool IsHideMainCamera() => true;

    /// <summary>Opens it once the fleets are known.</summary>
    public static void Open() =>
        Load(() => UIManager.Instance.PushWindowWithBlueprint(UIDefine.UIGuildMyFleet, true));

    public static void Load(Action known) =>
        new GuildFleetRequest
        {
            OnSuccess = reply =>
            {
                Fleets.Init(JsonUtil.GetJsonObject(reply.JsonObject, "union_fleet"));
                known();
            },
        }.Info();

    public void OnGuildFleet() => RefreshSoon(Refresh);

    public void OnShip() => RefreshSoon(Refresh);

    /// <summary>Whether the chosen fleet lies in the capital and can take another ship.</summary>
    public bool HasRoom =>
        Fleets.GettUnionFleetByIndex(chosen) is not { } fleet
        || fleet is { CorpsId: 0, MoveEndTime: 0, StrongholdNow: <= WarMap.Capital }
            && fleet.ListFleetShip.Count < Const.UNION_FLEET_SHIP_NUM;

    /// <summary>Gives a ship to the chosen fleet; the server says why where it can't be.</summary>
    public void Add(int shipId) =>
        Set(chosen, [.. (Fleets.GetUnionShipFleetByIndex(chosen) ?? []).Append(shipId)]);

    protected override void OnStarted()
    {
        base.OnStarted();
        foreach (var (at, card) in Cards.Index())
        {
            card.Chosen = () =>
            {
                chosen = at + 1;
                Refresh();
            };
            card.TakenOut = ship =>
                Set(at + 1, [.. Fleets.GetUnionShipFleetByIndex(at + 1)!.Where(id => id != ship)]);
        }
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnGuildFleet, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
        Refresh();
    }

    private static void Set(int fleet, List<int> ships) =>
        new GuildFleetRequest().SetFleet(
            fleet,
            JsonData.NewArray(ships.Select(id => (JsonData)id))
        );

    private void Refresh()
    {
        foreach (var (at, card) in Cards.Index())
            card.Show(at + 1, Fleets.GettUnionFleetByIndex(at + 1), at + 1 == chosen);
        Strip!.OnShipTypeChangeClick(ShipType.All);
    }
}

/// <summary>One of the fleets with its ships; a tap on a ship takes her out.</summary>
public sealed class UIGuildMyFleetCard : Component
{
    public Button? Button;
    public Label? Title;
    public Label? State;
    public Label? Power;
    public SceneObject? Mark;
    public Button? BtnRepair;
    public Button? BtnHome;

    /// <summary>A button each, with the ship's picture and name.</summary>
    public List<Button> Ships = [];

    private GuildFleetItemData? fleet;
    private int number;

    [Derived]
    public Action? Chosen { get; set; }

    [Derived]
    public Action<int>? TakenOut { get; set; }

    public void Show(int number, GuildFleetItemData? fleet, bool isChosen)
    {
        (this.number, this.fleet) = (number, fleet);
        Title!.Text = Localization.Instance.GetStringFormat(Language.WAR_FLEET, number);
        State!.Text = UIGuildWarFleetButton.Describe(fleet);
        Power!.Text = (fleet?.Power ?? 0).ToCurrencyFormat();
        Mark!.SetActive(isChosen);
        var isHurt = false;
        foreach (var (at, place) in Ships.Index())
        {
            var ship = DataPool.Instance.shipDataMgr.GetShipItemData(
                fleet?.ListFleetShip.ElementAtOrDefault(at) ?? 0
            );
            isHurt |= ship?.IsDamage() == true;
            var icon = place.Object.Find("Icon")!;
            icon.SetActive(ship != null);
            if (ship?.ShipConfig is { } row)
                icon.Get<Image>().SetSprite(AssetFamilyName.ATLAS_SHIP, row.Icon);
            place.Object.Find("Name")!.Get<Label>()!.Text = ship?.FullName ?? "";
            place.Object.Find("Hurt")!.SetActive(ship?.IsDamage() == true);
        }
        BtnRepair!.Object.SetActive(isHurt);
        BtnHome!.Object.SetActive(
            fleet is { CorpsId: 0, MoveEndTime: 0, StrongholdNow: > 1, ListFleetShip.Count: > 0 }
        );
    }

    protected override void OnStarted()
    {
        Button.onClickAddListener(() => Chosen?.Invoke());
        BtnRepair.onClickAddListener(() =>
            new GuildFleetRequest().Repair(new JsonData { ["fleet_index"] = number })
        );
        BtnHome.onClickAddListener(() => new GuildFleetRequest().BackCapital(number));
        foreach (var (at, place) in Ships.Index())
            place.onClickAddListener(() =>
            {
                Chosen?.Invoke();
                if (fleet?.ListFleetShip.ElementAtOrDefault(at) is > 0 and var ship)
                    TakenOut?.Invoke(ship);
            });
    }
}

/// <summary>The ships below the fleets.</summary>
public sealed class GuildFleetStrip : ShipStrip
{
    protected override bool StaysInPlace => true;
}

/// <summary>The strongest first, and those that serve elsewhere last.</summary>
public sealed class GuildFleetStripList : ShipStripList
{
    protected override bool IsListed(ShipItemData ship) => !ship.IsUse(ShipUseType.UNION_FLEET_USE);

    protected override IEnumerable<ShipItemData> Sort(IEnumerable<ShipItemData> ships) =>
        ships
            .OrderBy(ship => ship.IsUse())
            .ThenByDescending(ship => ShipDataInfoManager.Instance.GetShipPower(ship.ShipId));
}

/// <summary>A ship of the strip.</summary>
public sealed class GuildFleetStripCell : ShipStripCell
{
    public override bool IsUse => cellData is { } ship && (IsInOwnFleet || IsBusy(ship));

    private bool IsInOwnFleet => FleetPlan.FleetsOf(ShipId).Count > 0;

    public override void OnClickEquipBtn() =>
        ShipCare.FitOutOfFleet(ShipId, WayBack.Here(UIGuildMyFleetWindow.Open));

    public override void OnClickGoButton()
    {
        HideInfoPanel();
        if (
            cellData is not { } ship
            || Object.GetInParents<UIGuildMyFleetWindow>() is not { } window
        )
            return;
        if (IsBusy(ship))
            UITipUtil.ShowEx(Language.WAR_SHIP_BUSY);
        else if (!IsInOwnFleet || !window.HasRoom)
            window.Add(ship.ShipId);
        else
            UIMessageUtil.ShowMsgBox(
                ship.FullName,
                Localization.Instance.GetStringFormat(
                    Language.WAR_SHIP_IN_FLEET,
                    string.Join(", ", FleetPlan.FleetsOf(ship.ShipId))
                ),
                () => FleetPlan.Withdraw(ship.ShipId, () => window.Add(ship.ShipId))
            );
    }

    /// <summary>Whether she serves where she can't leave from here. The arena doesn't need her herself.</summary>
    private static bool IsBusy(ShipItemData ship) =>
        ship.Expedition_BaseId != 0
        || ship.IsUse(ShipUseType.RES_ISLAND_USE)
        || ship.IsUse(ShipUseType.UNION_FLEET_USE)
        || ship.IsUse(ShipUseType.PORT_USE);
}
