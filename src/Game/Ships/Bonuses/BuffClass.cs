using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;

namespace Saltmere.Game.Ships;

/// <summary>What one level of a modification gives, with its text.</summary>
public sealed class BuffClass
{
    public int BuffID;

    /// <summary>1 for an amount, 2 for per cent.</summary>
    public int AddValueType;

    public float AddValue;
    public string? BuffDes;
    public JsonData valueData = new();

    /// <param name="data">The "buff" of a bonus.</param>
    public void InitBuffCalss(JsonData? data)
    {
        BuffID = JsonUtil.GetInt32(data, "id", 0);
        valueData = JsonUtil.GetJsonObject(data, "value") ?? new JsonData();
        AddValueType = JsonUtil.GetInt32(valueData, "type", 0);
        AddValue = JsonUtil.GetInt32(valueData, "value", 0);
        if (AddValueType is 1 or 2 && ConfigManager.GetInstance().Buff().GetItem(BuffID) is { } row)
            BuffDes = Spelling.Fill(row.UpgradeDes, AddValue);
    }
}

/// <summary>One level of a thing's modification.</summary>
public sealed class EquipModifyClass
{
    public int Lv;
    public int NeedExp;

    /// <summary>The window shows this level.</summary>
    public bool Select;

    public BuffClass buffAtrr = new();
    public JsonData buffValueData = new();

    public void InitEquipModifyClass(JsonData? data)
    {
        Lv = JsonUtil.GetInt32(data, "lv", 0);
        NeedExp = JsonUtil.GetInt32(data, "needexp", 0);
        buffValueData = JsonUtil.GetJsonObject(data, "buff") ?? new JsonData();
        buffAtrr.InitBuffCalss(buffValueData);
    }
}
