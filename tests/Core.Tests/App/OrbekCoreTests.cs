/*
 * Checks the services that OrbekCore gives the rest of the game: delayed actions, routines, the
 * network check, the frame loop and the end of the update. The tests move time on by hand with
 * core.Step, and TestApp records the calls that reach the application. OrbekCore, the timers, the
 * clock and the device are reached through static members, so a test has to put back what it
 * changes there.
 */
using Saltmere.Core.App;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Core.Tests.App;

public sealed class OrbekCoreTests : IDisposable
{
    private readonly TestApp app = new();

    private TestCore core => app.Core;

    public void Dispose()
    {
        TimerMgr_5Second.Instance.dictName2Act.Clear();
        app.Dispose();
    }

    [Fact]
    public void AnActionWithoutDelayRunsAtOnceAndOthersWaitForGameTime()
    {
        // The two steps at scale 0 would be 0.6 seconds of real time, but they count for nothing.
        // After that 0.2 + 0.2 passes the delay of 0.3.
        var ran = new List<int>();
        OrbekCore.Instance.DelayExecute(() => ran.Add(0), 0);
        Assert.Equal([0], ran);
        OrbekCore.Instance.DelayExecute(() => ran.Add(2), 0.3f);
        Clock.Scale = 0;
        core.Step(0.3);
        core.Step(0.3);
        Assert.Equal([0], ran);
        Clock.Scale = 1;
        core.Step(0.2);
        core.Step(0.2);
        Assert.Equal([0, 2], ran);
    }

    [Fact]
    public void ARoutineOfAWorkerStartsOnTheMainThread()
    {
        // 0 means that the routine has not run. It must still be 0 after the worker has ended,
        // because only the next step of the main thread may start it.
        var thread = 0;
        System.Collections.IEnumerator Steps()
        {
            thread = Environment.CurrentManagedThreadId;
            yield break;
        }
        var worker = new Thread(() => OrbekCore.Instance.AppStartRoutineEx("name", Steps()));
        worker.Start();
        worker.Join();
        Assert.Equal(0, thread);
        core.Step();
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    [Fact]
    public void WithoutNetworkThePlayerIsAskedUntilThereIsOne()
    {
        // The delegate is static, so the stub would outlive the test if the former one were not
        // put back.
        var former = Device.FindReachability;
        var reachable = Reachability.NotReachable;
        Device.FindReachability = () => reachable;
        var ran = 0;
        OrbekCore.Instance.NetworkCheck(() => ran++, true);
        // The check has asked once already. Pressing the button while there is still no network
        // asks again, which makes two calls, and the action runs only on the press after the
        // network is back.
        app.BoxButton!(core.World.Find("App")!);
        Assert.Equal(2, app.Calls.Count);
        reachable = Reachability.LocalAreaNetwork;
        app.BoxButton(core.World.Find("App")!);
        Device.FindReachability = former;
        Assert.Equal(1, ran);
    }

    [Fact]
    public void TheFrameRunsTimersAndTheSessionLast()
    {
        var order = new List<string>();
        var table = TimerMgr_5Second.Instance.dictName2Act;
        // This timer throws, and the one after it removes it from the table during the same pass.
        // The loop has to log the failure, go on to the next timer and bear the change.
        table["bad"] = new TIMER_INFO { act = () => throw new InvalidOperationException("x") };
        table["good"] = new TIMER_INFO
        {
            act = () =>
            {
                order.Add("timer");
                table.Remove("bad");
            },
        };
        var session = GameClient.Instance.session = new Session();
        // The timers run in the first frame, at 1 second. At 5.9 only 4.9 seconds have passed
        // since then, so just the session runs; at 6.1 it is 5.1 seconds, and the timers are due
        // again.
        foreach (var seconds in new[] { 1, 4.9, 0.2 })
        {
            session.AddAction(() => order.Add("session"));
            core.Step(seconds);
            OrbekCore.Instance.ProcessLoop(Clock.Real);
        }
        GameClient.Instance.session = null;
        Assert.Equal(["timer", "session", "session", "timer", "session"], order);
        Assert.Contains(core.Errors, line => line.Contains("failed process timer:bad"));
    }

    [Fact]
    public void TheSettingsOfTheResourceCheckAreReadBeforeTheApplicationGoesOn()
    {
        // The text has to be there before OnUpdateFinished, which reads it and puts the 7 into the
        // field named in the row.
        core.Texts["setting_release"] = "name,test\nGAME_CORE_VERSION_ID,7";
        GameSettingMgr.Instance.AddGameSettingInstance(GameSettingCommon.Instance);
        OrbekCore.Instance.OnUpdateFinished(true);
        Assert.Equal(["OnUpdateFinished True"], app.Calls);
        Assert.Equal(7, GameSettingCommon.Instance.GAME_CORE_VERSION_ID);
    }
}
