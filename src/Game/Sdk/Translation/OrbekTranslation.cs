using Saltmere.Game.Sdk.Java;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>A text to translate.</summary>
public sealed class OrbekTranslationSource : OrbekObject
{
    public OrbekTranslationSource(string text)
        : base(new JavaClass("com.orbek.sdk.translate.OrbekTranslationSource").New(text)) { }

    public OrbekTranslationSource(JavaObject? javaObject)
        : base(javaObject) { }

    public string getText() => Java.Call<string>("getText");
}

/// <summary>A text to translate, and the name by which its translation is found.</summary>
public sealed class OrbekTranslationNamedSource : OrbekObject
{
    public OrbekTranslationNamedSource(string name, string text)
        : base(new JavaClass("com.orbek.sdk.translate.OrbekTranslationNamedSource").New(name, text))
    { }

    public OrbekTranslationNamedSource(JavaObject? javaObject)
        : base(javaObject) { }

    public string getName() => Java.Call<string>("getName");

    public string getText() => Java.Call<string>("getText");
}

/// <summary>The translations of one request.</summary>
public sealed class OrbekTranslationSet(JavaObject? javaObject) : OrbekObject(javaObject)
{
    /// <summary>Stands for no object where there is no such place, as below.</summary>
    public OrbekTranslation getByIndex(int position) =>
        new(Java.Call<JavaObject?>("getByIndex", position));

    public OrbekTranslation getByName(string name) =>
        new(Java.Call<JavaObject?>("getByName", name));

    public OrbekTranslationType getType() =>
        (OrbekTranslationType)ObjectToEnum(Java.Call<JavaObject>("getType"));
}

public sealed class OrbekTranslation(JavaObject? javaObject) : OrbekObject(javaObject)
{
    public string getText() => Java.Call<string>("getText");

    public string getLanguage() => Java.Call<string>("getLanguage");

    public string getSourceLanguage() => Java.Call<string>("getSourceLanguage");

    public string getSourceText() => Java.Call<string>("getSourceText");

    public override string ToString() =>
        isNull()
            ? "OrbekTranslation: null"
            : $"OrbekTranslation:source {getSourceLanguage()} target:{getLanguage()} sourceText:{getSourceText()} targetText:{getText()}";
}
