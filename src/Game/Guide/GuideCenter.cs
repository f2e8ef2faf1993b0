using Saltmere.Engine;

namespace Saltmere.Game.Guide;

/// <summary>Leads from a task to the window where it is done; the application carries it from the start.</summary>
public sealed class GuideCenter : Component;
