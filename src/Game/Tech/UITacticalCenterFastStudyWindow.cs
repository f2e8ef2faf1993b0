using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>Asks whether to end a research or a study now.</summary>
public sealed class UITacticalCenterFastStudyWindow : TimePriceWindow
{
    public Label? textCost;
    public Button? btnCancel;

    [Derived]
    public int SkillId { get; set; }

    /// <summary>Scripts that open the window for a study say whether it is still to begin.</summary>
    [Derived]
    public bool IsStudy { get; set; }

    /// <summary>And whose it is: 1 the player's, 2 his guild's.</summary>
    [Derived]
    public int NowType { get; set; }

    /// <summary>Runs with <see cref="SkillId"/> if the player can pay; then the window goes.</summary>
    [Derived]
    public Action<int>? OnFastStudyConfirmEvent { get; set; }

    protected override Label PriceText => textCost!;

    protected override Button CancelButton => btnCancel!;

    /// <param name="endTime">When the work under way ends, in server seconds.</param>
    public static void Open(int id, int endTime, Action<int> agreed) =>
        Push(id, agreed)?.EndTime = endTime;

    /// <summary>For a work that hasn't begun and takes so many seconds.</summary>
    public static void OpenAhead(int id, int seconds, Action<int> agreed) =>
        Push(id, agreed)?.WholeTime = seconds;

    private static UITacticalCenterFastStudyWindow? Push(int id, Action<int> agreed)
    {
        var window = UIManager
            .Instance.PushWindow(
                AssetFamilyName.UITACTICALCENTER,
                "UITacticalCenterFastStudy",
                false
            )
            ?.Get<UITacticalCenterFastStudyWindow>();
        if (window != null)
            (window.SkillId, window.OnFastStudyConfirmEvent) = (id, agreed);
        return window;
    }

    public void OnBtnConfirmClick()
    {
        if (DataPool.Instance.roleDataMgr.Diamond < Price)
        {
            UITipUtil.ShowEx(Language.code_114);
            return;
        }
        OnFastStudyConfirmEvent?.Invoke(SkillId);
        Close();
    }

    protected override void OnConfirm() => OnBtnConfirmClick();

    protected override void OnStarted()
    {
        base.OnStarted();
        if (IsStudy && EndTime == 0 && WholeTime == 0)
            WholeTime = SkillRows.Of(SkillId)?.Next.UpgradeTime ?? 0;
    }
}
