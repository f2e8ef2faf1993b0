using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Who serves on no ship: a strip of them, and all about the chosen one.</summary>
public sealed class UICommPostWindow : UIAnimationWindow
{
    public UICommPostInfoControl? infoControl;
    public UICommandPostTable? commandPostTable;
    public UICommandPostTypeCtrl? typeControl;

    private int selectStaffId;

    /// <summary>See <see cref="StaffType"/>.</summary>
    public int NowType { get; private set; }

    public override bool IsHideMainCamera() => true;

    public void OnStaffTpyeChange(int iStaffType)
    {
        NowType = iStaffType;
        commandPostTable!.ChangeType(iStaffType);
    }

    public void OnStaffCellSelectClick(int staffId)
    {
        selectStaffId = staffId;
        ShowSelected();
    }

    public void OnCaptain() => Refresh(StaffType.Captain);

    public void OnSailor() => Refresh(StaffType.Sailor);

    protected override void OnStarted()
    {
        base.OnStarted();
        commandPostTable!.SetSelectCellAction(OnStaffCellSelectClick);
        typeControl!.OnDataTypeChangeEvent = kind =>
            OnStaffTpyeChange(kind == BagType.Type.Captain ? StaffType.Captain : StaffType.Sailor);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnCaptain, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSailor, this);
    }

    private void Refresh(int iStaffType)
    {
        if (NowType == iStaffType)
            commandPostTable!.RefreshData(iStaffType);
    }

    private void ShowSelected()
    {
        UICommPostInfoBase panel =
            NowType == StaffType.Captain ? infoControl!.CaptainInfo : infoControl!.SailorInfo;
        panel.StaffId = selectStaffId;
        panel.Init();
    }
}
