using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>
/// The two buttons of a task, its reward's and the way to it. Whoever collects one reward after another clicks once too
/// often, and by then a way lies under his finger: there it opens only once he has paused.
/// </summary>
internal sealed class TaskButtons : Singleton<TaskButtons>
{
    /// <summary>In seconds; the rows take one to close up.</summary>
    private const double Pause = 2;

    /// <summary>Pixels between two buttons that are under the same finger.</summary>
    private const float Near = 50;

    private double last = double.NegativeInfinity;
    private Vector2 place;

    public void Bind(Button? take, Action onTake, Button? go, Action onGo)
    {
        take.onClickAddListener(() =>
        {
            (last, place) = (Clock.RealNow, PlaceOf(take!));
            onTake();
        });
        go.onClickAddListener(() =>
        {
            if (Clock.RealNow - last > Pause || Vector2.Distance(PlaceOf(go!), place) > Near)
                onGo();
            else
                last = Clock.RealNow;
        });
    }

    private static Vector2 PlaceOf(Button button)
    {
        var rect = button.Object.Rect!;
        return rect.LocalToScreen(rect.Center);
    }
}
