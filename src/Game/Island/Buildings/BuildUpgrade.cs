using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>
/// The building site of a building under way, with a crane, the time left and a button to finish at once. When the time is
/// up it asks the server to end the work.
/// </summary>
public sealed class BuildUpgrade : Component
{
    private const float EffectSeconds = 3;

    /// <summary>Between two questions to a server that still has the work under way.</summary>
    private const int AskAgainSeconds = 5;

    private static readonly Vector3 EffectPlace = new(0, 40, 0);

    public int InitLayer;
    public int ID;
    public int BuildType;

    /// <summary>0 while it is built for the first time.</summary>
    public int Level;

    public Action? OnBuildDirectUpgrade;

    private SceneObject? followTime;
    private SceneObject? upgrade;
    private Label? textTime;
    private Image? Bar;
    private ConfigItemBuildLevel? buildConf;
    private int endTime;
    private int cellWidth;
    private int cellHeight;

    /// <summary>Water mines lie hidden: there is nothing to see of the work.</summary>
    private bool IsNeedEffect => BuildType != BUILD_TYPE.WATER_MINE;

    public void SetEndTime(int endTime) => this.endTime = endTime;

    /// <summary>The cells that the site covers, as the building stands.</summary>
    public void SetSize(int cellWidth, int cellHeight) =>
        (this.cellWidth, this.cellHeight) = (cellWidth, cellHeight);

    public void OnBuild()
    {
        // A push may end the work sooner, but the building itself then takes this away.
        if (DataPool.Instance.buildDataMgr.GetBuildEndTime(ID) is > 1 and var end)
            endTime = end + 1;
    }

    /// <summary>The time is up.</summary>
    public void Stop()
    {
        new BuildingRefreshUpBuildRequest { IsShowTip = false }.Refresh(ID);
        // A lost reply must not leave the site for good.
        endTime = TimeSync.Instance.GetServerTime() + AskAgainSeconds;
    }

    /// <summary>Whoever listens tells the price before anything is paid.</summary>
    public void OnButtonDirectUpgradeClick() => OnBuildDirectUpgrade?.Invoke();

    protected override void OnStarted()
    {
        buildConf = PortWorth.Now.Of(BuildType, Level + 1);
        if (Level == 0)
            Object.Find("Build")?.SetActive(false);
        if (IsNeedEffect)
        {
            AddPanel();
            AddSite();
        }
        Object.Layer = InitLayer;
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        PlaySound("UI_building_upgrade");
    }

    protected override void OnFrame()
    {
        var releaseTime = endTime - TimeSync.Instance.GetServerTime();
        if (releaseTime < 1)
        {
            if (DataPool.Instance.buildDataMgr.GetBuildItemById(ID) is { UpEndTime: < 2 })
                Destroy();
            else
                Stop();
            return;
        }
        textTime?.Text = Timestamp.BuildingTimeToString(releaseTime);
        if (buildConf is { UpTime: > 0 })
            Bar?.Amount = releaseTime / (float)buildConf.UpTime;
    }

    protected override void OnDestroyed() => DestroyTime(IsNeedEffect);

    /// <summary>Takes the site away, with an effect that greets the new level.</summary>
    private void DestroyTime(bool playEffect)
    {
        followTime?.Destroy();
        var model = Object.Find("Build");
        if (Level == 0)
            model?.SetActive(true);
        if (!playEffect || upgrade.IsGone() || Object.IsDoomed)
            return;
        if (
            model != null
            && Load(
                AssetFamilyName.UIFX,
                ConfigBuildService.Instance.GetBuildInfo(BuildType)?.UpLevelEffect
            )
                is { } effect
        )
        {
            effect.SetParent(model, keepWorld: false);
            effect.LocalPosition = EffectPlace;
            effect.Destroy(EffectSeconds);
        }
        GuideBuildBuildCarrier();
        CloseUpgradeFX(upgrade);
    }

    /// <summary>A lesson goes on over the bare port, but takes nothing out of the player's hand.</summary>
    private void GuideBuildBuildCarrier()
    {
        if (
            ProfileSetting.Instance.bEnableGuide
            && GuideDataManager.Instance.IsInForcePeriod()
            && GuideDataManager.Instance.guideDataUnforceCtrl.FindOpen(FunctionID.Build_Ship)
                == null
            && Object.World.FindFirst<MoveBuildGestures>() is { IsEditMode: false } gestures
        )
            gestures.UnSelectBuild(false);
    }

    private static SceneObject? Load(string family, string? name) =>
        string.IsNullOrEmpty(name) ? null : AssetLoader.Instance.LoadSceneObject(family, name);

    private void AddPanel()
    {
        if (
            Object.World.Find("Canvas")?.Find("PanelBuildUpgrade") is not { } holder
            || Load(AssetFamilyName.UIMAIN, "PanelBuildUpgradeTime") is not { } panel
        )
            return;
        followTime = panel;
        BuildSigns.Hang(Object, BuildSign.Work, panel, holder);
        var button = panel.Find("ButtonDirectUpgrade");
        button?.Get<Button>().onClickAddListener(OnButtonDirectUpgradeClick);
        textTime = button?.Find("Icon/UpgradeTimeText")?.Get<Label>();
        Bar = button?.Find("BarBg/Bar")?.Get<Image>();
    }

    private void AddSite()
    {
        var row = ConfigBuildService.Instance.GetBuildInfo(BuildType);
        if (Load(AssetFamilyName.UIFX, row?.UpLevelFx) is not { } site)
            return;
        upgrade = site;
        site.SetParent(Object, keepWorld: false);
        site.Name = "Grid";
        // The site is made for 2 by 2 cells; the crane on it keeps its size.
        if (site.Find("Site") is { } ground)
            ground.LocalScale = new Vector3(cellWidth / 2f, 1, cellHeight / 2f);
        if (
            site.Find("Vosk_ConstructCrane") is not { } anchor
            || Load(AssetFamilyName.UIFX, "Vosk_ConstructCrane") is not { } crane
        )
            return;
        crane.SetParent(anchor);
        crane.LocalPosition = Vector3.Zero;
        crane.LocalRotation = Quaternion.Identity;
    }

    /// <summary>Takes the crane down.</summary>
    private void CloseUpgradeFX(SceneObject site)
    {
        var seconds = 0f;
        if (site.GetInChildren<Animation>() is { } crane && crane.Play("Vosk_ConstructBuild2x2end"))
            seconds = crane.Current!.Length;
        site.Destroy(seconds + 1);
        PlaySound("UI_speed_up");
    }

    private void PlaySound(string name) =>
        SoundManager.PlaySoundEffect(Object, Vector3.Zero, name, 1, 1, false);
}
