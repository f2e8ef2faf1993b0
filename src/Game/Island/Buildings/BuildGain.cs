using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>
/// The bubble over a mine that has worked long enough: a tap collects. Over buildings whose places for guns, planes or
/// ships are all empty it shows a tip instead, which opens them.
/// </summary>
public sealed class BuildGain : Component
{
    public int BuildType;

    /// <summary>0 until the server has confirmed the building.</summary>
    public int BuildId;

    /// <summary>Collects, and writes what came in into the label.</summary>
    public Action<Label?>? OnBuildGain;

    /// <summary>Hears the tap in place of the bubble itself.</summary>
    public Action? OnTapped;

    public Label? GainNum;

    internal const string FullSign = "ButtonBuild/Full";

    private SceneObject? gainBlueprint;
    private SceneObject? levelUpTipBlueprint;
    private SceneObject? panelBuildGain;

    /// <summary>When the player last collected, in server seconds.</summary>
    [Derived]
    public int BuildGainTime
    {
        get;
        set
        {
            field = value;
            if (value != 0)
                UpdateInfo();
        }
    }

    /// <summary>Shows the bubble now, or when it is due. One over a mine that was emptied with all others flies away.</summary>
    public void UpdateInfo()
    {
        if (SecondsToFull > 0)
            CallLater(nameof(ShowWhetherFull), SecondsToFull);
        var wait = BuildGainTime + Const.RES_OUTPUT_GET_TIME - TimeSync.Instance.GetServerTime();
        if (wait < 0)
        {
            Show();
            return;
        }
        if (gainBlueprint is { IsDestroyed: false, IsActive: true } && IsWaiting)
            FlyAway();
        ShowDelay(wait);
    }

    public void Show()
    {
        if (gainBlueprint.IsGone())
            return;
        EventEmitter.Instance.Emit(UIEventType.GainBtnChange, null);
        gainBlueprint.SetActive(true);
        // What came in last time is told.
        GainNum?.Text = "";
        // A bubble that is flying away comes back; the end of its clip would hide it.
        var clips = gainBlueprint.Get<Animation>()!;
        clips.Jump("MainGainDefault", 0);
        clips.Stop();
        // Neighbours shall not shake in step.
        gainBlueprint.Get<GainRes>()!.DelayPlayShakeAnimation(Dice.Shared.Next(1, 100) / 10f);
        SetButton(true);
        ShowWhetherFull();
    }

    /// <summary>A mine that nobody has emptied for too long stands still, and says so.</summary>
    public void ShowWhetherFull() =>
        gainBlueprint?.Find(FullSign)?.SetActive(SecondsToFull <= 0 && IsWaiting);

    public void ShowDelay(int time)
    {
        if (!gainBlueprint.IsGone())
            CallLater(nameof(Show), time);
    }

    public void Hide() => gainBlueprint?.SetActive(false);

    public void HideGainUI() => Hide();

    /// <summary>Tells the player to fit guns, planes or ships to a building that has none.</summary>
    public void ShowCanEquipTip()
    {
        if (
            panelBuildGain == null
            || DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId) is not { } data
            || Slots(data) == null
        )
            return;
        if (GetCellNum(data))
            levelUpTipBlueprint?.SetActive(false);
        else
            RefreshTipUI();
    }

    /// <summary>Whether anything is fitted.</summary>
    public bool GetCellNum(BuildItemData data) => Slots(data)?.Exists(id => id != 0) ?? false;

    public void OnButtonBuildGain()
    {
        if (
            MinedResource.OfBuilding(BuildType) is { } resource
            && CapacityCalculation.Instance.GetResidualValueByType(resource.Reward, 1) <= 0
        )
        {
            UITipUtil.Show(Localization.Instance.GetString(Language.RES_FULL));
            return;
        }
        SoundManager.PlaySoundEffect(Object, Vector3.Zero, "UI_collection_resources", 1, 1, false);
        FlyAway();
        OnBuildGain?.Invoke(GainNum);
    }

    protected override void OnStarted()
    {
        panelBuildGain = Object.World.Find("Canvas")?.Find("PanelBuildGain");
        ShowCanEquipTip();
        if (panelBuildGain == null || GetGainBlueprint() is not { } bubble)
            return;
        gainBlueprint = bubble;
        bubble.Get<Animation>()?.Play("MainGainDefault");
        bubble.SetActive(false);
        GainNum = bubble.Find("ButtonBuild/Num")?.Get<Label>();
        BuildSigns.Hang(Object, BuildSign.Yield, bubble, panelBuildGain);
        bubble.Find("ButtonBuild")?.Get<Button>().onClickAddListener(OnTapped ?? OnButtonBuildGain);
        UpdateInfo();
    }

    protected override void OnDestroyed()
    {
        gainBlueprint?.Destroy();
        levelUpTipBlueprint?.Destroy();
    }

    private static List<int>? Slots(BuildItemData data) =>
        data.Type switch
        {
            BUILD_TYPE.AIRPORT => data.ListPlane,
            BUILD_TYPE.MILITARY_AIRPORT => data.ListShip,
            _ => BUILD_TYPE.IsGunPlatform(data.Type) ? data.GunList : null,
        };

    private SceneObject? GetGainBlueprint() =>
        BuildType switch
        {
            BUILD_TYPE.WELL => Load("GainWell"),
            BUILD_TYPE.GOLD_MINE => Load("GainGoldMine"),
            BUILD_TYPE.STEEL_MINE => Load("GainSteelMine"),
            BUILD_TYPE.ALUMINUM_MINE => Load("GainAluminumMine"),
            _ => null,
        };

    private static SceneObject? Load(string name) =>
        AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIMAIN, name);

    private void RefreshTipUI()
    {
        levelUpTipBlueprint ??= GetBuildtipBlueprint();
        levelUpTipBlueprint?.SetActive(true);
    }

    private SceneObject? GetBuildtipBlueprint()
    {
        if (Load("UIUpLevelWell") is not { } tip)
            return null;
        tip.Find("Desc")
            ?.Get<Label>()
            ?.Text = Localization.Instance.GetString(Language.BUILDOBJ_TIP_EQUIP);
        tip.Get<Button>().onClickAddListener(() => UIMainWindow.Enter(BuildType, BuildId));
        BuildSigns.Hang(Object, BuildSign.Empty, tip, panelBuildGain!);
        return tip;
    }

    private void FlyAway()
    {
        GainNum?.Text = "";
        gainBlueprint!.Get<Animation>()!.Play("MainGainUp");
        gainBlueprint.MoveToFront();
        SetButton(false);
        ShowWhetherFull();
    }

    private int SecondsToFull =>
        BuildGainTime + MinedResource.FullAfter - TimeSync.Instance.GetServerTime();

    private Button? Bubble => gainBlueprint!.Find("ButtonBuild")?.Get<Button>();

    /// <summary>Nobody has tapped it yet.</summary>
    private bool IsWaiting => Bubble?.Enabled == true;

    private void SetButton(bool isOn) => Bubble?.Enabled = isOn;
}
