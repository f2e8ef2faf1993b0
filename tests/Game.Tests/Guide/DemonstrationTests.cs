using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Guide;

/// <summary>The demonstrations of weapons in a fight.</summary>
public sealed class DemonstrationTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "Two")]
    [InlineData(2, "Two")]
    [InlineData(3, "")]
    [InlineData(4, "One")]
    [InlineData(5, "")]
    public void A_weapon_draws_one_of_its_clips(int weapon, string clip)
    {
        ConfigManager
            .GetInstance()
            .Animation()
            .Fill(
                "Id;AnimationList",
                """1;[{"animation":"One","probability":100}]""",
                """2;[{"animation":"Never","probability":-1},{"animation":"Two","probability":100}]""",
                """3;[{"animation":"Never","probability":-1}]"""
            );
        Assert.Equal(clip, DemonstrationManager.GetAmimationName(weapon));
    }

    [Fact]
    public void The_fight_is_back_after_a_demonstration()
    {
        Assert.Null(DemonstrationManager.Instance);
        var sea = new SceneObject("Sea");
        sea.SetActive(false);
        var shown = new SceneObject("Shown");
        var manager = new SceneObject("FightManager").Add<DemonstrationManager>();
        (manager.SeaObject, manager.DemonstrationObject, manager.IsPlaying) = (sea, shown, true);

        DemonstrationManager.Instance!.AnimatorEnd();
        game.Run(0.1);
        Assert.True(sea.IsActive);
        Assert.True(shown.IsGone());
        Assert.False(manager.IsPlaying);
    }
}
