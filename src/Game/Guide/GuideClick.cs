using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Guide;

/// <summary>
/// Lies over the button that a step points at, with an arrow and a few words. A tap on it does the step, and then presses
/// the button.
/// </summary>
public sealed class GuideClick : Component, INeedsRect
{
    /// <summary>The factory's slot for which the lesson chooses, counted from 0.</summary>
    private const int FactorySlot = 2;

    public GuideTip? mtips;

    /// <summary>The arrow; at rest it comes from above.</summary>
    public SceneObject? effect;

    /// <summary>What stays bright: the window on which the button stands, as the words may be about all of it, or else the button.</summary>
    public Rect? Bright;

    private Button TriggerBtn = null!;

    /// <summary>What it lies over.</summary>
    private SceneObject? target;
    private SceneObject? guidePanel;
    private bool isFromSide;

    private static GuideDataManager Tutorial => GuideDataManager.Instance;

    public static void DestoryChild(SceneObject parent)
    {
        foreach (var child in parent.Children.ToArray())
            child.DestroyNow();
    }

    /// <summary>Takes the button on which it was placed, and moves over it onto the tutorial's panel.</summary>
    public void GetButton(SceneObject panel) => Cover(panel, OnClick);

    /// <summary>The same over a class of ships in the factory: a tap chooses the one that the step names.</summary>
    public void GetFactoryEvent(SceneObject panel) => Cover(panel, OnFactoryClick);

    /// <summary>For scripts: goes on without the tutorial's panel.</summary>
    public void Guide() => Tutorial.ShowNextGuideEx(false);

    /// <summary>Goes on with the step that follows.</summary>
    public void NextGuide()
    {
        Tutorial.AddGuidePanel();
        Tutorial.ShowNextGuideEx(Tutorial.CurrentData.Type == 0);
    }

    protected override void OnStarted()
    {
        var row = Tutorial.CurrentData;
        // What may be left aside leaves the rest of the game in the light.
        Bright?.Object.SetActive(row.Type != 0);
        if (row.Tips == "" || row.ArrowRotation == null)
        {
            mtips?.Object.SetActive(false);
            return;
        }
        var angles = row.ArrowRotation.Items;
        if (angles.Count == 3)
        {
            effect?.LocalEuler = new Vector3(
                angles[0].ToSingle(),
                angles[1].ToSingle(),
                angles[2].ToSingle()
            );
            isFromSide = MathF.Abs(angles[2].ToSingle()) is 90;
        }
        mtips?.Show(row.Tips, GuideSteps.Offset(row.TipOffest, 0));
    }

    /// <summary>Lists scroll, and windows slide in.</summary>
    protected override void OnSettle() => Follow();

    private void Follow()
    {
        if (target.IsGone() || guidePanel?.Rect is not { } panel)
            return;
        var own = Object.Rect!;
        (own.Size, own.AnchoredPosition) = Find(target.Rect!);
        (Bright!.Size, var place) = Find(Board(panel.Size) ?? target.Rect!);
        Bright.AnchoredPosition = place - own.AnchoredPosition;
        // An arrow that comes from a side still begins at the button's edge.
        if (isFromSide)
            effect?.Rect?.Size = new Vector2(own.Size.Y, own.Size.X);

        (Vector2 Size, Vector2 Place) Find(Rect rect)
        {
            var corner = panel.ScreenToLocal(rect.LocalToScreen(rect.Min));
            var opposite = panel.ScreenToLocal(rect.LocalToScreen(rect.Max));
            return (opposite - corner, (corner + opposite) / 2 - panel.Center);
        }
    }

    /// <summary>The box on which the button stands; none where that fills the screen.</summary>
    private Rect? Board(Vector2 screen)
    {
        for (var at = target!.Parent; at != null; at = at.Parent)
            if (at.Get<Image>() is { Enabled: true, TakesHits: true } box)
                return box.Rect.Width < screen.X * 0.9f ? box.Rect : null;
        return null;
    }

    private void Cover(SceneObject panel, Action click)
    {
        guidePanel = panel;
        target = Object.Parent!;
        TriggerBtn = Object.Get<Button>()!;
        TriggerBtn.Clicked.Add(click);
        Object.SetParent(panel);
        Follow();
    }

    private void OnClick()
    {
        var pressed = target?.Get<Button>();
        Fade();
        CompleteStep();
        if (Tutorial.HasStep && Tutorial.CurrentData.ShowNextGuideIm is 1 or 2)
            NextGuide();
        else
            Tutorial.DestoryGuidePanel();
        Tutorial.RefreshDropLineData();
        if (!pressed.IsGone())
            pressed.Click();
    }

    private void OnFactoryClick()
    {
        var row = Tutorial.CurrentData;
        var slot = GuideTargets
            .Named("UIFactoryShipIdleBuildingControl")
            .ElementAtOrDefault(FactorySlot);
        Fade();
        slot?.Object.Send("OnTypeChanged", row.ObjValue);
        if (slot == null || row.ShowNextGuideIm is not (1 or 2))
        {
            Tutorial.DestoryGuidePanel();
            return;
        }
        CompleteStep();
        NextGuide();
    }

    private static void CompleteStep()
    {
        Tutorial.DropProcessAction();
        Tutorial.NormalDelegateProcess();
    }

    private void Fade()
    {
        TriggerBtn.IsInteractable = false;
        mtips?.Object.SetActive(false);
        effect?.SetActive(false);
    }
}
