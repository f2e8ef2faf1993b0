using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Base of the rows that compare a value of a building with what an upgrade makes of it. Scripts fill them.</summary>
public abstract class BuildValueRow : Component
{
    public Label? titleName;

    /// <summary>The value now, and after the upgrade.</summary>
    public Label? atAddAttrValue;
    public Label? upAddAttrValue;

    [Derived]
    public string TitleName
    {
        set => SetValue(titleName!, value + Colon);
    }

    [Derived]
    public string AtAddAttrValue
    {
        set => SetValue(atAddAttrValue!, value);
    }

    [Derived]
    public string UpAddAttrValue
    {
        set => SetValue(upAddAttrValue!, value);
    }

    protected abstract string Colon { get; }

    protected virtual void SetValue(Label text, string value) => text.Text = value;
}

/// <summary>A row as wide as its texts, with the sign of a resource.</summary>
public sealed class UIBuildInfoAttrCell : BuildValueRow
{
    public Image? resIcon;

    [Derived]
    public bool IsResIconShow
    {
        set => resIcon!.Object.SetActive(value);
    }

    [Derived]
    public Sprite? ResIcon
    {
        set => resIcon.SetSprite(value);
    }

    protected override string Colon => ":";

    protected override void SetValue(Label text, string value)
    {
        base.SetValue(text, value);
        text.Object.GetOrAdd<LayoutElement>().PreferredWidth = text.PreferredWidth;
    }
}

/// <summary>A row that can colour what changes.</summary>
public sealed class UIBuildingUpInfoCell : BuildValueRow
{
    [Derived]
    public Color UpAddAttrColor
    {
        set => upAddAttrValue!.Color = value;
    }

    protected override string Colon => "：";
}
