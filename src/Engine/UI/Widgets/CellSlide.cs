using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A move of a list's cells one after another, from the first one in view on.</summary>
/// <param name="Offset">How far from their places they come, or to go.</param>
/// <param name="Seconds">What a cell takes for its way.</param>
/// <param name="Delay">Seconds after which the next one follows.</param>
/// <param name="Clip">A clip that each cell plays meanwhile; empty for none.</param>
/// <param name="Wait">Seconds before the first one begins.</param>
public readonly record struct CellSlide(
    Vector3 Offset,
    float Seconds,
    float Delay = 0.05f,
    Ease Ease = Ease.OutExpo,
    string Clip = "",
    float Wait = 0
)
{
    /// <summary>Has the cells come to their places; the call at the end comes whatever becomes of them.</summary>
    public void Enter(LoopList list, Action? atEnd = null) => Run(list, true, atEnd);

    /// <summary>Has the cells go away.</summary>
    public void Exit(LoopList list, Action? atEnd = null) => Run(list, false, atEnd);

    private void Run(LoopList list, bool isEntering, Action? atEnd)
    {
        var moved = 0;
        for (var i = list.First; i < list.End; i++)
        {
            if (list.ObjectAt(i) is not { } cell)
                continue;
            var place = list.PlaceOf(i);
            Tween.StopAll(cell);
            if (Clip != "")
                cell.Get<Animation>()?.Play(Clip);
            var tween = Tween.MoveLocal(cell, isEntering ? place : place + Offset, Seconds);
            tween.From(isEntering ? place + Offset : place).After(Wait + moved * Delay).With(Ease);
            moved++;
        }
        if (atEnd == null)
            return;
        // The list's own time: a cell may leave the view before it has arrived.
        if (moved == 0)
            atEnd();
        else
            Tween
                .Value(
                    list.Area.Object,
                    0,
                    1,
                    Wait + (moved - 1) * Delay + Seconds,
                    static _ => { }
                )
                .Ends(atEnd);
    }
}
