/*
 * Answers translation requests with a failure instead of a translation. The public methods differ
 * only in how the sources reach them; Fail then hands those sources to the listener's "onFailed"
 * through Background.Run, together with SdkError.Unavailable.
 */
using Saltmere.Game.Sdk.Java;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>There is no translation service here, so each request fails and gives its texts back.</summary>
internal sealed class Translator
{
    public Translator(OrbekIDC centre, string game, string source, string target) { }

    /// <summary>
    /// Wraps the one source in a collection, so that "onFailed" gets a list here as well.
    /// </summary>
    public void TranslateText(TranslationSource source, JavaProxy listener) =>
        Fail([source], listener);

    public void TranslateTexts(JavaList sources, JavaProxy listener) =>
        Fail(sources.Items, listener);

    public void TranslateNamedTexts(JavaList sources, JavaProxy listener) =>
        Fail(sources.Items, listener);

    private static void Fail(IEnumerable<object?> sources, JavaProxy listener) =>
        Background.Run(() =>
            listener.Invoke("onFailed", SdkError.Unavailable, new JavaList(sources))
        );
}

internal sealed record TranslationSource(string Text);

internal sealed record NamedTranslationSource(string Name, string Text);
