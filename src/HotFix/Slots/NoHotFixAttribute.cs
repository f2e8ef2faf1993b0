namespace Saltmere.HotFix;

/// <summary>Keeps the build from giving a class or a method its slots: it can't be replaced by a script.</summary>
[AttributeUsage(
    AttributeTargets.Class
        | AttributeTargets.Struct
        | AttributeTargets.Method
        | AttributeTargets.Constructor
)]
public sealed class NoHotFixAttribute : Attribute;
