using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Asks the player to pay for an island that has become another kind.</summary>
public sealed class UIChangeIslandConfirmWindow : UIAnimationWindow
{
    public Button? closeBtn;
    public Button? confirmBtn;
    public Label? gemCostTxt;

    [Derived]
    public Action? OnConfirmClick { get; set; }

    [Derived]
    public Action? OnCanceClick { get; set; }

    protected override void OnStarted()
    {
        base.OnStarted();
        gemCostTxt!.SetValue(Const.ISLAND_CHANGE_DIAMOND);
        closeBtn.onClickAddListener(() => Close(OnCanceClick));
        confirmBtn.onClickAddListener(Confirm);
    }

    private void Confirm()
    {
        if (DataPool.Instance.roleDataMgr.Diamond < Const.ISLAND_CHANGE_DIAMOND)
            UITipUtil.ShowEx(Language.DIAMOND_NO_ENOUGH_CAN_CHANGE_ISLAND);
        else
            Close(OnConfirmClick);
    }

    private static void Close(Action? then)
    {
        UIManager.Instance.PopWindow();
        then?.Invoke();
    }
}
