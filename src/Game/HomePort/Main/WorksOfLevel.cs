using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Game.HomePort;

/// <summary>What docks, arms factories and institutes can work on at a level.</summary>
public static class WorksOfLevel
{
    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>The highest level of the ships that a dock builds.</summary>
    public static int NewestShip(int dock) =>
        Newest(
            Tables.ShipProductPoint().GetListItem(dock)?.Values.Select(row => row.Item) ?? [],
            id => Tables.Ship().GetItem(id)?.Level
        );

    /// <summary>The highest level of the equipment that a factory makes; guns and planes keep step with it.</summary>
    public static int NewestArms(int factory) =>
        Newest(
            [Tables.EquipProductPoint().GetItem(factory)?.Item],
            id => Tables.Equip().GetItem(id)?.Level
        );

    /// <summary>How many steps of all technologies an institute allows.</summary>
    public static int CountResearch(int institute) =>
        Enumerable
            .Range(TechnologyType.Tactics, TechnologyType.Chaser)
            .SelectMany(tree => TechnologyTrees.GetAll(Tables, tree))
            .Sum(steps => steps.Count(step => step.Lv > 0 && step.BuildLv <= institute));

    private static int Newest(IEnumerable<JsonData?> lists, Func<int, int?> levelOf) =>
        lists.SelectMany(list => list.Elements()).Max(id => levelOf(id.ToInt32())) ?? 0;
}
