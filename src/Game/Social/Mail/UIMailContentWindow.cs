using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>Base of the four forms of an opened mail. They fetch the whole of it, which counts as reading.</summary>
public abstract class UIMailContentWindow : Component, INeedsRect
{
    public Button? popBtn;

    [Derived]
    public int MailId { get; set; }

    /// <summary>Leads back to the list.</summary>
    [Derived]
    public Action? OnPopEvent { get; set; }

    /// <summary>Deletes what is on the screen's list for that.</summary>
    [Derived]
    public Action<int>? OnDeleteEvent { get; set; }

    protected static MailDataManager Mail => DataPool.Instance.mailDataMgr;

    public void PopEvent()
    {
        OnPopEvent?.Invoke();
        Object.Destroy();
    }

    public void DeleteMail()
    {
        UIMailManage.Instance.ClearDeleteList();
        UIMailManage.Instance.AddDeleteId(MailId);
        OnDeleteEvent?.Invoke(0);
    }

    /// <summary>A request whose reply has the whole mail.</summary>
    protected MailRequest Asking(Action<JsonData, JsonData> show) =>
        new()
        {
            Owner = this,
            OnSuccess = reply =>
            {
                if (reply.JsonObject?["mail_info"] is { } info)
                    show(info, reply.JsonObject);
            },
        };

    protected override void OnStarted() => popBtn.onClickAddListener(PopEvent);
}
