using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A row of tabs that it makes itself, one for each kind.</summary>
public abstract class UITypeTabControl : UICheckBoxControl
{
    /// <summary>Where the tabs go, and what one looks like.</summary>
    public SceneObject? parentTrasnform;
    public SceneObject? blueprints;

    /// <summary>The tag of each kind and its text.</summary>
    protected abstract IReadOnlyList<(int Tag, int Name)> Kinds { get; }

    /// <summary>The tag of the kind that is open in the beginning.</summary>
    protected virtual int OpenTag => Kinds.FirstOrDefault().Tag;

    public override void SetTag(UICheckBox? box, bool isOn)
    {
        base.SetTag(box, isOn);
        box?.Object.Find("NotOpt")?.SetActive(!isOn);
        if (box?.Object.Find("Text")?.Get<Label>() is { } text)
            text.Color = text.Color.WithAlpha(isOn ? 1 : 0.4f);
    }

    protected override void OnStarted()
    {
        var open = OpenTag;
        foreach (var (tag, name) in Kinds)
        {
            var kind = new UITypeCellData();
            kind.Init("Mask", "Mask", tag, Localization.Instance.GetString(name), "Mask");
            allTypeCellData_List.Add(kind);
            var tab = blueprints!.Clone(parentTrasnform);
            tab.SetActive(true);
            var box = tab.Get<UICheckBox>()!;
            box.Init(kind, tag == open);
            box.UpdateTexture();
            SetTag(box, box.IsSelected);
            listData.Add(box);
        }
        base.OnStarted();
    }
}
