using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Accounts;

namespace Saltmere.Practice.Game;

/// <summary>
/// Writes into players' mailboxes, whether they are in the game or not: what the server has to say and to give,
/// letters of other players, and reports of battles.
/// </summary>
internal static class Mailbox
{
    public const string Notices = "system_mail_list";
    public const string Presents = "reward_mail_list";
    public const string Letters = "private_mail_list";
    public const string Reports = "report_mail_list";

    /// <summary>Rows of the table of mails.</summary>
    private const int Welcome = 5;
    private const int WelcomeGift = 9;
    private const int SeaOpen = 10;
    private const int FileMended = 11;
    private const int FileLost = 12;
    private const int FileReturned = 13;
    private const int GuildsLost = 17200;
    private const int GuildsReturned = 17201;
    private const int RaidSent = 10201;
    private const int RaidSuffered = 10301;
    private const int IslandSent = 10401;
    private const int IslandSuffered = 10501;
    private const int FightWon = 17300;
    private const int FightLost = 17301;

    private const int WelcomeGold = 500;

    /// <summary>How many mails of each kind a player keeps; the oldest go.</summary>
    private static readonly Dictionary<string, Func<int>> Limits = new()
    {
        [Notices] = () => Const.MAIL_SAVE_SYSTEM,
        [Presents] = () => Const.MAIL_SAVE_SYSTEM,
        [Letters] = () => Const.MAIL_SAVE_PRIVATE,
        [Reports] = () => Const.MAIL_SAVE_COMBAT,
    };

    /// <summary>The mails of a kind, the oldest first.</summary>
    public static IReadOnlyList<JsonData> Of(Player player, string list) =>
        JsonUtil.GetValues(player["mail"], list);

    public static JsonData? Find(Player player, string list, int id) =>
        Of(player, list).FirstOrDefault(mail => mail.Int("mail_id") == id);

    /// <summary>A mail with rewards that nobody has taken out yet.</summary>
    public static bool IsFull(JsonData mail) =>
        mail["reward_list"]?.Count > 0 && JsonUtil.GetInt32(mail, "receive", 1) == 0;

    /// <summary>What a new player finds.</summary>
    public static void Greet(Player player, ConfigManager tables)
    {
        Add(player, Notices, Templated(player, Welcome, []));
        var gift = Templated(player, WelcomeGift, []);
        gift["receive"] = 0;
        gift["reward_list"] = JsonData.NewArray(
            Reward(RewardType.GOLD, 0, WelcomeGold),
            Reward(RewardType.GUNS, FirstGun(tables), 1)
        );
        Add(player, Presents, gift);
    }

    /// <summary>Something that the server has to say.</summary>
    /// <param name="values">Stand in its text as {0}, or as {1}, {2} and so on when there are several.</param>
    public static void Notify(Request request, Player to, int template, params string[] values) =>
        Post(request, to, Notices, () => Templated(to, template, values));

    /// <summary>The reader had a fleet in a fight of his guild's war, which he can watch.</summary>
    /// <param name="fight">Its stronghold, which clients name, the number of its report, and when it was.</param>
    /// <param name="sunk">How many ships it cost him.</param>
    public static void TellOfFight(
        Request request,
        Player to,
        bool isVictory,
        (int Stronghold, int Report, long Time) fight,
        int sunk
    ) =>
        Post(
            request,
            to,
            Notices,
            () =>
            {
                var mail = Templated(to, isVictory ? FightWon : FightLost, ["", $"{sunk}"]);
                (mail["create_time"], mail["stronghold"], mail["guild_report"]) = (
                    fight.Time,
                    fight.Stronghold,
                    fight.Report
                );
                return mail;
            }
        );

    /// <summary>Nothing happens to a player's file without a word.</summary>
    public static void TellOfDamage(Player player) =>
        Add(
            player,
            Notices,
            Templated(
                player,
                player.FileState switch
                {
                    TwinState.Lost => FileLost,
                    TwinState.Returned => FileReturned,
                    _ => FileMended,
                },
                []
            )
        );

    /// <summary>The guilds are gone, or again what they were at somebody's last login.</summary>
    public static void TellOfGuilds(Player player, bool areLost) =>
        Add(player, Notices, Templated(player, areLost ? GuildsLost : GuildsReturned, []));

    /// <summary>His port is again what it was at an earlier login.</summary>
    public static void TellOfReturn(Request request) =>
        Notify(request, request.Player, FileReturned);

    /// <summary>Rivals can come now; nothing else would tell the player before the first of them has.</summary>
    public static void WarnOfRaids(Request request) => Notify(request, request.Player, SeaOpen);

    /// <summary>Something that the server gives; the player takes it out when he likes.</summary>
    public static void Give(
        Request request,
        Player to,
        int template,
        JsonData rewards,
        params string[] values
    ) =>
        Post(
            request,
            to,
            Presents,
            () =>
            {
                var mail = Templated(to, template, values);
                mail["receive"] = 0;
                mail["reward_list"] = rewards;
                return mail;
            }
        );

    /// <summary>A letter of the player who asks.</summary>
    public static void Write(Request request, Player to, string title, string content) =>
        Post(
            request,
            to,
            Letters,
            () =>
            {
                var role = request.Player["role"];
                var mail = New(to);
                mail["title"] = title;
                mail["content"] = content;
                mail["create_dt"] = mail["create_time"];
                mail["sender_info"] = new JsonData
                {
                    ["uid"] = request.Player.Id,
                    ["lv"] = JsonUtil.GetInt32(role, "level", 1),
                    ["name"] = JsonUtil.GetString(role, "nick", ""),
                };
                return mail;
            }
        );

    /// <summary>Tells both sides of a battle, as far as somebody plays them.</summary>
    public static void Report(Request request, BattleReport battle)
    {
        var (sent, suffered) =
            battle.Island != 0 ? (IslandSent, IslandSuffered) : (RaidSent, RaidSuffered);
        if (battle.Attacker.HasAccount)
            Post(request, battle.Attacker.Player, Reports, () => battle.ToMail(sent, true));
        if (battle.Defender.HasAccount)
            Post(request, battle.Defender.Player, Reports, () => battle.ToMail(suffered, false));
    }

    /// <summary>Reports of attacks on his port and his islands that the player lost and may still avenge.</summary>
    public static IEnumerable<JsonData> Unavenged(Player player) =>
        Of(player, Reports)
            .Where(report =>
                report.Int("mail_str_id") is RaidSuffered or IslandSuffered
                && JsonUtil.GetBool(report["param_list"], "victory", false)
                && !JsonUtil.GetBool(report, "revenge", false)
            );

    /// <summary>The raid that a report tells of is avenged.</summary>
    public static void Avenge(Request request, JsonData report)
    {
        report["revenge"] = true;
        request.Changes.Tell(ProtocolEvent.ON_MAIL_CHANGE, Reports, report);
    }

    /// <summary>Notes in both reports of a raid where its recording is stored.</summary>
    public static void SetReplay(Request request, int scene, string url)
    {
        foreach (var own in Of(request.Player, Reports))
        {
            if (!IsOf(own, scene, request.Player))
                continue;
            own["param_list"]!["replay_url"] = url;
            request.Changes.Tell(ProtocolEvent.ON_MAIL_CHANGE, Reports, own);
            var other = request.Server.Players.Get(own.Int("other"));
            Change(
                request,
                other,
                Reports,
                () =>
                {
                    var copies = Of(other, Reports)
                        .Where(report => IsOf(report, scene, request.Player))
                        .ToArray();
                    foreach (var copy in copies)
                        copy["param_list"]!["replay_url"] = url;
                    return copies;
                }
            );
        }
    }

    public static JsonData New(Player to) =>
        new()
        {
            ["mail_id"] = to.NextId(),
            ["create_time"] = ServerTime.Now,
            ["read"] = false,
        };

    public static JsonData Gone(JsonData mail) =>
        new() { ["mail_id"] = mail["mail_id"], ["del"] = true };

    public static void Remove(Player player, string list, JsonData mail) =>
        player["mail"][list] = JsonData.NewArray(Of(player, list).Where(each => each != mail));

    private static bool IsOf(JsonData report, int scene, Player attacker) =>
        report.Int("scene_id") == scene && report.Int("attacker") == attacker.Id;

    private static JsonData Templated(Player to, int template, string[] values)
    {
        var mail = New(to);
        mail["mail_str_id"] = template;
        var parameters = new JsonData();
        foreach (var (number, value) in values.Index())
            parameters[$"p{number}"] = value;
        mail["param_list"] = parameters;
        return mail;
    }

    private static JsonData Reward(int type, int id, int count) =>
        new()
        {
            ["reward_type"] = type,
            ["reward_id"] = id,
            ["reward_num"] = count,
        };

    private static int FirstGun(ConfigManager tables) =>
        tables
            .InitShip()
            .GetConfig()
            .Values.SelectMany(rows => rows.Values)
            .SelectMany(row => row.InitMainGun.Elements())
            .Select(gun => gun.Int("gun_type"))
            .FirstOrDefault();

    /// <param name="write">Takes a number of the receiver, so it is called when his mails change.</param>
    private static void Post(Request request, Player to, string list, Func<JsonData> write) =>
        Change(
            request,
            to,
            list,
            () =>
            {
                var mail = write();
                return [.. Add(to, list, mail).Select(Gone), mail];
            }
        );

    /// <summary>Changes mails and tells their owner of them, who may be another than the player who asks.</summary>
    private static void Change(Request request, Player owner, string list, Func<JsonData[]> change)
    {
        if (owner == request.Player)
        {
            foreach (var mail in change())
                request.Changes.Tell(ProtocolEvent.ON_MAIL_CHANGE, list, mail);
            return;
        }
        request.Changes.OnceSaved(() =>
        {
            JsonData[] changed = [];
            owner.Change(() =>
            {
                changed = change();
                return Reply.Ok();
            });
            request
                .Server.Find(owner.Id)
                ?.Push(
                    ProtocolEvent.ON_MAIL_CHANGE,
                    new JsonData { [list] = JsonData.NewArray(changed) }
                );
        });
    }

    /// <summary>Answers those that made room.</summary>
    private static List<JsonData> Add(Player player, string list, JsonData mail)
    {
        var gone = new List<JsonData>();
        var kept = Of(player, list).Append(mail).ToList();
        while (kept.Count > Limits[list]() && kept.Find(each => !IsFull(each)) is { } oldest)
        {
            kept.Remove(oldest);
            gone.Add(oldest);
        }
        player["mail"][list] = JsonData.NewArray(kept);
        return gone;
    }
}

/// <summary>A side of a battle: a player, by how much his trophies changed, and his ships by kind.</summary>
/// <param name="Ships">Each {"equip_id": kind, "fightnumber", "lossnumber"}.</param>
/// <param name="HasAccount">Somebody plays it.</param>
internal sealed record BattleSide(
    Player Player,
    int PrizeChange,
    JsonData Ships,
    bool HasAccount = true
)
{
    private JsonData Role => Player["role"];

    /// <summary>A side that belongs to no player, such as an island's garrison.</summary>
    public static Player Nobody(string name, int level)
    {
        var nobody = new Player(0, Path.Combine(Path.GetTempPath(), "no-such-player", "0"));
        (nobody["role"]["nick"], nobody["role"]["level"]) = (name, level);
        return nobody;
    }

    public long Uid => HeroInfo.MergeGcid(GuestLogin.Area, Player.Id);

    public string Name => JsonUtil.GetString(Role, "nick", "")!;

    public int Level => JsonUtil.GetInt32(Role, "level", 1);

    public int Head => JsonUtil.GetInt32(Role, "head", 1);

    /// <summary>Of the ships that fought.</summary>
    public long Power { get; init; }

    /// <summary>His trophies after the battle.</summary>
    public long Prize { get; init; } = JsonUtil.GetInt64(Player["role"], "prize", 0);

    public JsonData Info =>
        new()
        {
            ["id"] = Player.Id,
            ["lv"] = Level,
            ["name"] = Name,
            ["power"] = Power,
        };
}

/// <summary>A battle at a port or an island, told when trophies and loot have changed hands.</summary>
internal sealed record BattleReport(BattleSide Attacker, BattleSide Defender)
{
    /// <summary>The attacker's number of the fight, by which its recording is found.</summary>
    public int Scene { get; init; }

    /// <summary>The resource island that it was about; 0 for a port.</summary>
    public int Island { get; init; }

    /// <summary>The attacker won.</summary>
    public bool IsVictory { get; init; }

    public int Stars { get; init; }

    /// <summary>What was taken, each {"reward_type", "reward_num"}.</summary>
    public JsonData Loot { get; init; } = JsonData.NewArray();

    /// <summary>Guns and planes of a port: each {"equip_id": 9 or 10, "fightnumber", "lossnumber"}.</summary>
    public JsonData Defences { get; init; } = JsonData.NewArray();

    /// <summary>When it was, in server seconds.</summary>
    public long Time { get; init; } = ServerTime.Now;

    public JsonData ToMail(int template, bool isAttacker)
    {
        var (reader, other) = isAttacker ? (Attacker, Defender) : (Defender, Attacker);
        var mail = Mailbox.New(reader.Player);
        mail["create_time"] = Time;
        mail["mail_str_id"] = template;
        mail["target_name"] = other.Name;
        // Trophies have members of their own. The rest stands in the columns of battles that brought nothing.
        mail["reward_list"] = JsonData.NewArray(
            Loot.Items.Where(taken => taken.Int("reward_type") != RewardType.PRIZE)
                .OrderBy(taken => taken.Int("reward_type"))
        );
        mail["revenge"] = false;
        mail["scene_id"] = Scene;
        mail["island_type"] = Island;
        mail["attacker"] = Attacker.Player.Id;
        mail["other"] = other.Player.Id;
        mail["param_list"] = new JsonData
        {
            ["replay_url"] = "",
            ["atk_name"] = Attacker.Name,
            ["def_name"] = Defender.Name,
            ["atk_uid"] = Attacker.Uid,
            ["def_uid"] = Defender.Uid,
            ["victory"] = IsVictory,
            ["atk_level"] = Attacker.Level,
            ["def_level"] = Defender.Level,
            ["atk_prize"] = Attacker.Prize,
            ["def_prize"] = Defender.Prize,
            ["pvp_star"] = Stars,
            ["atk_head"] = Attacker.Head,
            ["def_head"] = Defender.Head,
            ["attacker_prize_num"] = Attacker.PrizeChange,
            ["defencer_prize_num"] = Defender.PrizeChange,
        };
        mail["battle"] = new JsonData
        {
            ["attakerinfo"] = Attacker.Info,
            ["defendinfo"] = Defender.Info,
            ["attackershipinfo_list"] = Attacker.Ships,
            ["defendershipinfo_list"] = Defender.Ships,
            ["defendEquipInfo_list"] = Defences,
        };
        return mail;
    }
}
