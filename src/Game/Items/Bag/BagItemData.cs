using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Game.Items;

/// <summary>Something that the player owns and the bag lists.</summary>
internal interface IBagItem
{
    /// <summary>Its own id, whatever its kind.</summary>
    int Id { get; }

    /// <summary>The Id of its row.</summary>
    int TypeId { get; }

    /// <summary>As what it takes up room, see <see cref="BagType"/>; null for what no row describes.</summary>
    int? RoomKind { get; }

    void Init(JsonData json);
}

/// <summary>What every piece of arms that the player owns has: its place, its lock and its modification.</summary>
public abstract class BagItemData : IBagItem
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

    int IBagItem.Id => Id;

    int IBagItem.TypeId => TypeId;

    int? IBagItem.RoomKind => RoomKind;

    internal abstract int Id { get; }

    internal abstract int TypeId { get; }

    internal abstract int? RoomKind { get; }

    /// <summary>Whether the server says that something uses it.</summary>
    internal abstract bool InUse { get; }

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

    internal override int TypeId => EquipType;

    internal override int? RoomKind => BagType.Type.Equip;

    internal override bool InUse => IsUsed;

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

    /// <summary>This and what follows is there only in the copies that pickers get.</summary>
    public int Quality;

    public int FightCapacity;
    public int Weight;
    public string Name = "";
    public int ConfigId;
    public int AddRange;

    internal override int Id => GunId;

    internal override int TypeId => GunType;

    internal override int? RoomKind =>
        gunData == null ? null
        : gunData.GunPosition == BagType.GunPosition.Torpedo ? BagType.Type.Torpedo
        : BagType.Type.Gun;

    internal override bool InUse => IsUsed;

    public override void Init(JsonData json)
    {
        base.Init(json);
        GunId = JsonUtil.GetInt32(json, "gun_id", GunId);
        GunType = JsonUtil.GetInt32(json, "type", GunType);
        IsUsed = JsonUtil.GetBool(json, "in_use", IsUsed);
        gunData = ConfigGunService.Instance.GetGunInfo(GunType);
    }

    /// <param name="gunPos">The Id of its row.</param>
    public void Init(
        int gunId,
        int gunPos,
        bool isLock,
        bool isUsed,
        int quality,
        int configId,
        int fightCapacity,
        int weight,
        string name
    )
    {
        (GunId, GunType, IsLock, IsUsed) = (gunId, gunPos, isLock, isUsed);
        gunData = ConfigGunService.Instance.GetGunInfo(gunPos);
        (Quality, ConfigId, FightCapacity, Weight, Name) = (
            quality,
            configId,
            fightCapacity,
            weight,
            name
        );
    }

    internal static BagGunItemData Copy(BagGunItemData gun)
    {
        var row = gun.gunData!;
        var copy = new BagGunItemData();
        copy.Init(
            gun.GunId,
            gun.GunType,
            gun.IsLock,
            gun.IsUsed,
            row.Quality,
            row.Id,
            row.FightCapacity,
            row.Weight,
            row.GunName
        );
        return copy;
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

    internal override int TypeId => PlaneType;

    internal override int? RoomKind => BagType.Type.Plane;

    internal override bool InUse => IsUse;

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

/// <summary>A paint for ships.</summary>
public sealed class BagShipSkinItemData : IBagItem
{
    /// <summary>The Id of its row.</summary>
    public int TypeId;

    public int SkinId;

    /// <summary>As the server sends it.</summary>
    public int EndTime;

    int IBagItem.Id => SkinId;

    int IBagItem.TypeId => TypeId;

    int? IBagItem.RoomKind => BagType.Type.ShipSkin;

    public void Init(JsonData json)
    {
        TypeId = JsonUtil.GetInt32(json, "type", TypeId);
        SkinId = JsonUtil.GetInt32(json, "skin_id", SkinId);
        EndTime = JsonUtil.GetInt32(json, "end_time", EndTime);
    }
}
