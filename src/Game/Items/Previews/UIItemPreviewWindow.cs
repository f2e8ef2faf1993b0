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

    public void InitInfo(string title, string iconFamily, string icon, int itemQuailty, string decp)
    {
        Title!.Text = title;
        ImageIcon.SetSprite(iconFamily, icon);
        ItemBg.SetSprite(UIQualityIconManage.Instance.GetGoodQualitySprite(itemQuailty));
        Decp!.Text = decp;
    }

    public void OnClose() => UIManager.Instance.PopWindow();

    protected override void OnStarted()
    {
        base.OnStarted();
        ConfirmBtn.onClickAddListener(OnClose);
    }
}
