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

    /// <summary>Deletes what was chosen in <see cref="UIMailManage.ListMailDelete"/>.</summary>
    public void OnBtnDeleteClick()
    {
        var chosen = UIMailManage.Instance;
        if (chosen.ListMailDelete.Count == 0)
            return;
        new MailRequest
        {
            OnSuccess = _ =>
            {
                chosen.ClearDeleteList();
                if (!IsDestroyed)
                    Screen.Init();
            },
        }.Delete(chosen.ListMailDelete, isOneKeyDel: false);
    }

    public void OnPopWindow() => UIManager.Instance.PopWindow();
}
