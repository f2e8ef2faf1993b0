namespace Saltmere.Engine.Tests;

public sealed class VideoTests : IDisposable
{
    private const string Film = """
        <panel name="Film" fill="0">
          <Animation start="All"><clip name="All" length="1"><keys alpha="0: 0; 1: 1" ease="linear"/></clip></Animation>
        </panel>
        """;

    private readonly TestWorld test = new();
    private readonly List<string> told = [];
    private readonly VideoPlayer player;

    public VideoTests()
    {
        player = new SceneObject("Player").Add<VideoPlayer>();
        player.Prepared += _ => told.Add("prepared");
        player.Ended += _ => told.Add("ended");
        player.Clip = Template.Load("film", new Source());
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_film_plays_to_its_end_and_stays_until_it_is_stopped()
    {
        player.Play();
        test.Step(0.3);
        Assert.Equal(0.3f, player.Time, 0.01f);
        player.Pause();
        test.Step(0.3);
        Assert.Equal(0.3f, player.Time, 0.01f);
        player.Play();
        Assert.Equal(["prepared"], told);
        for (var i = 0; i < 4; i++)
            test.Step(0.2);
        Assert.False(player.IsPlaying);
        Assert.Equal(["prepared", "ended"], told);
        Assert.NotNull(test.World.Find("Video/Film(Clone)"));
        player.Stop();
        test.Step();
        Assert.Null(test.World.Find("Video"));
    }

    [Fact]
    public void A_looping_film_begins_again_and_another_one_takes_its_place()
    {
        player.IsLooping = true;
        player.Play();
        for (var i = 0; i < 12; i++)
            test.Step(0.2);
        Assert.True(player.IsPlaying);
        Assert.Equal(["prepared", "ended", "ended"], told);
        player.Clip = null;
        player.Play();
        test.Step();
        Assert.False(player.IsPlaying);
        Assert.Null(test.World.Find("Video"));
        Assert.Empty(test.Errors);
    }

    private sealed class Source : ITemplateSource
    {
        public (string Text, string File)? FindTemplate(string name) => (Film, "film.xml");

        public IReadOnlyDictionary<string, string>? FindStyle(string name) => null;

        public Asset? FindAsset(Type kind, string path) => null;

        public string FindText(string idName) => idName;
    }
}
