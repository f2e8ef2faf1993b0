using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Base of the cells of a <see cref="HorizontalTabelView"/>.</summary>
public class HorizontalTabelViewCell : Component, INeedsRect
{
    /// <summary>Cells of one identifier serve for each other; without one they are destroyed when they leave.</summary>
    public virtual string reuseIdentifier => GetType().Name;
}
