using System.Collections;
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The star beside the pass's level, to which those of the tasks fly.</summary>
public sealed class BattlePassStars : Component
{
    private const float FlyTime = 0.6f;

    /// <summary>From one star to the next.</summary>
    private const float IntervalTime = 0.6f;

    /// <summary>From a star's start to its light.</summary>
    private const float DelayTime = 0.57f;

    /// <param name="stars">Where they are now.</param>
    public void Fly(List<Vector3> stars) => StartRoutine(PlayStarMoveUIFX(stars));

    private IEnumerator PlayStarMoveUIFX(List<Vector3> stars)
    {
        foreach (var star in stars)
        {
            var trail = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.UIFX,
                "FX_BattlePass_Levelup_Trail"
            );
            if (trail != null)
            {
                // The list changes meanwhile, so the star doesn't belong to it.
                trail.SetParent(UIManager.Instance.GetCurrentCanvas()!.Object, keepWorld: false);
                trail.Position = star;
                trail.Destroy(2);
                Tween.Move(trail, Object.Position, FlyTime).With("easeInOutQuad");
            }
            CallLater(nameof(InvolePalyANimation), DelayTime);
            yield return Wait.Seconds(IntervalTime);
        }
    }

    private void InvolePalyANimation() =>
        Object
            .GetOrAdd<UIFXBlueprintLoad>()
            .SetBlueprintName("FX_BattlePass_Levelup_Star", effect => effect.Destroy(2));
}
