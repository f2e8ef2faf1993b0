using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>Four arrows around an island that say: this can be moved.</summary>
public sealed class BuildSelectArrow : Component
{
    private const float Height = 60;

    private SceneObject? selectArrowPanel;
    private Vector2 lt;
    private Vector2 lb;
    private Vector2 rt;
    private Vector2 rb;

    /// <summary>The corners that they stand between, as the world's x and z.</summary>
    public void SetPosition(Vector2 lt, Vector2 lb, Vector2 rt, Vector2 rb) =>
        (this.lt, this.lb, this.rt, this.rb) = (lt, lb, rt, rb);

    public void SetActive(bool active) => selectArrowPanel?.SetActive(active);

    protected override void OnCreated()
    {
        selectArrowPanel = new SceneObject("Select", Object);
        selectArrowPanel.SetActive(false);
    }

    protected override void OnStarted()
    {
        Add((lb + lt) / 2, 180);
        Add((rb + rt) / 2, 0);
        Add((lt + rt) / 2, -90);
        Add((lb + rb) / 2, 90);
    }

    private void Add(Vector2 place, float turn)
    {
        var arrow = CreateArrow();
        arrow?.SetParent(selectArrowPanel);
        arrow?.LocalPosition = Object.PointToLocal(new Vector3(place.X, 0, place.Y)) with
        {
            Y = Height,
        };
        // However the island is turned, they point away from it.
        arrow?.Euler = new Vector3(0, turn, 0);
    }

    private static SceneObject? CreateArrow() =>
        AssetLoader.Instance.LoadSceneObject(AssetFamilyName.BUILDING, "Arrow");
}
