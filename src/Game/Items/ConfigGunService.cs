using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Items;

/// <summary>Answers what a type of gun is, and what the player's own guns are worth.</summary>
public sealed class ConfigGunService
{
    private static ConfigGunService? s_ConfigGunService;

    public static ConfigGunService Instance
    {
        get => s_ConfigGunService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemGun> GetConfigs() =>
        ConfigManager.GetInstance().Gun().GetConfig();

    public ConfigItemGun? GetGunInfo(int type) => ConfigManager.GetInstance().Gun().GetItem(type);

    public int GetQuality(int id) => GetGunInfo(id)?.Quality ?? 0;

    public int GetFightCapacity(int id) => GetGunInfo(id)?.FightCapacity ?? 0;

    /// <summary>What a gun adds to the load of its ship.</summary>
    public int GetLoad(int id) => GetGunInfo(id)?.Weight ?? 0;

    public JsonData? GetGunProductResAdd(int lv) => Production(lv)?.ResAdd;

    public JsonData? GetGunProductResNeed(int lv) => Production(lv)?.ResNeed;

    public JsonData? GetGunProductGroup(int lv) => Production(lv)?.Group;

    /// <summary>A copy of a type's row with what the modifications of a gun and of its ship add.</summary>
    public ConfigItemGun? GetAdditionGunInfo(int type, int gunid)
    {
        var row = GetGunInfo(type)?.Clone();
        if (row == null)
            return null;
        if (DataPool.Instance.bagDataMgr.GetGunItemData(gunid) is { } gun)
            Modifications.Apply(
                row,
                BagBeenUsedManager.Instance.IsGunBeenUsed(gunid),
                row.StrengthenBuffId,
                gun.Modify_Lv,
                BagType.Type.Gun,
                gun.gunData?.GunPosition ?? 0
            );
        else
            DebugHelp.LogApp("[Error] BagGunItemData No this gunid:{0}", gunid);
        return row;
    }

    /// <summary>A gun of the player's own, also while another player's dock is shown.</summary>
    public BagGunItemData? GetGunItemData(int GunID)
    {
        var gun = DataPool.Instance.bagDataMgr.ListGunsItem.Find(item => item.GunId == GunID);
        if (gun == null)
            DebugHelp.LogError("Current Not Find Gun GunID:{0}", GunID);
        return gun;
    }

    private static ConfigItemGunProductPoint? Production(int lv) =>
        ConfigManager.GetInstance().GunProductPoint().GetItem(lv);
}
