/*
 * Hangs a named effect on an anchor when constructed and ends it once Run is called with a frame
 * at or past the computed end. The caller has to keep calling Run, and can tell from IsDestroy
 * when it may stop.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Replay;

/// <summary>What shows on a ship while a buff of her captain works.</summary>
public sealed class ReplayBuffEffect
{
    private readonly SceneObject? effect;
    private readonly int end;

    /// <param name="time">In seconds of the fight.</param>
    public ReplayBuffEffect(
        string name,
        SceneObject anchor,
        Vector3 position,
        float time,
        int startFrame
    )
    {
        effect = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.FIGHTTARGET, name);
        effect?.SetParent(anchor, keepWorld: false);
        effect?.LocalPosition = position;
        // Seconds become whole steps, rounded down, counted from the frame in which the buff
        // began.
        end = startFrame + (int)(time * 1000 / Fight.StepMilliseconds);
    }

    public bool IsDestroy { get; private set; }

    public void Run(int frame)
    {
        if (IsDestroy || frame < end)
            return;
        // Set before the check below, so the buff also ends when its effect has already gone.
        IsDestroy = true;
        if (effect.IsGone())
            return;
        effect.Get<Animator>()?.SetBool("IsEnd", true);
        effect.Destroy(1.5f);
    }
}
