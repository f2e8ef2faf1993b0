using System.Collections;
using Saltmere.Engine;

namespace Saltmere.Game.Guide;

/// <summary>Lies over others unseen and hands each tap on to them, down to the first button or check box.</summary>
public sealed class UIGuideclick : Component, IPointerClick
{
    private const float SecondsToFront = 0.5f;

    public void OnPointerClick(PointerEvent pointer)
    {
        var passed = new HashSet<SceneObject> { Object };
        while (
            Object
                .World.Pointers.HitWithout(
                    graphic => passed.Contains(graphic.Object),
                    pointer.Position
                )
                ?.Object
                is { } hit
        )
        {
            passed.Add(hit);
            Pointers.Tell<IPointerClick>(hit, handler => handler.OnPointerClick(pointer));
            if (hit.Get<Selectable>() != null)
                break;
        }
        StartRoutine(ComeToFront());
    }

    private IEnumerator ComeToFront()
    {
        yield return Wait.RealSeconds(SecondsToFront);
        Object.MoveToFront();
    }
}
