using System.Collections.Concurrent;

namespace Saltmere.Practice.Accounts;

/// <summary>Sign-ins in the browser: the game holds a ticket and hears when the player is through.</summary>
internal sealed class SignIns(AccountStore accounts)
{
    private const int MostTries = 10;
    private const int LongestName = 64;
    private const int ShortestPassword = 8;
    private const int LongestPassword = 128;

    private static readonly TimeSpan Lasts = TimeSpan.FromMinutes(15);

    private readonly ConcurrentDictionary<string, SignIn> open = new();

    public string Begin()
    {
        foreach (var (old, signIn) in open)
            if (signIn.IsOver)
                open.TryRemove(old, out _);
        var ticket = Secrets.NewKey();
        open[ticket] = new SignIn();
        return ticket;
    }

    public bool IsKnown(string ticket) => Find(ticket) != null;

    public bool IsDone(string ticket) => Get(ticket).Name != "";

    /// <summary>The credential that a finished sign-in stands for.</summary>
    public Credential Finish(string ticket)
    {
        var name = Get(ticket).Name;
        return name != ""
            ? new Credential(AccountStore.Named, name.ToLowerInvariant(), name, "")
            : throw new ServiceRefusal(ServiceRefusal.WrongCredential, "Nobody has signed in");
    }

    /// <summary>Takes what the player typed; answers what is wrong with it, or nothing.</summary>
    public string Try(string ticket, string typedName, string password, bool isNew)
    {
        if (Find(ticket) is not { } signIn)
            return "This page has expired. Please start again from the game.";
        var name = typedName.Trim().ToLowerInvariant();
        if (signIn.CountTry() > MostTries)
        {
            open.TryRemove(ticket, out _);
            return "Too many tries. Please start again from the game.";
        }
        if (name is "" or { Length: > LongestName } || name.Any(char.IsControl))
            return "Please type a name.";
        if (password.Length > LongestPassword)
            return "This password is too long.";
        if (isNew)
        {
            if (
                password.Length < ShortestPassword
                || !password.Any(char.IsLetter)
                || !password.Any(char.IsDigit)
            )
                return "A password takes at least 8 characters, with letters and digits.";
            if (!accounts.Register(name, Secrets.HashPassword(password)))
                return "This name is taken.";
        }
        else if (!Secrets.IsPassword(password, accounts.PasswordOf(name)))
            return "The name or the password is wrong.";
        signIn.Name = typedName.Trim();
        return "";
    }

    private SignIn? Find(string ticket) =>
        open.TryGetValue(ticket, out var signIn) && !signIn.IsOver ? signIn : null;

    private SignIn Get(string ticket) =>
        Find(ticket)
        ?? throw new ServiceRefusal(ServiceRefusal.Cancelled, "The sign-in has expired");

    private sealed class SignIn
    {
        private int tries;

        private readonly DateTime end = DateTime.UtcNow + Lasts;

        public bool IsOver => DateTime.UtcNow > end;

        /// <summary>As the player writes it; empty until the player is through.</summary>
        public volatile string Name = "";

        public int CountTry() => Interlocked.Increment(ref tries);
    }
}
