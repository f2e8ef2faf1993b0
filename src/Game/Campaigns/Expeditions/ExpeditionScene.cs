/*
 * Runs the scene for one expedition base. The map stores the base's id in UIExpeditionManager
 * before it leads here, and the switch window reads it at its start to choose what opens next. The
 * camera follower works apart from both and stays idle until a ship is bound.
 */
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>The sea off a base, where fleets gather and sail.</summary>
public sealed class ExpeditionScene : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.OnStack;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SoundManager.Instance.PlayBackgroundMusic("Loop", true);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        StartRoutine(
            AssetLoader.Instance.LoadAssetBundleAsync("atlas/" + AssetFamilyName.UICOMMON)
        );
    }
}

/// <summary>Opens the window that fits what the base does.</summary>
public sealed class UIExpeditionSwitchWindow : UIWindow
{
    protected override void OnStarted()
    {
        base.OnStarted();
        var expeditions = UIExpeditionManager.GetInstance();
        // The tap on the map set this; clearing it before the choice covers the way back to the
        // map too.
        expeditions.SetNowOpenExpeditionScene(false);
        // A resting or unopened base gives null, as no window fits it, and the player returns to
        // the map.
        var window = UIExpeditionManager.GetExpeditionStateByBaseId(
            expeditions.GetNowOperationExpeditionBaseId()
        ) switch
        {
            ExpeditionState.IDLE => "UIExpeditionMain",
            ExpeditionState.IN_EXPEDITION or ExpeditionState.IN_COMPLETE => "UIOnAnExpedition",
            _ => null,
        };
        if (window == null)
            WayBack.Back(AssetFamilyName.SCENE_RESISLAND);
        else
            UIManager.Instance.PushWindow(AssetFamilyName.UIRESISLAND, window);
    }
}

/// <summary>Has the camera go along with a ship, from where it looks at her.</summary>
public sealed class UIExpeditionCameraFollowShip : Component
{
    private SceneObject? playerTransform;
    private System.Numerics.Vector3 deviation;

    /// <summary>
    /// The offset is taken once, here, so the camera must already stand where it should look from.
    /// </summary>
    public void BindShip(SceneObject shipTransform) =>
        (playerTransform, deviation) = (shipTransform, Object.Position - shipTransform.Position);

    public void UnBindShip() => playerTransform = null;

    protected override void OnLateFrame()
    {
        // With no ship bound the comparison is null == false, which fails, so the camera stays
        // put.
        if (playerTransform?.IsGone() == false)
            Object.Position = playerTransform.Position + deviation;
    }
}
