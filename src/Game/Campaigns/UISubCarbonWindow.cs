using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>A campaign stage: what it asks for and brings, who cleared it with the weakest fleet, and the way into it.</summary>
public sealed class UISubCarbonWindow : UIWindow
{
    public Button? CloseBtn;
    public Label? Title;
    public Label? Des;
    public Label? ConditionTitle;
    public SceneObject? FirstDropParent;
    public Label? DropTitle;
    public Label? FirstDropTitle;
    public Button? FightBtn;
    public Label? LowestFightValue;
    public Label? LowestFightPlayerName;
    public Image? LowestFightPlayerIcon;

    /// <summary>Lies over the goods that the player has already.</summary>
    public SceneObject? IsReceived;
    public Label? FightTip;

    /// <summary>A small picture and an amount for each thing that every victory brings; copied from the first child.</summary>
    public SceneObject? Always;

    /// <summary>
    /// What the player can send there, to be compared with <see cref="FightTip"/>, or the level that he lacks.
    /// </summary>
    public Label? FleetPower;

    /// <summary>Holds a line for each condition.</summary>
    public SceneObject? ConditionLsit;

    private object? changeSceneParameter;

    public int CarbonID { get; private set; }

    private static Localization Texts => Localization.Instance;

    /// <summary>Leads to the fleet that is to fight for a stage, and back to the map behind the fight.</summary>
    /// <param name="island">The name of the stage's island on the map, whose window opens again then.</param>
    public static void FightSubCarbon(int CarbonID, object? island = null) =>
        CampaignRoad.ToFleet(CarbonID, CampaignRoad.From(island));

    public void ShowCarbonInfo(int id, bool isOpen, bool isComplete)
    {
        if (ConfigCarbonService.Instance.GetCarbonItemByID(id) is not { } row)
            return;
        CarbonID = id;
        Title!.Text = row.Name;
        var enough = ConfigManager.GetInstance().CarbonIsland().GetItem(id)?.RecommendPower ?? 0;
        FightTip!.Text = Texts.GetStringFormat(Language.SUGGEST_FIGHT, enough.ToCurrencyFormat());
        FleetPower!.Text = DataPool.Instance.carbonDataMgr.WhyTooYoung(id) is { } why
            ? StringColor.GetStringColor(why, "E0533D")
            : FleetPlan.Compare(enough);
        Des!.Text = row.Des;
        SetDropItem(id, isComplete);
        ShowAlways(id);
        FightBtn!.IsInteractable = isOpen;
        InitConditionList(row);
        InitLoestPlayerInfo();
    }

    public void SetChangeSceneParametr(object? parameter) => changeSceneParameter = parameter;

    public void SetDropItem(int carbonID, bool isComplete)
    {
        FirstDropParent!.DestroyChildrenByTrans();
        foreach (
            var drop in ConfigManager.GetInstance().CarbonReward().GetListItem(carbonID)?.Values
                ?? Enumerable.Empty<ConfigItemCarbonReward>()
        )
        {
            var item = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.UIRESISLAND,
                "DropItem"
            );
            item?.SetParent(FirstDropParent, keepWorld: false);
            item?.Get<UIDropItem>()
                ?.Init(drop.RewardType, drop.RewardNum, drop.RewardId, drop.RewardLv);
        }
        IsReceived!.SetActive(isComplete);
    }

    public void InitConditionList(ConfigItemCarbon carbon)
    {
        var conditions = carbon.VictoryDesc.Elements();
        while (ConditionLsit!.Children.Count < conditions.Count)
            ConditionLsit.Children[0].Clone(ConditionLsit);
        foreach (var (at, line) in ConditionLsit.Children.ToArray().Index())
        {
            line.SetActive(at < conditions.Count);
            if (at < conditions.Count)
                line.GetInChildren<Label>()!.Text = LanguageUtil.GetStringByName(
                    conditions[at].ToString()
                );
        }
    }

    public void InitLoestPlayerInfo() =>
        new CarbonFinishRequest
        {
            Owner = this,
            OnSuccess = reply => ShowRecord(JsonUtil.GetJsonObject(reply.JsonObject, "carbon_top")),
        }.GetCarbonTopData(CarbonID);

    public void OnFight()
    {
        DebugHelp.LogDebug("OnFight CarbonID:{0}", CarbonID);
        FightSubCarbon(CarbonID, changeSceneParameter);
    }

    public void OnClose() => UIManager.Instance.PopWindow();

    protected override void OnStarted()
    {
        base.OnStarted();
        CloseBtn.onClickAddListener(OnClose);
        FightBtn.onClickAddListener(OnFight);
        DropTitle!.Text = Texts.GetString(Language.PVE_DROP);
        FirstDropTitle!.Text = Texts.GetString(Language.PVE_FirstWin);
        ConditionTitle!.Text = Texts.GetString(Language.PVE_CONDITION);
    }

    private void ShowAlways(int stage)
    {
        var gains = ConfigManager.GetInstance().CarbonFixedReward().GetListItem(stage)?.Values;
        while (Always!.Children.Count < (gains?.Count ?? 0))
            Always.Children[0].Clone(Always);
        foreach (var (at, cell) in Always.Children.ToArray().Index())
        {
            var gain = gains?.ElementAtOrDefault(at);
            cell.SetActive(gain != null);
            if (gain == null)
                continue;
            var goods = GoodsDataManager.Instance.Make(
                gain.RewardType,
                gain.RewardId,
                1,
                gain.RewardNum
            );
            cell.Find("Icon")!.Get<Image>()!.Sprite = goods.GoodsIconSprite;
            cell.Find("Num")!.Get<Label>()!.Text = ShortNumber.Short(gain.RewardNum);
        }
    }

    private void ShowRecord(JsonData? record)
    {
        LowestFightValue!.Object.SetActive(record != null);
        LowestFightPlayerIcon!.Object.SetActive(record != null);
        if (record == null)
        {
            LowestFightPlayerName!.Text = Texts.GetString(Language.CARBON_NO_PLAYER_FINISHED);
            return;
        }
        var top = new TopPlayerData(record);
        LowestFightValue.Text = top.fight_power.ToCurrencyFormat();
        LowestFightPlayerName!.Text = top.player_name;
        if (ConfigManager.GetInstance().PlayerHeadIcon().GetItem(top.avatar) is { } head)
            LowestFightPlayerIcon.SetSprite(AssetFamilyName.ATLAS_PLAYERHEAD, head.Icon);
    }
}
