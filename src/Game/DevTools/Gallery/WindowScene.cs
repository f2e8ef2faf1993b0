using System.Reflection;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// Opens any window by its name, as the game does: over the sea, on the window stack, with all services at hand. A
/// window that shows nothing by itself gets practice data from its method in <see cref="WindowSamples"/>.
/// </summary>
public sealed class WindowScene(string family, string window) : GalleryScene
{
    /// <summary>Where the windows lie that are opened by their path.</summary>
    private const string Blueprints = "blueprints/ui";

    public override string Name => window;

    public override string Summary => $"A window of {family}.";

    /// <summary>A scene of the game in which the last window may be closed too.</summary>
    public string SceneName => GameScenes.Login;

    /// <summary>The window of a name, whatever its letter case.</summary>
    public static WindowScene? FindWindow(string name)
    {
        var bundle = ContentFolder.Shipped.Names.FirstOrDefault(path =>
            IsUi(path) && path.EndsWith("/" + name.ToLowerInvariant(), StringComparison.Ordinal)
        );
        return bundle == null ? null : new WindowScene(bundle[..bundle.LastIndexOf('/')], name);
    }

    /// <summary>All windows, as they are found, and what else has a sample.</summary>
    public static IEnumerable<string> Names =>
        ContentFolder.Shipped.Names.Where(path =>
            IsUi(path)
            // Of those that are built into the program only some show anything by themselves.
            && (
                (path.Contains("/ui") && !path.StartsWith(Blueprints, StringComparison.Ordinal))
                || Sample(path[(path.LastIndexOf('/') + 1)..]) != null
            )
        );

    /// <summary>The states in which a window is worth a look, beside its plain one; each stands behind a slash after its name.</summary>
    public static IReadOnlyList<string> ChoicesOf(string window) =>
        Sample(window)?.GetCustomAttribute<ChoicesAttribute>()?.Names ?? [];

    private static bool IsUi(string path) =>
        path.StartsWith("ui", StringComparison.Ordinal)
        || path.StartsWith(AssetFamilyName.UINEWS, StringComparison.Ordinal)
        || path.StartsWith(Blueprints, StringComparison.Ordinal);

    public override void Build(World world)
    {
        new SeaGallery().Build(world);
        var camera = new SceneObject("UICamera").Add<Camera>();
        camera.Mask = 0;
        camera.Clear = ClearKind.Nothing;
        new SceneObject("Canvas").Add<Canvas>();
        var permanent = new SceneObject("Canvas_new").Add<Canvas>();
        permanent.SortingOrder = 1;
        new SceneObject("CanvasParent", permanent.Object).Add<Canvas>().Rect.Fill();
        var app = new SceneObject("App").Add<App>();
        app.StartsGame = false;
        app.Object.Add<Opener>().Open = Open;
    }

    /// <summary>Shows the window in the present scene.</summary>
    public void Open()
    {
        WindowSamples.Opened++;
        WindowSamples.GivePlayer();
        if (Sample(window) is not { } sample)
        {
            if (family.StartsWith(Blueprints, StringComparison.Ordinal))
                UIManager.Instance.PushWindowWithBlueprint($"{family}/{window}", true);
            else
                UIManager.Instance.PushWindow(family, window);
        }
        else
            sample.Invoke(
                null,
                BindingFlags.DoNotWrapExceptions,
                null,
                sample.GetParameters().Length == 0 ? null : [Choice],
                null
            );
    }

    private static MethodInfo? Sample(string window) =>
        typeof(WindowSamples).GetMethod(
            window,
            BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.IgnoreCase
        );

    /// <summary>Waits until the scene stands.</summary>
    private sealed class Opener : Component
    {
        public Action? Open;

        protected override void OnStarted()
        {
            ConstLoader.ConstInit();
            Open?.Invoke();
        }
    }
}
