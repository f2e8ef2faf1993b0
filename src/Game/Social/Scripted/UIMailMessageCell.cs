using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>A mail in a few words, for lists that scripts fill.</summary>
public sealed class UIMailMessageCell : TableViewCell
{
    private const int MostLetters = 25;

    public SceneObject? ReadObject;
    public SceneObject? UnReadObject;
    public Label? Sender;
    public Label? MailTitle;
    public Label? MailContent;
    public Label? ReciverTime;

    public void InitCell(MailItemData mail)
    {
        SetReadStatue(mail.IsRead);
        (Sender!.Text, MailTitle!.Text) = (mail.SenderName, mail.MailTitle);
        MailContent!.Text = LimitMailConten(mail.MailContent);
        ReciverTime!.Text = UIMailManage.GetTimeStyle(mail.CreateTime);
    }

    public void SetReadStatue(bool isread)
    {
        ReadObject?.SetActive(isread);
        UnReadObject?.SetActive(!isread);
    }

    public static string LimitMailConten(string str) =>
        str.Length <= MostLetters ? str : str[..MostLetters];
}
