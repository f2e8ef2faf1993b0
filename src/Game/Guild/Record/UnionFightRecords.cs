using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Saltmere.Core.Json;

namespace Saltmere.Game.Guild;

/// <summary>What an event of a recorded guild fight is.</summary>
public static class UnionFightEventType
{
    public const int ShipFindTarget = 0;
    public const int GunFindTarget = 1;
    public const int Fire = 2;
    public const int Damage = 3;
    public const int Destroy = 4;

    /// <summary>No line has it.</summary>
    public const int Finish = 5;
}

public static class UnionFightDamageType
{
    public const int Hit = 0;
    public const int Avoid = 1;
    public const int Unbreakdown = 2;
    public const int Miss = 3;
}

public static class UnionDamageTarget
{
    public const int None = 0;
    public const int Ship = 1;
    public const int Build = 2;
    public const int Plane = 3;
}

public class UnionFightEvent
{
    /// <summary>The object that it is about, or its own number.</summary>
    public int Id { get; set; }

    public void SetObjId(int id) => Id = id;
}

public sealed class UnionFightEvent_ShipFindTarget : UnionFightEvent
{
    public int target_uid;
    public float cur_pos_x;
    public float cur_pos_y;
    public float target_pos_x;
    public float target_pos_y;
}

public sealed class UnionFightEvent_GunFindTarget : UnionFightEvent
{
    public int target_uid;
    public float target_pos_x;
    public float target_pos_y;
}

public sealed class UnionFightEvent_Fire : UnionFightEvent
{
    public int bullet_uid;

    /// <summary>The gun, or what else the shot comes from.</summary>
    public int id;

    /// <summary>World units a second.</summary>
    public int speed;
    public int target_uid;

    /// <summary>One of <see cref="Core.Fights.WeaponType"/>.</summary>
    public int bullet_type;
    public Vector3 target_pos;
}

public sealed class UnionFightEvent_Damage : UnionFightEvent
{
    public int miss_type;
    public int target_id;
    public int target_type;
    public int damage;

    /// <summary>What the target has left.</summary>
    public int hp;
}

public sealed class UnionFightEvent_Destroy : UnionFightEvent;

public sealed class UnionFightEvent_Finish : UnionFightEvent;

/// <summary>All that happens in a tenth of a second.</summary>
public sealed class UnionFightFrameData
{
    public Dictionary<int, UnionFightEvent_ShipFindTarget>? ship_find_target;
    public Dictionary<int, UnionFightEvent_GunFindTarget>? gun_find_target;
    public Dictionary<int, UnionFightEvent_Fire>? fire;
    public Dictionary<int, UnionFightEvent_Damage>? damage;
    public List<int>? destroy;
}

/// <summary>A line of the record: one frame by its number.</summary>
public sealed class UnionFightLineData
{
    public Dictionary<int, UnionFightFrameData>? data;

    /// <summary>-1 for a line that never comes.</summary>
    public int GetFrame() =>
        data == null ? -1
        : data.Count == 0 ? 0
        : data.First().Key;

    public UnionFightFrameData? GetRealFrameData() => data?.Values.FirstOrDefault();
}

/// <summary>Fills a record's fields from the JSON members of the same names; what it has no field for is left out.</summary>
internal static class RecordReader
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, FieldInfo>> fields =
        new();

    /// <summary>Null for an empty line.</summary>
    public static T? Read<T>(string line)
        where T : class =>
        string.IsNullOrWhiteSpace(line) ? null : (T?)Read(JsonData.Parse(line), typeof(T));

    private static object? Read(JsonData value, Type type)
    {
        if (type == typeof(int))
            return value.ToInt32();
        if (type == typeof(float))
            return (float)value.ToDouble();
        if (type == typeof(string))
            return value.ToString();
        if (type == typeof(Vector2))
            return new Vector2(JsonUtil.GetFloat(value, "x", 0), JsonUtil.GetFloat(value, "y", 0));
        if (type == typeof(Vector3))
            return new Vector3(
                JsonUtil.GetFloat(value, "x", 0),
                JsonUtil.GetFloat(value, "y", 0),
                JsonUtil.GetFloat(value, "z", 0)
            );
        var made = Activator.CreateInstance(type)!;
        if (made is IList list)
            foreach (var item in value.Items)
                list.Add(Read(item, type.GenericTypeArguments[0]));
        else if (made is IDictionary map)
            foreach (var (key, item) in value.Members)
                map[int.Parse(key, CultureInfo.InvariantCulture)] = Read(
                    item,
                    type.GenericTypeArguments[1]
                );
        else
            foreach (var (name, item) in value.Members)
                if (!item.IsNull && FieldsOf(type).TryGetValue(name, out var field))
                    field.SetValue(made, Read(item, field.FieldType));
        return made;
    }

    private static Dictionary<string, FieldInfo> FieldsOf(Type type) =>
        fields.GetOrAdd(type, each => each.GetFields().ToDictionary(field => field.Name));
}
