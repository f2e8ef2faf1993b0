using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>The truck of an island; there is none until it has a road.</summary>
public sealed class IslandTruckObj
{
    private IReadOnlyList<Vector3> pathList = [];
    private bool isLoading;

    public SceneObject? Truck { get; private set; }

    /// <param name="callback">Comes at the road's end.</param>
    public void SetFlyPath(IReadOnlyList<Vector3> pathList, Action callback, SceneObject parent)
    {
        this.pathList = pathList;
        if (!Truck.IsGone())
            Truck.Get<IslandTruckPath>()!.SetPath(pathList, callback);
        else if (!isLoading)
        {
            isLoading = true;
            AssetLoader.Instance.LoadSceneObjectAsync(
                AssetFamilyName.ISLANDPATH,
                "Vosk_KaChe",
                made => Start(made, callback, parent)
            );
        }
    }

    private void Start(SceneObject made, Action callback, SceneObject parent)
    {
        isLoading = false;
        // The island may be gone by now.
        if (parent.IsDestroyed)
        {
            made.Destroy();
            return;
        }
        Truck = made;
        made.SetParent(parent);
        made.Add<IslandTruckPath>().SetPath(pathList, callback);
    }
}
