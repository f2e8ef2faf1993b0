/*
 * Checks how ProfileIni parses INI texts and CSV tables, converts values and writes its file.
 * Resource texts come from core.Texts, and parsed pairs land in the dictionary that
 * GetGameSettingDict returns. Typed getters convert only when asked and fall back to the caller's
 * default if the text does not fit. Duplicates are logged as errors but do not make loading fail.
 */
using Saltmere.Core.Settings;

namespace Saltmere.Core.Tests.Settings;

public sealed class ProfileIniTests : IDisposable
{
    private readonly TestCore core = new();
    private readonly ProfileIni profile = new();

    public void Dispose() => core.Dispose();

    [Fact]
    public void IniLinesFollowTheGrammar()
    {
        // A semicolon makes a comment only in the first column, so "  ;x=1" gives the key ";x".
        // The section line and the one without a key are dropped, the first "=" separates, both
        // sides are trimmed, and the first k wins over the second.
        core.Texts["ini"] =
            "\r\n;a=1\r\n  ;x=1\n[part]\nk=a=b\n \tname \t=  v ; w \r\nk=2\n=3\nempty=";
        Assert.True(profile.LoadProfileIniFromResource("ini"));
        Assert.Equal(
            [(";x", "1"), ("k", "a=b"), ("name", "v ; w"), ("empty", "")],
            profile.GetGameSettingDict().Select(pair => (pair.Key, pair.Value))
        );
        Assert.Equal(["Error: ParseIniTxt duplicated key:k"], core.Errors);
    }

    /// <summary>
    /// 16777217 is 2^24 + 1, the first whole number a float cannot hold, so a detour through float
    /// would show. Fractions are cut towards zero. 3000000000 exceeds int, and a comma is not a
    /// decimal sign. No valid row expects -5, so it marks failure.
    /// </summary>
    [Theory]
    [InlineData("16777217", 16777217)]
    [InlineData("7.9", 7)]
    [InlineData("-2.9", -2)]
    [InlineData("1e2", 100)]
    [InlineData("3000000000", -5)]
    [InlineData("abc", -5)]
    [InlineData("2,5", -5)]
    [InlineData("NaN", -5)]
    [InlineData("", -5)]
    public void WholeNumbersAreExactAndLoseTheirFraction(string text, int expected)
    {
        Assert.Equal(expected, With(text).GetProfileInt("k", -5));
        var held = -5;
        // This overload reports success in its result and leaves the variable untouched on
        // failure.
        Assert.Equal(expected != -5, profile.GetProfileInt("k", ref held));
        Assert.Equal(expected, held);
    }

    /// <summary>
    /// Null means that the caller's default is returned, which is why each text is asked with both
    /// defaults. Only lower-case words and numbers count, where anything but 0 is true.
    /// </summary>
    [Theory]
    [InlineData("true", true)]
    [InlineData("false", false)]
    [InlineData("0.5", true)]
    [InlineData("0", false)]
    [InlineData("True", null)]
    [InlineData("TRUE", null)]
    [InlineData("yes", null)]
    public void OtherSpellingsOfABooleanCountAsMissing(string text, bool? expected)
    {
        Assert.Equal(expected ?? true, With(text).GetProfileBool("k", true));
        Assert.Equal(expected ?? false, profile.GetProfileBool("k", false));
    }

    [Fact]
    public void ATableWithWindowsLineEndsGivesItsLastColumn()
    {
        // The wanted column is the last, so a carriage return left on the line would spoil both
        // its name and its values. The short row and the one without a name are skipped, and the
        // first a wins with 2.
        core.Texts["table"] =
            "name,dev,release\r\na,1,2\r\nshort,1\r\n,1,2\r\nb, x , y \r\na,3,4\r\n";
        Assert.True(profile.LoadProfileIniFromResourceCSV("table", "name", "release", false));
        Assert.Equal("2", profile.GetProfileString("a", ""));
        Assert.Equal("y", profile.GetProfileString("b", ""));
        Assert.Equal(2, profile.GetGameSettingDict().Count);
        Assert.Equal(["Error: duplicate ky:a."], core.Errors);
    }

    [Fact]
    public void TheSecondTableOverridesTheFirst()
    {
        core.Texts["one"] = "name,v\na,1\nb,1";
        // The columns are in another order, so they must be found by name. Within this second
        // table the later row wins, and b ends as 3.
        core.Texts["two"] = "v,name\n2,b\n3,b";
        Assert.True(profile.LoadProfileIniFromResourceCSV2("one", "two", "name", "v"));
        Assert.Equal("1", profile.GetProfileString("a", ""));
        Assert.Equal("3", profile.GetProfileString("b", ""));
        // A missing first table fails the load, and so does a missing column below. No values from
        // the earlier load remain.
        Assert.False(profile.LoadProfileIniFromResourceCSV2("none", "two", "name", "v"));
        Assert.False(profile.LoadProfileIniFromResourceCSV("one", "name", "other", false));
        Assert.Empty(profile.GetGameSettingDict());
    }

    [Fact]
    public void ATracedTableShowsNoPassword()
    {
        GameSettingEx.Instance.bDebugLoadCSV = true;
        // The password's value is kept out of the trace only; the getter still returns it.
        core.Texts["table"] = "name,v\nFTPHost,host\nFTPPassword,hidden";
        Assert.True(profile.LoadProfileIniFromResourceCSV("table", "name", "v", false));
        Assert.Contains("Info: ky:FTPHost val:host.", core.Lines);
        Assert.DoesNotContain(core.Lines, line => line.Contains("hidden"));
        Assert.Equal("hidden", profile.GetProfileString("FTPPassword", ""));
    }

    [Fact]
    public void AFileKeepsWhatWasSetAndSurvivesAFailedWrite()
    {
        // Without a path there is nowhere to save, so the result is false.
        Assert.False(profile.SetProfileString("a", "1", true));
        var file = core.Write("p.ini", "a=0\nb=x=y\n");
        profile.SetIniPath(file);
        Assert.True(profile.RawLoadProfile());
        Assert.True(profile.SetProfileString("a", "1", false));
        Assert.Equal(["a=1", "b=x=y"], File.ReadAllLines(file));

        // A folder in place of the ".new" file makes the write fail. The error reaches the caller,
        // and the profile itself keeps its last good content.
        Directory.CreateDirectory(file + ".new");
        Assert.ThrowsAny<Exception>(() => profile.SetProfileString("a", "2", true));
        Assert.Equal(["a=1", "b=x=y"], File.ReadAllLines(file));
    }

    /// <summary>
    /// Writes straight into the profile's own dictionary and returns the same instance, so later
    /// calls on the field see the text too.
    /// </summary>
    private ProfileIni With(string text)
    {
        profile.GetGameSettingDict()["k"] = text;
        return profile;
    }
}
