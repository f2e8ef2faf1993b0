using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Asks before one captain or sailor is let go. It stays open, for its opener to close when he has gone.</summary>
public sealed class UICommPostDismissWindow : ClosableWindow
{
    public Label? sellValue;
    public Button? btnConfirm;

    [Derived]
    public int StaffId { get; set; }

    /// <summary>See <see cref="StaffType"/>.</summary>
    [Derived]
    public int iStaffType { get; set; }

    [Derived]
    public Action<int>? OnConfirmDismissEvent { get; set; }

    public void OnConfirmDismissClick() => OnConfirmDismissEvent?.Invoke(StaffId);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnConfirm.onClickAddListener(OnConfirmDismissClick);
        var medals =
            iStaffType == StaffType.Captain
                ? DataPool.Instance.captainDataMgr.GetCaptainItemData(StaffId)?.FarewellMedals
                : DataPool.Instance.sailorDataMgr.GetSailorItemData(StaffId)?.FarewellMedals;
        sellValue!.Text = (medals ?? 0).ToCurrencyFormat();
    }
}
