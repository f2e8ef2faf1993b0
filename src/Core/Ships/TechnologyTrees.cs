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

/// <summary>Reads trees of technologies, the tables' and the players', whichever tree it is.</summary>
public static class TechnologyTrees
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

    /// <summary>The technologies of a tree in the table's order, each with its levels from 0.</summary>
    public static IEnumerable<IGrouping<int, TechnologyRow>> GetAll(ConfigManager tables, int tree)
    {
        return tree switch
        {
            TechnologyType.Tactics => Read(tables.Technology()),
            TechnologyType.Government => Read(tables.TechnologyGovernment()),
            TechnologyType.AircraftCarrier => Read(tables.TechnologyCV()),
            TechnologyType.War => Read(tables.TechnologyBB()),
            TechnologyType.Cruise => Read(tables.TechnologyCA()),
            TechnologyType.Chaser => Read(tables.TechnologyDD()),
            _ => [],
        };

        static IEnumerable<IGrouping<int, TechnologyRow>> Read<TRow>(IdSeqTable<TRow> table)
            where TRow : TechnologyRow, new() =>
            table.GetConfig().Values.SelectMany(rows => rows.Values).GroupBy(row => row.Id);
    }

    /// <summary>The levels of a technology from 0; none when the tree hasn't got it.</summary>
    public static IEnumerable<TechnologyRow> GetLevels(ConfigManager tables, int tree, int id) =>
        GetAll(tables, tree).Where(levels => levels.Key == id).SelectMany(levels => levels);

    /// <summary>Null when the tree has no such technology or level.</summary>
    public static TechnologyRow? Find(ConfigManager tables, int tree, int id, int level) =>
        tree switch
        {
            TechnologyType.Tactics => tables.Technology().GetItem(id, level),
            TechnologyType.Government => tables.TechnologyGovernment().GetItem(id, level),
            TechnologyType.AircraftCarrier => tables.TechnologyCV().GetItem(id, level),
            TechnologyType.War => tables.TechnologyBB().GetItem(id, level),
            TechnologyType.Cruise => tables.TechnologyCA().GetItem(id, level),
            TechnologyType.Chaser => tables.TechnologyDD().GetItem(id, level),
            _ => null,
        };
}
