/*
 * Fills one attribute row, which UICommonDataWindow clones from a template for each value; SetPair
 * needs all four parts assigned.
 */
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A row with an attribute and its value.</summary>
public sealed class UICommonAttr : Component
{
    public Image? image;
    public Image? bg;
    public Label? title;
    public Label? value;

    public void SetTitle(string title) => this.title!.Text = title;

    public void SetValue(string value) => this.value!.Text = value;

    public void SetPair(string title, string value, Sprite? sprite, bool isBgShow)
    {
        SetTitle(title);
        SetValue(value);
        image!.SetSprite(sprite);
        // AddAttr flips this after each row, so backgrounds alternate, beginning with a visible
        // one.
        bg!.Enabled = isBgShow;
    }
}
