namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// What may stand behind a slash after the name of a sample, each for a state that the plain one doesn't show. Tests open
/// them all.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class ChoicesAttribute(params string[] names) : Attribute
{
    public IReadOnlyList<string> Names => names;
}
