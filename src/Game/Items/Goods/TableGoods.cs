/*
 * Fills goods from the config table of their reward kind. InitGoodsData runs the same steps for
 * each table kind: it stores type and level, lets Fill copy the row through Describe, loads the
 * sprites and leaves the count to the base. The order matters, because the sprites are chosen by
 * the icon name, kind, quality and level that Fill has set. A subclass gives its Fill and
 * overrides LoadSprites where its marks or atlas differ. The battle pass right skips all of this.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Game.Crew;
using Saltmere.Game.Resources;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Goods that a row of their kind's table describes. Without a row they show a count and nothing else.</summary>
/// <param name="type">The reward kind.</param>
public abstract class TableGoods(int type) : GoodsItemBase
{
    public override void InitGoodsData(int GoodsID, int GoodsLevel, int GoodsRewardNum)
    {
        // Has to come first: LoadIcons looks up icons by this type, and the base uses it to decide
        // whether the count is shown as a time or as a number.
        GoodsType = type;
        // Stored before Fill, which may read it, as captains do, or replace it, as ships and
        // packages do.
        this.GoodsLevel = GoodsLevel;
        if (Fill(GoodsID))
            LoadSprites();
        // Runs even without a row, so the count is set in either case.
        base.InitGoodsData(GoodsID, this.GoodsLevel, GoodsRewardNum);
    }

    /// <summary>Takes over what the row says; false when there is none.</summary>
    protected abstract bool Fill(int id);

    /// <summary>
    /// Runs only after Fill has returned true, so overrides can rely on the fields that Describe
    /// sets.
    /// </summary>
    protected virtual void LoadSprites()
    {
        LoadIcons();
        GoodsQualitySprite = UIQualityIconManage.Instance.GetGoodQualitySprite(GoodsQuality);
    }

    /// <summary>
    /// Small and large icon share one sprite, found by reward type and icon name.
    /// </summary>
    protected void LoadIcons() =>
        GoodsIconSprite = GoodsaBigIconSprite = ConfigMailService.Instance.GetAllIconSprite(
            GoodsType,
            GoodsIconName
        );

    protected void Describe(int id, string icon, string name, int kind, int quality, int? power)
    {
        GoodsItemsTypeId = id;
        GoodsIconName = icon;
        GoodsName = name;
        GoodsTypeKind = kind;
        GoodsQuality = quality;
        // A null power gives an empty text, while 120 gives "120".
        GoodsFightPower = $"{power}";
    }
}

public sealed class ShipGoodItem() : TableGoods(RewardType.SHIP)
{
    protected override bool Fill(int id)
    {
        if (ConfigShipService.Instance.GetShipInfo(id) is not { } row)
            return false;
        Describe(row.Id, row.Icon, row.ShipName, row.Kind, row.Quality, row.FightCapacity);
        // The row's level replaces the caller's. Goods asked for at level 1 whose row says 30 end
        // at 30, and the level mark follows that.
        GoodsLevel = row.Level;
        return true;
    }

    protected override void LoadSprites()
    {
        base.LoadSprites();
        var marks = UIQualityIconManage.Instance;
        GoodsTypeSprite = marks.GetShipType(GoodsTypeKind, 1);
        GoodsQulityLevelSprite = marks.GetGoodLevel(GoodsLevel);
    }
}

/// <summary>A paint for a ship. Its pictures stand among the ships' own.</summary>
public sealed class ShipSkinGoodItem() : TableGoods(RewardType.SHIPSKIN)
{
    protected override bool Fill(int id)
    {
        if (ConfigShipSkinService.Instance.GetShipSkin(id) is not { } row)
            return false;
        // A paint has no kind, so 0 is stored.
        Describe(row.Id, row.Icon, row.Name, 0, row.Quality, row.FightCapacity);
        return true;
    }

    /// <summary>
    /// Loads neither the quality frame nor any mark, though GoodsQuality itself is filled.
    /// </summary>
    protected override void LoadSprites() => LoadIcons();
}

public sealed class PlaneGoodItem() : TableGoods(RewardType.PLANE)
{
    protected override bool Fill(int id)
    {
        if (ConfigPlaneService.Instance.GetPlaneInfo(id) is not { } row)
            return false;
        Describe(row.Id, row.Icon, row.PlaneName, row.PlaneType, row.Quality, row.FightCapacity);
        return true;
    }

    protected override void LoadSprites()
    {
        base.LoadSprites();
        var marks = UIQualityIconManage.Instance;
        GoodsTypeSprite = marks.GetPlaneType(GoodsTypeKind, 1);
        // Unlike a ship's, this level is the one the caller gave, as Fill leaves it alone.
        GoodsQulityLevelSprite = marks.GetGoodLevel(GoodsLevel);
    }
}

public sealed class GunGoodItem() : TableGoods(RewardType.GUNS)
{
    /// <summary>See <see cref="BagType.GunPosition"/>.</summary>
    public int GunPosition;

    protected override bool Fill(int id)
    {
        if (ConfigGunService.Instance.GetGunInfo(id) is not { } row)
            return false;
        Describe(row.Id, row.Icon, row.GunName, row.AttackType, row.Quality, row.FightCapacity);
        // Kept apart because GoodsTypeKind holds the attack type, while the type icon is chosen by
        // position.
        GunPosition = row.GunPosition;
        return true;
    }

    protected override void LoadSprites()
    {
        base.LoadSprites();
        GoodsTypeSprite = UIQualityIconManage.Instance.GetGunTypeIcon(GunPosition, 1);
    }
}

/// <summary>
/// Sets no mark of its kind, so an entry in the preview list keeps the mark of its template.
/// </summary>
public sealed class EquipGoodItem() : TableGoods(RewardType.EQUIP)
{
    protected override bool Fill(int id)
    {
        if (ConfigEquipService.Instance.GetEquipInfo(id) is not { } row)
            return false;
        Describe(row.Id, row.Icon, row.EquipName, row.EquipType, row.Quality, row.FightCapacity);
        return true;
    }
}

/// <summary>Comes at level 1 at least.</summary>
public sealed class CaptainGoodItem() : TableGoods(RewardType.CAPTAIN)
{
    protected override bool Fill(int id)
    {
        // Must precede the power lookup, which depends on the level: 0 becomes 1, 7 stays 7. It
        // applies even when the captain has no row.
        GoodsLevel = Math.Max(GoodsLevel, 1);
        var captains = ConfigCaptainService.Instance;
        if (captains.GetCaptainInfo(id) is not { } row)
            return false;
        // The power comes from the service for this id and level, not from the row.
        var power = captains.GetFightCapacity(id, GoodsLevel);
        Describe(row.Id, row.HeadIcon, row.CaptainName, 0, row.Quality, power);
        GoodsEffectDes = Localization.Instance.GetString(Language.Captain_TIP_DES);
        return true;
    }

    protected override void LoadSprites()
    {
        base.LoadSprites();
        StarLevelSprite = AssetLoader.Instance.LoadSprite(
            AssetFamilyName.UICOMMAND,
            DataPool.Instance.captainDataMgr.GetCaptainQualityName(GoodsQuality)
        );
    }
}

public sealed class SaliorGoodItem() : TableGoods(RewardType.SAILOR)
{
    protected override bool Fill(int id)
    {
        if (ConfigSailorService.Instance.GetSailorInfo(id) is not { } row)
            return false;
        // Sailors get no power, so GoodsFightPower becomes empty.
        Describe(row.Id, row.HeadIcon, row.SailorName, row.SailorType, row.Quality, null);
        return true;
    }

    protected override void LoadSprites()
    {
        base.LoadSprites();
        GoodsTypeSprite = ConfigMailService.Instance.GetSaliorKindIcon(GoodsTypeKind);
        // A fixed sprite takes the place of a level mark, whatever the level is.
        GoodsQulityLevelSprite = AssetLoader.Instance.LoadSprite(AssetFamilyName.UICOMMON, "Mask");
        StarLevelSprite = AssetLoader.Instance.LoadSprite(
            AssetFamilyName.UICOMMAND,
            DataPool.Instance.sailorDataMgr.GetSailorQualityName(GoodsQuality)
        );
    }
}

public sealed class ChestGoodItem() : TableGoods(RewardType.CHEST)
{
    public ConfigItemChestType? chestType;

    protected override bool Fill(int id)
    {
        // Assigned before the check, so an unknown id leaves null here and not the chest of an
        // earlier call.
        chestType = ConfigManager.GetInstance().ChestType().GetItem(id);
        if (chestType is not { } row)
            return false;
        // The rank serves as quality. It picks the frame here, and GoodsDisplayCell picks the
        // chest picture by it when it is 1 to 3.
        Describe(row.Id, row.Icon, row.Name, 0, row.Rank, null);
        GoodsEffectDes = row.Tips;
        return true;
    }
}

public sealed class GiftPackageGoodItem() : TableGoods(RewardType.GiftPackage)
{
    protected override bool Fill(int id)
    {
        // Packages have no level; the caller's is dropped even when the row is missing.
        GoodsLevel = 0;
        if (ConfigManager.GetInstance().GiftType().GetItem(id) is not { } row)
            return false;
        Describe(row.Id, row.Icon, row.Name, 0, 0, null);
        return true;
    }

    /// <summary>
    /// Takes the icon straight from the chest atlas and loads no quality frame.
    /// </summary>
    protected override void LoadSprites() =>
        GoodsIconSprite = GoodsaBigIconSprite = AssetLoader.Instance.LoadSprite(
            AssetFamilyName.ATLAS_CHEST,
            GoodsIconName
        );
}

/// <summary>An ornament of the island that makes something better.</summary>
public sealed class BuffBuildGoodItem() : TableGoods(RewardType.BuffBuild)
{
    protected override bool Fill(int id)
    {
        if (ConfigManager.GetInstance().OrnamentBuild().GetItem(id) is not { } row)
            return false;
        Describe(row.Id, row.Icon, row.BuildName, 0, 0, null);
        return true;
    }

    /// <summary>
    /// Sets only the small icon; GoodsDisplayCell falls back to it when there is no big one.
    /// </summary>
    protected override void LoadSprites() =>
        GoodsIconSprite = AssetLoader.Instance.LoadSprite(
            AssetFamilyName.ATLAS_SHOPBUILD,
            GoodsIconName
        );
}

/// <summary>A right that comes with the battle pass; shows nothing.</summary>
public sealed class BattlePassBuffGoodItem : GoodsItemBase
{
    /// <summary>
    /// Doesn't call the base either, so the count keeps the empty text it starts with.
    /// </summary>
    public override void InitGoodsData(int GoodsID, int GoodsLevel, int GoodsRewardNum) { }
}
