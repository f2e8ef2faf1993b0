using System.Globalization;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>What the scripts do with the parts of their panels.</summary>
[NoHotFix]
public static class QuillonExtension
{
    public static void SetTexture(ExRawImage image, string bundleName) =>
        image.SetTexture(bundleName);

    public static void SetSprite(ExImage image, string bundleName, string spriteName) =>
        image.SetSprite(bundleName, spriteName);

    public static void SetValue(Label text, string? value, bool isAdjustWidth = false) =>
        TextExtension.SetValue(text, value, isAdjustWidth);

    public static void SetIntValue(Label text, int value, bool isAdjustWidth = false) =>
        TextExtension.SetValue(text, value, isAdjustWidth);

    /// <summary>The colour is a format around the text, such as "&lt;color=#D9A441&gt;{1}&lt;/color&gt;".</summary>
    public static void SetValueAndColor(Label text, string? value, string colorStr) =>
        text.Text = Spelling.Fill(colorStr, colorStr, value);

    public static void SetIntValueAndColor(Label text, int value, string colorStr) =>
        SetValueAndColor(text, value.ToString(CultureInfo.InvariantCulture), colorStr);

    public static void SetColor(Label text, string colorStr) =>
        text.Color = GeneralUtils.HtmlStringToColor(colorStr);

    public static void SetTextWithEllipsis(Label text, string value) =>
        TextExtension.SetTextWithEllipsis(text, value);

    public static void InitList(
        UIList list,
        int itemCount,
        Action<UIListItem, int> itemInitAction,
        int itemsPerRow = 1,
        bool canDrag = true
    ) => list.Init(itemCount, itemInitAction, itemsPerRow, canDrag);

    public static void ChangeList(
        UIList list,
        int itemCount,
        Action<UIListItem, int>? itemInitAction = null
    ) => list.SetItemCount(itemCount, true, itemInitAction);

    /// <summary>Shows or hides a part with all on it, without switching it off.</summary>
    public static void SetUIVisible(Component component, bool visible)
    {
        var group = component.Object.GetOrAdd<Group>();
        group.Alpha = visible ? 1 : 0;
        group.IsInteractable = visible;
        group.BlocksTouches = visible;
    }

    public static void SetToLayer(SceneObject go, int layer)
    {
        foreach (var child in go.Children)
            SetToLayer(child, layer);
        go.Layer = layer;
    }
}

/// <summary>Clicks of the scripts' panels, without pacing or sound.</summary>
[NoHotFix]
public static class UIEventHelper
{
    /// <summary>Replaces all that listens to a button.</summary>
    public static void SetButtonClick(Button button, Action? action)
    {
        button.Clicked.Clear();
        if (action != null)
            button.Clicked.Add(action);
    }

    public static void SetExImageClick(ExImage image, Action? action) => image.action = action;

    public static void SetExRawImageClick(ExRawImage image, Action? action) =>
        image.action = action;
}

/// <summary>Reads colours as texts and tables write them.</summary>
public static class GeneralUtils
{
    /// <summary>A colour from hex digits without "#", or a name; clear when it can't be read.</summary>
    public static Color HtmlStringToColor(string httpColorStr) =>
        Color.TryParse("#" + httpColorStr, out var color) ? color : default;
}
