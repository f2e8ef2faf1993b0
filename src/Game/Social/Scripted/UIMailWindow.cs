using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>The mail screen as scripts use it, beside its own control.</summary>
public sealed class UIMailWindow : Component
{
    private UIMailTabControl Screen => Object.Get<UIMailTabControl>()!;

    /// <summary>The <see cref="MailType"/> in view.</summary>
    [Derived]
    public int NowType
    {
        get => Screen.type;
        set => OnMailTypeChangeClick(value);
    }

    public void OnMailTypeChangeClick(int typeId) => Screen.TypeChange(typeId);

    /// <summary>Opens a mail of the kind in view.</summary>
    public void Open(int mailId) => Screen.Open(mailId);

    public void OnBtnWarteClick() => Screen.Write();

    /// <summary>Deletes all mail in view but what still holds something.</summary>
    public void OnBtnAllClick() => Screen.OnBtnAllClick();

    public void OnPopWindow() => UIManager.Instance.PopWindow();
}
