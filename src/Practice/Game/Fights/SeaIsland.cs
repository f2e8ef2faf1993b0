using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Practice.Accounts;
using Saltmere.Practice.Game.Features.World;

namespace Saltmere.Practice.Game.Fights;

/// <summary>A resource island as it is for one player: his own, a rival's, or its garrison's.</summary>
internal sealed class SeaIsland(Request request, ConfigItemResIsland row)
{
    /// <summary>Role levels to a level of the garrisons.</summary>
    private const int LevelsToGarrison = 6;

    /// <summary>Garrisons have a player's number beyond those of all players.</summary>
    private const long GarrisonIds = 8_000_000_000;

    public ConfigItemResIsland Row => row;

    public bool IsOwn => HeldBy(request.Player).Has(Key);

    /// <summary>When the player emptied it last, in server seconds.</summary>
    public long Emptied
    {
        get => JsonUtil.GetInt64(HeldBy(request.Player), Key, 0);
        set => HeldBy(request.Player)[Key] = value;
    }

    /// <summary>Whose fleet lies there; null when it is the player's own or its garrison's.</summary>
    public GuardedPort? Rival =>
        !IsOwn && Rivals[Key] is { } holder
            ? Opponents.Find(request.Server, holder.Int("enemy_id"))
            : null;

    /// <summary>From when on the player may ask for another rival.</summary>
    public int RefreshTime => Rivals[Key].Int("refresh_time");

    /// <summary>The works of the island, and who holds it while no player does.</summary>
    public ConfigItemResGroup? Garrison =>
        request
            .Server.Tables.ResGroup()
            .GetListItem(row.ResGroup)
            ?.Values.FirstOrDefault(each => each.ResLevel == GarrisonLevel);

    private string Key => $"{row.Id}";

    private int GarrisonLevel =>
        (JsonUtil.GetInt32(request.Player["role"], "level", 1) + LevelsToGarrison - 1)
        / LevelsToGarrison;

    /// <summary>The role level that a garrison is a match for.</summary>
    private int GarrisonStrength => GarrisonLevel * LevelsToGarrison;

    private JsonData Rivals => request.Player["res_island"]["rivals"] ??= new JsonData();

    /// <summary>Those of the seas that the player has opened.</summary>
    public static IEnumerable<SeaIsland> Open(Request request) =>
        Seas.Open(request)
            .SelectMany(sea => FightItems.Ids(sea.ResIslandList))
            .Select(id => request.Server.Tables.ResIsland().GetItem(id))
            .OfType<ConfigItemResIsland>()
            .Select(row => new SeaIsland(request, row));

    /// <summary>The rich islands never lie there without a rival.</summary>
    public void Settle()
    {
        if (row.HeatValue > 1 && !IsOwn && Rival == null)
            ChangeRival();
    }

    /// <summary>False when there is nobody else.</summary>
    public bool ChangeRival()
    {
        var known = Rivals.Members.Select(holder => holder.Value.Int("enemy_id")).ToHashSet();
        if (Opponents.Choose(request, known, rivalsOnly: true) is not { } other)
            return false;
        GiveTo(other);
        return true;
    }

    public void GiveTo(GuardedPort rival)
    {
        HeldBy(request.Player).Remove(Key);
        Rivals[Key] = new JsonData { ["enemy_id"] = rival.Owner.Id, ["refresh_time"] = 0 };
    }

    public void Rest(int seconds) => Rivals[Key]!["refresh_time"] = ServerTime.Now + seconds;

    public void Take()
    {
        Rivals.Remove(Key);
        Emptied = ServerTime.Now;
    }

    public JsonData Describe()
    {
        var (player, rival) = (request.Player, Rival);
        var own = HeroInfo.MergeGcid(GuestLogin.Area, player.Id);
        var (id, level, name) =
            IsOwn ? (own, player["role"]["level"], player["role"]["nick"])
            : rival != null
                ? (
                    HeroInfo.MergeGcid(GuestLogin.Area, rival.Owner.Id),
                    (JsonData)rival.Level,
                    (JsonData)rival.Name
                )
            : (0, (JsonData)GarrisonStrength, (JsonData)"");
        return new JsonData
        {
            ["island_id"] = row.Id,
            ["island_type"] = row.Id,
            ["island_level"] = GarrisonLevel,
            ["def_uid"] = id,
            ["def_lv"] = level,
            ["def_name"] = name,
            // Clients take an island without an attacker for one with a garrison.
            ["atk_uid"] = rival != null ? own : 0,
            ["res_receive_time"] = Emptied,
        };
    }

    /// <summary>Who fights for it when the player comes, behind the same works; null when nothing is known of it.</summary>
    public FightSide? Defend(FightShips ships)
    {
        if (Garrison is not { } garrison)
            return null;
        var rival = Rival;
        var side = new FightSide(isEnemy: true)
        {
            Id = GarrisonIds + row.Id,
            Name = rival?.Name ?? garrison.Name,
            Level = rival?.Level ?? GarrisonStrength,
        };
        var tables = request.Server.Tables;
        if (rival == null)
            IslandGarrison.AddCrew(side, tables, ships, garrison);
        else
            side.AddGroup(
                IslandGarrison.Crew(tables, garrison).FirstOrDefault()?.Position ?? 1,
                0,
                rival.Line(ships)
            );
        AddWorks(side, ships);
        return side;
    }

    /// <summary>The player's own fleet there, behind the works.</summary>
    public FightSide Guard(FightShips ships, List<(JsonData Ship, int Place)> fleet)
    {
        var side = new FightSide(isEnemy: true);
        side.AddGroup(
            0,
            0,
            fleet
                .Select(each => ships.OfPlayer(request.Player.State, each.Ship, null))
                .OfType<JsonData>()
        );
        AddWorks(side, ships);
        return side;
    }

    private void AddWorks(FightSide side, FightShips ships)
    {
        if (Garrison is { } garrison)
            IslandGarrison.AddWorks(side, request.Server.Tables, ships, garrison);
    }

    private static JsonData HeldBy(Player player) =>
        player["res_island"]["held"] ??= new JsonData();
}
