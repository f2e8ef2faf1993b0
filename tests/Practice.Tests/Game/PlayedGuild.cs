using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Tests.Game;

/// <summary>Base of the tests in which a player is in a guild, among captains whom nobody plays.</summary>
public abstract class PlayedGuild : PlayedServer, IDisposable
{
    protected const int Day = 86400;
    protected const int Fort = GuildBuildType.MAIN_FORT;
    protected const int Centre = GuildBuildType.RESEARCH_CENTER;
    protected const int Shells = 20100;

    protected PlayedGuild()
    {
        Tables
            .ArenaRobot()
            .Fill(
                "Id;Name;ShipList",
                [.. Enumerable.Range(1, 30).Select(id => $"{100 + id};R{id};[301]")]
            );
        Tables.UnionProfessional().Fill("Id;InitNum", "1;1", "2;2", "3;4", "4;6", "5;99");
        Tables.UnionIcon().Fill("Id", [.. Enumerable.Range(1, 16).Select(id => $"{id}")]);
        Tables.UnionLanguage().Fill("Id", "1", "2");
        Tables.UnionCupLimit().Fill("Id;CupNum", "1;0", "2;1000000", "3;0", "4;0", "5;0", "6;0");
        Tables.UnionBuild().Fill("Id", $"{Fort}", $"{Centre}");
        Tables
            .UnionBuildLevel()
            .Fill(
                "Id;Seq;Level;NeedCommandPostLv;UpTime;UpUnionCoin",
                $"{Fort};0;0;0;60;0",
                $"{Fort};1;1;0;3600;40",
                $"{Fort};2;2;0;7200;90",
                $"{Centre};0;0;0;1000;0",
                $"{Centre};1;1;1;2000;50",
                $"{Centre};2;2;2;4000;80"
            );
        Tables
            .UnionContribute()
            .Fill("Id;Seq;Times;Cost;Addtime;Reward", "1;0;0;100;300;10", "1;1;1;200;600;12");
        Tables
            .TechnologyUnion()
            .Fill(
                "Id;Seq;Level;Type;Quality;LvMax;BuildLv;UpTime;UpUnionCoin;NeedPiece",
                $"{Shells};0;1;20000;1;2;1;500;10;1",
                $"{Shells};1;2;20000;1;2;1;500;10;1"
            );
        Tables
            .UnionLog()
            .Fill(
                "Id;Type",
                [
                    .. Enumerable
                        .Range(1, 19)
                        .Select(id => $"{id};{(id is 1 or 3 or 5 or 6 or 7 ? 1 : 2)}"),
                ]
            );
        Tables.Gun().Fill("Id", "401");
        Tables
            .UnionShop()
            .Fill(
                "Id;Unlock;Tab;Cost;Ratio;Commodity",
                """7;1;2;30;1;[{"reward_type":10,"reward_id":401,"reward_num":1}]""",
                """8;5;2;30;1;[{"reward_type":10,"reward_id":401,"reward_num":1}]"""
            );
        Client.LogIn(Server);
    }

    void IDisposable.Dispose()
    {
        ServerTime.Ahead = 0;
        Dispose();
    }

    private protected Player Player => Server.Players.Get(70);

    private protected Guild Own => Server.Guilds.Of(Player)!;

    protected int Found(string name, string code) =>
        Ask(
            ProtocolRoute.GUILD_CREATE,
            ("name", name),
            ("code", code),
            ("badge", 1),
            ("language", 1),
            ("is_check", 1),
            ("prize_limit", 1)
        );

    protected int Number(string name) => JsonUtil.GetInt32(Player["role"], name, 0);

    protected int Ask(string route, params (string Name, JsonData Value)[] data)
    {
        var body = new JsonData();
        foreach (var (name, value) in data)
            body[name] = value;
        return Client.Ask(route, body).Code;
    }

    /// <summary>Time passes, and the client's next ping brings what has become of it.</summary>
    protected void Pass(int seconds)
    {
        ServerTime.Ahead += seconds;
        Client.Game.Ping(ServerTime.Ahead + 100_000);
        Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
    }
}
