using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Island;

namespace Saltmere.Game.Battle.Screen;

/// <summary>What a building has left, shown over it.</summary>
public sealed class Blood : Component
{
    private static readonly Vector3 Above = new(0, 160, 0);

    private SceneObject? target;

    /// <summary>The filled part of the bar.</summary>
    public Image? Slider;

    public void Init(SceneObject? parent, int bloodColorType)
    {
        Object.SetParent(parent);
        Object.LocalScale = Vector3.One;
        Slider?.Color = FightBloodColorManager.Instance.GetColor(bloodColorType);
    }

    public void SetTarget(SceneObject target) => this.target = target;

    public void SetValue(float value) => Slider?.Amount = value;

    public void SetParent(SceneObject parent)
    {
        Object.SetParent(parent, keepWorld: false);
        Object.LocalPosition = Above;
    }

    /// <summary>
    /// Close above the roof, as the port's signs: higher up, it would lie over the building behind. Without its building it
    /// stays where it was.
    /// </summary>
    protected override void OnSettle()
    {
        if (target.IsGone())
            return;
        var roof = new Vector3(0, Roof.HeightOf(target.Find("Build") ?? target), 0);
        Object.Position = Overhead.Place(target.Position + roof);
    }
}
