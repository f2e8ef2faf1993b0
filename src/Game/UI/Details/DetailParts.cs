using System.Globalization;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>What the detail windows have in common: their numbers, and a row of buttons that the opener chooses.</summary>
internal static class DetailParts
{
    /// <summary>A whole number with its thousands apart; null for any other text.</summary>
    public static string? Grouped(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? Grouped(number)
            : null;

    public static string Grouped(int number) => number.ToCurrencyFormat();

    /// <summary>A text whose last number, behind a colon, joins that and gets its thousands apart.</summary>
    public static string Fight(string text)
    {
        var colon = text.LastIndexOf(": ", StringComparison.Ordinal);
        return colon >= 0 && Grouped(text[(colon + 2)..]) is { } number
            ? text[..(colon + 1)] + number
            : text;
    }

    /// <summary>Shows a button for each name; a click runs the action of the same place.</summary>
    public static void ShowButtons(
        SceneObject root,
        SceneObject model,
        IReadOnlyList<string>? names,
        IReadOnlyList<Action?> actions
    )
    {
        var count = names?.Count ?? 0;
        root.SetActive(count > 0);
        while (root.ChildCount < count)
            model.Clone(root);
        for (var i = 0; i < root.ChildCount; i++)
        {
            var child = root.Child(i);
            child.SetActive(i < count);
            if (i >= count)
                continue;
            child.GetInChildren<Label>(true)!.Text = names![i];
            var button = child.Get<Button>()!;
            button.Clicked.Clear();
            button.onClickAddListenerQuillonAction(actions[i], true);
        }
    }

    /// <summary>Has a button say that the thing is in use, whatever it did before.</summary>
    public static void Lock(SceneObject root, int index)
    {
        if (root.Children.ElementAtOrDefault(index)?.Get<Button>() is not { } locked)
            return;
        locked.Clicked.Clear();
        locked.onClickAddListener(() =>
            UITipUtil.Show(Localization.Instance.GetString(Language.EQUIP_ISUSE), true)
        );
    }
}
