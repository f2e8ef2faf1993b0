using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Guild;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Guild;

/// <summary>What lies over the map of the guild's war, with what the server says in a player's place.</summary>
public sealed class GuildMapTests : IDisposable
{
    private const int Own = 3;
    private const int Enemy = 9;

    private readonly WindowGame game = new();
    private readonly UIGuildWorldMainWindow map;

    public GuildMapTests()
    {
        WindowGame.LoadTables();
        GuildMapGallery.GiveFleets();
        map = UIManager
            .Instance.PushWindowWithBlueprint("Blueprints/UI/UIGuild/UIGuildWorldMain", true)!
            .Get<UIGuildWorldMainWindow>()!;
        game.Run(0.1);
    }

    public void Dispose() => game.Dispose();

    private void Read(bool isOn)
    {
        var now = TimeSync.Instance.GetServerTime();
        map.Read(
            new JsonData
            {
                ["stronghold_list"] = JsonData.NewArray(
                    WarMap.All.Select(id => new JsonData
                    {
                        ["stronghold_id"] = id,
                        ["union_id"] = WarMap.RowOf(id) < 2 ? Own : Enemy,
                    })
                ),
                ["war"] = new JsonData
                {
                    ["union_id"] = Enemy,
                    ["name"] = "Iron Keels",
                    ["is_on"] = isOn,
                    ["begin_time"] = now - 100,
                    ["end_time"] = now + 9000,
                    ["winner"] = Own,
                    ["coin"] = 412,
                },
            }
        );
    }

    [Fact]
    public void News_come_back_whole_after_there_were_fewer()
    {
        Show(3);
        Show(1);
        Show(3);
        Assert.Empty(game.Core.Errors);

        void Show(int count)
        {
            var news = UIUnionWarInfoManger.Instance;
            news.ListWarInfo.Clear();
            news.Read(
                new JsonData
                {
                    ["attacked_corps_list"] = JsonData.NewArray(
                        Enumerable
                            .Range(1, count)
                            .Select(id =>
                                JsonData.Parse(
                                    $$$"""{"corps_info":{"_id":{{{id}}},"move_status":6,"user_name":"Captain {{{id}}}"},"corps_attack":{"end_pos":3}}"""
                                )
                            )
                    ),
                }
            );
            game.Run(0.2);
            Assert.Equal(
                Math.Min(count, 2),
                game.World.FindAll<UIGuildWarNewsCell>()
                    .Count(cell => cell.Object.IsActiveInTree && cell.Text!.Text != "")
            );
        }
    }

    [Fact]
    public void After_a_war_the_next_one_is_announced()
    {
        Read(isOn: false);
        Assert.Contains("412", map.Time!.Text);
        Assert.Contains(Localization.Instance.GetString(Language.WAR_NEXT), map.Time.Text);
    }

    /// <summary>It gathers at the second stronghold.</summary>
    [Theory]
    [InlineData(4, Language.WAR_HINT_GATHERS)]
    [InlineData(8, Language.WAR_HINT_FAR)]
    public void A_corps_that_gathers_is_promised_only_what_it_can_reach(int stronghold, int hint)
    {
        DataPool.Instance.guildCorpsDataMgr.Init(
            JsonData.Parse(
                $$"""
                {"corps_info":{"_id":7,"uid":{{DataPool.Instance.roleDataMgr.Cid}},"stronghold":2,"move_status":3},
                 "corps_call":{"corps_id":7,"stronghold":2,"call_end_time":{{TimeSync.Instance.GetServerTime()
                    + 272}} },
                 "fleet_list":[{"corps_id":7,"move_status":3}]}
                """
            )
        );
        Read(isOn: true);
        map.Choose(stronghold);
        Assert.Equal(Localization.Instance.GetString(hint), map.PlaceHint!.Text);
    }
}
