/*
 * Sets a world-map object in its place from the config tables, matching rows by the object's own
 * name, and fills it with loaded assets. OnCreated splits two cases by the parent's name: an
 * island loads its effects and model once through Load, which queues them on the
 * ResIslandLoaderManager above it. A decoration first gets only its place and an Extent; OnVisible
 * then loads its model and OnInvisible destroys it. Loads end in late callbacks, so they check
 * that the result is still wanted before attaching it.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>
/// Puts an object of the world map where the tables say and brings in its model and effects: an island's once, a
/// decoration's while it is in view.
/// </summary>
public sealed class ResIslandAndEffectLoad : Component
{
    /// <summary>
    /// The word that a table cell holds when it names no asset: a text of four letters, not a null
    /// reference.
    /// </summary>
    private const string None = "null";

    private SceneObject? islandTransform;
    private SceneObject? decoration;
    /// <summary>
    /// True from OnVisible to OnInvisible on a decoration; a load that ends outside that span
    /// throws its model away.
    /// </summary>
    private bool isWanted;

    /// <summary>The model of an island is on its way.</summary>
    [Derived]
    public bool IsAwaited { get; private set; }

    /// <summary>What decorates the sea lies below an object of this name.</summary>
    private bool IsDecoration => Object.Parent?.Name == "zhuangshi";

    public void LoadResIslandEffect()
    {
        var tables = ConfigResIslandEffectService.Instance;
        var row = tables
            .GetResIslandEffectDic()
            .Values.FirstOrDefault(each => each.Name == Object.Name);
        if (row == null || islandTransform?.Find("UIFX") is not { } container)
            return;
        (container.LocalPosition, container.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        container.LocalScale = Vector3.One;
        foreach (var effect in tables.GetEffects(row))
            if (effect.effectName != None)
                Load(
                    AssetFamilyName.UIFX,
                    effect.effectName,
                    container,
                    effect.pos,
                    effect.rot,
                    effect.scale
                );
    }

    public void LoadResIsland()
    {
        var tables = ConfigResIslandDataService.Instance;
        foreach (var row in tables.GetResIslandDataConfig().Values)
        {
            if (row.Name != Object.Name)
                continue;
            // Placed before the check on the model, so an island without one still stands where
            // its row says.
            Place(tables.GetIslandInfo(row));
            var model = tables.GetRESIslandConfigData(row);
            if (model.ISlandBlueprintName is null or None || islandTransform == null)
                break;
            // Set when the load is queued, not when it starts, so the wait in the queue counts
            // too. It goes back to false in the callback below, once the model has its parent and
            // place.
            IsAwaited = true;
            Load(
                AssetFamilyName.PVE_GUANKA,
                model.ISlandBlueprintName,
                islandTransform,
                model.LocalPosition,
                model.LocalEulerAngles,
                model.LocalScale,
                () =>
                {
                    IsAwaited = false;
                    Object.Get<MapSlot>()?.ShowLabels();
                }
            );
        }
    }

    /// <summary>Brings in the model of a decoration, unless the view has moved on before it comes.</summary>
    public void LoadDecorationIsland()
    {
        foreach (var row in Decoration())
            AssetLoader.Instance.LoadSceneObjectAsync(
                AssetFamilyName.ISLAND,
                row.IslandblueprintName,
                made =>
                {
                    // Hidden and shown again before the first load ends, a decoration has two
                    // loads under way: the first to arrive is kept, and the second finds it there
                    // and is destroyed. The same goes for two rows of one name.
                    if (IsDestroyed || !isWanted || !decoration.IsGone())
                    {
                        made.Destroy();
                        return;
                    }
                    made.SetParent(Object, keepWorld: false);
                    made.LocalPosition = Vector3.Zero;
                    decoration = made;
                }
            );
    }

    protected override void OnCreated()
    {
        if (IsDecoration)
        {
            Object.Add<Extent>();
            foreach (var row in Decoration())
                Place(ConfigDecorationIslandService.Instance.GetIslandInfo(row));
            return;
        }
        islandTransform = Object.Find("Island");
        LoadResIslandEffect();
        LoadResIsland();
    }

    protected override void OnVisible()
    {
        if (!IsDecoration)
            return;
        isWanted = true;
        if (decoration.IsGone())
            LoadDecorationIsland();
    }

    protected override void OnInvisible()
    {
        isWanted = false;
        decoration?.Destroy();
        decoration = null;
    }

    private IEnumerable<Core.Data.ConfigItemDEIslandConfigDdata> Decoration() =>
        Core
            .Data.ConfigManager.GetInstance()
            .DEIslandConfigDdata()
            .GetConfig()
            .Values.Where(row => row.Name == Object.Name);

    private void Place(ResIslandItemInfo place)
    {
        Object.LocalPosition = place.IslandLocalPosition;
        Object.LocalEuler = place.IslandLocalRotation;
        Object.LocalScale = place.IslandLocalScale;
    }

    /// <summary>
    /// Waits for its turn in the manager's queue, then loads and attaches one asset. It needs a
    /// ResIslandLoaderManager among the parents. The last argument runs once the transform is set,
    /// and is skipped if this component was destroyed meanwhile.
    /// </summary>
    private void Load(
        string family,
        string name,
        SceneObject parent,
        Vector3 position,
        Vector3 angles,
        Vector3 scale,
        Action? then = null
    ) =>
        Object
            .GetInParents<ResIslandLoaderManager>()!
            .Later(() =>
                AssetLoader.Instance.LoadSceneObjectAsync(
                    family,
                    name,
                    made =>
                    {
                        if (IsDestroyed)
                        {
                            made.Destroy();
                            return;
                        }
                        made.SetParent(parent, keepWorld: false);
                        (made.LocalPosition, made.LocalEuler) = (position, angles);
                        made.LocalScale = scale;
                        then?.Invoke();
                    }
                )
            );

    /// <summary>Shows nothing, and is seen wherever the decoration would be.</summary>
    private sealed class Extent : Renderer
    {
        /// <summary>
        /// Centred on the object, with fixed numbers that take no account of the scale set by
        /// Place. It gives a decoration something to come into view by while no model is loaded.
        /// </summary>
        public override Bounds Bounds => new(Object.Position, new Vector3(160, 60, 160));

        protected override void Draw(Pass pass, FrameData frame, Camera camera) { }
    }
}
