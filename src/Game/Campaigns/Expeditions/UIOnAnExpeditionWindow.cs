using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Campaigns;

/// <summary>
/// A fleet that is away: it sails on before the player's eyes, and he sees what it has gathered, looks at its finds and can
/// call it home. When its time is over, the window has the server end it and shows what it brings.
/// </summary>
public sealed class UIOnAnExpeditionWindow : UIWindow
{
    private const float ShipScale = 0.75f;
    private const float ShipTurn = 90 - 30.497f;
    private const float FlagTurn = 5;

    /// <summary>As long as that, they would sail.</summary>
    private const float SecondsToTarget = 160000;

    private static readonly Vector3 target = new(1000000, 0, 800000);

    /// <summary>Where the ships sail, from <see cref="origlePoint"/>.</summary>
    private static readonly Vector3[] formation =
    [
        new(170, 0, -70),
        new(270, 0, 100),
        new(550, 0, -150),
        new(670, 0, 100),
        new(870, 0, -400),
    ];

    public UIOnAnExpeditionTopControl? topControl;
    public Button? btnCancleExpedition;
    public Button? btnSpoils;

    /// <summary>Turns as long as the fleet is away.</summary>
    public SceneObject? objFlagRotate;

    /// <summary>When the fleet will be back.</summary>
    public Label? BackTime;

    /// <summary>What there is until now.</summary>
    public UIExpeditionIncomeCtl? m_ctlIncomeGold;
    public UIExpeditionIncomeCtl? m_ctlIncomeOil;
    public UIExpeditionIncomeCtl? m_ctlIncomeSteel;
    public UIExpeditionIncomeCtl? m_ctlIncomeAluminum;

    /// <summary>What comes in an hour.</summary>
    public UIExpeditionIncomeCtl? m_ctlBaseIncomeGold;
    public UIExpeditionIncomeCtl? m_ctlBaseIncomeOil;
    public UIExpeditionIncomeCtl? m_ctlBaseIncomeSteel;
    public UIExpeditionIncomeCtl? m_ctlBaseIncomeAluminum;

    public Vector3 origlePoint = new(9500, 0, 10100);

    private readonly List<SceneObject> ships = [];
    private int iOkNum;

    /// <summary>The server has been asked to end it.</summary>
    private bool bTryFinishedOk;
    private float fLastTickTime;

    /// <summary>The fleet is home; only its spoils are still shown.</summary>
    private bool isOver;

    private static UIExpeditionManager Expeditions => UIExpeditionManager.GetInstance();

    private static ExpeditionDataManager Bases => DataPool.Instance.expeditionDataMgr;

    private static int Base => Expeditions.GetNowOperationExpeditionBaseId();

    /// <summary>Empty unless all five ships are there.</summary>
    private static List<int> Fleet =>
        Bases.GetExpeditionShipFleetByBaseId(Base)
            is { Count: ExpeditionConditionMgr.iCanGoExpeditionNum } fleet
            ? fleet
            : [];

    public override bool IsHideMainCamera() => false;

    public static int CountAddNum(int iOldNum, int iOkNum) =>
        ExpeditionIncome.AddBonus(iOldNum, iOkNum);

    /// <summary>Shows the hourly income with what the fleet's ships add to it.</summary>
    public void ShowAllIncome()
    {
        iOkNum = Expeditions.GetConditionOkNum(Fleet, Base);
        Show(m_ctlBaseIncomeGold, UIExpeditionManager.GetGoldHourIncomeByBaseId(Base));
        Show(m_ctlBaseIncomeOil, UIExpeditionManager.GeteOilHourIncomeByBaseId(Base));
        Show(m_ctlBaseIncomeSteel, UIExpeditionManager.GetSteelHourIncomeByBaseId(Base));
        Show(m_ctlBaseIncomeAluminum, UIExpeditionManager.GetAluminumHourIncomeByBaseId(Base));

        void Show(UIExpeditionIncomeCtl? panel, int hourly) =>
            panel!.SetNum(CountAddNum(hourly, iOkNum));
    }

    public void RefreshNowIncome()
    {
        Show(m_ctlIncomeGold, UIExpeditionManager.GetNowGoldIncomeByBaseId(Base));
        Show(m_ctlIncomeOil, UIExpeditionManager.GetNowOilIncomeByBaseId(Base));
        Show(m_ctlIncomeSteel, UIExpeditionManager.GetNowSteelIncomeByBaseId(Base));
        Show(m_ctlIncomeAluminum, UIExpeditionManager.GetNowAluminumIncomeByBaseId(Base));

        void Show(UIExpeditionIncomeCtl? panel, int now) =>
            panel!.SetOnlyBiggerNum(CountAddNum(now, iOkNum));
    }

    /// <summary>Has the server end the expedition; answers whether it was asked.</summary>
    /// <param name="bFocusFinished">Also before its time is over.</param>
    public bool TryShowFinishedUI(bool bFocusFinished)
    {
        if (
            !bFocusFinished
            && UIExpeditionManager.GetExpeditionStateByBaseId(Base) != ExpeditionState.IN_COMPLETE
        )
            return false;
        bTryFinishedOk = true;
        new ExpeditionRequest
        {
            Owner = this,
            OnSuccess = OpenFinishedUI,
            // Without an answer the next second asks again.
            OnFail = () => bTryFinishedOk = false,
        }.RequestFinishExpedition(Bases.GetServerWaterIndexByBaseId(Base));
        return true;
    }

    public void OnBtnCancelExpeditionClick() =>
        UIMessageUtil.ShowMsgBox(
            Localization.Instance.GetString(Language.EXPEDITION_UI_STOP),
            Localization.Instance.GetString(Language.UIResExpeditionCancelDesc),
            this.WhileHere(() =>
            {
                if (!bTryFinishedOk)
                    TryShowFinishedUI(true);
            })
        );

    public void OnBtnSpoilsClick() =>
        new ExpeditionRequest { Owner = this, OnSuccess = OpenSpoilUI }.RequestSpoils(
            Bases.GetServerWaterIndexByBaseId(Base)
        );

    public void OpenFinishedUI(RequestData data)
    {
        if (data.JsonObject is not { } reply)
            return;
        isOver = true;
        Open<UIExpeditionRewardWindow>(
            "UIExpeditionRewardWindows",
            Read(reply, "extra_reward_list")
        );
    }

    public void OpenSpoilUI(RequestData data)
    {
        if (data.JsonObject is { } reply && Read(reply, "reward_list") is { Count: > 0 } rewards)
            Open<UIExpeditionSpoilsWindow>("UIExpeditionSpoilsWindows", rewards);
        else
            UITipUtil.ShowEx(Language.EXPEDITION_NOTHING_YET);
    }

    /// <summary>However the player leaves the spoils, nothing is left to see here.</summary>
    public override void OnResume()
    {
        base.OnResume();
        if (isOver)
            WayBack.Back(AssetFamilyName.SCENE_RESISLAND);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnCancleExpedition.onClickAddListener(OnBtnCancelExpeditionClick);
        btnSpoils.onClickAddListener(OnBtnSpoilsClick);
        topControl!.OnPopEvent = () => WayBack.Back(AssetFamilyName.SCENE_RESISLAND);
        ShowAllIncome();
        StartRoutine(ShowGoExpeditionShip());
    }

    protected override void OnFrame()
    {
        objFlagRotate?.LocalEuler += new Vector3(0, 0, FlagTurn * Clock.Delta);
        if (Clock.Now - fLastTickTime < 1)
            return;
        fLastTickTime = (float)Clock.Now;
        if (!bTryFinishedOk)
            TryShowFinishedUI(false);
        RefreshNowIncome();
        var left = Bases.GetExpeditionFinishTime(Base) - TimeSync.Instance.GetServerTime();
        BackTime!.Text =
            left > 0
                ? Localization.Instance.GetStringFormat(
                    Language.EXPEDITION_COUNT_DOWN,
                    Timestamp.AccelerateTimeToString(left)
                )
                : "";
    }

    protected override void OnDestroyed()
    {
        foreach (var ship in ships)
            ship.Destroy();
        base.OnDestroyed();
    }

    /// <summary>Brings the ships in one by one, and lets them sail.</summary>
    private IEnumerator ShowGoExpeditionShip()
    {
        foreach (var (at, id) in Fleet.Index())
        {
            yield return null;
            if (LoadShipTransform(id) is not { } ship)
                continue;
            ship.Position = origlePoint + formation[at];
            ships.Add(ship);
        }
        if (!bTryFinishedOk && ships.Count > 0)
            ShowShipAnimation();
    }

    private void ShowShipAnimation()
    {
        Object.World.FindFirst<UIExpeditionCameraFollowShip>()?.BindShip(ships[0]);
        foreach (var ship in ships)
        {
            ship.LookAt(origlePoint + target);
            ship.Get<SplashControl>()?.PlaySplash(true);
            Tween.Move(ship, ship.Position + target, SecondsToTarget);
        }
    }

    private static SceneObject? LoadShipTransform(int shipId)
    {
        if (
            DataPool.Instance.shipDataMgr.GetShipItemData(shipId)
                is not { ShipConfig: { } row } ship
            || ShipModels.Load(ship) is not { } model
        )
            return null;
        model.Add<SplashControl>().SetSplashName(row.Splash, 8);
        model.LocalScale = new Vector3(ShipScale);
        model.LocalEuler = new Vector3(0, ShipTurn, 0);
        return model;
    }

    /// <summary>The resources first, and then what was found.</summary>
    private static List<JsonData> Read(JsonData data, string finds)
    {
        List<JsonData> rewards = [];
        foreach (var mined in MinedResource.All)
            InsertReward(
                rewards,
                mined.Reward,
                JsonUtil.GetInt32(data["resources_reward"], mined.Member, 0)
            );
        rewards.AddRange(JsonUtil.GetValues(data, finds));
        return rewards;
    }

    private static void InsertReward(List<JsonData> rewards, int iType, int iNum)
    {
        if (iNum > 0)
            rewards.Add(
                new JsonData
                {
                    ["reward_type"] = iType,
                    ["reward_lv"] = 1,
                    ["reward_num"] = iNum,
                }
            );
    }

    private static void Open<T>(string window, List<JsonData> rewards)
        where T : UIShortRewardWindows =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, window, false)
            ?.Get<T>()
            ?.BegingDisplayReward(GoodsDataManager.Instance.List(rewards));
}

/// <summary>What a fleet has brought home.</summary>
public sealed class UIExpeditionRewardWindow : UIShortRewardWindows;

/// <summary>What a fleet has until now, all at once.</summary>
public sealed class UIExpeditionSpoilsWindow : UIShortRewardWindows
{
    protected override bool KeepsChests => true;

    public override void BegingDisplayReward(IReadOnlyList<GoodsItemBase> rewards)
    {
        base.BegingDisplayReward(rewards);
        SkipShowReward();
    }
}
