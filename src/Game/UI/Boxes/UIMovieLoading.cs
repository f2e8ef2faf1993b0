using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Fades the picture of its object out when the scripts ask for it.</summary>
public sealed class UIMovieLoading : Component
{
    [Derived]
    public Action? FadeCompleteAction { get; set; }

    public Image? FadeImage => field ??= Object.Get<Image>();

    public void FadeOut()
    {
        if (FadeImage != null)
            Tween.Fade(FadeImage.Object, 0, 1).Ends(Object, nameof(oncomplete));
    }

    public void oncomplete() => FadeCompleteAction?.Invoke();
}
