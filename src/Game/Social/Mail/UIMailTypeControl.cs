using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>The kinds of mail, each with the number of what is unread.</summary>
public sealed class UIMailTypeControl : UITypeTabControl
{
    protected override IReadOnlyList<(int Tag, int Name)> Kinds =>
        [
            (MailType.PVP_REPORT, Language.MAIL_TAB_WARREPORT),
            (MailType.SYSTEM, Language.MAIL_TAB_SYSTEM),
            (MailType.SYSTEM_REWARD, Language.MAIL_TAB_REWARD),
            (MailType.PRIVATE, Language.MAIL_TAB_PRIVATE),
        ];

    /// <summary>What the player comes back to; 0 for the first one.</summary>
    [Derived]
    public int Former { get; set; }

    protected override int OpenTag => Former != 0 ? Former : base.OpenTag;

    public void OnReadMial() => RefreshSoon(CheckUItip);

    public void OnMail() => RefreshSoon(CheckUItip);

    public void CheckUItip()
    {
        foreach (var box in listData)
            CheckUITip(box);
    }

    public static void CheckUITip(UICheckBox checkBox) =>
        SetUITip(checkBox, DataPool.Instance.mailDataMgr.UnreadOf(checkBox.TagIndex));

    public static void SetUITip(UICheckBox checkBox, int number)
    {
        checkBox.Object.Find("TipUI")?.SetActive(number > 0);
        checkBox.Object.Find("TipUI/Text")?.Get<Label>()?.SetValue(number);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnReadMial, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnMail, this);
        CheckUItip();
    }
}
