/*
 * Runs the fleet screen's surroundings: it starts the looped music when enabled, loads the common
 * UI atlas in a coroutine at the start, and shows the next guide step when asked to.
 */
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Ships;

/// <summary>Where the player puts his fleets together.</summary>
public sealed class FleetScene : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.InScene;

    public override void OnTriggerguidance()
    {
        base.OnTriggerguidance();
        var guide = GuideDataManager.Instance;
        // Both a running guide and a current step with a type other than 0 are needed; a missing
        // step counts as none.
        if (guide.GuideDataClass.GuideType == 0 || guide.CurrentData is not { Type: not 0 })
            return;
        guide.AddGuidePanel();
        ShowGuide();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SoundManager.Instance.PlayBackgroundMusic("Loop", true);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        StartRoutine(
            AssetLoader.Instance.LoadAssetBundleAsync("atlas/" + AssetFamilyName.UICOMMON)
        );
    }

    private static void ShowGuide() => GuideDataManager.Instance.ShowNextGuideEx(false);
}
