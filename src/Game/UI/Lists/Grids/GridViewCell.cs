using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Base of the cells of a <see cref="GridView"/>.</summary>
public class GridViewCell : Component, INeedsRect
{
    public virtual string reuseIdentifier => GetType().Name;
}
