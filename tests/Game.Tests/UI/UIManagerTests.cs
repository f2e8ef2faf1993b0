/*
 * Checks how windows are opened, covered, closed and found again, and what the back key does to
 * them. There are several places for a window: the stack, the windows shown beside it by name, the
 * permanent layer, and the pages, notices and bubbles that lie over them. The tests push through
 * the managers, send keys or clicks through the world's input, and then read which window is on
 * top. Names are compared in lower case, since that is how the manager gives them back.
 */
using System.Numerics;
using Saltmere.Core.Events;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;
using static Saltmere.Game.Tests.UI.WindowGame;

namespace Saltmere.Game.Tests.UI;

public sealed class UIManagerTests : IDisposable
{
    /// <summary>
    /// Not readonly, as the test of the back key swaps it for a game in another scene.
    /// </summary>
    private WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true, 1200)]
    [InlineData(false, 0)]
    public void A_window_comes_back_when_the_one_above_it_goes(bool hides, float below)
    {
        var ear = game.Add<Ear>();
        EventEmitter.Instance.AddEventListener(UIEventType.UIPUSH_EVENT, ear, nameof(Ear.OnPush));
        EventEmitter.Instance.AddEventListener(UIEventType.UIPOP_EVENT, ear, nameof(Ear.OnPop));
        var lower = Push("UISetting", AssetFamilyName.UIOPTION);
        Push("UIHelpWindow", AssetFamilyName.UIPLAYERSYSTEM, hides);

        // A covered window is not switched off but moved 1200 up, out of sight, and has to come
        // back to zero.
        Assert.Equal(new Vector2(0, below), lower.Object.Rect!.AnchoredPosition);
        Assert.Equal(hides, lower.HideState);
        Assert.True(Windows.IsCurrentUI("uihelpwindow"));
        Assert.Null(Windows.CheckUIIsActive("uimessagebox"));
        Windows.PopWindow();

        Assert.Equal(Vector2.Zero, lower.Object.Rect.AnchoredPosition);
        // The pop event names the window that is on top again, not the one that went.
        Assert.Equal(["+uisetting", "+uihelpwindow", "-uisetting"], ear.Heard);
        Assert.True(Windows.IsCurrentUI("uisetting"));
        Assert.Empty(game.Core.Errors);
    }

    [Fact]
    public void A_window_that_cannot_be_loaded_changes_nothing()
    {
        var window = Push("UISetting", AssetFamilyName.UIOPTION);
        // The load has to fail before the window below is moved away, or the player would be left
        // with an empty screen.
        Assert.Null(Windows.PushWindow(AssetFamilyName.UICOMMON, "UINoSuchWindow"));
        Assert.Null(
            Windows.PushWindowByName(AssetFamilyName.UICOMMON, "UINoSuchWindow", true, null)
        );
        Assert.Equal(1, Windows.CurrentWindowCount());
        Assert.Equal(Vector2.Zero, window.Object.Rect!.AnchoredPosition);
        Assert.False(window.HideState);
        Assert.True(Windows.IsCurrentUI("uisetting"));
    }

    [Fact]
    public void A_window_knows_the_bundle_that_it_came_from_however_it_was_opened()
    {
        var window = Push("UIHelpWindow", AssetFamilyName.UIPLAYERSYSTEM);
        Assert.Equal("uiplayersystem/uihelpwindow", window.GetBundleName());
        window = Windows.PushWindowByName("uiplayersystem", "UIHelpWindow", true, null)!;
        Assert.Equal("uiplayersystem/uihelpwindow", window.GetBundleName());
        // Opened by name, a window has no family set, so the bundle's name can't be built from
        // that field alone.
        Assert.Equal("", window.asset_family);
    }

    [Theory]
    [InlineData(SceneWindow.OnStack, "uisetting", "uimessagebox")]
    [InlineData(SceneWindow.InScene, "", "")]
    [InlineData(SceneWindow.None, "", "uimessagebox")]
    public void Only_a_scene_s_own_window_stays(SceneWindow own, string left, string afterBack)
    {
        game.Add<AnyScene>().Own = own;
        Push("UISetting", AssetFamilyName.UIOPTION);
        // A pop by code and the back key differ. With None the pop takes the last window away, yet
        // the back key leaves it and asks whether to quit. With InScene both close it, and with
        // OnStack neither does.
        Windows.PopWindow();
        Assert.Equal(left, Windows.GetTopWndName());
        // Brings a window back, so that the key is pressed with one window open in all three
        // cases.
        if (left == "")
            Push("UISetting", AssetFamilyName.UIOPTION);
        PressBack();
        Assert.Equal(afterBack, Windows.GetTopWndName());
    }

    [Fact]
    public void A_window_beside_the_stack_is_shown_once()
    {
        var shown = Windows.ShowWindow(AssetFamilyName.UIWAITINGLOADING, "UIWaitingWindow");
        // The second call differs only in the case of the name and must find the first window
        // instead of making another.
        Assert.Same(shown, Windows.ShowWindow(AssetFamilyName.UIWAITINGLOADING, "uiwaitingwindow"));
        Assert.Equal(0, Windows.CurrentWindowCount());
        Windows.HideWindow("uiwaitingwindow");
        Assert.True(shown!.IsDestroyed);
        Assert.False(Windows.CheckWindowDic("uiwaitingwindow"));
    }

    [Fact]
    public void The_back_key_closes_windows_and_asks_once_before_it_quits()
    {
        // The old game goes first, because its Dispose closes bundles and resets clocks that are
        // shared, and would pull them from under a new one.
        game.Dispose();
        game = new WindowGame("FightScene");
        var fight = game.Add<FightReplayManager>();
        Push("UISetting", AssetFamilyName.UIOPTION);
        Push("UIHelpWindow", AssetFamilyName.UIPLAYERSYSTEM);
        PressBack();
        Assert.Equal("uisetting", Windows.GetTopWndName());
        Assert.False(fight.IsStop);

        PressBack();
        Assert.Equal("uimessagebox", Windows.GetTopWndName());
        // The fight stands still while the question is open, and goes on when the back key answers
        // it with no.
        Assert.True(fight.IsStop);
        PressBack();
        Assert.Equal("uisetting", Windows.GetTopWndName());
        Assert.False(fight.IsStop);

        PressBack();
        game.Click(Windows.GetTopWindowSceneObject()!.Get<UIMessageBoxWindow>()!.btnOk);
        Assert.True(game.World.IsQuitting);
    }

    [Fact]
    public void The_button_in_a_windows_corner_can_close_it()
    {
        // Lies below only to be found on top once the other has closed.
        Push("UIHelpWindow", AssetFamilyName.UIPLAYERSYSTEM);
        var window = Push("UILarge", "uigallery");
        game.Click(window.Object.Find("Box/BtnClose")!.Get<Button>());
        Assert.Equal("uihelpwindow", Windows.GetTopWndName());
    }

    [Fact]
    public void Permanent_windows_outlive_their_scene()
    {
        var layer = PermanentUIManager.Instance;
        var first = layer.PushWindow(AssetFamilyName.UIPLAYERSYSTEM, "UIHelpWindow")!;
        var second = layer.PushWindow(AssetFamilyName.UIPLAYERSYSTEM, "UIHelpWindow")!;
        Assert.Equal("CanvasParent", first.Object.Parent!.Name);
        layer.PopWindow(first);
        // Both windows come from one template. Popping the first twice must not take the second in
        // its place.
        layer.PopWindow(first);
        game.Run(0.1);
        Assert.True(first.Object.IsDestroyed);
        Assert.False(second.Object.IsDestroyed);
        Assert.Equal(0, Windows.CurrentWindowCount());
    }

    [Fact]
    public void News_run_across_the_screen_and_join_those_that_run()
    {
        var line = Windows.RunLight!.Get<UIMainRunLightControl>()!;
        Assert.False(line.Object.IsActive);
        // A code other than 0 and a text that is no JSON are both passed over, without an
        // exception and without showing the line.
        Windows.ShowNotice("""{"code":1,"data":{"title":"No","content":"news"}}""");
        Windows.ShowNotice("no JSON");
        Assert.False(line.Object.IsActive);
        Windows.ShowNotice("""{"code":0,"data":{"title":"Port","content":"Fog"}}""");
        Windows.ShowNotice("""{"code":0,"data":{"title":"Sea","content":"Calm"}}""");
        // The text is joined at once, as "title:content" with two spaces between the news, though
        // the line is only looked for later.
        Assert.Equal("Port:Fog  Sea:Calm", line.NoticeText!.Text);
        game.Run(2);
        Assert.True(line.Object.IsActive);
        game.Run(20);
        Assert.False(line.Object.IsActive);
    }

    [Fact]
    public void The_back_key_closes_pages_and_notices_before_the_windows_below_them()
    {
        var window = Push("UIHelpWindow", AssetFamilyName.UIPLAYERSYSTEM);
        Push("UISetting", AssetFamilyName.UIOPTION);
        UIWebViewManager.Instance.OpenUrl("http://127.0.0.1:1/page");
        // One press closes one thing, from the top down: the page, then the notice, and only then
        // the windows of the stack.
        PressBack();
        Assert.Null(game.World.FindFirst<UIWebViewWindow>());
        PermanentUIManager.Instance.PushWindow(AssetFamilyName.UIPLAYERSYSTEM, "NoticeWindown");
        UIWebViewManager.Instance.OpenDontDestroyUrl("http://127.0.0.1:1/page");
        PressBack();
        Assert.Null(game.World.FindFirst<UIWebViewWindow>());
        Assert.NotNull(game.World.FindFirst<UINoticeWindown>());
        PressBack();
        Assert.Null(game.World.FindFirst<UINoticeWindown>());
        Assert.Equal("uisetting", Windows.GetTopWndName());
        PressBack();
        Assert.Same(window.Object, Windows.GetTopWindowSceneObject());
    }

    [Fact]
    public void The_back_key_answers_a_question_of_money_with_no_and_closes_a_bubble()
    {
        WindowGame.LoadTables();
        var paid = 0;
        Push("UISetting", AssetFamilyName.UIOPTION);
        var top = Push("UIHelp", AssetFamilyName.UIOPTION).Object;
        game.Run(0.5);
        // The callback counts payments. Closing the question with the back key must not call it,
        // so the count stays 0.
        ResourceConversionManager.Instance.ShowResourceConversion(5, _ => paid++, null, true);
        game.Run(0.5);
        PressBack();
        Assert.Null(game.World.FindFirst<UIOneKeyHarvestWindow>());
        UIResInfoCell.Explain(top, "Speed", "How fast she is.");
        game.Run(0.1);
        PressBack();
        Assert.Null(game.World.FindFirst<UIResInfoCell>());
        // The window under the bubble must still be on top: the key closed the bubble and went no
        // further.
        Assert.Equal((0, top), (paid, Windows.GetTopWindowSceneObject()));
    }

    [Fact]
    public void The_tap_that_closes_a_bubble_reaches_what_lies_under_it()
    {
        var taps = 0;
        var button = game.Make("""<button name="Under" size="200,100" />""");
        button.Get<Button>()!.Clicked.Add(() => taps++);
        game.Run(0.1);
        UIResInfoCell.Explain(button, "Speed", "How fast she is.");
        game.Run(0.1);
        var place = button.Rect!.LocalToScreen(Vector2.Zero);
        // Press and release fall into different frames at the same place, as with a finger. One
        // tap has to close the bubble and click the button exactly once.
        game.World.Input.Press(0, place);
        game.Run(0.1);
        game.World.Input.Release(0, place);
        game.Run(0.1);
        Assert.Equal(1, taps);
        Assert.Null(game.World.FindFirst<UIResInfoCell>());
    }

    /// <summary>
    /// Fails on a window that can't be loaded, so tests of such windows call the manager
    /// themselves. The name comes first here, but the family in PushWindow.
    /// </summary>
    private static UIWindow Push(string name, string family, bool hides = true) =>
        Windows.PushWindow(family, name, hides)!.Get<UIWindow>()!;

    /// <summary>
    /// Key down and key up get a frame of their own, so that two calls in a row count as two
    /// presses.
    /// </summary>
    private void PressBack()
    {
        game.World.Input.Press(Key.Back);
        game.Core.Step();
        game.World.Input.Release(Key.Back);
        game.Core.Step();
    }

    /// <summary>
    /// Keeps pushes and pops in one list, marked by their sign, so that a test can check their
    /// order too.
    /// </summary>
    private sealed class Ear : Component
    {
        public List<string> Heard { get; } = [];

        public void OnPush(string window) => Heard.Add("+" + window);

        public void OnPop(string window) => Heard.Add("-" + window);
    }
}

public sealed class AnyScene : SceneBase
{
    /// <summary>
    /// A field, since Add creates the component without arguments and the test can only set the
    /// answer afterwards.
    /// </summary>
    public SceneWindow Own;

    public override SceneWindow OwnWindow => Own;
}
