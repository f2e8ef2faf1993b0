using System.Collections;
using Saltmere.Core.Logging;
using Saltmere.Core.Time;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Its level, its guns and the work on it.</summary>
public sealed partial class BuildObject
{
    private int upEndTime;

    /// <summary>When the work on it ends, in server seconds; below 2 there is none. Writing it sets the site up or takes it away.</summary>
    public int UpEndTime
    {
        get => upEndTime;
        set
        {
            upEndTime = value;
            DebugHelp.LogDebug(
                "UpEndTime type:{0} end:{1} now:{2}",
                BuildType,
                value,
                TimeSync.Instance.GetServerTime()
            );
            BuildSceneObject.Get<BuildUpgrade>()?.Destroy();
            if (value < 2)
                return;
            var work = BuildSceneObject.Add<BuildUpgrade>();
            work.InitLayer = GetBuild()?.Layer ?? 0;
            work.ID = BuildId;
            work.BuildType = BuildType;
            work.Level = Lv;
            work.SetEndTime(value + 1);
            work.SetSize(GetRotateWidth(), GetRotateHeight());
            work.OnBuildDirectUpgrade = OnBuildDirectUpgradeClick;
        }
    }

    /// <summary>Shows the model of its level, with its guns.</summary>
    public void ReloadBlueprint()
    {
        var old = GetBuild();
        var model = BuildObjectCreator.CreateBuildBlueprint(BuildType, Lv, BuildId, false);
        model?.SetParent(BuildSceneObject, keepWorld: false);
        if (old != null)
        {
            model?.Layer = old.Layer;
            model?.SetActive(old.IsActive);
            old.DestroyNow();
        }
        foreach (var gun in PlatformGuns.Types(this))
            PlatformGuns.Mount(this, gun.Slot, gun.Type);
    }

    /// <summary>Puts its guns up anew, one a frame.</summary>
    public IEnumerator ReloadGun()
    {
        PlatformGuns.Clear(this);
        foreach (var gun in PlatformGuns.Types(this))
        {
            yield return null;
            if (BuildSceneObject.IsDestroyed)
                yield break;
            PlatformGuns.Mount(this, gun.Slot, gun.Type);
        }
    }

    public void DirectUpgrade() => new BuildingUpgradeRequest().DirectUpgrade(BuildId);

    public void OnBuildDirectUpgradeClick() => OnBuildDirectUpgrade?.Invoke(this);

    public void OnBuildGainClick(Label? num) => OnBuildGain?.Invoke(this, num);
}
