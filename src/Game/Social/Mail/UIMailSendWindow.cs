/*
 * Collects a receiver, a title and a text, and sends them as a letter. The number in
 * titleRecipients is what counts: the dropdown merely writes into it, and follows it when the
 * player types. In the mail screen, PickId and OnPopEvent are set before OnStarted; Open pushes a
 * window and calls InitMail instead. Whether OnPopEvent is set decides how the form closes.
 */
using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Guild;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>The form for a letter to another player, in the mail screen or as a window of its own.</summary>
public sealed class UIMailSendWindow : UIWindow
{
    private const int NobodyThere = 24;

    public InputField? title;
    public InputField? content;

    /// <summary>The number that the receiver's profile shows.</summary>
    public InputField? titleRecipients;

    /// <summary>Fills in the number of somebody whom the player knows.</summary>
    public Dropdown? Known;

    public Button? btnSendOff;
    public Button? popBtn;

    /// <summary>
    /// Stands in the order of the dropdown's options, which have a heading before it: people[0] is
    /// option 1. Entries are only ever appended, so their places don't shift when the guild's
    /// members arrive.
    /// </summary>
    private readonly List<(long Id, string Name)> people = [];

    /// <summary>The receiver; 0 when the player is to name him.</summary>
    [Derived]
    public long PickId { get; set; }

    /// <summary>Leads back from a form that lies in the mail screen.</summary>
    [Derived]
    public Action? OnPopEvent { get; set; }

    /// <summary>Opens it as a window of its own.</summary>
    public static void Open(long recipient) =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMailSendWindow")
            ?.Get<UIMailSendWindow>()
            ?.InitMail(recipient);

    public void InitMail(long cid)
    {
        // Kept as well as shown, so that OnStarted can write the number again if it runs after
        // this.
        PickId = cid;
        titleRecipients!.Text = cid.ToString(CultureInfo.InvariantCulture);
    }

    public void OnBtnSendOffClick()
    {
        // Empty text or letters end here with a tip; nothing is sent and the form stays open.
        if (!int.TryParse(titleRecipients!.Text, CultureInfo.InvariantCulture, out var recipient))
        {
            UITipUtil.Show(CBShowRpcCodeTip.Find(NobodyThere) ?? "");
            return;
        }
        new MailRequest { Owner = this, OnSuccess = _ => PopEvent() }.Send(
            recipient,
            title!.Text,
            content!.Text
        );
    }

    public void PopEvent()
    {
        if (OnPopEvent != null)
            OnPopEvent();
        else
            UIManager.Instance.PopWindow();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnSendOff.onClickAddListener(OnBtnSendOffClick);
        titleRecipients!.Changed.Add(_ => ShowKnown());
        Known!.Changed.Add(chosen =>
        {
            // Option 0 is the heading and picks nobody; option 3 is people[2].
            if (chosen > 0)
                InitMail(people[chosen - 1].Id);
        });
        FindPeople();
        popBtn.onClickAddListener(PopEvent);
        if (PickId != 0)
            InitMail(PickId);
        // The top bar's back button runs OnBtnPopEvent, which would otherwise leave the whole mail
        // screen. Here it leads to the list, whose Init sets the usual way out again.
        if (OnPopEvent != null)
            UIMailManage.Instance.OnBtnPopEvent = () => UIMailManage.Instance.OnInitEvent?.Invoke();
    }

    /// <summary>Those who have written to the player, and his guild.</summary>
    private void FindPeople()
    {
        // Letter writers are offered at once; the guild's members join them when the reply comes.
        Add(
            DataPool.Instance.mailDataMgr.ListMailPrivateData.Select(mail =>
                ((long)mail.SendId, mail.SenderName)
            )
        );
        var guild = DataPool.Instance.roleDataMgr.GuildID;
        if (guild == 0)
            return;
        new GuildRequest
        {
            Owner = this,
            OnSuccess = reply =>
                Add(
                    JsonUtil
                        .GetValues(reply.JsonObject, "member_list")
                        .Select(member =>
                            (
                                JsonUtil.GetInt64(member, "cid", 0),
                                JsonUtil.GetString(member, "nick", "")!
                            )
                        )
                ),
        }.GetMemberList(guild);
    }

    private void Add(IEnumerable<(long Id, string Name)> more)
    {
        // Leaves out number 0, the player himself and numbers already there. The first name for a
        // number stays, so two letters from 7 give one entry.
        foreach (var person in more)
            if (
                person.Id != 0
                && person.Id != DataPool.Instance.roleDataMgr.Cid
                && !people.Exists(each => each.Id == person.Id)
            )
                people.Add(person);
        ShowKnown();
    }

    private void ShowKnown()
    {
        Known!.Object.SetActive(people.Count > 0);
        Known.SetOptions([
            Localization.Instance.GetString(Language.MAIL_KNOWN),
            .. people.Select(person => person.Name),
        ]);
        var isNumber = long.TryParse(titleRecipients!.Text, out var chosen);
        // FindIndex gives -1 for an unknown number, which becomes 0, the heading; index 2 becomes
        // option 3.
        Known.SetQuietly(isNumber ? people.FindIndex(person => person.Id == chosen) + 1 : 0);
    }
}
