using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Accounts;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>What becomes of changes that the disk doesn't take or that a feature refuses half-way.</summary>
public sealed class FailedChangeTests : IDisposable
{
    private readonly Client client = new();
    private readonly GameServer server;

    public FailedChangeTests() =>
        server = new GameServer(new PlayerStore(Folder), 0, new ConfigManager());

    private string Folder => Path.Combine(client.App.Core.Folder, "players");

    /// <summary>Stands where the next version of a file would be written.</summary>
    private static DirectoryInfo Block(string file) => Directory.CreateDirectory(file + ".new");

    [Fact]
    public void A_change_that_can_t_be_written_is_undone_and_the_next_one_goes_through()
    {
        client.LogIn(server);
        var block = Block(Path.Combine(Folder, "70.json"));
        Assert.Equal((int)Refusal.Failed, Change("Anna"));
        Assert.Equal("Admiral 70", Nick());
        block.Delete();
        Assert.Equal(200, Change("Anna"));
        Assert.Equal("Anna", Nick());

        int Change(string name) =>
            client.Ask(ProtocolRoute.USER_NAME_CHANGE, new JsonData { ["name"] = name }).Code;
        string Nick() => $"{client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!["nick"]}";
    }

    [Fact]
    public void A_character_that_can_t_be_written_ends_the_login_visibly()
    {
        Block(Path.Combine(Folder, "70.json"));
        client.Connect(server.Port, key: server.Keys.Issue(7, 70));
        client.StepUntil(() => client.Refusals.Count > 0);
        Assert.Equal(["init data"], client.Refusals);
        Assert.False(server.Players.Get(70).HasCharacter);
    }

    [Fact]
    public void A_refusal_takes_back_what_was_changed_and_told_before_it()
    {
        server.Routes.AddChange(
            "test.half",
            request =>
            {
                request.Player["role"]["gold"] = 1;
                request.Changes.Tell("onTest", request.Player["role"]);
                return Reply.Refuse(Refusal.Diamonds);
            }
        );
        var pushes = 0;
        Client.Requests.On("onTest", _ => pushes++);
        client.LogIn(server);
        Assert.Equal((int)Refusal.Diamonds, client.Ask("test.half").Code);
        var role = client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal(("6000", 0), ($"{role["gold"]}", pushes));
    }

    [Fact]
    public void A_number_that_was_never_written_is_no_one_s()
    {
        var file = Path.Combine(client.App.Core.Folder, "accounts.json");
        var numbers = new AccountNumbers(file);
        var block = Block(file);
        Assert.ThrowsAny<Exception>(() => numbers.FindOrAdd("Anna"));
        Assert.ThrowsAny<Exception>(() => numbers.FindOrAdd("Anna"));
        block.Delete();
        var bea = numbers.FindOrAdd("Bea");
        Assert.NotEqual(bea, numbers.FindOrAdd("Anna"));
        Assert.Equal(bea, new AccountNumbers(file).FindOrAdd("Bea"));
    }

    public void Dispose()
    {
        server.Dispose();
        client.Dispose();
    }
}
