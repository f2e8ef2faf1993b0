/*
 * Holds the small records that pickers list, each filled field by field through its Init method.
 * Those for equipment are made by BagEquipData.Of from an owned item and its config row. They are
 * snapshots: a later change to the item in the bag doesn't reach them, so the list has to be
 * filled again.
 */
namespace Saltmere.Game.Items;

/// <summary>A piece of equipment as pickers list it.</summary>
public sealed class BagEquipData
{
    public int Id;

    /// <summary>The Id of its row, as is <see cref="ConfigID"/>.</summary>
    public int TypeId;

    public bool IsLock;

    /// <summary>See <see cref="Core.Data.BagType.EquipType"/>.</summary>
    public int Type;

    public int Quality;
    public int FightCapacity;
    public int ConfigID;
    public int Weight;
    public string Name = "";
    /// <summary>
    /// The row's load or 0, depending on which list made the copy.
    /// </summary>
    public int Load;

    public void Init(
        int id,
        int typeId,
        bool isLock,
        int equip_type,
        int quality,
        int fightCapacity,
        int configId,
        int weight,
        string name,
        int load
    )
    {
        (Id, TypeId, IsLock, Type, Quality) = (id, typeId, isLock, equip_type, quality);
        (FightCapacity, ConfigID, Weight, Name, Load) = (
            fightCapacity,
            configId,
            weight,
            name,
            load
        );
    }

    /// <summary>
    /// EquipData must not be null; the lists of free equipment filter for that before they call
    /// this. Mind the names: the item's EquipType is the id of its row and becomes TypeId, while
    /// the row's EquipType is the sort of equipment and becomes Type.
    /// </summary>
    internal static BagEquipData Of(BagEquipsItemData item, int load)
    {
        var row = item.EquipData!;
        var copy = new BagEquipData();
        copy.Init(
            item.EquipId,
            item.EquipType,
            item.IsLock,
            row.EquipType,
            row.Quality,
            row.FightCapacity,
            row.Id,
            row.Weight,
            row.EquipName,
            load
        );
        return copy;
    }
}

/// <summary>A gun as pickers list it.</summary>
public sealed class BagGunData
{
    public int GunId;

    /// <summary>See <see cref="Core.Data.BagType.GunPosition"/>.</summary>
    public int GunType;

    public bool IsLock;
    public bool IsUsed;
    public int Quality;
    public int FightCapacity;
    public int Weight;
    public int ConfigId;

    /// <summary>
    /// Here configId comes before fightCapacity, in the other two Init methods after it; as both
    /// are ints, a mix-up compiles. iGunPosition lands in GunType, which in a BagGunItemData is the
    /// id of the row instead.
    /// </summary>
    public void Init(
        int gunId,
        int iGunPosition,
        bool isLock,
        bool isUsed,
        int quality,
        int configId,
        int fightCapacity,
        int weight
    )
    {
        (GunId, GunType, IsLock, IsUsed) = (gunId, iGunPosition, isLock, isUsed);
        (Quality, ConfigId, FightCapacity, Weight) = (quality, configId, fightCapacity, weight);
    }
}

/// <summary>A paint as pickers list it.</summary>
public sealed class BagSkinData
{
    public int Id;
    public int TypeId;
    public int Type;
    public int Quality;
    public int FightCapacity;
    public int ConfigID;

    public void Init(
        int id,
        int typeId,
        int equip_type,
        int quality,
        int fightCapacity,
        int configId
    )
    {
        (Id, TypeId, Type) = (id, typeId, equip_type);
        (Quality, FightCapacity, ConfigID) = (quality, fightCapacity, configId);
    }
}

/// <summary>What a cell of a picker for a ship's modification holds.</summary>
public sealed class BagShipModifyCellData
{
    public int BagItemId;

    /// <summary>Its place in the picker's list.</summary>
    public int DataIndex;

    public void Init(int bagItemId, int dataIndex) =>
        (BagItemId, DataIndex) = (bagItemId, dataIndex);
}
