/*
 * Looks a guide chapter up by its id in the manager's table, through one shared instance.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Finds the chapters of the guide.</summary>
public sealed class ConfigChapterGuideService
{
    private static ConfigChapterGuideService? s_instance;

    /// <summary>
    /// Private, so that Instance is the only way to get the service.
    /// </summary>
    private ConfigChapterGuideService() { }

    public static ConfigChapterGuideService Instance => s_instance ??= new();

    public ConfigItemChapterGuide? GetChapterGuide(int id) =>
        ConfigManager.GetInstance().ChapterGuide().GetItem(id);
}
