namespace Saltmere.Engine;

/// <summary>The names of the layers, by which cameras and rays choose what they meet.</summary>
public static class Layers
{
    public const int Missing = -1;

    /// <summary>At most 32; a layer's number is its place.</summary>
    public static IReadOnlyList<string> Names { get; set; } =
    [
        "Default",
        "Water",
        "UI",
        "3DUI",
        "UIExhibitionModel",
        "Sea",
        "Island",
        "Ship",
        "Build",
        "BuildRange",
        "HighPriorityBuild",
        "MissileCheckLayer",
        "EnemyMissileCheckLayer",
        "DarkArea",
    ];

    public static int Find(string name)
    {
        for (var i = 0; i < Names.Count; i++)
            if (Names[i] == name)
                return i;
        return Missing;
    }

    /// <summary>The bits of several layers; unknown names have none.</summary>
    public static uint Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0u;
        foreach (var name in names)
            if (Find(name) is var layer and not Missing)
                mask |= 1u << layer;
        return mask;
    }
}
