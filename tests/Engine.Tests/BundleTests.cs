/*
 * Writes bundles to memory with BundleWriter, opens them with Bundle and checks that assets,
 * templates, scenes and manifests come back, also after damage or closing. Everything builds one
 * bundle with many kinds of asset, which several tests share; the others write small ones through
 * Write, AddTemplate and Node. Open bundles and ContentFolder.Shipped belong to the whole process,
 * so the constructor swaps the folder and Dispose closes what is open and puts the folder back.
 * The TestWorld collects logged errors, which many tests compare word for word.
 */
using System.Collections;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Saltmere.Engine.Tests;

public sealed class BundleTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly ContentFolder shipped = ContentFolder.Shipped;

    /// <summary>
    /// Keeps the path but answers each lookup with null, so that assets can come only from the
    /// bundles a test opens.
    /// </summary>
    public BundleTests() => ContentFolder.Shipped = new ContentFolder(shipped.Path, _ => null);

    public void Dispose()
    {
        // Goes over a copy, as closing a bundle changes which ones are open.
        foreach (var bundle in Bundle.AllOpen.ToArray())
            bundle.Close(withAssets: true);
        ContentFolder.Shipped = shipped;
        test.Dispose();
    }

    private sealed class Waiter : Component
    {
        public Bundle? Opened;

        public IEnumerator Open(BundleOpening opening)
        {
            // The routine rests here until the opening is done, so Bundle can be read afterwards.
            yield return opening;
            Opened = opening.Bundle;
        }
    }

    private static byte[] Write(string name, Action<BundleWriter> fill)
    {
        var writer = new BundleWriter(name);
        fill(writer);
        return writer.ToBytes();
    }

    private static void AddTemplate(BundleWriter bundle, Type kind, string name, TemplateNode root)
    {
        // Has to be set before the node is written. The kind alone tells a Template from a
        // SceneTemplate; both are written in the same format.
        root.IsRoot = true;
        bundle.Add(kind, name, data => TemplateFormat.Write(data, root));
    }

    private static TemplateNode Node(string tag, params (string, string)[] attributes)
    {
        // Every node claims this same place, which is why it stands in the expected complaints.
        var node = new TemplateNode { Tag = tag, Where = "ui/page.xml:7" };
        foreach (var (name, value) in attributes)
            node.Attributes[name] = value;
        return node;
    }

    /// <summary>
    /// Two pixels of four bytes, all different, so that swapped or lost bytes would show.
    /// </summary>
    private static readonly Texture Page = new("Page", 2, 1, [1, 2, 3, 4, 5, 6, 7, 8])
    {
        Repeats = true,
    };

    private static byte[] Everything() =>
        Write(
            "atlas/all",
            bundle =>
            {
                bundle.Add(Page);
                // The second argument makes the sprite a part of Page, so LoadWithParts gives it
                // after the texture.
                bundle.Add(
                    new Sprite("Left", Page, 0, 0, 1, 1)
                    {
                        Border = new Vector4(1, 2, 3, 4),
                        PixelsPerUnit = 2,
                    },
                    "Page"
                );
                bundle.Add(new Sprite("Right", Page, 1, 0, 1, 1), "Page");
                // Its name is "Missing", by which the tests load it again.
                bundle.Add(Placeholder.Mesh);
                var ball = new Mesh("Ball", new MeshVertex[4], [0, 1, 2, 0, 2, 3]);
                // The coarser mesh has one triangle instead of two, so the two can't be mistaken
                // for each other.
                ball.AddCoarser(0.5f, new MeshVertex[3], [0, 1, 2]);
                bundle.Add(ball);
                bundle.Add(new Sound("Bang", 8000, 2, [1, -5, short.MaxValue, short.MinValue]));
                bundle.Add(new Shader("Glow", "void main() {}"));
                // Letters outside ASCII show whether the text is read as UTF-8.
                bundle.Add(new TextAsset("Notes", "Größe"u8.ToArray()));
                var material = new Material("Paint", "lit") { Queue = 3000, Color = Color.Black };
                material.Properties.SetKeyword("TEXTURED", true);
                bundle.Add(material);
                AddTemplate(bundle, typeof(Template), "Card", Node("panel", ("name", "Card")));
                AddTemplate(bundle, typeof(SceneTemplate), "Dusk", Node("object"));
                bundle.Add(new BundleManifest("List", []));
            }
        );

    [Fact]
    public void Every_kind_of_asset_comes_back_as_it_was()
    {
        var bundle = Bundle.Open(Everything())!;
        // Names are found whatever their case.
        var sprite = bundle.Load<Sprite>("lEFT")!;
        Assert.Equal((new Vector4(1, 2, 3, 4), 2f), (sprite.Border, sprite.PixelsPerUnit));
        Assert.Equal(Page.Pixels.ToArray(), sprite.Texture.Pixels.ToArray());
        Assert.True(sprite.Texture.Repeats);
        // The sprite and a direct load share one texture object within a bundle.
        Assert.Same(sprite.Texture, bundle.Load<Texture>("Page"));
        Assert.Equal(Placeholder.Mesh.Vertices, bundle.Load<Mesh>("Missing")!.Vertices);
        var coarser = bundle.Load<Mesh>("Ball")!.Coarser!;
        Assert.Equal((0.5f, 3, null), (coarser.Error, coarser.Indices.Length, coarser.Coarser));
        Assert.Equal(
            [1, -5, short.MaxValue, short.MinValue],
            bundle.Load<Sound>("Bang")!.Samples.Select(sample => (int)sample)
        );
        Assert.Equal("void main() {}", bundle.Load<Shader>("Glow")!.Source);
        Assert.Equal("Größe", bundle.Load<TextAsset>("Notes")!.Text);
        var material = bundle.Load<Material>("Paint")!;
        Assert.Equal((3000, Color.Black), (material.Queue, material.Color));
        Assert.Equal(["TEXTURED"], material.Properties.Keywords);
        Assert.Equal("Card(Clone)", bundle.Load<Template>("Card")!.Create().Name);
        Assert.Equal(
            ["Page", "Left", "Right"],
            bundle.LoadWithParts("page", typeof(Asset)).Select(asset => asset.Name)
        );
        // LoadAll keeps the order of Names.
        Assert.Equal(bundle.Names, bundle.LoadAll().Select(asset => asset.Name));
        // There is a Left, but it is a sprite: the kind has to match as well as the name.
        Assert.Null(bundle.Load<Texture>("Left"));
        Assert.Empty(test.Errors);
    }

    [Fact]
    public void Damage_is_logged_and_never_thrown()
    {
        var whole = Everything();
        // A fixed seed gives the same damage on each run.
        var random = new Random(5);
        for (var round = 0; round < 600; round++)
        {
            // Every third round cuts the bytes off at a random length, and up to four bytes are
            // then overwritten. Round 7, for example, keeps the full length and overwrites two.
            var damaged = whole
                .AsSpan(0, round % 3 == 0 ? random.Next(whole.Length) : whole.Length)
                .ToArray();
            for (var i = 0; i < round % 5 && damaged.Length > 0; i++)
                damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            // Some rounds change nothing: round 10 neither cuts nor overwrites, and a random byte
            // may equal the old one. So the bytes are compared.
            var isDamaged = !damaged.AsSpan().SequenceEqual(whole);
            var bundle = Bundle.Open(damaged);
            var loaded = bundle?.LoadAll();
            if (isDamaged && loaded?.Count != bundle?.Names.Count)
                Assert.NotEmpty(test.Errors);
            bundle?.Close(withAssets: true);
        }
        Assert.Null(Bundle.Open("/nowhere/at all"));
        Assert.Contains("/nowhere/at all", test.Errors[^1]);
    }

    [Fact]
    public void A_damaged_part_is_logged_once_and_shows_as_missing()
    {
        var root = Node("object", ("name", "Ship"));
        // Two renderers, one on the root and one on its child, ask for the same broken mesh.
        root.Children.Add(Node("MeshRenderer", ("Mesh", "Hull")));
        root.Children.Add(Node("object", ("name", "Twin")));
        root.Children[1].Children.Add(Node("MeshRenderer", ("Mesh", "Hull")));
        var bundle = Bundle.Open(
            Write(
                "ships/ship",
                writer =>
                {
                    AddTemplate(writer, typeof(Template), "Ship", root);
                    // Writes a lone -1 where a whole mesh belongs, so reading it must fail.
                    writer.Add(typeof(Mesh), "Hull", data => data.Write(-1));
                }
            )
        )!;
        var ship = bundle.Load<Template>("Ship")!.Create();
        Assert.Same(Placeholder.Mesh, ship.Get<MeshRenderer>()!.Mesh);
        Assert.Same(Placeholder.Mesh, ship.Find("Twin")!.Get<MeshRenderer>()!.Mesh);
        // The damage is logged at the first try only, while each of the two renderers logs that
        // its mesh is missing.
        Assert.Equal(
            [
                "Bundle ships/ship: Hull is damaged (it ends too early)",
                "ui/page.xml:7: there is no mesh Hull",
                "ui/page.xml:7: there is no mesh Hull",
            ],
            test.Errors
        );
    }

    [Fact]
    public void Large_assets_are_unpacked_too()
    {
        // Random bytes hardly compress and the zeros at the start compress very well, so one large
        // asset has both kinds of data.
        var noise = new byte[3_000_000];
        new Random(3).NextBytes(noise);
        noise.AsSpan(0, 400_000).Clear();
        var bundle = Bundle.Open(
            Write("music", writer => writer.Add(new TextAsset("Long", noise)))
        )!;
        Assert.Equal(noise, bundle.Load<TextAsset>("Long")?.Bytes);
    }

    [Fact]
    public void The_same_file_opens_as_independent_handles()
    {
        var bytes = Everything();
        Bundle first = Bundle.Open(bytes)!,
            second = Bundle.Open(bytes)!;
        var kept = second.Load<Texture>("Page")!;
        var lost = first.Load<Texture>("Page")!;
        // Unloads the assets that came from this handle. The texture from the second one is
        // another object and stays whole.
        first.Close(withAssets: true);
        Assert.True(lost.IsUnloaded);
        Assert.Null(first.Load<Texture>("Page"));
        Assert.False(kept.IsUnloaded);
        // Both handles have the same name, so the search must pass over the closed one.
        Assert.Same(second, Bundle.FindOpen("atlas/all"));
        second.Close(withAssets: false);
        // Closing without assets leaves loaded ones usable: 2 pixels of 4 bytes.
        Assert.Equal(8, kept.Pixels.Length);
        Assert.Null(Bundle.FindOpen("atlas/all"));
    }

    [Fact]
    public void Forgetting_the_unused_keeps_what_is_referred_to()
    {
        var bundle = Bundle.Open(Everything())!;
        var used = bundle.Load<Texture>("Page")!;
        // Gives back only a weak reference, so nothing here keeps the mesh alive. The texture is
        // used again below and must survive.
        var unused = LoadAndDrop(bundle);
        // The bundle must let go of its assets before the collection, or the mesh would still be
        // reachable through it.
        Bundle.ForgetUnused();
        GC.Collect();
        Assert.False(unused.TryGetTarget(out _));
        Assert.Same(used, bundle.Load<Texture>("Page"));
    }

    /// <summary>
    /// Inlined, the mesh could stay on the caller's stack as a hidden reference and outlive the
    /// collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference<Asset> LoadAndDrop(Bundle bundle) =>
        new(bundle.Load<Mesh>("Missing")!);

    [Fact]
    public void A_routine_waits_for_a_bundle()
    {
        var waiter = new SceneObject("Waiter").Add<Waiter>();
        var opening = Bundle.OpenLater(Everything());
        waiter.StartRoutine(waiter.Open(opening));
        // The opening goes on without frames; the one step after it lets the routine run on.
        SpinWait.SpinUntil(() => opening.IsDone);
        test.Step();
        Assert.Equal("atlas/all", waiter.Opened?.Name);
        Assert.Same(waiter.Opened, opening.Bundle);
    }

    [Fact]
    public void A_template_reaches_its_parts_after_its_bundle_is_closed_and_shows_what_is_missing()
    {
        var root = Node("panel", ("name", "Window"));
        root.Children.Add(Node("image", ("name", "Own"), ("sprite", "Seal")));
        // The part before the slash is the end of the bundle's name "atlas/all"; "Seal" without
        // one is looked for in the template's own bundle.
        root.Children.Add(Node("image", ("name", "Shared"), ("sprite", "all/Left")));
        root.Children.Add(Node("image", ("name", "Lost"), ("sprite", "all/Nothing")));
        var bundle = Bundle.Open(
            Write(
                "uimain/window",
                writer =>
                {
                    AddTemplate(writer, typeof(Template), "Window", root);
                    writer.Add(Page);
                    writer.Add(new Sprite("Seal", Page, 0, 0, 1, 1));
                }
            )
        )!;
        var template = bundle.Load<Template>("window")!;
        // The order matters: the template's bundle is closed and the other opened before Create,
        // so the parts are looked up only then and still found in both.
        bundle.Close(withAssets: false);
        Bundle.Open(Everything());
        var window = template.Create();
        Assert.Equal("Seal", window.Find("Own")!.Get<Image>()!.Sprite!.Name);
        Assert.Equal("Left", window.Find("Shared")!.Get<Image>()!.Sprite!.Name);
        Assert.Same(Placeholder.Sprite, window.Find("Lost")!.Get<Image>()!.Sprite);
        // Just the lost sprite is logged; its image shows the placeholder instead.
        Assert.Equal("ui/page.xml:7: there is no sprite all/Nothing", Assert.Single(test.Errors));
    }

    [Fact]
    public void A_scene_loads_by_name_from_an_open_bundle()
    {
        var root = Node("scene");
        root.Children.Add(Node("object", ("name", "Ocean"), ("pos", "1,2,3")));
        root.Children.Add(Node("object", ("name", "Sun")));
        var bytes = Write(
            "scene_main",
            writer => AddTemplate(writer, typeof(SceneTemplate), "MainScene", root)
        );
        Assert.False(test.World.Scenes.CanLoad("MainScene"));
        var bundle = Bundle.Open(bytes)!;
        // Asked for while the bundle is open; the load must still finish after the close, within
        // two frames.
        var load = test.World.Scenes.LoadLater("MainScene");
        bundle.Close(withAssets: false);
        test.Step();
        test.Step();
        Assert.True(load is { IsDone: true, HasFailed: false });
        Assert.Equal(["Ocean", "Sun"], test.World.Scenes.Active.Roots.Select(found => found.Name));
        Assert.Equal(new Vector3(1, 2, 3), test.World.Find("Ocean")!.Position);
        Assert.Empty(test.Errors);
    }

    [Fact]
    public void The_manifest_lists_what_a_bundle_needs_and_outlives_its_own()
    {
        var bundle = Bundle.Open(
            Write(
                "data",
                writer =>
                    writer.Add(
                        new BundleManifest(
                            "AssetBundleManifest",
                            new Dictionary<string, string[]>
                            {
                                ["ship"] = ["paint", "guns"],
                                ["guns"] = ["paint", "steel"],
                                ["paint"] = [],
                                ["steel"] = ["ship"],
                            }
                        )
                    )
            )
        )!;
        var manifest = bundle.Load<BundleManifest>("AssetBundleManifest")!;
        bundle.Close(withAssets: false);
        Assert.Equal(["guns", "paint", "ship", "steel"], manifest.Names);
        Assert.Equal(["paint", "guns"], manifest.DirectDependencies("ship"));
        // What a bundle needs stands before it: paint, then steel ahead of guns, which needs it.
        // Paint is listed once though two ask for it, and ship itself is left out despite the
        // circle.
        Assert.Equal(["paint", "steel", "guns"], manifest.Dependencies("ship"));
        Assert.Empty(manifest.Dependencies("unknown"));
    }
}
