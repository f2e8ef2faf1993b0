using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A resource island: what it yields, how it is held, and the way to take it or to guard it.</summary>
public sealed class UIResIslandInfoWindow : ClosableWindow
{
    public Label? m_Title;
    public Button? m_YieldBtn;
    public Label? m_Yield;
    public Image? m_YieldIcon;
    public Label? m_Owner;
    public Label? m_DefPowerText;

    /// <summary>What a fleet has to beat; the player's own islands don't tell it.</summary>
    public Label? m_RecommandPowerText;

    public Button? m_AttackBtn;
    public Button? m_ConfigBtn;
    public Button? m_GainBtn;

    /// <summary>Has another rival come to the island.</summary>
    public Button? refreshBtn;

    /// <summary>When he may.</summary>
    public Label? TimeText;

    /// <summary>Shows the island's works.</summary>
    public Button? btnView;

    private const float HeightOfOwn = 384;
    private const float HeightOfOthers = 444;

    private ResIslandItemData? island;

    public int IslandID => island?.IslandId ?? 0;

    public int IslandType => island?.Type ?? 0;

    public int IslandLv => island?.Level ?? 0;

    /// <summary>Who holds it; 0 for nobody.</summary>
    public long OwnerId => island?.OccupantId ?? 0;

    /// <summary>0 for the player's own islands, 1 for all others.</summary>
    public int IslandStatus => island is { IsMine: false } ? 1 : 0;

    /// <summary>The power of the island's guns, which fight for whoever holds it.</summary>
    private int Guns => GetGroupItem(island!.Row!.ResGroup)?.BuildPower ?? 0;

    private int Garrison => GetGroupItem(island!.Row!.ResGroup)?.RecommendPower ?? 0;

    /// <param name="power">Of the ships that guard it.</param>
    /// <param name="refreshTime">From when on another rival may be asked for, in server seconds.</param>
    public void SetInfo(ResIslandItemData shown, int power, int refreshTime)
    {
        island = shown;
        if (shown.Row is not { } row)
            return;
        m_Title!.Text = row.Name;
        m_Yield!.Text = Localization.Instance.GetStringFormat(
            Language.ISLANDMAP_UI_RES_PRODUCE_TIME,
            PortWorth.Now.GetYield(row).ToCurrencyFormat()
        );
        if (ResourceIslandInfo.GetIcon(row.ResType) is { } icon)
            m_YieldIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, icon);
        m_RecommandPowerText!.Object.Parent!.SetActive(!shown.IsMine);
        m_Title.Object.Parent!.Rect!.Height = shown.IsMine ? HeightOfOwn : HeightOfOthers;
        if (shown.IsMine)
            InitDefendShipLsit(power);
        else
            InitEnemyShipGroupPanel(power);
        m_AttackBtn!.Object.SetActive(!shown.IsMine);
        m_ConfigBtn!.Object.SetActive(shown.IsMine);
        m_GainBtn!.Object.SetActive(shown.IsMine);
        m_GainBtn.SetIdle(!DataPool.Instance.resIslandDataMgr.GetCanGain(row.ResType));
        var canChange = !shown.IsMine && shown.OccupantId != 0 && row.HeatValue > 1;
        var isDue = refreshTime <= TimeSync.Instance.GetServerTime();
        refreshBtn!.Object.SetActive(canChange);
        refreshBtn.IsInteractable = isDue;
        TimeText!.Object.SetActive(canChange && !isDue);
        if (canChange && !isDue)
            UITimeCountDownCommon.Count(
                TimeText,
                refreshTime,
                () =>
                {
                    refreshBtn.IsInteractable = true;
                    TimeText.Object.SetActive(false);
                },
                Localization.Instance.GetString(Language.REFRESH_TIME)
            );
    }

    /// <summary>The works and the garrison that an island of this level has.</summary>
    public ConfigItemResGroup? GetGroupItem(int groupId) =>
        ConfigManager
            .GetInstance()
            .ResGroup()
            .GetListItem(groupId)
            ?.Values.FirstOrDefault(group => group.ResLevel == island!.Level);

    /// <summary>Tells who has to be beaten: the garrison with its guns, or a rival's ships.</summary>
    public void InitEnemyShipGroupPanel(int power)
    {
        var isFree = island!.OccupantId == 0;
        m_Owner!.Text = isFree
            ? Localization.Instance.GetString(Language.GENERALORBEK)
            : island.OccupantName ?? "";
        // What the server tells of a garrison are its bare hulls.
        m_RecommandPowerText!.Text = (isFree ? Garrison + Guns : power).ToCurrencyFormat();
        m_DefPowerText!.Text = (isFree ? Guns : power + Guns).ToCurrencyFormat();
    }

    /// <summary>Tells how strong the player's own guard is; the garrison that he has beaten doesn't count.</summary>
    public void InitDefendShipLsit(int power)
    {
        m_Owner!.Text = island!.OccupantName ?? "";
        m_DefPowerText!.Text = (power + Guns).ToCurrencyFormat();
    }

    public void OnRefreshIsland() =>
        new ResIslandRequest
        {
            Owner = this,
            Always = reply =>
                DataPool.Instance.resIslandDataMgr.Init(
                    JsonUtil.GetJsonObject(reply.JsonObject, "res_island")
                ),
            OnSuccess = _ => UIManager.Instance.PopWindow(this),
        }.ChangeEnemy(island!.IslandId);

    public void OnViewIslandButtonClicked()
    {
        SceneState.Instance.LookAt(RES_TARGET_TYPE.ResIsland, island!.Type, island.Level);
        WayBack.Go(AssetFamilyName.SCENE_RESISLANDPREVIEW, WayBack.Here());
    }

    public void OnAttackButtonClicked() => ResIslandRoad.Attack(island!.IslandId);

    public void OnConfigFleetButtonClicked() => ResIslandRoad.Guard(island!.IslandId);

    /// <summary>Brings home what all islands of this kind have made.</summary>
    public void OnGain() =>
        new ResIslandRequest
        {
            Always = reply =>
                UIShipFleetManager.ShowSourceTip(
                    JsonUtil.GetInt32(reply.JsonObject, "res_num", 0),
                    island!.Row!.ResType
                ),
        }.ReceiveRes(island!.Row!.ResType);

    /// <summary>Explains what the island yields.</summary>
    public void OnYield()
    {
        var row = island!.Row!;
        var goods = GoodsDataManager.Instance.GetGoodType(row.ResType);
        goods.InitGoodsData(row.ResType, 1, PortWorth.Now.GetYield(row));
        GoodsDataManager.Instance.DisplayGoodDetail(goods, m_YieldBtn!.Object, true);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_YieldBtn.onClickAddListener(OnYield);
        m_AttackBtn.onClickAddListener(OnAttackButtonClicked);
        m_ConfigBtn.onClickAddListener(OnConfigFleetButtonClicked);
        m_GainBtn.onClickAddListener(OnGain);
        refreshBtn.onClickAddListener(OnRefreshIsland);
        btnView.onClickAddListener(OnViewIslandButtonClicked);
    }
}
