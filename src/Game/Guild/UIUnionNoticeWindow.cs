using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>What the guild's members shall know.</summary>
public sealed class UIUnionNoticeWindow : UIWindow
{
    public Label? noticeInfo;
    public Label? guildName;
    public Label? noticeTime;

    public void InitInfo()
    {
        var guild = DataPool.Instance.guildDataMgr;
        noticeInfo!.Text = guild.Notification;
        guildName!.Text = guild.Name;
        noticeTime!.Text = Timestamp.timeSpanToYear(guild.NotificationTime);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        InitInfo();
    }
}
