/*
 * Plays one banner from unfolding to its end. Show fills in text, picture and colours and folds
 * the banner flat; Play, which may come much later, opens it and starts the title. The end of the
 * typing sets off the removal, and OnDestroyed then runs the end action, by which FightTipManager
 * starts the next banner.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Stages;

/// <summary>A banner: it unfolds, types its text out, and goes.</summary>
public sealed class FightTipControl : Component
{
    private const float UnfoldSeconds = 0.5f;
    private const float SecondsToTitle = 0.4f;
    private const float SecondsToRead = 2;

    public TypeWriterText? Title;
    public GradientEffect? Gradient;
    public Image? Bg;

    private Action? endAction;

    public void Show(string str, string? sprite, Color topColor, Color bottomColor)
    {
        Title?.SetData(str);
        Title?.SetFinishAction(OnTypeWriterTextEnd);
        Gradient?.SetColor(topColor, bottomColor);
        if (sprite != null)
            Bg.SetSprite(AssetFamilyName.UIFIGHT, sprite);
        // A height of 0 keeps the banner out of sight while it waits in the queue for Play.
        Bg?.Object.LocalScale = new Vector3(1, 0, 1);
    }

    public void Play()
    {
        if (Bg != null)
            // It opens late, so that it is never seen without its words.
            Tween.Scale(Bg.Object, Vector3.One, UnfoldSeconds).With(Ease.InCubic);
        CallLater(nameof(StartTitle), SecondsToTitle);
    }

    /// <summary>
    /// CallLater finds this by its name.
    /// </summary>
    public void StartTitle() => Title?.Play();

    public void OnTypeWriterTextEnd() => Object.Destroy(SecondsToRead);

    public void SetEndAction(Action action) => endAction = action;

    protected override void OnDestroyed()
    {
        // Cleared before it runs, so the action can't run twice.
        var end = endAction;
        endAction = null;
        end?.Invoke();
    }
}
