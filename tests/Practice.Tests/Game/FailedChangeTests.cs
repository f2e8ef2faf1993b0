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

    private enum Numbered
    {
        Half = 29_999,
    }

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

    /// <summary>In requests and in numbered messages, whether they are refused or fail.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void What_is_refused_leaves_no_trace_but_what_was_due_ahead_of_it_does(
        bool isRequest,
        bool isRefused
    )
    {
        var isDue = false;
        var friend = server.Players.Get(71);
        friend.Change(() =>
        {
            (friend["role"]["uid"], friend["role"]["nick"]) = (71, "Bo");
            return Reply.Ok();
        });
        server.Routes.AddChange("test.half", Half);
        server.Routes.Hear(Numbered.Half, request => Routes.Change(request, Half));
        server.Routes.Dues.Add(request =>
        {
            if (!isDue)
                return;
            isDue = false;
            request.Player["role"]["gold"] = 7000;
            request.Changes.Tell("onDue", request.Player["role"]);
            Mailbox.Notify(request, friend, 5);
        });
        var pushes = new List<string>();
        foreach (var name in (string[])["onTest", "onDue"])
            Client.Requests.On(name, _ => pushes.Add(name));
        client.LogIn(server);
        var before = File.ReadAllText(Path.Combine(Folder, "71.json"));
        Try();
        Assert.Equal(before, File.ReadAllText(Path.Combine(Folder, "71.json")));
        Assert.Equal(before.Length > 0, friend.State.Has("role") && !friend.State.Has("mail"));

        isDue = true;
        Try();
        var role = client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal(("7000", "onDue"), ($"{role["gold"]}", Assert.Single(pushes)));
        Assert.Single(Mailbox.Of(friend, Mailbox.Notices));

        void Try()
        {
            if (isRequest)
                Assert.NotEqual(200, client.Ask("test.half").Code);
            else
                Client.Game.session!.SendPkgLuaCode((int)Numbered.Half, null);
            client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
        }
        Reply Half(Request request)
        {
            request.Player["role"]["gold"] = 1;
            request.Changes.Tell("onTest", request.Player["role"]);
            Mailbox.Notify(request, friend, 5);
            Mailbox.Write(request, friend, "Hello", "");
            return isRefused
                ? Reply.Refuse(Refusal.Diamonds)
                : throw new InvalidOperationException("half-way");
        }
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
