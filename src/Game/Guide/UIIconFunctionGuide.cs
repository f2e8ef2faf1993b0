using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>Lies over a window and explains its icons; a tap closes it.</summary>
public sealed class UIIconFunctionGuide : UIWindow
{
    /// <summary>Shows the texts of a set of the table UITip beside the icons of a window.</summary>
    public void InitUITipCofig(SceneObject window, string windowName, int index)
    {
        foreach (var group in ConfigManager.GetInstance().UITip().GetConfig().Values)
        foreach (var tip in group.Values)
            if (
                tip.Index == index
                && string.Equals(tip.ParentName, windowName, StringComparison.OrdinalIgnoreCase)
                && window.Find(tip.Path)?.Rect is { } icon
            )
                Explain(icon, tip.DES, tip.Direction == "left");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object
            .Find("Window/BG")!
            .GetOrAdd<Button>()
            .onClickAddListener(() => UIManager.Instance.PopWindow(this));
    }

    private void Explain(Rect icon, string text, bool isLeft)
    {
        var tip = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UICOMMON, "UIIconTipCell");
        if (tip == null)
            return;
        tip.SetParent(Object, false);
        tip.Find("Text")!.Get<Label>()!.Text = text;
        tip.Rect!.Pivot = new Vector2(isLeft ? 1 : 0, 0.5f);
        tip.Position = icon.Object.PointToWorld(
            new Vector3(isLeft ? icon.Min.X : icon.Max.X, icon.Center.Y, 0)
        );
    }
}
