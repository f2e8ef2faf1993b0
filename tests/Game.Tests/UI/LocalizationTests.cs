/*
 * Ships small text files into an installation and checks how Localization reads them: which lines
 * count, which language is taken, and whether texts can be looked up during a reload. Start writes
 * the list of languages, starts the installation and loads the texts, so files and the device's
 * language have to be set before it. That language is static state, which Dispose puts back for
 * other tests.
 */
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

public sealed class LocalizationTests : IDisposable
{
    private readonly Installation installation = new();
    private readonly string systemLanguage = Device.SystemLanguage;

    public void Dispose()
    {
        Device.SystemLanguage = systemLanguage;
        installation.Dispose();
    }

    [Fact]
    public void Texts_are_read_line_by_line_and_a_bad_line_harms_no_other()
    {
        Ship(
            "english",
            """
            ; a comment
             12 = first\nsecond=third
            13=
            =nothing
            fourteen=no id
            14=kept
            14=late
            15={0} of {1}
            """
        );
        Start();
        // The file holds a backslash and an n, which have to come out as a line break. Only the
        // first equals sign divides id and text.
        Assert.Equal("first\nsecond=third", Text(12));
        // Where an id comes twice, the first line counts.
        Assert.Equal("kept", Text(14));
        Assert.Equal("3 of 4", Localization.Instance.GetStringFormat(15, 3, 4));
        Assert.Equal("[NOT FOUND1: 13]", Text(13));
        Assert.Equal("[NOT FOUND2: 99999]", Localization.Instance.GetStringFormat(99999, 1));
        Assert.Contains(installation.App.Core.Errors, line => line.Contains("fourteen"));
    }

    [Theory]
    [InlineData("German", "Hafen")]
    [InlineData("Finnish", "Port")]
    public void The_devices_language_counts_until_the_player_chooses(string device, string expected)
    {
        Ship("english", "12=Port");
        Ship("german", "12=Hafen");
        Device.SystemLanguage = device;
        Start();
        Assert.Equal(expected, Text(12));
        Device.SystemLanguage = "English";
        Localization.Instance.SetLanguage(0);
        Localization.Instance.ReloadLocalization();
        // The language found at the start still holds, although the device now names another.
        Assert.Equal(expected, Text(12));
        Localization.Instance.SetLanguage((int)SystemLanguage.German);
        // A choice shows only after the next reload.
        Assert.Equal(expected, Text(12));
        Localization.Instance.ReloadLocalization();
        Assert.Equal("Hafen", Text(12));
    }

    [Fact]
    public void Other_threads_find_the_texts_while_they_are_read_again()
    {
        Ship("english", "12=Port");
        Start();
        var reading = Task.Run(() =>
        {
            for (var i = 0; i < 20; i++)
                Localization.Instance.ReloadLocalization();
        });
        // If a reload emptied the texts before filling them again, this loop could catch the gap.
        while (!reading.IsCompleted)
            Assert.Equal("Port", Text(12));
    }

    private static string Text(int id) => Localization.Instance.GetString(id);

    private void Start()
    {
        Write("language/language.txt", "English=english\nGerman=german");
        installation.Start();
        Localization.Instance.ReloadLocalization();
    }

    private void Ship(string language, string texts) =>
        Write($"localization/{language}.txt", texts);

    private void Write(string name, string text) =>
        installation.Ship($"gamedata_encrypt/data_other/{name}", text);
}
