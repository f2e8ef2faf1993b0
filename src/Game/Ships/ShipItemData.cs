using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Ships;

/// <summary>One of the player's ships.</summary>
public sealed class ShipItemData
{
    public int ShipId;

    /// <summary>The Id of its row.</summary>
    public int ShipType;

    /// <summary>Its level of modification.</summary>
    public int Modify_Lv;

    private ConfigItemShip? config;

    public ConfigItemShip? ShipConfig =>
        config ??= ConfigShipService.Instance.GetShipInfo(ShipType);
}
