using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>One thing that the player can't own piece by piece, with a few words about it.</summary>
public sealed class UIItemPreviewWindow : UIWindow
{
    public Label? Title;
    public Button? ConfirmBtn;

    /// <summary>The frame of its quality.</summary>
    public Image? ItemBg;

    public Image? ImageIcon;
    public Label? Decp;

    /// <summary>How much of it the player has; only over the counters of top bars.</summary>
    public Label? Owned;

    public void InitInfo(string title, string iconFamily, string icon, int itemQuailty, string decp)
    {
        Title!.Text = title;
        ImageIcon.SetSprite(iconFamily, icon);
        ItemBg.SetSprite(UIQualityIconManage.Instance.GetGoodQualitySprite(itemQuailty));
        Decp!.Text = decp;
    }

    public void ShowOwned(long count) =>
        Owned!.Text =
            $"{Localization.Instance.GetString(Language.MAIN_RES_INFO_OWNED)} {count.ToCurrencyFormat()}";

    public void OnClose() => UIManager.Instance.PopWindow();

    protected override void OnStarted()
    {
        base.OnStarted();
        ConfirmBtn.onClickAddListener(OnClose);
    }
}
