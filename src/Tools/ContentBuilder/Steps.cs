using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Fonts;
using Saltmere.ContentBuilder.Icons;
using Saltmere.ContentBuilder.Lint;
using Saltmere.ContentBuilder.Sounds;
using Saltmere.ContentBuilder.Templates;

namespace Saltmere.ContentBuilder;

/// <summary>All that a build does, in this order. A step can rely on what those before it have made.</summary>
public static class Steps
{
    public static IReadOnlyList<IStep> All { get; } =
    [
        new BundleStep(new TemplateKind(), new FontKind(), new SoundKind()),
        // Pictures show models, so these have to be there.
        new BundleStep(new AtlasKind()),
        new TemplateCheckStep(),
        new ManifestStep(),
        new LintStep(),
    ];
}
