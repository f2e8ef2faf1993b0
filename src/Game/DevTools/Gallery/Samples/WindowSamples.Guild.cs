/*
 * Shows the windows of a guild: its search, members, log, map, technologies, buildings and chat.
 * Samples that need a member of a guild call JoinGuild first, which writes the role, guild 3, the
 * rights and the buildings into the shared DataPool; KnowTechnologies builds on it. OpenGuild then
 * pushes the window, and the sample hands it further data in the form of a server's answer.
 * SomeGuild and SomeMembers make up such answers from a number, so that the same sample looks the
 * same each time, apart from what is counted from the server's time.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guild;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

internal static partial class WindowSamples
{
    /// <summary>
    /// JoinGuild gives this to the player as uid. A member or a line of chat with the same cid is
    /// therefore his own.
    /// </summary>
    private const int OwnId = 1001;

    /// <summary>
    /// Names are picked by a number modulo the length, so a longer list of members repeats them.
    /// Changing the order renames the made-up guilds, members and speakers.
    /// </summary>
    private static readonly string[] people =
    [
        "Albatross",
        "C. Brandt",
        "Estrada",
        "K. Fenwick",
        "Lindqvist",
        "P. Okafor",
        "Captain Longname",
    ];

    private static void UIGuildMain()
    {
        JoinGuild();
        OpenGuild("UIGuildMain");
    }

    [Choices("empty")]
    private static void UIGuildSearch(string choice)
    {
        var window = OpenGuild("UIGuildSearch").Get<UIGuildSearchWindow>()!;
        // The guilds have the numbers 1 to 9, which takes in number 4 with its very wide name.
        window.ReloadData(
            JsonData.NewArray(choice == "empty" ? [] : Enumerable.Range(1, 9).Select(SomeGuild))
        );
    }

    [Choices("empty")]
    private static void UIGuildDetail(string choice) =>
        OpenGuild("UIGuildDetail")
            .Get<UIGuildMemeberWindow>()!
            .SetData(
                new JsonData
                {
                    ["union_info"] = SomeGuild(3),
                    ["member_list"] = SomeMembers(choice == "empty" ? 0 : 7),
                },
                3
            );

    private static void UIGuildBaseInfoWindow()
    {
        JoinGuild();
        OpenGuild(nameof(UIGuildBaseInfoWindow));
    }

    /// <summary>What follows opens the second page: "applicants" or "nobody".</summary>
    [Choices("applicants", "nobody")]
    private static void UIUnionMemberWindow(string choice)
    {
        JoinGuild();
        var members = SomeMembers(people.Length);
        // The first member becomes the player himself. The change comes before my_info and
        // member_list are both taken from these members, so that they agree.
        members[0]!["cid"] = OwnId;
        var window = OpenGuild(nameof(UIUnionMemberWindow)).Get<UIUnionMemberWindow>()!;
        window.SetMemberInfo(
            new JsonData
            {
                ["my_info"] = members[0],
                ["member_list"] = members,
                ["max_member_num"] = 20,
            }
        );
        // Any choice turns to the second page. The applicants are set in any case: three for
        // "applicants", otherwise none.
        if (choice != "")
            window.toggle_apply!.IsOn = true;
        window.ShowApplicants(SomeMembers(choice == "applicants" ? 3 : 0).Items);
    }

    /// <param name="choice">His title, from 1 for the president.</param>
    [Choices("3", "5")]
    private static void UIUnionMemberInfoWindow(string choice)
    {
        var window = OpenGuild(nameof(UIUnionMemberInfoWindow)).Get<UIUnionMemberInfoWindow>()!;
        // Without a number the title is 2, the one after the president. The rights are set before
        // the member's details are filled in.
        window.Allow(1, int.TryParse(choice, out var title) ? title : 2);
        window.Init(
            7,
            JsonData.Parse(
                """
                {"member_detail":{"nick":"K. Fenwick","prize":1240,"fight_power":184300,"ship_num":23,"head":4,
                "ship_info":[{"fight_power":21400},{"fight_power":18850},{"fight_power":9100}]}}
                """
            )
        );
    }

    private static void UIUnionMemberQuitWindow() =>
        OpenGuild(nameof(UIUnionMemberQuitWindow))
            .Get<UIUnionMemberQuitWindow>()!
            .ShowContent("Harbour Lights", 8);

    private static void UIUnionNotice()
    {
        JoinGuild();
        OpenGuild("UIUnionNotice");
    }

    [Choices("short", "battle")]
    private static void UIUnionLogWindow(string choice)
    {
        var window = OpenGuild(nameof(UIUnionLogWindow)).Get<UIUnionLogWindow>()!;
        var now = TimeSync.Instance.GetServerTime();
        // The order counts: "battle" opens the line at index 4, which is the one of kind 17, and
        // "short" keeps the first two.
        var lines = new (int Kind, string[] Values)[]
        {
            (6, ["C. Brandt", "20100"]),
            (5, ["Estrada", "20100", "2"]),
            (3, ["10001", "3"]),
            (1, ["Captain Longname", "10006", "2"]),
            (17, ["Iron Keels", "4", "7"]),
            (7, ["10100", "2"]),
            (19, ["Iron Keels"]),
        };
        // The lines grow older with the square of their place: the first is 50 seconds old, the
        // second 5050, the seventh 180,050, just over two days. That shows ages of different size,
        // with the newest first.
        window.Show(
            UnionLogType.LogType.TerritoryLog,
            new JsonData
            {
                ["is_last_page"] = true,
                ["log_list"] = JsonData.NewArray(
                    lines
                        .Take(choice == "short" ? 2 : lines.Length)
                        .Select(
                            (line, at) =>
                                new JsonData
                                {
                                    ["log_event_id"] = line.Kind,
                                    ["param_list"] = JsonData.NewArray(
                                        line.Values.Select(value => (JsonData)value)
                                    ),
                                    ["time"] = now - at * at * 5000 - 50,
                                }
                        )
                ),
            }
        );
        if (choice == "battle")
            Later(() =>
            {
                // The cells have to exist before one can be clicked, hence the wait around this.
                // The click opens the details, and a second wait passes before they are filled, as
                // if an answer had come. By then the cells are searched anew for the one with its
                // details open, and nothing happens if there is none.
                var battle = window.Object.GetAllInChildren<UIUnionLogCell>()[4];
                battle.OnMorInfoButtonClick();
                Later(() =>
                    window
                        .Object.GetAllInChildren<UIUnionLogCell>()
                        .Find(cell => cell.MoreInfo!.IsActive)
                        ?.Show(
                            JsonData.Parse(
                                """
                                {"stronghold":4,"is_atk":true,"atk_ship_list":[{"total":9,"sink":2}],"def_ship_list":[{"total":12,"sink":12}],
                                "rank_list":[{"name":"Albatross","hurt":48210},{"name":"C. Brandt","hurt":30500},{"name":"","hurt":21777}]}
                                """
                            )
                        )
                );
            });
    }

    /// <summary>As a guild sees it that has had no war yet; or the war as in the guild's map.</summary>
    [Choices("thursday", "corps", "attack", "peace")]
    private static void UIGuildWorldMain(string choice)
    {
        if (choice != "")
            GuildMapGallery.GiveFleets();
        var window = UIManager
            .Instance.PushWindowWithBlueprint("Blueprints/UI/UIGuild/UIGuildWorldMain", true)!
            .Get<UIGuildWorldMainWindow>()!;
        // An empty object stands for the answer to a guild without a war, with no key set. The
        // choices are told a little later, once the window has been opened.
        if (choice == "")
            window.Read(new JsonData());
        else
            Later(() => GuildMapGallery.Tell(window, choice), 0.2f);
    }

    /// <summary>"ask" gives the guild a ship of the player's own fleet.</summary>
    [Choices("ask")]
    private static void UIMyFleet(string choice)
    {
        GuildMapGallery.GiveFleets();
        // Nine ships stand in the player's first fleet, so that the search below finds a ship that
        // belongs to one. First would throw if there were none.
        if (choice == "ask")
            GiveShips(fleet: 9);
        UIManager.Instance.PushWindowWithBlueprint(UIDefine.UIGuildMyFleet, true);
        if (choice == "ask")
            Later(() =>
            {
                // The third card is clicked before the strip is searched, in the same step and
                // without a wait between them.
                World.Current.FindFirst<UIGuildMyFleetWindow>()!.Cards[2].Button!.Click();
                World
                    .Current.FindAll<GuildFleetStripCell>()
                    .First(cell => FleetPlan.FleetsOf(cell.ShipId).Count > 0)
                    .OnClickGoButton();
            });
    }

    private static void UnionMilitaryWindown()
    {
        JoinGuild();
        // The list sits on a child of the window, so it is looked up there, and its team is chosen
        // after the window has been opened.
        OpenGuild(nameof(UnionMilitaryWindown))
            .GetInChildren<UIUnionMilitaryBottomListCtrl>()!
            .currentShipTeamID = 2001;
    }

    private static void UnionPlaneWindown()
    {
        JoinGuild();
        OpenGuild(nameof(UnionPlaneWindown))
            .GetInChildren<UIUnionplanePlaneBottomListCtrl>()!
            .currentPlaneTeamID = 1010;
    }

    private static void UnionShoreArtilleryWindownWindown()
    {
        JoinGuild();
        OpenGuild(nameof(UnionShoreArtilleryWindownWindown));
    }

    [Choices("lost")]
    private static void UIGuildFightEnd(string choice)
    {
        // The fight is run first, because the window shows what the shared replay holds.
        GuildFightGallery.Fight(choice != "lost");
        UIManager
            .Instance.PushWindowWithBlueprint(UIDefine.UIGuildFightEnd, false)!
            .Get<UIGuildFightEndWindow>()!
            .Show(GuildFightReplay.Instance);
    }

    private static void UIUnionTechCenterWindow()
    {
        KnowTechnologies();
        OpenGuild(nameof(UIUnionTechCenterWindow));
    }

    /// <summary>What follows shows "research", "missing" pieces, a "locked" one, or all "levels".</summary>
    [Choices("research", "missing", "locked", "levels")]
    private static void UIUnionTechWindow(string choice)
    {
        KnowTechnologies();
        var window = OpenGuild(nameof(UIUnionTechWindow)).Get<UIUnionTechWindow>()!;
        window.Init(UnionSkillTreeType.ArmsKind);
        // The ids match the data from KnowTechnologies: 20200 has an upgrade running, 20300 has
        // only 3 pieces, and 20400 is not mentioned there at all. The default, 20100, has level 2
        // and 60 pieces; "levels" uses it too and opens its details.
        var id = choice switch
        {
            "research" => 20200,
            "missing" => 20300,
            "locked" => 20400,
            _ => 20100,
        };
        window.techDetai!.Init(DataPool.Instance.unionTechMgr.GetUnionTechItem(id)!);
        if (choice == "levels")
            window.techDetai.ShowDetail();
    }

    /// <summary>What follows may be "highest".</summary>
    [Choices("highest")]
    private static void UIGuildUpgrade(string choice)
    {
        // The guild has to be joined first, since that is what sets the levels of its buildings.
        JoinGuild();
        OpenGuild("UIGuildUpgrade")
            .Get<UIGuildUpgradeWindow>()!
            .SetBuildID(choice == "highest" ? GuildBuildType.AIRPORT : GuildBuildType.MAIN_FORT);
    }

    /// <summary>What follows may be "small", for a fort that is too small yet.</summary>
    [Choices("small")]
    private static void UIGuildUnlock(string choice)
    {
        JoinGuild();
        OpenGuild("UIGuildUnlock")
            .Get<UIGuildUnlockWindow>()!
            .SetUnlockInfo(
                choice == "small" ? GuildBuildType.SHORE_GUN5 : GuildBuildType.MILITARY_PORT
            );
    }

    /// <summary>What follows may be "chosen", once a resource has been picked.</summary>
    [Choices("chosen")]
    private static void UIGuildBuildAccelerate(string choice)
    {
        JoinGuild();
        var window = OpenGuild("UIGuildBuildAccelerate").Get<UIGuildAccelerateWindow>()!;
        window.SetID(GuildBuildType.RESEARCH_CENTER);
        window.ShowOptions(
            JsonData.Parse(
                """
                [{"res_type":1,"times":2},{"res_type":2,"times":0},{"res_type":3,"times":9},{"res_type":4,"times":1},{"res_type":5,"times":0}]
                """
            )
        );
        // The choice is made after a wait, when the options given above have had time to become
        // cells.
        if (choice == "chosen")
            Later(() => window.SelectCell(1));
    }

    /// <summary>Without a choice some lines; else "empty", or "join" for a player without a guild.</summary>
    [Choices("empty", "join")]
    private static void UIChatWindow(string choice)
    {
        // A union_id of 0 stands for a player without a guild. He gets no lines either, since the
        // list below is empty for any choice but the empty one.
        if (choice == "join")
            DataPool.Instance.roleDataMgr.Init(JsonData.Parse("""{"union_id":0}"""));
        else
            JoinGuild();
        var chat = DataPool.Instance.ChatData;
        foreach (var (at, text) in (choice == "" ? spoken : []).Index())
            chat.AddChatData(
                new JsonData
                {
                    ["time"] = TimeSync.Instance.GetServerTime() - 900 + at * 130,
                    ["union_professional_title"] = 1 + at % 5,
                    ["msg"] = text,
                    ["nick"] = people[at % people.Length],
                    ["lv"] = 12 + at,
                    ["cid"] = at % 3 == 2 ? OwnId : at,
                    ["head"] = 1 + at % 12,
                }
            );
        OpenGuild(nameof(UIChatWindow));
    }

    /// <summary>
    /// Short and long lines alternate to show how the chat wraps them; the last has no space at
    /// which it could be broken.
    /// </summary>
    private static readonly string[] spoken =
    [
        "Good wind today.",
        "I took a mine in the fog. Two ships in the dock, and the dock master wants to know who pays for the good teapot that went overboard with the charts.",
        "Aye!",
        "The research goes well.",
        "Does anybody need steel? I have more than my warehouse can hold, and the mines won't stop. Come and get it before the raiders do!",
        "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW",
    ];

    /// <summary>
    /// The window has to exist: callers go on with the result without testing it for null.
    /// </summary>
    private static SceneObject OpenGuild(string window) =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, window)!;

    /// <summary>
    /// The values follow from the number, so that guilds differ in a list. Number 3 is "K.
    /// Fenwick's", with 8 members, a power of 12,345 * 9 = 111,105 and is_check set, as for every
    /// third. Number 4 has a name of wide letters to try the room for it. Members stay within the
    /// 20 allowed up to number 15.
    /// </summary>
    private static JsonData SomeGuild(int id) =>
        new()
        {
            ["union_id"] = id,
            ["name"] = id == 4 ? "WWWWWWWWWWWWWW" : $"{people[id % people.Length]}'s",
            ["code_name"] = "ABC",
            ["badge"] = id,
            ["max_member_num"] = 20,
            ["current_member_num"] = 5 + id,
            ["fight_power"] = 12_345 * id * id,
            ["is_check"] = id % 3 == 0,
            ["prize_limit"] = 1 + id % 4,
            ["prize"] = 4200,
            ["slogan"] = "Small boats, big hearts.",
            ["language"] = 1 + id % 2,
            ["notification"] = new JsonData
            {
                ["content"] = "Help with the buildings, and ask whatever you like.",
                ["time"] = 1_766_000_000,
            },
            ["union_coin"] = 1240,
        };

    /// <summary>
    /// The first has the highest prize and title; titles go 1, 2, 3, 4 and then stay at 5. The
    /// prize falls by 210 each time, from 1500 to 240 for the seventh, and would go below zero with
    /// the ninth. Members at even places logged out before their last login and so have come back
    /// since, while those at odd places logged out after it.
    /// </summary>
    private static JsonData SomeMembers(int count) =>
        JsonData.NewArray(
            Enumerable
                .Range(0, count)
                .Select(at => new JsonData
                {
                    ["cid"] = at + 1,
                    ["nick"] = people[at % people.Length],
                    ["name"] = people[at % people.Length],
                    ["prize"] = 1500 - 210 * at,
                    ["fight_power"] = 412_000 / (at + 1),
                    ["contribution_weekly"] = 37 * at,
                    ["contribution_total"] = 1900 * (at + 1),
                    ["head"] = at + 1,
                    ["union_professional_title"] = Math.Min(1 + at, 5),
                    ["now_login_time"] = "2026-12-24 08:00:00",
                    // Who has never left yet has none.
                    ["last_logout_time"] =
                        at == 4 ? ""
                        : at % 2 == 0 ? "2026-12-24 07:00:00"
                        : "2026-12-24 09:00:00",
                })
        );

    internal static void JoinGuild()
    {
        // With two dollar signs only the doubled braces are filled in, and the single ones remain
        // part of the JSON. The union_id is the number of the guild given below, and both have to
        // stay the same.
        DataPool.Instance.roleDataMgr.Init(
            JsonData.Parse($$"""{"uid":{{OwnId}},"union_id":3,"union_point":5310,"level":12}""")
        );
        var guild = DataPool.Instance.guildDataMgr;
        guild.InitBaseInfo(SomeGuild(3));
        guild.InitPriviledge(
            JsonData.Parse(
                """{"permission":[{"permission_list":[1,2,3,4,5,6,7,8,9,10,11,12,13]}]}"""
            )
        );
        guild.Init(JsonData.Parse("""{"position":1}"""));
        // Upgrades end 5000 seconds from now, about 83 minutes, so they are still running while
        // the sample is looked at.
        var soon = TimeSync.Instance.GetServerTime() + 5000;
        // SOON stands bare in the text, which is no valid JSON until it has been replaced; that
        // has to happen before Parse. Buildings 10002 and 10004 are being upgraded, the latter
        // from level 0, and 10005 is left out.
        guild.UpdateBuild(
            JsonData.Parse(
                """{"build_list":{"10001":{"lv":3},"10002":{"lv":1,"up_end_time":SOON},"10003":{"lv":10},"10004":{"lv":0,"up_end_time":SOON},"10006":{"lv":2}}}""".Replace(
                    "SOON",
                    $"{soon}"
                )
            )
        );
    }

    private static void KnowTechnologies()
    {
        JoinGuild();
        // The key up_end_time_ms wants milliseconds, unlike the buildings' times. The factor is a
        // long because a present time in milliseconds does not fit into an int.
        var soon = (TimeSync.Instance.GetServerTime() + 5000) * 1000L;
        var known = DataPool.Instance.unionTechMgr;
        // The manager is set up before the server's data goes into it. Keep the ids in step with
        // UIUnionTechWindow, whose choices rely on which of them have pieces, a level or a running
        // upgrade.
        known.Init();
        known.InitServerData(
            JsonData.Parse(
                """
                {"technology_piece_list":{"10100":12,"20100":60,"20200":4,"20300":3,"30100":1},
                "technology_industrial_revolution":{"20100":{"lv":2},"20200":{"lv":3,"up_end_time_ms":SOON}}}
                """.Replace("SOON", $"{soon}")
            )
        );
    }
}
