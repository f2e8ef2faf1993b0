using Saltmere.Core.App;
using Saltmere.Game.Fleet;

namespace Saltmere.Game.Ships;

/// <summary>Which ship is being outfitted, and with what; and the values that the screens show of a ship.</summary>
public sealed class UIShipAssembleManage : SingletonMono<UIShipAssembleManage>
{
    public int ShipId { get; set; }

    /// <summary>The kind of place that the screen lists, see <see cref="AssembleDataType"/>.</summary>
    public int NowType { get; set; }

    /// <summary>One of <see cref="ShipAssembleOpenType"/>.</summary>
    public int NowOpenType { get; set; }

    /// <summary>Her places, for scripts.</summary>
    public ShipAssembleEquipBoxManage BoxManage { get; } = new();

    /// <summary>Runs when the time of a paint on the screen has run out.</summary>
    public Action? OnSkinEndTimeEvent { get; set; }

    public override void OnAwake() =>
        (ShipId, NowType, NowOpenType, OnSkinEndTimeEvent) = (0, 0, 0, null);

    /// <summary>Null when the ship isn't the player's.</summary>
    public ShipAssembleInfoData? GetShipInfo(int shipId) =>
        GetShipInfo(DataPool.Instance.shipDataMgr.GetShipItemData(shipId));

    public ShipAssembleInfoData? GetShipInfo(ShipItemData? ship) =>
        ShipWorth.Instance.Get(ship) is { } values ? ShipAssembleInfoData.Of(values) : null;
}
