namespace Saltmere.Game.Tests.Chance;

/// <summary>What a finger does with a thing, or from <see cref="Pull"/> on without one.</summary>
internal enum Gesture
{
    Tap,
    Hold,
    Throw,
    Pull,
    TapAnywhere,
    Scroll,
    GoBack,
    Type,
}

/// <summary>Something done at a place.</summary>
/// <param name="Thing">Empty where the gesture needs none.</param>
internal readonly record struct Step(string Place, string Thing, Gesture Gesture);
