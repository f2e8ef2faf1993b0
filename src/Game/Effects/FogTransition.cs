/*
 * Covers a change of scene with one fog object that has a closing and a clearing animation.
 * OnCreated loads it, OnEnter closes the fog, and OnExit clears it and hides the object later.
 */
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Effects;

/// <summary>Lets fog roll over the scene that is left, and clear up over the next one.</summary>
public sealed class FogTransition : BaseTransition
{
    private const string Closing = "FX_Fogopen";
    private const string Clearing = "FX_Fogclose";

    private Animation? m_FogAnimation;

    /// <summary>
    /// True unless the closing animation is playing, so a fog that failed to load holds nothing up.
    /// </summary>
    public override bool IsFinish =>
        m_FogAnimation is not { IsPlaying: true, Current.Name: Closing };

    public override void OnEnter()
    {
        base.OnEnter();
        m_FogAnimation?.Object.SetActive(true);
        m_FogAnimation?.Play(Closing);
        // Drops a SetInvisible still pending from an earlier exit, which would hide the fog in the
        // middle of closing.
        CancelCalls();
    }

    public override void OnExit()
    {
        m_FogAnimation?.Play(Clearing);
        CallLater(nameof(SetInvisible), 3);
        base.OnExit();
    }

    public void SetInvisible() => m_FogAnimation?.Object.SetActive(false);

    protected override void OnCreated()
    {
        var fog = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.TRANSITION, "FX_Fog");
        fog?.SetParent(Object, keepWorld: false);
        m_FogAnimation = fog?.Get<Animation>();
        m_FogAnimation?.Stop();
    }
}
