using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Ships;

/// <summary>What belongs to every ship that is seen under way, in a fight and when it is watched again.</summary>
public static class ShipLooks
{
    /// <summary>How broad the ship is for which the wake was drawn.</summary>
    private const float UsualBreadth = 21;

    /// <summary>Where the wake begins, as a share of her length behind her middle.</summary>
    private const float Stern = 0.42f;

    /// <summary>Lets all funnels smoke, and answers what the pool has lent for it.</summary>
    /// <param name="model">The part of her that has the funnels.</param>
    public static List<SceneObject> Smoke(SceneObject? model, EffectPool? pool)
    {
        var lent = new List<SceneObject>();
        for (var i = 1; model?.Find($"Chimney{i:00}") is { } chimney; i++)
            if (pool?.GetTransform("Fx_maoyan") is { } smoke)
            {
                smoke.SetParent(chimney, keepWorld: false);
                smoke.LocalPosition = Vector3.Zero;
                smoke.LocalEuler = Vector3.Zero;
                lent.Add(smoke);
            }
        return lent;
    }

    /// <summary>The churned water behind her, as broad as she is.</summary>
    /// <param name="model">The part of her that has the hull.</param>
    public static void AddWake(SceneObject ship, SceneObject? model)
    {
        var wake = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.FIGHTEFFECTS, "ShipTrail");
        if (wake == null || model == null)
            return;
        var hull = HullOf(model);
        wake.SetParent(ship, keepWorld: false);
        wake.LocalPosition = new Vector3(0, 0, hull.Center.Z - hull.Size.Z * Stern);
        foreach (var trail in wake.GetAllInChildren<Trail>())
            trail.Width *= hull.Size.X / UsualBreadth;
    }

    public static Bounds HullOf(SceneObject model) =>
        (model.Find("Ship") ?? model).GetInChildren<MeshRenderer>()!.Mesh!.Bounds;
}
