using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Tests.Util;

public sealed class ShowFpsTests
{
    [Fact]
    public void Frames_are_always_counted_and_shown_while_the_setting_is_on()
    {
        using var core = new TestCore();
        new AppConfig().ForceReloadGameSettingIniAll();
        var meter = new SceneObject("Meter").Add<ShowFps>();
        for (var i = 0; i < 52; i++)
            core.Step(0.02);
        Assert.Equal(50, ShowFps.GetFPS());
        Assert.Equal("FPS:50.00", meter.Object.GetInChildren<Label>()!.Text);

        AppConfig.Instance.bEnableShowFPS = false;
        for (var i = 0; i < 20; i++)
            core.Step(0.1);
        Assert.InRange(ShowFps.GetFPS(), 9, 10);
        Assert.False(meter.Object.GetInChildren<Label>()!.Enabled);
        new AppConfig().ForceReloadGameSettingIniAll();
    }
}
