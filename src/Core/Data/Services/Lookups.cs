using System.Numerics;
using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>What the look-up services ask of rows and their JSON again and again.</summary>
public static class Lookups
{
    /// <summary>The first row with a number in a column; null when there is none.</summary>
    public static TRow? FirstWith<TRow>(
        this OrderedDictionary<int, TRow>? rows,
        int number,
        Func<TRow, int> column
    )
        where TRow : class
    {
        for (var i = 0; i < (rows?.Count ?? 0); i++)
            if (rows!.GetAt(i).Value is var row && column(row) == number)
                return row;
        return null;
    }

    /// <summary>The row of a level; levels above the highest get that one's.</summary>
    public static TRow? AtLevelOrTop<TRow>(
        this OrderedDictionary<int, TRow>? rows,
        int level,
        Func<TRow, int> levelOf
    )
        where TRow : class
    {
        TRow? top = null;
        for (var i = 0; i < (rows?.Count ?? 0); i++)
        {
            var row = rows!.GetAt(i).Value;
            if (levelOf(row) == level)
                return row;
            if (top == null || levelOf(row) > levelOf(top))
                top = row;
        }
        return top != null && level > levelOf(top) ? top : null;
    }

    /// <summary>A number of the first object in a list whose key has a value; 0 when there is none.</summary>
    public static int NumberWhere(this JsonData? list, string key, int value, string number)
    {
        foreach (var item in list.Elements())
            if (JsonUtil.GetInt32(item, key, 0) == value)
                return JsonUtil.GetInt32(item, number, 0);
        return 0;
    }

    /// <summary>The elements of an array; none when it is missing.</summary>
    public static IReadOnlyList<JsonData> Elements(this JsonData? list) => list?.Items ?? [];

    /// <summary>A vector from an array of three numbers; those that are missing are 0.</summary>
    public static Vector3 ToVector3(this JsonData? list) =>
        new(list.Component(0), list.Component(1), list.Component(2));

    private static float Component(this JsonData? list, int index) =>
        list?[index] is { IsNull: false } value ? value.ToSingle() : 0;
}
