using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Ships;

/// <summary>A bonus that one ship, building or piece of equipment has from one source.</summary>
public sealed class BuffObjectData
{
    /// <summary>The source.</summary>
    public int functionID { get; set; }

    /// <summary>The id of the ship, building or thing in the bag that has it.</summary>
    public int objectSeriaNumber { get; set; }

    /// <summary>The cell of the table row that grants it.</summary>
    public JsonData? buffData { get; set; }

    public int ownerType { get; set; }

    public int ownerDetailType { get; set; }

    /// <summary>What <see cref="InitBuffDataInfo"/> has read.</summary>
    public AttributeAdditionBufData? attributeAdditionBufData { get; private set; }

    public void InitBuffDataInfo()
    {
        if (buffData == null)
            return;
        attributeAdditionBufData = new AttributeAdditionBufData();
        try
        {
            attributeAdditionBufData.Read(JsonUtil.GetJsonObject(buffData, "buff"));
        }
        catch (Exception e)
        {
            DebugHelp.LogError("BuffObjectData analysis Faile:{0}", e.Message);
        }
    }
}

/// <summary>Which value is raised, and by how much.</summary>
public sealed class AttributeAdditionBufData
{
    /// <summary>In the table of bonuses.</summary>
    public int ID { get; private set; }

    public int BuffType { get; private set; }

    /// <summary>1 adds the value itself, any other a share in percent.</summary>
    public int AddType { get; private set; }

    public int AddValue { get; private set; }

    public void Read(JsonData? buff)
    {
        var value = JsonUtil.GetJsonObject(buff, "value");
        ID = JsonUtil.GetInt32(buff, "id", 0);
        BuffType = JsonUtil.GetInt32(buff, "buffType", 0);
        AddType = JsonUtil.GetInt32(value, "type", 0);
        AddValue = JsonUtil.GetInt32(value, "value", 0);
    }
}
