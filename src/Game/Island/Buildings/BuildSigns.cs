using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>What can hang over a building.</summary>
public enum BuildSign
{
    /// <summary>How long the work on it still takes.</summary>
    Work,

    /// <summary>What it has yielded.</summary>
    Yield,

    /// <summary>It lacks guns, planes or ships; gives way to any other.</summary>
    Empty,
}

/// <summary>Keeps a building's signs close above its roof.</summary>
public sealed class BuildSigns : Component
{
    /// <summary>The share of the usual distance from which they shrink, down to what a finger still meets.</summary>
    private const float FullSizeDistance = 0.75f;
    private const float Smallest = 0.7f;

    private readonly SortedList<BuildSign, UIFollow> signs = [];

    public static void Hang(
        SceneObject building,
        BuildSign kind,
        SceneObject sign,
        SceneObject holder
    )
    {
        sign.SetParent(holder, keepWorld: false);
        var follow = sign.GetOrAdd<UIFollow>();
        follow.SetTarget(building);
        building.GetOrAdd<BuildSigns>().signs[kind] = follow;
    }

    /// <summary>Hides the signs of all buildings but the chosen one's work, or shows them again.</summary>
    public static void Show(bool isShown, SceneObject? chosen = null)
    {
        var canvas = World.Current.Find("Canvas");
        canvas?.Find("PanelBuildGain")?.SetActive(isShown);
        foreach (
            var work in canvas
                ?.Find("PanelBuildUpgrade")
                ?.GetAllInChildren<UIFollow>(inactive: true)
                ?? []
        )
            work.Object.SetActive(isShown || work.TargetObject == chosen);
    }

    protected override void OnFrame()
    {
        // A new level brings a new model, and with it another height.
        var offset = new Vector3(0, Roof.HeightOf(Object.Find("Build") ?? Object), 0);
        var size = Size;
        var isTaken = false;
        foreach (var (kind, sign) in signs)
        {
            if (sign.IsGone() || !sign.Object.IsActive)
                continue;
            sign.Offset = offset;
            sign.Object.LocalScale = size;
            sign.IsAside = kind == BuildSign.Empty && isTaken;
            isTaken = true;
        }
    }

    private Vector3 Size =>
        Camera.Main is { } camera
            ? new Vector3(
                Math.Clamp(
                    FullSizeDistance
                        * Const.CMAERADEFAULTDISTANCE
                        / Vector3.Distance(camera.Object.Position, Object.Position),
                    Smallest,
                    1
                )
            )
            : Vector3.One;
}
