using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Data;
using Saltmere.ContentBuilder.Fonts;
using Saltmere.ContentBuilder.Icons;
using Saltmere.ContentBuilder.Lint;
using Saltmere.ContentBuilder.Materials;
using Saltmere.ContentBuilder.Releases;
using Saltmere.ContentBuilder.Sounds;
using Saltmere.ContentBuilder.Templates;

namespace Saltmere.ContentBuilder;

/// <summary>All that a build does, in this order. A step can rely on what those before it have made.</summary>
public static class Steps
{
    /// <summary>Everything that is seen and heard.</summary>
    public static IReadOnlyList<IStep> Bundles { get; } =
    [
        new BundleStep(
            new TemplateKind(),
            new TextureKind(),
            new MaterialKind(),
            new ShaderKind(),
            new FontKind(),
            new SoundKind()
        ),
        // Pictures show models, so these have to be there.
        new BundleStep(new AtlasKind()),
        new TemplateCheckStep(),
        new ManifestStep(),
        new LintStep(ofCode: false),
    ];

    public static IReadOnlyList<IStep> All { get; } =
    [
        .. Bundles,
        new TableStep(),
        new PlaceStep(),
        new LintStep(ofCode: true),
        new ResourceStep(),
        new TextStep(),
        new DataFileStep(),
        new ScriptListStep(),
        new FileListStep(),
        new ReleaseListStep(),
    ];

    /// <summary>The same with a pack of the data files, which the last list holds too.</summary>
    public static IReadOnlyList<IStep> AllWithPack { get; } =
    [.. All.SkipLast(1), new PackStep(), All[^1]];
}
