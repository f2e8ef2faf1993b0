/*
 * Checks single duties of ScriptLogicBase by calling it directly, without playing the game: the
 * console's button, the resolution, the log of login steps and the turned screen. Each test gets
 * its own Installation and, where needed, puts its own functions into the static hooks of Screen
 * and Device. Those hooks outlive a test, so Dispose sets them again.
 */
using System.Numerics;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Tests;

public sealed class ScriptLogicBaseTests : IDisposable
{
    /// <summary>
    /// Fields are set from top to bottom, so this path is read before the Installation exists; the
    /// console test copies from it into the installation's own folder.
    /// </summary>
    private readonly string builtContent = Device.StreamingPath;
    private readonly Installation installation = new();
    private readonly Action<int, int, bool> formerResize = Screen.Resize;

    public void Dispose()
    {
        Screen.Resize = formerResize;
        Device.FindProperty = _ => null;
        installation.Dispose();
    }

    /// <summary>
    /// A listed device gets the button if its entry is long enough: eight characters do, seven
    /// don't. For "another1" the device calls itself "mine-123", so the list doesn't help and only
    /// the setting can show the button.
    /// </summary>
    [Theory]
    [InlineData("12345678", false, true)]
    [InlineData("1234567", false, false)]
    [InlineData("another1", false, false)]
    [InlineData("another1", true, true)]
    public void The_consoles_button_shows_where_it_may(string listed, bool isOn, bool isShown)
    {
        var bundle = Directory.CreateDirectory(Path.Combine(installation.Shipped, "data"));
        File.Copy(
            Path.Combine(builtContent, "data", "resources"),
            Path.Combine(bundle.FullName, "resources")
        );
        Device.FindProperty = _ => listed == "another1" ? "mine-123" : listed;
        GameSettingCommon.Instance.bEnableConsoleWindow = isOn;
        installation.Ship(
            "gamedata_encrypt/setting/console_window_white_list.ini",
            $"x\n{listed}\n"
        );
        installation.Start();
        var app = new SceneObject("GameRoot").Add<Camera>();
        ScriptLogicBase.Instance.OnAppStart(app, null!);
        var canvas = app.Object.Find("UIConsoleCanvas(Clone)")!;
        Assert.Equal(isShown, canvas.Find("BtnConsole")!.IsActive);
        Assert.Equal(new Vector3(0, 0, -100), canvas.Position);
    }

    /// <summary>
    /// The screen has 1080 lines. As many or more change nothing, and 639 are too few. For 720 the
    /// width keeps the screen's shape: 720 * 1920 / 1080 = 1280.
    /// </summary>
    [Theory]
    [InlineData(1200, null)]
    [InlineData(639, null)]
    [InlineData(1080, null)]
    [InlineData(720, "1280x720 True")]
    public void The_picture_takes_fewer_lines_than_the_screen(int lines, string? asked)
    {
        string? given = null;
        // Only notes what was asked for; null means that no resize was asked for at all.
        Screen.Resize = (width, height, isFull) => given = $"{width}x{height} {isFull}";
        World.Current.Drawing.Resize(new Vector2(1920, 1080));
        ScriptLogicBase.Instance.SetResolution(lines);
        Assert.Equal(asked, given);
    }

    [Fact]
    public void Login_steps_are_logged_with_name_and_number()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_InitOrbekSDK);
        Assert.EndsWith("  LS_InitOrbekSDK/35..", installation.App.Core.Lines[^1]);
    }

    [Fact]
    public void A_turned_screen_is_told_once_and_only_with_a_notch()
    {
        var turns = new List<bool>();
        var facade = new SceneObject("App").Add<AppFacade>();
        facade.OnScreenFlip += turns.Add;
        ScriptLogicBase.Instance.ProcessLoop(0);
        facade.SetNotch(true);
        Screen.Orientation = ScreenOrientation.LandscapeRight;
        ScriptLogicBase.Instance.ProcessLoop(0);
        ScriptLogicBase.Instance.ProcessLoop(0);
        Screen.Orientation = ScreenOrientation.LandscapeLeft;
        Assert.Equal([true, false], turns);
    }
}
