/*
 * Flattens the nested count objects into one sequence, so that {"3": {"5": {"0": 7}}} yields ((3,
 * 5, 0), 7).
 */
using System.Globalization;
using Saltmere.Core.Json;

namespace Saltmere.Game.Activities;

/// <summary>Reads the server's counts, which lie in objects by kind, first and second parameter.</summary>
internal static class CountTree
{
    private const string NoKind = "rsp_code_id";

    /// <summary>
    /// Reads lazily: a key that is no whole number throws while the caller enumerates. A null tree
    /// yields nothing.
    /// </summary>
    public static IEnumerable<((int Kind, int First, int Second) Counter, int Number)> Read(
        JsonData? tree
    )
    {
        foreach (var (kind, byFirst) in tree?.Members ?? [])
        foreach (var (first, bySecond) in kind == NoKind ? [] : byFirst.Members)
        foreach (var (second, _) in bySecond.Members)
            yield return (
                (ToInt(kind), ToInt(first), ToInt(second)),
                JsonUtil.GetInt32(bySecond, second, 0)
            );
    }

    private static int ToInt(string key) => int.Parse(key, CultureInfo.InvariantCulture);
}
