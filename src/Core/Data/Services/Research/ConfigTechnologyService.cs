/*
 * Reads technology rows from six parallel tables, one general, one for government and four for
 * ship classes. An id can be asked for in two ways: with a level for a single row, or alone for
 * the whole list of its levels. The caller picks the method of the right tree, since nothing here
 * tells from an id which table holds it. GetName goes through GetTechnologyItem at level 0 and
 * turns a missing row or name into an empty text.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Finds the levels, from 0, of the technologies in the six trees.</summary>
public sealed class ConfigTechnologyService
{
    private static ConfigTechnologyService? s_ConfigTechnologyService;

    public static ConfigTechnologyService Instance
    {
        get => s_ConfigTechnologyService ??= new();
        set { }
    }

    /// <summary>
    /// Asks the manager again at every use, so no table is held in a field here.
    /// </summary>
    private static ConfigManager Tables => ConfigManager.GetInstance();

    public ConfigItemTechnology? GetTechnologyItem(int id, int lv) =>
        Tables.Technology().GetItem(id, lv);

    public ConfigItemTechnologyGovernment? GetGovernmentItem(int id, int lv) =>
        Tables.TechnologyGovernment().GetItem(id, lv);

    public ConfigItemTechnologyCV? GetAircraftCarrierItem(int id, int lv) =>
        Tables.TechnologyCV().GetItem(id, lv);

    public ConfigItemTechnologyBB? GetBattleShipItem(int id, int lv) =>
        Tables.TechnologyBB().GetItem(id, lv);

    public ConfigItemTechnologyCA? GetCruiserItem(int id, int lv) =>
        Tables.TechnologyCA().GetItem(id, lv);

    public ConfigItemTechnologyDD? GetChaserItem(int id, int lv) =>
        Tables.TechnologyDD().GetItem(id, lv);

    /// <summary>
    /// The inner key comes from the table; a null result has to be handled before the levels are
    /// walked.
    /// </summary>
    public OrderedDictionary<int, ConfigItemTechnology>? GetTechnologyList(int id) =>
        Tables.Technology().GetListItem(id);

    public OrderedDictionary<int, ConfigItemTechnologyGovernment>? GetGovernmentTechnologyList(
        int id
    ) => Tables.TechnologyGovernment().GetListItem(id);

    public OrderedDictionary<int, ConfigItemTechnologyCV>? GetTechnologyAircarftCarrierList(
        int id
    ) => Tables.TechnologyCV().GetListItem(id);

    public OrderedDictionary<int, ConfigItemTechnologyBB>? GetBattleShipTechnologyList(int id) =>
        Tables.TechnologyBB().GetListItem(id);

    public OrderedDictionary<int, ConfigItemTechnologyCA>? GetCruiserTechnologyList(int id) =>
        Tables.TechnologyCA().GetListItem(id);

    public OrderedDictionary<int, ConfigItemTechnologyDD>? GetChaserTechnologyList(int id) =>
        Tables.TechnologyDD().GetListItem(id);

    /// <summary>The name of a tactical skill.</summary>
    public string GetName(int id) => GetTechnologyItem(id, 0)?.Name ?? "";
}
