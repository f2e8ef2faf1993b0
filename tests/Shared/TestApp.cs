using System.Collections;
using System.Reflection;
using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Tests;

/// <summary>The core with an application that starts routines and notes what it is asked to show.</summary>
public sealed class TestApp : IDisposable
{
    public TestApp()
    {
        var runner = new SceneObject("App").Add<Runner>();
        runner.Object.KeepAcrossScenes();
        var app = DispatchProxy.Create<IApp, App>();
        ((App)(object)app).Runner = runner;
        ((App)(object)app).Owner = this;
        OrbekCore.Instance.SetAppInstance(app);
        OrbekCore.Instance.SetApp(runner);
    }

    public TestCore Core { get; } = new();

    /// <summary>What the application was asked to show.</summary>
    public List<string> Messages { get; } = [];

    /// <summary>All else that it was asked, such as "ShowTip 5".</summary>
    public List<string> Calls { get; } = [];

    /// <summary>The callback of the box shown last.</summary>
    public Action<SceneObject>? BoxButton { get; private set; }

    public void Step() => Core.Step();

    public void StepUntil(Func<bool> condition) => Core.StepUntil(condition);

    public void Dispose() => Core.Dispose();

    public sealed class Runner : Component;

    public class App : DispatchProxy
    {
        public Runner Runner { get; set; } = null!;

        public TestApp Owner { get; set; } = null!;

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            var name = method!.Name;
            if (name == nameof(IApp.AppStartRoutine))
                return Runner.StartRoutine((IEnumerator)arguments![0]!);
            if (name == nameof(IApp.ShowAppMsg))
                Owner.Messages.Add((string)arguments![0]!);
            else
                Owner.Calls.Add($"{name} {string.Join(' ', arguments!)}".TrimEnd());
            if (name == nameof(IApp.ShowSingleButtonBox))
                Owner.BoxButton = (Action<SceneObject>?)arguments![2];
            if (name == nameof(IApp.CallComponentCB))
                ((Component)arguments![0]!).Object.Send((string)arguments[1]!, arguments[2]);
            return method.ReturnType == typeof(bool) ? false : null;
        }
    }
}
