using System.Numerics;
using System.Runtime.InteropServices;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Stages;

namespace Saltmere.Game.Battle.Screen;

/// <summary>Room that something takes on the screen, in pixels.</summary>
internal readonly record struct ScreenBox(Vector2 Min, Vector2 Max)
{
    /// <summary>Of a part of a canvas that fills the screen.</summary>
    public static ScreenBox Of(Rect rect)
    {
        var place = rect.Object.ToWorld;
        var (min, max) = (
            Vector3.Transform(new Vector3(rect.Min, 0), place),
            Vector3.Transform(new Vector3(rect.Max, 0), place)
        );
        return new(new(min.X, min.Y), new(max.X, max.Y));
    }

    public bool Touches(in ScreenBox other) =>
        Min.X < other.Max.X && other.Min.X < Max.X && Min.Y < other.Max.Y && other.Min.Y < Max.Y;
}

/// <summary>
/// Keeps what hangs over the ships readable: the nearest ship's name stands where it belongs, others rise over it, and where
/// that would lead them too far from their ships only their bars are left. Numbers keep clear of all of them.
/// </summary>
internal sealed class Nameplates : Component
{
    private readonly List<ShipBlood> all = [];
    private readonly List<ScreenBox> taken = [];

    /// <summary>They stand still while numbers rise beside them.</summary>
    private readonly List<HurtValue> words = [];

    /// <summary>Those of a canvas; null without one.</summary>
    public static Nameplates? On(SceneObject? part) =>
        part?.GetInParents<Canvas>()?.Object.GetOrAdd<Nameplates>();

    public void Add(ShipBlood plate) => all.Add(plate);

    public void Add(HurtValue word) => words.Add(word);

    /// <summary>The name over a ship, if she has any.</summary>
    public ShipBlood? Of(SceneObject? ship) => all.Find(plate => plate.Ship == ship);

    /// <summary>Whether something that stands still lies there, other than the asker.</summary>
    public bool Covers(in ScreenBox box, HurtValue asker)
    {
        foreach (var word in words)
            if (word != asker && word.Stands && word.Box.Touches(box))
                return true;
        return Covers(box);
    }

    /// <summary>Whether a name or a banner lies there.</summary>
    public bool Covers(in ScreenBox box)
    {
        foreach (ref readonly var other in CollectionsMarshal.AsSpan(taken))
            if (other.Touches(box))
                return true;
        return false;
    }

    /// <summary>How far a box has to rise to touch nothing; null when that is too far.</summary>
    public float? FindRise(ScreenBox box, float most)
    {
        var up = 0f;
        while (up <= most)
        {
            var (found, next) = (false, up);
            var raised = new ScreenBox(box.Min + new Vector2(0, up), box.Max + new Vector2(0, up));
            foreach (ref readonly var other in CollectionsMarshal.AsSpan(taken))
                if (other.Touches(raised))
                    (found, next) = (true, Math.Max(next, other.Max.Y - box.Min.Y + 0.5f));
            if (!found)
                return up;
            up = next;
        }
        return null;
    }

    protected override void OnLateFrame()
    {
        all.RemoveAll(plate => plate.IsGone());
        words.RemoveAll(word => word.IsGone() || !word.Stands);
        taken.Clear();
        if (FightTipManager.Instance.Shown is { } banner)
            taken.Add(banner);
        foreach (var plate in all)
            plate.Aim();
        all.Sort((one, other) => one.Height.CompareTo(other.Height));
        foreach (var plate in all)
            if (plate.IsFollowing && plate.Stand(this) is { } box)
                taken.Add(box);
    }
}
