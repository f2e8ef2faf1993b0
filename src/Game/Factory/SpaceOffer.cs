using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Offers more room when a product finds none.</summary>
internal static class SpaceOffer
{
    /// <param name="text">Takes the number of places.</param>
    public static void Show(int text, int places, int diamonds, Action buy)
    {
        var box = UIMessageUtil.ShowMsgBoxEx(
            "",
            Localization.Instance.GetStringFormat(text, places)
        );
        if (box == null)
            return;
        box.ShowOtherTip($"{diamonds}");
        box.HideCloseBtn();
        box.OnConfirmCallBack = _ => buy();
    }
}
