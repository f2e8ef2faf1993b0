using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>Plays a clip with sparks at a click; until it ends, the button doesn't answer.</summary>
public sealed class UIButtonAnimation : Component
{
    /// <summary>The clip's name among those of the object's animation.</summary>
    public string ClickClip { get; set; } = "Click";

    private Button? Button;
    private Animation? ButtonAnimation;
    private SceneObject? particleObject;

    public Signal onEndAnimationEvent { get; } = new();

    /// <summary>The sparks, loaded when first needed; null when there are none.</summary>
    public SceneObject? ParticleObject
    {
        get
        {
            if (!particleObject.IsGone())
                return particleObject;
            particleObject = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.UIFX,
                "UICommonButtonSmall"
            );
            if (particleObject != null)
                particleObject.LocalPosition = new Vector3(0, -1000, 0);
            return particleObject;
        }
    }

    public void SetButtonSprite(Sprite sprite) => Object.Get<Image>()!.Sprite = sprite;

    public void ClickAction()
    {
        ButtonAnimation?.Play(ClickClip);
        AddParticle();
        SetEnable(false);
    }

    public void AddParticle()
    {
        if (ParticleObject is not { } particle)
            return;
        particle.SetParent(Object, keepWorld: false);
        particle.LocalPosition = Vector3.Zero;
    }

    /// <summary>The clip has ended; its last event calls this.</summary>
    public void EndCallBack()
    {
        if (!particleObject.IsGone())
            particleObject.Destroy();
        particleObject = null;
        onEndAnimationEvent.Raise();
        SetEnable(true);
    }

    public void SetEnable(bool isEnable)
    {
        if (!Button.IsGone())
            Button.IsInteractable = isEnable;
    }

    protected override void OnCreated()
    {
        Button = Object.Get<Button>();
        ButtonAnimation = Object.Get<Animation>();
        Button.onClickAddListener(ClickAction);
    }

    protected override void OnDisabled() => SetEnable(true);
}
