namespace Saltmere.Engine.Tests;

public class SoundTests
{
    private const string Bank = """
        <bank>
          <event name="Shot" sounds="beep"/>
          <event name="Main" sounds="beep" loop="yes" bus="music" group="BGM" flat="yes"/>
          <event name="Fight" sounds="beep" loop="yes" bus="music" group="BGM" flat="yes"/>
          <event name="BGM_Off" mute="music"/>
          <event name="Broken" sounds="nothing"/>
          <event name="Turbine" sounds="beep" loop="yes"/>
        </bank>
        """;

    private readonly float[] heard = new float[Sounds.Rate / 5 * 2];

    private float Loudness(Sounds sounds)
    {
        sounds.Mix(heard);
        return heard.Max(MathF.Abs);
    }

    private static Sounds Make(TestWorld test)
    {
        var beep = new Saltmere.Engine.Sound(
            "beep",
            22050,
            1,
            [.. Enumerable.Range(0, 2205).Select(i => (short)(i % 20 < 10 ? 9000 : -9000))]
        );
        var sounds = test.World.Sounds;
        sounds.FindBank = name =>
            name == "BGM"
                ? SoundBank.Read(name, Bank, sound => sound == "beep" ? beep : null)
                : null;
        return sounds;
    }

    [Fact]
    public void An_event_is_heard_until_its_sound_ends_and_music_until_other_music_begins()
    {
        using var test = new TestWorld();
        var sounds = Make(test);
        Assert.False(sounds.Post("Shot"));
        Assert.False(sounds.LoadBank("Nowhere"));
        Assert.True(sounds.LoadBank("BGM"));
        sounds.Post("Broken");
        Assert.Contains("Broken", Assert.Single(test.Errors));
        Assert.True(sounds.Post(SoundBank.IdOf("shot")));
        Assert.InRange(Loudness(sounds), 0.2f, 0.4f);
        Assert.Equal(0, Loudness(sounds));
        sounds.Post("Main");
        sounds.Post("Fight");
        Assert.Equal(2, sounds.Count);
        for (var i = 0; i < 8; i++)
            Assert.True(Loudness(sounds) > 0);
        Assert.Equal(1, sounds.Count);
        sounds.Post("BGM_Off");
        Assert.Equal(0, Loudness(sounds));
        // The next player has his own switches.
        sounds.SetVolume("music", 1);
        Assert.True(Loudness(sounds) > 0);
    }

    [Fact]
    public void A_sound_comes_from_where_its_object_is()
    {
        using var test = new TestWorld();
        var sounds = Make(test);
        sounds.LoadBank("BGM");
        new SceneObject("ears") { Tag = "MainCamera" }.Add<Camera>();
        // As far as the ships of a fight are from its camera.
        var gun = new SceneObject("gun") { Position = new System.Numerics.Vector3(-1500, 0, 0) };
        sounds.Post("Shot", gun);
        sounds.Mix(heard);
        var left = heard.Where((_, i) => i % 2 == 0).Max();
        var right = heard.Where((_, i) => i % 2 == 1).Max();
        Assert.True(left > right * 1.5f);
        Assert.InRange(left, 0.05f, 0.2f);
    }

    [Fact]
    public void Music_that_plays_already_goes_on()
    {
        using var test = new TestWorld();
        var sounds = Make(test);
        sounds.LoadBank("BGM");
        for (var i = 0; i < 3; i++)
        {
            sounds.Post("Main");
            sounds.Mix(heard);
        }
        Assert.Equal(1, sounds.Count);
    }

    [Fact]
    public void A_salvo_is_one_sound_as_loud_as_its_nearest_gun()
    {
        using var test = new TestWorld();
        var sounds = Make(test);
        sounds.LoadBank("BGM");
        new SceneObject("ears") { Tag = "MainCamera" }.Add<Camera>();
        foreach (var away in new[] { 5000, 100, 3000 })
            sounds.Post("Shot", new SceneObject("gun") { Position = new(0, 0, away) });
        Assert.Equal(1, sounds.Count);
        Assert.InRange(Loudness(sounds), 0.2f, 0.4f);
    }

    [Fact]
    public void Much_at_once_stays_below_the_limit()
    {
        using var test = new TestWorld();
        var sounds = Make(test);
        sounds.LoadBank("BGM");
        for (var i = 0; i < 30; i++)
            sounds.Post("Turbine");
        for (var i = 0; i < 8; i++)
            Assert.InRange(Loudness(sounds), 0.05f, 0.91f);
    }

    [Fact]
    public void What_would_go_on_for_ever_ends_with_its_object()
    {
        using var test = new TestWorld();
        var sounds = Make(test);
        sounds.LoadBank("BGM");
        var ship = new SceneObject("ship");
        sounds.Post("Turbine", ship);
        ship.Destroy();
        test.Step();
        for (var i = 0; i < 8; i++)
            sounds.Mix(heard);
        Assert.Equal(0, sounds.Count);
    }
}
