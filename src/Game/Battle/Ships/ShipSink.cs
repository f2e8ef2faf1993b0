using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Ships;

/// <summary>The picture of a ship that goes down: she runs out, then sinks by the bow.</summary>
public sealed class ShipSink : Component
{
    private const float RunsOut = 3;
    private const float Sinks = 10;

    /// <summary>Called before her object ends.</summary>
    [Derived]
    public Action? Ended { get; set; }

    /// <summary>Somebody watches how the water closes over her.</summary>
    [Derived]
    public bool IsSeen { get; set; } = true;

    public void MoveEnd()
    {
        if (IsSeen)
            CloseOver();
        Tween
            .Move(Object, Object.Position - new Vector3(0, 50, 0), Sinks)
            .With(Ease.InQuad)
            .Ends(Object, nameof(SinkConcomplete));
        var turn = Object.Rotation * Angles.ToRotation(-30, 0, 0);
        Tween.Rotate(Object, turn, Sinks).With(Ease.InOutSine).After(0.2f);
    }

    public void SinkConcomplete()
    {
        Ended?.Invoke();
        Object.SetActive(false);
        Object.Destroy(0.1f);
    }

    private void CloseOver()
    {
        foreach (var smoke in Object.GetAllInChildren<ParticleSystem>())
            smoke.Stop();
        var water = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.FIGHTEFFECTS, "Sinking");
        water?.PlaceAt(Object.Position with { Y = 0 }, Object.Rotation);
        water?.Destroy(Sinks + 6);
    }

    protected override void OnStarted() =>
        Tween
            .Move(Object, Object.Position + Object.Forward * 60, RunsOut)
            .With(Ease.OutQuad)
            .Ends(Object, nameof(MoveEnd));
}
