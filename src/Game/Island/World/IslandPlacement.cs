using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Where an object of the world map stands.</summary>
public sealed class ResIslandItemInfo
{
    public Vector3 IslandLocalPosition { get; private set; }

    /// <summary>Angles in degrees.</summary>
    public Vector3 IslandLocalRotation { get; private set; }

    public Vector3 IslandLocalScale { get; private set; }

    public void InitResIslandItemInfo(
        Vector3 localposition,
        Vector3 localrotation,
        Vector3 localscale
    )
    {
        IslandLocalPosition = localposition;
        IslandLocalRotation = localrotation;
        IslandLocalScale = localscale;
    }
}

/// <summary>The model that belongs into an object of the world map, and where it stands there.</summary>
public sealed class RESIslandConfigData
{
    public string? ISlandBlueprintName;
    public Vector3 LocalPosition;
    public Vector3 LocalScale;
    public Vector3 LocalEulerAngles;
}

/// <summary>An effect that belongs to an object of the world map.</summary>
public sealed class ResIslandEffectData(
    string effectName,
    Vector3 pos,
    Vector3 rot,
    Vector3 scale,
    string ownerName
)
{
    public string effectName = effectName;
    public Vector3 pos = pos;
    public Vector3 rot = rot;
    public Vector3 scale = scale;
    public string ownerName = ownerName;

    /// <summary>The effect itself, once it is made.</summary>
    public SceneObject? effectGo;
}
