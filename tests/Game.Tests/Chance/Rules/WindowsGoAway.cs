using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>
/// What has a cross goes by it, and each window by the back key, unless it asks whether to quit: that one wants an answer.
/// </summary>
internal sealed class WindowsGoAway : PlayRule
{
    /// <summary>Presses that may first end what was begun within the window.</summary>
    private const int MostSteps = 6;

    private SceneObject? window;
    private SceneObject? cross;
    private bool isLeft;

    public override void BeforeAct(WholeGame game) =>
        (window, cross, isLeft) = (UIManager.Instance.GetTopWindowSceneObject(), null, false);

    public override void AfterStep(WholeGame game)
    {
        isLeft |= game.Core.World.Input.IsDown(Key.Back);
        if (
            game.Core.World.Pointers.Find(1) is { IsDown: true, CanClick: true, Pressed: { } held }
            && held.Get<Image>()?.Sprite?.Name.EndsWith("Close") == true
        )
            cross = held;
    }

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        if (cross is { } tapped && cross.Get<Button>() is { } button)
        {
            // Where the game has just changed, the first tap may not count.
            for (var tries = 0; tries < 2 && IsThere(game, button); tries++)
            {
                game.Run(1);
                if (IsThere(game, button))
                    new Hand(game).Tap(Hand.Of(button));
            }
            game.Run(0.5);
            if (IsThere(game, button))
                yield return $"{tapped.Path} closes nothing";
        }
        if (!isLeft || window == null)
            yield break;
        for (var steps = 0; IsOnTop(game, window); steps++)
        {
            if (steps == MostSteps)
            {
                yield return $"{window.Path} stays, whatever the back key does";
                break;
            }
            game.PressBack();
            game.Run(1);
        }
    }

    private static bool IsThere(WholeGame game, Button cross) =>
        !cross.Object.IsGone() && StrayHand.IsFree(game.Core.World, cross);

    private static bool IsOnTop(WholeGame game, SceneObject window) =>
        !window.IsGone()
        && UIManager.Instance.GetTopWindowSceneObject() == window
        && !GuideDataManager.Instance.Screen.IsClosed;
}
