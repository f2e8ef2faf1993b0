using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Warns a player who is safe from raids himself that his own raid ends that.</summary>
public sealed class UIPvpProtectTipWindow : UIWindow
{
    /// <summary>Counts down what is left of his protection.</summary>
    public Label? TextTime;

    public Button? FightBtn;
    public Button? ExitBtn;
    public Button? CancelBtn;

    private Action? FightAction;

    /// <param name="protectEndTime">In server seconds. When it is over, there is nothing to warn of any more.</param>
    public static void Ask(int protectEndTime, Action fight)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIPLAYERMAIN, "UIPvpProtectTip", false)
            ?.Get<UIPvpProtectTipWindow>();
        if (window == null)
            return;
        window.FightAction = fight;
        window.SetProtectEndTime(protectEndTime);
    }

    public void SetProtectEndTime(int endTime) =>
        UITimeCountDownCommon.Count(TextTime!, endTime, Leave);

    public void OnFightClick()
    {
        UIManager.Instance.PopWindow(this);
        FightAction?.Invoke();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        FightBtn.onClickAddListener(OnFightClick);
        ExitBtn.onClickAddListener(Leave);
        CancelBtn.onClickAddListener(Leave);
    }

    private void Leave() => UIManager.Instance.PopWindow(this);
}
