using System.Diagnostics;
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Sdk;
using Saltmere.Game.Tests.Design;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Guilds;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Road;

/// <summary>
/// Bad disks and sudden ends, from the first file to the port. The long forms run on demand:
/// <code>FLIPS=100 KILLS=200 dotnet test tests/Game.Tests --filter DamageRoad --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class DamageRoadTests(ITestOutputHelper output)
{
    private const string Copy = ".copy";

    private readonly Random random = new(1);

    [Fact]
    public void A_flipped_bit_in_each_file_keeps_nobody_from_his_port()
    {
        using var kept = new TempFolder();
        using (var game = new WholeGame())
        {
            game.AwaitPort();
            game.ChangePlayer(player => player["role"]["nick"] = "Anna");
            game.StopServers();
            TempFolder.CopyAll(game.Core.Folder, kept.Path);
        }
        for (var left = Count("FLIPS", 2); left > 0; left--)
        {
            var isCopy = left % 2 == 0;
            using var game = new WholeGame(bring: folder =>
            {
                TempFolder.CopyAll(kept.Path, folder);
                foreach (var file in AllIn(folder))
                    if (file.EndsWith(Copy) ? isCopy : !isCopy || !File.Exists(file + Copy))
                        Flip(file);
            });
            game.AwaitPortAndAgree();
            Assert.Equal("Anna", DataPool.Instance.roleDataMgr.Name);
        }
    }

    /// <summary>
    /// Flipped bits, zeros in the middle, and files that are cut off, empty or gone: two at once, every other time in a file
    /// and its copy.
    /// </summary>
    [Fact]
    public void Two_damages_at_once_lead_to_the_last_login_or_a_later_state()
    {
        using var kept = new TempFolder();
        using (var game = new WholeGame())
        {
            game.AwaitPort();
            Note(game, 1);
            LoginGame.Instance.LogoutGame(true);
            game.Await(() => game.Scene == "LoginScene", "the way out");
            game.AwaitPort();
            Note(game, 2);
            game.StopServers();
            TempFolder.CopyAll(game.Core.Folder, kept.Path);
        }
        var ends = new SortedDictionary<string, int>();
        for (var left = Count("FLIPS", 4); left > 0; left--)
        {
            var damages = "";
            using var game = new WholeGame(bring: folder =>
            {
                TempFolder.CopyAll(kept.Path, folder);
                damages = DamageTwo(folder, isPair: left % 2 == 0);
            });
            var told = game.AwaitPortAndAgree();
            var player = Assert.Single(game.Servers.Game.Players.All);
            var letters = Mailbox
                .Of(player, Mailbox.Notices)
                .Select(mail => JsonUtil.GetInt32(mail, "mail_str_id", 0))
                .Where(id => id is 11 or 12 or 13 or 17200 or 17201);
            var guilds = game.Servers.Game.Guilds.File.Content["note"];
            var end =
                $"port {player.State["note"]}, guilds {guilds}, letters {string.Join(' ', letters)}";
            Assert.True(
                end.StartsWith("port 2, guilds 2")
                    || end.StartsWith("port 1, guilds 2") && letters.Contains(13)
                    || end.StartsWith("port 2, guilds 1") && letters.Contains(17201),
                $"{damages}: {end}\n{string.Join('\n', told)}"
            );
            ends[end] = ends.GetValueOrDefault(end) + 1;
        }
        foreach (var (end, count) in ends)
            output.WriteLine($"{count, 4} {end}");

        // He and his guild change together.
        static void Note(WholeGame game, int number)
        {
            var server = game.Servers.Game;
            var player = server.Players.All.Single();
            var request = new Request(player, "", new JsonData(), server.Find(player.Id)!, server);
            lock (server.Turn)
                request.Change(() =>
                {
                    player.State["note"] = server.Guilds.File.Content["note"] = number;
                    if (server.Guilds.Of(player) == null)
                        server.Guilds.All.First().Add(player.Id, GuildPosition.NormalMember);
                    Membership.Arrive(request);
                    return Reply.Ok();
                });
        }
    }

    [Fact]
    public void Settings_of_an_unknown_name_give_way_to_the_usual_ones()
    {
        using var game = new WholeGame("rel\0ase");
        game.AwaitPort();
    }

    private string DamageTwo(string folder, bool isPair)
    {
        var files = AllIn(folder).Order(StringComparer.Ordinal).ToArray();
        var first = isPair ? Any([.. files.Where(file => File.Exists(file + Copy))]) : Any(files);
        var second = isPair ? first + Copy : Any(files);
        return $"{Damage(first)}, {Damage(second)}";

        string Any(string[] some) => some[random.Next(some.Length)];
    }

    private string Damage(string file)
    {
        var name = Path.GetFileName(file);
        if (!File.Exists(file))
            return "";
        var bytes = File.ReadAllBytes(file);
        var kind = random.Next(5);
        switch (kind)
        {
            case 0:
                Flip(file);
                return $"{name} flipped";
            case 1:
                var begin = random.Next(bytes.Length + 1) / 512 * 512;
                bytes.AsSpan(begin, Math.Min(4096, bytes.Length - begin)).Clear();
                File.WriteAllBytes(file, bytes);
                return $"{name} zeros";
            case 2:
                File.WriteAllBytes(file, bytes[..random.Next(bytes.Length + 1)]);
                return $"{name} cut";
            case 3:
                File.WriteAllBytes(file, []);
                return $"{name} empty";
            default:
                File.Delete(file);
                return $"{name} gone";
        }
    }

    [Fact]
    public void A_player_hears_at_home_what_has_happened_to_his_file()
    {
        using var kept = new TempFolder();
        using (var game = new WholeGame())
        {
            game.AwaitPort();
            game.StopServers();
            TempFolder.CopyAll(game.Core.Folder, kept.Path);
        }
        using var next = new WholeGame(bring: folder =>
        {
            TempFolder.CopyAll(kept.Path, folder);
            File.WriteAllText(Path.Combine(folder, "practice", "players", "1001.json"), "");
        });
        Assert.StartsWith("The file that holds our port", next.Answer(box => box.btnOk));
        next.Run(1);
        LoginGame.Instance.LogoutGame(true);
        next.Await(() => next.Scene == "LoginScene", "the way out");
        next.AwaitPort();
        next.Run(2);
        Assert.Null(WholeGame.Box);
    }

    [OnDemandFact("KILLS")]
    public void A_game_that_is_killed_goes_on_where_it_was()
    {
        using var folder = new TempFolder();
        var players = Path.Combine(folder.Path, "data", "practice", "players");
        var last = "";
        var ports = 0;
        // A busy machine takes longer, and would never be let into the port.
        var longest = (int)(TimeStart().TotalMilliseconds * 1.2);
        for (var left = Count("KILLS", 200); left >= 0; left--)
        {
            using var game = Start(folder.Path);
            if (left == 0)
            {
                game.WaitForExit();
                Assert.Equal(0, game.ExitCode);
                break;
            }
            if (!game.WaitForExit(random.Next(longest)))
                game.Kill();
            game.WaitForExit();
            if (!File.Exists(Path.Combine(players, "1001.json")))
            {
                Assert.Equal("", last);
                continue;
            }
            var player = new PlayerStore(players).Get(1001);
            if (!player.HasCharacter && last == "")
                continue;
            var port = $"{player["role"]["nick"]} {player["ship"]["ship_list"]!.Count}";
            Assert.True(last == "" || last == port, $"{last} became {port}");
            last = port;
            ports++;
        }
        output.WriteLine($"{ports} kills of a game with a port, within {longest} ms: {last}");
        Assert.NotEqual(0, ports);
        Assert.Empty(Directory.EnumerateFiles(players, "*.damaged*"));
    }

    /// <summary>How long a new player takes to his port.</summary>
    private static TimeSpan TimeStart()
    {
        using var folder = new TempFolder();
        var begin = Stopwatch.GetTimestamp();
        using var game = Start(folder.Path);
        game.WaitForExit();
        return Stopwatch.GetElapsedTime(begin);
    }

    private static Process Start(string folder)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "../../Saltmere/debug/Saltmere.dll");
        var start = new ProcessStartInfo("dotnet")
        {
            ArgumentList = { program, "--until", "MainScene", "--data", folder },
            Environment = { ["SDL_VIDEODRIVER"] = "offscreen" },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        var game = Process.Start(start)!;
        game.BeginOutputReadLine();
        game.BeginErrorReadLine();
        return game;
    }

    private static int Count(string variable, int usual) =>
        int.TryParse(
            Environment.GetEnvironmentVariable(variable),
            CultureInfo.InvariantCulture,
            out var count
        )
            ? count
            : usual;

    private static string[] AllIn(string folder) =>
        Directory.GetFiles(folder, "*", SearchOption.AllDirectories);

    private void Flip(string file)
    {
        var bytes = File.ReadAllBytes(file);
        if (bytes.Length == 0)
            return;
        bytes[random.Next(bytes.Length)] ^= (byte)(1 << random.Next(8));
        File.WriteAllBytes(file, bytes);
    }
}
