using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

public sealed class NameplateTests : RangeTests
{
    [Theory]
    [InlineData(400, 9)]
    [InlineData(110, null)]
    public void Names_and_numbers_over_ships_never_lie_on_each_other(int apart, int? names)
    {
        var numbers = Watch(pitch: 30);
        var ships = new List<ShipBase>();
        for (var place = 0; place < 9; place++)
            ships.Add(
                Hulk(
                    ShipType.Cruiser,
                    false,
                    new Vector3((place % 3 - 1) * apart, 0, (place / 3 - 1) * apart)
                )
            );
        Range.Play(0.1f);
        Game.Run(1.5);
        foreach (var ship in ships)
            for (var hit = 0; hit < 6; hit++)
                ship.ShowInfo("-1,250", HurtValueFrontType.Num, HurtValueColorType.Red, 0);
        Game.Run(0.05);

        var shown = numbers
            .GetAllInChildren<ShipBlood>()
            .Where(plate => plate is { All.Alpha: > 0.99f, Title.Alpha: > 0.5f })
            .Select(plate => plate.TextName!)
            .ToList();
        Assert.InRange(shown.Count, names ?? 1, names ?? 8);
        var hits = Read(numbers);
        Assert.True(names == null || hits.Count > 0);
        AssertApart([.. shown, .. hits]);
    }

    /// <summary>In the second case the ship lies at the upper edge, where the fight's bars take the room over her.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(45)]
    public void Large_hits_and_a_ship_s_end_take_the_place_of_small_hits(float pitch)
    {
        var numbers = Watch(pitch);
        var ship = Hulk(ShipType.Cruiser, false, Vector3.Zero);
        Range.Play(0.1f);
        Game.Run(1.5);
        for (var hit = 0; hit < 20; hit++)
            Tell("-12");
        Game.Run(0.05);
        var small = Read(numbers).Count;
        Assert.InRange(small, 3, 19);

        Tell("-15");
        Tell("-2,000");
        ship.ShowDeBuffName("Fire");
        Tell("Sunk!");
        Game.Run(0.05);
        var read = Read(numbers);
        Assert.Equal(["-2,000", "Fire", "Sunk!"], read.Select(each => each.Text).Except(["-12"]));
        Assert.InRange(read.Count(each => each.Text == "-12"), 1, small - 1);
        AssertApart(read);
        // The fight's bars lie above.
        Assert.All(read, each => Assert.InRange(BoxOf(each).Max.Y, 0, 578));

        void Tell(string text) =>
            ship.ShowInfo(text, HurtValueFrontType.Num, HurtValueColorType.Red, 0);
    }

    /// <summary>Makes the place for all that hangs over ships, as the camera sees it.</summary>
    private SceneObject Watch(float pitch)
    {
        var eye = Camera.Main!;
        (eye.Object.Position, eye.Object.Euler) = (new(0, 1300, -2000), new(pitch, 0, 0));
        eye.FieldOfView = 34;
        var canvas = new SceneObject("Overhead").Add<Canvas>().Object;
        var numbers = new SceneObject("Numbers", canvas);
        numbers.Add<Rect>();
        Restart(watched: true, canvas: numbers);
        return numbers;
    }

    private static List<Label> Read(SceneObject numbers) =>
        [
            .. numbers
                .GetAllInChildren<HurtValue>()
                .Where(number => number.Object.Get<Group>()!.Alpha > 0.5f)
                .Select(number => number.Text!),
        ];

    private static void AssertApart(List<Label> texts)
    {
        var boxes = texts.ConvertAll(BoxOf);
        for (var one = 0; one < boxes.Count; one++)
        for (var other = 0; other < one; other++)
            Assert.False(boxes[one].Touches(boxes[other]), $"{boxes[one]} lies on {boxes[other]}");
    }

    /// <summary>The letters alone, without the room around them.</summary>
    private static ScreenBox BoxOf(Label text)
    {
        var (size, scale) = (text.Measure(text.Text), text.Object.WorldScale.X);
        var box = ScreenBox.Of(text.Rect);
        var middle = (box.Min + box.Max) / 2;
        if (text.Object.Name == "Name")
            middle.X = box.Min.X + size.X * scale / 2;
        var half = new Vector2(size.X, size.Y * 0.7f) * scale / 2;
        return new(middle - half, middle + half);
    }
}
