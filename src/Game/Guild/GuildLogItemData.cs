using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>A line of the guild's log.</summary>
public sealed class GuildLogItemData
{
    private const int BattleWon = 17;
    private const int BattleLost = 18;

    public int LogID { get; private set; }

    public string LogTitle { get; private set; } = "";

    public string LogInfo { get; private set; } = "";

    public string LogTime { get; private set; } = "";

    /// <summary>The number of a battle's report; 0 for other lines.</summary>
    public int Report { get; private set; }

    /// <summary>Where the battle was.</summary>
    public int Stronghold { get; private set; }

    /// <summary>Reads a line as the server sends it.</summary>
    public static GuildLogItemData Read(JsonData sent)
    {
        var line = new GuildLogItemData();
        line.InitGuidLogItemData(
            JsonUtil.GetInt32(sent, "log_event_id", 0),
            [.. JsonUtil.GetValues(sent, "param_list").Select(each => each.ToString())],
            ConfigManager.GetInstance().UnionLog().GetConfig(),
            Timestamp.GetTimeStringBySecond(
                TimeSync.Instance.GetServerTime() - JsonUtil.GetInt32(sent, "time", 0)
            )
        );
        return line;
    }

    /// <summary>Composes the line from its kind and what the server says of it. An unknown kind leaves it empty.</summary>
    public void InitGuidLogItemData(
        int LogId,
        IReadOnlyList<string> param_List,
        IReadOnlyDictionary<int, ConfigItemUnionLog> config,
        string time
    )
    {
        LogTime = time;
        if (!config.TryGetValue(LogId, out var row))
            return;
        LogTitle = row.Name;
        string[]? parts = LogId switch
        {
            1 => Building(1) is { } name ? [Text(0), name, Text(2)] : null,
            3 => Building(0) is { } name ? [name, Text(1)] : null,
            5 or 6 => [Text(0), Technology(1), Text(2)],
            7 => [Technology(0), Text(1)],
            15 or 16 => [Text(0), Text(1), Title(2)],
            BattleWon or BattleLost => [Enemy(0), Place(1)],
            > 0 and < 20 => [Text(0), Text(1), Text(2)],
            _ => null,
        };
        if (LogId is BattleWon or BattleLost)
            (Stronghold, Report) = (Id(1), Id(2));
        if (parts != null)
            LogInfo = string.Format(
                CultureInfo.InvariantCulture,
                row.Info,
                [.. parts, .. Enumerable.Repeat("", 3 - parts.Length)]
            );

        string Text(int at) => param_List.ElementAtOrDefault(at) ?? "";
        int Id(int at) => int.TryParse(Text(at), CultureInfo.InvariantCulture, out var id) ? id : 0;
        string? Building(int at)
        {
            if (
                ConfigGuildService.Instance.GetGuildBuildInfo(Id(at)) is
                { BuildName: not "" } building
            )
                return building.BuildName;
            DebugHelp.LogError(
                LogId == 1
                    ? "InitGuidLogItemData invalid build id:{0} "
                    : "invalid guild build id:{0} ",
                Text(at)
            );
            return null;
        }
        string Technology(int at) =>
            ConfigUnionTechService.Instance.GetConfig(Id(at), 1)?.Name ?? "";
        string Enemy(int at) =>
            Text(at) is not "" and var name
                ? name
                : Localization.Instance.GetString(Language.WAR_NOBODY);
        string Place(int at) => Id(at) != 0 ? GuildWarMap.NameOf(Id(at)) : Text(at);
        string Title(int at) =>
            ConfigManager.GetInstance().UnionProfessional().GetItem(Id(at))?.Name ?? "";
    }
}
