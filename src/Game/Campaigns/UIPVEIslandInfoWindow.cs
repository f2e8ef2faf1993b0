using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>
/// A stage for itself, as the tutorial shows it: first what it is about, then the enemy's ships and the rewards.
/// </summary>
public sealed class UIPVEIslandInfoWindow : UIWindow
{
    public Label? m_Title;
    public Button? m_CloseBtn;
    public SceneObject? m_WarInfoPanel;
    public Label? m_WarInfoText;
    public SceneObject? m_ConfigPanel;
    public SceneObject? m_DefAircraftCarrier;
    public SceneObject? m_DefChaser;
    public SceneObject? m_DefBattleShip;
    public SceneObject? m_DefCruiser;
    public SceneObject? m_ResOil;
    public SceneObject? m_ResSteel;
    public SceneObject? m_ResGold;
    public SceneObject? m_ResAluminum;

    /// <summary>Shows diamonds.</summary>
    public SceneObject? m_ResTreasureBox;
    public SceneObject? m_AttackBtnPanel;
    public Button? m_AttackBtn;
    public Label? m_RecommandPowerText;

    /// <summary>What the player can send there.</summary>
    public Label? FleetPower;
    public Label? m_ConsumeOilText;
    public Button? m_WarInfoBtn;
    public Button? m_ConfigBtn;

    /// <summary>Set by whoever opens the window, before it starts.</summary>
    [Derived]
    public int CarbonId { get; set; }

    private SceneObject?[] Kinds =>
        [m_DefAircraftCarrier, m_DefBattleShip, m_DefCruiser, m_DefChaser];

    private SceneObject?[] Rewards =>
        [m_ResGold, m_ResSteel, m_ResOil, m_ResAluminum, m_ResTreasureBox];

    private ConfigItemCarbon? Row => ConfigCarbonService.Instance.GetCarbonItemByID(CarbonId);

    public void OnWarInfoButtonClicked() => ShowConfig(false);

    public void OnConfigButtonClicked() => ShowConfig(true);

    /// <summary>Whether the player's level is high enough.</summary>
    public bool IsBattle() => DataPool.Instance.carbonDataMgr.IsLevelEnough(CarbonId);

    public void OnAttackButtonClicked()
    {
        if (DataPool.Instance.carbonDataMgr.WhyTooYoung(CarbonId) is { } why)
            UITipUtil.Show(why);
        else
            CampaignRoad.ToFleet(CarbonId, WayBack.Here());
    }

    public void OnCloseButtonClicked() => UIManager.Instance.PopWindow();

    protected override void OnCreated()
    {
        base.OnCreated();
        ShowConfig(false);
        // The way back to the description appears with the other panel.
        m_WarInfoBtn.onClickAddListener(OnWarInfoButtonClicked);
        m_AttackBtn.onClickAddListener(OnAttackButtonClicked);
        m_ConfigBtn.onClickAddListener(OnConfigButtonClicked);
        m_CloseBtn.onClickAddListener(OnCloseButtonClicked);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        var tables = ConfigManager.GetInstance();
        m_AttackBtn.SetIdle(DataPool.Instance.carbonDataMgr.WhyTooYoung(CarbonId) != null);
        if (Row is { } row)
        {
            m_Title!.Text = row.Name;
            m_WarInfoText!.Text = row.Des;
            var enough = tables.CarbonIsland().GetItem(CarbonId)?.RecommendPower ?? 0;
            m_RecommandPowerText!.Text = enough.ToCurrencyFormat();
            FleetPower!.Text = FleetPlan.Compare(enough);
            m_ConsumeOilText!.SetValue(FleetPlan.Oil);
        }
        foreach (var marker in Kinds.Concat(Rewards))
            marker?.SetActive(false);
        var ships = tables.CarbonShip().GetListItem(CarbonId)?.Values.ToList() ?? [];
        foreach (
            var kind in ships
                .Select(ship => tables.Ship().GetItem(ship.ShipType)?.Kind ?? 0)
                .CountBy(kind => kind)
        )
            Mark(Kinds, kind.Key, kind.Value);
        foreach (
            var gain in tables.CarbonFixedReward().GetListItem(CarbonId)?.Values.ToList() ?? []
        )
            Mark(Rewards, gain.RewardType, gain.RewardNum);
        if (tables.CarbonReward().GetListItem(CarbonId)?.Values.ElementAtOrDefault(1) is { } first)
            Mark(Rewards, first.RewardType, first.RewardNum);
    }

    private static void Mark(SceneObject?[] markers, int kind, int count)
    {
        if (markers.ElementAtOrDefault(kind - 1) is not { } marker)
            return;
        marker.SetActive(true);
        marker.Find("Text")!.Get<Label>()!.Text = $"x{count}";
    }

    private void ShowConfig(bool isShown)
    {
        m_ConfigPanel?.SetActive(isShown);
        m_AttackBtnPanel?.SetActive(isShown);
        m_WarInfoBtn?.Object.SetActive(isShown);
        m_WarInfoPanel?.SetActive(!isShown);
        m_ConfigBtn?.Object.SetActive(!isShown);
    }
}
