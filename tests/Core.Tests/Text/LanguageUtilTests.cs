using System.Reflection;
using Saltmere.Core.App;
using Saltmere.Core.Text;

namespace Saltmere.Core.Tests.Text;

public class LanguageUtilTests
{
    [Fact]
    public void TheListGivesEveryNameItsId()
    {
        var ids = typeof(Language)
            .GetFields(BindingFlags.Public | BindingFlags.Static)
            .ToDictionary(field => field.Name, field => (int)field.GetRawConstantValue()!);
        // Two names share a text; ids from 9001 on are the ones added since.
        var first = ids.Values.Where(id => id < 9001).ToList();
        Assert.Equal((4913, 4912), (first.Count, first.Distinct().Count()));
        Assert.Equal(1, Language.LOGIN);
        Assert.Equal(77, Language.PLAYRE_NAME_CHANGE_06);
        Assert.Equal(2085, Language.Other_Device_Login_ids1);
        Assert.Equal(4512, Language.GIFTSHOP_DES_100);
        Assert.Equal(4937, Language.QUALITY_EPIC);
        Assert.Equal(Language.dialogue106013order2, Language.MODIFY_FAILED);
    }

    [Fact]
    public void NamesBecomeTextsAndUnknownOnesStandForThemselves()
    {
        using var core = new TestCore();
        OrbekCore.Instance.SetILocalization(new IdTexts());
        LanguageUtil.AddLanguageClassType(typeof(Language));
        Assert.Equal("text 2965", LanguageUtil.GetStringByName("IDS_MSG_WARN"));
        Assert.Equal("<NULL id>", LanguageUtil.GetStringByName(null));
        Assert.Equal("", LanguageUtil.GetStringByName("", true));
        Assert.Empty(core.Errors);
        Assert.Equal("Anna", LanguageUtil.GetStringByName("Anna"));
        Assert.Equal("Anna", LanguageUtil.GetStringByName("Anna"));
        Assert.Equal(["Error: Language id:Anna not found in languange enum."], core.Errors);
        LanguageUtil.AddLanguageString("Anna", 5);
        Assert.Equal("text 5", LanguageUtil.GetStringByName("Anna"));
    }

    private sealed class IdTexts : ILocalization
    {
        public string GetString(int key) => $"text {key}";
    }
}
