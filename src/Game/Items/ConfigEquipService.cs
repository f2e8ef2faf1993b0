using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Items;

/// <summary>Answers what a type of equipment is, and what the player's own pieces are worth.</summary>
public sealed class ConfigEquipService
{
    private static ConfigEquipService? s_ConfigEquipService;

    public static ConfigEquipService Instance
    {
        get => s_ConfigEquipService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemEquip> GetConfig() =>
        ConfigManager.GetInstance().Equip().GetConfig();

    public ConfigItemEquip? GetEquipInfo(int id) => ConfigManager.GetInstance().Equip().GetItem(id);

    public int GetQuality(int id) => GetEquipInfo(id)?.Quality ?? 0;

    public int GetFightCapacity(int id) => GetEquipInfo(id)?.FightCapacity ?? 0;

    /// <summary>What a piece adds to the load of its ship: its weight.</summary>
    public int GetLoad(int id) => GetEquipInfo(id)?.Weight ?? 0;

    /// <summary>What a piece adds to the weight that its ship can carry: its load.</summary>
    public int GetWeight(int id) => GetEquipInfo(id)?.Load ?? 0;

    public JsonData? GetEquipProductResAdd(int lv) => Production(lv)?.ResAdd;

    public JsonData? GetEquipProductResNeed(int lv) => Production(lv)?.ResNeed;

    public JsonData? GetEquipProductGroup(int lv) => Production(lv)?.Group;

    /// <summary>A piece of the player's own, also while another player's dock is shown.</summary>
    public BagEquipsItemData? GetEquipItemData(int EquipID)
    {
        var piece = DataPool.Instance.bagDataMgr.ListEquipsItem.Find(item =>
            item.EquipId == EquipID
        );
        if (piece == null)
            DebugHelp.LogError("Current Not Find Equip EquipID:{0}", EquipID);
        return piece;
    }

    /// <summary>A copy of a type's row with what the modifications of a piece and of its ship add.</summary>
    public ConfigItemEquip? GetAdditionEquipInfo(int type, int equipId)
    {
        var row = GetEquipInfo(type)?.Clone();
        if (row == null)
            return null;
        if (DataPool.Instance.bagDataMgr.GetEquipItemData(equipId) is { } piece)
            Modifications.Apply(
                row,
                BagBeenUsedManager.Instance.IsEquipBeenUsed(equipId),
                row.StrengthenBuffId,
                piece.Modify_Lv,
                BagType.Type.Equip,
                piece.EquipData?.EquipType ?? 0
            );
        else
            DebugHelp.LogApp("[Error] BagEquipsItemData No this equipId:{0}", equipId);
        return row;
    }

    private static ConfigItemEquipProductPoint? Production(int lv) =>
        ConfigManager.GetInstance().EquipProductPoint().GetItem(lv);
}
