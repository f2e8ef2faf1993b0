/*
 * Checks timers and count-downs against a clock that the tests move by hand. The constructor puts
 * SetClock into TimeSync and sets the server time to 1000, so an end time of 1005 is five seconds
 * away. Pass moves clock and frames together, and Center notes the Id of each item that ends.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Time;
using Saltmere.Core.Util;

namespace Saltmere.Core.Tests.Events;

public sealed class CountDownTests : IDisposable
{
    private readonly TestCore core = new();
    private readonly SetClock clock = new();
    private readonly Center center;

    public CountDownTests()
    {
        TimeSync.DeviceClock = clock;
        TimeSync.Instance.SyncServerTime(1000);
        center = Center.Instance;
    }

    public void Dispose()
    {
        // DeviceClock is static and would otherwise carry the test clock into later tests.
        TimeSync.DeviceClock = TimeProvider.System;
        core.Dispose();
    }

    [Fact]
    public void A_timer_goes_on_after_the_clock_was_set_back()
    {
        var timer = new BaseTimer(60);
        clock.Now -= TimeSpan.FromDays(30);
        // The wait starts anew from the earlier time. Keeping the old end would block the timer
        // for 30 days.
        Assert.False(timer.ToNext(true));
        clock.Now += TimeSpan.FromSeconds(61);
        Assert.True(timer.ToNext(true));
    }

    [Fact]
    public void ItemsEndInTheirOrderAndAllThatEndTogetherAreTold()
    {
        center.Registration(5, 1010);
        center.Registration(3, 1005);
        center.Registration(4, 1005);
        // Id 0 is not accepted, and the second end time for 3 does not replace the first: at 1004
        // nothing has ended, and at 1006 just 3 and 4 have.
        center.Registration(0, 1001);
        center.Registration(3, 1099);
        center.RefreshCountDown();
        Pass(4);
        Assert.Empty(center.Reached);
        Pass(2);
        Assert.Equal([3, 4], center.Reached);
        Pass(5);
        Assert.Equal([3, 4, 5], center.Reached);
    }

    [Fact]
    public void AnItemIsToldOnceASecondHoweverOftenItComesBack()
    {
        // An end time already past is told at once. The repeat in the same second is silent.
        center.RegistrationCountDown(1, 900);
        center.RegistrationCountDown(1, 900);
        Assert.Equal([1], center.Reached);
        Pass(1);
        center.RegistrationCountDown(1, 900);
        Assert.Equal([1, 1], center.Reached);
    }

    [Fact]
    public void AStoppedItemMakesRoomForTheNext()
    {
        center.RegistrationCountDown(1, 1002);
        center.RegistrationCountDown(2, 1004);
        center.StopEndTime(1);
        Pass(3);
        Assert.Empty(center.Reached);
        Pass(2);
        Assert.Equal([2], center.Reached);
        center.RegistrationCountDown(3, 1009);
        center.StopAllEndTime();
        Pass(9);
        Assert.Equal([2], center.Reached);
    }

    [Fact]
    public void AMachineThatSleptIsNotLate()
    {
        center.RegistrationCountDown(1, 1000 + 3600);
        Pass(1);
        // The clock jumps to 4591 without a frame. The item must still wait for 4600, so the
        // remaining time has to come from the clock and not from summed frames.
        clock.Now += TimeSpan.FromSeconds(3590);
        Pass(8);
        Assert.Empty(center.Reached);
        Pass(12);
        Assert.Equal([1], center.Reached);
    }

    [Fact]
    public void AClockSetBackSilencesNothing()
    {
        TimeSync.Instance.SyncServerTime(9000);
        center.RegistrationCountDown(1, 900);
        // Server time falls from 9000 to 5400. The limit of one call a second must not take an
        // earlier time for too soon.
        clock.Now -= TimeSpan.FromHours(1);
        center.RegistrationCountDown(1, 900);
        Assert.Equal([1, 1], center.Reached);
    }

    private void Pass(int seconds)
    {
        for (var i = 0; i < seconds * 4; i++)
        {
            // The clock moves first so that the frame already sees the new time.
            clock.Now += TimeSpan.FromSeconds(0.25);
            core.Step(0.25);
        }
    }

    private sealed class SetClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }

    private sealed class Center : BaseCounDownCenter<Center>
    {
        public List<int> Reached { get; } = [];

        public override void OnEndTimeReach() => Reached.Add(MinEndTimeId);
    }
}
