/*
 * Shows a notice from the entry that the player's mail data holds. An unread one is also fetched,
 * and its reply is written into the same data object before InitData draws it again. The buttons
 * read that object when they are pressed. MailId has to be set before OnStarted.
 */
using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.Guild;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>An opened notice of the server.</summary>
public sealed class UIMailSystemContentWindow : UIMailContentWindow
{
    public Label? title;
    public Label? sender;
    public Label? revicerTime;
    public Label? content;
    public Button? deleteBtn;
    public Button? watchBtn;

    /// <summary>Leads to the guild's war.</summary>
    public Button? warBtn;

    private MailSystemItemData? data;

    /// <summary>Shows the notice that the player has; one that he hasn't read comes whole from the server.</summary>
    public void GetRefreshData()
    {
        data = Mail.GetMailSystemItemData(MailId);
        // An unknown id sends no request and leaves the labels as the template has them.
        if (data == null)
            return;
        if (!data.IsRead)
            Asking(
                    (info, _) =>
                    {
                        data.Init(info);
                        InitData();
                    }
                )
                .GetSystemContent(MailId);
        // Runs before the reply, so an unread notice is drawn twice: now as the list has it, then
        // whole.
        InitData();
    }

    public void InitData()
    {
        title!.Text = data!.MailTitle;
        // The sender's name needs a configuration entry for the mail's type. Without one the
        // mail's own number stands there, such as "42" for MailId 42.
        sender!.Text =
            ConfigMailService.Instance.GetInfo(data.MailTypes) != null
                ? data.SenderName
                : data.MailId.ToString(CultureInfo.InvariantCulture);
        revicerTime!.Text = UIMailManage.GetTimeStyle(data.CreateTime);
        content!.Text = data.MailContent;
        // A notice with report 0 has nothing to replay, so its button is hidden.
        watchBtn?.Object.SetActive(data.GuildReport != 0);
        // Both must hold: a player without a guild gets no way to the war, even from a notice
        // about one.
        warBtn?.Object.SetActive(
            data.MailTypes == MailConfigType.WarBegun && DataPool.Instance.roleDataMgr.GuildID != 0
        );
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        deleteBtn.onClickAddListener(DeleteMail);
        watchBtn.onClickAddListener(() =>
            GuildFightReplay.Play(data!.GuildReport, UIMailTabControl.WayTo(MailType.SYSTEM))
        );
        warBtn.onClickAddListener(() =>
            GuildEntry.Load(() =>
                WayBack.Go(AssetFamilyName.SCENE_GUILDMAIN, UIMailTabControl.WayTo(MailType.SYSTEM))
            )
        );
        GetRefreshData();
    }
}
