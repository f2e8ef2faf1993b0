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

    /// <summary>The loudest moment of guns so far away.</summary>
    private float LoudnessOf(float[] guns, float gap = 0, bool areGone = false)
    {
        using var test = new TestWorld();
        var sounds = Make(test);
        sounds.LoadBank("BGM");
        new SceneObject("ears") { Tag = "MainCamera" }.Add<Camera>();
        var loudest = 0f;
        var between = new float[(int)(gap * Sounds.Rate) * 2];
        foreach (var away in guns)
        {
            var gun = new SceneObject("gun") { Position = new(0, 0, away) };
            sounds.Post("Shot", gun);
            if (areGone)
                gun.Destroy();
            sounds.Mix(between);
            loudest = Math.Max(loudest, between.Select(MathF.Abs).DefaultIfEmpty().Max());
        }
        test.Step();
        return Math.Max(loudest, Loudness(sounds));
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
        sounds.Mix(heard);
        sounds.Post("Fight");
        Assert.Equal(2, sounds.Count);
        for (var i = 0; i < 8; i++)
            Assert.True(Loudness(sounds) > 0);
        Assert.Equal(1, sounds.Count);
        sounds.Post("BGM_Off");
        sounds.Mix(heard);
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

    [Theory]
    [InlineData(200, 600)]
    [InlineData(600, 1400)]
    [InlineData(1400, 3000)]
    [InlineData(3000, 6000)]
    public void What_is_farther_is_softer_and_still_heard(float near, float far)
    {
        var (loud, soft) = (LoudnessOf([near]), LoudnessOf([far]));
        Assert.InRange(soft, loud * 0.35f, loud * 0.85f);
    }

    [Theory]
    [InlineData("1400")]
    [InlineData("1400 1400 1400 1400 1400 1400 1400 1400 1400")]
    [InlineData("5000 1400 3000")]
    [InlineData("5000 3000 1400")]
    public void A_salvo_is_as_loud_as_its_nearest_gun_and_a_little_fuller(string distances)
    {
        float[] guns = [.. distances.Split(' ').Select(float.Parse)];
        var nearest = LoudnessOf([guns.Min()]);
        // Together, a moment after each other, and when the guns are gone before anybody hears them.
        Assert.InRange(LoudnessOf(guns), nearest * 0.99f, nearest * 1.6f);
        Assert.InRange(LoudnessOf(guns, gap: 0.015f), nearest * 0.99f, nearest * 2.5f);
        Assert.InRange(LoudnessOf(guns, areGone: true), nearest * 0.99f, nearest * 1.6f);
    }

    [Fact]
    public void A_long_cannonade_cuts_nothing_off()
    {
        using var test = new TestWorld();
        var sounds = Make(test);
        var thunder = new Sound("thunder", Sounds.Rate, 1, new short[Sounds.Rate * 3]);
        sounds.FindBank = name =>
            SoundBank.Read(name, """<bank><event name="Gun" sounds="x"/></bank>""", _ => thunder);
        sounds.LoadBank("Fight");
        for (var i = 0; i < 200; i++)
        {
            sounds.Post("Gun");
            sounds.Mix(heard.AsSpan(0, Sounds.Rate / 50 * 2));
            Assert.InRange(sounds.Count, 1, 16);
        }
    }

    [Fact]
    public void A_crowd_of_guns_is_little_louder_than_a_few_and_leaves_the_music_alone()
    {
        Assert.InRange(Crowd(40), Crowd(4), Crowd(4) * 2.5f);

        float Crowd(int guns)
        {
            using var test = new TestWorld();
            var sounds = Make(test);
            sounds.LoadBank("BGM");
            sounds.Post("Main");
            for (var i = 0; i < 10; i++)
                sounds.Mix(heard);
            var music = Loudness(sounds);
            for (var i = 0; i < guns; i++)
                sounds.Post("Turbine");
            for (var i = 0; i < 10; i++)
                sounds.Mix(heard);
            var all = Loudness(sounds);
            sounds.SetVolume("effects", 0);
            sounds.Mix(heard);
            Assert.Equal(music, Loudness(sounds), 0.01f);
            return all - music;
        }
    }

    [Fact]
    public void A_game_that_is_put_away_is_silent_and_comes_back_without_old_sounds()
    {
        using var test = new TestWorld();
        var sounds = Make(test);
        sounds.LoadBank("BGM");
        sounds.IsHeard = false;
        sounds.Mix(heard);
        sounds.Post("Shot");
        Assert.Equal(0, Loudness(sounds));
        sounds.IsHeard = true;
        Assert.Equal(0, Loudness(sounds));
        sounds.Post("Shot");
        Assert.InRange(Loudness(sounds), 0.15f, 0.4f);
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
