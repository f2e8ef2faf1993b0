namespace Saltmere.Core.Data.Services;

/// <summary>Finds the recruitment offers of the command post.</summary>
public sealed class ConfigRecruitBoxService
{
    private static ConfigRecruitBoxService? s_instance;

    public static ConfigRecruitBoxService Instance => s_instance ??= new();

    public ConfigItemRecruitBox? GetRecruitBoxInfo(int id) =>
        ConfigManager.GetInstance().RecruitBox().GetItem(id);
}
