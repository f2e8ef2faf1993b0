using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Crew;

/// <summary>
/// The two recruiting offices, a silver one for sailors and a golden one for captains too. Each takes on one or ten; one is
/// free now and then, and else costs a ticket or diamonds.
/// </summary>
public sealed class UICommandRecruteWindown : UIWindow
{
    public Button? lowerSingleBtn;
    public Button? lowerTenBtn;
    public Button? higherSingleBtn;
    public Button? higherTenBtn;

    /// <summary>How long it takes until the next free recruit.</summary>
    public Label? lowerTime;
    public Label? higherTime;

    public Button? lowerTipBtn;
    public Button? higherTipBtn;

    /// <summary>Who comes how often.</summary>
    public Label? lowerChances;
    public Label? higherChances;

    /// <summary>Which ship needs somebody whom the office finds.</summary>
    public Label? noSailors;
    public Label? noCaptain;

    private const string Diamonds = "MainResourceIconDiamond";

    private UICommandRecruitResult? uICommandRecruitResult;

    /// <summary>The offers, each the Id of its row.</summary>
    public static class DrawCardType
    {
        public const int Unknown = 0;
        public const int LowerSingle = 1;
        public const int LowerTen = 2;
        public const int HigherSingle = 3;
        public const int HigherTen = 4;
    }

    public static class JobType
    {
        public const int Unknown = 0;
        public const int Sailor = 1;
        public const int Captain = 2;
    }

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    private static CaptainDataManager Captains => DataPool.Instance.captainDataMgr;

    private Button[] DrawButtons =>
        [lowerSingleBtn!, lowerTenBtn!, higherSingleBtn!, higherTenBtn!];

    public override bool IsHideMainCamera() => true;

    public override void OnExit()
    {
        base.OnExit();
        uICommandRecruitResult?.PopEvent();
    }

    /// <summary>The player's tickets, diamonds or free recruits have changed.</summary>
    public void OnRole()
    {
        RefreshCostIcon();
        ShowOrHideFreeDes();
        Show(noSailors!, Language.COMMAND_NO_SAILORS, Vacancies.WithoutSailors());
        Show(
            noCaptain!,
            Language.COMMAND_NO_CAPTAIN,
            HasNewCaptains() ? Vacancies.WithoutCaptain() : null
        );

        static void Show(Label note, int text, ShipItemData? ship)
        {
            note.Object.SetActive(ship != null);
            if (ship != null)
                note.Text = Localization.Instance.GetStringFormat(
                    text,
                    ship.ShipConfig?.ShipName ?? ship.Name
                );
        }
    }

    /// <summary>A single recruit costs a ticket, and diamonds when there is none; ten cost diamonds.</summary>
    public void RefreshCostIcon()
    {
        if (GetConfigItemRecruitBoxByID(DrawCardType.LowerSingle) is { } lower)
            if (HasTickets(lower))
                SetSilver(TicketOf(lower), $"{lower.HonorCost}");
            else
                SetSilver(Diamonds, $"{lower.DiamondCost}");
        if (GetConfigItemRecruitBoxByID(DrawCardType.HigherSingle) is { } higher)
            if (HasTickets(higher))
                SetGold(TicketOf(higher), $"{higher.HonorCost}");
            else
                SetGold(Diamonds, $"{higher.DiamondCost}");
        ShowPrice(lowerTenBtn!, GetConfigItemRecruitBoxByID(DrawCardType.LowerTen));
        ShowPrice(higherTenBtn!, GetConfigItemRecruitBoxByID(DrawCardType.HigherTen));
    }

    public void SetSilver(string iconName, string CostValue) =>
        SetCost(lowerSingleBtn!, iconName, CostValue);

    public void SetGold(string iconName, string CostValue) =>
        SetCost(higherSingleBtn!, iconName, CostValue);

    /// <summary>Says that one is free, or when that is so again.</summary>
    public void ShowOrHideFreeDes()
    {
        ShowFree(lowerSingleBtn!, lowerTime!, Captains.silver_refresh_time);
        ShowFree(higherSingleBtn!, higherTime!, Captains.golden_refresh_time);
        lowerSingleBtn!.IsIdle = !CanPay(DrawCardType.LowerSingle);
        higherSingleBtn!.IsIdle = !CanPay(DrawCardType.HigherSingle);
    }

    /// <summary>Switches whether the draw buttons answer.</summary>
    public void SetRecruitBtnEnable(bool enable)
    {
        foreach (var button in DrawButtons)
            button.IsInteractable = enable;
    }

    public ConfigItemRecruitBox? GetConfigItemRecruitBoxByID(int Id) =>
        ConfigRecruitBoxService.Instance.GetRecruitBoxInfo(Id);

    public void LowerSingleEvent() => SenderConfig(DrawCardType.LowerSingle);

    public void LowerTenBtnEvent() => SenderConfig(DrawCardType.LowerTen);

    public void HigherSingleBtnEvent() => SenderConfig(DrawCardType.HigherSingle);

    public void HigherTenBtnEvent() => SenderConfig(DrawCardType.HigherTen);

    /// <summary>Asks for the people of an offer.</summary>
    public void SenderConfig(int index)
    {
        if (GetConfigItemRecruitBoxByID(index) is { } box)
            OnRecruit(box.CardNum, box.Id, box.DiamondCost);
    }

    public void OnRecruit(int card_num, int box_id, int diamond)
    {
        if (!CanPay(box_id))
        {
            UITipUtil.ShowEx(Language.code_114);
            // The silver office asks the server all the same.
            if (box_id >= DrawCardType.HigherSingle)
                return;
        }
        SetRecruitBtnEnable(false);
        var request = new SailorRecruitRequest
        {
            Owner = this,
            // Who has closed the window meanwhile would still see in the port that one is free.
            Always = _ => AskForTimes(),
            OnSuccess = reply => LoadRecruitResult(Read(reply), box_id),
            OnError = _ => SetRecruitBtnEnable(true),
            OnFail = () => SetRecruitBtnEnable(true),
        };
        request.Recruit(
            new JsonData
            {
                ["card_num"] = card_num,
                ["box_id"] = box_id,
                ["diamond"] = diamond,
            }
        );
    }

    /// <summary>Shows who has come.</summary>
    public void LoadRecruitResult(List<GoodsItemBase> people, int box)
    {
        SetRecruitBtnEnable(true);
        uICommandRecruitResult = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UICOMMAND, "UICommandPostRecruitResult")
            ?.Get<UICommandRecruitResult>();
        if (uICommandRecruitResult is not { } result)
            return;
        result.Object.SetParent(Object, keepWorld: false);
        result.SetIsHigherEnable(box >= DrawCardType.HigherSingle);
        result.InitRecruitResult(people);
    }

    public void OnLowerDownClick() => Explain(lowerTipBtn!, 1, Language.RECRUITELOWERTIPDES);

    public void OnHigherDownClick() => Explain(higherTipBtn!, 3, Language.RECRUITEHIGHERTIPDES);

    protected override void OnStarted()
    {
        base.OnStarted();
        lowerSingleBtn.onClickAddListener(LowerSingleEvent);
        lowerTenBtn.onClickAddListener(LowerTenBtnEvent);
        higherSingleBtn.onClickAddListener(HigherSingleBtnEvent);
        higherTenBtn.onClickAddListener(HigherTenBtnEvent);
        lowerTipBtn.onClickAddListener(OnLowerDownClick);
        higherTipBtn.onClickAddListener(OnHigherDownClick);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
        ShowChances(lowerChances!, DrawCardType.LowerSingle);
        ShowChances(higherChances!, DrawCardType.HigherSingle);
        OnRole();
    }

    private bool CanPay(int index)
    {
        if (GetConfigItemRecruitBoxByID(index) is not { } box)
            return false;
        var due = IsHigher(box) ? Captains.golden_refresh_time : Captains.silver_refresh_time;
        return box.CardNum == 1 && IsFree(due)
            || HasTickets(box)
            || Role.Diamond >= box.DiamondCost;
    }

    private static bool IsHigher(ConfigItemRecruitBox box) => box.Id >= DrawCardType.HigherSingle;

    private static string TicketOf(ConfigItemRecruitBox box) =>
        IsHigher(box) ? "Recruit_Gold" : "Recruit_Silver";

    private static bool HasTickets(ConfigItemRecruitBox box) =>
        box.HonorCost > 0
        && (IsHigher(box) ? Role.Recruit_golden : Role.Recruit_silver) >= box.HonorCost;

    /// <summary>Whoever has all of them meets only namesakes, who command no ship.</summary>
    private bool HasNewCaptains() =>
        PeopleOf(DrawCardType.HigherSingle)
            .Exists(row =>
                row.JobType == JobType.Captain
                && !Captains.ListCaptainItem.Exists(own => own.CaptainType == row.SailorType)
            );

    private List<ConfigItemMayRecruit> PeopleOf(int box) =>
        ConfigManager
            .GetInstance()
            .MayRecruit()
            .GetListItem(GetConfigItemRecruitBoxByID(box)?.CardGroup ?? 0)
            ?.Values.ToList()
        ?? [];

    /// <summary>Says how many of a hundred are captains, or how many sailors of each quality.</summary>
    private void ShowChances(Label label, int box)
    {
        var people = PeopleOf(box);
        if (people.Count == 0)
            return;
        var captains = Share(row => row.JobType == JobType.Captain);
        label.Text =
            captains != ""
                ? Localization.Instance.GetStringFormat(
                    Language.RECRUIT_CHANCES_CAPTAINS,
                    captains,
                    Share(row => row.JobType == JobType.Sailor)
                )
                : Localization.Instance.GetStringFormat(
                    Language.RECRUIT_CHANCES_SAILORS,
                    [
                        .. Enumerable
                            .Range(1, 4)
                            .Select(quality => Share(row => QualityOf(row) == quality)),
                    ]
                );

        string Share(Func<ConfigItemMayRecruit, bool> isMeant)
        {
            var share = people.Where(isMeant).Sum(row => row.Probability);
            return share == 0
                ? ""
                : Spelling.Percent(
                    (int)Math.Round(100d * share / people.Sum(row => row.Probability))
                );
        }

        static int QualityOf(ConfigItemMayRecruit row) =>
            ConfigSailorService.Instance.GetSailorInfo(row.SailorType)?.Quality ?? 0;
    }

    private static bool IsFree(int due) => due <= TimeSync.Instance.GetServerTime();

    /// <summary>Those who were drawn, as the cards show them.</summary>
    private static List<GoodsItemBase> Read(RequestData reply)
    {
        var people = new List<GoodsItemBase>();
        Captains.ClearOldCaptainList();
        foreach (var each in JsonUtil.GetValues(reply.JsonObject, "recruit_list"))
        {
            var job = JsonUtil.GetInt32(each, "job_type", 0);
            var type = JsonUtil.GetInt32(each, "sailor_type", 0);
            if (job is not (JobType.Sailor or JobType.Captain))
            {
                DebugHelp.LogError("Not Analysis this Type :{0}", job);
                continue;
            }
            if (job == JobType.Captain)
                Captains.AddOldCaptainList(type);
            var goods = GoodsDataManager.Instance.GetGoodType(
                job == JobType.Captain ? RewardType.CAPTAIN : RewardType.SAILOR
            );
            goods.InitGoodsData(type, 1, 0);
            people.Add(goods);
        }
        return people;
    }

    private void AskForTimes() =>
        new SailorRecruitRequest
        {
            Owner = this,
            Always = Captains.SetRefreshTime,
            OnSuccess = _ => OnRole(),
        }.CheckRefreshTime();

    private static void SetCost(Button button, string icon, string cost)
    {
        var sign = button.Object.Find("LowerRecuteIcon")!;
        sign.Get<Image>().SetSprite(AssetFamilyName.ATLAS_BUYRES, icon);
        sign.Find("Text")!.Get<Label>()!.Text = cost;
    }

    private void ShowFree(Button button, Label time, int due)
    {
        var isFree = IsFree(due);
        button.Object.Find("FreeDes")!.SetActive(isFree);
        button.Object.Find("LowerRecuteIcon")!.SetActive(!isFree);
        time.Object.SetActive(!isFree);
        if (isFree)
            UITimeCountDownCommon.Remove(time);
        else
            UITimeCountDownCommon.Count(
                time,
                due,
                ShowOrHideFreeDes,
                Localization.Instance.GetString(Language.RECRUITEFREETIME)
            );
    }

    private static void ShowPrice(Button button, ConfigItemRecruitBox? box)
    {
        if (box == null)
            return;
        var value = button.Object.Find("TenIcon/Value")!.Get<Label>()!;
        value.Text = box.DiamondCost.ToCurrencyFormat();
        value.SetColor(Role.Diamond < box.DiamondCost ? "FF0000" : "FFFFFF");
    }

    private void Explain(Button sign, int box, int text) =>
        UIResInfoCell.Explain(
            sign.Object,
            GetConfigItemRecruitBoxByID(box)?.Name ?? "",
            Localization.Instance.GetString(text)
        );
}
