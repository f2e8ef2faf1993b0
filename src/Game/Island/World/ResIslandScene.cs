using System.Collections;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.DevTools;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The sea around the port, with all islands that the player can sail to.</summary>
public sealed class ResIslandScene : SceneBase
{
    private const float SecondsToExpeditions = 3;

    public override SceneWindow OwnWindow => SceneWindow.OnStack;

    /// <summary>Leads home; windows that lie over the map hide it.</summary>
    public static Button? BtnBackMainWindow { get; set; }

    /// <summary>A step of the tutorial waits until a campaign's window has opened.</summary>
    private bool waitSceneLoadSucced;

    public override void OnTriggerguidance()
    {
        var guide = GuideDataManager.Instance;
        var step = guide.CurrentData;
        // A lesson that began in the port may lead on here.
        if (step.Type == 0 || step.SceneName != GameScenes.ResourceIslands)
            return;
        guide.AddGuidePanel();
        if (step.WaitsForCampaignWindow())
            waitSceneLoadSucced = true;
        else
            ShowGuide();
    }

    public void ShowGuide()
    {
        waitSceneLoadSucced = false;
        GuideDataManager.Instance.ShowNextGuideEx(false);
    }

    public void WaitUIPushAtGuideData()
    {
        if (
            UIManager.Instance.CurrentWindowCount() > 0
            && UIManager.Instance.GetTopWndName() == "uicarboninfowindow"
        )
            ShowGuide();
    }

    public IEnumerator CheckShowExpeditionIcon(float delayTime)
    {
        yield return Wait.Seconds(delayTime);
        Object.World.FindFirst<UIResIslandMainWindow>()?.ShowExpeditionIcon();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SoundManager.Instance.PlayBackgroundMusic("Main", true);
    }

    protected override void OnStarted()
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIResIslandMainWindow", true);
        base.OnStarted();
        if (MapLoader.IsOnline)
            new ExpeditionRequest
            {
                Owner = this,
                OnSuccess = _ => StartRoutine(CheckShowExpeditionIcon(SecondsToExpeditions)),
            }.Info();
        PressureTest.OnEnterResIslandScene();
        if (SceneManagerEx.Instance.GetLastSceneName() == GameScenes.Fight)
            new PvpIslandRequest
            {
                OnSuccess = reply =>
                    DataPool.Instance.pvpIslandDataMgr.Init(
                        JsonUtil.GetJsonObject(reply.JsonObject, "pvp_island")
                    ),
            }.Info();
    }

    protected override void OnFrame()
    {
        if (waitSceneLoadSucced)
            WaitUIPushAtGuideData();
    }

    protected override void OnDisabled() => StopRoutines();
}
