using System.Diagnostics;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Lua;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.Sdk.Desktop;
using Saltmere.Game.Tests.Chance;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>The game from its first scene on, as players have it, but without a window.</summary>
public sealed class WholeGame : IDisposable
{
    /// <summary>Seconds from one picture to the next.</summary>
    private const double Frame = 0.05;

    /// <param name="column">Of the settings.</param>
    /// <param name="isFresh">Whether nobody has seen the opening yet.</param>
    /// <param name="isTaught">Whether the tutorial leads the player.</param>
    /// <param name="bring">Puts files of an earlier game into the folder.</param>
    public WholeGame(
        string column = "release",
        bool isFresh = false,
        bool isTaught = false,
        Action<string>? bring = null
    )
    {
        ProfileSetting.IsGuided = isTaught;
        var shipped = Saltmere.Engine.Resources.FindText;
        // Other tests may have left it with other scripts, or none.
        LuaMgr.Reset();
        Core = new TestCore();
        ServerTime.Clock = Core.Clock;
        ServerDice.Shared = TestCore.NewDice();
        Saltmere.Engine.Resources.FindText = shipped;
        bring?.Invoke(Core.Folder);
        Directory.CreateDirectory(Device.PersistentPath);
        File.WriteAllText(
            Path.Combine(Device.PersistentPath, "GameSettingType.txt"),
            $"GameSettingType={column}"
        );
        DebugFlag.Instance = null!;
        GameSettingMgr.Instance.ForceReloadGameSettingIniAll(false);
        new GameClientConfig().ForceReloadGameSettingIniAll();
        new ProfileSetting().ForceReloadGameSettingIniAll();
        GameClientBase.Instance = null!;
        AssetProfile.Instance = new AssetProfile();
        AssetCache.Destroy();
        SceneBundleListManager.Destroy();
        ConfigManager.Destroy();
        App.ForgetPlayer("test");
        // Its clock begins anew.
        PkgIntervalControl.Instance.OnPlayerLogout();
        UITipUtil.Reset();
        ButtonExtend.Reset();
        KitSession.CurrentSession = null;
        OrbekSDK.appConfig = null;
        if (!isFresh)
            UILoginWindow.SkipOpening();
        Servers = Serve();
        Assert.True(FirstScene.Open(Core.World));
    }

    public TestCore Core { get; }

    public PracticeServers Servers { get; private set; }

    /// <summary>A picture has passed, over a line that isn't good.</summary>
    internal event Action? Stepped;

    /// <summary>What lies between the game and its server, unless the line is good.</summary>
    internal BadLine? Line { get; set; }

    public string Scene => Core.World.Scenes.Active.Name;

    /// <summary>The box that the player has before him.</summary>
    public static UIMessageBoxWindow? Box =>
        UIManager.Instance.GetTopWindowSceneObject()?.Get<UIMessageBoxWindow>();

    public void Run(double seconds)
    {
        var end = Clock.Now + seconds;
        while (Clock.Now < end)
            Step();
        Settle();
    }

    /// <summary>
    /// Plays on until something has come about; what never does fails the test. The time that others work for the game
    /// doesn't count, for they may take long on a busy machine.
    /// </summary>
    public void Await(Func<bool> condition, string what, double seconds = 40)
    {
        var begin = Stopwatch.GetTimestamp();
        while (!condition())
        {
            if (seconds <= 0 || Stopwatch.GetElapsedTime(begin) >= TestCore.Patience)
                Assert.Fail(
                    $"{what}; before the player: {Scene}, {UIManager.Instance.GetTopWndName()}\n{string.Join('\n', Core.Lines.TakeLast(300))}"
                );
            var from = Clock.Now;
            if (!Step())
                seconds -= Clock.Now - from;
        }
        Settle();
    }

    /// <summary>Waits until something is to be seen, and has come to rest.</summary>
    public T AwaitSeen<T>()
        where T : Component
    {
        T? found = null;
        Await(
            () => (found = Core.World.FindFirst<T>()) is { Object.IsActiveInTree: true },
            typeof(T).Name
        );
        Run(0.6);
        return found!;
    }

    private bool IsAtHome => Scene == "MainScene" && UIManager.Instance.GetTopWndName() == "uimain";

    public void PressBack()
    {
        Core.World.Input.Press(Key.Back);
        Run(0.1);
        Core.World.Input.Release(Key.Back);
    }

    public void AwaitPort() => Await(() => IsAtHome, "the home port");

    /// <summary>The same for a player who agrees to all that he is told on the way.</summary>
    public List<string> AwaitPortAndAgree()
    {
        var told = new List<string>();
        while (true)
        {
            Await(() => Box != null || IsAtHome, "the port or a word about it");
            if (Box == null)
                return told;
            told.Add(Answer(box => box.btnOk));
            Run(0.5);
        }
    }

    /// <summary>Waits until a guest may say his name; only the column "direct" asks him.</summary>
    public UILoginWindow AwaitLogin()
    {
        UILoginWindow? found = null;
        Await(
            () =>
                (found = Core.World.FindFirst<UILoginWindow>())
                    ?.m_BtnLoginGuest!
                    .Object
                    .IsActiveInTree == true,
            "the guest's button"
        );
        return found!;
    }

    public void LogIn(string guest)
    {
        var login = AwaitLogin();
        Run(0.5);
        login.m_BtnLoginGuest!.Click();
        Run(0.5);
        var window = UIManager.Instance.GetTopWindowSceneObject()!.Get<UIGuestWindow>()!;
        window.inputFieldGuestName!.Text = guest;
        window.btnLogin!.Click();
    }

    /// <summary>Waits for a box and answers it.</summary>
    public string Answer(Func<UIMessageBoxWindow, Button?> choose)
    {
        Await(() => Box != null, "a box");
        Run(0.5);
        var text = Box!.MessageContent;
        choose(Box)!.Click();
        return text;
    }

    /// <summary>Changes what the server knows of the only player, between two of his requests.</summary>
    public Player ChangePlayer(Action<Player> change)
    {
        var player = Assert.Single(Servers.Game.Players.All);
        lock (Servers.Game.Turn)
            player.Change(() =>
            {
                change(player);
                return Reply.Ok();
            });
        return player;
    }

    /// <summary>Something happens that tasks, achievements and activities count.</summary>
    public void Happen(int kind, int times)
    {
        var player = Assert.Single(Servers.Game.Players.All);
        var connection = Servers.Game.Find(player.Id)!;
        var request = new Request(player, "", new JsonData(), connection, Servers.Game);
        lock (Servers.Game.Turn)
        {
            Routes.Change(
                request,
                change =>
                {
                    Achievements.Count(change, kind, times: times);
                    return Reply.Ok();
                }
            );
            request.Changes.Send(connection);
        }
    }

    public void StopServers() => Servers.Dispose();

    public void StartServers() => Servers = Serve();

    public void Dispose()
    {
        // Other tests don't expect a player who looks at somebody else's dock.
        App.ForgetPlayer("test");
        Line?.Dispose();
        foreach (var bundle in Bundle.AllOpen.ToArray())
            bundle.Close(true);
        AssetCache.Destroy();
        ContentFolder.Shipped = new ContentFolder(ContentFolder.Shipped.Path);
        TestCore.AwaitSideWork();
        GameClient.Instance.session?.Close();
        GameClient.Instance.session = null;
        Core.World.Dispose();
        Servers.Dispose();
        // The server goes on without what is due and fails, and the player wouldn't notice at once.
        var faults = Core.Lines.Where(line => line.Contains(Dues.Fault)).ToList();
        Core.Dispose();
        QUILLON_MACRO.QUILLON_ANDROID = false;
        ProfileSetting.IsGuided = null;
        new GameClientConfig().ForceReloadGameSettingIniAll();
        new ProfileSetting().ForceReloadGameSettingIniAll();
        GameClientBase.Instance = null!;
        ServerTime.Clock = TestCore.StandingClock;
        Assert.Empty(faults);
    }

    private PracticeServers Serve() => new(Path.Combine(Core.Folder, "practice"));

    /// <summary>Whether the game server still has something for the game.</summary>
    private bool IsServerBusy =>
        Line == null
        && GameClient.Instance.session?.Link is { Connected: true } link
        && !link.IsKicked()
        && !Servers.Game.Turn.IsHeldByCurrentThread
        && !Servers.Game.HasAnswered(link.Last);

    /// <summary>Lets the game server's answers arrive, so that a slow machine shows the same as a fast one.</summary>
    private void Settle()
    {
        var begin = Stopwatch.GetTimestamp();
        while (IsServerBusy && Stopwatch.GetElapsedTime(begin).TotalSeconds < 10)
            Step();
    }

    /// <summary>
    /// Time passes as fast as the machine can play, but no faster than the clock while the game waits for others; answers
    /// whether it does.
    /// </summary>
    private bool Step()
    {
        if (Line != null)
        {
            Line.Step();
            Core.Step(Frame);
            Stepped?.Invoke();
            return false;
        }
        var isAwaiting = !SideWork.IsIdle || IsServerBusy;
        if (isAwaiting)
            Thread.Sleep(1);
        Core.Step(isAwaiting ? 0.001 : Frame);
        return isAwaiting;
    }
}
