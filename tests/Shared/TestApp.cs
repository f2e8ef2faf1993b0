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
        var app = DispatchProxy.Create<IApp, App>();
        ((App)(object)app).Runner = runner;
        ((App)(object)app).Messages = Messages;
        OrbekCore.Instance.SetAppInstance(app);
        OrbekCore.Instance.SetApp(runner);
    }

    public TestCore Core { get; } = new();

    /// <summary>What the application was asked to show.</summary>
    public List<string> Messages { get; } = [];

    public void Step() => Core.Step();

    /// <summary>Runs frames until something has come about; what never does fails the test.</summary>
    public void StepUntil(Func<bool> condition)
    {
        for (var i = 0; i < 5000 && !condition(); i++)
        {
            Step();
            Thread.Sleep(1);
        }
        Assert.True(condition());
    }

    public void Dispose() => Core.Dispose();

    public sealed class Runner : Component;

    public class App : DispatchProxy
    {
        public Runner Runner { get; set; } = null!;

        public List<string> Messages { get; set; } = [];

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            switch (method!.Name)
            {
                case nameof(IApp.AppStartRoutine):
                    return Runner.StartRoutine((IEnumerator)arguments![0]!);
                case nameof(IApp.ShowAppMsg):
                    Messages.Add((string)arguments![0]!);
                    return null;
                default:
                    throw new NotSupportedException(method.Name);
            }
        }
    }
}
