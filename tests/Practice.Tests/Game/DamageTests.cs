/*
 * Spoils the files of player 70 and of the guilds, then checks which state comes back and which
 * letter tells of it. Play makes a port named Anna and closes the server, so that the files lie
 * still; Damage or Spoil harms them; Stored or a restarted server reads them again. "Anna" stands
 * for the newest state and "Admiral 70" for the one before the new name. Other tests break saves,
 * account numbers and the clock in the same folder.
 */
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Accounts;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Guilds;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Practice.Tests.Game;

/// <summary>What bad disks, power cuts and wrong clocks do to a player's port: nothing that he isn't told of.</summary>
public sealed class DamageTests : PlayedServer
{
    /// <summary>
    /// In seconds: 2,592,000.
    /// </summary>
    private const int Month = 30 * 24 * 3600;
    /// <summary>
    /// The numbers of the letters' texts. Mended goes with the newest state from the copy, Lost
    /// with a new beginning, Returned with an earlier state; the two below say the same of guilds.
    /// </summary>
    private const int Mended = 11;
    private const int Lost = 12;
    private const int Returned = 13;
    private const int GuildsLost = 17200;
    private const int GuildsReturned = 17201;

    /// <summary>Other tests don't wait for the disk.</summary>
    public DamageTests() => TwinFile.WaitsForDisk = true;

    /// <summary>
    /// Beside it lie ".copy", the state of the last login as ".before" with its own ".before.copy",
    /// and what was set aside as ".damaged1" and onwards.
    /// </summary>
    private string Own => Path.Combine(Folder, "70.json");

    /// <summary>
    /// Opens a new store at each use, so it shows what the disk holds and not what an earlier store
    /// remembers. Reading can also mend the files, so the order of uses matters.
    /// </summary>
    private Player Stored => new PlayerStore(Folder).Get(70);

    private static string Name(Player player) => $"{player["role"]["nick"]}";

    /// <summary>
    /// A letter without a number counts as 0, which is none of the numbers looked for.
    /// </summary>
    private static bool Says(Player player, int mail) =>
        JsonUtil
            .GetValues(player["mail"], "system_mail_list")
            .Any(each => JsonUtil.GetInt32(each, "mail_str_id", 0) == mail);

    /// <summary>Logs in, takes a name, and leaves the files to the test.</summary>
    private void Play()
    {
        // The login comes before the new name, so the earlier state still says "Admiral 70" and
        // the tests can tell the two apart.
        Client.LogIn(Server);
        Client.Ask(ProtocolRoute.USER_NAME_CHANGE, new JsonData { ["name"] = "Anna" });
        Client.Leave();
        // The server has to be gone before a test changes the files, or it could write over them.
        Server.Dispose();
    }

    /// <summary>
    /// Nothing, no JSON, and good JSON with a foreign seal: from each of them the copy has to bring
    /// Anna back.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("no port")]
    [InlineData("""{"role":{"nick":"Bea","uid":70}}""")]
    public void A_damaged_file_gives_way_to_its_copy_and_the_player_hears_of_it(string left)
    {
        Play();
        // Also lends its seal below. Only the third case is longer than 9 characters: it loses its
        // closing brace and gets the end of this text from "saved" on, brace included, so Bea
        // stands under Anna's seal.
        var text = File.ReadAllText(Own);
        // A seal that doesn't fit is damage too.
        File.WriteAllText(
            Own,
            left.Length > 9 ? left[..^1] + text[text.LastIndexOf(",\"saved")..] : left
        );
        Assert.Equal(("Anna", true), (Name(Stored), Says(Stored, Mended)));
        // A second reading finds the file already mended.
        Assert.Equal("Anna", Name(Stored));
        File.WriteAllText(Own, text[..(text.Length / 2)]);
        Assert.Equal("Anna", Name(Stored));
        // The first damaged file keeps its number, and the second is put beside it rather than
        // over it.
        Assert.True(File.Exists(Own + ".damaged2"));
    }

    /// <summary>Two damages at once: in a file and its copy, in the middle or all over.</summary>
    [Theory]
    [InlineData("Anna", Mended, "flip .copy:later flip")]
    [InlineData("Anna", Mended, "zeros .copy:flip")]
    [InlineData("Anna", Mended, "zeros .copy:later zeros")]
    [InlineData("Anna", Mended, "gone")]
    [InlineData("Anna", Mended, "unreadable")]
    [InlineData("Admiral 70", Returned, "empty .copy:empty")]
    [InlineData("Admiral 70", Returned, "gone .copy:gone")]
    [InlineData("Admiral 70", Returned, "flip .copy:outdated")]
    [InlineData("Admiral 70", Returned, "gone .copy:zeros")]
    [InlineData("Admiral 70", Returned, "zeros .copy:zeros")]
    [InlineData("Admiral 70", Returned, "flip .copy:flip")]
    [InlineData("Admiral 70", Returned, "empty .copy:empty .before:flip .before.copy:later zeros")]
    public void Damaged_files_lead_to_the_last_login_or_a_later_state(
        string name,
        int letter,
        string damages
    )
    {
        Play();
        // "later " is joined first, or the split at spaces would tear it apart. "flip .copy:later
        // flip" becomes "flip" for the file itself and ".copy" with "later-flip"; a part without a
        // colon means the file itself.
        var files = damages.Replace("later ", "later-").Split(' ').Select(each => each.Split(':'));
        foreach (var damage in files)
            Damage(Own + (damage.Length == 2 ? damage[0] : ""), damage[^1]);
        Restart();
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        Assert.Equal((name, true), (Name(player), Says(player, letter)));
        // The state that came back is a whole port and not just a name.
        Assert.NotEmpty(player["ship"]["ship_list"]!.Items);
        // What the login chose is also what the disk holds now.
        Assert.Equal(name, Name(Stored));
    }

    /// <summary>
    /// Needs the file to exist, as its bytes are read first. The cases that replace or delete the
    /// file return by themselves; the others change the bytes, which are written at the end.
    /// </summary>
    private static void Damage(string file, string damage)
    {
        var bytes = File.ReadAllBytes(file);
        switch (damage)
        {
            case "gone":
                File.Delete(file);
                return;
            // As on a disk with broken sectors.
            case "unreadable" when OperatingSystem.IsLinux():
                File.Delete(file);
                // Opening this link works, but reading from its start fails, since nothing is
                // mapped at address 0.
                File.CreateSymbolicLink(file, "/proc/self/mem");
                return;
            // Systems other than Linux come here for "unreadable" too and make do with an empty
            // file.
            case "unreadable" or "empty":
                bytes = [];
                break;
            case "outdated":
                var old = file + ".old";
                // Whole and properly sealed, but of another version than the file it should copy.
                // So with the file damaged, neither Bea nor a mended Anna may come of it.
                TwinFile.Write(old, JsonData.Parse("""{"role":{"nick":"Bea","uid":70}}"""));
                File.Move(old, file, overwrite: true);
                return;
            case "flip":
                // "flip" and "later-flip" hit different places, a third and half of the way in. A
                // file and its copy can then still make up for each other, while the same flip in
                // both leaves no good byte to take.
                bytes[bytes.Length / 3] ^= 1;
                break;
            case "later-flip":
                bytes[bytes.Length / 2] ^= 1;
                break;
            case "zeros":
                // Bytes 100 to 599; the default case clears 1000 to 1299. They don't overlap, so
                // what one file lacks the other still has. A file shorter than the range would
                // throw here.
                bytes.AsSpan(100, 500).Clear();
                break;
            default:
                bytes.AsSpan(1000, 300).Clear();
                break;
        }
        File.WriteAllBytes(file, bytes);
    }

    /// <summary>
    /// With the file and its copy spoiled, the remembered 1 comes back. With the remembered pair
    /// spoiled too, nothing is left and the member is missing, which prints as an empty text.
    /// </summary>
    [Theory]
    [InlineData("1", GuildsReturned, "", ".copy")]
    [InlineData("", GuildsLost, "", ".copy", ".before", ".before.copy")]
    public void Guilds_are_kept_like_ports(string left, int letter, params string[] damaged)
    {
        Play();
        var player = Stored;
        player.Change(() =>
        {
            // The letter is looked for in this player's mail, so he needs a guild.
            player["role"]["union_id"] = 5;
            return Reply.Ok();
        });
        var path = Path.Combine(Folder, "guilds.json");
        var guilds = new JsonFile(path);
        guilds.Content["test"] = 1;
        guilds.Save();
        // Keeps the state with 1 as the one to go back to; the 2 saved below is only in the
        // newest.
        guilds.Remember();
        guilds.Content["test"] = 2;
        guilds.Save();
        foreach (var ending in damaged)
            File.WriteAllText(path + ending, "{");
        Restart();
        Client.LogIn(Server);
        Assert.Equal(left, $"{Server.Guilds.File.Content["test"]}");
        Assert.True(Says(Server.Players.Get(70), letter));
    }

    /// <summary>
    /// Where Anna is expected, the odd value is put up with: a null list of cards, "0" as text, or
    /// members nobody knows. The other values cost the newest state, and the name of the last login
    /// returns.
    /// </summary>
    [Theory]
    [InlineData("Admiral 70", "role", "[]")]
    [InlineData("Admiral 70", "role", "null")]
    [InlineData("Admiral 70", "role.is_gm", "\"no\"")]
    [InlineData("Admiral 70", "dues", "[]")]
    [InlineData("Admiral 70", "ship.ship_list", "{}")]
    [InlineData("Anna", "role.month_card_list", "null")]
    [InlineData("Anna", "role.is_gm", "\"0\"")]
    [InlineData("Anna", "role.new", "[]")]
    [InlineData("Anna", "new", "7")]
    public void A_file_with_a_member_of_a_wrong_kind_gives_way_to_the_last_login(
        string name,
        string member,
        string value
    )
    {
        Play();
        Spoil(Own, member, value);
        Restart();
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        // A letter comes only when something was lost, and only then is the file set aside.
        Assert.Equal((name, name != "Anna"), (Name(player), Says(player, Returned)));
        Assert.Equal(name != "Anna", File.Exists(Own + ".damaged1"));
    }

    /// <summary>
    /// Once the whole list is of a wrong kind, once only a part deep inside one guild; both make
    /// the entire file go back.
    /// </summary>
    [Theory]
    [InlineData("guilds")]
    [InlineData("guilds.1.members")]
    public void So_do_guilds(string member)
    {
        Play();
        var player = Stored;
        player.Change(() =>
        {
            player["role"]["union_id"] = 1;
            return Reply.Ok();
        });
        const string whole = """{"1":{"union_id":1,"members":{"5":{"title":1}}}}""";
        var path = Path.Combine(Folder, "guilds.json");
        // The inner braces set a member of the Content that is already there; they don't put a new
        // object in its place.
        var guilds = new JsonFile(path) { Content = { ["guilds"] = JsonData.Parse(whole) } };
        guilds.Save();
        guilds.Remember();
        // Must come after Remember, or the spoiled state would be the one to go back to.
        Spoil(path, member, "[]");
        using var server = new GameServer(new PlayerStore(Folder), 0, Tables);
        var found = server.Guilds.File;
        Assert.Equal((TwinState.Returned, whole), (found.State, $"{found.Content["guilds"]}"));
        Assert.True(Says(server.Players.Get(70), GuildsReturned));
    }

    /// <summary>He has no earlier state to go back to.</summary>
    [Fact]
    public void A_damaged_port_closes_nobody_else_s_guild()
    {
        // There is a list where the number of a guild belongs, and neither a copy nor an earlier
        // file beside it. Reading the guilds has to get past it all the same.
        File.WriteAllText(Path.Combine(Folder, "71.json"), """{"role":{"uid":71,"union_id":[]}}""");
        Assert.Empty(Server.Guilds.All);
    }

    /// <summary>
    /// Puts the value at a path with dots: for "role.is_gm" it walks to "role" and sets "is_gm"
    /// there; for "role" it stays at the top.
    /// </summary>
    private static void Spoil(string file, string member, string value)
    {
        var content = JsonData.Parse(File.ReadAllText(file));
        // Without its seal the file isn't refused for a seal that doesn't fit, so the wrong kind
        // is the only thing left to find.
        content.Remove("saved");
        var names = member.Split('.');
        var at = names.SkipLast(1).Aggregate(content, (part, name) => part[name]!);
        at[names[^1]] = JsonData.Parse(value);
        File.WriteAllText(file, content.ToJson());
    }

    [Fact]
    public void One_flipped_bit_costs_nothing()
    {
        Play();
        var (bytes, before) = (File.ReadAllBytes(Own), Without(Stored.State));
        // A fixed seed, so that a failure comes again in the next run.
        var random = new Random(1);
        // 40 rounds, unless the environment variable FLIPS holds another number.
        for (var left = Count("FLIPS", 40); left > 0; left--)
        {
            // A fresh copy for each round, so that the flips don't add up.
            var damaged = (byte[])bytes.Clone();
            // Changes exactly one bit: a shift by 3, for example, gives 8 and turns the fourth bit
            // from below.
            damaged[random.Next(bytes.Length)] ^= (byte)(1 << random.Next(8));
            File.WriteAllBytes(Own, damaged);
            // Reading may have mended or moved files in the round before, so the copy is laid down
            // anew as well.
            File.WriteAllBytes(Own + ".copy", bytes);
            Assert.Equal(before, Without(Stored.State));
        }

        // The letter about it, and a broken name of the seal, which nobody reads.
        static string Without(JsonData state) =>
            new JsonData
            {
                ["all"] = JsonData.NewArray(
                    state
                        .Members.Where(each => each.Value.IsObject && each.Key != "mail")
                        .Select(each => each.Value)
                ),
            }.ToJson();
    }

    [Fact]
    public void Two_files_that_change_together_do_so_even_when_the_game_ends_between_them()
    {
        Play();
        var guilds = new JsonFile(Path.Combine(Folder, "guilds.json"));
        var player = new JsonFile(Own);
        (guilds.Content["coins"], player.Content["coins"]) = (5, 5);
        // Stands where the second one's new version would be written.
        var block = Directory.CreateDirectory(Own + ".new");
        // Lists files only, so the blocking directory isn't among those read and compared.
        var files = Directory.GetFiles(Folder);
        var before = files.ToDictionary(file => file, File.ReadAllBytes);
        ServerTime.Ahead = 100;
        // The second file can't be written, so the first has to go back to its old bytes as well.
        Assert.ThrowsAny<Exception>(() => JsonFile.Save(guilds, player));
        ServerTime.Ahead = 0;
        block.Delete();
        // On a full disk there would be no room to bring back what was replaced.
        foreach (var (file, bytes) in before)
            Assert.Equal(bytes, File.ReadAllBytes(file));
        Assert.Equal((null, null), Coins());

        (guilds.Content["coins"], player.Content["coins"]) = (5, 5);
        JsonFile.Save(guilds, player);
        Assert.Equal(("5", "5"), Coins());
        // Parsed anew from text, so that the 6 set further down doesn't get into this pair.
        var pair = new JsonData
        {
            ["guilds.json"] = JsonData.Parse(guilds.Content.ToJson()),
            ["70.json"] = JsonData.Parse(player.Content.ToJson()),
        };
        // The mark of the player's file right after the common save. It tells a file that never
        // got its part from one that has moved on since.
        var promised = TwinFile.MarkOf(Own);
        // Some disks bring a deleted file back after a power cut, beside newer ones.
        player.Content["coins"] = 6;
        player.Save();
        // The player's file has a newer mark by now, so the old promise must leave his 6 alone.
        Bring();
        Assert.Equal(("5", "6"), Coins());
        // As if the second had never been reached.
        foreach (var (file, bytes) in before)
            File.WriteAllBytes(file, bytes);
        // Now both files are as before the common save, and the promise is carried out: both get
        // their 5.
        Bring();
        Assert.Equal(("5", "5"), Coins());
        // A promise that was kept leaves no file behind, or it would be looked at again at each
        // start.
        Assert.Empty(Directory.GetFiles(Folder, "*.both*"));

        void Bring()
        {
            TwinFile.Write(Path.Combine(Folder, "guilds.json.both"), pair, promised);
            // Opened only for what its constructor does: it finds the promise and settles it.
            _ = new PlayerStore(Folder);
        }

        (string?, string?) Coins() =>
            (
                $"{new JsonFile(Path.Combine(Folder, "guilds.json")).Content["coins"]}"
                    is { Length: > 0 } a
                    ? a
                    : null,
                $"{new JsonFile(Own).Content["coins"]}" is { Length: > 0 } b ? b : null
            );
    }

    [Fact]
    public void A_port_that_is_lost_with_all_copies_begins_anew_and_says_so()
    {
        Play();
        foreach (var ending in new[] { "", ".copy", ".before", ".before.copy" })
            File.WriteAllText(Own + ending, "{");
        Restart();
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        // The name alone proves little, as an earlier state has the same one; the letter tells a
        // new beginning from a return.
        Assert.Equal(("Admiral 70", true), (Name(player), Says(player, Lost)));
        Assert.Equal("{", File.ReadAllText(Own + ".damaged1"));
    }

    [Fact]
    public void A_state_that_no_login_can_read_gives_way_to_the_last_that_one_could()
    {
        Client.LogIn(Server);
        Client.Ask(ProtocolRoute.USER_NAME_CHANGE, new JsonData { ["name"] = "Anna" });
        Client.Leave();
        // This second login makes the state with the name Anna the one to go back to.
        Client.LogIn(Server);
        Server
            .Players.Get(70)
            .Change(() =>
            {
                // The file stays well formed and its seal fits; only the login itself stumbles
                // over a text where a number belongs.
                Server.Players.Get(70)["ship"]["ship_list"]![0]!["hp"] = "holed";
                return Reply.Ok();
            });
        Client.Leave();
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        Assert.Equal(("Anna", true), (Name(player), Says(player, Returned)));
        Assert.Single(player["ship"]["ship_list"]!.Items);

        // Without an earlier one he comes as he is.
        player.Change(() =>
        {
            player["ship"]["ship_list"]![0]!["hp"] = "holed";
            return Reply.Ok();
        });
        Client.Leave();
        // With both earlier files gone there is nothing to return to, so the login has to let him
        // in with the hole.
        File.Delete(Own + ".before");
        File.Delete(Own + ".before.copy");
        Client.LogIn(Server);
        Assert.Equal("holed", $"{player["ship"]["ship_list"]![0]!["hp"]}");
    }

    [Fact]
    public void A_fight_whose_report_can_t_be_written_goes_on_without_one()
    {
        // As little to be written as somebody else's file.
        Directory.CreateDirectory(Path.Combine(Folder, "fights", "1-5.json"));
        // A directory stands at the report's path, so writing fails; Keep has to swallow that
        // rather than throw.
        WarReports.Keep(Server, 1, 5, new JsonData());
        Assert.Null(WarReports.Find(Server, 1, 5));
    }

    [Fact]
    public void A_new_player_never_gets_the_number_of_one_who_is_here()
    {
        Play();
        var numbers = new AccountNumbers(Path.Combine(Folder, "..", "accounts.json"));
        numbers.Spare(new PlayerStore(Folder).Highest);
        // The highest port is 70, yet numbers for new accounts don't begin below 1001.
        Assert.Equal(1001, numbers.FindOrAdd("Bea"));
        // A port that was set aside as damaged still holds its number: after 1007 comes 1008.
        File.Move(Own, Path.Combine(Folder, "1007.json.damaged1"));
        numbers.Spare(new PlayerStore(Folder).Highest);
        Assert.Equal(1008, numbers.FindOrAdd("Cleo"));
    }

    [Fact]
    public void Nobody_gets_a_port_before_the_game_has_its_files()
    {
        // Made without tables, unlike the server of the other tests.
        using var early = new GameServer(new PlayerStore(Folder));
        Client.Connect(early.Port, key: early.Keys.Issue(7, 70));
        Client.StepUntil(() => Client.Told.Contains("aborted"));
        // Turned away before a character was made for him.
        Assert.False(early.Players.Get(70).HasCharacter);
    }

    [Theory]
    [InlineData(Month, 600)]
    // So far ahead, it counts as behind.
    [InlineData(20 * 365L * 24 * 3600, 0)]
    public void A_clock_that_ran_ahead_holds_up_no_work(long ahead, int left)
    {
        // Gives the step to level 2 of this building 600 seconds.
        Tables.BuildLevel().Fill("Id;Seq;Level;UpTime", "10012;1;1;0", "10012;2;2;600");
        Client.LogIn(Server);
        ServerTime.Ahead = ahead;
        try
        {
            var building = Server.Players.Get(70)["building"]["build_list"]![0]!;
            var begun = Client.Ask(
                ProtocolRoute.BUILDING_UPGRADE,
                new JsonData { ["build_id"] = building["build_id"] }
            );
            Assert.Equal(200, begun.Code);
            // Under the leading clock the work takes its usual 600 seconds, give or take 5.
            Assert.Equal(600, End() - ServerTime.Now, 5.0);
        }
        finally
        {
            // Set back even after a failed check, and before the restart, which has to see the
            // right time.
            ServerTime.Ahead = 0;
        }
        Client.Leave();
        Restart();
        Client.LogIn(Server);
        // After a month's lead the full 600 seconds are left, not a month and 600. After twenty
        // years the work counts as done; its end lies in the past, which Max turns into 0.
        Assert.Equal(left, Math.Max(End() - ServerTime.Now, 0), 5.0);

        // Asks the current server each time, as Restart puts another in its place.
        long End() =>
            JsonUtil.GetInt64(
                Server.Players.Get(70)["building"]["build_list"]![0],
                "up_end_time",
                0
            );
    }

    private static int Count(string variable, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(variable), out var count) ? count : usual;
}
