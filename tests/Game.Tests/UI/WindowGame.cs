using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Files;
using Saltmere.Core.Net;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk.Desktop;
using Saltmere.Game.UI;
using Saltmere.Practice;

namespace Saltmere.Game.Tests.UI;

/// <summary>The game in a scene with nothing but its canvases, with the content as it was built.</summary>
public sealed class WindowGame : IDisposable
{
    private readonly DateTimeOffset begin;

    public WindowGame(string scene = "MainScene")
        : this(null, scene) { }

    /// <param name="open">Opens something else than an empty scene.</param>
    public WindowGame(Action<World> open)
        : this(open, "") { }

    private WindowGame(Action<World>? open, string scene)
    {
        begin = Core.Clock.GetUtcNow();
        ServerTime.Clock = Core.Clock;
        ServerDice.Shared = TestCore.NewDice();
        GameClientBase.Instance = null!;
        AssetProfile.Instance = new AssetProfile();
        AssetCache.Destroy();
        SceneBundleListManager.Destroy();
        Forget();
        Core.World.Drawing.Resize(new Vector2(1136, 640));
        if (open == null)
            Enter(scene);
        else
        {
            open(World);
            Core.Step();
        }
        Localization.Instance.ReloadLocalization();
        var errors = Core.Errors.ToArray();
        // A world that nobody ends would spoil the tests that follow.
        if (errors.Length > 0)
            Dispose();
        Assert.True(errors.Length == 0, string.Join('\n', errors));
        Core.Lines.Clear();
    }

    public TestCore Core { get; } = new();

    public World World => Core.World;

    public static UIManager Windows => UIManager.Instance;

    /// <summary>Reads the shipped tables, since other tests leave rows of their own in them.</summary>
    public static void LoadTables()
    {
        ConstLoader.ConstInit();
        ConfigManagerBase.Instance.LoadAllConfigJson();
    }

    /// <summary>Has the shipped texts and tables in a language; whoever chooses one goes back to English.</summary>
    public static void Speak(SystemLanguage language)
    {
        Localization.Instance.SetLanguage((int)language);
        Localization.Instance.ReloadLocalization();
        LoadTables();
    }

    /// <summary>Goes to a scene with a canvas of its own.</summary>
    public void Enter(string scene)
    {
        World.Scenes.Register(scene, Build);
        World.Scenes.Load(scene);
        Core.Step();
    }

    /// <summary>Leaves nothing of what was opened and done since the begin.</summary>
    public void Clear()
    {
        Forget();
        Preferences.Clear();
        Core.Clock.AdjustTime(begin);
        Enter(World.Scenes.Active.Name);
    }

    /// <summary>Runs the game for a time, in frames of a sixtieth of a second.</summary>
    public void Run(double seconds)
    {
        for (var frames = Math.Ceiling(seconds * 60 - 0.001); frames > 0; frames--)
            Core.Step();
    }

    /// <summary>Runs a frame. Who works for the game beside it has done so by its end, however busy the machine is.</summary>
    public void RunEvenly(double frame)
    {
        Core.Step(frame);
        TestCore.AwaitSideWork();
    }

    /// <summary>Clicks a button, late enough after the last click to count.</summary>
    public void Click(Button? button)
    {
        Run(0.35);
        button!.Click();
    }

    /// <summary>Puts an object with a component on the canvas.</summary>
    public T Add<T>(string name = "Part")
        where T : Component, new() =>
        new SceneObject(name, Windows.GetCurrentCanvas()!.Object).Add<T>();

    /// <summary>Makes an instance of a template's text on the canvas.</summary>
    public SceneObject Make(string xml) =>
        Template.Load("test", new Text(xml))!.Create(Windows.GetCurrentCanvas()!.Object);

    public void Dispose()
    {
        foreach (var bundle in Bundle.AllOpen.ToArray())
            bundle.Close(true);
        AssetCache.Destroy();
        ContentFolder.Shipped = new ContentFolder(ContentFolder.Shipped.Path);
        Core.Dispose();
        ServerTime.Clock = TestCore.StandingClock;
        FightRoad.Judge = null;
        Clock.Scale = 1;
        QUILLON_MACRO.QUILLON_ANDROID = false;
    }

    /// <summary>A template whose pictures come from the built content.</summary>
    private sealed class Text(string xml) : ITemplateSource
    {
        public (string Text, string File)? FindTemplate(string name) => (xml, name);

        public IReadOnlyDictionary<string, string>? FindStyle(string name) => null;

        public Asset? FindAsset(Type kind, string path) =>
            ContentFolder.Shipped.FindAsset(kind, path);

        public string FindText(string idName) => Template.FindText(idName);
    }

    private static void Forget()
    {
        Dice.Shared = TestCore.NewDice();
        App.ForgetPlayer("test");
        var accounts = KitAccounts.SharedInstance();
        (KitSession.CurrentSession, accounts.UserProfile, accounts.CompatProxy) = (
            null,
            null,
            null
        );
        GameClient.Instance.heroInfo.OnPlayerLogout();
        UITipUtil.Reset();
        ButtonExtend.Reset();
        BuildPositionUtil.ResetMapSize();
    }

    private void Build()
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        new SceneObject("Canvas").Add<Canvas>();
        var permanent = new SceneObject("Canvas_new").Add<Canvas>();
        new SceneObject("CanvasParent", permanent.Object).Add<Canvas>().Rect.Fill();
        if (World.FindFirst<App>() == null)
            new SceneObject("App").Add<App>().StartsGame = false;
    }
}
