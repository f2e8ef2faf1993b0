using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>
/// Counts what every player's fleet does in a guild fight, and what both sides lose. The fight feeds it while its
/// context holds it.
/// </summary>
public sealed class GuildFightResultData
{
    /// <summary>Carriers, battleships, cruisers and destroyers.</summary>
    private const int Kinds = 4;

    public int FightResult;

    /// <summary>By player, then by fleet.</summary>
    public Dictionary<long, Dictionary<int, GuildFightPlayerData>> ResultDataTable = [];

    /// <summary>By kind of ship.</summary>
    public Dictionary<int, GuildFightShipSinkData> EnemyShipSinkData = [];
    public Dictionary<int, GuildFightShipSinkData> MyShipSinkData = [];

    /// <summary>Begins anew.</summary>
    public void Init() => (ResultDataTable, EnemyShipSinkData, MyShipSinkData) = ([], [], []);

    /// <summary>Adds a fleet; one that is there already begins at 0 again.</summary>
    public void AddPlayerData(long uid, string name, int fleetIndex, bool isEnemy)
    {
        var player = new GuildFightPlayerData();
        player.Init(uid, name, fleetIndex, isEnemy);
        if (!ResultDataTable.TryGetValue(uid, out var fleets))
            ResultDataTable[uid] = fleets = [];
        fleets[fleetIndex] = player;
    }

    public void AddShip(int iShipType, bool isEnemy) => Of(iShipType, isEnemy).AddShipNum();

    public void AddSinkShip(int iShipType, bool isEnemy) => Of(iShipType, isEnemy).AddShipSink();

    public void AddHurtData(long uid, int fleetIndex, int iWeaponType, float hurt) =>
        Find(uid, fleetIndex)?.AddHurt(iWeaponType, hurt);

    public void AddSinkData(long uid, int fleetIndex) => Find(uid, fleetIndex)?.AddSink();

    public void SetResult(int result) => FightResult = result;

    public Dictionary<int, GuildFightShipSinkData> GetSinkData(bool isEnemy) =>
        isEnemy ? EnemyShipSinkData : MyShipSinkData;

    /// <summary>What a side had and lost, an entry for each kind of ship.</summary>
    public JsonData DataToJsonArray(bool isEnemy)
    {
        var counts = GetSinkData(isEnemy);
        return JsonData.NewArray(
            Enumerable
                .Range(1, Kinds)
                .Select(kind =>
                    (
                        counts.GetValueOrDefault(kind)
                        ?? new GuildFightShipSinkData { iShipType = kind }
                    ).DataToJson()
                )
        );
    }

    /// <summary>All fleets, in no order; <see cref="GetListData"/> ranks them.</summary>
    public JsonData DataToRankJsonArray() =>
        JsonData.NewArray(
            ResultDataTable
                .Values.SelectMany(fleets => fleets.Values)
                .Select(player => player.DataToJson())
        );

    /// <summary>Reads the fleets back, with the hardest hitter first.</summary>
    public static List<GuildFightPlayerData> GetListData(JsonData array)
    {
        var players = new List<GuildFightPlayerData>();
        foreach (var data in array.Items)
        {
            var player = new GuildFightPlayerData();
            player.Init(data);
            players.Add(player);
        }
        players.Sort(Sort);
        return players;
    }

    public static int Sort(GuildFightPlayerData data1, GuildFightPlayerData data2) =>
        data2.TotalHurt.CompareTo(data1.TotalHurt);

    private GuildFightPlayerData? Find(long uid, int fleetIndex) =>
        ResultDataTable.GetValueOrDefault(uid)?.GetValueOrDefault(fleetIndex);

    private GuildFightShipSinkData Of(int iShipType, bool isEnemy)
    {
        var counts = GetSinkData(isEnemy);
        if (!counts.TryGetValue(iShipType, out var found))
        {
            counts[iShipType] = found = new GuildFightShipSinkData();
            found.SetShipType(iShipType);
        }
        return found;
    }
}
