using Saltmere.Core.Data;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Items;

/// <summary>Names the atlas with the icons of a kind of things.</summary>
public sealed class ConfigRewardServer
{
    /// <summary>The atlas, also put into the target; empty for kinds without one, and the target stays.</summary>
    public static string GetRewardTypeBundleName(ref string target, int bag_type)
    {
        var atlas = bag_type switch
        {
            BagType.Type.Equip => AssetFamilyName.ATLAS_EQUIP,
            BagType.Type.Gun => AssetFamilyName.ATLAS_GUN,
            BagType.Type.Plane => AssetFamilyName.ATLAS_PLANE,
            BagType.Type.ShipSkin => AssetFamilyName.ATLAS_SHIPSKIN,
            BagType.Type.Captain => AssetFamilyName.ATLAS_CAPTAIN,
            BagType.Type.Salior => AssetFamilyName.ATLAS_SAILOR,
            BagType.Type.Ship => AssetFamilyName.ATLAS_SHIP,
            _ => "",
        };
        if (atlas != "")
            target = atlas;
        return atlas;
    }
}
