using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Asks before people are let go, and says what they leave.</summary>
public sealed class UICommandPostDismissPopUpsWindow : UIAnimationWindow
{
    public Label? desValue;
    public Label? costValue;
    public Button? btnConfirmDismiss;
    public Button? closeBtn;

    [Derived]
    public int CostValue { get; set; }

    [Derived]
    public int DismissNum { get; set; }

    /// <summary>See <see cref="StaffType"/>.</summary>
    [Derived]
    public int DismissStaffType { get; set; }

    [Derived]
    public Action? OnConfirmDismissEvent { get; set; }

    public static void Ask(int staffType, int count, int medals, Action dismiss)
    {
        var window = UIManager
            .Instance.PushWindowWithBlueprint(UIDefine.UICommandPostDismissPopUps, false)
            ?.Get<UICommandPostDismissPopUpsWindow>();
        if (window == null)
            return;
        (window.DismissStaffType, window.DismissNum) = (staffType, count);
        (window.CostValue, window.OnConfirmDismissEvent) = (medals, dismiss);
    }

    public void OnConfirmDismissClick()
    {
        if (OnConfirmDismissEvent is not { } dismiss)
            return;
        UIManager.Instance.PopWindow();
        dismiss();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnConfirmDismiss.onClickAddListener(OnConfirmDismissClick);
        closeBtn.onClickAddListener(() => UIManager.Instance.PopWindow());
        var texts = Localization.Instance;
        desValue!.Text = Spelling.Fill(
            texts.GetString(
                CostValue > 0 ? Language.COMMAND_AUTO_FIRE_08 : Language.COMMAND_LEAVES_NOTHING
            ),
            UICommPostBottomControl.GetStaffTypeName(DismissStaffType),
            DismissNum
        );
        costValue!.Text = ShortNumber.Short(CostValue);
    }
}
