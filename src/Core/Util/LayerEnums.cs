/*
 * Resolves layer names to indexes and to bit masks once, when each class is initialised, and keeps
 * the results for the whole run. The names must therefore be known to the engine before the first
 * access.
 */
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>The layers that the game's objects lie on.</summary>
public static class LayerIndexEnum
{
    /// <summary>
    /// An index is a plain number and must not be passed where a mask is expected: index 3 read as
    /// a mask would mean the bits of layers 0 and 1.
    /// </summary>
    public static readonly int LAYER_SHIP = Layers.Find("Ship");
    public static readonly int LAYER_SEA = Layers.Find("Sea");
    public static readonly int LAYER_BUILD = Layers.Find("Build");
    public static readonly int LAYER_BUILD_RANGE = Layers.Find("BuildRange");
    public static readonly int LAYER_ISLAND = Layers.Find("Island");
    public static readonly int LAYER_UI = Layers.Find("UI");
    public static readonly int LAYER_3DUI = Layers.Find("3DUI");
    /// <summary>
    /// Fixed rather than looked up by name.
    /// </summary>
    public static readonly int LAYER_DEFAULT = 0;
    public static readonly int LAYER_HIGH_PRIORITY_BUILD = Layers.Find("HighPriorityBuild");
    public static readonly int LAYER_UI_EXHIBITION_MODEL = Layers.Find("UIExhibitionModel");
    public static readonly int LAYER_ENEMY_MISSILE_CHECK = Layers.Find("EnemyMissileCheckLayer");
    public static readonly int LAYER_MISSILE_CHECK = Layers.Find("MissileCheckLayer");
    public static readonly int LAYER_WATER = Layers.Find("Water");
}

/// <summary>The layers that rays and cameras look for, as bits.</summary>
public static class LayerMaskEnum
{
    public static readonly uint LAYERMASK_SHIP = Layers.Mask("Ship");
    public static readonly uint LAYERMASK_SEA = Layers.Mask("Sea");
    public static readonly uint LAYERMASK_ISLAND = Layers.Mask("Island");
    public static readonly uint LAYERMASK_ENEMY_MISSILE_CHECK = Layers.Mask(
        "EnemyMissileCheckLayer"
    );
    public static readonly uint LAYERMASK_MISSILE_CHECK = Layers.Mask("MissileCheckLayer");
    /// <summary>
    /// One mask for both layers, so a single query can cover island and sea.
    /// </summary>
    public static readonly uint LAYERMASK_ISLAND_SEA = Layers.Mask("Island", "Sea");
}
