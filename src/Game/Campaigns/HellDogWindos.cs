using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>
/// The event island: how many waves the player has beaten off, what they bring, and the way into the next one. It is no
/// window class, so it has to leave the notification centre itself.
/// </summary>
public sealed partial class HellDogWindos : Component
{
    /// <summary>The width of a wave on the bar.</summary>
    private const int cellWidth = 70;
    private const int wave = 20;
    private const float BarHeight = 14;

    public Label? remindTime;

    /// <summary>The waves beaten off, alone and of all.</summary>
    public Label? currrentWave;
    public Label? NextWaveRewardDes;

    /// <summary>Grows with the waves.</summary>
    public Image? currentWavesliderProcess;
    public Button? PopBtn;
    public Button? hellDOgDetail;
    public Button? singleAttackBtn;
    public Label? DesValue;

    private bool isOpen;
    private int endTime;

    private static HellDogDataManager Event => DataPool.Instance.hellDogDataMgr;

    public void InitUIInfo()
    {
        (isOpen, endTime, rewarStateList) = (Event.isOpen, Event.endTime, Event.rewarStateList);
        OnBuild();
        currrentWave!.SetValue(Event.currentWaveIndex);
        NextWaveRewardDes!.Text = $"{Event.currentWaveIndex}/{wave}";
        currentWavesliderProcess!.Object.Rect!.Size = new Vector2(
            Event.currentWaveIndex * cellWidth,
            BarHeight
        );
    }

    /// <summary>The event changed.</summary>
    public void OnHellDogChange() => AnalysisJsonObject();

    /// <summary>The port was armed, or has lost its arms.</summary>
    public void OnBuild() => singleAttackBtn.SetIdle(WhyClosed() != null);

    public void DisplayDetailUI()
    {
        DesValue!.Text = Localization.Instance.GetString(Language.HELLDOGACTIVITYTIP);
        singleAttackBtn!.Object.GetInChildren<Label>()!.Text = Localization.Instance.GetString(
            Language.ARENA_DEFENCE
        );
    }

    public void BeginAttackHellDog()
    {
        if (WhyClosed() is { } why)
        {
            UITipUtil.Show(why);
            return;
        }
        new HellDogActivityRequest
        {
            Always = reply =>
            {
                SceneState.Instance.LookAt(RES_TARGET_TYPE.Event);
                WayBack.Remember(WayBack.Here(this));
                FightRoad.Enter(reply.JsonObject, FightType.HellDog);
            },
        }.BeginHellDogActivity(Event.currentWaveIndex + 1);
    }

    /// <summary>What keeps the player from the next wave; null when he may meet it.</summary>
    private static string? WhyClosed()
    {
        var texts = Localization.Instance;
        if (!GunPlatformORAirpotORMilitaryIsWaepon())
            return texts.GetString(Language.HellDOG_NOPARTAKE_TIP);
        var waves = ConfigManager.GetInstance().MonsterSiege();
        if (waves.GetItem(Event.currentWaveIndex + 1) is not { } row)
            return texts.GetString(Language.HELL_DOG_CLEARANCE);
        var level = DataPool.Instance.roleDataMgr.Lv;
        return level < row.NeedRoleLv
            ? texts.GetStringFormat(Language.HELLDOG_RANK_LIMIT, row.NeedRoleLv, level)
            : null;
    }

    /// <summary>Whether any building can shoot back.</summary>
    public static bool GunPlatformORAirpotORMilitaryIsWaepon() =>
        DataPool.Instance.buildDataMgr.ListBuildItem.Exists(IsArmed);

    /// <summary>Whether more than planes defends the port.</summary>
    internal static bool HasGunsOrShips() =>
        DataPool.Instance.buildDataMgr.ListBuildItem.Exists(building =>
            building.Type != BUILD_TYPE.AIRPORT && IsArmed(building)
        );

    /// <summary>A place without its gun, plane or ship holds a 0.</summary>
    private static bool IsArmed(BuildItemData building) =>
        (
            BUILD_TYPE.IsGunPlatform(building.Type) ? building.GunList
            : building.Type == BUILD_TYPE.AIRPORT ? building.ListPlane
            : building.Type == BUILD_TYPE.MILITARY_AIRPORT ? building.ListShip
            : []
        ).Exists(id => id != 0);

    protected override void OnCreated()
    {
        MakeWaves();
        InitUIInfo();
        new HellDogActivityRequest
        {
            Owner = this,
            Always = reply => Event.Init(reply.JsonObject),
            OnSuccess = _ => AnalysisJsonObject(),
            OnError = _ => DebugHelp.LogError("failed to get helldog data."),
        }.GetHellInfo();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnHellDogChange, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
    }

    protected override void OnStarted()
    {
        PopBtn.onClickAddListener(() => UIManager.Instance.PopWindow());
        hellDOgDetail.onClickAddListener(() =>
        {
            DisplayDetailUI();
            var text = DesValue!.Object.Parent!;
            text.SetActive(!text.IsActive);
        });
        singleAttackBtn.onClickAddListener(BeginAttackHellDog);
        DisplayDetailUI();
    }

    protected override void OnFrame() =>
        remindTime!.Text = isOpen
            ? Timestamp.TimeToString3(Math.Max(endTime - TimeSync.Instance.GetServerTime(), 0))
            : "";
}
