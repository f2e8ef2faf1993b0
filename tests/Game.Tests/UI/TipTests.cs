/*
 * Plays the floating tips of the game in a bare scene and checks what stands in the world after a
 * counted number of frames. The tip utilities keep their queues outside the test, so the tests
 * only feed them, step the game and look for the windows that came of it. The times in the
 * assertions follow from frames of a sixtieth of a second.
 */
using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

public sealed class TipTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Tips_come_one_after_another_at_an_even_pace()
    {
        var begun = new List<string>();
        UITipUtil.Show("a");
        UITipUtil.Show("b");
        UITipUtil.Show("c");
        for (var frame = 0; frame <= 300; frame++)
        {
            // "d" joins at 2 s, while "c" still waits for its turn at 3 s, so it has to come at
            // 4.5 s and not restart the pace.
            if (frame == 120)
                UITipUtil.Show("d");
            var text = game.World.FindAll<UITipWindow>().LastOrDefault()?.TipText;
            // Entries carry their time after the text, so the first letter alone tells whether a
            // tip is known.
            if (text != null && !begun.Exists(known => known[0] == text[0]))
                begun.Add($"{text} {Math.Round(frame / 60f, 1)}");
            game.Core.Step();
        }
        Assert.Equal(["a 0", "b 1.5", "c 3", "d 4.5"], begun);
        game.Run(3);
        Assert.Empty(game.World.FindAll<UITipWindow>());
    }

    [Fact]
    public void A_tip_that_fails_does_not_hold_up_the_next()
    {
        // Without a canvas object that still lives, nothing can be placed.
        var canvas = UIManager.Instance.GetCurrentCanvas()!.Object;
        canvas.DestroyNow();
        UITipUtil.Show("lost");
        Assert.NotEmpty(game.Core.Errors);
        // Outlasts the 1.5 s between tips, so that "next" is tried at once.
        game.Run(1.6);
        game.Core.Lines.Clear();
        UITipUtil.Show("next");
        Assert.NotEmpty(game.Core.Errors);
    }

    [Fact]
    public void Amounts_rise_from_their_numbers_and_tell_once_when_they_have_gone()
    {
        var ended = 0;
        var counter = game.Add<Label>("Gold").Object;
        UIVolatilityTipUtil.OnEndCallBackEvent = () => ended++;
        UIVolatilityTipUtil.ListVolatility.Add(new VolatilityData(0, counter));
        UIVolatilityTipUtil.Show(Vector2.Zero, VolatilityTipType.ADD, 2);
        // An amount of 0 has nothing to rise, so the end is told within Show, before a frame has
        // run.
        Assert.Equal(1, ended);

        UIVolatilityTipUtil.OnEndCallBackEvent = () => ended++;
        UIVolatilityTipUtil.ListVolatility.Add(new VolatilityData(50, counter));
        UIVolatilityTipUtil.ListVolatility.Add(new VolatilityData(70, counter));
        UIVolatilityTipUtil.Show(Vector2.Zero, VolatilityTipType.DEDUCT, 2);
        game.Core.Step();
        var tip = game.World.FindFirst<UIVolatilityTipWindow>()!;
        Assert.Equal("<color=#FF0000FF>- 50</color>", tip.tipValue!.Text);
        game.Run(0.6);
        // Two amounts rose, 50 and 70, but the end is told once for both.
        Assert.Equal(2, ended);
        Assert.Empty(game.World.FindAll<UIVolatilityTipWindow>());
    }

    [Fact]
    public void The_column_of_gains_holds_five_lines_and_then_empties()
    {
        CommodityTipUtil.Instance.ShowTips("1234567".Select(digit => $"{digit}"));
        Assert.Equal("1", Lines());
        game.Run(0.55);
        // By 0.55 s six lines have come, one in a tenth of a second, and the sixth has pushed out
        // "1".
        Assert.Equal("23456", Lines());
        game.Run(0.1);
        Assert.Equal("34567", Lines());
        game.Run(0.1 + 0.45);
        Assert.Equal("4567", Lines());
        game.Run(1);
        Assert.Equal("", Lines());
    }

    private string Lines() =>
        string.Concat(
            game.World.FindAll<CommodityTipItem>().Select(line => line.ContentText!.Text)
        );
}
