/*
 * Checks accounts with a name and password, which the player enters on a page in the browser:
 * making one, finding it from a second device, binding it to a guest, leaving the page unused and
 * losing the login. The constructor replaces Device.OpenAddress, so that opening a page starts
 * SignIn on another thread, while the test's thread runs frames in Await or Bind until the
 * callback has come. SignIn takes its entries from typed, which therefore has to be set before the
 * page opens. A second device is the same game with Device.PersistentPath pointing to another
 * folder.
 */
using Saltmere.Engine;
using Saltmere.Game.Sdk;
using Saltmere.Game.Sdk.Desktop;
using Saltmere.Practice;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Tests.Sdk;

/// <summary>Players with a name of their own, who sign in through the browser.</summary>
public sealed class PassportTests : IDisposable
{
    private readonly KitGame game = new();

    /// <summary>What the player does on the page: name, password and button.</summary>
    private (string Name, string Password, string Button)[] typed = [];

    /// <summary>
    /// Answers true at once and leaves the page to a task, because the caller's thread has to go on
    /// running frames while the page is filled in. The field initializers run before this, so the
    /// game is already set up when OpenAddress is replaced.
    /// </summary>
    public PassportTests() =>
        Device.OpenAddress = url =>
        {
            _ = Task.Run(() => SignIn(new Uri(url)));
            return true;
        };

    [Fact]
    public void ANamedPlayerComesBackOnAnotherDevice()
    {
        var guest = Await(listener => OrbekLogin.shareInstance().AutoLogin(listener))!.getOrbekId();
        typed = [("Jo", "sailor99", "create")];
        // Await presses OK in the message box that may come up during this switch; left open, it
        // could keep the answer from coming.
        var made = Await(OrbekLogin.shareInstance().SwitchToOrbekPassport, confirms: true)!;
        Assert.Equal(OrbekLoginType.ORBEK_PASSPORT, made.getLoginType());
        Assert.NotEqual(guest, made.getOrbekId());
        var user = OrbekAccountManagementGuideline.shareInstance().getUserProfile();
        Assert.Equal("Jo", user.getBindingProfile(OrbekLoginType.ORBEK_PASSPORT)!.getDisplayName());
        // After the switch the device must remember the named account, so that an automatic login
        // no longer leads to the guest.
        Assert.Equal(
            made.getOrbekId(),
            Await(listener => OrbekLogin.shareInstance().AutoLogin(listener))!.getOrbekId()
        );

        Device.PersistentPath = Path.Combine(game.Folder, "other device");
        // The first entry has a wrong password and must not end the attempt. The second shows that
        // case and surrounding blanks in the name don't matter, as " JO " has to find "Jo".
        typed = [("jo", "wrong999", "signin"), (" JO ", "sailor99", "signin")];
        var found = Await(OrbekLogin.shareInstance().SwitchToOrbekPassport)!;
        Assert.Equal(made.getOrbekId(), found.getOrbekId());

        // Without a search option GetFiles looks only at the top folder, where the servers keep
        // logins.json, and not into "other device" beneath it.
        foreach (var file in Directory.GetFiles(game.Folder, "*.json*"))
        {
            var kept = File.ReadAllText(file);
            Assert.DoesNotContain("sailor99", kept);
            Assert.DoesNotContain(found.getAccesskey(), kept);
        }
        Assert.DoesNotContain(game.Core.Lines, line => line.Contains(found.getAccesskey()));
    }

    [Fact]
    public void WhoGoesAnotherWayIsntLedAwayByTheBrowserLater()
    {
        Action signIn = () => { };
        // Keeps the page for later instead of filling it in, so that the test decides when the
        // player returns to the browser.
        Device.OpenAddress = url =>
        {
            signIn = () => SignIn(new Uri(url));
            return true;
        };
        var answers = 0;
        OrbekLogin.shareInstance().SwitchToOrbekPassport((_, _) => answers++);
        // Remembers the empty action, so that the wait ends when OpenAddress puts another in its
        // place. This relies on the page opening in a later frame and not within the call above.
        var page = signIn;
        game.StepUntil(() => signIn != page);
        var guest = Await(listener => OrbekLogin.shareInstance().AutoLogin(listener))!.getOrbekId();

        typed = [("Jo", "sailor99", "create")];
        // Runs on this thread. The wait for side work and the further frames then give a late
        // answer its chance to arrive, without which the zero below would prove little.
        signIn();
        game.StepUntil(() => SideWork.IsIdle);
        game.Run(0.2);
        Assert.Equal((0, guest), (answers, OrbekSession.currentSession.getOrbekId()));
        Assert.NotEqual("uimessagebox", KitGame.Top);
    }

    [Fact]
    public void ABoundNameLeadsToTheGuestsPortAndToNoOther()
    {
        var guest = Await(listener => OrbekLogin.shareInstance().AutoLogin(listener))!.getOrbekId();
        typed = [("Jo", "sailor99", "create")];
        Assert.Equal((true, guest), Bind());

        Device.PersistentPath = Path.Combine(game.Folder, "other device");
        var other = Await(listener => OrbekLogin.shareInstance().AutoLogin(listener))!.getOrbekId();
        Assert.NotEqual(guest, other);
        typed = [("Jo", "sailor99", "signin")];
        // The name already belongs to the first guest, so the binding fails, and the id handed
        // back is that of the owner and not of the guest who asked.
        Assert.Equal((false, guest), Bind());
        Assert.Equal(guest, Await(OrbekLogin.shareInstance().SwitchToOrbekPassport)!.getOrbekId());
    }

    [Fact]
    public void TheGameHearsOnceThatALoginIsGone()
    {
        Await(listener => OrbekLogin.shareInstance().AutoLogin(listener));
        var told = 0;
        OrbekLogin.shareInstance().setLoginDelegate(_ => told++);
        // The star takes the copies of the file as well. The servers are then started anew on the
        // same folder, since the running ones may still know the login.
        foreach (var file in Directory.GetFiles(game.Folder, "logins.json*"))
            File.Delete(file);
        game.Servers.Dispose();
        game.Servers = new PracticeServers(game.Folder);

        // Both requests fail with 910, but only the first failure may reach the delegate; a single
        // request couldn't show that.
        for (var i = 0; i < 2; i++)
        {
            var isDone = false;
            OrbekAccountManagementGuideline
                .shareInstance()
                .loadUser((exception, _) => isDone = exception.getCode() == "910");
            game.StepUntil(() => isDone);
        }
        game.Run(0.2);
        Assert.Equal(1, told);
        Assert.False(OrbekSession.currentSession.isValid());
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Runs frames until the listener is called and returns its session; the exception is dropped,
    /// so callers see a failure only by the session.
    /// </summary>
    private OrbekSession? Await(Action<OrbekLoginListener.Listener> ask, bool confirms = false)
    {
        OrbekSession? answer = null;
        var hasCome = false;
        ask(
            (_, session) =>
            {
                answer = session;
                hasCome = true;
            }
        );
        game.StepUntil(() =>
        {
            if (confirms && KitGame.Top == "uimessagebox")
            {
                // Cleared before the click, so that one call confirms a single box and a second
                // one isn't pressed away unnoticed.
                confirms = false;
                game.Click(KitGame.Box.btnOk);
            }
            return hasCome;
        });
        return answer;
    }

    /// <summary>
    /// The answer is a nullable tuple because (false, null) would be an answer too; only null means
    /// that none has come yet.
    /// </summary>
    private (bool IsBound, string? Owner) Bind()
    {
        (bool, string?)? answer = null;
        OrbekLogin
            .shareInstance()
            .BindToOrbekPassport((exception, id) => answer = (exception!.isNone(), id));
        game.StepUntil(() => answer != null);
        return answer!.Value;
    }

    private void SignIn(Uri page) => Browser.SignIn(page, typed);
}
