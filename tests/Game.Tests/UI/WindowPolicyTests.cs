/*
 * Checks the choices that a window makes for its surroundings: hiding the main camera, blocking
 * touches and outliving its exit. The constructor registers this assembly's component types before
 * it starts the templates that name them, then puts a camera and a canvas into the scene. Each
 * test pushes templates through Push onto the window stack of UIManager and looks at what changed.
 */
using Saltmere.Engine;
using Saltmere.Game.Tests.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

/// <summary>Windows that decide for themselves what happens around them.</summary>
public sealed class WindowPolicyTests : IDisposable
{
    private readonly BundledGame game = new();

    public WindowPolicyTests()
    {
        ComponentTypes.Add(typeof(CoveringWindow).Assembly);
        game.AddTemplate("uitest/covering", "Covering", "<panel><CoveringWindow /></panel>")
            .AddTemplate("uitest/plain", "Plain", "<panel />")
            .AddTemplate("uitest/lasting", "Lasting", "<panel><LastingWindow /></panel>")
            .AddTemplate("uimain/runlight", "RunLight", "<panel><panel /></panel>")
            .Start();
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        new SceneObject("Canvas").Add<Canvas>();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_scene_is_not_drawn_behind_a_window_that_covers_it()
    {
        var windows = UIManager.Instance;
        Push("Plain");
        Push("Covering");
        Assert.False(windows.MainCamera!.Enabled);
        // The camera stays off while the covering window lies anywhere in the stack, so a plain
        // window above it changes nothing; only the second pop, which takes the covering one away,
        // turns it on.
        Push("Plain");
        windows.PopWindow();
        Assert.False(windows.MainCamera.Enabled);
        windows.PopWindow();
        Assert.True(windows.MainCamera.Enabled);
    }

    [Fact]
    public void A_plain_window_keeps_touches_from_what_lies_behind_it()
    {
        Assert.NotNull(Push("Plain").Get<UIImageCollide>());
        Assert.Null(Push("Covering").Get<UIImageCollide>());
    }

    [Fact]
    public void A_window_can_outlive_its_exit()
    {
        var window = Push("Lasting");
        UIManager.Instance.PopAllWindow();
        // One step of the app lets a destruction that was put off to the frame's end show itself.
        game.Game.App.Step();
        Assert.False(window.IsDestroyed);
    }

    private static SceneObject Push(string name) => UIManager.Instance.PushWindow("uitest", name)!;
}

public sealed class CoveringWindow : UIWindow
{
    public override bool IsCollide() => false;

    public override bool IsHideMainCamera() => true;
}

public sealed class LastingWindow : UIWindow
{
    public LastingWindow() => m_bDontDestroySelf = true;
}
