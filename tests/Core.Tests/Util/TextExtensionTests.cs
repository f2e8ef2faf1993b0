using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Tests.Util;

public sealed class TextExtensionTests : IDisposable
{
    private readonly TestCore core = new();
    private readonly Label label = new SceneObject("label").Add<Label>();

    public void Dispose() => core.Dispose();

    [Fact]
    public void ALabelShowsItsTextInAColour()
    {
        label.SetValueByQuality("Möwe", 3);
        Assert.Equal("<color=#ab2bc9>Möwe</color>", label.Text);
        label.SetValueByQuality("Möwe", 0);
        Assert.Equal("<color=#>Möwe</color>", label.Text);
        label.SetColor("FF0000");
        Assert.Equal(new Color(1, 0, 0), label.Color);
        label.SetColor("no colour");
        Assert.Equal(Color.Clear, label.Color);
    }

    [Fact]
    public void ATextThatIsTooLongEndsInDots()
    {
        const string Text = "A long way home over the wide and open sea";
        label.Wraps = label.Cuts = true;
        label.SetValue(Text, true);
        Assert.Equal(label.PreferredWidth + 50, label.Rect.Width);
        label.Rect.Size = new(label.PreferredWidth / 2, label.PreferredHeight);
        label.SetTextWithEllipsis(Text);
        Assert.EndsWith("...", label.Text);
        Assert.StartsWith(label.Text[..^3], Text);
        Assert.InRange(label.Text.Length, 10, Text.Length - 10);
        label.SetTextWithEllipsis("short");
        Assert.Equal("short", label.Text);

        // A single line goes on beyond its side.
        label.Wraps = false;
        label.SetTextWithEllipsis(Text);
        Assert.EndsWith("...", label.Text);
        Assert.InRange(label.PreferredWidth, label.Rect.Width * 0.8f, label.Rect.Width);
    }
}
