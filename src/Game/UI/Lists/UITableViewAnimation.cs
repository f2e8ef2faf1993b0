using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>
/// The usual way in which the cells of a strip come and go. At the end a method of a target is called by its name.
/// </summary>
public static class UITableViewAnimation
{
    /// <summary>The cells fly in from the right.</summary>
    public static void TableViewEnter(
        HorizontalTabelView tableView,
        SceneObject target,
        string strCallback,
        string strAnimation
    )
    {
        var width = tableView.ColumnWidths.FirstOrDefault();
        new CellSlide(new Vector3(3 * width, 0, 0), 0.2f, Clip: strAnimation).Enter(
            tableView,
            target,
            strCallback
        );
    }

    /// <summary>The cells sink out of the strip.</summary>
    public static void TableViewExit(
        HorizontalTabelView tableView,
        SceneObject target,
        string strCallback,
        string strAnimation
    ) =>
        new CellSlide(new Vector3(0, -100, 0), 0.4f, Clip: strAnimation).Exit(
            tableView,
            target,
            strCallback
        );

    internal static void Enter(
        this CellSlide slide,
        HorizontalTabelView strip,
        SceneObject target,
        string method
    ) => slide.Enter(strip.List, () => Tell(target, method));

    internal static void Exit(
        this CellSlide slide,
        HorizontalTabelView strip,
        SceneObject target,
        string method
    ) => slide.Exit(strip.List, () => Tell(target, method));

    private static void Tell(SceneObject target, string method)
    {
        if (!target.IsGone() && method != "")
            target.Send(method);
    }
}
