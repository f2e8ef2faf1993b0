using Saltmere.Core.Json;

namespace Saltmere.Core.Tests.Json;

public class JsonUtilTests
{
    [Theory]
    [InlineData("2.5", 2)]
    [InlineData("3.5", 4)]
    [InlineData("2.7", 3)]
    [InlineData("-2.7", -3)]
    [InlineData("0.0001", 0)]
    [InlineData("0.00001", 0)]
    [InlineData("2147483647", int.MaxValue)]
    [InlineData("1E3", 1000)]
    [InlineData("true", 1)]
    [InlineData("\"12\"", 12)]
    [InlineData("\" 12 \"", 12)]
    [InlineData("\"2.7E+00\"", 2)]
    [InlineData("\"(1,000E1)\"", -10000)]
    [InlineData("\"NONE\"", 0)]
    public void WholeNumbersFollowTheirRules(string value, int expected) =>
        Assert.Equal(expected, JsonUtil.GetInt32(Holding(value), "k", -1));

    [Theory]
    [InlineData("2147483648", typeof(OverflowException))]
    [InlineData("1E+20", typeof(OverflowException))]
    [InlineData("\"12.5\"", typeof(FormatException))]
    [InlineData("\"1e3\"", typeof(FormatException))]
    [InlineData("\"\"", typeof(FormatException))]
    [InlineData("null", typeof(InvalidCastException))]
    [InlineData("[1]", typeof(InvalidCastException))]
    public void AValueThatIsNoWholeNumberFailsAndNeverGivesTheDefault(string value, Type failure) =>
        Assert.Throws(failure, () => JsonUtil.GetInt32(Holding(value), "k", -1));

    [Fact]
    public void OtherNumbersConvertWhereTheyFit()
    {
        Assert.Equal(1_000_000_000_000_000, JsonUtil.GetInt64(Holding("1E+15"), "k", 0));
        Assert.Equal(long.MaxValue, JsonUtil.GetInt64(Holding("9223372036854775807"), "k", 0));
        Assert.Equal(0, JsonUtil.GetDouble(Holding("1E+30"), "k", 7));
        Assert.Equal(1e-7, JsonUtil.GetDouble(Holding("0.0000001"), "k", 7));
        Assert.Equal(1.25f, JsonUtil.GetFloat(Holding("\"1.25\""), "k", 7));
        Assert.Throws<OverflowException>(() => JsonUtil.GetUInt32(Holding("-1"), "k", 0));
        Assert.Throws<OverflowException>(() => JsonUtil.GetUInt64(Holding("-1"), "k", 0));
    }

    [Theory]
    [InlineData("true", "True")]
    [InlineData("12", "12")]
    [InlineData("null", "")]
    [InlineData("0.1234567890123456", "0.123456789012346")]
    [InlineData("1000000000000000.0", "1E+15")]
    [InlineData("0.00001", "1E-05")]
    [InlineData("0.0001", "0.0001")]
    [InlineData("{\"b\":[1,\"ü\"]}", "{\"b\":[1,\"ü\"]}")]
    public void EveryValueHasAText(string value, string expected) =>
        Assert.Equal(expected, JsonUtil.GetString(Holding(value), "k", "none"));

    [Fact]
    public void BooleansComeFromNumbersAndTextsToo()
    {
        Assert.True(JsonUtil.GetBool(Holding("\" TRUE \""), "k", false));
        Assert.True(JsonUtil.GetBool(Holding("0.5"), "k", false));
        Assert.False(JsonUtil.GetBool(Holding("null"), "k", true));
        Assert.Throws<FormatException>(() => JsonUtil.GetBool(Holding("\"yes\""), "k", true));
    }

    [Fact]
    public void OnlyWhatIsMissingGivesTheDefault()
    {
        var empty = new JsonData();
        Assert.Equal(5, JsonUtil.GetInt32(null, "k", 5));
        Assert.Equal(5, JsonUtil.GetInt32(empty, "k", 5));
        Assert.Equal(-1, JsonUtil.GetJOArrayCount(null));
        Assert.Equal(0, JsonUtil.GetJOArrayCount(empty));
        Assert.Null(JsonUtil.GetJsonObject(Holding("[]"), "k"));
        Assert.NotNull(JsonUtil.GetJsonArray(Holding("[]"), "k"));
        Assert.Null(JsonUtil.GetObj(Holding("null"), "k"));
        Assert.Null(JsonUtil.GetObjAsHash(Holding("5"), "k"));
    }

    [Fact]
    public void WalksCountArraysFromOneAndKeepTheOrderOfMembers()
    {
        var array = JsonData.Parse("[10,20]");
        Assert.Equal(["1=10", "2=20"], Walk(array));
        Assert.Equal(10, JsonUtil.GetObjAsHash(array)!.GetObjAt(0)!.ToInt32());
        Assert.Equal(20, JsonUtil.GetJAInt(array, "2", -1));
        Assert.Equal(-1, JsonUtil.GetJAInt(array, "0", -1));
        Assert.Equal("20", JsonUtil.GetString(array, "2", ""));
        Assert.Equal(["z=1", "a=2", "m=3"], Walk(JsonData.Parse("{\"z\":1,\"a\":2,\"m\":3}")));
    }

    private static List<string> Walk(JsonData data)
    {
        var seen = new List<string>();
        for (var at = JsonUtil.GetObjAsHash(data)!; at.MoveNext(); )
            seen.Add($"{at.GetCurrentKey()}={at.Current}");
        return seen;
    }

    private static JsonData Holding(string value) => JsonData.Parse($"{{\"k\":{value}}}");
}
