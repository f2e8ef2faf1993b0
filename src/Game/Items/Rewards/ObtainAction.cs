using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Items;

/// <summary>A picture that bursts out of a place, spins, flies to the counter of its resource and goes.</summary>
public sealed class ObtainAction : Component
{
    private const float BurstTime = 0.6f;
    private const float FlyTime = 0.8f;

    public RotationAction? _rotation_action;

    /// <summary>How far it bursts, in units of the world.</summary>
    public float Reach = 1;

    public RotationAction? RotationAction => _rotation_action;

    /// <summary>In the world.</summary>
    [Derived]
    public Vector3 MoveEndPositon { get; set; }

    public void SetEndPosition(Vector3 position)
    {
        MoveEndPositon = position;
        RotationAction?.RandomStartRotation(5, 5, 5);
        RunAction();
    }

    private void RunAction()
    {
        var random = Dice.Shared;
        Object.LocalRotation *= Angles.ToRotation(
            360 * new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle())
        );
        Object.LocalScale = Vector3.One;
        var aside = new Vector3(random.NextSingle() * 4 - 2, 2 + random.NextSingle(), 0);
        Tween
            .Move(Object, Object.Position + aside * Reach, BurstTime)
            .With(Ease.OutQuint)
            .Ends(MoveToEndPosition);
        Tween.Scale(Object, new Vector3(3.5f), BurstTime).With(Ease.InOutSine);
    }

    private void MoveToEndPosition()
    {
        Tween.Scale(Object, new Vector3(2.5f), FlyTime).With(Ease.InOutSine);
        Tween.Move(Object, MoveEndPositon, FlyTime).With(Ease.InSine).Ends(DestroySelf);
    }

    private void DestroySelf() => Object.Destroy();
}
