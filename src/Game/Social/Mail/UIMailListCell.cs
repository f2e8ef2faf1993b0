using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>A mail in a list.</summary>
public sealed class UIMailListCell : TableViewCell
{
    public SceneObject? NewMail;
    public SceneObject? readMail;

    /// <summary>There is something in it that the player hasn't taken out.</summary>
    public SceneObject? Encloseure;

    public Label? senderValue;
    public Label? senderTime;
    public Label? titleValue;
    public Label? contentValue;
    public Button? btnClick;

    [Derived]
    public int MailId { get; set; }

    /// <summary>Comes with the mail's id.</summary>
    [Derived]
    public Action<int>? OnClickEvent { get; set; }

    [Derived]
    public bool IsRead
    {
        set
        {
            if (value && NewMail!.IsActive)
                PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnReadMial);
            NewMail!.SetActive(!value);
            readMail!.SetActive(value);
        }
    }

    [Derived]
    public bool IsRecive
    {
        set => Encloseure!.SetActive(value);
    }

    [Derived]
    public string SenderValue
    {
        set => senderValue!.Text = value;
    }

    [Derived]
    public string SenderTime
    {
        set => senderTime!.Text = value;
    }

    [Derived]
    public string MailTitle
    {
        set => titleValue!.Text = value;
    }

    [Derived]
    public string MailContent
    {
        set
        {
            contentValue!.Wraps = true;
            contentValue.SetTextWithEllipsis(value);
            // The dots may stand out a little; on a line of their own they would be cut off.
            contentValue.Wraps = false;
        }
    }

    public void OnBtnClick() => OnClickEvent?.Invoke(MailId);

    protected override void OnStarted() => btnClick.onClickAddListener(OnBtnClick);
}
