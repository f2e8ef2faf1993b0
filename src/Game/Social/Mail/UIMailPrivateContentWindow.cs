/*
 * Shows one letter in two passes. OnStarted fills the labels from the entry that the mail list
 * holds, if there is one, and then asks the server for the whole letter, whose reply writes over
 * them through Init. Both passes end in Show and set SendId, which the answer button hands on.
 * MailId has to be set before OnStarted, since the lookup and the request both use it.
 */
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>An opened letter of another player.</summary>
public sealed class UIMailPrivateContentWindow : UIMailContentWindow
{
    /// <summary>The writer's name.</summary>
    public Label? sendId;

    public Label? title;
    public Label? content;
    public Label? createTime;
    public Button? btnDel;
    public Button? btnRaply;

    /// <summary>The writer's number.</summary>
    [Derived]
    public int SendId { get; private set; }

    /// <summary>Answers to a player's number.</summary>
    [Derived]
    public Action<int>? OnRaplyEvent { get; set; }

    /// <summary>
    /// A reply without "mail_info" never gets to Init, so the text from the list stays.
    /// </summary>
    public void GetRefreshData() => Asking((info, _) => Init(info)).GetPrivateContent(MailId);

    /// <summary>Shows the letter as the server sent it.</summary>
    public void Init(JsonData dataObj)
    {
        var writer = dataObj["sender_info"];
        SendId = JsonUtil.GetInt32(writer, "uid", 0);
        Show(
            JsonUtil.GetString(writer, "name", "")!,
            JsonUtil.GetString(dataObj, "title", "")!,
            JsonUtil.GetString(dataObj, "content", "")!,
            JsonUtil.GetInt32(dataObj, "create_time", 0)
        );
    }

    /// <summary>Shows what the list has of the letter until the whole of it comes.</summary>
    public void NewProtoInit(MailPrivateItemData data)
    {
        SendId = data.SendId;
        Show(data.SenderName, data.MailTitle, data.MailContent, data.CreateTime);
        // Set at once, without waiting for the server's reply.
        data.IsRead = true;
    }

    public void OnBtnDeleteClick()
    {
        // With no handler the button does nothing; the screen's delete list isn't touched either.
        if (OnDeleteEvent != null)
            DeleteMail();
    }

    public void OnBtnRaplyClick() => OnRaplyEvent?.Invoke(SendId);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnDel.onClickAddListener(OnBtnDeleteClick);
        btnRaply.onClickAddListener(OnBtnRaplyClick);
        if (Mail.GetMailPrivateByIndex(MailId) is { } data)
            NewProtoInit(data);
        // Comes last, so that the server's text replaces the list's and not the other way round.
        GetRefreshData();
    }

    private void Show(string writer, string subject, string text, int time)
    {
        sendId!.Text = writer;
        title!.Text = subject;
        content!.Text = text;
        createTime!.Text = UIMailManage.GetTimeStyle(time);
    }
}
