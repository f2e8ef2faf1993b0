/*
 * Checks TimerManager, which runs callbacks at intervals, on every frame or on a later frame. Each
 * test adds callbacks and moves time with core.Step, and calls collects the arguments received. A
 * new callback is taken up in one step and first runs in a following one, so the number of steps
 * matters.
 */
using Saltmere.Core.Events;
using Saltmere.Engine;
using TimerCallback = Saltmere.Core.Events.TimerCallback;

namespace Saltmere.Core.Tests.Events;

public sealed class TimerManagerTests : IDisposable
{
    private readonly TestCore core = new();
    private readonly TimerManager timers = new SceneObject("facade").Add<TimerManager>();
    private readonly List<object?> calls = [];

    public TimerManagerTests() => core.Step();

    public void Dispose() => core.Dispose();

    [Fact]
    public void ATimerRunsItsNumberOfTimesInRealTime()
    {
        Clock.Scale = 0;
        timers.Add(1, 3, Note, "a");
        core.Step();
        // 2.5 seconds hold two full intervals but cause one call, and the excess is dropped:
        // another 0.9 is not enough, 1.1 is.
        core.Step(2.5);
        Assert.Equal(["a"], calls);
        Assert.Equal(2, timers.repeat);
        core.Step(0.9);
        Assert.Single(calls);
        core.Step(0.2);
        core.Step(1);
        Assert.Equal(3, calls.Count);
        Assert.False(timers.Exists(Note));
        core.Step(5);
        Assert.Equal(3, calls.Count);
    }

    [Fact]
    public void ACallbackMayAskForItsNextCall()
    {
        // Declared before the lambda because the lambda passes itself on. Its new request must
        // survive the end of the call that made it.
        TimerCallback again = null!;
        again = _ =>
        {
            calls.Add(null);
            if (calls.Count < 3)
                timers.CallLater(again);
        };
        timers.CallLater(again);
        core.Step();
        Assert.Empty(calls);
        core.Step();
        core.Step();
        Assert.Equal(2, calls.Count);
        core.Step();
        core.Step();
        Assert.Equal(3, calls.Count);
    }

    /// <summary>
    /// With catching on, the callback is dropped after its first failure. Without it, it fails in
    /// both running steps, and Note still gets its two calls.
    /// </summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void AFailingCallbackDoesNotStarveThoseBehindIt(bool isCaught, int expected)
    {
        timers.catchCallbackExceptions = isCaught;
        var failures = 0;
        timers.AddUpdate(_ =>
        {
            failures++;
            throw new InvalidOperationException("bad");
        });
        timers.AddUpdate(Note);
        core.Step();
        core.Step();
        core.Step();
        Assert.Equal(2, calls.Count);
        Assert.Equal(expected, failures);
    }

    [Fact]
    public void ALogoutEndsWhatRunsButNotWhatWasJustAdded()
    {
        timers.AddUpdate(Note, "old");
        core.Step();
        // A different delegate from Note, since timers are told apart by callback. It has not been
        // taken up by a step when the logout comes, so it stays.
        TimerCallback fresh = calls.Add;
        timers.AddUpdate(fresh, "new");
        timers.OnLogOut();
        Assert.False(timers.Exists(Note));
        core.Step();
        core.Step();
        Assert.Equal(["new"], calls);
    }

    /// <summary>
    /// Delegates to the same method and instance are equal, which is why Exists(Note) finds the
    /// timer added earlier.
    /// </summary>
    private void Note(object? param) => calls.Add(param);
}
