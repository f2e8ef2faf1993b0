using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Has the maker's service translate from one language into another; scripts use it.</summary>
public sealed class OrbekTranslator : OrbekObject
{
    private const string Class = "com.orbek.sdk.translate.OrbekTranslator";
    private const string CentreClass = "com.orbek.sdk.OrbekSDKConstant$OrbekIDC";

    /// <param name="sourceLanguage">A code of <see cref="OrbekSDKConstant.OrbekLanguage"/>, as the other one.</param>
    public OrbekTranslator(string sourceLanguage, string targetLanguage)
        : base(
            new JavaClass(Class).New(
                EnumToObject($"{OrbekSDK.shareInstance().getDataCenter()}", CentreClass),
                OrbekSDK.shareInstance().getGameId(),
                sourceLanguage,
                targetLanguage
            )
        ) { }

    public OrbekTranslator(JavaObject? javaObject)
        : base(javaObject) { }

    public void translateText(
        OrbekTranslationSource source,
        OrbekTranslatorListener.Listener1? onSuccess,
        OrbekTranslatorListener.Listener2? onFailure
    ) => Java.Call("translateText", source, new OrbekTranslatorListener(onSuccess, onFailure));

    public void translateTexts(
        IEnumerable<OrbekTranslationSource> sources,
        OrbekTranslatorListener.Listener1? onSuccess,
        OrbekTranslatorListener.Listener2? onFailure
    ) =>
        Java.Call(
            "translateTexts",
            ListToList(sources),
            new OrbekTranslatorListener(onSuccess, onFailure)
        );

    public void translateNamedTexts(
        IEnumerable<OrbekTranslationNamedSource> sources,
        OrbekTranslatorListener.Listener1? onSuccess,
        OrbekTranslatorListener.Listener2? onFailure
    ) =>
        Java.Call(
            "translateNamedTexts",
            ListToList(sources),
            new OrbekTranslatorListener(onSuccess, onFailure)
        );
}

/// <summary>Hears what became of a request: its translations, or why there are none and of which texts.</summary>
public sealed class OrbekTranslatorListener(
    OrbekTranslatorListener.Listener1? m_callback1,
    OrbekTranslatorListener.Listener2? m_callback2
) : JavaProxy("com.orbek.sdk.translate.OrbekTranslatorListener")
{
    public delegate void Listener1(OrbekTranslationSet translations);

    public delegate void Listener2(OrbekException exception, List<OrbekTranslationSource> sources);

    public void onTranslated(JavaObject? translations)
    {
        if (m_callback1 != null)
            Hand(() => m_callback1(new OrbekTranslationSet(translations)));
    }

    public void onFailed(JavaObject? exception, JavaObject? sources)
    {
        if (m_callback2 == null)
            return;
        List<OrbekTranslationSource> failed =
        [
            .. OrbekObject.Elements(sources).Select(source => new OrbekTranslationSource(source)),
        ];
        Hand(() => m_callback2(new OrbekException(exception), failed));
    }
}
