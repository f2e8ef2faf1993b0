using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>Whether the player can use what a step points at.</summary>
public enum TargetState
{
    /// <summary>It isn't there, or can't be pressed.</summary>
    Gone,

    /// <summary>Something lies over it, or it is out of sight.</summary>
    Covered,

    Free,
}

/// <summary>What a step points at: a button, or a thing in the scene. Lists and scenes may make it anew at any time.</summary>
public sealed class GuideTarget(Func<SceneObject?> find)
{
    private SceneObject? thing;

    /// <summary>Whether the player may leave it aside: then the scene's own controls keep their taps.</summary>
    public bool IsOptional { get; init; }

    /// <summary>It exists, wherever it is.</summary>
    public SceneObject? Thing
    {
        get
        {
            if (thing.IsGone() || !thing.IsActiveInTree)
                thing = find();
            return thing.IsGone() || !thing.IsActiveInTree ? null : thing;
        }
    }

    /// <summary>Where in the window the player sees it.</summary>
    public Vector2 Seen
    {
        get
        {
            if (Thing is not { } at)
                return new Vector2(float.PositiveInfinity);
            if (at.Rect?.Canvas != null)
                return at.Rect.LocalToScreen(at.Rect.Center);
            var place =
                Camera.Main?.WorldToScreen(at.Position) ?? new Vector3(float.PositiveInfinity);
            return new Vector2(place.X, place.Y);
        }
    }

    public TargetState Look()
    {
        if (Thing is not { } at)
            return TargetState.Gone;
        if (at.Rect?.Canvas == null)
            return LookInScene(at);
        if (at.Get<Button>() is { Answers: false })
            return TargetState.Gone;
        var over = Uppermost(at.Rect.LocalToScreen(at.Rect.Center));
        return Pointers.Handler<IPointerClick>(over?.Object) == at
            ? TargetState.Free
            : TargetState.Covered;
    }

    private TargetState LookInScene(SceneObject at)
    {
        if (Camera.Main is not { } camera)
            return TargetState.Gone;
        var screen = camera.WorldToScreen(at.Position);
        var size = at.World.Drawing.ScreenSize;
        var isSeen =
            screen.Z > 0 && screen.X > 0 && screen.Y > 0 && screen.X < size.X && screen.Y < size.Y;
        return
            isSeen
            && at.World.FindFirst<MoveBuildGestures>() is null or { IsChoosing: true }
            && !IsCover(Uppermost(new Vector2(screen.X, screen.Y)))
            ? TargetState.Free
            : TargetState.Covered;
    }

    private static Graphic? Uppermost(Vector2 screen) =>
        World.Current.Pointers.HitWithout(
            static graphic => graphic.Object.GetInParents<GuidePanel>() != null,
            screen
        );

    /// <summary>The scene's own controls are none for a step that everybody has to do: his tap passes through them.</summary>
    private bool IsCover(Graphic? over)
    {
        if (over == null)
            return false;
        if (over.Rect.Canvas!.Root.SortingOrder > 0)
            return true;
        var manager = UIManager.Instance;
        return over.Object.GetInParents<UIWindow>() is { } window
            && (
                IsOptional
                || manager.CurrentWindowCount() != 1
                || manager.GetTopWindowSceneObject() != window.Object
            );
    }
}
