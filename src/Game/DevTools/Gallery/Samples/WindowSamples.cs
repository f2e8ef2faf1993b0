/*
 * The methods here fill DataPool and other managers with invented records, then bring up a window,
 * tip or notice through UIManager, UIMessageUtil and similar helpers. GivePlayer lays the common
 * ground of account, buildings and role, and single samples then overwrite a few fields of it.
 * Steps that need the objects of a window just opened are often put off through Later. Things that
 * would otherwise show once go through Repeat, which ends when Opened no longer has the value it
 * started with. Several methods pass their own name by nameof as the name of the asset to load, so
 * renaming such a method changes what is loaded.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Crew;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk.Desktop;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// Shows windows with practice data. A method has the name of its window, and may take what the player wrote behind a
/// slash after it. Windows that need no data need no method.
/// </summary>
internal static partial class WindowSamples
{
    /// <summary>How many windows were opened.</summary>
    public static int Opened { get; set; }

    private static string Text(int id) => Localization.Instance.GetString(id);

    /// <summary>Whoever looks at a window has played for some weeks. Samples change what they need otherwise.</summary>
    public static void GivePlayer()
    {
        // The account is a guest login with one binding whose name and key are empty, parsed from
        // JSON text and handed to the shared account store.
        KitAccounts
            .SharedInstance()
            .Keep(
                JsonData.Parse(
                    """{"orbek_id":"100254","login_type":"guest","bindings":[{"type":"guest","name":"","key":""}]}"""
                )
            );
        (int Type, int Level)[] buildings =
        [
            (BUILD_TYPE.COMMAND_POST, 11),
            (BUILD_TYPE.DOCK, 10),
            (BUILD_TYPE.ARSENAL, 8),
            (BUILD_TYPE.TECHNOLOGY_CENTER, 10),
            (BUILD_TYPE.GOLD_MINE, 9),
            (BUILD_TYPE.GOLD_MINE, 8),
            (BUILD_TYPE.STEEL_MINE, 9),
            (BUILD_TYPE.WELL, 10),
            (BUILD_TYPE.ALUMINUM_MINE, 7),
            (BUILD_TYPE.BUNKER, 6),
        ];
        // Ids come from the position in the array, so they run from 901 to 910. This keeps the two
        // gold mines apart, which share a type and differ otherwise only in level. A new row at
        // the end leaves the ids before it as they are; one in the middle moves those after it.
        DataPool.Instance.buildDataMgr.InitBuildList(
            buildings.Select(
                (each, at) =>
                    new JsonData
                    {
                        ["build_id"] = 901 + at,
                        ["type"] = each.Type,
                        ["lv"] = each.Level,
                    }
            )
        );
        // This becomes the end_time of the month card below. It lies 5000 before the server's
        // present time, so the card has run out whenever the sample is shown.
        var lately = TimeSync.Instance.GetServerTime() - 5000;
        // The raw string starts with two dollar signs, so single braces are plain JSON and only
        // the doubled ones around lately are filled in. With one dollar sign the braces of the
        // JSON itself would be taken for placeholders.
        DataPool.Instance.roleDataMgr.Init(
            JsonData.Parse(
                $$"""
                {"uid":5,"nick":"Admiral Halloran","level":23,"exp":1830,"head":5,"change_name_num":0,
                 "gold":184600,"steel":64300,"oil":43210,"aluminum":15900,"diamond":3510,"medal":740,"material":86,"ticket":52,
                 "union_point":125,"recruit_silver":3,"recruit_golden":2,"government_accelerate_time":1117800,"military_accelerate_time":9000,
                 "arena_section":4,"arena_rankings":37,"prize":1234,"fight_power":85400,"max_prize_rank":17,"max_fight_power_rank":31,
                 "max_ship_power_rank":[12,45,8,61],"ship_fight_power":[30200,28100,9400,14600],
                 "month_card_list":[{"card_id":1,"end_time":{{lately}}}]}
                """
            )
        );
    }

    [Choices("hint", "error", "berths", "quit")]
    private static void UIMessageBox(string choice)
    {
        // The four named choices show other kinds of message and return at once. Whatever else is
        // written, and nothing at all, falls through to the question about the launch, which also
        // gets costs and a second tip.
        switch (choice)
        {
            case "hint":
                App.Instance!.ShowMsgHint("The Albatross has returned to port.", null);
                return;
            case "error":
                UIMessageUtil.ShowErrorEx("The dock answers: {0}", "no free berth");
                return;
            case "berths":
                Fleet.Berths.Offer(1);
                return;
            case "quit":
                new UIShowQuiteGameMessage().ShowQuitGameMessage(UIManager.Instance);
                return;
        }
        var box = UIMessageUtil.ShowMsgBoxEx(
            "Launch the Albatross?",
            "She takes two days to build. The dock stays closed to other ships until then."
        );
        box?.ShowRes(12_000, 85_000, 0, 4_200);
        box?.ShowOtherTip("Berth 3 of 4");
    }

    /// <summary>
    /// The first tip comes without a wait, then one every 3 seconds. Even rounds (0, 2, 4) show the
    /// sailing message and odd ones the full warehouse, so both texts take turns.
    /// </summary>
    private static void UITip() =>
        Repeat(
            3,
            i => UITipUtil.Show(i % 2 == 0 ? "The Albatross sets sail." : "Your warehouse is full.")
        );

    private static void UIWaitingWindow() => UIMessageUtil.ShowUILoading();

    private static void UIResourceHarvest() =>
        UIMessageUtil.ShowHarvestDlg(
            "Harvest of the day",
            "Some of your stores are nearly full.",
            null,
            new HarvestWindowContentData(125_400, 98_000, 43_210, 0, 12, 5400, 90_000)
        );

    /// <summary>"all" shows every button at once, "busy" a port that works and is safe from raids.</summary>
    [Choices("busy")]
    private static void UIMain(string choice = "")
    {
        if (choice == "busy")
        {
            // All of this happens before the window is pushed, so the port's work and protection
            // are already in the data when the home screen opens. Both end times are counted from
            // one reading of the server's clock, 9000 and 3000 ahead, and so lie in the future on
            // any day.
            var now = TimeSync.Instance.GetServerTime();
            GiveWork();
            DataPool.Instance.roleDataMgr.Init(new JsonData { ["protect_end_time"] = now + 9000 });
            // The building is picked by its place in the list and not by id, so the list needs at
            // least five entries. GivePlayer hands in ten, with a gold mine in fifth place.
            DataPool.Instance.buildDataMgr.ListBuildItem[4].UpEndTime = now + 3000;
        }
        UIManager.Instance.PushWindowSimple(AssetFamilyName.UIMAIN, true);
        // The buttons belong to the window that was just pushed, so they are looked up in the
        // deferred step. Only the direct children of the four named panels are switched on; what
        // is hidden deeper inside them stays hidden. A renamed panel would make Find return null
        // and the sample throw.
        if (choice == "all")
            Later(() =>
            {
                var window = World.Current.FindFirst<UIMainWindow>()!.Object.Find("Window")!;
                foreach (var part in (string[])["Goal", "Left", "RightButtonPanel", "Port"])
                foreach (var button in window.Find(part)!.Children)
                    button.SetActive(true);
            });
    }

    /// <summary>The prize points of the home screen explain themselves.</summary>
    private static void UIMainResIntroduction()
    {
        UIMain();
        // The goods entry is initialised before its name and description are read, and the button
        // it is attached to comes from the home screen opened just above.
        var prize = GoodsDataManager.Instance.GetGoodType(RewardType.PRIZE);
        prize.InitGoodsData(0, 1, 0);
        // The namespace in front is needed, because inside this class the bare name
        // UIMainResIntroduction means this very method and not the type with the static Open.
        HomePort.UIMainResIntroduction.Open(
            World.Current.FindFirst<UIMainWindow>()!.TrophyBtn!,
            prize.GoodsName,
            prize.GoodsEffectDes
        );
    }

    /// <summary>What the gold's counter tells, of a full store; "room" of one with room.</summary>
    [Choices("room")]
    private static void UIMainResInfoCell(string choice)
    {
        // A further gold mine of level 7 is added before the home screen opens. Its id 1 cannot
        // clash with those from GivePlayer, which start at 901.
        DataPool.Instance.buildDataMgr.ListBuildItem.Add(
            new BuildItemData
            {
                BuildId = 1,
                Type = BUILD_TYPE.GOLD_MINE,
                Lv = 7,
            }
        );
        UIMain();
        // Without "room" the gold rises from the 184600 that GivePlayer hands in to 272000, for
        // the full store. With "room" the role is left alone.
        if (choice != "room")
            DataPool.Instance.roleDataMgr.Init(JsonData.Parse("""{"gold":272000}"""));
        // The counter is pressed from code, so there is no pointer event to pass on. The handler
        // gets null and must therefore not read its argument.
        Later(() => World.Current.FindFirst<UIMainGoldResInfoControl>()!.OnDownClick(null!));
    }

    /// <summary>What a counter of the home screen tells; "bar" one of a window's top bar.</summary>
    private static void UIMainRewardInfoCell(string choice)
    {
        // With "bar" the dock is opened and the first top bar cell found is clicked through its
        // ButtonItem, as a player would do. Otherwise the explanation of the diamonds is opened
        // directly at the counter on the home screen, found by its path in the window.
        if (choice == "bar")
        {
            UIDock("");
            Later(() =>
                World.Current.FindFirst<UITopPanelTempResCell>()!.Object.Get<ButtonItem>()!.Click()
            );
            return;
        }
        UIMain();
        UIResInfoCell.Explain(
            World
                .Current.FindFirst<UIMainWindow>()!
                .Object.Find("Window/TopPanel/ResInfoPanel/ResDiamond")!,
            Localization.Instance.GetString(Language.GEM),
            Localization.Instance.GetString(Language.GEM_TIPS)
        );
    }

    private static void UIMainEnterMoveIsland()
    {
        DataPool.Instance.roleDataMgr.Init(JsonData.Parse("""{"level":20,"diamond":510}"""));
        DataPool.Instance.buildDataMgr.Init(
            JsonData.Parse("""{"island_list":[{"island_id":1,"type":1001,"position":42853}]}""")
        );
        // The panel for choosing a place is loaded and put on the current canvas first, because
        // the window pushed next is given it as its IslandPanel. With keepWorld false it takes its
        // place relative to the canvas.
        var places = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UIMAIN, nameof(SelectIslandPanel))!
            .Get<SelectIslandPanel>()!;
        places.Object.SetParent(UIManager.Instance.GetCurrentCanvas()!.Object, keepWorld: false);
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIEDITISLAND, nameof(UIMainEnterMoveIsland))!
            .Get<UIMainEnterMoveIslandWindow>()!
            .IslandPanel = places;
    }

    /// <summary>Takes the kind of thing to show; without one it is a gun of the player's.</summary>
    [Choices("ship", "plane", "equip", "skin", "aboard")]
    private static void UICommandPostAllEquipShip(string choice)
    {
        GiveArms();
        var panel = UICommandPostDataCtrl.Open()!;
        panel.SetButton(
            [Text(Language.SHARE_BTN_USER), Text(Language.WAREHOUSE_EQUIP_BTN_SELL)],
            [() => { }, () => { }]
        );
        var tables = ConfigManager.GetInstance();
        // The named kinds are shown straight from the config tables and end with SetGunId(0)
        // below. Guns take the default branch instead: it sets id 105 for "aboard" and 104 for all
        // else, calls OnBag and returns, so that the final call does not reset the id.
        switch (choice)
        {
            case "ship":
                panel.ShowShip(tables.Ship().GetItemByIndex(20)!, null);
                break;
            case "plane":
                panel.ShowPlane(tables.Plane().GetItemByIndex(8)!);
                break;
            case "equip":
                // Half the row count gives an index in the middle of the table: with 41 rows it is
                // 20. It stays valid when the table grows or shrinks, as long as it has a row.
                panel.ShowEquip(
                    tables.Equip().GetItemByIndex(tables.Equip().GetConfig().Count / 2)!
                );
                break;
            case "skin":
                panel.ShowSkin(tables.ShipSkin().GetItemByIndex(3)!);
                // Replaces the two buttons that were set for all kinds above, as a skin gets
                // neither labels nor actions.
                panel.SetButton(null, []);
                break;
            default:
                panel.SetGunId(choice == "aboard" ? 105 : 104);
                panel.OnBag();
                return;
        }
        panel.SetGunId(0);
    }

    private static void UICommandPostAll()
    {
        GiveArms();
        // The type is the id of a row in the captain table and not a number written here, so the
        // sample names a captain that the tables hold. A table without a row at index 3 would make
        // it throw.
        var captain = new CaptainItemData();
        captain.Init(
            new JsonData
            {
                ["captain_id"] = 1,
                ["type"] = ConfigManager.GetInstance().Captain().GetItemByIndex(3)!.Id,
                ["lv"] = 34,
                ["star"] = 3,
                ["ship"] = 9,
            }
        );
        UICommandPostDataCtrl
            .OpenCaptain()!
            .SetCaptainDataNew(captain, false, true, _ => { }, Text(Language.SHARE_BTN_USER));
    }

    private static void UICommandPostAllSalior()
    {
        GiveArms();
        var sailor = new SailorItemData();
        // Built like the captain above, but with a buff list of one entry, whose id is likewise
        // read from its table.
        sailor.Init(
            new JsonData
            {
                ["sailor_id"] = 1,
                ["type"] = ConfigManager.GetInstance().Sailor().GetItemByIndex(5)!.Id,
                ["lv"] = 1,
                ["buff_list"] = JsonData.NewArray(
                    ConfigManager.GetInstance().SailorBuff().GetItemByIndex(2)!.Id
                ),
            }
        );
        UICommandPostDataCtrl
            .OpenSailor()!
            .SetSailorDataNew(sailor, _ => { }, Text(Language.SHARE_BTN_USER));
    }

    private static void UISpaceTemplate()
    {
        var room = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UITEMPLATE, nameof(UISpaceTemplate))!
            .Get<UISpaceTemplate>()!;
        room.Object.SetParent(UIManager.Instance.GetCurrentCanvas()!.Object, keepWorld: false);
        // The text with the {0} goes in before SpaceName is set, so the placeholder is there when
        // the name arrives.
        room.spaceName!.Text = "Room for {0}";
        room.SpaceName = "ships";
        room.SetSpaceValue(12, 40);
    }

    /// <summary>Takes the level that was reached.</summary>
    private static void UIPlayerUpInfo(string choice)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIN, nameof(UIPlayerUpInfo))!
            .Get<UIPlayerUpInfoWindow>()!;
        // A number is taken as the level reached: "12" gives a rise from 11 to 12. Empty text or
        // anything that is no whole number gives 7 to 8. The invariant culture keeps the reading
        // independent of the machine's settings.
        window.NextLevel = int.TryParse(choice, CultureInfo.InvariantCulture, out var level)
            ? level
            : 8;
        window.NowLevel = window.NextLevel - 1;
    }

    /// <summary>"new" and "top" show the two ends of a career.</summary>
    [Choices("new", "top")]
    private static void UIPlayerSystem(string choice)
    {
        // "new" has zeros and leaves out pvp_rank and arena_rankings, while "top" has a nick of
        // fourteen wide letters and numbers of up to nine digits, which strain the layout. Any
        // other text, and none, gives a career in between.
        var role = choice switch
        {
            "new" =>
                """{"nick":"Jo M","level":1,"exp":0,"prize":0,"fight_power":0,"arena_section":7,"head":0}""",
            "top" =>
                """{"nick":"WWWWWWWWWWWWWW","level":80,"exp":99999999,"prize":1234567,"fight_power":123456789,"pvp_rank":9,"arena_section":9,"arena_rankings":99999,"head":12}""",
            _ =>
                """{"nick":"Kapitän Brecht","level":12,"exp":1240,"prize":1250,"fight_power":184200,"pvp_rank":4,"arena_section":3,"arena_rankings":12,"head":5}""",
        };
        DataPool.Instance.roleDataMgr.Init(JsonData.Parse(role));
        UIManager.Instance.PushWindow(AssetFamilyName.UIPLAYERSYSTEM, nameof(UIPlayerSystem));
    }

    [Choices("power", "ships", "kinds")]
    private static void UIRankList(string list)
    {
        string[] names = ["Capt. Halloran", "WWWWWWWWWWWWWW", "Kapitän Brecht", "Jo"];
        var ship = ConfigManager.GetInstance().Ship().GetItemByIndex(0)!.Id;
        // Nineteen players are made from four names, which repeat after every fourth. Values are
        // divided by the place, so the list is already in falling order: the prizes go 1234567,
        // 617283 and so on down to 64977. Every third player, beginning with the first, has the
        // code name NAVY and the others an empty one.
        var players = JsonData.NewArray(
            Enumerable
                .Range(0, 19)
                .Select(at => new JsonData
                {
                    ["uid"] = at + 1,
                    ["name"] = names[at % names.Length],
                    ["code_name"] = at % 3 == 0 ? "NAVY" : "",
                    ["prize"] = 1234567 / (at + 1),
                    ["fight_power"] = 427000 / (at + 1),
                    ["ship_fight_power"] = JsonData.NewArray(30000 / (at + 1)),
                    ["ship_type_list"] = JsonData.NewArray(ship),
                })
        );
        var (listed, place) = (
            new JsonData { ["rank_list"] = players },
            new JsonData { ["my_rank"] = 5, ["max_rank"] = 3 }
        );
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIRANK, nameof(UIRankList))!
            .Get<UIRankListWindow>()!;
        // The order counts: the lists and the player's own place are filled first, then the tab is
        // chosen, and last the event that belongs to that tab is emitted, so whoever listens finds
        // the data ready. "kinds" and unknown text use the medal tab.
        Later(() =>
        {
            var ranks = UIRankingDataManager.Instance;
            ranks.MedalInfo.InitList(listed, RankType.Trophy);
            ranks.FightPowerInfo.InitList(listed, RankType.Fight);
            ranks.ShipPowerRankInfo.InitList(listed, 1, true);
            ranks.MedalInfo.InitRank(place);
            ranks.FightPowerInfo.InitRank(place);
            ranks.ShipPowerRankInfo.InitRank(place);
            var (tab, ready) = list switch
            {
                "power" => (RankingType.FightPower, UIEventType.RequestGetFightPowerRank),
                "ships" => (RankingType.ShipPower, UIEventType.RequestShipPower),
                _ => (RankingType.Medal, UIEventType.RequestMedalOver),
            };
            window.OnChangeSceneData(tab);
            if (list == "kinds")
                ShowKinds(window.Object);
            Core.Events.EventEmitter.Instance.Emit(ready, null);
        });
    }

    /// <summary>Only scripts place this bar.</summary>
    private static void ShowKinds(SceneObject parent)
    {
        var kinds = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIRANK,
            "UIRankListShipType"
        )!;
        kinds.SetParent(parent, keepWorld: false);
        // ShowKinds already runs inside a deferred step, so this puts the click off once more,
        // until after the bar has been loaded and given its parent.
        Later(() => kinds.Get<UIRankListShipFightingTypeControl>()!.OnBtnTypeClick());
    }

    private static void UILookPlayerInfo()
    {
        var ships = ConfigManager.GetInstance().Ship();
        // These are four places, as in the other arrays passed to Init. The second has type 0, and
        // the values given at the same index are -1, 0 and an empty name; the fourth has a ship
        // with 0 in both number arrays.
        int[] types =
        [
            ships.GetItemByIndex(0)!.Id,
            0,
            ships.GetItemByIndex(9)!.Id,
            ships.GetItemByIndex(14)!.Id,
        ];
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIN, nameof(UILookPlayerInfo), false)!
            .Get<UILookPlayerInfoWindow>()!
            .Init(
                "Capt. Halloran",
                7,
                184_200,
                1250,
                23,
                31,
                [48_000, -1, 12_400, 0],
                [7, 0, 9, 0],
                types,
                "[SLT] Saltmere Harbour Watch",
                "3",
                "12",
                ["", "", "Wilhelmine von der Waterkant", ""]
            );
    }

    /// <param name="choice">"free" for who may choose another name once.</param>
    [Choices("free")]
    private static void UIPlayerNameChanage(string choice)
    {
        // GivePlayer sets this count to 0; "free" raises it to 1 before the window opens and any
        // other text leaves it.
        if (choice == "free")
            DataPool.Instance.roleDataMgr.Init(JsonData.Parse("""{"change_name_num":1}"""));
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIN, nameof(UIPlayerNameChanage));
    }

    private static void UIHeadWindow()
    {
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIN, nameof(UIHeadWindow))!
            .Get<UIHeadWindow>()!
            .OnEnterWindow();
    }

    private static void GainWell() =>
        Repeat(
            1.5f,
            _ =>
            {
                // A new goods object is made in each round, so no tip shares its object with the
                // one before, which may still be on the screen.
                var goods = new GoodsItemBase
                {
                    GoodsIconSprite = AssetLoader.Instance.LoadSprite("symbols", "Oil"),
                };
                goods.InitGoodsData(0, 0, 12_500);
                UITipUtil.ShowSourceTipUI(goods);
            }
        );

    /// <summary>
    /// A single item is seen only as a part of its parent, so both names show the same list of five
    /// lines.
    /// </summary>
    private static void CommodityTipItem() => CommodityTipParent();

    private static void CommodityTipParent() =>
        Repeat(
            4,
            _ =>
                CommodityTipUtil.Instance.ShowTips([
                    "Gold +12,000",
                    "Oil +900",
                    "Steel +8,500",
                    "Repair kit ×3",
                    "Diamonds +10",
                ])
        );

    private static void UIVolatilityTip()
    {
        // The counter is created once, outside the repeated part, so all rounds change the same
        // text. Each round first adds its data to the list and then calls Show, with ADD in even
        // rounds and DEDUCT in odd ones.
        var counter = Template
            .Load("uicommon/counter")!
            .Create(UIManager.Instance.GetCurrentCanvas()!.Object);
        Repeat(
            1.5f,
            i =>
            {
                UIVolatilityTipUtil.ListVolatility.Add(
                    VolatilityData.CreateVolatilityData(250, counter.Find("Text")!)
                );
                UIVolatilityTipUtil.Show(
                    new Vector2(0, 20),
                    i % 2 == 0 ? VolatilityTipType.ADD : VolatilityTipType.DEDUCT,
                    1
                );
            }
        );
    }

    private static void RunLight() =>
        UIManager.Instance.ShowNotice(
            """{"code":0,"data":{"title":"Harbour news","content":"The regatta of the northern isles begins on <%1766500000>."}}"""
        );

    private static void UICommandRecruteTip()
    {
        // The tip needs an object to belong to, so a counter from the common templates is put on
        // the canvas for it.
        var button = Template
            .Load("uicommon/counter")!
            .Create(UIManager.Instance.GetCurrentCanvas()!.Object);
        UIManager
            .Instance.LoadTipUIObject(button)!
            .SetText("Recruits come once a day. Those of the officers' school cost a ticket each.");
    }

    /// <summary>
    /// Does something now and then again at an interval, for things that go by themselves. The next window ends it.
    /// </summary>
    private static void Repeat(float interval, Action<int> show)
    {
        // Remembers the count at the start. Opened must therefore be raised before a sample runs;
        // if it were raised afterwards, the routine would take its own window for the next one and
        // stop.
        var present = Opened;
        App.Instance!.AppStartRoutine(Steps());

        IEnumerator Steps()
        {
            // The check comes before each round, so a loop started at count 3 ends once it sees 4,
            // without another show. It may sleep through the rest of one interval first.
            for (var i = 0; present == Opened; i++)
            {
                show(i);
                yield return Wait.Seconds(interval);
            }
        }
    }
}
