using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Ships;

/// <summary>What a bonus raises, and by how much.</summary>
public sealed class AttributeAdditionBufData
{
    /// <summary>The Id of its row.</summary>
    public int ID;

    public int BuffType;

    /// <summary>1 for an amount, others for per cent.</summary>
    public int AddType;

    public int AddValue;

    public void InitStrengthBuffClass(int id, int buffType, int Addtype, int addValue) =>
        (ID, BuffType, AddType, AddValue) = (id, buffType, Addtype, addValue);
}

/// <summary>One bonus of a ship, a building or a thing of the bag.</summary>
public sealed class BuffObjectData
{
    /// <summary>Where it comes from, as the game numbers its functions.</summary>
    public int functionID;

    /// <summary>The ship, building or thing that has it.</summary>
    public int objectSeriaNumber;

    public JsonData? buffData;

    /// <summary>A kind of the bag; -1 for a building.</summary>
    public int ownerType;

    /// <summary>Which kind of ship, building, gun, plane or equipment.</summary>
    public int ownerDetailType;

    public AttributeAdditionBufData? attributeAdditionBufData;

    /// <summary>Reads the data; what can't be read raises nothing.</summary>
    public void InitBuffDataInfo()
    {
        if (buffData == null)
            return;
        var read = attributeAdditionBufData = new AttributeAdditionBufData();
        try
        {
            var buff = JsonUtil.GetJsonObject(buffData, "buff");
            var value = JsonUtil.GetJsonObject(buff, "value");
            read.InitStrengthBuffClass(
                JsonUtil.GetInt32(buff, "id", 0),
                JsonUtil.GetInt32(buff, "buffType", 0),
                JsonUtil.GetInt32(value, "type", 0),
                JsonUtil.GetInt32(value, "value", 0)
            );
        }
        catch (Exception failure)
            when (failure is FormatException or OverflowException or InvalidCastException)
        {
            attributeAdditionBufData = new AttributeAdditionBufData();
            DebugHelp.LogError("BuffObjectData analysis Faile:{0}", Log.Describe(failure));
        }
    }
}
