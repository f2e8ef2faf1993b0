using Saltmere.Core.Data;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Guide;

/// <summary>Steps find their buttons in windows of which only the classes' names are known.</summary>
public sealed class GuideTargetTests : IDisposable
{
    private readonly WindowGame game = new();
    private int taps;

    public GuideTargetTests() => ProfileSetting.Instance.EnableGuide(true);

    public void Dispose() => game.Dispose();

    private sealed class UIAchievementCell : Component;

    private sealed class UIFactoryArmsCell : Component;

    private sealed class UIFactoryShipIdleBuildingControl : Component
    {
        public int Chosen { get; private set; }

        public void OnTypeChanged(int type) => Chosen = type;
    }

    [Theory]
    [InlineData("UIAchievementCell", 1, "Layout/HLayout/RightLayout/BtnGo", 2)]
    [InlineData("UIFactoryArmsCell", 2, "Show/IdleBuilding/BtnBuilding", 1)]
    public void A_tap_on_the_lit_entry_of_a_list_presses_its_button(
        string kind,
        int value,
        string path,
        int entry
    )
    {
        var list = WindowGame.Windows.GetCurrentCanvas()!.Object;
        list = new SceneObject("List", list);
        for (var i = 0; i < 3; i++)
        {
            var cell = new SceneObject($"{i}", list);
            if (kind == nameof(UIAchievementCell))
                cell.Add<UIAchievementCell>();
            else
                cell.Add<UIFactoryArmsCell>();
            var here = i;
            var at = path.Split('/').Aggregate(cell, (on, name) => new(name, on));
            MakeButton(at).Clicked.Add(() => taps += here == entry ? 1 : 100);
        }
        Show($"100002;0;1;1;10001;0;MainScene;{kind};{value};;0");
        Tap();
        Assert.Equal(1, taps);
    }

    [Theory]
    [InlineData(3, 4, 2)]
    [InlineData(2, 0, 1)] // without a third slot nothing is chosen, and the step stays
    public void A_step_about_the_factory_chooses_a_class_of_ships(int slots, int chosen, int step)
    {
        var canvas = WindowGame.Windows.GetCurrentCanvas()!.Object;
        var all = new List<UIFactoryShipIdleBuildingControl>();
        for (var i = 0; i < slots; i++)
            all.Add(new SceneObject($"{i}", canvas).Add<UIFactoryShipIdleBuildingControl>());
        MakeButton(new SceneObject("Type", canvas)).Clicked.Add(() => taps++);
        Show("100002;0;1;1;10001;0;MainScene;;4;Canvas/Type;8");
        Tap();
        Assert.Equal(
            (chosen, step, 0),
            (all[^1].Chosen, GuideDataManager.Instance.CurrentStep, taps)
        );
        Assert.False(GuideDataManager.Instance.Screen.IsClosed);
    }

    private static Button MakeButton(SceneObject at)
    {
        at.Add<HitArea>();
        return at.Add<Button>();
    }

    /// <summary>Shows a step, which another one follows.</summary>
    private void Show(string row)
    {
        ConfigManager
            .GetInstance()
            .Guide()
            .Fill(
                "Id;Seq;Order;Type;Model_type;Finish;SceneName;ComponentName;ObjValue;FatherPath;IsUI;ShowNextGuideIm",
                row + ";1",
                "100002;1;2;1;10001;1;MainScene;;0;;7;1"
            );
        var guide = GuideDataManager.Instance;
        (guide.GuideDataClass.GuideType, guide.CurrentStep) = (100002, 1);
        guide.guideDataCtrl.RefreshGuideData();
        guide.ShowNextGuideEx(false);
        game.Run(0.1);
    }

    private void Tap() => game.Click(game.World.FindFirst<GuideClick>()!.Object.Get<Button>());
}
