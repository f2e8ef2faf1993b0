/*
 * Runs the content build on a handful of small sources and checks what it makes, what it leaves
 * alone and what it complains of. The constructor writes the sources below "in", Run builds the
 * bundles below "out", and Output gives the path of a built bundle. Tests change the sources with
 * Write between runs and look at the results through ContentFolder, Bundle or the time stamps of
 * the files. xUnit makes a new instance for each case, so no two cases share a folder.
 */
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Data;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.ContentBuilder.Tests.Building;

public sealed class BuildTests : IDisposable
{
    private const string Picture =
        "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='4'><rect width='8' height='4' fill='#FF0000'/></svg>";

    private readonly string folder = Directory.CreateTempSubdirectory("content").FullName;
    /// <summary>
    /// The number of the latest write, and also the days after 1 January 1970 that its file is
    /// stamped with: the fifth source gets 6 January.
    /// </summary>
    private int writes;

    public BuildTests()
    {
        Write("ui/styles.xml", "<styles><style name='palette' red='#FF0000'/></styles>");
        Write("icons/uicommon/Red.svg", Picture);
        Write("ui/uicommon/part.xml", "<image name='Part' sprite='uicommon/Red'/>");
        // The page reaches the sprite through the part, so a change of the part has to reach the
        // page as well.
        Write("ui/uimain/Page.xml", "<panel name='Page'><use src='uicommon/part'/></panel>");
        Write("models/ships/Raft.xml", "<object name='Raft'><box size='4,1,6'/></object>");
    }

    public void Dispose()
    {
        // The list of open bundles belongs to the whole process and not to a world, so they are
        // closed here, before the files behind them are deleted.
        foreach (var bundle in Bundle.AllOpen.ToArray())
            bundle.Close(withAssets: true);
        Directory.Delete(folder, recursive: true);
    }

    private void Write(string name, string text)
    {
        var file = Path.Combine(folder, "in", name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        // Two writes can fall into one tick of the clock that files are stamped by.
        File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch.AddDays(++writes));
    }

    /// <summary>
    /// Takes a new Build each time, so that Complaints and Made of the one returned speak of this
    /// run alone.
    /// </summary>
    private Build Run()
    {
        var build = new Build(Path.Combine(folder, "in"), Path.Combine(folder, "out"));
        build.Run(Steps.Bundles);
        return build;
    }

    private string Output(string bundle) => Path.Combine(folder, "out", BundleStep.Folder + bundle);

    [Fact]
    public void The_game_finds_what_was_built()
    {
        Assert.Empty(Run().Complaints);
        using var world = new World(new ManualTime());
        var content = new ContentFolder(Path.Combine(folder, "out", BundleStep.Folder));
        // The second name is appended by the test itself, so the manifest has to give the atlas
        // alone as what the page depends on.
        Assert.Equal(
            ["atlas/uicommon", "uicommon/part"],
            content
                .Open("data")!
                .Load<BundleManifest>("AssetBundleManifest")!
                .Dependencies("uimain/page")
                .Append("uicommon/part")
        );
        var raft = content.Create("ships/Raft").Get<MeshRenderer>()!.Mesh!;
        Assert.Equal(new System.Numerics.Vector3(4, 1, 6), raft.Bounds.Size);
        var red = content.Load<Sprite>("uicommon/Red")!;
        Assert.Equal(new System.Numerics.Vector2(8, 4), red.NativeSize);
        // A pixel has four bytes, and the sprite's first one lies at row Y, column X of the atlas:
        // with X = 2, Y = 1 and a width of 64 that is byte (64 + 2) * 4 = 264. The picture is
        // plain red, so opaque red is expected there.
        Assert.Equal(
            [255, 0, 0, 255],
            red.Texture.Pixels.Slice(((int)red.Y * red.Texture.Width + (int)red.X) * 4, 4).ToArray()
        );
    }

    [Fact]
    public void Models_are_also_made_for_those_who_see_them_from_afar()
    {
        Write(
            "models/building/Tank.xml",
            """
            <object name="Tank">
              <cylinder radius="12" height="20" sides="24"/>
              <sphere radius="0.2" pos="14,0,0"/>
              <beam from="0,20,0" to="0,40,0" width="0.4"/>
            </object>
            """
        );
        Assert.Empty(Run().Complaints);
        using var world = new World(new ManualTime());
        var content = new ContentFolder(Path.Combine(folder, "out", BundleStep.Folder));
        var finest = content.Create("building/Tank").Get<MeshRenderer>()!.Mesh!;
        // Without a coarser mesh the loop below would check nothing and the test would pass.
        Assert.NotNull(finest.Coarser);
        // Goes down the chain with finer one mesh behind, so that each mesh is compared with the
        // one it was simplified from.
        for (var (finer, mesh) = (finest, finest.Coarser); mesh != null; mesh = mesh.Coarser)
        {
            Assert.True(mesh.Indices.Length < finer.Indices.Length);
            // The tank keeps its width and the mast its height; the ball beside them is too small to be seen.
            Assert.Equal(40, mesh.Bounds.Max.Y, 0.01f);
            // The cylinder ends at x = 12 and the ball at 14.2, so a mesh that kept the ball could
            // only pass with an Error of 2.2 or more.
            Assert.Equal(12, mesh.Bounds.Max.X, mesh.Error);
            finer = mesh;
        }
    }

    [Fact]
    public void Only_what_follows_from_a_change_is_made_anew()
    {
        Run();
        // Nothing was written since the first run, so the second has nothing to make.
        Assert.Equal(0, Run().Made);
        // The stamps of the first build, against which the bundles are compared once the part has
        // changed.
        DateTime page = File.GetLastWriteTimeUtc(Output("uimain/page")),
            raft = File.GetLastWriteTimeUtc(Output("ships/raft"));

        // The page uses this part and the raft doesn't, so only the first of the two bundles may
        // get a new stamp.
        Write("ui/uicommon/part.xml", "<image name='Part' color='$red'/>");
        Run();
        Assert.NotEqual(page, File.GetLastWriteTimeUtc(Output("uimain/page")));
        Assert.Equal(raft, File.GetLastWriteTimeUtc(Output("ships/raft")));

        // A new picture changes no source that was there before, yet the atlas of its folder has
        // to be made again to hold it.
        Write("icons/uicommon/Blue.svg", Picture);
        Run();
        Assert.True(Bundle.Open(Output("atlas/uicommon"))!.Has("Blue", typeof(Sprite)));

        // The raft is the only ship, so with its source not only the bundle but the whole folder
        // of ships has to go from the output.
        File.Delete(Path.Combine(folder, "in/models/ships/Raft.xml"));
        Run();
        Assert.False(Directory.Exists(Path.GetDirectoryName(Output("ships/raft"))));
    }

    [Theory]
    [InlineData(ScriptList.FileName)]
    [InlineData(ScriptList.SignatureFileName)]
    public void The_script_list_and_its_signature_fit_when_one_was_lost(string lost)
    {
        Write("data/scripts/a.lua", "return 1");
        var made = Path.Combine(folder, "out", DataFileStep.Folder);
        Sign();
        File.Delete(Path.Combine(made, lost));
        // Waits until the clock shows another full second, so that whatever the second build
        // stamps with the time in seconds differs from the first. A new file put beside an old one
        // would then not fit it, if either depends on that time.
        var number = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        SpinWait.SpinUntil(() => DateTimeOffset.UtcNow.ToUnixTimeSeconds() > number);
        Sign();
        // Open gets the key, the list and the signature as they lie on disk after the second
        // build, and has to accept them together.
        Assert.NotNull(
            ScriptList.Open(
                File.ReadAllText(Path.Combine(folder, "out/resources/script_key.pem")),
                File.ReadAllBytes(Path.Combine(made, ScriptList.FileName)),
                File.ReadAllBytes(Path.Combine(made, ScriptList.SignatureFileName))
            )
        );

        // Runs the one step that matters here, with a new Build, so that nothing is carried over
        // in the object between the two calls.
        void Sign() =>
            new Build(Path.Combine(folder, "in"), Path.Combine(folder, "out")).Run([
                new ScriptListStep(),
            ]);
    }

    [Theory]
    [InlineData("ui/uimain/Bad.xml", "<panel>\n<text", "(2): error: ")]
    [InlineData(
        "ui/uimain/Bad.xml",
        "<panel>\n<text class='x'/></panel>",
        "(2): error: there is no style x"
    )]
    [InlineData(
        "ui/uimain/Bad.xml",
        "<panel>\n<image color='$sky'/></panel>",
        "(2): error: the palette has no sky"
    )]
    [InlineData(
        "models/ships/Bad.xml",
        "<object>\n\n<box size='a'/></object>",
        "(3): error: size can't be \"a\""
    )]
    [InlineData(
        "models/ships/Bad.xml",
        "<object>\n<box sise='1'/></object>",
        "(2): error: box has no attribute sise"
    )]
    [InlineData("icons/uicommon/Bad.svg", "<svg>\n\n</svgg>", "(3): error: ")]
    [InlineData(
        "icons/uicommon/sprites.xml",
        "<sprites>\n<sprite name='A' src='no/B'/></sprites>",
        "(2): error: there is no picture no/B"
    )]
    [InlineData(
        "sounds/bad.xml",
        "<sounds>\n<sound name='A'><hum/></sound></sounds>",
        "(2): error: there is no hum"
    )]
    [InlineData(
        "ui/uimain/Bad.xml",
        "<panel>\n<wheel/></panel>",
        "(2): warning: there is no element wheel"
    )]
    [InlineData(
        "ui/uimain/Bad.xml",
        "<panel>\n<Button Sise='1'/></panel>",
        "(2): warning: Button has no field Sise"
    )]
    [InlineData(
        "ui/uimain/Bad.xml",
        "<panel>\n<Toggle Mark='A/B'/></panel>",
        "(2): warning: Mark asks for A/B"
    )]
    [InlineData(
        "ui/uimain/Bad.xml",
        "<panel><panel name='A'/>\n<Toggle Mark='A'/></panel>",
        "(2): warning: A has no Graphic for Mark"
    )]
    [InlineData(
        "ui/uimain/Bad.xml",
        "<panel>\n<image sprite='uicommon/Blue'/></panel>",
        "(2): warning: there is no sprite uicommon/Blue"
    )]
    [InlineData(
        "ui/uimain/Bad.xml",
        "<panel>\n<text text='@NO_SUCH_TEXT'/></panel>",
        "(2): warning: there is no text NO_SUCH_TEXT"
    )]
    public void Faults_are_named_with_file_and_line_again_and_again(
        string name,
        string text,
        string complaint
    )
    {
        Write(name, text);
        // Only the beginning is compared, so a case that ends in "error: " leaves the wording
        // open, as for XML that can't be parsed.
        var expected = $"content/{name}{complaint}";
        // In the second round the faulty file is unchanged. It must be complained of again all the
        // same, or a fault would be forgotten after one build.
        for (var round = 0; round < 2; round++)
            Assert.Contains(
                Run().Complaints,
                found => found.ToString().StartsWith(expected, StringComparison.Ordinal)
            );
        // A faulty file must not keep the sound page beside it from being built.
        Assert.True(File.Exists(Output("uimain/page")));
    }
}
