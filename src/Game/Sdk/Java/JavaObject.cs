namespace Saltmere.Game.Sdk.Java;

/// <summary>A handle of a Java object; the object lives as long as the handle.</summary>
public sealed class JavaObject
{
    internal JavaObject(object target) => Target = target;

    /// <summary>The C# object that answers on this platform.</summary>
    internal object Target { get; }

    public void Call(string method, params object?[] args) =>
        JavaCalls.Call(Target.GetType(), Target, method, args);

    /// <summary>The result as text, number, truth value, bytes or another handle; null when Java gave none.</summary>
    public T Call<T>(string method, params object?[] args) =>
        JavaCalls.ToGame<T>(JavaCalls.Call(Target.GetType(), Target, method, args));

    public T Get<T>(string field) =>
        JavaCalls.ToGame<T>(JavaCalls.Get(Target.GetType(), Target, field));

    /// <summary>The object's own text form.</summary>
    public override string ToString() => Target.ToString() ?? "";
}
