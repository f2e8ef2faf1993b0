namespace Saltmere.Core.Data.Services;

/// <summary>Finds the buildings that defend a resource island.</summary>
public sealed class ConfigResBuildService
{
    private static ConfigResBuildService? s_instance;

    public static ConfigResBuildService Instance => s_instance ??= new();

    public OrderedDictionary<int, ConfigItemResBuild>? GetResBuild(int id) =>
        ConfigManager.GetInstance().ResBuild().GetListItem(id);
}
