using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Battle.Ships;

public static class Funnels
{
    /// <summary>Lets all funnels of a ship smoke, and answers what the pool has lent for it.</summary>
    /// <param name="model">The part of her that has them.</param>
    public static List<SceneObject> Smoke(SceneObject? model, EffectPool? pool)
    {
        var lent = new List<SceneObject>();
        for (var i = 1; model?.Find($"Chimney{i:00}") is { } funnel; i++)
            if (pool?.GetTransform("Fx_maoyan") is { } smoke)
            {
                smoke.SetParent(funnel, keepWorld: false);
                smoke.LocalPosition = Vector3.Zero;
                smoke.LocalEuler = Vector3.Zero;
                lent.Add(smoke);
            }
        return lent;
    }
}
