using System.Reflection;

namespace Saltmere.Game.Sdk.Java;

/// <summary>
/// A game object that Java calls back through one of its interfaces: the public methods of the derived class have the
/// names and arguments of that interface. Java calls on threads of its own.
/// </summary>
public abstract class JavaProxy(string javaInterface)
{
    /// <summary>Runs what an answer sets off on the main thread, one answer a frame.</summary>
    protected static void Hand(Action answer) => OrbekSDK.Hand(answer);

    /// <summary>Java's side of a call.</summary>
    internal object? Invoke(string method, params object?[] args)
    {
        var found =
            GetType()
                .GetMethods(BindingFlags.Public | BindingFlags.Instance)
                .FirstOrDefault(each => each.Name == method && Takes(each.GetParameters(), args))
            ?? throw new MissingMethodException(javaInterface, method);
        var given = found.GetParameters().Zip(args, (wanted, value) => ForGame(wanted, value));
        var result = found.Invoke(this, BindingFlags.DoNotWrapExceptions, null, [.. given], null);
        return JavaCalls.ToJava(result);
    }

    private static bool Takes(ParameterInfo[] wanted, object?[] given) =>
        wanted.Length == given.Length
        && wanted.Zip(given).All(pair => Takes(pair.First.ParameterType, pair.Second));

    private static bool Takes(Type wanted, object? given) =>
        given == null ? !wanted.IsValueType
        : wanted == typeof(JavaObject) ? !JavaCalls.IsPlain(given)
        : wanted.IsInstanceOfType(given);

    private static object? ForGame(ParameterInfo wanted, object? value) =>
        value != null && wanted.ParameterType == typeof(JavaObject) ? new JavaObject(value) : value;
}
