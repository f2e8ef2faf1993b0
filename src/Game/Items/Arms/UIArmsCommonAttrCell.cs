using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>A row of the windows about arms: a value with its name and its sign.</summary>
public sealed class UIArmsCommonAttrCell : Component
{
    public Label? attrName;
    public Label? attrValue;
    public Image? attrIcon;

    [Derived]
    public string AttrName
    {
        set => attrName!.Text = value;
    }

    [Derived]
    public string AttrValue
    {
        set => attrValue!.Text = value;
    }

    [Derived]
    public Sprite? AttrIcon
    {
        set => attrIcon.SetSprite(value);
    }

    /// <summary>Fills a panel with a copy of this row for each value.</summary>
    public void Show(IEnumerable<ArmsValue> values, SceneObject panel)
    {
        panel.DestroyChildrenByTrans();
        foreach (var value in values)
        {
            var row = Object.Clone(panel);
            row.SetActive(true);
            var cell = row.Get<UIArmsCommonAttrCell>()!;
            (cell.AttrName, cell.AttrValue, cell.AttrIcon) = (value.Name, value.Text, value.Icon);
        }
    }

    public void AddParent(SceneObject parent) => Object.SetParent(parent, keepWorld: false);
}
