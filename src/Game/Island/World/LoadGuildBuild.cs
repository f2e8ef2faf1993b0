using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>Puts a building's model into a place of the guild's map.</summary>
public sealed class LoadGuildBuild : Component
{
    /// <summary>Empty for the one that its object is named after.</summary>
    public string loadBuildName = "";

    protected override void OnStarted() =>
        AssetLoader.Instance.LoadSceneObjectAsync(
            AssetFamilyName.BUILDING,
            loadBuildName == "" ? Object.Name : loadBuildName,
            made =>
            {
                if (IsDestroyed)
                {
                    made.Destroy();
                    return;
                }
                made.SetParent(Object, keepWorld: false);
                made.LocalPosition = Vector3.Zero;
                made.LocalRotation = Quaternion.Identity;
            }
        );
}
