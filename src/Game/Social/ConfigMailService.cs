/*
 * Looks up the template rows of mails, turns server seconds into local time and picks the sprite
 * for a reward type or a sailor kind. It holds no data besides its one instance: rows come from
 * ConfigManager and sprites from AssetLoader.
 */
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Social;

/// <summary>Finds the templates of system mails, and the icons of what they bring.</summary>
public sealed class ConfigMailService
{
    private static ConfigMailService? s_ConfigMailService;

    public static ConfigMailService Instance
    {
        // Made at the first read; assigning to the property leaves it in place, as the setter is
        // empty.
        get => s_ConfigMailService ??= new();
        set { }
    }

    /// <summary>
    /// Callers must expect null: MailItemData.InitWhole then logs the id and leaves the texts
    /// alone.
    /// </summary>
    public ConfigItemMail? GetInfo(int iMailConfigType) =>
        ConfigManager.GetInstance().Mail().GetItem(iMailConfigType);

    /// <summary>The local date and time of a moment of the server.</summary>
    public DateTime ConverIntDataTime(int d) => DateTimeOffset.FromUnixTimeSeconds(d).LocalDateTime;

    /// <summary>
    /// Guns come from the background sprites and the other listed types from an atlas of their own;
    /// an unlisted type gives null.
    /// </summary>
    public Sprite? GetAllIconSprite(int iRewardType, string targetName) =>
        iRewardType switch
        {
            RewardType.SHIP or RewardType.SHIPSKIN => Load(AssetFamilyName.ATLAS_SHIP, targetName),
            RewardType.PLANE => Load(AssetFamilyName.ATLAS_PLANE, targetName),
            RewardType.GUNS => AssetLoader.Instance.LoadBackGroundSprite(targetName),
            RewardType.EQUIP => Load(AssetFamilyName.ATLAS_EQUIP, targetName),
            RewardType.CAPTAIN => Load(AssetFamilyName.ATLAS_CAPTAIN, targetName),
            RewardType.SAILOR => Load(AssetFamilyName.ATLAS_SAILOR, targetName),
            RewardType.CHEST => Load(AssetFamilyName.ATLAS_CHEST, targetName),
            _ => null,
        };

    /// <summary>
    /// Kinds run from 1 to 4; 0 or 5, say, gives null.
    /// </summary>
    public Sprite? GetSaliorKindIcon(int kindType) =>
        kindType switch
        {
            1 => Load(AssetFamilyName.ATLAS_ICON, "ShipSailorFighter"),
            2 => Load(AssetFamilyName.ATLAS_ICON, "ShipSailorService"),
            3 => Load(AssetFamilyName.ATLAS_ICON, "ShipSailorWarehouse"),
            4 => Load(AssetFamilyName.ATLAS_ICON, "ShipSailorTurbine"),
            _ => null,
        };

    private static Sprite? Load(string family, string name) =>
        AssetLoader.Instance.LoadSprite(family, name);
}
