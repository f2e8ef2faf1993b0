using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>The last fights of each guild, a file for each: what it takes to work them out again, and how they ended.</summary>
internal static class WarReports
{
    public static void Keep(GameServer server, int guild, int report, JsonData content)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(PathOf(server, guild, report))!);
            File.WriteAllText(PathOf(server, guild, report), content.ToJson());
            File.Delete(PathOf(server, guild, report - Const.UNION_WAR_REPORT_SAVE));
        }
        catch (IOException failure)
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
        catch (IOException)
        {
            return null;
        }
    }

    private static string PathOf(GameServer server, int guild, int report) =>
        server.Players.PathOf(Path.Combine("fights", $"{guild}-{report}"));
}
