using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Crew;

/// <summary>The older recruiting office: one card or three, for diamonds alone.</summary>
public sealed class UICommPostRecruitWindow : UIAnimationWindow
{
    /// <summary>The rows of its two offers.</summary>
    private const int SingleBox = 10001;

    private const int ThreeBox = 10002;

    public Label? singleName;
    public Label? singleDes;
    public Label? threeName;
    public Label? threeDes;
    public Button? btnSingle;
    public Button? btnThree;
    public Button? btnConfirm;

    /// <summary>The same offer again.</summary>
    public Button? btnInLottery;
    public RecruitQualityEffect? singleCard;
    public RecruitQualityEffect[] threeCards = [];

    public static class DrawCardType
    {
        public const int Unknown = 0;
        public const int Single = 1;
        public const int Three = 2;
    }

    public static class JobType
    {
        public const int Unknown = 0;
        public const int Sailor = 1;
        public const int Captain = 2;
    }

    /// <summary>The offer that was taken last; see <see cref="DrawCardType"/>.</summary>
    [Derived]
    public int NowDrawCardType { get; private set; }

    public override bool IsHideMainCamera() => true;

    public void OnSigleClick() => Draw(SingleBox, DrawCardType.Single);

    public void OnThreeClick() => Draw(ThreeBox, DrawCardType.Three);

    public void OnInLottertClick()
    {
        if (NowDrawCardType == DrawCardType.Three)
            OnThreeClick();
        else if (NowDrawCardType == DrawCardType.Single)
            OnSigleClick();
    }

    public void OnRecruit(int diamond)
    {
        if (DataPool.Instance.roleDataMgr.Diamond < diamond)
        {
            UITipUtil.ShowEx(Language.code_114);
            return;
        }
        // No second draw may write over the first one's cards.
        SetRecruitBtnEnable(false);
        new SailorRecruitRequest
        {
            Owner = this,
            OnSuccess = OnRecruited,
            OnError = _ => SetRecruitBtnEnable(true),
            OnFail = () => SetRecruitBtnEnable(true),
        }.Recruit(new JsonData { ["diamond"] = diamond });
    }

    public void OnConfirmClick()
    {
        foreach (var card in threeCards.Prepend(singleCard!))
            card.HideEffect();
        SetRecruitBtnEnable(true);
        Play("OnEnter");
    }

    public void SetRecruitBtnEnable(bool enable)
    {
        foreach (var button in new[] { btnSingle, btnThree, btnInLottery })
            button!.IsInteractable = enable;
    }

    public void CommandPostRecruitSinglePanelEnd()
    {
        singleCard!.ShowEffect();
        SetRecruitBtnEnable(true);
    }

    public void CommandPostRecruitManypanelEnd1() => threeCards[0].ShowEffect();

    public void CommandPostRecruitManypanelEnd2() => threeCards[1].ShowEffect();

    public void CommandPostRecruitManypanelEnd3()
    {
        threeCards[2].ShowEffect();
        SetRecruitBtnEnable(true);
    }

    /// <summary>Fills the cards of an offer in their order, and turns them.</summary>
    public void Show(int drawCardType, IEnumerable<(int Job, int Type)> people)
    {
        NowDrawCardType = drawCardType;
        var isSingle = drawCardType == DrawCardType.Single;
        var cards = isSingle ? [singleCard!] : threeCards;
        foreach (var (card, person) in cards.Zip(people))
            InitCradData(card, person.Job, person.Type);
        Play(isSingle ? "CommandPostRecruitSinglePanel" : "CommandPostRecruitManypanel");
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnSingle.onClickAddListener(OnSigleClick);
        btnThree.onClickAddListener(OnThreeClick);
        btnConfirm.onClickAddListener(OnConfirmClick);
        btnInLottery.onClickAddListener(OnInLottertClick);
        Describe(SingleBox, singleName!, singleDes!, btnSingle!);
        Describe(ThreeBox, threeName!, threeDes!, btnThree!);
    }

    private void OnRecruited(RequestData reply)
    {
        Show(
            NowDrawCardType,
            JsonUtil
                .GetValues(reply.JsonObject, "recruit_list")
                .Select(person =>
                    (
                        JsonUtil.GetInt32(person, "job_type", 0),
                        JsonUtil.GetInt32(person, "sailor_type", 0)
                    )
                )
        );
    }

    private static void InitCradData(RecruitQualityEffect card, int jobType, int typeId)
    {
        if (
            jobType == JobType.Sailor
            && ConfigSailorService.Instance.GetSailorInfo(typeId) is { } sailor
        )
            card.SetSailorData(sailor);
        else if (
            jobType == JobType.Captain
            && ConfigCaptainService.Instance.GetCaptainInfo(typeId) is { } captain
        )
            card.SetCaptainData(captain);
    }

    private static void Describe(int box, Label name, Label text, Button button)
    {
        if (ConfigRecruitBoxService.Instance.GetRecruitBoxInfo(box) is not { } row)
            return;
        name.Text = row.Name;
        text.Text = row.Des;
        button.Object.Find("CostTitle/CostValue")!.Get<Label>()!.SetValue(row.DiamondCost);
    }

    private void Draw(int box, int type)
    {
        if (ConfigRecruitBoxService.Instance.GetRecruitBoxInfo(box) is not { } row)
            return;
        NowDrawCardType = type;
        OnRecruit(row.DiamondCost);
    }
}
