using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A resource island: what it yields, how it is held, and the way to take it or to guard it.</summary>
public sealed class UIResIslandInfoWindow : ClosableWindow
{
    private const int Yield = 22;

    public Label? m_Title;
    public Label? m_Yield;
    public Image? m_YieldIcon;
    public Label? m_Owner;
    public Label? m_DefPowerText;
    public Button? m_AttackBtn;
    public Button? m_ConfigBtn;
    public Button? m_GainBtn;

    private ResIslandItemData? island;

    /// <param name="power">Of the ships that guard it.</param>
    public void SetInfo(ResIslandItemData shown, int power)
    {
        island = shown;
        if (shown.Row is not { } row)
            return;
        m_Title!.Text = row.Name;
        var hourly = row.Production * 60;
        hourly += TechnologyCalculationManager.Instance.GetGovernmentAddition(Yield, 0, hourly);
        m_Yield!.Text = Localization.Instance.GetStringFormat(
            Language.ISLANDMAP_UI_RES_PRODUCE_TIME,
            hourly.ToString("n0", CultureInfo.InvariantCulture)
        );
        if (ResourceIslandInfo.GetIcon(row.ResType) is { } icon)
            m_YieldIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, icon);
        m_Owner!.Text =
            shown.IsMine || shown.OccupantId != 0
                ? shown.OccupantName ?? ""
                : Localization.Instance.GetString(Language.GENERALORBEK);
        var guns = ConfigManager
            .GetInstance()
            .ResGroup()
            .GetListItem(row.ResGroup)
            ?.Values.FirstOrDefault(group => group.ResLevel == shown.Level)
            ?.BuildPower;
        m_DefPowerText!.Text = (power + (shown.IsMine ? 0 : guns ?? 0)).ToString(
            "n0",
            CultureInfo.InvariantCulture
        );
        m_AttackBtn!.Object.SetActive(!shown.IsMine);
        m_ConfigBtn!.Object.SetActive(shown.IsMine);
        m_GainBtn!.Object.SetActive(shown.IsMine);
    }

    public void OnAttackButtonClicked()
    {
        var screen = UIShipFleetManager.Instance;
        screen.NowShipFleetType = ShipFleetType.ResIslandAttack;
        screen.CurrentCarboneAttackId = island!.IslandId;
        ComeBackHere();
    }

    public void OnConfigFleetButtonClicked()
    {
        var screen = UIShipFleetManager.Instance;
        screen.NowShipFleetType = ShipFleetType.ResIslandDefend;
        screen.ConfigDefendIslandId = island!.IslandId;
        screen.Defend_Ship_List = DataPool.Instance.resIslandDataMgr.DefendShips;
        ComeBackHere();
    }

    /// <summary>Brings home what all islands of this kind have made.</summary>
    public void OnGain() =>
        new ResIslandRequest
        {
            OnSuccess = reply =>
                UIShipFleetManager.ShowSourceTip(
                    JsonUtil.GetInt32(reply.JsonObject, "res_num", 0),
                    island!.Row!.ResType
                ),
        }.ReceiveRes(island!.Row!.ResType);

    protected override void OnStarted()
    {
        base.OnStarted();
        m_AttackBtn.onClickAddListener(OnAttackButtonClicked);
        m_ConfigBtn.onClickAddListener(OnConfigFleetButtonClicked);
        m_GainBtn.onClickAddListener(OnGain);
    }

    private void ComeBackHere()
    {
        var state = SceneState.Instance;
        (state.iRES_TargetType, state.RES_IslandType) = (RES_TARGET_TYPE.ResIsland, island!.Type);
        state.RES_Reset = true;
        RaidRoad.Remember();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_FLEET, false);
    }
}
