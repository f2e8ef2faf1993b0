using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Base of the cells of a <see cref="TableView"/>.</summary>
public class TableViewCell : Component, INeedsRect
{
    /// <summary>Cells of one identifier serve for each other.</summary>
    public virtual string reuseIdentifier => GetType().Name;
}
