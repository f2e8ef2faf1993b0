using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Data.Services;

/// <summary>The kinds of rows that a buff acts on.</summary>
public static class BuffActionObjectType
{
    public const int None = 0;
    public const int Ship = 1;
    public const int Build = 2;
    public const int Gun = 3;
    public const int Plane = 4;
    public const int Equip = 5;
}

/// <summary>
/// Applies strengthening buffs to rows. A buff acts on its owner, or on what its owner carries, when the row's kind is
/// among those that the buff names.
/// </summary>
/// <param name="tables">Null takes the client's; other threads need their own.</param>
public sealed class ConfigBuffService(ConfigManager? tables = null)
{
    /// <summary>Logs each value before and after a buff.</summary>
    public static bool bTraceValues;

    private readonly HashSet<(Type, string)> missing = [];
    private static ConfigBuffService? s_ConfigBuffService;

    /// <summary>What the codes of buffs are called; behind the last "_" stands the field that they change.</summary>
    public static Dictionary<int, string> all_BuffType_List { get; } =
        new()
        {
            [0] = "None",
            [1001] = "Common_Cost",
            [1002] = "Common_Hp",
            [1003] = "Common_Armor",
            [1004] = "Common_Speed",
            [1005] = "Common_Agility",
            [1006] = "Common_Radar",
            [1007] = "Common_AntiFire",
            [1008] = "Common_AntiWater",
            [2001] = "Common_ShootingNumer",
            [2002] = "Common_Power",
            [2003] = "Common_Range",
            [2004] = "Common_Rotate",
            [2005] = "Common_Gap",
            [2006] = "Common_Hits",
            [2007] = "Common_CriticalStrike",
            [2008] = "Common_Fire",
            [2009] = "Common_Water",
            [4001] = "Common_TorpedoArmor",
            [4002] = "Common_TorPedao_DmgReduce_None",
            [4003] = "Common_Gun_DmgReduce_None",
            [5001] = "Common_ProductTime_None",
            [5002] = " Common_GoldProduction",
            [5003] = "Common_SteelProduction",
            [5004] = "Common_OilProduction",
            [5005] = "Common_AluminumProduction",
            [5006] = "Common_FleetCost",
        };

    public static ConfigBuffService Instance
    {
        get => s_ConfigBuffService ??= new();
        set { }
    }

    /// <summary>Applies the buff that a list gives at a level; of several for one level the last counts.</summary>
    /// <param name="configItem">The row to change.</param>
    /// <param name="configItemOrigilnal">The row with the values to start from; the same one, when buffs shall add up.</param>
    /// <param name="OwnerType">What carries the buff, as a kind of the bag.</param>
    /// <param name="OwnerDetailType">The kind of ship, gun, plane or equipment that carries it.</param>
    public void AddBuffArributeToConfigItem(
        IBuffedItem configItem,
        IBuffedItem configItemOrigilnal,
        JsonData? DataList,
        int buffLevel,
        int OwnerType,
        int OwnerDetailType
    )
    {
        JsonData? found = null;
        foreach (var entry in DataList.Elements())
            if (!entry.IsObject)
                DebugHelp.LogApp(
                    "[buffconfig Error] Change JsonObject Error:{0} Ex.Message:{1}:",
                    entry,
                    "It is no object"
                );
            else if (JsonUtil.GetInt32(entry, "lv", 0) == buffLevel)
                found = entry;
        AddSingleBuffArributeToConfigItem(
            configItem,
            configItemOrigilnal,
            found,
            OwnerType,
            OwnerDetailType
        );
    }

    /// <summary>Applies one buff.</summary>
    public void AddSingleBuffArributeToConfigItem(
        IBuffedItem configItem,
        IBuffedItem configItemOrigilnal,
        JsonData? buffData,
        int OwnerType,
        int OwnerDetailType
    )
    {
        var description = JsonUtil.GetJsonObject(buffData, "buff");
        var id = JsonUtil.GetInt32(description, "id", 0);
        var buff = (tables ?? ConfigManager.GetInstance()).Buff().GetItem(id);
        var isForOwner = buff != null && GetBagTypeReflection(OwnerType, buff.ActionObjectType);
        var isForChild =
            buff is { ActionObjectType: BuffActionObjectType.None }
            && GetBagTypeReflection(OwnerType, buff.ChildActinObjectType);
        if (buff == null || !isForOwner && !isForChild)
        {
            DebugHelp.LogApp(
                "[buffconfig Error] Current BuffActionObjectType Is Error BuffID:{0}",
                id
            );
            return;
        }
        if (!all_BuffType_List.TryGetValue(buff.BuffType, out var name))
        {
            DebugHelp.LogApp("[buffconfig Error] :{0} ", $"no buff type {buff.BuffType}");
            return;
        }
        var isForItself = buff.ChildActinObjectType == BuffActionObjectType.None;
        if (isForOwner && !isForItself && !Names(buff.ActionObjectSubType, OwnerDetailType))
            return;
        var target = isForItself ? buff.ActionObjectType : buff.ChildActinObjectType;
        var kinds = isForItself ? buff.ActionObjectSubType : buff.ChildActionObjectSubType;
        // Nothing carries buildings.
        if (!isForItself && GetSelector(target) == "Id" || !name.Contains('_'))
            return;
        if (GetNumber(configItemOrigilnal, GetSelector(target)) is { } kind && Names(kinds, kind))
            SetConfigData(
                configItem,
                configItemOrigilnal,
                name[(name.LastIndexOf('_') + 1)..],
                JsonUtil.GetJsonObject(description, "value")
            );
    }

    /// <summary>The field that a buff changes; null for none.</summary>
    public string? GetField(int buffId) =>
        (tables ?? ConfigManager.GetInstance()).Buff().GetItem(buffId) is { } buff
        && all_BuffType_List.TryGetValue(buff.BuffType, out var name)
        && name.Contains('_')
            ? name[(name.LastIndexOf('_') + 1)..]
            : null;

    /// <summary>Whether something of a kind of the bag is what a buff acts on.</summary>
    public bool GetBagTypeReflection(int bagType, int actionObject) =>
        actionObject switch
        {
            BuffActionObjectType.Ship => bagType == BagType.Type.Ship,
            BuffActionObjectType.Build => bagType == BagType.Type.None,
            BuffActionObjectType.Gun => bagType is BagType.Type.Gun or BagType.Type.Torpedo,
            BuffActionObjectType.Plane => bagType == BagType.Type.Plane,
            BuffActionObjectType.Equip => bagType == BagType.Type.Equip,
            _ => false,
        };

    /// <summary>The field that tells the kind of a row.</summary>
    private static string GetSelector(int target) =>
        target switch
        {
            BuffActionObjectType.Ship => "Kind",
            BuffActionObjectType.Gun => "GunPosition",
            BuffActionObjectType.Plane => "PlaneType",
            BuffActionObjectType.Equip => "EquipType",
            _ => "Id",
        };

    private static bool Names(JsonData? kinds, double kind)
    {
        for (var i = 0; i < (kinds?.Count ?? 0); i++)
            if (kinds![i] is { Kind: JsonKind.Integer } item && item.ToInt64() == (long)kind)
                return true;
        return false;
    }

    private void SetConfigData(
        IBuffedItem row,
        IBuffedItem original,
        string field,
        JsonData? change
    )
    {
        if (GetNumber(original, field) is not { } number)
            return;
        var start = Math.Abs((float)number);
        var amount = JsonUtil.GetInt32(change, "value", 0);
        var isSum = JsonUtil.GetInt32(change, "type", 0) == 1;
        var changed = isSum ? start + amount : start * (amount / 100f + 1);
        try
        {
            row.SetNumber(field, changed);
        }
        catch (OverflowException failure)
        {
            DebugHelp.LogApp(
                "[buffconfig Error] please Check field Type is Correct Current Type is Float ErrorMessage:{0}",
                failure.Message
            );
        }
        if (!bTraceValues)
            return;
        DebugHelp.LogApp("___Origlnal Valu :{0}", start);
        DebugHelp.LogApp("__Add field Name:{0} AddAfaterValue:{1}", field, row.GetNumber(field));
    }

    /// <summary>A number of a row. That its table has none of the name is logged once: a ship's buffs meet its guns too.</summary>
    private double? GetNumber(IBuffedItem row, string field)
    {
        var number = row.GetNumber(field);
        if (number == null && missing.Add((row.GetType(), field)))
            DebugHelp.LogApp(
                "[buffconfig error]  filedName:{0} typeName:{1} ",
                field,
                row.GetType().Name
            );
        return number;
    }
}
