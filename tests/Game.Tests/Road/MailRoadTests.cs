/*
 * Plays one long scenario in which Drake and Hawkins log in by turns on one client and exchange
 * mail through the game's own windows. A step clicks a button or raises a window event, then waits
 * until the shared DataPool lists or the scene show the result, so the order of steps matters:
 * each turn builds on the mail the former one left. Enter and Leave frame a player's turn,
 * OpenMail ends in Choose to pick a tab, and Read, Write and Send then work on the mail screen
 * that is open.
 */
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

/// <summary>Two players of one machine and their mail.</summary>
public sealed class MailRoadTests : IDisposable
{
    private readonly WholeGame game = new("direct");

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Holds the mail of whoever is logged in, so its contents change with every turn.
    /// </summary>
    private static MailDataManager Mail => DataPool.Instance.mailDataMgr;

    /// <summary>
    /// Looked up anew at each use, because a reference kept from one turn would point at a screen
    /// that has since gone. It yields null unless a mail screen is open.
    /// </summary>
    private static UIMailTabControl Screen => World.Current.FindFirst<UIMailTabControl>()!;

    [Fact]
    public void Presents_are_taken_and_letters_go_back_and_forth()
    {
        // Drake logs in first so that his id is known when Hawkins writes to him.
        var drake = Enter("Drake");
        Leave();
        Enter("Hawkins");
        // One system letter and one parcel make the two: below, deleting a single mail empties
        // each list.
        Assert.Equal("2", Badge());
        OpenMail(MailType.SYSTEM);
        Read<UIMailSystemContentWindow>(Mail.ListMailSystemData[0]).deleteBtn!.Click();
        game.Await(() => Mail.ListMailSystemData.Count == 0, "the letter's end");

        // Read before the click, since the wait below compares against it to see the present
        // arrive.
        var gold = DataPool.Instance.roleDataMgr.Gold;
        Choose(MailType.SYSTEM_REWARD);
        Read<UIMailRewardContentWindow>(Mail.ListMailRewardData[0]).reciveBtn!.Click();
        game.Await(() => DataPool.Instance.roleDataMgr.Gold > gold, "the present");
        game.Run(1);
        // Taking the present leaves the parcel in its list, so it is opened a second time to be
        // deleted.
        Read<UIMailRewardContentWindow>(Mail.ListMailRewardData[0]).deleteBtn!.Click();
        game.Await(() => Mail.ListMailRewardData.Count == 0, "the empty parcel's end");
        Write(drake, "Ahoy");
        Leave();

        Enter("Drake");
        OpenMail(MailType.PRIVATE);
        var letter = Read<UIMailPrivateContentWindow>(Mail.ListMailPrivateData[0]);
        Assert.Equal("Ahoy", letter.content!.Text);
        letter.btnRaply!.Click();
        game.Run(0.5);
        Send("Ahoy yourself");
        Leave();
        // The reply is already sent and both mails are deleted, so what Hawkins finds after the
        // restart is what the servers kept, not what they held while running.
        game.StopServers();
        game.StartServers();

        Enter("Hawkins");
        // Counts cannot be negative, so a sum of zero means that both lists are empty.
        Assert.Equal(0, Mail.ListMailSystemData.Count + Mail.ListMailRewardData.Count);
        Assert.Equal("Ahoy yourself", Assert.Single(Mail.ListMailPrivateData).MailContent);

        // Whoever has written is chosen by his name.
        OpenMail(MailType.PRIVATE);
        // The form opens with 0 in place of a player's id, and the recipient is then picked from
        // the known names.
        Screen.Write(0);
        game.Run(0.5);
        var form = World.Current.FindFirst<UIMailSendWindow>()!;
        // Index pairs each option with its position, which is what Value takes. Single fails if
        // the sender's name is missing or listed twice. The title must then show Drake's id, not
        // his name.
        form.Known!.Value = Assert
            .Single(
                form.Known.Options.Index(),
                option => option.Item.Text == Mail.ListMailPrivateData[0].SenderName
            )
            .Index;
        Assert.Equal($"{drake}", form.titleRecipients!.Text);
    }

    private static string Badge() =>
        World
            .Current.FindFirst<UIMainMailNumberControl>()!
            .mailNumPanel!.Find("Value")!
            .Get<Label>()!
            .Text;

    /// <summary>
    /// Returns only once the port is reached, because the role's Cid is read from the data of the
    /// player who has just logged in.
    /// </summary>
    private int Enter(string name)
    {
        game.LogIn(name);
        game.AwaitPort();
        game.Run(1);
        return (int)DataPool.Instance.roleDataMgr.Cid;
    }

    /// <summary>
    /// Waits for the login scene, so that the next Enter does not start while the former player is
    /// still in the port.
    /// </summary>
    private void Leave()
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
    }

    private void OpenMail(int tab)
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
        game.Run(0.5);
        Choose(tab);
    }

    /// <summary>
    /// The tab is found by its TagIndex, not by its place in the list. The mail window must already
    /// be open.
    /// </summary>
    private void Choose(int tab)
    {
        World
            .Current.FindFirst<UIMailTypeControl>()!
            .listData.Find(box => box.TagIndex == tab)!
            .InvokeClick();
        game.Run(0.5);
    }

    /// <summary>
    /// Opens a mail through the event its list cell would raise. T must be the window that suits
    /// the kind of mail, or the lookup gives null.
    /// </summary>
    private T Read<T>(MailItemData mail)
        where T : UIMailContentWindow
    {
        UIMailManage.Instance.OnMailCellEvent!(mail.MailId);
        // Either sign ends the wait: the flag on this very object, or no unread mail left in the
        // tab on screen.
        game.Await(() => mail.IsRead || Mail.UnreadOf(Screen.type) == 0, "the opened mail");
        game.Run(0.5);
        return World.Current.FindFirst<T>()!;
    }

    private void Write(int to, string text)
    {
        Screen.Write(to);
        game.Run(0.5);
        Send(text);
    }

    /// <summary>
    /// Needs an open letter form. It waits until that form is destroyed, so a later lookup cannot
    /// find the old one.
    /// </summary>
    private void Send(string text)
    {
        var form = World.Current.FindFirst<UIMailSendWindow>()!;
        (form.title!.Text, form.content!.Text) = ("Hello", text);
        form.btnSendOff!.Click();
        game.Await(() => form.IsDestroyed, "the letter on its way");
    }
}
