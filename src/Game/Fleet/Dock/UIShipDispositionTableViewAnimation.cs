using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>How the lists of what a ship could carry change: the new cells come from the right, the old ones sink.</summary>
public class UIShipDispositionTableViewAnimation
{
    protected UIShipDispositionTableViewAnimation() { }

    public static void TableViewEnter(
        HorizontalTabelView tableView,
        SceneObject target,
        string strCallback,
        string strAnimation
    )
    {
        var width = tableView.ColumnWidths.FirstOrDefault();
        new CellSlide(new Vector3(6 * width, 0, 0), 0.3f, Clip: strAnimation).Enter(
            tableView,
            target,
            strCallback
        );
    }

    public static void TableViewExit(
        HorizontalTabelView tableView,
        SceneObject target,
        string strCallback,
        string strAnimation
    ) =>
        new CellSlide(new Vector3(0, -128, 0), 0.3f, 0, Clip: strAnimation, Wait: 0.05f).Exit(
            tableView,
            target,
            strCallback
        );
}
