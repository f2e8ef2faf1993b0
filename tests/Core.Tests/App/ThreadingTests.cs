/*
 * Checks that work given to Threading runs on workers and that its completion comes back to the
 * main thread. The completions run while the test steps the core, so each test starts the work and
 * then steps until a completion has left its mark in a local variable.
 */
using System.Collections.Concurrent;
using Saltmere.Core.App;

namespace Saltmere.Core.Tests.App;

public sealed class ThreadingTests : IDisposable
{
    private readonly TestCore core = new();

    public void Dispose() => core.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheCompletionRunsOnTheMainThreadEvenWhenTheWorkFails(bool fails)
    {
        // The completion is handed "done", so anything but null shows that it ran. It has to run
        // after a failure too, or a caller would wait forever; the exception itself ends up in the
        // error log.
        object? completed = null;
        var onMain = false;
        Threading.RunAsync(
            _ =>
            {
                if (fails)
                    throw new InvalidOperationException("work");
            },
            null,
            arg =>
            {
                completed = arg;
                onMain = OrbekCore.IsCurrentMainThread();
            },
            "done"
        );
        core.StepUntil(() => completed != null);
        Assert.True(onMain);
        Assert.Equal(fails, core.Errors.Any(line => line.Contains("work")));
    }

    [Fact]
    public void ManyWorkersRunAtOnceAndCompleteTogether()
    {
        var indices = new ConcurrentBag<int>();
        using var all = new Barrier(4);
        // Starts at -1 so that a reported count of 0 errors can be told from no report.
        var errors = -1;
        var completions = 0;
        Threading.RunAsyncMultiThread(
            (index, _) =>
            {
                // Nobody passes before all four are here.
                all.SignalAndWait(TimeSpan.FromSeconds(30));
                indices.Add(index);
            },
            null,
            (count, _) =>
            {
                errors = count;
                completions++;
            },
            null,
            4,
            false
        );
        core.StepUntil(() => completions > 0);
        // One more step gives a second completion the chance to show; there must be one for the
        // whole group, not one for each worker.
        core.Step();
        Assert.Equal([0, 1, 2, 3], indices.Order());
        Assert.Equal((0, 1), (errors, completions));
    }
}
