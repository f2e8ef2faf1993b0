using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Accounts;

/// <summary>Finds, makes and enters accounts, and lets those who are logged in on to the game server.</summary>
internal sealed class LoginAnswers(AccountStore accounts, SignIns signIns, LoginKeys keys)
{
    private const int LongestKey = 128;

    public JsonData Check(JsonData asked)
    {
        var account = accounts.Find(Read(asked));
        return new JsonData
        {
            ["has_bound"] = account != 0,
            ["orbek_id"] = account == 0 ? "" : $"{account}",
        };
    }

    public JsonData LogIn(JsonData asked)
    {
        int account;
        string type;
        if (MakerService.Text(asked, "type") == "session")
            (account, type) = accounts.WhoIs(MakerService.Text(asked, "access_key"));
        else
        {
            var credential = Read(asked);
            type = credential.Type;
            account = accounts.Find(credential);
            if (account == 0 && JsonUtil.GetBool(asked, "create", false))
                account = accounts.Create(credential);
            if (account == 0)
                throw new ServiceRefusal(ServiceRefusal.NoSuchAccount, "There is no such account");
        }
        var reply = Describe(account, type);
        reply["access_key"] = accounts.LogIn(account, type);
        return reply;
    }

    public JsonData Bind(JsonData asked)
    {
        var (account, _) = accounts.WhoIs(MakerService.Text(asked, "access_key"));
        accounts.Bind(Read(asked), account);
        return new JsonData { ["orbek_id"] = $"{account}" };
    }

    public JsonData Profile(JsonData asked)
    {
        var (account, type) = accounts.WhoIs(MakerService.Text(asked, "access_key"));
        return Describe(account, type);
    }

    /// <summary>The account server's part: names the game server and gives the key for it.</summary>
    public JsonData Verify(JsonData asked)
    {
        var (account, _) = accounts.WhoIs(MakerService.Text(asked, "access_token"));
        if (MakerService.Text(asked, "orbekid") != account.ToString(CultureInfo.InvariantCulture))
            throw new ServiceRefusal(ServiceRefusal.Expired, "The login is another account's");
        return new JsonData
        {
            ["gameserver_name"] = "Saltmere",
            ["gameserver_ip"] = "127.0.0.1",
            ["gameserver_port"] = PracticeServers.GamePort,
            ["aid"] = GuestLogin.Area,
            ["pid"] = account,
            ["server_idx"] = 1,
            ["signed_key"] = keys.Issue(GuestLogin.Area, account, NameOf(account)),
            ["orbek_id"] = $"{account}",
        };
    }

    /// <summary>The name that the player signs in with; none for a guest.</summary>
    private string? NameOf(int account) =>
        accounts
            .Bindings(account)
            .Items.Where(held => JsonUtil.GetString(held, "type", "") == AccountStore.Named)
            .Select(held => JsonUtil.GetString(held, "name", ""))
            .FirstOrDefault();

    private JsonData Describe(int account, string type)
    {
        var bindings = accounts.Bindings(account);
        return new JsonData
        {
            ["orbek_id"] = $"{account}",
            ["login_type"] = type,
            ["has_bind"] = bindings.Items.Any(held =>
                JsonUtil.GetString(held, "type", "") != AccountStore.Guest
            ),
            ["bindings"] = bindings,
        };
    }

    private Credential Read(JsonData asked)
    {
        var type = MakerService.Text(asked, "type");
        if (type == AccountStore.Named)
            return signIns.Finish(MakerService.Text(asked, "ticket"));
        var key = MakerService.Text(asked, "key");
        var secret = MakerService.Text(asked, "secret");
        return
            type == AccountStore.Guest
            && key.Length is > 0 and <= LongestKey
            && secret.Length is > 0 and <= LongestKey
            ? new Credential(type, key, "", secret)
            : throw new ServiceRefusal(ServiceRefusal.WrongCredential, "This can't log anybody in");
    }
}
