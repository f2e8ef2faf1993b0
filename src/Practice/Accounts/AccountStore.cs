using Saltmere.Core.Json;

namespace Saltmere.Practice.Accounts;

/// <summary>
/// Accounts with the credentials that lead to them, and who is logged in. Of secrets it holds digests only. Any thread
/// may ask.
/// </summary>
internal sealed class AccountStore
{
    public const string Guest = "guest";
    public const string Named = "orbekaccount";

    /// <summary>Seconds.</summary>
    private const long LoginLasts = 30 * 24 * 3600;

    private readonly Lock turn = new();
    private readonly JsonFile file;
    private readonly AccountNumbers numbers;

    public AccountStore(string path, AccountNumbers numbers)
    {
        (file, this.numbers) = (new JsonFile(path), numbers);
        foreach (var held in Part("credentials").Items)
            numbers.Spare(held["account"] is { Kind: JsonKind.Integer } own ? own.ToInt32() : 0);
    }

    /// <summary>The account of a credential; 0 when there is none yet.</summary>
    public int Find(Credential credential)
    {
        lock (turn)
        {
            if (Part("credentials")[credential.Id] is not { } held)
                return 0;
            if (!credential.Fits(JsonUtil.GetString(held, "digest", "")))
                throw new ServiceRefusal(ServiceRefusal.WrongCredential, "This isn't your device");
            return held.Int("account");
        }
    }

    public int Create(Credential credential)
    {
        lock (turn)
        {
            var account = numbers.FindOrAdd($"account {credential.Id}");
            Add(credential, account);
            file.Save();
            return account;
        }
    }

    /// <summary>Adds a credential to an account; one of another account stays there.</summary>
    public void Bind(Credential credential, int account)
    {
        lock (turn)
        {
            var owner = Find(credential);
            if (owner != 0 && owner != account)
                throw new ServiceRefusal(
                    ServiceRefusal.BoundElsewhere,
                    "This account is bound to another player",
                    new JsonData { ["orbek_id"] = owner }
                );
            Add(credential, account);
            file.Save();
        }
    }

    /// <summary>Gives out the key of a new login; those on other devices stay.</summary>
    public string LogIn(int account, string type)
    {
        var key = Secrets.NewKey();
        lock (turn)
        {
            var logins = Part("logins");
            foreach (var (digest, login) in logins.Members.ToArray())
                if (JsonUtil.GetInt64(login, "until", 0) < ServerTime.Now)
                    logins.Remove(digest);
            logins[Secrets.Digest(key)] = new JsonData
            {
                ["account"] = account,
                ["type"] = type,
                ["until"] = ServerTime.Now + LoginLasts,
            };
            file.Save();
            file.Remember();
        }
        return key;
    }

    /// <summary>Who holds a key and by which kind of credential.</summary>
    public (int Account, string Type) WhoIs(string key)
    {
        lock (turn)
        {
            var login = Part("logins")[Secrets.Digest(key)];
            if (JsonUtil.GetInt64(login, "until", 0) < ServerTime.Now)
                throw new ServiceRefusal(ServiceRefusal.Expired, "The login has expired");
            return (login.Int("account"), JsonUtil.GetString(login, "type", ""));
        }
    }

    /// <summary>What leads to an account, as clients see it.</summary>
    public JsonData Bindings(int account)
    {
        lock (turn)
            return JsonData.NewArray(
                Part("credentials")
                    .Items.Where(held => held.Int("account") == account)
                    .Select(held => new JsonData
                    {
                        ["type"] = held["type"],
                        ["name"] = held["name"],
                        ["key"] = held["key"],
                    })
            );
    }

    /// <summary>The versions of the agreements that an account has signed, by their ids.</summary>
    public JsonData Signed(int account)
    {
        lock (turn)
            return Part("signed")[$"{account}"] ?? new JsonData();
    }

    public void Sign(int account, IEnumerable<(int Id, int Version)> agreements)
    {
        lock (turn)
        {
            var signed = Signed(account);
            foreach (var (id, version) in agreements)
                signed[$"{id}"] = version;
            Part("signed")[$"{account}"] = signed;
            file.Save();
        }
    }

    /// <summary>The digest of a named account's password; empty for an unknown name.</summary>
    public string PasswordOf(string name)
    {
        lock (turn)
            return JsonUtil.GetString(Part("passwords"), name, "");
    }

    /// <summary>Answers false when the name is taken.</summary>
    public bool Register(string name, string passwordHash)
    {
        lock (turn)
        {
            if (Part("passwords").Has(name))
                return false;
            Part("passwords")[name] = passwordHash;
            file.Save();
            return true;
        }
    }

    private JsonData Part(string name) =>
        file.Content[name] ?? (file.Content[name] = new JsonData())!;

    private void Add(Credential credential, int account) =>
        Part("credentials")[credential.Id] = new JsonData
        {
            ["account"] = account,
            ["type"] = credential.Type,
            ["name"] = credential.Name,
            ["key"] = credential.Key,
            ["digest"] = credential.Digest,
        };
}

/// <summary>What leads to an account: a device with its secret, or a name whose password was checked already.</summary>
internal sealed record Credential(string Type, string Key, string Name, string Secret)
{
    public string Id => $"{Type} {Key}";

    public string Digest => Secret == "" ? "" : Secrets.Digest(Secret);

    public bool Fits(string digest) => digest == Digest;
}
