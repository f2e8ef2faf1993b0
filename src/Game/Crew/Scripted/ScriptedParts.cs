using Saltmere.Engine;

namespace Saltmere.Game.Crew;

/// <summary>Scripts add it to the window of a captain's level and fill its steps.</summary>
public sealed class UICaptionLevelWindow : Component
{
    protected override void OnCreated() { }

    protected override void OnStarted() { }

    protected override void OnFrame() { }
}

/// <summary>Scripts add it to a label of the command post's cards and fill its steps.</summary>
public sealed class UICommandPostLabelCell : Component
{
    protected override void OnCreated() { }

    protected override void OnStarted() { }

    protected override void OnFrame() { }
}
