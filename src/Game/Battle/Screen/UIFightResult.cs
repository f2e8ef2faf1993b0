/*
 * Turns the damage list of a fight into rows for two tables, one for the player's side and one for
 * the enemy's. Init picks each side from the data, InitResultData flattens its players and their
 * ships into one sorted list, and Fill hands that to the table.
 */
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Screen;

/// <summary>Who did how much damage, a table for each side.</summary>
public sealed class UIFightResult : Component
{
    public UIFightResultTable? PlayerTable;
    public UIFightResultTable? EnemyTable;

    /// <summary>
    /// UICompleteWindow calls Init whenever it shows the damage; this keeps the rows from being
    /// built again.
    /// </summary>
    private bool isInit;

    /// <summary>Only the first call fills it.</summary>
    public void Init(JsonData? damageList, string myName, string enemyName)
    {
        if (isInit)
            return;
        isInit = true;
        Fill(PlayerTable, JsonUtil.GetJsonObject(damageList, "player"), myName);
        Fill(EnemyTable, JsonUtil.GetJsonObject(damageList, "enemy"), enemyName);
    }

    /// <summary>Players first, then ships by what they did.</summary>
    public static int Sort(FightResultData a, FightResultData b) =>
        a.IsPlayerData != b.IsPlayerData
            ? b.IsPlayerData.CompareTo(a.IsPlayerData)
            : b.Hurt.CompareTo(a.Hurt);

    public static List<FightResultData> InitResultData(JsonData? side, string playerName)
    {
        var rows = new List<FightResultData>();
        // The side's whole damage goes into every ship's row, where the cell works out her share.
        // It is 0 if missing.
        var total = JsonUtil.GetInt32(side, "total_hurt", 0);
        foreach (var player in JsonUtil.GetValues(side, "player_list"))
        {
            var head = new FightResultData();
            head.InitPlayerData(
                playerName,
                JsonUtil.GetInt32(player, "military", 0),
                JsonUtil.GetString(player, "union", "")!
            );
            rows.Add(head);
            foreach (var ship in JsonUtil.GetValues(player, "ship_list"))
            {
                var row = new FightResultData();
                row.InitShipData(
                    JsonUtil.GetInt32(ship, "hurt", 0),
                    total,
                    JsonUtil.GetInt32(ship, "type", 0),
                    JsonUtil.GetString(ship, "name", "")!
                );
                rows.Add(row);
            }
        }
        // Player rows rise to the top, then ships by falling damage: a player with ships of 300
        // and 500 gives player, 500, 300. List.Sort is not stable, so ships with equal damage may
        // come in either order.
        rows.Sort(Sort);
        return rows;
    }

    private static void Fill(UIFightResultTable? table, JsonData? side, string name) =>
        table?.Init(InitResultData(side, name));
}
