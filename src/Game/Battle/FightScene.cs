/*
 * Sets up the client for a battle while its scene stands and puts it back afterwards. Creation
 * switches to the battle frame rate; the start turns automatic reconnecting off and then lets the
 * tutorial decide what the player sees. Destruction turns reconnecting on again, unloads the
 * fight's asset bundle and restores the normal frame rate, so each setting changed on the way in
 * has its counterpart there.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle;

/// <summary>The scene of a fight.</summary>
public sealed class FightScene : SceneBase
{
    /// <summary>What a forced tutorial hides.</summary>
    public SceneObject? RightAdapata;

    public override SceneWindow OwnWindow => SceneWindow.None;

    protected override int FramesToStand => 3;

    public void ShowGuide() => GuideDataManager.Instance.ShowNextGuideEx(false);

    protected override void OnCreated()
    {
        base.OnCreated();
        ScriptLogicBase.Instance.SetFrameRate(GlobalConst.Instance.frame_rate_battle_scene);
    }

    protected override void OnStarted()
    {
        var name = Object.World.Scenes.Active.Name;
        GameClient.Instance.EnableAutoReconnect(false, $"fightScene start:{name}.");
        base.OnStarted();
        var guide = GuideDataManager.Instance;
        var step = guide.CurrentData;
        if (!ProfileSetting.Instance.bEnableGuide || !guide.HasStep)
            return;
        // A step of type 0 hides nothing: the object is shown and no guide is opened from here.
        if (step.Type == 0)
        {
            RightAdapata?.SetActive(true);
            return;
        }
        if (step.ShowNextGuideIm is 1 or 2 || step.IsOfFirstStage())
            ShowGuide();
        if (guide.GuideDataClass.GuideType != 0)
            RightAdapata?.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        var name = Object.World.Scenes.Active.Name;
        DebugHelp.LogApp("fightScene Destroy:{0}.", name);
        GameClient.Instance.EnableAutoReconnect(true, $"fightScene destroy:{name}.");
        AssetLoader.Instance.UnloadAssetBundle(AssetFamilyName.SCENE_FIGHT);
        ScriptLogicBase.Instance.SetFrameRate(GlobalConst.Instance.frame_rate_normal);
    }
}
