/*
 * Checks PushEventNotifyCenter, which calls the method named like a feature on each component
 * registered for it. Observe registers an Observer, FireChangeEvent runs the calls, and Bags
 * counts them. The center is one shared instance, and OnInit runs on it before each test. Much of
 * the file concerns what happens when observers leave, join or fail while a firing is under way.
 */
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Engine;

namespace Saltmere.Core.Tests.Events;

public sealed class PushEventNotifyCenterTests : IDisposable
{
    private readonly TestCore core = new();
    private readonly PushEventNotifyCenter center = PushEventNotifyCenter.Instance;

    public PushEventNotifyCenterTests() => center.OnInit();

    public void Dispose() => core.Dispose();

    [Fact]
    public void ObserversAreCalledByTheFeaturesNameActiveOrNot()
    {
        // Registration order matters: active is called first and destroys last before its turn
        // comes. An inactive object still gets its call, a destroyed one does not.
        var (active, hidden, gone) = (Observe("OnBag"), Observe("OnBag"), Observe("OnBag"));
        hidden.Object.SetActive(false);
        var last = Observe("OnBag");
        gone.Object.DestroyNow();
        active.OnCalled = last.Object.DestroyNow;
        var other = new SceneObject("other").Add<Other>();
        other.Object.SetActive(false);
        center.AddNotification("OnBag", other);
        // Registering the same observer twice still leads to one call.
        center.AddNotification("OnBag", active);
        center.FireChangeEvent("OnBag");
        center.FireChangeEvent("OnNothing");
        Assert.Equal((1, 1, 0, 0), (active.Bags, hidden.Bags, gone.Bags, last.Bags));
        Assert.Equal(["Error: Current Component is Notcontain this methdInfo:OnBag"], core.Errors);
        // Only who was destroyed in the middle of it was still on the list.
        center.FireChangeEvent("OnBag");
        Assert.Single(core.Lines, line => line.Contains("obj null.strFeature:OnBag"));
    }

    [Fact]
    public void ChangesDuringAFiringWaitForTheOutermostEnd()
    {
        var (first, second, late) = (Observe("OnBag"), Observe("OnBag"), new SceneObject("late"));
        var added = late.Add<Observer>();
        Observe("OnShip");
        // The inner firing ends before the removals are made. If its end counted as the end of the
        // whole, they would take effect at once and second would miss its call. As it is, the list
        // changes after the outer firing, and the second one reaches added alone.
        first.OnCalled = () =>
        {
            center.FireChangeEvent("OnShip");
            center.RemoveAllEventNotifyByObserver(first);
            center.RemoveAllEventNotifyByObserver(second);
            center.AddNotification("OnBag", added);
        };
        center.FireChangeEvent("OnBag");
        Assert.Equal((1, 1, 0), (first.Bags, second.Bags, added.Bags));
        center.FireChangeEvent("OnBag");
        Assert.Equal((1, 1, 1), (first.Bags, second.Bags, added.Bags));
    }

    [Fact]
    public void WhoGoesAtTheEndOfTheFrameHearsNothingMore()
    {
        var leaving = Observe("OnBag");
        // Destroy takes effect at the end of the frame, unlike DestroyNow, yet the object is
        // already passed over.
        leaving.Object.Destroy();
        center.FireChangeEvent("OnBag");
        Assert.Equal(0, leaving.Bags);
    }

    [Fact]
    public void AFailingObserverDoesNotStopTheOthers()
    {
        // The exception is caught per observer and logged with feature and component, so the loop
        // goes on.
        Observe("OnBag").OnCalled = () => throw new InvalidOperationException("full");
        var next = Observe("OnBag");
        center.FireChangeEvent("OnBag");
        Assert.Equal(1, next.Bags);
        Assert.Contains(
            core.Errors,
            line => line.Contains("SendMessage exception: feature：OnBag component:Observer.o ")
        );
    }

    [Fact]
    public void ALogoutInTheMiddleOfAFiringEndsAllRegistrations()
    {
        var observer = Observe("OnBag");
        Observe("OnBag");
        // Logging out clears the list that is being walked through. The old observer stays at one
        // call even after a new one registers for the feature.
        observer.OnCalled = center.OnPlayerLogout;
        center.FireChangeEvent("OnBag");
        center.FireChangeEvent("OnBag");
        Assert.Equal(1, observer.Bags);
        Observe("OnBag");
        center.FireChangeEvent("OnBag");
        Assert.Equal(1, observer.Bags);
    }

    [Fact]
    public void ScriptBehavioursGetTheirFunctionCalled()
    {
        var script = new SceneObject("s").Add<Script>();
        // Registration takes the scene object and succeeds only if it carries a script behaviour,
        // whose function is then called by the feature's name.
        Assert.True(center.AddNotificationLua("OnBag", script.Object));
        Assert.False(center.AddNotificationLua("OnBag", new SceneObject("plain")));
        center.FireChangeEvent("OnBag");
        Assert.Equal(["OnBag"], script.Called);
    }

    private Observer Observe(string feature)
    {
        var observer = new SceneObject("o").Add<Observer>();
        center.AddNotification(feature, observer);
        return observer;
    }

    private sealed class Observer : Component
    {
        public int Bags { get; private set; }

        public Action? OnCalled { get; set; }

        /// <summary>
        /// The method is found by its name at run time, so renaming it breaks the tests without a
        /// compiler error.
        /// </summary>
        private void OnBag()
        {
            Bags++;
            OnCalled?.Invoke();
        }

        /// <summary>
        /// Gives the inner firing of OnShip a method to find.
        /// </summary>
        private void OnShip() { }
    }

    /// <summary>
    /// Has no OnBag, which triggers the error about the missing method.
    /// </summary>
    private sealed class Other : Component;

    private sealed class Script : Component, IScriptBehaviour
    {
        public List<string> Called { get; } = [];

        public object? CallLuaFunc(string fncName, params object?[] args)
        {
            Called.Add(fncName);
            return null;
        }
    }
}
