/*
 * Searches the activity tasks and their groups. A task's group is its HeadquarterLv column, and
 * the same number is the key of the group's row in GetGorup. Searches by group scan the whole task
 * table, while those by id use its key.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Finds the tasks of an activity group and the group's rewards.</summary>
public sealed class ConfigActivityService
{
    private static ConfigActivityService? s_instance;

    public static ConfigActivityService Instance => s_instance ??= new();

    private static IEnumerable<ConfigItemActiveTask> Tasks =>
        ConfigManager.GetInstance().ActiveTask().GetConfig().Values;

    public ConfigItemActiveTaskGroup? GetGorup(int group) =>
        ConfigManager.GetInstance().ActiveTaskGroup().GetItem(group);

    /// <summary>Fills the caller's list.</summary>
    public void GetAcitvityTaskListByGroup(int group, ref List<ConfigItemActiveTask> list)
    {
        // Empties the list first, so one list can be used again for another group. It is filled in
        // place and never replaced, so the caller must pass one that isn't null.
        list.Clear();
        list.AddRange(Tasks.Where(row => row.HeadquarterLv == group));
    }

    /// <summary>
    /// All four values must match; the first such row in table order wins, and null means none.
    /// </summary>
    public ConfigItemActiveTask? GetActivityTask(int group, int subType, int param1, int param2) =>
        Tasks.FirstOrDefault(row =>
            row.HeadquarterLv == group
            && row.Sub_type == subType
            && row.Param1 == param1
            && row.Param2 == param2
        );

    public ConfigItemActiveTask? GetActivityTaskByID(int id) =>
        ConfigManager.GetInstance().ActiveTask().GetItem(id);
}
