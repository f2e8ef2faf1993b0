using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Scales, fades and moves objects over a time; the scripts use it too.</summary>
public sealed class ItweeCommonUtil
{
    private ItweeCommonUtil() { }

    public static ItweeCommonUtil Instance { get; } = new();

    public void DoScale(SceneObject trans, float time, Vector3 scale) =>
        Tween.Scale(trans, scale, time);

    /// <summary>Fades to an opacity, or from it back to the present one.</summary>
    public void DoFade(SceneObject trans, float alpha, float time, bool isTo)
    {
        if (isTo)
            Tween.Fade(trans, alpha, time);
        else
            Tween.Fade(trans, OpacityOf(trans), time).From(alpha);
    }

    /// <summary>Moves to a place, or from it back to the present one.</summary>
    public void DoMove(SceneObject go, Vector3 position, float time, bool isTo)
    {
        if (isTo)
            Tween.Move(go, position, time);
        else
            Tween.Move(go, go.Position, time).From(position);
    }

    private static float OpacityOf(SceneObject trans) =>
        trans
            .GetAllInChildren<Component>()
            .Select(Opacity.Of)
            .FirstOrDefault(opacity => opacity != null)
        ?? 1;
}
