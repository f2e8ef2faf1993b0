using System.Numerics;
using Saltmere.Core.Text;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Makes a box as large as its text needs: wide up to a limit, then higher.</summary>
public sealed class ContentAdaptation : Component
{
    public float MaxWidth = 300;

    private Label Content = null!;
    private float DifferX;
    private float DifferY;

    /// <summary>Shows a text, or the one of a name in the player's language.</summary>
    public void SetText(string str) =>
        // No name of a text has blanks, and most texts do.
        ShowText(str.Contains(' ') ? str : LanguageUtil.GetStringByName(str));

    /// <summary>Shows a text as it is, such as what a player wrote.</summary>
    public void ShowText(string text)
    {
        var width = Content.Measure(text).X;
        // Lines are as long as the room that the box's margins leave.
        var height = Content.Measure(text, MaxWidth - DifferX).Y;
        Object.Rect!.Size = new Vector2(
            MathF.Min(MaxWidth, width + DifferX),
            MathF.Max(Content.FontSize, width > MaxWidth - DifferX ? height : 0) + DifferY
        );
        Content.Text = text;
    }

    protected override void OnCreated()
    {
        Content = Object.GetInChildren<Label>(inactive: true)!;
        DifferX = Object.Rect!.Width - Content.Rect.Width;
        DifferY = Object.Rect.Height - Content.FontSize;
    }
}
