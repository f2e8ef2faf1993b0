using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Game.Items;

/// <summary>What every piece of arms that the player owns has: its place, its lock and its modification.</summary>
public abstract class BagItemData
{
    /// <summary>The building that holds it; 0 for none.</summary>
    public int InBuildId;

    /// <summary>The ship that carries it; 0 for none.</summary>
    public int InShipId;

    public bool IsLock;
    public int Modify_Lv;
    public int Modify_ExpProcess;
    public int Modify_HasedCostShipExp;
    public int Modify_RemainingExp;

    /// <summary>Its own id, whatever its kind.</summary>
    internal abstract int Id { get; }

    /// <summary>As what it takes up room, see <see cref="BagType"/>; null for what no row describes.</summary>
    internal abstract int? RoomKind { get; }

    /// <summary>Takes over what the server sent; a missing key changes nothing but the modification, which falls to 0.</summary>
    public virtual void Init(JsonData json)
    {
        InBuildId = JsonUtil.GetInt32(json, "build_id", InBuildId);
        InShipId = JsonUtil.GetInt32(json, "ship_id", InShipId);
        IsLock = JsonUtil.GetBool(json, "lock_status", IsLock);
        var modification = JsonUtil.GetJsonObject(json, "transform");
        Modify_Lv = JsonUtil.GetInt32(modification, "lv", 0);
        Modify_HasedCostShipExp = JsonUtil.GetInt32(modification, "total_exp", 0);
        Modify_RemainingExp = JsonUtil.GetInt32(modification, "remaining_exp", 0);
    }
}

/// <summary>A piece of equipment; its type is the Id of its row.</summary>
public sealed class BagEquipsItemData : BagItemData
{
    public int EquipId;
    public int EquipType;
    public bool IsUsed;
    public ConfigItemEquip? EquipData;

    internal override int Id => EquipId;

    internal override int? RoomKind => BagType.Type.Equip;

    public override void Init(JsonData json)
    {
        base.Init(json);
        EquipId = JsonUtil.GetInt32(json, "equip_id", EquipId);
        EquipType = JsonUtil.GetInt32(json, "type", EquipType);
        IsUsed = JsonUtil.GetBool(json, "in_use", IsUsed);
        EquipData = ConfigEquipService.Instance.GetEquipInfo(EquipType);
    }
}

/// <summary>A gun or a torpedo.</summary>
public sealed class BagGunItemData : BagItemData
{
    public int GunId;
    public int GunType;
    public bool IsUsed;
    public ConfigItemGun? gunData;

    internal override int Id => GunId;

    internal override int? RoomKind =>
        gunData == null ? null
        : gunData.GunPosition == BagType.GunPosition.Torpedo ? BagType.Type.Torpedo
        : BagType.Type.Gun;

    public override void Init(JsonData json)
    {
        base.Init(json);
        GunId = JsonUtil.GetInt32(json, "gun_id", GunId);
        GunType = JsonUtil.GetInt32(json, "type", GunType);
        IsUsed = JsonUtil.GetBool(json, "in_use", IsUsed);
        gunData = ConfigGunService.Instance.GetGunInfo(GunType);
    }
}

public sealed class BagPlaneItemData : BagItemData
{
    public int PlaneId;
    public int PlaneType;
    public int PlaneHp;
    public bool IsUse;
    public ConfigItemPlane? PlaneData;

    internal override int Id => PlaneId;

    internal override int? RoomKind => BagType.Type.Plane;

    public override void Init(JsonData json)
    {
        base.Init(json);
        PlaneId = JsonUtil.GetInt32(json, "plane_id", PlaneId);
        PlaneType = JsonUtil.GetInt32(json, "type", PlaneType);
        PlaneHp = JsonUtil.GetInt32(json, "hp", PlaneHp);
        IsUse = JsonUtil.GetBool(json, "in_use", IsUse);
        PlaneData = ConfigPlaneService.Instance.GetPlaneInfo(PlaneType);
    }
}

/// <summary>One thing in the bag, whatever its kind.</summary>
public sealed class BagAllItemData
{
    public int Id;

    /// <summary>Its kind, see <see cref="BagType"/>.</summary>
    public int bag_type;
}
