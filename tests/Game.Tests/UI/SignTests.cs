using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Guide;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

/// <summary>The notes that explain a window's signs.</summary>
public sealed class SignTests : IClassFixture<EveryWindowTests.ShippedTables>
{
    [Theory]
    [InlineData("UIDock", SystemLanguage.English)]
    [InlineData("UIDock", SystemLanguage.German)]
    [InlineData("UIMilitaryPort", SystemLanguage.German)]
    [InlineData("UIAirport", SystemLanguage.German)]
    [InlineData("UIFort", SystemLanguage.German)]
    [InlineData("UICarbonInfoWindow", SystemLanguage.German)]
    [InlineData("UIShipFleet", SystemLanguage.German)]
    public void Notes_stand_side_by_side_on_the_screen(string name, SystemLanguage language)
    {
        using var game = new WindowGame("LoginScene");
        WindowGame.Speak(language);
        try
        {
            WindowScene.FindWindow(name)!.Open();
            game.Run(1);
            var rows = ConfigManager
                .GetInstance()
                .UITip()
                .GetConfig()
                .Values.SelectMany(group => group.Values)
                .Where(tip => tip.ParentName == name)
                .ToList();
            var window = game.World.Find(name + "(Clone)")!;
            Assert.NotEmpty(rows);
            Assert.All(rows, row => Assert.NotNull(window.Find(row.Path)));

            var bar = game.World.FindFirst<UITopPanelTemp>()!;
            game.Click(bar.titleValue!.Object.Find("DetailBtn")!.Get<Button>());
            var guide = game.World.FindFirst<UIIconFunctionGuide>()!;
            var notes = guide
                .Object.GetAllInChildren<Label>()
                .Where(label => rows.Exists(row => row.DES == label.Text))
                .Select(label => PlaceOf(label.Object.Parent!, guide.Object))
                .ToList();
            Assert.Equal(
                rows.Count(row => window.Find(row.Path)!.Get<Graphic>()!.IsActiveAndEnabled),
                notes.Count
            );
            var screen = PlaceOf(guide.Object, guide.Object);
            Assert.All(
                notes,
                note =>
                {
                    Assert.True(note.Max.X - note.Min.X > 60);
                    Assert.Equal(note.Min, Vector2.Max(note.Min, screen.Min));
                    Assert.Equal(note.Max, Vector2.Min(note.Max, screen.Max));
                    Assert.DoesNotContain(notes, other => other != note && Meet(other, note));
                }
            );
        }
        finally
        {
            WindowGame.Speak(SystemLanguage.English);
        }
    }

    private static bool Meet((Vector2 Min, Vector2 Max) one, (Vector2 Min, Vector2 Max) other) =>
        one.Min.X < other.Max.X
        && other.Min.X < one.Max.X
        && one.Min.Y < other.Max.Y
        && other.Min.Y < one.Max.Y;

    private static (Vector2 Min, Vector2 Max) PlaceOf(SceneObject part, SceneObject on)
    {
        var from = on.PointToLocal(part.PointToWorld(new Vector3(part.Rect!.Min, 0)));
        var to = on.PointToLocal(part.PointToWorld(new Vector3(part.Rect.Max, 0)));
        return (new Vector2(from.X, from.Y), new Vector2(to.X, to.Y));
    }
}
