using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Offers to finish a work now, at a price that falls with the time left.</summary>
public sealed class UIMainQueueRepidWindow : UIAnimationWindow
{
    public Label? desValue;
    public Label? repidCost;
    public Image? costIcon;
    public Button? btnConfirm;
    public Button? btnClose;

    [Derived]
    public Action<long>? OnBtnConfirmEvent { get; set; }

    /// <summary>In diamonds.</summary>
    public long CostValue { get; private set; }

    /// <summary>In server seconds.</summary>
    public int EndTime { get; private set; }

    /// <summary>What the player has stored for such work. It goes first and alone, and may not reach its end.</summary>
    [Derived]
    public StoredTime? Stored { get; set; }

    /// <summary>Opens it; the action runs, with the window closed, if the player agrees and can pay.</summary>
    public static void Open(string title, int endTime, StoredTime stored, Action agreed)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIN, "UIMainQueueRepid", false)
            ?.Get<UIMainQueueRepidWindow>();
        window?.Stored = stored.Seconds > 0 ? stored : null;
        window?.Show(
            title,
            endTime,
            price =>
            {
                if (DataPool.Instance.roleDataMgr.Diamond < price)
                {
                    UITipUtil.ShowEx(Language.code_114);
                    return;
                }
                UIManager.Instance.PopWindow();
                agreed();
            }
        );
    }

    public void Show(MainBuildCountDownCellData data, Action<long> confirm) =>
        Show(data.QuickTitle, data.EndTime, confirm);

    public void Show(string title, int endTime, Action<long> confirm)
    {
        desValue!.Text = title;
        EndTime = endTime;
        OnBtnConfirmEvent = confirm;
        if (Stored != null)
            costIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, Stored.Icon);
        OnTimeUpClick();
        var counting = UITimeCountDownCommon.Count(
            repidCost!,
            endTime,
            OnTimeEndClick,
            eachSecond: OnTimeUpClick
        );
        // It counts the seconds, while the text shows the price.
        counting.NowType = -1;
        OnTimeUpClick();
    }

    public void OnTimeUpClick()
    {
        Stored = Stored?.Present;
        if (Stored is { Seconds: 0 })
        {
            // It has gone into another work since.
            Stored = null;
            costIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, "MainResourceIconDiamond");
        }
        CostValue = Stored != null ? 0 : BusyBuilder.PriceUntil(EndTime);
        repidCost!.Text =
            Stored != null
                ? Timestamp.AccelerateTimeToString(
                    Math.Min(Stored.Seconds, EndTime - TimeSync.Instance.GetServerTime())
                )
                : $"{CostValue}";
    }

    public void OnTimeEndClick() => UIManager.Instance.PopWindow(this);

    public void OnBtnConfirmClick()
    {
        var seen = Stored;
        OnTimeUpClick();
        // Diamonds in place of stored time he has to see first.
        if (seen == null || Stored != null)
            OnBtnConfirmEvent?.Invoke(CostValue);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnConfirm.onClickAddListener(OnBtnConfirmClick);
        btnClose.onClickAddListener(OnTimeEndClick);
    }
}
