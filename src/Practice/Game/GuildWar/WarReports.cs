using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>The last fights of each guild, a file for each: what it takes to work them out again, and how they ended.</summary>
internal static class WarReports
{
    private const string HiddenList = "hidden_reports";

    public static void Keep(GameServer server, int guild, int report, JsonData content)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(PathOf(server, guild, report))!);
            File.WriteAllText(PathOf(server, guild, report), content.ToJson());
            File.Delete(PathOf(server, guild, report - Const.UNION_WAR_REPORT_SAVE));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The war goes on without a film of it.
            Log.Warning($"Practice server: no report of a fight, {failure.Message}");
        }
    }

    /// <summary>Null for one that isn't kept any more.</summary>
    public static JsonData? Find(GameServer server, int guild, int report)
    {
        try
        {
            return JsonData.TryParse(
                File.ReadAllText(PathOf(server, guild, report)),
                out var content
            )
                ? content
                : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>The guild is gone, and nobody can ask for its fights any more.</summary>
    public static void Delete(GameServer server, int guild)
    {
        var folder = Path.GetDirectoryName(PathOf(server, guild, 0))!;
        if (Directory.Exists(folder))
            foreach (var file in Directory.GetFiles(folder, $"{guild}-*.json"))
                File.Delete(file);
    }

    /// <summary>The reports that a member has put away.</summary>
    public static HashSet<int> Hidden(WarState war, int uid) =>
        [.. JsonUtil.GetValues(war.Part(HiddenList), $"{uid}").Select(id => id.ToInt32())];

    public static void Hide(WarState war, int uid, IEnumerable<int> reports) =>
        war.Part(HiddenList)[$"{uid}"] = JsonData.NewArray(reports.Select(id => (JsonData)id));

    public static void Forget(WarState war, int uid) => war.Part(HiddenList).Remove($"{uid}");

    private static string PathOf(GameServer server, int guild, int report) =>
        server.Players.PathOf(Path.Combine("fights", $"{guild}-{report}"));
}
