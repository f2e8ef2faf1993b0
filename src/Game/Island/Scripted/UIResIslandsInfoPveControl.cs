using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A campaign's stage, on three pages: what it is about, who defends it, and what it brings.</summary>
public sealed class UIResIslandsInfoPveControl : UIResIslandsInfoControl
{
    public Label? IslandName;
    public Label? islandDes;

    /// <summary>How strong a fleet should be.</summary>
    public Label? islandFig;

    public SceneObject? defObj;
    public SceneObject? defParent;
    public SceneObject? cellObj;
    public SceneObject? cellParent;

    public UIPageView? pageView;

    /// <summary>A dot for each page.</summary>
    public Image[] listPage = [];

    public Sprite? pageIcon;
    public Sprite? unPageIcon;

    private Image? nowPage;
    private int costOil;

    [Derived]
    public int CarbonId { get; set; }

    /// <summary>The oil that stands beside the button.</summary>
    [Derived]
    public int AttackCarbonOil
    {
        get => costOil;
        set
        {
            costOil = value;
            btnAttack!.Object.Find("CostValue")!.Get<Label>()!.SetValue(value);
        }
    }

    private ConfigItemCarbon? Row => ConfigCarbonService.Instance.GetCarbonItemByID(CarbonId);

    /// <summary>Whether the player may fight there; tells him when he may not yet.</summary>
    public bool IsBattle()
    {
        var why = DataPool.Instance.carbonDataMgr.WhyTooYoung(CarbonId);
        if (why != null)
            UITipUtil.Show(why);
        return why == null;
    }

    public override void Init()
    {
        var tables = ConfigManager.GetInstance();
        if (Row is not { } row)
            return;
        (IslandName!.Text, islandDes!.Text) = (row.Name, row.Des);
        islandFig!.Text = Localization.Instance.GetStringFormat(
            Language.SUGGEST_FIGHT,
            tables.CarbonIsland().GetItem(CarbonId)?.RecommendPower ?? 0
        );
        // The server takes oil by the fleet's load, whatever the stage's row says.
        AttackCarbonOil = CarbonId == CampaignFight.Endless ? 0 : FleetPlan.Oil;
        var ships = tables.CarbonShip().GetListItem(CarbonId)?.Values.ToArray() ?? [];
        ShowShips(defObj!, defParent!, Count(ships.Select(ship => ship.ShipType)));
        var gains = tables.CarbonFixedReward().GetListItem(CarbonId)?.Values.ToArray() ?? [];
        for (var i = 0; i < gains.Length; i++)
            InitRew(i, gains[i].RewardType, gains[i].RewardNum);
        if (tables.CarbonReward().GetListItem(CarbonId)?.Values.ElementAtOrDefault(1) is { } first)
            InitRew(0, first.RewardType, first.RewardNum);
    }

    /// <summary>Adds what a victory brings, unless it has no picture here.</summary>
    public void InitRew(int index, int rewType, int valueNum)
    {
        if (valueNum > 0 && GetIcon(rewType) is not "" and var icon)
            AddGain(cellObj!, cellParent!, icon, valueNum.ToString(CultureInfo.InvariantCulture));
    }

    public void OnPveAttackClick()
    {
        if (IsBattle())
            CampaignRoad.ToFleet(CarbonId, WayBack.Here());
    }

    /// <summary>Marks the dot of the page that has come.</summary>
    public void OnPageChangeClick(int index)
    {
        nowPage?.Sprite = unPageIcon;
        nowPage = listPage[index];
        nowPage.Sprite = pageIcon;
    }

    protected override void OnStarted()
    {
        foreach (var dot in listPage)
            dot.Sprite = unPageIcon;
        OnPageChangeClick(0);
        pageView!.OnPageChanged = OnPageChangeClick;
        btnAttack.onClickAddListener(OnPveAttackClick);
    }
}
