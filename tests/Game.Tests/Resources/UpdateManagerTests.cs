using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Resources;

public sealed class UpdateManagerTests : IDisposable
{
    private readonly Installation game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void The_update_ends_once_whether_it_ran_or_not(bool isOn, bool isOneByOne)
    {
        GameSettingCommon.Instance.bEnableUpdateOnStart = isOn;
        new GameSettingAssetProfile().ForceReloadGameSettingIniAll();
        GameSettingAssetProfile.Instance.bLoadAssetOneByOne = isOneByOne;
        try
        {
            game.Offer("data/new", "new");
            var ends = 0;
            var manager = new SceneObject("Facade").Add<UpdateManager>();
            manager.Finished += _ => ends++;
            manager.CheckAllRes();
            game.App.StepUntil(() => ends > 0);
            game.App.Step();
            game.App.Step();
            Assert.Equal(1, ends);
            Assert.Equal(isOn && isOneByOne, File.Exists(Path.Combine(game.Local, "data/new")));
            Assert.Equal(["OnUpdateFinished False"], game.App.Calls);
        }
        finally
        {
            new GameSettingAssetProfile().ForceReloadGameSettingIniAll();
        }
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_setting_can_ask_for_a_restart(int updated, bool isAsked)
    {
        GameSettingEx.Instance.bExitGameOnDownloadFinish = true;
        new SceneObject("Facade").Add<UpdateManager>().ResDownloadFinish(updated);
        Assert.Equal([$"OnUpdateFinished {isAsked}"], game.App.Calls);
    }

    [Fact]
    public void Text_is_typed_out_with_whole_colour_tags()
    {
        const string Text = "a<color=#FF00aa>bc</color>d";
        var writer = new SceneObject("Text", new SceneObject("Canvas").Add<Canvas>().Object);
        var label = writer.Add<Label>();
        var typing = writer.Add<TypeWriterText>();
        typing.CharsPerSecond = 20;
        var ends = 0;
        typing.SetFinishAction(() => ends++);
        typing.SetData(Text);
        typing.Play();
        var seen = new List<string>();
        game.App.StepUntil(() =>
        {
            if (seen.LastOrDefault() != label.Text)
                seen.Add(label.Text);
            return ends > 0;
        });
        Assert.Equal(Text, seen[^1]);
        Assert.All(
            seen,
            shown =>
                Assert.Equal(shown.Split("<color=#FF00aa>").Length, shown.Split("</color>").Length)
        );
    }
}
