using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// Tells all about one of the player's captains and promotes him: levels cost medals, stars cost chips. Arrows lead to the
/// others.
/// </summary>
public sealed class UICommandPostCaptainInfo : UICommandPostCaptainPanel
{
    public Button? leftArrow;
    public Button? rightArrow;
    public Button? starLeveUpBtn;
    public Button? levelUpBtn;

    /// <summary>Opens the panel that compares his level with the next.</summary>
    public Button? BtnLevelUpPanel;
    public Button? BtnCloseLevelUpPanel;

    /// <summary>All that promotes him.</summary>
    public SceneObject? Promotion;

    /// <summary>How many of the chips for the next star are there.</summary>
    public Image? captainFragment;
    public Label? currentCaptainStarNum;

    /// <summary>What the next level costs.</summary>
    public Label? levelUpReqireDiamondValue;

    /// <summary>Says why there is no further level.</summary>
    public Label? Txt_MaxLevelTip;

    public UICommandUpStarCtrl? UpstartSuccessPanel;
    public UICommandUpLevelCtrl? UpLevelSuccessPanel;

    /// <summary>Where he stands and breathes.</summary>
    public SceneObject? SpinePoint;

    /// <summary>Behind the name of those of the better qualities.</summary>
    public Image? qualityBG;

    private CaptainItemData? currentCaptainData;
    private string figure = "";
    private bool isUpStar;

    /// <summary>His power as the player asked for his new star.</summary>
    private int formerPower;

    private static List<CaptainItemData> All =>
        DataPool.Instance.captainDataMgr.ListOrderCaptainItem;

    /// <param name="isDisplayBtn">Whether it is a preview, and not one of the player's own captains.</param>
    /// <param name="equipCaptainAction">Gets his id when the button is pressed; nobody is promoted here then.</param>
    /// <param name="eventName">What the button says; null for none.</param>
    public void SetCurrentCaptainData(
        CaptainItemData data,
        bool isDisplayBtn,
        Action<int>? equipCaptainAction,
        string? eventName
    )
    {
        var isOwn =
            !isDisplayBtn && equipCaptainAction == null && !DockSceneParams.Instance.isEnemy;
        Promotion!.SetActive(isOwn);
        ShowCaptainAction(eventName, data.CaptainId, equipCaptainAction);
        CaptainDataChange(data, isDisplayBtn);
        if (equipCaptainAction != null)
            Text_CurrentFightValue.SetValue(data.FightCapacity);
    }

    public int GetReallyIndex(CaptainItemData data) => Math.Max(All.IndexOf(data), 0);

    /// <summary>A promotion may have changed the order.</summary>
    public void SetArrowActive()
    {
        var isOwn = Promotion!.IsActive;
        var index = GetReallyIndex(currentCaptainData!);
        leftArrow!.Object.SetActive(isOwn && index > 0);
        rightArrow!.Object.SetActive(isOwn && index + 1 < All.Count);
    }

    public void LeftArrowEvent() => Turn(-1);

    public void RightArrowEvent() => Turn(1);

    public void OnCaptain() => CaptainDataChange(currentCaptainData!, false);

    public void OnRole() => CheckLevelEXP();

    public void CheckCanLevelStar()
    {
        starLeveUpBtn!.IsInteractable = currentCaptainData!.CanGainStar;
        currentCaptainStarNum!.SetColor(currentCaptainData.CanGainStar ? "FFFFFF" : "FF0000");
    }

    public void CheckLevelEXP()
    {
        var captain = currentCaptainData!;
        var isTop = captain.CaptainLv >= captain.CaptainMaxLv;
        BtnLevelUpPanel!.Object.SetActive(!isTop);
        Txt_MaxLevelTip!.Object.SetActive(isTop);
        levelUpReqireDiamondValue!.Object.Parent!.SetActive(!isTop);
        levelUpReqireDiamondValue.SetValue((int)captain.CaptainCuttrnyTotalExp);
        Txt_MaxLevelTip.Text = Localization.Instance.GetString(
            captain.NextChipNum == 0
                ? Language.CAPTAIN_LEVELUP_ISTOP
                : Language.CAPTAIN_LEVELUP_STARLIMIT
        );
        levelUpBtn!.IsInteractable = captain.CanGainLevel;
        if (isTop)
            OnBtnCloseLevelUpPanelClick();
    }

    public void CaptainStarLevekUpEvent()
    {
        formerPower = currentCaptainData!.FightCapacity;
        new CaptainUpgradeRequest { Owner = this, OnSuccess = _ => isUpStar = true }.UpStar(
            currentCaptainData.CaptainId
        );
    }

    public void CaptainLevelUpEvent()
    {
        if (currentCaptainData!.CanGainLevel)
            new CaptainUpgradeRequest
            {
                Owner = this,
                OnSuccess = _ => UpLevelSuccessPanel!.UpdateSystem(),
            }.Upgrade(currentCaptainData.CaptainId);
        else
            UITipUtil.ShowEx(Language.EXPERIENCE_NOTENOUGH);
    }

    public void OnClickBtnlevelUpPanel()
    {
        UpLevelSuccessPanel!.Object.SetActive(true);
        UpLevelSuccessPanel.UpdateLevel(currentCaptainData!);
    }

    public void OnBtnCloseLevelUpPanelClick() => UpLevelSuccessPanel!.Object.SetActive(false);

    protected override void OnStarted()
    {
        base.OnStarted();
        leftArrow.onClickAddListener(LeftArrowEvent);
        rightArrow.onClickAddListener(RightArrowEvent);
        starLeveUpBtn.onClickAddListener(CaptainStarLevekUpEvent);
        levelUpBtn.onClickAddListener(CaptainLevelUpEvent);
        BtnLevelUpPanel.onClickAddListener(OnClickBtnlevelUpPanel);
        BtnCloseLevelUpPanel.onClickAddListener(OnBtnCloseLevelUpPanelClick);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnCaptain, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
    }

    private void ShowFigure(string name)
    {
        if (name == figure)
            return;
        figure = name;
        foreach (var former in SpinePoint!.Children.ToArray())
            former.DestroyNow();
        var made = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.CAPTAINSPINEANIMATION,
            name
        );
        made?.SetParent(SpinePoint, keepWorld: false);
        Image_CaptainIcon.Object.SetActive(made == null);
    }

    private void Turn(int step)
    {
        if (All.ElementAtOrDefault(GetReallyIndex(currentCaptainData!) + step) is { } next)
            SetCurrentCaptainData(next, false, null, null);
    }

    /// <param name="isdetailUI">Whether it is a preview; changes nothing.</param>
    public void CaptainDataChange(CaptainItemData data, bool isdetailUI)
    {
        var captain = currentCaptainData = data;
        ShowCaptain(captain);
        qualityBG.SetSprite(
            UIQualityIconManage.Instance.GetCaptainTitleQuality(captain.CaptainQuality)
        );
        ShowFigure(captain.CaptainHeadName);
        SetArrowActive();
        var needed = captain.NextChipNum;
        captainFragment!.Amount = needed == 0 ? 1 : Math.Min((float)captain.ChipNum / needed, 1);
        currentCaptainStarNum!.Text =
            needed == 0 ? $"{captain.ChipNum}" : $"{captain.ChipNum}/{needed}";
        CheckCanLevelStar();
        CheckLevelEXP();
        if (UpLevelSuccessPanel!.Object.IsActive)
            UpLevelSuccessPanel.UpdateLevel(captain);
        if (!isUpStar)
            return;
        isUpStar = false;
        UpstartSuccessPanel!.Object.SetActive(true);
        UpstartSuccessPanel.UpdateStar(captain, captain.FightCapacity - formerPower);
    }
}
