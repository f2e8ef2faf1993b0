using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.HomePort;

/// <summary>Tells on the mail button how many mails are unread.</summary>
public sealed class UIMainMailNumberControl : Component
{
    private const int Most = 99;

    public SceneObject? mailNumPanel;

    public void OnMail()
    {
        var mails = DataPool.Instance.mailDataMgr;
        var unread =
            mails.MailSystemNum + mails.MailReportNum + mails.MailRewardNum + mails.MailPrivateNum;
        mailNumPanel!.SetActive(unread != 0);
        mailNumPanel.Find("Value")!.Get<Label>()!.SetValue(Math.Min(unread, Most));
    }

    protected override void OnStarted()
    {
        OnMail();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnMail, this);
    }
}
