/*
 * Opens the command post's windows for captains, sailors, recruiting and dismissal. Most samples
 * call GiveCrew first, which overwrites the player, ship, captain and sailor data in the shared
 * DataPool, and only then push a window, so that it finds a crew to show. Steps that imitate a
 * click are often passed to Later instead of being run straight after the push. Several samples
 * pick people by id or list position and therefore depend on the exact crew that GiveCrew builds.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.DevTools.Gallery;

/// <content>The command post.</content>
internal static partial class WindowSamples
{
    /// <param name="choice">"sailors" shows those.</param>
    [Choices("sailors")]
    private static void UICommandPost(string choice)
    {
        GiveCrew();
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, nameof(UICommandPost))!
            .Get<UIWarehouseWindow>()!;
        if (choice == "sailors")
            Later(() =>
            {
                // The check box and the list are set by separate calls, so both are needed for the
                // marked tab and the shown content to agree.
                window.typeControl!.SetCheckBoxSelectedClick(BagType.Type.Salior);
                window.OnTypeChangeClick(BagType.Type.Salior);
            });
    }

    /// <param name="choice">"sailors" shows those, "kinds" unfolds both, "level" compares, "skill" explains one.</param>
    [Choices("sailors", "kinds")]
    private static void UICommandPostAshore(string choice)
    {
        GiveCrew();
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, nameof(UICommandPostAshore))!
            .Get<UICommPostWindow>()!;
        // Gets every choice, not only "kinds", and runs before the choice-specific steps below.
        Unfold(window.bottomControl!, choice);
        if (choice == "sailors")
            Later(() => ShowSailors(window));
        // "level" and "skill" are not among the listed choices; the two samples further down pass
        // them in to get windows of their own.
        if (choice == "level")
            Later(() => window.infoControl!.CaptainInfo.OnBtnUpgradeClick());
        if (choice == "skill")
            Later(() =>
                window.infoControl!.ListSkills.First().Button_SkillInfoBtn!.Clicked.Raise()
            );
    }

    /// <summary>
    /// Presses the second kind button through the same handler as a click. It needs the window's
    /// type control and button list to be filled, which is why the caller goes through Later.
    /// </summary>
    private static void ShowSailors(UICommPostWindow window)
    {
        var kinds = window.bottomControl!.typeControl!;
        kinds.OnClick(kinds.listButton[1]);
    }

    /// <summary>
    /// Reaches the upgrade comparison through the captain panel's own button, so it appears on top
    /// of the command post.
    /// </summary>
    private static void UICommandPostUpgrade() => UICommandPostAshore("level");

    /// <summary>
    /// Gets its explanation by raising the click of the first skill in the captain panel, which
    /// therefore must list at least one.
    /// </summary>
    private static void UICommandPostBuffInfo() => UICommandPostAshore("skill");

    /// <param name="choice">How many sailors are ashore.</param>
    [Choices("0")]
    private static void UICommandPostBatchDismiss(string choice)
    {
        // "0" gives an empty list of sailors, while a choice that is no number falls back to 12.
        GiveCrew(int.TryParse(choice, out var sailors) ? sailors : 12);
        UICommandPostBatchDismissWindow.Open(StaffType.Sailor);
    }

    private static void UICommandPostDismiss()
    {
        GiveCrew();
        // Staff id 2 is the second captain from GiveCrew: level 27, not aboard a ship, and with a
        // locked skill. Changing the ids there would leave this window pointing at someone else.
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, nameof(UICommandPostDismiss))!
            .Get<UICommPostDismissWindow>()!;
        (window.iStaffType, window.StaffId) = (StaffType.Captain, 2);
    }

    /// <param name="choice">"one" or "three" cards.</param>
    [Choices("one", "three")]
    private static void UICommPostRecruit(string choice)
    {
        GiveCrew();
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, nameof(UICommPostRecruit))!
            .Get<UICommPostRecruitWindow>()!;
        // Without one of the two card choices the window stays as it opened, with no cards drawn.
        if (choice is not ("one" or "three"))
            return;
        var tables = ConfigManager.GetInstance();
        // All three people are passed in both cases, and only the draw type differs. The order of
        // the list is captain, sailor, captain.
        Later(() =>
            window.Show(
                choice == "one"
                    ? UICommPostRecruitWindow.DrawCardType.Single
                    : UICommPostRecruitWindow.DrawCardType.Three,
                [
                    (
                        UICommPostRecruitWindow.JobType.Captain,
                        tables.Captain().GetItemByIndex(7)!.Id
                    ),
                    (UICommPostRecruitWindow.JobType.Sailor, tables.Sailor().GetItemByIndex(2)!.Id),
                    (
                        UICommPostRecruitWindow.JobType.Captain,
                        tables.Captain().GetItemByIndex(11)!.Id
                    ),
                ]
            )
        );
    }

    private static void UICommandPostAllInfo()
    {
        GiveCrew();
        UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, nameof(UICommandPostAllInfo))!
            .Get<UICommandPostAllInfo>()!
            .SetCurrentCaptainData(
                DataPool.Instance.captainDataMgr.ListOrderCaptainItem[0],
                false,
                null,
                null
            );
    }

    /// <summary>
    /// Index 7 needs at least eight sailors in the list, which the default of 12 in GiveCrew
    /// provides.
    /// </summary>
    private static void UICommandPostSaillorInfo()
    {
        GiveCrew();
        UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, nameof(UICommandPostSaillorInfo))!
            .Get<UICommandPostDataCtrl>()!
            .SetSailorData(DataPool.Instance.sailorDataMgr.ListSailorItem[7], null, null);
    }

    /// <summary>
    /// Takes its name, text and number as arguments, so no crew has to be set up first.
    /// </summary>
    private static void BuffSkillINtroduceCell() =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, nameof(BuffSkillINtroduceCell))!
            .Get<UICommandPostBuffIntroduceCell>()!
            .InitBuffCell("Hard rudder", "Turns sharply for a while after a hit.", 1);

    /// <summary>
    /// The callback is empty, so answering the question dismisses nobody.
    /// </summary>
    private static void UICommandPostDismissPopUps() =>
        UICommandPostDismissPopUpsWindow.Ask(StaffType.Sailor, 1, 20, () => { });

    /// <param name="choice">"needed" shows a port without anybody ashore, "paid" one who has had his free recruits.</param>
    [Choices("needed", "paid")]
    private static void UICommandPostRecruit(string choice)
    {
        if (choice == "paid")
        {
            // The free recruits come back about 83 minutes and a little over two days from now.
            // Both times must lie in the future for the port to count as having used them.
            var now = TimeSync.Instance.GetServerTime();
            var free = new JsonData
            {
                ["silver_refresh_time"] = now + 5000,
                ["golden_refresh_time"] = now + 200_000,
            };
            DataPool.Instance.captainDataMgr.SetRefreshTime(new RequestData(200, "", free));
        }
        // "needed" sets up ships instead of a crew; each other choice, including "paid" and the
        // empty one, gets captains and sailors.
        if (choice == "needed")
            GiveShips();
        else
            GiveCrew();
        UIManager.Instance.PushWindow(AssetFamilyName.UICOMMAND, nameof(UICommandPostRecruit));
    }

    /// <param name="choice">"one" shows a single recruit, "known" a captain whom the player has already.</param>
    [Choices("one", "known")]
    private static void UICommandPostRecruitResult(string choice)
    {
        // Opens the recruiting window on a fresh crew first, because the result is loaded into a
        // window component looked up in the scene at the end.
        UICommandPostRecruit("");
        var tables = ConfigManager.GetInstance();
        // "known" starts at 6 so that the single recruit is the captain in row 6, whom GiveCrew
        // has already handed out as captain 4. "one" starts at 0 and yields the captain in row 12,
        // who is not in that crew.
        var people = Enumerable
            .Range(choice == "known" ? 6 : 0, choice is "one" or "known" ? 1 : 10)
            .Select(i =>
            {
                // In a draw of ten, numbers 0, 3, 6 and 9 are captains from rows 12, 9, 6 and 3,
                // and the rest are sailors from rows 4 to 11. The largest number is 9, so 12 - i
                // stays positive.
                var isCaptain = i % 3 == 0;
                var goods = GoodsDataManager.Instance.GetGoodType(
                    isCaptain ? RewardType.CAPTAIN : RewardType.SAILOR
                );
                goods.InitGoodsData(
                    isCaptain
                        ? tables.Captain().GetItemByIndex(12 - i)!.Id
                        : tables.Sailor().GetItemByIndex(i + 3)!.Id,
                    1,
                    0
                );
                return goods;
            })
            .ToList();
        // The list was built with ToList, so this loop and the result window work on the same
        // goods objects; a lazy sequence would create them anew for each pass. Captains are
        // registered before the result is loaded.
        foreach (var captain in people.Where(each => each.GoodsType == RewardType.CAPTAIN))
            DataPool.Instance.captainDataMgr.AddOldCaptainList(captain.GoodsItemsTypeId);
        World
            .Current.FindFirst<UICommandRecruteWindown>()!
            .LoadRecruitResult(people, UICommandRecruteWindown.DrawCardType.HigherTen);
    }

    /// <param name="choice">"level" opens the comparison with his next level, "star" what a new star brings, "most" one who has them all.</param>
    [Choices("level", "star", "most")]
    private static void UICommandPostCaptain(string choice)
    {
        GiveCrew();
        var captain = DataPool.Instance.captainDataMgr.ListOrderCaptainItem[1];
        // The level and star are raised before the window opens, so it is filled with the final
        // values from the start.
        if (choice == "most")
            captain.Init(JsonData.Parse("""{"lv":120,"star":6}"""));
        // The window is given its captain before the panel is looked up, because the level and
        // star steps below act on that captain's panel.
        UICommandPostDataCtrl.OpenOwnCaptain()!.SetCaptainData(captain, false, null, null);
        var panel = World.Current.FindFirst<UICommandPostCaptainInfo>()!;
        if (choice == "level")
            panel.OnClickBtnlevelUpPanel();
        if (choice != "star")
            return;
        // The star panel is switched on by hand, without an upgrade having taken place, and then
        // filled from the captain.
        panel.UpstartSuccessPanel!.Object.SetActive(true);
        panel.UpstartSuccessPanel.UpdateStar(captain, 0);
    }

    private static void UISailorDecompositionWindow()
    {
        GiveCrew();
        UIManager.Instance.PushWindow(
            AssetFamilyName.UICOMMAND,
            nameof(UISailorDecompositionWindow),
            false
        );
    }

    /// <summary>Five captains, one of them aboard, and some sailors. The second captain has locked his first skill.</summary>
    private static void GiveCrew(int sailors = 12)
    {
        var (tables, data) = (ConfigManager.GetInstance(), DataPool.Instance);
        data.roleDataMgr.Init(
            JsonData.Parse(
                """{"level":12,"diamond":1240,"medal":830,"recruit_silver":3,"recruit_golden":0}"""
            )
        );
        // Ship 9 names captain 1, and captain 1 names ship 9 below. Both sides have to be kept in
        // step.
        data.shipDataMgr.Init(
            JsonData.Parse("""{"ship_list":[{"ship_id":9,"type":3043,"captain":1}]}""")
        );
        // Captain ids run from 1 in the order of the rows, with levels 34, 27, 20, 13 and 6 and
        // stars 3, 2, 2, 2 and 2. The locked skill is taken from the second captain's own row, so
        // it fits whichever captain that row holds.
        data.captainDataMgr.Init(
            new JsonData
            {
                ["captain_list"] = JsonData.NewArray(
                    new[] { 3, 0, 1, 6, 10 }.Select(
                        (row, i) =>
                            new JsonData
                            {
                                ["captain_id"] = i + 1,
                                ["type"] = tables.Captain().GetItemByIndex(row)!.Id,
                                ["lv"] = 34 - 7 * i,
                                ["star"] = i < 2 ? 3 - i : 2,
                                ["chip"] = 10 * i,
                                ["ship"] = i == 0 ? 9 : 0,
                                ["liked_buff_list"] = JsonData.NewArray(
                                    i == 1
                                        ? [tables.Captain().GetItemByIndex(row)!.StarSkill2![0]]
                                        : []
                                ),
                            }
                    )
                ),
            }
        );
        // Emptied first so that sailors from an earlier sample cannot shift the positions that
        // other samples rely on.
        data.sailorDataMgr.ListSailorItem.Clear();
        // Types repeat after 16 sailors. The sixth, if there are that many, serves on ship 9, and
        // each gets up to two buffs from those its type can have.
        data.sailorDataMgr.Init(
            new JsonData
            {
                ["sailor_list"] = JsonData.NewArray(
                    Enumerable
                        .Range(0, sailors)
                        .Select(i => new JsonData
                        {
                            ["sailor_id"] = i + 1,
                            ["type"] = tables.Sailor().GetItemByIndex(i % 16)!.Id,
                            ["lv"] = 1,
                            ["ship"] = i == 5 ? 9 : 0,
                            ["buff_list"] = JsonData.NewArray(
                                tables
                                    .Sailor()
                                    .GetItemByIndex(i % 16)!
                                    .CanGetBuff.Elements()
                                    .Take(2)
                            ),
                        })
                ),
            }
        );
    }
}
