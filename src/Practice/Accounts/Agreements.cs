using Saltmere.Core.Json;

namespace Saltmere.Practice.Accounts;

/// <summary>The game's agreements, and who has signed their present versions.</summary>
internal sealed class Agreements(AccountStore accounts)
{
    private const int Signed = 1;
    private const int ShouldRenew = 2;

    /// <summary>A new version has all players asked again.</summary>
    private static readonly (
        int Id,
        int Version,
        string Page,
        string English,
        string German
    )[] All =
    [
        (1, 1, "terms", "Terms of Service", "Nutzungsbedingungen"),
        (2, 1, "privacy", "Privacy Policy", "Datenschutzerklärung"),
    ];

    public JsonData List(int account, string language)
    {
        var signed = accounts.Signed(account);
        var hasAll = All.All(each => JsonUtil.GetInt32(signed, $"{each.Id}", 0) >= each.Version);
        var isGerman = language == "German";
        return new JsonData
        {
            ["status"] = hasAll ? Signed : ShouldRenew,
            ["title"] = isGerman ? "Bevor du ablegst" : "Before you set sail",
            ["caption"] = isGerman
                ? "Bitte lies, was zwischen dir und uns gilt. Ohne dein Einverständnis können wir dich nicht spielen lassen."
                : "Please read what holds between you and us. We can't let you play without your consent.",
            ["action"] = isGerman ? "Einverstanden" : "I agree",
            ["agreements"] = JsonData.NewArray(
                All.Select(each => new JsonData
                {
                    ["id"] = each.Id,
                    ["type"] = each.Id,
                    ["title"] = each.English,
                    ["localized_name"] = isGerman ? each.German : each.English,
                    ["version"] = $"{each.Version}.0",
                    ["inner_version"] = each.Version,
                    ["page"] = $"pages/{each.Page}",
                })
            ),
        };
    }

    public void Sign(int account, IEnumerable<int> ids) =>
        accounts.Sign(
            account,
            All.Where(each => ids.Contains(each.Id)).Select(each => (each.Id, each.Version))
        );
}
