using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Game.Ships;

/// <summary>What a sailor gives his ship in a fight.</summary>
public sealed class BuffData
{
    public int BuffID;
    public int iSailorBuffType;
    public int ValueType;

    /// <param name="data">An entry of a sailor's buffs.</param>
    public BuffData(JsonData? data) => Init(data);

    /// <param name="id">A row of the sailors' buffs.</param>
    public BuffData(int id) => Init(id);

    public float Value { get; set; }

    public float Time { get; set; }

    public void Init(JsonData? data)
    {
        if (data == null)
            return;
        BuffID = JsonUtil.GetInt32(data, "buff_id", 0);
        iSailorBuffType = JsonUtil.GetInt32(data, "type", 0);
        Value = JsonUtil.GetFloat(data, "value", 0);
        ValueType = JsonUtil.GetInt32(data, "value_type", 0);
    }

    public void Init(int id)
    {
        if (ConfigSailorService.Instance.GetSailorBuffInfo(id) is not { } row)
            return;
        BuffID = row.Id;
        iSailorBuffType = row.Type;
        Value = row.Value;
        ValueType = row.ValueType;
    }
}
