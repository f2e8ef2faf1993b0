using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;

namespace Saltmere.Game.Ships;

/// <summary>A gun or a torpedo launcher on a ship.</summary>
public sealed class ShipGunItemData
{
    /// <summary>0 when only the type is known.</summary>
    public int GunId;
    public int Position;

    /// <summary>The Id of its row.</summary>
    public int Type;

    public void Init(JsonData? jsonData)
    {
        GunId = JsonUtil.GetInt32(jsonData, "gun_id", GunId);
        Position = JsonUtil.GetInt32(jsonData, "position", Position);
        Type = JsonUtil.GetInt32(jsonData, "type", Type);
    }

    public void Init(int gunType) => (GunId, Position, Type) = (0, 0, gunType);
}

/// <summary>The paint that a ship wears.</summary>
public sealed class ShipSkinItemData
{
    /// <summary>Server seconds.</summary>
    public int EndTime;

    /// <summary>0 for none.</summary>
    public int SkinTypeId;

    public void Init(JsonData? jsonObject)
    {
        EndTime = JsonUtil.GetInt32(jsonObject, "end_time", 0);
        SkinTypeId = JsonUtil.GetInt32(jsonObject, "type", 0);
    }
}

/// <summary>One attribute as panels show it.</summary>
public sealed class AddAtrributeClass
{
    public float AddAtrributeValue;
    public int AtrributeID;
    public string AddDes = "";
    public int addType;

    /// <summary>Adds an entry for each value that isn't 0, by the number of its attribute.</summary>
    internal static void Fill(
        Dictionary<int, AddAtrributeClass> list,
        params ReadOnlySpan<(float Value, int Id)> values
    )
    {
        foreach (var (value, id) in values)
        {
            if (value == 0)
                continue;
            list[id] = new AddAtrributeClass();
            list[id].InitAtrribute(value, id);
        }
    }

    public void InitAtrribute(float addTrributeValue, int atrributeId)
    {
        AddAtrributeValue = MathF.Abs(addTrributeValue);
        AtrributeID = addType = atrributeId;
        try
        {
            var form = AddAtrributeValue == MathF.Truncate(AddAtrributeValue) ? "n0" : "n2";
            AddDes = Spelling.Fill(
                ConfigAbilityInForService.Instance.getAddValueFormatById(atrributeId),
                AddAtrributeValue.ToString(form, Spelling.Player)
            );
        }
        catch (FormatException failure)
        {
            DebugHelp.LogException(
                failure,
                "Captain atrrbute tostring Fail AddAtrributeValue:{0}",
                AddAtrributeValue
            );
        }
    }

    /// <summary>For values of JSON; the text stays as it is.</summary>
    public void InitAtrributeObject(object addtrribute, int atrributeId)
    {
        try
        {
            AddAtrributeValue = float.Parse(addtrribute.ToString()!, CultureInfo.InvariantCulture);
            AtrributeID = atrributeId;
        }
        catch (FormatException failure)
        {
            DebugHelp.LogException(
                failure,
                "InitAtrributeObject error atrributeId：{0}",
                atrributeId
            );
        }
    }
}

/// <summary>A ship under construction.</summary>
public sealed class ShipProductItemData
{
    public int ProducIndex;
    public int ShipId;

    /// <summary>The Id of the product's row.</summary>
    public int shipType;

    /// <summary>Server seconds.</summary>
    public int EndTime;

    public void Init(JsonData jsonObject)
    {
        ShipId = JsonUtil.GetInt32(jsonObject, "ship_id", ShipId);
        ProducIndex = JsonUtil.GetInt32(jsonObject, "product_index", ProducIndex);
        shipType = JsonUtil.GetInt32(jsonObject, "type", shipType);
        EndTime = JsonUtil.GetInt32(jsonObject, "product_end_time", EndTime);
    }
}
