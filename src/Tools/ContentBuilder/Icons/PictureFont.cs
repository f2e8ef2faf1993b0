using Saltmere.Engine;
using SkiaSharp;
using Svg.Skia.TypefaceProviders;

namespace Saltmere.ContentBuilder.Icons;

/// <summary>Gives all letters in pictures the game's own font, so that they look the same on every machine.</summary>
internal sealed class PictureFont : ITypefaceProvider
{
    private static readonly Lazy<SKTypeface> Bold = new(() =>
        SKTypeface.FromStream(
            typeof(Font).Assembly.GetManifestResourceStream("Inter-SemiBold.ttf")!
        )
    );

    public SKTypeface FromFamilyName(
        string fontFamily,
        SKFontStyleWeight fontWeight,
        SKFontStyleWidth fontWidth,
        SKFontStyleSlant fontStyle
    ) => Bold.Value;
}
