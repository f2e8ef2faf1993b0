/*
 * Presses and releases the mouse in the middle of a button on a canvas and checks which handlers
 * are told, and in what order.
 */
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.UI;

public class EventTriggerListenerTests
{
    [Fact]
    public void EachEventHasOneHandlerThatGetsTheObject()
    {
        using var core = new TestCore();
        var canvas = new SceneObject("canvas").Add<Canvas>();
        var button = new SceneObject("button", canvas.Object).Add<Image>();
        var told = new List<string>();
        button.Object.GetTriggerOnDown(_ => told.Add("replaced"));
        // A second handler for the same event takes the place of the first, so "replaced" must not
        // turn up below.
        button.Object.GetTriggerOnDown(go => told.Add("down " + go.Name));
        button.Object.GetTriggerOnUp(_ => told.Add("up"));
        EventTriggerListener.Get(button.Object).OnClick = _ => told.Add("click");
        core.Step();

        var middle = button.Rect.LocalToScreen(button.Rect.Center);
        core.World.Pointers.Press(Pointers.Mouse, middle);
        core.World.Pointers.Release(Pointers.Mouse, middle);
        Assert.Equal(["down button", "up", "click"], told);
        // All three handlers hang on one listener.
        Assert.Single(button.Object.GetAll<EventTriggerListener>());
    }
}
