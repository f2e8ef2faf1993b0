/*
 * Draws a square outline as a child object that exists only while the component is enabled.
 * Enabling builds it, disabling destroys it, and a new size rebuilds it at once or, while
 * disabled, waits in cellWidth for the next enabling.
 */
using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>The outline of an island's square: green where the island may stand, red where it mustn't.</summary>
public sealed class BuildRange : Component
{
    private const float Height = 20;
    private const float LineWidth = 1.6f;

    public static readonly Color Free = new(0, 1, 0);
    public static readonly Color Forbidden = new(1, 0, 0);

    private int cellWidth = 20;
    private Lines? energyLine;

    public void SetSize(int cellWidth, int cellHeight)
    {
        this.cellWidth = cellWidth;
        if (energyLine != null)
            Rebuild();
    }

    /// <summary>
    /// Does nothing while disabled, as there is no line to colour.
    /// </summary>
    public void SetLineColor(Color color) => energyLine?.Color = color;

    protected override void OnEnabled() => Rebuild();

    protected override void OnDisabled()
    {
        energyLine?.Object.Destroy();
        energyLine = null;
    }

    /// <summary>
    /// Each rebuild starts green again, so a caller that wants red must set it after SetSize or
    /// after enabling.
    /// </summary>
    private void Rebuild()
    {
        energyLine?.Object.Destroy();
        energyLine = new SceneObject("Line", Object)
        {
            Layer = LayerIndexEnum.LAYER_BUILD_RANGE,
        }.Add<Lines>();
        energyLine.Color = Free;
        energyLine.Width = LineWidth;
        var half = cellWidth * BuildPositionUtil.WidthOneCell / 2;
        Vector3[] corners =
        [
            new(-half, Height, -half),
            new(-half, Height, half),
            new(half, Height, half),
            new(half, Height, -half),
        ];
        // The remainder closes the square: the last step, i = 3, joins corner 3 to corner 0.
        for (var i = 0; i < corners.Length; i++)
            energyLine.Add(corners[i], corners[(i + 1) % corners.Length]);
    }
}
