using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>What a click has made of a box.</summary>
public enum CheckBoxEventType
{
    Selected,
    UnSelected,
}

/// <summary>A box that the player switches on and off, alone or in a <see cref="UICheckBoxControl"/>.</summary>
public class UICheckBox : Selectable
{
    private const float Dim = 0.5f;

    /// <summary>Shows the state; by default the graphic of the same object.</summary>
    public Graphic? targetGraphics;

    public Sprite? selected;
    public Sprite? notSelected;
    public Color selectedColor = Color.White;
    public Color notSelectedColor = Color.White;
    public Color childSelctedColor = Color.White;
    public Color childNotSelctedColor = Color.White;

    /// <summary>Graphics that take the colours for children.</summary>
    public Graphic[] listChild = [];

    /// <summary>The state that the template gives it.</summary>
    public bool isSelected;

    /// <summary>Stands for this box when it is chosen.</summary>
    public int tagIndex;

    /// <summary>Whether a click can also switch it off.</summary>
    public bool IsCanCheck;

    private UICheckBoxAnimation? UICheckBoxAnimation;
    private Label? text;

    public UICheckBox() => ShowsState = false;

    public Signal<SceneObject, CheckBoxEventType> onCheckBoxClickEvent { get; } = new();

    /// <summary>Adds a listener to its clicks.</summary>
    [Derived]
    public Action<SceneObject, CheckBoxEventType> OnCheckBoxClickEvent
    {
        set => onCheckBoxClickEvent.Add(value);
    }

    /// <summary>Hears every change, whoever made it.</summary>
    [Derived]
    public Action<SceneObject, SceneObject, bool>? OnCheckedStatusChanged { get; set; }

    public int TagIndex => tagIndex;

    [Derived]
    public new bool IsSelected
    {
        get => isSelected;
        set
        {
            isSelected = value;
            if (value)
                ChangeTextToFullAlpha();
            else
                ChangeTextHalfAlpha();
            UpdateTexture();
            OnCheckedStatusChanged?.Invoke(Object, Object, value);
        }
    }

    /// <summary>Fills the box with a kind to choose, quietly.</summary>
    public void Init(UITypeCellData data, bool isSelect)
    {
        var family = AssetFamilyConst.AssetFamilyName_UICOMMON ?? AssetFamilyName.UICOMMON;
        var (on, off, icon) = (Part("Opt"), Part("NotOpt"), Part("BtnIcon"));
        off.SetSprite(family, data.unactiveName);
        on.SetSprite(family, data.activeName);
        icon.SetSprite(family, data.iconName);
        Text?.SetValue(data.typeName);
        var color = isSelect ? childSelctedColor : childNotSelctedColor;
        if (on != null)
            on.Color = color;
        if (icon != null)
            icon.Color = color;
        SetTextAlpha(isSelect ? 1 : Dim);
        isSelected = isSelect;
        tagIndex = data.TagIndex;

        Image? Part(string name) => Object.Find(name)?.Get<Image>();
    }

    public void UpdateTexture()
    {
        if (targetGraphics != null)
        {
            if ((isSelected ? selected : notSelected) is { } sprite)
                targetGraphics.Object.Get<Image>().SetSprite(sprite);
            targetGraphics.Color = isSelected ? selectedColor : notSelectedColor;
        }
        foreach (var child in listChild)
            child.Color = isSelected ? childSelctedColor : childNotSelctedColor;
    }

    public void ChangeTextToFullAlpha() => SetTextAlpha(1);

    public void ChangeTextHalfAlpha() => SetTextAlpha(Dim);

    /// <summary>Tells of a choice without making it.</summary>
    public void InvokeClick() => onCheckBoxClickEvent.Raise(Object, CheckBoxEventType.Selected);

    public void AnimationSelect() => UICheckBoxAnimation?.Play(isSelect: true);

    public void AnimationUnSelect() => UICheckBoxAnimation?.Play(isSelect: false);

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        if (!Answers || (isSelected && !IsCanCheck))
            return;
        IsSelected = !isSelected;
        onCheckBoxClickEvent.Raise(
            Object,
            isSelected ? CheckBoxEventType.Selected : CheckBoxEventType.UnSelected
        );
        UpdateTexture();
    }

    protected override void OnCreated()
    {
        targetGraphics ??= Target ?? Object.Get<Graphic>();
        Target = targetGraphics;
        UpdateTexture();
        // As after a change: otherwise those that nobody has chosen yet would look unlike those that were left.
        SetTextAlpha(isSelected ? 1 : Dim);
        UICheckBoxAnimation = Object.Get<UICheckBoxAnimation>();
    }

    protected override void OnStarted() =>
        OnCheckedStatusChanged += (trans, _, _) =>
            SoundMgr.Instance.PlaySound?.Invoke(trans, nameof(AudioType.UI_switch));

    private Label? Text => text ??= Object.Find("Text")?.Get<Label>();

    private void SetTextAlpha(float alpha)
    {
        if (Text != null)
            Text.Color = Color.White.WithAlpha(alpha);
    }
}

/// <summary>Plays a clip when its box is chosen, and one when it no longer is.</summary>
public sealed class UICheckBoxAnimation : Component
{
    /// <summary>Names of clips of the object's animation.</summary>
    public string SelectClip = "Select";

    public string UnSelectClip = "UnSelect";

    public void Play(bool isSelect) =>
        Object.Get<Animation>()?.Play(isSelect ? SelectClip : UnSelectClip);
}

/// <summary>What a box that stands for a kind shows: sprites of the common family and a caption.</summary>
public sealed class UITypeCellData
{
    public string activeName { get; private set; } = "";

    public string unactiveName { get; private set; } = "";

    public string iconName { get; private set; } = "";

    public string typeName { get; private set; } = "";

    public int TagIndex { get; private set; }

    public void Init(
        string activeName,
        string unactiveName,
        int tagIndex,
        string typeName,
        string iconName
    )
    {
        this.activeName = activeName;
        this.unactiveName = unactiveName;
        this.typeName = typeName;
        this.iconName = iconName;
        TagIndex = tagIndex;
    }
}
