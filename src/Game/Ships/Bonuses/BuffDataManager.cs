using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Game.Island;

namespace Saltmere.Game.Ships;

/// <summary>
/// Answers what modifications, paints, ornaments and the battle pass make of ships, arms and buildings outside of fights.
/// Nothing is collected: the answers come from what the player has when someone asks.
/// </summary>
public sealed class BuffDataManager : Singleton<BuffDataManager>
{
    private BuffDataManager() { }

    /// <summary>Begins anew with the player's data.</summary>
    public void InitBuffData() => ShipWorth.Instance.Forget();

    public void OnShip() => InitBuffData();

    public void OnBag() => InitBuffData();

    public void OnBuild() => InitBuffData();

    public void OnBattlePass() => InitBuffData();

    /// <summary>The values of a ship's hull, and what her bonuses alone add.</summary>
    public ShipAssembleInfoData GetShipBuffClassData(int shipSerialnumber)
    {
        var ship = DataPool.Instance.shipDataMgr.GetShipItemData(shipSerialnumber);
        return ShipWorth.Instance.Get(ship) is { } values
            ? ShipAssembleInfoData.Of(values.Hull, values.Bonuses)
            : new ShipAssembleInfoData();
    }

    /// <summary>The row of a building's level with its bonuses; null for a building that isn't there.</summary>
    public ConfigItemBuildLevel? GetBuildLevelBuffData(int buildIDSeq, int level) =>
        PortWorth.Now.WithBonuses(
            DataPool.Instance.buildDataMgr.GetBuildItemById(buildIDSeq)?.Type ?? 0,
            level
        );

    /// <summary>
    /// A bonus of a ship has ended or makes room for another one; she is worked out anew from her record.
    /// </summary>
    /// <param name="functionID">Where the bonus came from, one of <see cref="FunctionID"/>.</param>
    public void RemoveFunctionBuff(int functionID, int goodSerialnumber) =>
        ShipWorth.Instance.Forget();

    /// <summary>
    /// These give the row of a thing in the bag as its own modification makes it, whoever carries it; null when it isn't
    /// there.
    /// </summary>
    /// <param name="gunType">Its kind in the bag. Torpedoes are guns too.</param>
    public ConfigItemGun? GetGunBuffData(int goodsIDSeq, int gunType) =>
        DataPool.Instance.bagDataMgr.GetGunItemData(goodsIDSeq) is { gunData: { } row } gun
            ? ShipWorth.Instance.Bonuses.GetGunBuffData(new(row, gun.Modify_Lv), [], 0)
            : null;

    public ConfigItemEquip? GetEquipBuffData(int goodsIDSeq) =>
        DataPool.Instance.bagDataMgr.GetEquipItemData(goodsIDSeq) is { EquipData: { } row } piece
            ? ShipWorth.Instance.Bonuses.GetEquipBuffData(new(row, piece.Modify_Lv), [], 0)
            : null;

    public ConfigItemPlane? GetPlaneBuffData(int goodsIDSeq) =>
        DataPool.Instance.bagDataMgr.GetPlaneItemData(goodsIDSeq) is { PlaneData: { } row } plane
            ? ShipWorth.Instance.Bonuses.GetPlaneBuffData(new(row, plane.Modify_Lv), [], 0)
            : null;
}
