using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Offers to finish the building under way, while its price falls. Scripts open it.</summary>
public sealed class UIBuildUpExistTipWindow : UIAnimationWindow
{
    public Label? des;

    /// <summary>The price and the time left; one of the two rows shows.</summary>
    public Label? costValue;
    public Label? timeValue;

    public Button? btnYes;
    public Button? btnNo;
    public Button? btnClose;

    private int buildId;
    private int endTime;

    /// <summary>Diamonds that the player must have.</summary>
    [Derived]
    public int gemValue { get; set; }

    [Derived]
    public Action? OnConfirmEvent { get; set; }

    [Derived]
    public Action? OnNoBuildEvent { get; set; }

    /// <param name="enable">Shows the price in place of the time.</param>
    public void DisPlayGoverMentDes(string des, bool enable)
    {
        this.des!.Text = des;
        costValue!.Object.Parent!.SetActive(enable);
        timeValue!.Object.Parent!.SetActive(!enable);
    }

    public void OnBtnYesClick()
    {
        if (DataPool.Instance.roleDataMgr.Diamond < gemValue)
            UITipUtil.ShowEx(Language.code_114);
        else
            BusyBuilder.Finish(buildId, () => OnConfirmEvent?.Invoke());
    }

    public void OnBtnNoClick()
    {
        OnNoBuildEvent?.Invoke();
        UIManager.Instance.PopWindow();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnYes.onClickAddListener(OnBtnYesClick);
        btnNo.onClickAddListener(OnBtnNoClick);
        btnClose.onClickAddListener(OnBtnNoClick);
        if (DataPool.Instance.buildDataMgr.GetUpingBuild() is not { } work)
            return;
        (buildId, endTime) = (work.BuildId, work.UpEndTime);
        ShowLeft();
        UITimeCountDownCommon.Count(timeValue!, endTime, ShowLeft, eachSecond: ShowLeft).NowType =
            -1;
    }

    private void ShowLeft()
    {
        var left = Math.Max(endTime - TimeSync.Instance.GetServerTime(), 0);
        costValue!.SetValue((int)BusyBuilder.PriceUntil(endTime));
        timeValue!.Text = left == 0 ? "00:00:00" : Timestamp.TimeToString(left);
    }
}
