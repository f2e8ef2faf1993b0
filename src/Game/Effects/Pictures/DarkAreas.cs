using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>A piece of a dark area: a flat thing whose darkness comes and goes.</summary>
public sealed class DarkAreaCell : Component
{
    private MeshRenderer? shown;

    /// <summary>How dark it is, from 0 to 1.</summary>
    private float colorRed = 1;

    public bool IsTurnToDark { get; set; } = true;

    /// <summary>Of the whole darkness in a second.</summary>
    public float Speed { get; set; } = 1;

    protected override void OnStarted()
    {
        shown = Object.Get<MeshRenderer>();
        colorRed = shown?.Tint.A ?? colorRed;
    }

    protected override void OnFrame()
    {
        var wanted = Math.Clamp(colorRed + (IsTurnToDark ? Speed : -Speed) * Clock.Delta, 0, 1);
        if (wanted == colorRed)
            return;
        colorRed = wanted;
        shown?.Tint = new Color(1, 1, 1, colorRed);
        shown?.Enabled = colorRed > 0;
        SSDarkAreaPostEffect.NoteChange();
    }
}

/// <summary>Darkens or clears all cells below its object.</summary>
public sealed class DarkAreaControllor : Component
{
    public float Speed = 1;

    public void TurnToDark() => Turn(true);

    public void TurnToBrite() => Turn(false);

    private void Turn(bool isDark)
    {
        // The patches make their cells themselves, later than this component.
        foreach (var cell in Object.GetAllInChildren<DarkAreaCell>(true))
            (cell.Speed, cell.IsTurnToDark) = (Speed, isDark);
    }
}
