using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The lists of ranks: by trophies, by fight power, and by the best ships. Each has a page of its own.</summary>
public sealed class UIRankListWindow : UIWindow
{
    private const int Page = 20;

    public UIRankingTypeControl? typeControl;
    public UIRankListTopControl? topControl;

    /// <summary>Where the pages go.</summary>
    public SceneObject? dataPanel;

    private readonly HashSet<int> requested = [];
    private SceneObject? shown;

    /// <summary>What is open; see <see cref="RankingType"/>.</summary>
    public int iRankingType { get; private set; }

    /// <summary>The kind of the first list of ships.</summary>
    [Derived]
    public int NowShipType { get; set; } = ShipType.AircraftCarrier;

    private static UIRankingDataManager Ranks => UIRankingDataManager.Instance;

    /// <summary>What opens again after a look at a ship.</summary>
    public int GetUIRankType() => iRankingType;

    public override bool IsHideMainCamera() => true;

    public override void OnChangeSceneData(object data) => typeControl!.Choose((int)data);

    public void OnTabTypeChangeClick(int rankingType)
    {
        iRankingType = topControl!.iRankingType = rankingType;
        topControl.InitUpdate();
        switch (rankingType)
        {
            case RankingType.Medal:
                RequestMedal();
                break;
            case RankingType.ShipPower:
                RequestShipPower();
                break;
            case RankingType.FightPower:
                RequestGetFightPowerRank();
                break;
        }
    }

    public void RequestMedal()
    {
        if (Show("UIRankListTrophyPanel", UIEventType.RequestMedalOver))
            Ask(
                request => request.GetPrizeRankInfo(),
                Ranks.MedalInfo.InitRank,
                request => request.GetPrizeRankList(new JsonData()),
                list => Begin(Ranks.MedalInfo, list, RankType.Trophy),
                UIEventType.RequestMedalOver
            );
    }

    public void RequestShipPower()
    {
        NowShipType = ShipType.AircraftCarrier;
        // The list may hold another kind by now.
        requested.Remove(RankingType.ShipPower);
        if (Show("UIRankListShipFightingPanel", UIEventType.RequestShipPower))
            Ask(
                request => request.GetShipPowerRank(NowShipType),
                Ranks.ShipPowerRankInfo.InitRank,
                request => request.GetShipPowerRankList(NowShipType, 0, Page),
                list => Ranks.ShipPowerRankInfo.InitList(list, NowShipType, true),
                UIEventType.RequestShipPower
            );
    }

    public void RequestGetFightPowerRank()
    {
        if (Show("UIRankListFightingPanel", UIEventType.RequestGetFightPowerRank))
            Ask(
                request => request.GetFightPowerRank(),
                Ranks.FightPowerInfo.InitRank,
                request => request.GetFightPowerRankList(new JsonData { ["pagenum"] = Page }),
                list => Begin(Ranks.FightPowerInfo, list, RankType.Fight),
                UIEventType.RequestGetFightPowerRank
            );
    }

    public void ClearUI()
    {
        DesChildTransform();
        shown = null;
    }

    public void DesChildTransform() => dataPanel!.DestroyChildrenByTrans();

    /// <summary>Has the page of ships hear of its list again, for scripts.</summary>
    public void ReloadUIRankShipFightWindow()
    {
        shown?.SetActive(false);
        shown?.SetActive(iRankingType == RankingType.ShipPower);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Ranks.ShipPowerRankInfo.ListData.Clear();
        DockSceneParams.Instance.isEnemyHideButton = false;
        typeControl!.OnDataTypeChangeEvent = OnTabTypeChangeClick;
    }

    /// <summary>Takes the first page; what is known already stays until the player logs out.</summary>
    private static void Begin(RankingMedalItemData ranks, JsonData? list, int rankType)
    {
        if (ranks.ListData.Count == 0)
            ranks.InitList(list, rankType);
    }

    /// <summary>Opens a page; answers whether its list has yet to be asked for.</summary>
    private bool Show(string page, int ready)
    {
        ClearUI();
        shown = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIRANK, page);
        shown?.SetParent(dataPanel, keepWorld: false);
        if (requested.Add(iRankingType))
            return true;
        EventEmitter.Instance.Emit(ready, null);
        return false;
    }

    /// <summary>Asks for the player's place and then for the first page. What fails is asked again when the tab is chosen again.</summary>
    private void Ask(
        Action<UserRankingRequest> askPlace,
        Action<JsonData?> readPlace,
        Action<UserRankingRequest> askList,
        Action<JsonData?> readList,
        int ready
    )
    {
        var type = iRankingType;
        askPlace(
            Request(place =>
            {
                readPlace(place);
                askList(
                    Request(list =>
                    {
                        readList(list);
                        EventEmitter.Instance.Emit(ready, null);
                    })
                );
            })
        );

        UserRankingRequest Request(Action<JsonData?> read) =>
            new()
            {
                Owner = this,
                OnSuccess = reply => read(reply.JsonObject),
                OnError = _ => requested.Remove(type),
                OnFail = () => requested.Remove(type),
            };
    }
}

/// <summary>The lists to choose from.</summary>
public sealed class UIRankingTypeControl : UITypeTabControl
{
    private int first = RankingType.Medal;

    protected override IReadOnlyList<(int Tag, int Name)> Kinds =>
        [
            (RankingType.Medal, Language.RANKING_PERSONAL_TITLE),
            (RankingType.FightPower, Language.RANKING_PLAYER_CAPACITY_TITLE),
            (RankingType.ShipPower, Language.RANKING_SHIP_CAPACITY_TITLE),
        ];

    protected override int OpenTag => first;

    /// <summary>Opens a list, be it before the tabs are there.</summary>
    public void Choose(int type)
    {
        first = type;
        if (listData.Count == 0 || nowCheckBox?.TagIndex == type)
            return;
        SetCheckBoxSelectedClick(type);
        OnDataTypeChangeEvent?.Invoke(type);
    }
}

public sealed class UIRankListTopControl : UITopPanelTempBase
{
    [Derived]
    public int iRankingType { get; set; }

    public override void InitUpdate()
    {
        var title = iRankingType switch
        {
            RankingType.Medal => Language.PERSONAL_RANKLIST,
            RankingType.ShipPower => Language.SHIPPOWER_RANKLIST,
            RankingType.FightPower => Language.PLAYERPOWER_RANKLIST,
            _ => 0,
        };
        if (title != 0)
            TitleName = Localization.Instance.GetString(title);
    }
}

/// <summary>A group of tabs that a template has placed, for scripts.</summary>
public sealed class UIRankListTabControl : UICheckBoxControl
{
    public override void SetTag(UICheckBox? box, bool isOn)
    {
        box?.Object.Find("Opt")?.SetActive(isOn);
        box?.Object.Find("NoOpt")?.SetActive(!isOn);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        foreach (var box in listData)
            SetTag(box, box == nowCheckBox);
    }
}
