using System.Collections;

namespace Saltmere.Engine.Tests;

public class RoutineTests
{
    public class Runner : Component;

    public class Beginner : Component
    {
        public IEnumerator? Work;

        protected override void OnFrame()
        {
            if (Work != null)
                StartRoutine(Work);
            Work = null;
        }
    }

    private readonly List<string> log = [];

    private IEnumerator Steps(params object?[] yields)
    {
        for (var i = 0; i < yields.Length; i++)
        {
            log.Add($"{i}");
            yield return yields[i];
        }
        log.Add("end");
    }

    [Fact]
    public void The_first_step_runs_at_once_and_waits_hold_the_later_ones()
    {
        using var test = new TestWorld();
        var open = false;
        var runner = new SceneObject("runner").Add<Runner>();
        var routine = runner.StartRoutine(
            Steps(null, "anything", Wait.Seconds(1), Wait.Until(() => open))
        );
        Assert.Equal(["0"], log);
        test.Step();
        test.Step();
        Assert.Equal(["0", "1", "2"], log);
        Clock.Scale = 0;
        test.Step(2);
        Assert.Equal(3, log.Count);
        Clock.Scale = 1;
        for (var i = 0; i < 4; i++)
            test.Step(0.3);
        Assert.Equal(4, log.Count);
        test.Step();
        Assert.False(routine.IsDone);
        open = true;
        test.Step();
        Assert.Equal("end", log[^1]);
        Assert.True(routine.IsDone);
    }

    [Fact]
    public void A_routine_waits_for_another_and_goes_on_while_its_component_is_disabled()
    {
        using var test = new TestWorld();
        var runner = new SceneObject("runner").Add<Runner>();
        var inner = runner.StartRoutine(Steps(null, null));
        log.Clear();
        runner.StartRoutine(Steps(inner));
        runner.Enabled = false;
        test.Step();
        Assert.DoesNotContain("end", log);
        test.Step();
        test.Step();
        Assert.Equal(2, log.Count(entry => entry == "end"));
    }

    [Fact]
    public void One_that_begins_in_a_frame_step_goes_on_a_frame_later()
    {
        using var test = new TestWorld();
        new SceneObject("beginner").Add<Beginner>().Work = Steps(null, Wait.FrameEnd);
        test.Step();
        Assert.Equal(["0"], log);
        test.Step();
        Assert.Equal(["0", "1", "end"], log);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_ends_when_its_object_is_switched_off_or_destroyed(bool destroy)
    {
        using var test = new TestWorld();
        var runner = new SceneObject("runner").Add<Runner>();
        var routine = runner.StartRoutine(Steps(null, null));
        if (destroy)
            runner.Object.DestroyNow();
        else
            runner.Object.SetActive(false);
        runner.Object.SetActive(true);
        test.Step();
        Assert.True(routine.IsDone);
        Assert.Equal(["0"], log);
    }
}
