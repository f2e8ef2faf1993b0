using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Guide;

/// <summary>Whatever a lesson points at and whatever becomes of it: the player can always go on.</summary>
public sealed class GuideScreenTests : IDisposable
{
    /// <summary>Seconds within which something has to answer a touch.</summary>
    private const int Patience = 20;

    private readonly WindowGame game = new();

    public enum Target
    {
        Missing,
        Hidden,
        Covered,
        Free,
    }

    private static GuideDataManager Guide => GuideDataManager.Instance;

    /// <summary>Other tests leave rows of their own in the tables.</summary>
    public GuideScreenTests() => ConfigManagerBase.Instance.LoadAllConfigJson();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Target.Missing)]
    [InlineData(Target.Hidden)]
    [InlineData(Target.Covered)]
    [InlineData(Target.Free)]
    public void No_step_of_any_lesson_locks_the_player_in(Target state)
    {
        var rows = ConfigManager
            .GetInstance()
            .Guide()
            .GetConfig()
            .Values.SelectMany(lesson => lesson.Values)
            .ToList();
        Assert.NotEmpty(rows);
        foreach (var row in rows)
        {
            game.Enter(row.SceneName);
            ProfileSetting.Instance.EnableGuide(true);
            Open("uimain");
            if (row.UIName != "")
                Open(row.UIName);
            var target = state == Target.Missing ? null : Make(row);
            target?.SetActive(state != Target.Hidden);
            (Guide.GuideDataClass.GuideType, Guide.CurrentStep) = (row.Id, row.Order);
            Guide.guideDataCtrl.RefreshGuideData();
            Guide.AddGuidePanel();
            Guide.ShowNextGuideEx(false);
            if (state == Target.Covered)
            {
                game.Run(row.DelayTime + 0.1);
                Open("uihelpwindow");
            }
            var begin = Clock.Now;
            while (!Answers() && Clock.Now < begin + Patience)
                game.Run(0.25);
            Assert.True(Answers(), $"{state}: step {row.Order} of {row.Id}");
            // Nobody has to do what it asks, either.
            game.Run(Patience + row.DelayTime);
            Assert.False(Guide.Screen.IsClosed, $"{state}: step {row.Order} of {row.Id}");
        }
    }

    [Fact]
    public void Words_about_something_new_wait_for_a_player_who_is_busy()
    {
        game.Enter("MainScene");
        ProfileSetting.Instance.EnableGuide(true);
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIN, "UIMain");
        game.Run(1);
        (Guide.GuideDataClass.GuideType, Guide.CurrentStep) = (200001, 1);
        Guide.guideDataCtrl.RefreshGuideData();

        // The player was quicker.
        Guide.ShowNextGuideEx(false);
        Open("uihelpwindow");
        Assert.False(Speaks());
        UIManager.Instance.PopWindow();
        // He wanted to leave the game, and stays.
        Guide.guideDataEventCtrl.Trigger_CanceQuitGameMessage(null, null);
        Assert.False(Speaks());

        Guide.ShowNextGuideEx(false);
        Assert.True(Speaks());

        bool Speaks()
        {
            game.Run(3);
            return game.World.FindFirst<UIDialogueWindown>() != null;
        }
    }

    /// <summary>Whether any place of the screen does something when it is touched.</summary>
    private bool Answers()
    {
        var size = game.World.Drawing.ScreenSize;
        for (var x = 0.5f; x < 16; x++)
        for (var y = 0.5f; y < 9; y++)
        {
            var over = game.World.Pointers.Hit(size * new Vector2(x / 16, y / 9))?.Object;
            var pressed = Pointers.Handler<IPointerClick>(over);
            if (pressed?.Get<Button>()?.Answers == true)
                return true;
            // A finger on the scene is heard by its gestures, unless they wait for another place.
            if (over == null && (!Guide.Screen.IsClosed || IsTapWanted()))
                return true;
        }
        return false;
    }

    private static bool IsTapWanted() => Guide.IsClickBuild || Guide.IsClickCarbonIsland;

    /// <summary>Opens a window with a button on it, under any name.</summary>
    private static void Open(string name)
    {
        var made = UIManager.Instance.PushWindow(AssetFamilyName.UIPLAYERSYSTEM, "UIHelpWindow")!;
        made.Get<UIWindow>()!.SetUIWndAsset(AssetFamilyName.UIPLAYERSYSTEM, name, null);
        Button(made, "Own");
    }

    /// <summary>Makes what a step points at; a talk, and a ship in a fight, have nothing that could be missing.</summary>
    private SceneObject? Make(ConfigItemGuide row)
    {
        var canvas = UIManager.Instance.GetCurrentCanvas()!.Object;
        switch (row)
        {
            case { IsUI: GuideStepKind.Building }:
                var building = new SceneObject("Building") { Position = Seen };
                building.Add<BuildGain>().BuildType = row.ObjValue;
                return building;
            case { IsUI: GuideStepKind.Island }:
                var island = new SceneObject(row.ComponentName) { Position = Seen };
                island.Add<MyIslandName>();
                return island;
            case { ComponentName: "UIBuildCell" }:
                var card = AssetLoader.Instance.LoadSceneObject("uishop", "UIBuildCell")!;
                card.SetParent(canvas, false);
                card.Get<UIBuildCell>()!
                    .RefreshData(
                        new UIShopBuildCellData
                        {
                            BuildTypeID = row.ObjValue,
                            CanBuildNum = 1,
                            MaxBuildNum = 1,
                        }
                    );
                return card;
            case { ComponentName: "carbon" }:
                var stage = Button(new SceneObject("Stages", canvas), "1");
                stage.Add<UICarbonItem>();
                return stage;
            case { IsUI: GuideStepKind.Button }:
                return row.FatherPath.Split('/')[1..].Aggregate(canvas, Button);
            default:
                return null;
        }
    }

    private Vector3 Seen => Camera.Main!.Object.Position + Camera.Main.Object.Forward * 100;

    private static SceneObject Button(SceneObject parent, string name)
    {
        var made = new SceneObject(name, parent);
        made.Add<HitArea>();
        made.Add<Button>();
        return made;
    }
}
