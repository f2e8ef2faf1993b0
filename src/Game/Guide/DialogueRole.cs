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

    private string StrIcon = "";
    private string StrName = "";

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
            (StrName, StrIcon) = (name, bust);
            ShowBust();
            TextName?.Text = name;
            RoleEnter();
            return;
        }
        var (isNewName, isNewBust) = (StrName != name, StrIcon != bust);
        (StrName, StrIcon) = (name, bust);
        if (isNewName && TextName != null)
            NameFadeOutAndIn();
        if (isNewBust)
            RoleFadeOutAndIn();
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

    public void RoleEnter() => Fade(Object, 1, ActionEnd);

    public void NameFadeOutAndIn() => Fade(TextName!.Object, 0, OnNameFadeIn);

    public void RoleFadeOutAndIn() => Fade(Object, 0, OnRoleFadeIn);

    /// <summary>For clips that bring the name after the portrait.</summary>
    public void OnEnterEnd() => TextName?.Object.SetActive(true);

    public void ActionEnd() => AnimationEndAction?.Invoke();

    private void OnNameFadeIn()
    {
        TextName?.Text = StrName;
        Fade(TextName!.Object, 1, ActionEnd);
    }

    private void OnRoleFadeIn()
    {
        ShowBust();
        Fade(Object, 1, ActionEnd);
    }

    private void ShowBust() => ImgRole.SetSprite(AssetFamilyName.ATLAS_CAPTAINBUST, StrIcon);

    private static void Fade(SceneObject target, float alpha, Action end) =>
        Tween.Fade(target, alpha, FadeSeconds).Ends(end);
}
