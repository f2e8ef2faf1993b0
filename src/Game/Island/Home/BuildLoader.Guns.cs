using Saltmere.Core.Data;

namespace Saltmere.Game.Island;

/// <summary>Guns on the gun platforms.</summary>
public sealed partial class BuildLoader
{
    /// <param name="isPreview">The list has types, not the player's own guns.</param>
    public void InitGun(BuildObject build, IReadOnlyList<int> guns, bool isPreview)
    {
        if (!BUILD_TYPE.IsGunPlatform(build.BuildType))
            return;
        for (var i = 0; i < guns.Count; i++)
            PlatformGuns.Mount(
                build,
                i + 1,
                isPreview ? guns[i] : DataPool.Instance.bagDataMgr.GetGunType(guns[i])
            );
    }
}
