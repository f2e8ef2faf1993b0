using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>How the ships of a military port's list come first: from far below, one after another.</summary>
public sealed class UIMilitaryPortTableViewAnimation : UIShipDispositionTableViewAnimation
{
    private UIMilitaryPortTableViewAnimation() { }

    public static new void TableViewEnter(
        HorizontalTabelView tableView,
        SceneObject target,
        string strCallback,
        string strAnimation
    )
    {
        var width = tableView.ColumnWidths.FirstOrDefault();
        new CellSlide(new Vector3(0, -8 * width, 0), 0.28f, 0.06f, Clip: strAnimation).Enter(
            tableView,
            target,
            strCallback
        );
    }
}
