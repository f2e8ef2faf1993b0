using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>
/// What guards a guild's strongholds: the ships that its military port has chosen, the planes of its airport, and the guns of its
/// capital. Choices are kept without the building's level, so that they outlast its growth.
/// </summary>
internal sealed class Defences(ConfigManager tables, Guild? guild, int neutralLevel = 1)
{
    /// <summary>Teams to choose from.</summary>
    public const int Teams = 5;

    private const int Levels = 1000;
    private const int GreatBattery = 10005;
    private const int GreatGuns = 3;
    private const int FirstBattery = 10006;
    private const int LastBattery = 10010;
    private const string Port = "port";
    private const string Airport = "airport";
    private const string Batteries = "batteries";

    private const int GarrisonTechnology = 10000;
    private const int FleetTechnology = 20000;
    public const int TravelTechnology = 30100;
    public const int AttackTechnology = 30200;

    private JsonData? Choices => guild?.Part("defences");

    /// <summary>The row of the garrison's ships.</summary>
    public int ShipTeam => IdOf(Port, GuildBuildType.MILITARY_PORT);

    /// <summary>The row of the planes.</summary>
    public int PlaneTeam => IdOf(Airport, GuildBuildType.AIRPORT);

    /// <summary>What a battery fires at, as its gun's row says; what it was built for unless somebody has chosen.</summary>
    public int TargetOf(int battery) =>
        JsonUtil.GetInt32(
            JsonUtil.GetJsonObject(Choices, Batteries),
            $"{battery}",
            battery switch
            {
                10008 => 2,
                10009 => 3,
                _ => 1,
            }
        );

    /// <summary>Hit points of all buildings, behind which the capital holds out.</summary>
    public int Walls =>
        guild == null
            ? 0
            : tables
                .UnionBuild()
                .GetConfig()
                .Keys.Sum(building =>
                    guild.BuildingRow(building, guild.LevelOf(building))?.Hp ?? 0
                );

    /// <summary>The guns that stand. The great battery has several.</summary>
    public IEnumerable<JsonData> Guns()
    {
        var items = new FightItems(tables);
        for (var battery = GreatBattery; battery <= LastBattery; battery++)
            if (
                guild?.LevelOf(battery) is > 0 and var level
                && items.Gun(TargetOf(battery) * Levels + level) is { } gun
            )
                for (var i = 0; i < (battery == GreatBattery ? GreatGuns : 1); i++)
                    yield return BattleForces.Gun(gun);
    }

    public IEnumerable<JsonData> Planes()
    {
        if (guild?.LevelOf(GuildBuildType.AIRPORT) is not > 0)
            yield break;
        if (tables.UnionPlaneTeam().GetItem(PlaneTeam) is not { } row)
            yield break;
        var items = new FightItems(tables);
        foreach (
            var (type, count) in ((int, int)[])
                [
                    (row.Fighter, row.FighterNum),
                    (row.Torpedo, row.TorpedoNum),
                    (row.Bomber, row.BomberNum),
                ]
        )
            for (var i = 0; i < count; i++)
                if (items.Plane(type, i) is { } plane)
                    yield return BattleForces.Plane(plane);
    }

    /// <summary>What the guild's technologies add to garrisons.</summary>
    public BattleGains GarrisonGains => Gains(GarrisonTechnology);

    public BattleGains FleetGains => Gains(FleetTechnology);

    /// <summary>Percent that a technology adds.</summary>
    public int Percent(int technology) =>
        guild?.LevelOfTechnology(technology) is > 0 and var level
            ? JsonUtil.GetInt32(guild.TechnologyRow(technology, level)?.Value, "value", 0)
            : 0;

    /// <summary>What is left of a time with a technology that shortens it.</summary>
    public int Shorten(int seconds, int technology) =>
        Math.Max(1, seconds * 100 / (100 + Percent(technology)));

    public void ChoosePort(int team) => Choices![Port] = team;

    public void ChooseAirport(int team) => Choices![Airport] = team;

    public void ChooseTarget(int battery, int target)
    {
        if (!Choices!.Has(Batteries))
            Choices[Batteries] = new JsonData();
        Choices[Batteries]![$"{battery}"] = target;
    }

    /// <summary>Whether a choice is one that windows offer; also when it names the row.</summary>
    public static int? ToTeam(int choice) =>
        (choice >= Levels ? choice / Levels : choice) is >= 1 and <= Teams and var team
            ? team
            : null;

    public static bool IsBattery(int building) => building is >= FirstBattery and <= LastBattery;

    /// <summary>What windows mark as chosen.</summary>
    public JsonData Describe()
    {
        var targets = new JsonData();
        for (var battery = FirstBattery; battery <= LastBattery; battery++)
            targets[$"{battery}"] = TargetOf(battery);
        return new JsonData
        {
            ["fleet_index"] = ShipTeam,
            ["formation_type"] = PlaneTeam,
            ["attack_type_list"] = targets,
        };
    }

    /// <summary>Without its building, a guild has the weakest.</summary>
    private int IdOf(string choice, int building) =>
        JsonUtil.GetInt32(Choices, choice, 1) * Levels
        + Math.Max(1, guild?.LevelOf(building) ?? neutralLevel);

    private BattleGains Gains(int tree) =>
        new(Percent(tree + 100), Percent(tree + 200), Percent(tree + 300), Percent(tree + 400));
}
