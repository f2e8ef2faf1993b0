/*
 * Checks EventEmitter, which calls a component's method by name when an event number is emitted.
 * Tests register Listener components, emit, and compare what arrived in Noted or in the calls that
 * TestApp recorded. The emitter is one shared instance, so listeners must be removed after each
 * test.
 */
using Saltmere.Core.Events;
using Saltmere.Engine;

namespace Saltmere.Core.Tests.Events;

public sealed class EventEmitterTests : IDisposable
{
    private readonly TestApp app = new();
    private readonly EventEmitter emitter = EventEmitter.Instance;

    private TestCore core => app.Core;

    public void Dispose()
    {
        // The world is searched while the app still exists, and inactive listeners are included,
        // as they are registered too.
        foreach (var listener in core.World.FindAll<Listener>(inactive: true))
            emitter.RemoveAllListenerByComponent(listener);
        app.Dispose();
    }

    [Fact]
    public void AListenerIsCalledByItsMethodWithTheData()
    {
        var target = Add();
        emitter.AddEventListenerEx(7, target, "Note", null, null);
        emitter.Emit(7, "data");
        emitter.Emit(8, "none");
        Assert.Equal(["data"], target.Noted);
        // Without an argument of its own, the listener is handed itself as the last one.
        Assert.Equal([$"CallComponentCB {target} Note data {target}"], app.Calls);
    }

    [Fact]
    public void ASecondMethodReplacesTheFirstAndIsReported()
    {
        var target = Add();
        // Event and component together identify a registration. The new method replaces "Old", but
        // the extra argument stays.
        emitter.AddEventListenerEx(7, target, "Old", null, "kept");
        emitter.AddEventListener(7, target, "Note");
        emitter.Emit(7, 1);
        Assert.Equal([$"CallComponentCB {target} Note 1 kept"], app.Calls);
        Assert.Equal(2, core.Errors.Count());
    }

    [Fact]
    public void ListenersMayComeAndGoWhileAnEventIsOut()
    {
        var (first, second, gone) = (Add(), Add(), Add());
        foreach (var target in new[] { first, gone, second })
            emitter.AddEventListener(7, target, "Note");
        gone.Object.DestroyNow();
        // A removal during an event counts at once, so second is not called, while the added
        // listener waits for the next event. The totals are one call, then two more.
        first.OnNoted = () =>
        {
            emitter.RemoveAllListenerByComponent(second);
            emitter.AddEventListener(7, Add(), "Note");
        };
        emitter.Emit(7, 1);
        Assert.Single(app.Calls);
        first.OnNoted = null;
        emitter.Emit(7, 2);
        Assert.Equal(3, app.Calls.Count);
    }

    /// <summary>
    /// Data is compared by reference: two strings with equal text but separate objects make
    /// different pairs. With null data the hash is 391, or 23 × 17, plus the callback's own hash.
    /// </summary>
    [Fact]
    public void PairsAreEqualByCallbackAndTheSameData()
    {
        Action call = Dispose;
        var data = new object();
        Assert.Equal(new EventListener<Action>(call, data), new EventListener<Action>(call, data));
        Assert.NotEqual(
            new EventListener<Action>(call, new string('x', 2)),
            new EventListener<Action>(call, new string('x', 2))
        );
        Assert.Equal(23, new EventListener<Action>().GetHashCode());
        Assert.Equal(391 + call.GetHashCode(), new EventListener<Action>(call, null).GetHashCode());
    }

    private static Listener Add() => new SceneObject("l").Add<Listener>();

    private sealed class Listener : Component
    {
        public List<object?> Noted { get; } = [];

        public Action? OnNoted { get; set; }

        private void Note(object? data)
        {
            Noted.Add(data);
            OnNoted?.Invoke();
        }
    }
}
