using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>One of several buttons of which one is chosen; its group is a <see cref="CheckBoxControl"/> above it.</summary>
public sealed class CheckBox : Component
{
    public Sprite? SelectSprite;
    public Sprite? UnSelectSprite;
    public Label? TextTitle;
    public Color SelectColor = Color.White;
    public Color UnSelectColor = Color.White;

    /// <summary>Stands for this box when it is chosen.</summary>
    public int Tag;

    public bool IsSelect;

    private Image? ImageBg;
    private Image? ImageIcon;
    private SceneObject? selectImageTransform;
    private bool IsCanClick = true;

    public Signal<int, CheckBox> OnClickEvent { get; } = new();

    public void SetIsCanClick(bool isCanClick) => IsCanClick = isCanClick;

    public void OnClick()
    {
        if (!IsCanClick || IsSelect)
            return;
        Select();
        OnClickEvent.Raise(Tag, this);
        IsSelect = true;
    }

    /// <summary>Shows the box as the chosen one, which doesn't choose it.</summary>
    public void Select()
    {
        selectImageTransform?.SetActive(true);
        if (ImageBg != null)
        {
            ImageBg.Enabled = true;
            if (SelectSprite != null)
                ImageBg.Sprite = SelectSprite;
        }
        Paint(SelectColor);
    }

    public void UnSelect()
    {
        IsSelect = false;
        selectImageTransform?.SetActive(false);
        ImageBg ??= Object.Get<Image>();
        if (ImageBg != null)
        {
            ImageBg.Enabled = UnSelectSprite != null;
            if (UnSelectSprite != null)
                ImageBg.Sprite = UnSelectSprite;
        }
        Paint(UnSelectColor);
    }

    protected override void OnCreated()
    {
        ImageBg = Object.Get<Image>();
        ImageIcon = Object.Find("Icon")?.Get<Image>();
    }

    protected override void OnStarted()
    {
        selectImageTransform = Object.Find("SelectImage");
        Object.Get<Button>().onClickAddListener(OnClick);
        if (!IsSelect)
        {
            UnSelect();
            return;
        }
        OnClickEvent.Raise(Tag, this);
        Select();
    }

    private void Paint(Color color)
    {
        if (TextTitle != null)
            TextTitle.Color = color;
        if (ImageIcon != null)
            ImageIcon.Color = color;
    }
}

/// <summary>Keeps one of the boxes below it chosen and tells which.</summary>
public sealed class CheckBoxControl : Component
{
    private List<CheckBox> allBoxList = [];
    private CheckBox? SelectBox;

    /// <summary>Comes with the tag of the chosen box.</summary>
    public Signal<int> OnClick { get; } = new();

    public void onClickAddListener(Action<int> action) => OnClick.Add(action);

    /// <summary>Shows no box as chosen.</summary>
    public void ResetAllCheckBox()
    {
        foreach (var box in allBoxList)
            box.UnSelect();
    }

    /// <summary>Shows the box of a tag as the chosen one without telling anyone; a tag of no box leaves all unchosen.</summary>
    public void Show(int tag)
    {
        ResetAllCheckBox();
        SelectBox = allBoxList.Find(box => box.Tag == tag);
        SelectBox?.Select();
        SelectBox?.IsSelect = true;
    }

    public void SetIsCanClick(bool isCanClick)
    {
        foreach (var box in allBoxList)
            box.SetIsCanClick(isCanClick);
    }

    protected override void OnCreated()
    {
        allBoxList = Object.GetAllInChildren<CheckBox>(inactive: true);
        foreach (var box in allBoxList)
            box.OnClickEvent.Add(OnBoxClick);
    }

    private void OnBoxClick(int tag, CheckBox box)
    {
        // After a reset the box of before may be chosen again.
        if (SelectBox != box)
            SelectBox?.UnSelect();
        SelectBox = box;
        OnClick.Raise(tag);
    }
}
