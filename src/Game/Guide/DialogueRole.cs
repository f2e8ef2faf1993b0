using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>A speaker's place in a talk: bright while he speaks, dark while he listens.</summary>
public sealed class DialogueRole : Component
{
    private const float FadeSeconds = 0.2f;

    public Image? ImgRole;
    public Label? TextName;
    public Image? NameBg;
    public Color OriginalColor = Color.White;
    public Color MaskColor = new(0.4f, 0.45f, 0.55f);
    public Color NameBgDarkColor = new(0.4f, 0.4f, 0.4f);

    private string icon = "";
    private string speaker = "";

    /// <summary>Has shown a speaker.</summary>
    [Derived]
    public bool IsInit { get; private set; }

    [Derived]
    public Action? AnimationEndAction { get; set; }

    /// <summary>Nobody stands there until someone speaks.</summary>
    protected override void OnCreated() => Object.SetActive(false);

    public void ShowRole(string name, string bust)
    {
        ResetColor();
        if (!IsInit)
        {
            IsInit = true;
            Object.SetActive(true);
            (speaker, icon) = (name, bust);
            ShowBust();
            TextName?.Text = name;
            Fade(Object, 1, ActionEnd);
            return;
        }
        var (isNewName, isNewBust) = (speaker != name, icon != bust);
        (speaker, icon) = (name, bust);
        if (isNewName && TextName != null)
            Fade(TextName.Object, 0, OnNameFadeIn);
        if (isNewBust)
            Fade(Object, 0, OnRoleFadeIn);
        if (!isNewName && !isNewBust)
            ActionEnd();
    }

    public void HideRole()
    {
        if (IsInit)
            SetDark();
    }

    public void SetDark()
    {
        ImgRole?.Color = MaskColor;
        TextName?.Color = MaskColor;
        NameBg?.Color = NameBgDarkColor;
    }

    public void ResetColor()
    {
        ImgRole?.Color = OriginalColor;
        TextName?.Color = OriginalColor;
        NameBg?.Color = OriginalColor;
    }

    public void ActionEnd() => AnimationEndAction?.Invoke();

    private void OnNameFadeIn()
    {
        TextName?.Text = speaker;
        Fade(TextName!.Object, 1, ActionEnd);
    }

    private void OnRoleFadeIn()
    {
        ShowBust();
        Fade(Object, 1, ActionEnd);
    }

    private void ShowBust() => ImgRole.SetSprite(AssetFamilyName.ATLAS_CAPTAINBUST, icon);

    private static void Fade(SceneObject target, float alpha, Action end) =>
        Tween.Fade(target, alpha, FadeSeconds).Ends(end);
}
