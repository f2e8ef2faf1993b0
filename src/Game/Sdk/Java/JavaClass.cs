namespace Saltmere.Game.Sdk.Java;

/// <summary>A class of the phone's system or of a kit, by its full Java name; a nested one stands behind a "$".</summary>
public sealed class JavaClass(string name)
{
    private readonly Type type = JavaClasses.Find(name);

    public string Name => name;

    public JavaObject New(params object?[] args) => new(JavaCalls.New(type, args));

    public void CallStatic(string method, params object?[] args) =>
        JavaCalls.Call(type, null, method, args);

    /// <summary>The result as text, number, truth value, bytes or <see cref="JavaObject"/>; null when Java gave none.</summary>
    public T CallStatic<T>(string method, params object?[] args) =>
        JavaCalls.ToGame<T>(JavaCalls.Call(type, null, method, args));

    public T GetStatic<T>(string field) => JavaCalls.ToGame<T>(JavaCalls.Get(type, null, field));
}
