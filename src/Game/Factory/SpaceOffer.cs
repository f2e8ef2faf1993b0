using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Offers more room when a product finds none.</summary>
internal static class SpaceOffer
{
    /// <param name="text">Takes the number of places.</param>
    public static void Show(int text, int places, int diamonds, Action buy)
    {
        var box = UIMessageUtil.ShowMsgBoxEx(
            Localization.Instance.GetString(Language.STORE_BUFF_CHECK_TITLE),
            Localization.Instance.GetStringFormat(text, places)
        );
        if (box == null)
            return;
        box.ShowOtherTip(
            Localization.Instance.GetStringFormat(
                Language.STORE_DIAMOND_LIST_NAME,
                diamonds.ToCurrencyFormat()
            )
        );
        box.HideCloseBtn();
        box.OnConfirmCallBack = _ => buy();
    }
}
