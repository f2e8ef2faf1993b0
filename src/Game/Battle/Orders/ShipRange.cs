using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Orders;

/// <summary>Draws a circle around its object, such as the reach of a gun or a radar.</summary>
public sealed class ShipRange : Component
{
    private const float FinestStep = 0.0001f;

    public Color m_Color = new(0, 1, 0);

    /// <summary>World units.</summary>
    public float radius = 1;

    /// <summary>The angle between two points, in radians.</summary>
    public float theta = 0.1f;

    /// <summary>Draws it from the start.</summary>
    public bool IsPlay;

    private Lines? energyLine;

    public void SetRadius(float r)
    {
        radius = r;
        theta = MathF.Max(theta, FinestStep);
        energyLine ??= Make();
        energyLine.Color = m_Color;
        energyLine.Clear();
        var first = new Vector3(r, 0, 0);
        var last = first;
        for (var angle = 0f; angle < MathF.Tau; angle += theta)
        {
            var (z, x) = MathF.SinCos(angle);
            var next = new Vector3(x, 0, z) * r;
            energyLine.Add(last, next);
            last = next;
        }
        energyLine.Add(first, last);
    }

    public void SetRadiusAndColor(float r, Color color)
    {
        m_Color = color;
        SetRadius(r);
        DebugHelp.LogDebug("radius:{0}", r);
    }

    public void SetActive(bool flag) => energyLine?.Object.SetActive(flag);

    protected override void OnStarted()
    {
        if (IsPlay)
            SetRadius(radius);
    }

    protected override void OnDestroyed()
    {
        if (!energyLine.IsGone())
            energyLine.Object.Destroy();
    }

    private Lines Make() =>
        new SceneObject("Line", Object) { Layer = LayerIndexEnum.LAYER_SHIP }.Add<Lines>();
}
