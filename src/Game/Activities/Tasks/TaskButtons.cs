using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>
/// The two buttons of a task, its reward's and the way to it. Whoever collects one reward after another clicks once too
/// often, and by then a way lies under his finger: it opens only once he has paused.
/// </summary>
internal sealed class TaskButtons : Singleton<TaskButtons>
{
    private const double Pause = 0.7;

    private double last = double.NegativeInfinity;

    public void Bind(Button? take, Action onTake, Button? go, Action onGo)
    {
        take.onClickAddListener(() =>
        {
            last = Clock.RealNow;
            onTake();
        });
        go.onClickAddListener(() =>
        {
            var hasPaused = Clock.RealNow - last > Pause;
            last = hasPaused ? double.NegativeInfinity : Clock.RealNow;
            if (hasPaused)
                onGo();
        });
    }
}
