namespace Saltmere.Engine;

/// <summary>Something that a template needs from elsewhere: an asset by path, or a text by id name (kind String).</summary>
public readonly record struct TemplateAsk(Type Kind, string Path, string Where);
