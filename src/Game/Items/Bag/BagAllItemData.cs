/*
 * Flattens a bag item and its config row into one entry, so that one list can mix guns, planes,
 * equipment and paints. Init or Of sets id and kind first; the private InitConfigData then picks
 * the table by bag_type, keeps the row and copies name, picture and ratings through Describe and
 * Rate. The attributes are not worked out at that point: all_atrr_list does so when first read and
 * keeps them until InitConfigData runs again. Entries for ships are filled by InitShipDataConfig
 * instead.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Items;

/// <summary>One thing in the bag, whatever its kind, with all that lists show of it.</summary>
public sealed class BagAllItemData
{
    /// <summary>
    /// Doubles as a mark: GoodIconSprite compares assetFamily with it to load gun pictures through
    /// LoadBackGroundSprite.
    /// </summary>
    private const string GunPictures = "atlas_gun";

    /// <summary>Which number of a row raises which attribute. Of planes, speed and hits don't count.</summary>
    private static readonly (string Column, int Attribute)[] Attributes =
    [
        ("Speed", 33),
        ("Agility", 26),
        ("Radar", 17),
        ("AttackRange", 16),
        ("Power", 1),
        ("Range", 15),
        ("Gap", 20),
        ("Hits", 24),
        ("Supply", 30),
        ("TorpedoArmor", 13),
        ("CriticalStrike", 28),
        ("Load", 36),
        ("Rotate", 23),
        ("Armor", 6),
    ];

    /// <summary>
    /// Null means not worked out yet; an empty one means that the row adds nothing.
    /// </summary>
    private OrderedDictionary<int, AddAtrributeClass>? attributes;

    public int Id;

    /// <summary>Its kind, see <see cref="BagType"/>.</summary>
    public int bag_type;

    public int Quality;
    public int FightCapacity;

    /// <summary>The Id of its row.</summary>
    public int ConfigID;

    /// <summary>
    /// Filled for guns and torpedoes; the other kinds don't touch it.
    /// </summary>
    public int iMainGunSize;
    public int Weight;
    public int Level;

    /// <summary>The same as <see cref="GunPosition"/>.</summary>
    public int GunType;

    public int GunPosition;

    /// <summary>By which the warehouse's cells choose their look: the kind again.</summary>
    public int TabType;

    public int Modify_Lv;
    public int Modify_HasedCostShipExp;
    public int Modify_RemainingExp;
    public string Name = "";
    public ConfigItemGun? GunData;
    public ConfigItemPlane? PlaneData;
    public ConfigItemEquip? EquipData;
    public ConfigItemShipSkin? ShipSkinData;
    public bool IsUse;
    public bool IsLock;
    public string assetFamily = "";
    public string GoodIconName = "";

    /// <summary>What it adds to its ship, by the attributes' ids; worked out when it is first asked for.</summary>
    public OrderedDictionary<int, AddAtrributeClass> all_atrr_list
    {
        get
        {
            // Takes the first row that is set. A paint has none of the three, so its list comes
            // out empty, not null.
            if (attributes == null)
                SetAtrribute(
                    (IBuffedItem?)GunData ?? (IBuffedItem?)PlaneData ?? EquipData,
                    bag_type
                );
            return attributes!;
        }
    }

    /// <summary>Loads the picture anew each time.</summary>
    public Sprite? GoodIconSprite =>
        assetFamily == GunPictures
            ? AssetLoader.Instance.LoadBackGroundSprite(GoodIconName)
            : AssetLoader.Instance.LoadSprite(assetFamily, GoodIconName);

    /// <summary>
    /// Id and kind must be stored before InitConfigData runs, as it finds the owned item by both
    /// and the table by the kind.
    /// </summary>
    public void Init(int id, int typeId, int bag_type)
    {
        (Id, this.bag_type, TabType) = (id, bag_type, bag_type);
        InitConfigData(typeId);
    }

    /// <summary>Keeps this quality and power, whatever the row says.</summary>
    public void Init(int id, int bag_type, int quality, int fightCapacity, int configId)
    {
        // Has to come first, since it writes the same three fields. With 3 as the row's quality
        // and 5 as the argument, the entry ends with 5; for a kind without a table, ConfigID is
        // set to 0 here and gets configId back in the next step.
        Init(id, configId, bag_type);
        (Quality, FightCapacity, ConfigID) = (quality, fightCapacity, configId);
    }

    /// <summary>
    /// FindOwn doesn't look for paints, so for them, as for things not in the bag, IsUse, IsLock
    /// and the Modify numbers stay as they were.
    /// </summary>
    public void InitConfigData(int goodType) =>
        InitConfigData(goodType, DataPool.Instance.bagDataMgr.FindOwn(Id, bag_type));

    /// <summary>For an entry that stands for one of the player's ships.</summary>
    public void InitShipDataConfig()
    {
        // Id is read as the id of a ship here, so it must be set before. A type without a row
        // gives quality 0, and a ship that isn't found counts as not in use.
        var ships = DataPool.Instance.shipDataMgr;
        ConfigID = ships.GetShipType(Id);
        Quality = ConfigShipService.Instance.GetShipInfo(ConfigID)?.Quality ?? 0;
        FightCapacity = 0;
        IsUse = ships.GetShipItemData(Id)?.IsUse() ?? false;
    }

    /// <summary>
    /// Builds the list anew, in the order of the table above. Each number other than 0 becomes an
    /// entry: a gun with Speed 800, Gap 5 and zeros elsewhere gets 22 with 800, then 20 with 5. A
    /// null row gives an empty list.
    /// </summary>
    public void SetAtrribute(IBuffedItem? row, int bag_type)
    {
        attributes = [];
        foreach (var (column, attribute) in Attributes)
        {
            // The "or" belongs to the pattern, so planes skip both columns and other kinds skip
            // neither.
            if (bag_type == BagType.Type.Plane && column is "Speed" or "Hits")
                continue;
            var value = (float)GetFilesValue(row, column);
            var isGun = bag_type is BagType.Type.Gun or BagType.Type.Torpedo;
            // The Speed of a gun or torpedo counts as attribute 22 instead of the 33 in the table.
            var id = column == "Speed" && isGun ? 22 : attribute;
            if (value != 0)
                attributes[id] = new AddAtrributeClass
                {
                    AddAtrributeValue = value,
                    AtrributeID = id,
                };
        }
    }

    /// <summary>A number of a row; 0 when its table has none of the name.</summary>
    public double GetFilesValue(IBuffedItem? row, string name) => row?.GetNumber(name) ?? 0;

    public void SetTabType() { }

    /// <summary>
    /// Takes use, lock and modification from the item itself, without the search through the bag
    /// that Init makes for each entry. For an item that is no BagItemData they keep their defaults.
    /// </summary>
    internal static BagAllItemData Of(IBagItem item, int bag_type)
    {
        var entry = new BagAllItemData
        {
            Id = item.Id,
            bag_type = bag_type,
            TabType = bag_type,
        };
        entry.InitConfigData(item.TypeId, item as BagItemData);
        return entry;
    }

    /// <param name="own">What the player owns of it; null for none.</param>
    private void InitConfigData(int goodType, BagItemData? own)
    {
        ConfigID = goodType;
        // The old list belongs to the old row; without this, an entry that is filled again would
        // go on giving it.
        attributes = null;
        if (own != null)
        {
            (IsUse, IsLock, Modify_Lv) = (own.InUse, own.IsLock, own.Modify_Lv);
            Modify_HasedCostShipExp = own.Modify_HasedCostShipExp;
            Modify_RemainingExp = own.Modify_RemainingExp;
        }
        // When a table has no such row, name, picture and ratings are not written, though ConfigID
        // already holds goodType.
        switch (bag_type)
        {
            case BagType.Type.Equip:
                EquipData = ConfigEquipService.Instance.GetEquipInfo(ConfigID);
                if (EquipData is { } equip)
                {
                    Describe(equip.EquipName, AssetFamilyName.ATLAS_EQUIP, equip.Icon);
                    Rate(equip.Quality, equip.FightCapacity, equip.Weight, equip.Level);
                }
                else
                    DebugHelp.LogError("InitConfigData error:" + goodType);
                break;
            case BagType.Type.Plane:
                PlaneData = ConfigPlaneService.Instance.GetPlaneInfo(ConfigID);
                if (PlaneData is { } plane)
                {
                    Describe(plane.PlaneName, AssetFamilyName.ATLAS_PLANE, plane.Icon);
                    Rate(plane.Quality, plane.FightCapacity, plane.Weight, plane.Level);
                }
                break;
            case BagType.Type.ShipSkin:
                ShipSkinData = ConfigShipSkinService.Instance.GetShipSkin(ConfigID);
                if (ShipSkinData is { } skin)
                {
                    Describe(skin.Name, AssetFamilyName.ATLAS_SHIPSKIN, skin.Icon);
                    // The zeros overwrite power, weight and level, which aren't read from a
                    // paint's row.
                    Rate(skin.Quality, 0, 0, 0);
                }
                break;
            case BagType.Type.Gun or BagType.Type.Torpedo:
                GunData = ConfigGunService.Instance.GetGunInfo(ConfigID);
                if (GunData is { } gun)
                {
                    Describe(gun.GunName, GunPictures, gun.Icon);
                    Rate(gun.Quality, gun.FightCapacity, gun.Weight, gun.Level);
                    iMainGunSize = gun.MainGunSize;
                    GunType = GunPosition = gun.GunPosition;
                }
                break;
            // Kinds without a table end with ConfigID 0; name and picture are left alone.
            default:
                Quality = FightCapacity = ConfigID = 0;
                break;
        }
    }

    private void Describe(string name, string family, string icon) =>
        (Name, assetFamily, GoodIconName) = (name, family, icon);

    /// <summary>
    /// All four are ints, so the compiler won't notice a swapped pair.
    /// </summary>
    private void Rate(int quality, int power, int weight, int level) =>
        (Quality, FightCapacity, Weight, Level) = (quality, power, weight, level);
}
