using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>How the ships of a military port's list come first, and how they can go.</summary>
public static class UIMilitaryPortTableViewAnimation
{
    /// <summary>They rise from far below, one after another.</summary>
    public static void TableViewEnter(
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

    /// <summary>They sink together.</summary>
    public static void TableViewExit(
        HorizontalTabelView tableView,
        SceneObject target,
        string strCallback,
        string strAnimation
    ) =>
        UIShipDispositionTableViewAnimation.TableViewExit(
            tableView,
            target,
            strCallback,
            strAnimation
        );
}
