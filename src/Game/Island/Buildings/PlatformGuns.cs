using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>The guns on a gun platform's model, in places counted from 1.</summary>
public static class PlatformGuns
{
    /// <summary>The types of the player's guns that belong on a platform; other buildings have none.</summary>
    public static IEnumerable<(int Slot, int Type)> Types(BuildObject build)
    {
        if (!BUILD_TYPE.IsGunPlatform(build.BuildType))
            yield break;
        var guns = DataPool.Instance.buildDataMgr.GetBuildItemById(build.BuildId)?.GunList ?? [];
        for (var i = 0; i < guns.Count; i++)
            yield return (i + 1, DataPool.Instance.bagDataMgr.GetGunType(guns[i]));
    }

    public static void Clear(BuildObject build)
    {
        var places = ConfigBuildService.Instance.GetBuildInfo(build.BuildType)?.GunNum ?? 0;
        for (var slot = 1; slot <= places; slot++)
            foreach (var gun in Place(build, slot)?.Children ?? [])
                gun.Destroy();
    }

    /// <summary>A type that doesn't exist leaves its place empty.</summary>
    public static void Mount(BuildObject build, int slot, int gunType)
    {
        if (
            Place(build, slot) is not { } place
            || ConfigGunService.Instance.GetGunInfo(gunType) is not { } row
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.GUNS, row.Model2) is not { } gun
        )
            return;
        gun.SetParent(place, keepWorld: false);
        gun.LocalPosition = Vector3.Zero;
        gun.LocalRotation = Quaternion.Identity;
    }

    private static SceneObject? Place(BuildObject build, int slot) =>
        build.BuildSceneObject.Find(
            "Build/GunParent/EmplacementGun0" + slot.ToString(CultureInfo.InvariantCulture)
        );
}
