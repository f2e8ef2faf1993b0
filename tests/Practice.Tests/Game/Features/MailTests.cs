using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Social;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class MailTests : PlayedServer
{
    private const int Other = 71;

    private Player Me => Server.Players.Get(70);

    [Fact]
    public void New_players_take_their_present_out_once_and_delete_only_empty_mail()
    {
        Client.LogIn(Server);
        var notice = Assert.Single(Mailbox.Of(Me, Mailbox.Notices));
        var gift = Assert.Single(Mailbox.Of(Me, Mailbox.Presents));
        var (gold, guns) = (Gold, Me["bag"]["gun_list"]!.Count);

        Delete(notice, gift);
        Assert.Empty(Mailbox.Of(Me, Mailbox.Notices));
        Assert.Single(Mailbox.Of(Me, Mailbox.Presents));

        var open = new JsonData { ["mail_id"] = gift["mail_id"] };
        Assert.Equal(200, Client.Ask(ProtocolRoute.MAIL_REWARD_RECEIVE, open).Code);
        Assert.Equal(gold + 500, Gold);
        Assert.Equal(guns + 1, Me["bag"]["gun_list"]!.Count);
        Assert.NotEqual(200, Client.Ask(ProtocolRoute.MAIL_REWARD_RECEIVE, open).Code);
        Delete(gift);
        Assert.Empty(Mailbox.Of(Me, Mailbox.Presents));
    }

    [Fact]
    public void The_client_hears_what_becomes_of_its_mail()
    {
        Client.LogIn(Server);
        var mail = DataPool.Instance.mailDataMgr;
        mail.Init(Client.Ask(ProtocolRoute.MAIL_GETINFO).JsonObject!["mail"]);
        Client.StepUntil(() => (mail.MailSystemNum, mail.MailRewardNum) == (1, 1));

        new MailRequest().GetOneKeyRecive();
        Client.StepUntil(() => mail.ListMailRewardData[0].IsRecive == 1);
        Assert.Equal(0, mail.MailRewardNum);
        new MailRequest().Delete(
            JsonData.NewArray(mail.ListMailRewardData[0].MailId, mail.ListMailSystemData[0].MailId),
            1
        );
        Client.StepUntil(() => mail.ListMailRewardData.Count + mail.ListMailSystemData.Count == 0);
    }

    [Theory]
    [InlineData("{1} raided {2}", """["Ann","Bo"]""", "Ann raided Bo")]
    [InlineData("{0} joined", """["Ann"]""", "Ann joined")]
    [InlineData("{1} joined", """["Ann"]""", "{1} joined")]
    [InlineData("{0}", "[7]", "")]
    public void Mail_takes_its_values_into_the_text_of_its_row(
        string text,
        string values,
        string expected
    )
    {
        ConfigManager.GetInstance().Mail().Fill("Id;Content", $"77;{text}");
        var mail = new MailSystemItemData();
        mail.Init(new JsonData { ["mail_str_id"] = 77, ["param_list"] = JsonData.Parse(values) });
        Assert.Equal(expected, mail.MailContent);
    }

    [Fact]
    public void Letters_reach_others_and_nobody_else()
    {
        AddOther();
        Client.LogIn(Server);
        Assert.Equal(200, Send(Other, "Hello", "Are you there?"));
        Assert.Equal((int)Refusal.NobodyThere, Send(999, "Hello", ""));
        Assert.NotEqual(200, Send(Other, "Hello", new string('x', 5000)));

        var letter = Assert.Single(Mailbox.Of(Server.Players.Get(Other), Mailbox.Letters));
        Assert.Equal("Are you there?", letter["content"]!.ToString());
        Assert.Equal(70, letter["sender_info"]!["uid"]!.ToInt32());
        Restart();
        Assert.Single(Mailbox.Of(Server.Players.Get(Other), Mailbox.Letters));
    }

    [Fact]
    public void Both_sides_get_a_report_and_the_recording_that_comes_later()
    {
        AddOther();
        Client.LogIn(Server);
        var rival = Server.Players.Get(Other);
        Server.Routes.AddChange(
            "test.raid",
            request =>
            {
                Mailbox.Report(
                    request,
                    new BattleReport(
                        new BattleSide(request.Player, 30, JsonData.NewArray()),
                        new BattleSide(rival, -30, JsonData.NewArray())
                    )
                    {
                        Scene = 9,
                        IsVictory = true,
                    }
                );
                Practice.Game.Features.Replays.Begin(request.Player, 9);
                return Reply.Ok();
            }
        );
        Client.Ask("test.raid");
        // He would have to load it at each login.
        var endless = $"http://127.0.0.1:8098/storage/data_3days/{new string('a', 1_000_000)}";
        Assert.NotEqual(200, SetReplay(endless));
        Assert.NotEqual(200, SetReplay("https://elsewhere.example/a"));
        Assert.Equal(200, SetReplay("http://127.0.0.1:8098/storage/data_3days/a"));

        var (own, his) = (
            Assert.Single(Mailbox.Of(Me, Mailbox.Reports)),
            Assert.Single(Mailbox.Of(rival, Mailbox.Reports))
        );
        Assert.Equal(
            (10201, 10301),
            (own["mail_str_id"]!.ToInt32(), his["mail_str_id"]!.ToInt32())
        );
        foreach (var report in new[] { own, his })
            Assert.Equal(
                "http://127.0.0.1:8098/storage/data_3days/a",
                report["param_list"]!["replay_url"]!.ToString()
            );

        int SetReplay(string url) =>
            Client
                .Ask(
                    ProtocolRoute.BATTLE_REPLAY_SET,
                    new JsonData { ["scene_id"] = 9, ["url"] = url }
                )
                .Code;
    }

    [Fact]
    public void Old_mail_goes_but_never_with_a_present_in_it()
    {
        Client.LogIn(Server);
        Server.Routes.AddChange(
            "test.post",
            request =>
            {
                for (var i = 0; i < Const.MAIL_SAVE_SYSTEM + 5; i++)
                    Mailbox.Give(request, request.Player, 9, JsonData.NewArray());
                return Reply.Ok();
            }
        );
        var mail = DataPool.Instance.mailDataMgr;
        mail.Init(Client.Ask(ProtocolRoute.MAIL_GETINFO).JsonObject!["mail"]);
        Client.Ask("test.post");
        Client.StepUntil(() => mail.ListMailRewardData.Count == Const.MAIL_SAVE_SYSTEM);
        var kept = Mailbox.Of(Me, Mailbox.Presents);
        Assert.Equal(Const.MAIL_SAVE_SYSTEM, kept.Count);
        Assert.True(Mailbox.IsFull(kept[0]));
    }

    private long Gold => JsonUtil.GetInt64(Me["role"], "gold", 0);

    private void AddOther()
    {
        var other = Server.Players.Get(Other);
        other.Change(() =>
        {
            other["role"]["uid"] = Other;
            other["role"]["nick"] = "Bo";
            return Reply.Ok();
        });
    }

    private int Send(int to, string title, string content) =>
        Client
            .Ask(
                ProtocolRoute.MAIL_SEND,
                new JsonData
                {
                    ["recipiend_uid"] = to,
                    ["title"] = title,
                    ["content"] = content,
                }
            )
            .Code;

    private void Delete(params JsonData[] mails) =>
        Client.Ask(
            ProtocolRoute.MAIL_DELETE,
            new JsonData
            {
                ["delete_id_list"] = JsonData.NewArray(mails.Select(mail => mail["mail_id"])),
            }
        );
}
