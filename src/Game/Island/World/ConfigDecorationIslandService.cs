using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Island;

/// <summary>Reads where the islands that only decorate the world map stand.</summary>
public sealed class ConfigDecorationIslandService
{
    private static ConfigDecorationIslandService? s_ConfigDecorationIslandService;

    public static ConfigDecorationIslandService Instance
    {
        get => s_ConfigDecorationIslandService ??= new();
        set { }
    }

    public ResIslandItemInfo GetIslandInfo(ConfigItemDEIslandConfigDdata config)
    {
        var place = new ResIslandItemInfo();
        place.InitResIslandItemInfo(
            config.LocalPosition.ToVector3(),
            config.LocalRotation.ToVector3(),
            config.LocalScale.ToVector3()
        );
        return place;
    }

    /// <summary>Sets one component: 0 x, 1 y, 2 z.</summary>
    public void GetVector3(int index, float value, ref Vector3 vector3)
    {
        if (index is >= 0 and <= 2)
            vector3[index] = value;
    }
}
