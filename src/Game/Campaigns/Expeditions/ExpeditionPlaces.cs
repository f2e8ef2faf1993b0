using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Fleet;

namespace Saltmere.Game.Campaigns;

/// <summary>A place of an expedition's fleet with the picture of its ship, for scripts.</summary>
public sealed class UIExpeditionMainItem : UIShipFleetItem
{
    /// <summary>0 for nobody.</summary>
    public int GetID() => cellData?.ShipId ?? 0;

    public int GetShipType() => cellData?.Type ?? 0;

    public int GetCaptainType() =>
        DataPool.Instance.captainDataMgr.GetCaptainType(cellData?.Captain ?? 0);

    public Sprite? GetSprite() => Part<Image>("ShipIcon")?.Sprite;

    /// <summary>Scripts also name what the ship says herself.</summary>
    public void SetShipID(int id, int shipType, int captainType) => SetShipID(id);
}

/// <summary>The same on the water, below a ship that the script has made.</summary>
public sealed class UIExpeditionMainMoveItem : ShipPlace
{
    private int position;

    public SceneObject? GetShipTransform() => Model;

    public int GetPosition() => position;

    public void SetPosition(int value) => position = value;

    public int GetShipType() => Ship?.ShipConfig?.Kind ?? 0;

    /// <param name="BeyondClass">Leaves the floor as it is.</param>
    public void SetShipInifo(
        int shipId,
        int shipKindId,
        int captainTypeId,
        SceneObject? shipTransform,
        bool BeyondClass
    )
    {
        if (DataPool.Instance.shipDataMgr.GetShipItemData(shipId) is { } ship)
            Show(ship, shipTransform, BeyondClass);
        else
            DebugHelp.LogError("invalid shipId:{0}", shipId);
    }

    /// <summary>Takes over what another place shows.</summary>
    public void DataChange(UIExpeditionMainMoveItem data)
    {
        position = data.position;
        TakeOver(data);
    }
}
