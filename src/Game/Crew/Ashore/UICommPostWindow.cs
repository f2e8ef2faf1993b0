using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Who serves on no ship: a strip of them, and all about the chosen one.</summary>
public sealed class UICommPostWindow : UIAnimationWindow
{
    public UICommPostInfoControl? infoControl;
    public UICommandPostTable? commandPostTable;
    public UICommPostBottomControl? bottomControl;

    public Button? btnRecruit;
    public Button? btnBatchDismiss;

    private int selectStaffId;
    private bool isFirstLoad = true;

    /// <summary>While the other kind comes, all of the panel changes at once.</summary>
    private bool isTurning;

    /// <summary>See <see cref="StaffType"/>.</summary>
    public int NowType { get; private set; }

    public override bool IsHideMainCamera() => true;

    public override bool StepBack() => bottomControl!.Fold();

    public void OnStaffTpyeChange(int iStaffType)
    {
        NowType = iStaffType;
        isTurning = true;
        commandPostTable!.ChangeType(iStaffType);
        isTurning = false;
        if (!isFirstLoad)
            Play("CommPostCommPostUpdate");
        isFirstLoad = false;
    }

    public void OnStaffCellSelectClick(int staffId)
    {
        var isOther = staffId != selectStaffId;
        selectStaffId = staffId;
        if (isOther && staffId != 0 && !isTurning)
            Play("CommPostStaffIconFadeOutToIn");
        else
            OnStaffCellSelectClick();
    }

    /// <summary>Shows whoever is chosen by now; runs while the panel is faded out.</summary>
    public void OnStaffCellSelectClick()
    {
        UICommPostInfoBase panel =
            NowType == StaffType.Captain ? infoControl!.CaptainInfo : infoControl!.SailorInfo;
        panel.StaffId = selectStaffId;
        panel.Init();
    }

    public void OnStaffRecruitClick() =>
        UIManager.Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostRecruit");

    public void OnBtnBatchDismissClick() => UICommandPostBatchDismissWindow.Open(NowType);

    public void OnCaptain() => Refresh(StaffType.Captain);

    public void OnSailor() => Refresh(StaffType.Sailor);

    protected override void OnStarted()
    {
        base.OnStarted();
        commandPostTable!.SetSelectCellAction(OnStaffCellSelectClick);
        btnRecruit.onClickAddListener(OnStaffRecruitClick);
        btnBatchDismiss.onClickAddListener(OnBtnBatchDismissClick);
        bottomControl!.OnStaffTypeChange = OnStaffTpyeChange;
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnCaptain, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSailor, this);
    }

    private void Refresh(int iStaffType)
    {
        if (NowType == iStaffType)
            commandPostTable!.RefreshData(iStaffType);
    }
}
