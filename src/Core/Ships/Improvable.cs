using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>
/// How a type of ship or arms gains levels from others of its class. What was put into a thing goes on with it, should it
/// become material itself.
/// </summary>
/// <param name="Id">The Id of its row.</param>
/// <param name="Exp">What one is worth to others.</param>
/// <param name="Material">What one is broken down into.</param>
/// <param name="Levels">What each level needs and gives.</param>
public sealed record Improvable(int Id, int Quality, int Exp, int Material, JsonData? Levels)
{
    /// <summary>The last level.</summary>
    public int Top => Levels?.Count ?? 0;

    /// <summary>All types of its class.</summary>
    public IReadOnlyList<int> Class => ClassOf(Id, Quality);

    /// <summary>A type's class: the plain one and its three better forms, whose rows follow each other. Itself comes last.</summary>
    public static int[] ClassOf(int id, int quality) =>
        quality switch
        {
            1 => [id + 1, id + 2, id + 3, id],
            2 => [id + 1, id + 2, id - 1, id],
            3 => [id + 1, id - 2, id - 1, id],
            4 => [id - 1, id - 2, id - 3, id],
            _ => [id],
        };

    /// <param name="kind">See <see cref="BagType.Type"/>; torpedoes are guns.</param>
    public static Improvable? Of(ConfigManager tables, int kind, int type) =>
        kind switch
        {
            BagType.Type.Equip when tables.Equip().GetItem(type) is { } row => new(
                row.Id,
                row.Quality,
                row.StrengthenExp,
                row.Material,
                row.StrengthenBuffId
            ),
            BagType.Type.Gun or BagType.Type.Torpedo when tables.Gun().GetItem(type) is { } row =>
                new(row.Id, row.Quality, row.StrengthenExp, row.Material, row.StrengthenBuffId),
            BagType.Type.Plane when tables.Plane().GetItem(type) is { } row => new(
                row.Id,
                row.Quality,
                row.StrengthenExp,
                row.Material,
                row.StrengthenBuffId
            ),
            BagType.Type.Ship when tables.Ship().GetItem(type) is { } row => new(
                row.Id,
                row.Quality,
                row.StrengthenExp,
                row.Material,
                row.StrengthenBuffId
            ),
            _ => null,
        };

    /// <summary>What the next level needs; beyond the last one what that needed.</summary>
    public int GetNeed(int level)
    {
        var next = Math.Min(level + 1, Top);
        var entry = Levels
            .Elements()
            .FirstOrDefault(each => JsonUtil.GetInt32(each, "lv", 0) == next);
        return JsonUtil.GetInt32(entry, "needexp", 1);
    }

    /// <summary>Pays for one level after the other, as far as it goes.</summary>
    /// <param name="exp">What has been collected for the next level.</param>
    public (int Level, int Left) Raise(int level, int exp)
    {
        while (level < Top && exp >= GetNeed(level))
            exp -= GetNeed(level++);
        return (level, exp);
    }
}
