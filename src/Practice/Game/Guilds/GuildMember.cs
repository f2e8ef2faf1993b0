using System.Globalization;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>Somebody's place in his guild.</summary>
internal sealed class GuildMember(GameServer server, int id, JsonData entry)
{
    private const string DateTime = "yyyy-MM-dd HH:mm:ss";

    public int Id => id;

    public Person Person => field ??= Person.Of(server, id);

    /// <summary>1 is the highest.</summary>
    public int Title
    {
        get => entry.Int("title");
        set => entry["title"] = value;
    }

    public int Weekly => entry.Int("weekly");

    /// <summary>What he has done for his guilds. A player takes that along from one to the next.</summary>
    public int Total =>
        Person.IsPlayed ? Person.Port["role"].Int(GuildPurse.Points) : entry.Int("total");

    public void Contribute(int points)
    {
        entry["weekly"] = Weekly + points;
        if (!Person.IsPlayed)
            entry["total"] = Total + points;
    }

    public void BeginWeek() => entry.Remove("weekly");

    /// <summary>Attacks in the guild's wars in which he took part, and those that were won.</summary>
    public int Attacks => entry.Int("attacks");

    public int Victories => entry.Int("victories");

    public void CountAttack(bool isVictory)
    {
        entry["attacks"] = Attacks + 1;
        if (isVictory)
            entry["victories"] = Victories + 1;
    }

    /// <summary>As the list of members shows him.</summary>
    public JsonData Describe()
    {
        var (came, left) = Person.Presence();
        return new JsonData
        {
            ["cid"] = id,
            ["nick"] = Person.Name,
            ["prize"] = Person.Prize,
            ["fight_power"] = Person.Power,
            ["contribution_weekly"] = Weekly,
            ["contribution_total"] = Total,
            ["head"] = Person.Head,
            ["union_professional_title"] = Title,
            ["now_login_time"] = Date(came),
            ["last_logout_time"] = Date(left),
        };
    }

    private static string Date(long time) =>
        DateTimeOffset.FromUnixTimeSeconds(time).ToString(DateTime, CultureInfo.InvariantCulture);
}
