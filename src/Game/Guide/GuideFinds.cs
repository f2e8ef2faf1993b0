using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Guide;

/// <summary>
/// Knows which windows and scenes the player has been in. A lesson about something new that would lead there has nothing new to
/// tell him any more: it is over, even before it has opened.
/// </summary>
public sealed class GuideFinds(GuideDataManager guide)
{
    private readonly HashSet<string> places = [];

    /// <param name="place">A scene, or the class of a window or of a page in it.</param>
    public void Add(string? place)
    {
        if (!string.IsNullOrEmpty(place) && places.Add(place))
            Settle();
    }

    /// <summary>Ends what tells nothing new. That waits while the first lessons have the player to themselves.</summary>
    public void Settle()
    {
        if (guide.CurrentData.Type != 0 || !ProfileSetting.Instance.bEnableGuide)
            return;
        foreach (var steps in ConfigManager.GetInstance().Guide().GetConfig().Values)
            if (steps.Values.First() is { Type: 0 } lesson && IsFound(lesson))
                guide.guideDataUnforceCtrl.Drop(lesson.Id);
    }

    /// <summary>Whether the player has been where a lesson leads, which its first step tells.</summary>
    public bool IsFound(ConfigItemGuide lesson) =>
        lesson.FoundIn.Elements().Any(place => places.Contains(place.ToString()));
}
