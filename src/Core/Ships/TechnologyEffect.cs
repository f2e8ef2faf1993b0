using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>The trees of technologies.</summary>
public static class TechnologyType
{
    public const int Tactics = 1;
    public const int Government = 2;
    public const int AircraftCarrier = 3;
    public const int War = 4;
    public const int Cruise = 5;
    public const int Chaser = 6;

    /// <summary>The member of a player's technologies that holds a tree.</summary>
    public static string GetKey(int type) =>
        type switch
        {
            Tactics => "technology_tactics",
            Government => "technology_government",
            AircraftCarrier => "technology_cv",
            War => "technology_bb",
            Cruise => "technology_ca",
            Chaser => "technology_dd",
            _ => "",
        };

    /// <summary>The tree for a kind of ship.</summary>
    public static int OfShip(int kind) => kind + Government;

    /// <summary>The kind of ship that a tree is for.</summary>
    public static int GetShip(int type) => type - Government;
}

/// <summary>What a level of a technology does, whatever its tree.</summary>
/// <param name="AdditionType">What it raises in fights.</param>
/// <param name="DefineType">What it raises outside of them, see <see cref="TechnologyDefineType"/>.</param>
/// <param name="Kind">Whose value that is, see <see cref="TechnologyObejctKindType"/>.</param>
/// <param name="Value">Its kind and amount as "type1" and "value1".</param>
/// <param name="UpTime">Seconds that its research takes.</param>
public sealed record TechnologyEffect(
    int AdditionType,
    int DefineType,
    int Kind,
    int PlaneType,
    int GunPosition,
    int BuildID,
    JsonData? Value,
    int UpTime
)
{
    /// <summary>The levels of a player's tree, an object or list with "lv" for each technology.</summary>
    public static IEnumerable<(int Id, int Level)> ReadTree(JsonData? tree)
    {
        var entries = JsonUtil.GetObjAsHash(tree);
        while (entries?.MoveNext() == true)
            yield return (
                Convert.ToInt32(entries.GetCurrentKey(), CultureInfo.InvariantCulture),
                JsonUtil.GetInt32(entries.GetCurrentValue(), "lv", 0)
            );
    }

    /// <summary>Null when the tree has no such technology or level; tactics raise nothing.</summary>
    public static TechnologyEffect? Find(ConfigManager tables, int tree, int id, int level) =>
        tree switch
        {
            TechnologyType.Government => Of(tables.TechnologyGovernment().GetItem(id, level)),
            TechnologyType.AircraftCarrier => Of(tables.TechnologyCV().GetItem(id, level)),
            TechnologyType.War => Of(tables.TechnologyBB().GetItem(id, level)),
            TechnologyType.Cruise => Of(tables.TechnologyCA().GetItem(id, level)),
            TechnologyType.Chaser => Of(tables.TechnologyDD().GetItem(id, level)),
            _ => null,
        };

    private static TechnologyEffect? Of(ConfigItemTechnologyGovernment? row) =>
        row == null
            ? null
            : new(
                row.AdditionType,
                row.DefineType,
                row.Kind,
                row.PlaneType,
                row.GunPosition,
                row.BuildID,
                row.Value,
                row.UpTime
            );

    private static TechnologyEffect? Of(ConfigItemTechnologyCV? row) =>
        row == null
            ? null
            : new(
                row.AdditionType,
                row.DefineType,
                row.Kind,
                row.PlaneType,
                row.GunPosition,
                row.BuildID,
                row.Value,
                row.UpTime
            );

    private static TechnologyEffect? Of(ConfigItemTechnologyBB? row) =>
        row == null
            ? null
            : new(
                row.AdditionType,
                row.DefineType,
                row.Kind,
                row.PlaneType,
                row.GunPosition,
                row.BuildID,
                row.Value,
                row.UpTime
            );

    private static TechnologyEffect? Of(ConfigItemTechnologyCA? row) =>
        row == null
            ? null
            : new(
                row.AdditionType,
                row.DefineType,
                row.Kind,
                row.PlaneType,
                row.GunPosition,
                row.BuildID,
                row.Value,
                row.UpTime
            );

    private static TechnologyEffect? Of(ConfigItemTechnologyDD? row) =>
        row == null
            ? null
            : new(
                row.AdditionType,
                row.DefineType,
                row.Kind,
                row.PlaneType,
                row.GunPosition,
                row.BuildID,
                row.Value,
                row.UpTime
            );
}
