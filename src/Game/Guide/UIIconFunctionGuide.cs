using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>
/// Lies over a window and explains its signs: copies of them stand out of the dark, each with a note. A tap closes it.
/// </summary>
public sealed class UIIconFunctionGuide : UIWindow
{
    /// <summary>Longer lines wrap.</summary>
    private const float WidestText = 285;

    /// <summary>What notes keep from the edge of the screen.</summary>
    private const float Margin = 8;

    private ConfigUITip? allTipConfig;

    /// <summary>The models of the two kinds of notes, while they are made.</summary>
    private SceneObject? cellBlueprints;
    private SceneObject? topAndBottomBlueprints;

    /// <summary>Shows a set of notes from the table UITip.</summary>
    public void InitUITipCofig(SceneObject window, string windowName, int index)
    {
        // Both windows may have come in this frame.
        Object.World.LayOut();
        foreach (var tip in GetResultDataBySelectIndex(GetUITipResultIndex(windowName), index))
            if (tip.Path == "")
                DebugHelp.LogError(
                    "{0} current UIPath Is NUll Please Check it ,currnet Index:{1}",
                    windowName,
                    tip.Seq
                );
            // What the window doesn't show now needs no note.
            else if (
                window.Find(tip.Path) is { IsActiveInTree: true } icon
                && icon.Get<Graphic>() is { Enabled: true }
            )
                SetRectTransform(icon, CreateSceneObjectByChildPath(window, tip.Path), window, tip);
        cellBlueprints?.Destroy();
        topAndBottomBlueprints?.Destroy();
        cellBlueprints = topAndBottomBlueprints = null;
    }

    /// <summary>The last group of notes for a window; 0 without one.</summary>
    public int GetUITipResultIndex(string windowName) =>
        allTipConfig!
            .GetConfig()
            .Values.SelectMany(group => group.Values)
            .LastOrDefault(tip =>
                string.Equals(tip.ParentName, windowName, StringComparison.OrdinalIgnoreCase)
            )
            ?.Id
        ?? 0;

    public IEnumerable<ConfigItemUITip> GetResultDataBySelectIndex(int group, int index) =>
        allTipConfig!
            .GetConfig()
            .Values.SelectMany(tips => tips.Values)
            .Where(tip => tip.Id == group && tip.Index == index);

    protected override void OnCreated()
    {
        base.OnCreated();
        allTipConfig = ConfigManager.GetInstance().UITip();
        Object
            .Find("Window/BG")!
            .GetOrAdd<Button>()
            .onClickAddListener(() => UIManager.Instance.PopWindow(this));
    }

    /// <summary>
    /// Makes places like those in which a sign stands, so that its copy has the same path. Signs share them.
    /// </summary>
    /// <returns>Where the copy goes.</returns>
    public SceneObject CreateSceneObjectByChildPath(SceneObject window, string path)
    {
        var (place, original) = (Object, window);
        foreach (var name in path.Split('/')[..^1])
        {
            if (original.Find(name) is not { Rect: not null } next)
                break;
            original = next;
            place = place.Find(name) ?? PlaceLike(original, place);
        }
        return place;
    }

    /// <summary>Puts a copy of a sign into its place, with its note.</summary>
    public void SetRectTransform(
        SceneObject icon,
        SceneObject parent,
        SceneObject window,
        ConfigItemUITip tip
    ) => SetCellDetailInfo(Copy(icon, parent), window, tip);

    /// <summary>Copies what belongs to a sign along with it.</summary>
    public static void SetChildTransform(SceneObject window, SceneObject icon, ConfigItemUITip tip)
    {
        if (tip.ChildPath == "")
            return;
        if (window.Find(tip.ChildPath) is { } part)
            CopyChildren(part, icon);
        else
            DebugHelp.LogError("Not Find this Path  :  {0}", tip.ChildPath);
    }

    private static void CopyChildren(SceneObject source, SceneObject target)
    {
        foreach (var child in source.Children)
            if (child is { IsActive: true, Rect: not null })
                CopyChildren(child, Copy(child, target));
    }

    /// <summary>What an element looks like, at its place on the screen but without its behaviour.</summary>
    private static SceneObject Copy(SceneObject source, SceneObject parent)
    {
        var copy = new SceneObject(source.Name, parent);
        if (source.Get<Image>() is { Enabled: true } image)
        {
            var shown = copy.Add<Image>();
            (shown.Sprite, shown.Kind, shown.Border) = (image.Sprite, image.Kind, image.Border);
            (shown.Color, shown.KeepsAspect) = (image.Color, image.KeepsAspect);
            (shown.Amount, shown.Direction) = (image.Amount, image.Direction);
            shown.TakesHits = false;
        }
        else if (source.Get<Label>() is { Enabled: true } label)
        {
            var shown = copy.Add<Label>();
            (shown.Text, shown.Font, shown.FontSize) = (label.Text, label.Font, label.FontSize);
            (shown.IsBold, shown.IsItalic, shown.IsRich) = (
                label.IsBold,
                label.IsItalic,
                label.IsRich
            );
            (shown.Wraps, shown.Cuts, shown.Align) = (label.Wraps, label.Cuts, label.Align);
            (shown.BestFit, shown.SmallestSize) = (label.BestFit, label.SmallestSize);
            shown.Color = label.Color;
        }
        return Fit(copy, source);
    }

    private static SceneObject PlaceLike(SceneObject source, SceneObject parent) =>
        Fit(new SceneObject(source.Name, parent), source);

    private static SceneObject Fit(SceneObject copy, SceneObject source)
    {
        var rect = copy.GetOrAdd<Rect>();
        rect.Pivot = source.Rect!.Pivot;
        rect.Size = source.Rect.Size;
        copy.WorldScale = source.WorldScale;
        copy.Position = source.Position;
        return copy;
    }

    /// <summary>Puts the note to an icon: at its side, or at the end of a stem above or below it.</summary>
    public void SetCellDetailInfo(SceneObject icon, SceneObject window, ConfigItemUITip tip)
    {
        SetChildTransform(window, icon, tip);
        var words = tip.Direction.Split('-');
        if (words.Length > 2)
        {
            DebugHelp.LogError("Current not Surpport Three Direction");
            return;
        }
        var offset = new Vector2(tip.HorizontalpositionOffset, tip.VerticalPositionOffset);
        if (words.Length == 1)
            AddSideTip(icon, tip.DES, words[0] == "left", offset);
        else
            AddStemTip(
                icon,
                tip,
                isAbove: words[0].Equals("top", StringComparison.OrdinalIgnoreCase),
                isLeft: words[1].Equals("left", StringComparison.OrdinalIgnoreCase),
                offset
            );
    }

    private void AddSideTip(SceneObject icon, string text, bool isLeft, Vector2 offset)
    {
        if (Make(ref cellBlueprints, "UIIconTipCell", icon) is not { } box)
            return;
        Write(box, box.Find("Text")!.Get<Label>()!, text);
        var side = isLeft ? 0f : 1f;
        var pointer = box.Find("Pointer")!.Rect!;
        pointer.AnchorMin = pointer.AnchorMax = new Vector2(1 - side, 0.5f);
        pointer.Pivot = new Vector2(side, 0.5f);
        box.Rect!.AnchorMin = box.Rect.AnchorMax = new Vector2(side, 0.5f);
        box.Rect.Pivot = new Vector2(1 - side, 0.5f);
        var gap = isLeft ? -pointer.Width : pointer.Width;
        box.Rect.AnchoredPosition = (offset + new Vector2(gap, 0)) / ScaleOf(icon);
        KeepOnScreen(box);
    }

    private void AddStemTip(
        SceneObject icon,
        ConfigItemUITip tip,
        bool isAbove,
        bool isLeft,
        Vector2 offset
    )
    {
        var made = Make(ref topAndBottomBlueprints, "UIIconTopAndBottomTipCell", icon);
        if (made?.Get<UIIconFunctionCell>() is not { } cell)
            return;
        Write(cell.GetRecttransform.Object, cell.GetTextDes, tip.DES);
        var end = isAbove ? 1f : 0f;
        var stem = cell.Object.Rect!;
        stem.AnchorMin = stem.AnchorMax = new Vector2(0.5f, end);
        stem.Pivot = new Vector2(0.5f, 1 - end);
        stem.Height = tip.Distance * cell.GetTextDes.FontSize;
        stem.AnchoredPosition = offset / ScaleOf(icon);
        var box = cell.GetRecttransform;
        box.AnchorMin = box.AnchorMax = new Vector2(0.5f, end);
        // The stem meets the box near its corner.
        box.Pivot = new Vector2(isLeft ? 0.9f : 0.1f, 1 - end);
        box.AnchoredPosition = default;
        KeepOnScreen(box.Object);
    }

    /// <summary>Small signs are often large ones made smaller.</summary>
    private float ScaleOf(SceneObject icon) => icon.WorldScale.X / Object.WorldScale.X;

    private SceneObject? Make(ref SceneObject? model, string template, SceneObject icon)
    {
        model ??= AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UICOMMON, template);
        var tip = model?.Clone(icon);
        tip?.WorldScale = Object.WorldScale;
        return tip;
    }

    /// <summary>Makes the box as large as its text, in any language.</summary>
    private static void Write(SceneObject box, Label label, string text)
    {
        label.Text = text;
        // The margins of the text in its box.
        var around = -label.Rect.Surplus;
        var size = label.Measure(text, WidestText);
        box.Rect!.Size = new Vector2(MathF.Ceiling(size.X) + 1, MathF.Ceiling(size.Y)) + around;
    }

    private void KeepOnScreen(SceneObject box)
    {
        var screen = Object.Rect!;
        var from = Object.PointToLocal(box.PointToWorld(new Vector3(box.Rect!.Min, 0)));
        var to = Object.PointToLocal(box.PointToWorld(new Vector3(box.Rect.Max, 0)));
        box.Position +=
            Object.WorldScale
            * new Vector3(
                Inside(from.X, to.X, screen.Min.X, screen.Max.X),
                Inside(from.Y, to.Y, screen.Min.Y, screen.Max.Y),
                0
            );

        static float Inside(float from, float to, float least, float most) =>
            Math.Max(0, least + Margin - from) + Math.Min(0, most - Margin - to);
    }
}

/// <summary>A note at the end of a stem.</summary>
public sealed class UIIconFunctionCell : Component
{
    public Label? textDes;

    /// <summary>The box around the text.</summary>
    public Rect? RectTransform;

    public Label GetTextDes => textDes!;

    public Rect GetRecttransform => RectTransform!;
}
