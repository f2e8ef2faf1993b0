using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Screen;

/// <summary>A number or a word that shows for a second over what it tells of.</summary>
public sealed class HurtValue : Component
{
    private const float Seconds = 1;

    /// <summary>World units over its target, and how far chance may move it aside, so that a salvo reads as several.</summary>
    private const float Height = 120;
    private const float Spread = 50;

    /// <summary>What it rises, in units of the screen.</summary>
    private const float Rise = 52;

    private static readonly Color darkEdge = GeneralUtils.HtmlStringToColor("071220D0");
    private static readonly Color paleEdge = GeneralUtils.HtmlStringToColor("FFE9E2D0");

    public Label? Text;
    public GradientEffect? Gradient;

    private SceneObject? target;
    private Vector3 offset;
    private Vector3 lastPos;
    private float risen;

    /// <summary>Shows a text that rises, when somebody watches.</summary>
    public static void Show(
        CommandContext context,
        SceneObject target,
        string text,
        int font,
        int colour,
        int size
    )
    {
        if (Take(context) is not { } shown)
            return;
        shown.SetText(target, context.HurtValueParent, text, font, colour, size);
        context.BuffNamePool!.Despawn(shown.Object, Seconds);
    }

    /// <summary>The same for the name of a harm, which doesn't rise.</summary>
    public static void ShowName(CommandContext context, SceneObject target, string name)
    {
        if (Take(context) is not { } shown)
            return;
        shown.ShowDeBuffName(
            target,
            context.BuffNameParent,
            name,
            HurtValueFrontType.Other,
            HurtValueColorType.Red,
            HurtValueSizeType.Size16
        );
        context.BuffNamePool!.Despawn(shown.Object, Seconds);
    }

    public void SetText(
        SceneObject target,
        SceneObject? parent,
        string name,
        int fontType,
        int colorType,
        int iHurtValueSizeType
    )
    {
        offset = new Vector3(Spread * (2 * Dice.Shared.NextSingle() - 1), Height, 0);
        Begin(target, parent, name, colorType, iHurtValueSizeType, OnUpdate);
    }

    public void ShowDeBuffName(
        SceneObject target,
        SceneObject? parent,
        string name,
        int fontType,
        int colorType,
        int iHurtValueSizeType
    )
    {
        offset = new Vector3(0, Height, 0);
        Begin(target, parent, name, colorType, iHurtValueSizeType, OnBuffNameUpdate);
    }

    /// <summary>Where it stands on the screen over its target.</summary>
    public Vector3 GetStartPosition(SceneObject target) => Overhead.Place(target.Position + offset);

    public void OnUpdate(float value) => risen = value * Rise * Object.WorldScale.Y;

    public void OnBuffNameUpdate(float value) => risen = 0;

    /// <summary>What is gone has its last number where it was.</summary>
    protected override void OnSettle()
    {
        if (!target.IsGone())
            lastPos = GetStartPosition(target);
        Object.Position = lastPos + new Vector3(0, risen, 0);
    }

    private static HurtValue? Take(CommandContext context) =>
        context.BuffNamePool?.GetTransform("HurtValue")?.Get<HurtValue>();

    private void Begin(
        SceneObject target,
        SceneObject? parent,
        string name,
        int colour,
        int size,
        Action<float> update
    )
    {
        Object.SetParent(parent, keepWorld: false);
        // Names and bars stay readable.
        Object.MoveToBack();
        Object.LocalScale = Vector3.One;
        this.target = target;
        Text?.Text = name;
        Text?.FontSize = HurtValueFontManager.GetFontSize(size);
        var (top, bottom) = (Color.White, Color.White);
        HurtValueFontManager.GetColor(ref top, ref bottom, colour);
        Gradient?.SetColor(top, bottom);
        // Red is as dark as the sea.
        Text?.Object.Get<Outline>()?.Color = colour == HurtValueColorType.Red ? paleEdge : darkEdge;
        update(0);
        OnSettle();
        Tween.StopAll(Object);
        Tween.Value(Object, 0, 1, Seconds, update).With(Ease.Linear);
    }
}
