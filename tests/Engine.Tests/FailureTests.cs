namespace Saltmere.Engine.Tests;

/// <summary>Faults of game code cost what they concern, never the frame.</summary>
public class FailureTests
{
    private sealed class Broken : Renderer
    {
        public override Bounds Bounds => throw new InvalidOperationException("no bounds");

        protected internal override void Draw(Pass pass, FrameData frame, Camera camera) { }
    }

    [Fact]
    public void A_failing_renderer_is_logged_and_the_others_are_drawn()
    {
        using var test = new TestWorld();
        new SceneObject("camera").Add<Camera>();
        new SceneObject("broken").Add<Broken>();
        var box = Placeholder.MakeObject("box");
        box.Position = new System.Numerics.Vector3(0, 0, 50);
        var frame = new FrameData();
        test.World.Drawing.Draw(frame);
        Assert.Same(Placeholder.Mesh, Assert.Single(frame.Passes[0].Draws).Mesh);
        Assert.Contains("no bounds", Assert.Single(test.Errors));
    }

    [Fact]
    public void A_destroyed_object_never_comes_back_into_a_tree()
    {
        using var test = new TestWorld();
        var gone = new SceneObject("gone");
        var other = new SceneObject("other");
        gone.DestroyNow();
        Action[] misuses =
        [
            () => gone.Add<Canvas>(),
            () => gone.Clone(),
            () => gone.SetParent(other),
            () => gone.MoveToFront(),
            () => gone.KeepAcrossScenes(),
            () => other.SetParent(gone),
            () => _ = new SceneObject("child", gone),
        ];
        Assert.All(misuses, misuse => Assert.Throws<InvalidOperationException>(misuse));
        Assert.Equal([other], test.World.Scenes.Active.Roots);
    }

    private sealed class Phoenix : Component
    {
        protected override void OnDestroyed() => new SceneObject("ashes").Add<Phoenix>();
    }

    [Fact]
    public void A_world_ends_though_its_objects_make_new_ones_to_the_last()
    {
        using var test = new TestWorld();
        new SceneObject("phoenix").Add<Phoenix>();
    }

    [Fact]
    public void A_rectangle_stays_as_long_as_others_need_it()
    {
        using var test = new TestWorld();
        var image = new SceneObject(
            "image",
            new SceneObject("canvas").Add<Canvas>().Object
        ).Add<Image>();
        image.Rect.Destroy();
        test.Step();
        Assert.NotNull(image.Object.Rect);
        Assert.Contains("others need it", Assert.Single(test.Errors));
        image.DestroyNow();
        image.Object.Rect!.DestroyNow();
        Assert.Null(image.Object.Rect);
    }

    [Fact]
    public void Preferences_survive_a_damaged_file_and_a_folder_that_takes_none()
    {
        using var test = new TestWorld();
        var former = Device.PersistentPath;
        var folder = Directory.CreateTempSubdirectory("saltmere").FullName;
        var file = Path.Combine(folder, "preferences.json");
        File.WriteAllText(file, "{\"volume\":");
        Device.PersistentPath = folder;
        Assert.Equal(7, Preferences.GetInt("volume", 7));
        Preferences.SetInt("volume", 3);
        Preferences.Save();
        Assert.Contains("3", File.ReadAllText(file));
        File.WriteAllText(file, "\0\0\0");
        Device.PersistentPath = former;
        _ = Preferences.GetInt("volume");
        Device.PersistentPath = folder;
        Assert.Equal(3, Preferences.GetInt("volume"));

        Device.PersistentPath = file;
        Preferences.SetInt("volume", 5);
        Preferences.Save();
        Assert.Equal(5, Preferences.GetInt("volume"));
        Assert.Contains("can't be saved", Assert.Single(test.Errors));
        Device.PersistentPath = former;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_failing_listener_of_the_log_keeps_nobody_from_hearing_it()
    {
        using var test = new TestWorld();
        Action<LogLevel, string, string?> failing = (_, _, _) => throw new IOException("disk full");
        Log.Written += failing;
        var heard = new List<string>();
        Action<LogLevel, string, string?> listening = (_, text, _) => heard.Add(text);
        Log.Written += listening;
        Log.Warning("Fog ahead");
        Log.Written -= failing;
        Log.Written -= listening;
        Assert.Equal(["Fog ahead"], heard);
    }
}
