using Saltmere.Core.Json;

namespace Saltmere.Practice.Accounts;

/// <summary>The game's agreements, and who has signed their present versions.</summary>
internal sealed class Agreements(AccountStore accounts, ClientSettings settings)
{
    private const int Signed = 1;
    private const int ShouldRenew = 2;

    /// <summary>Who makes an account accepts this version with it.</summary>
    private const int FirstVersion = 1;

    private static readonly (int Id, string Page, string English, string German)[] All =
    [
        (1, "terms", "Terms of Service", "Nutzungsbedingungen"),
        (2, "privacy", "Privacy Policy", "Datenschutzerklärung"),
    ];

    public JsonData List(int account, string language)
    {
        var signed = accounts.Signed(account);
        var version = settings.AgreementVersion;
        var hasAll = All.All(each =>
            JsonUtil.GetInt32(signed, $"{each.Id}", FirstVersion) >= version
        );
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
                    ["version"] = $"{version}.0",
                    ["inner_version"] = version,
                    ["page"] = $"pages/{each.Page}{(isGerman ? "-de" : "")}",
                })
            ),
        };
    }

    public void Sign(int account, IEnumerable<int> ids) =>
        accounts.Sign(
            account,
            All.Where(each => ids.Contains(each.Id))
                .Select(each => (each.Id, settings.AgreementVersion))
        );
}
