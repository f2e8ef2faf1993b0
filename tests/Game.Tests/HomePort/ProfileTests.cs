using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Effects;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.Tests.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.HomePort;

/// <summary>A new player's profile, opened from his port.</summary>
public sealed class ProfileTests : IDisposable
{
    private readonly WholeGame game = new();

    public ProfileTests()
    {
        game.AwaitPort();
        game.Run(1);
        game.Core.World.FindFirst<UIMainWindow>()!.btnSetting!.Click();
        game.Run(1);
    }

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_first_new_name_is_free_and_the_second_costs_diamonds()
    {
        var diamonds = Role.Diamond;
        Rename("  Anna<b>  ");
        game.Await(() => Role.Name == "Annab", "the new name");
        game.Await(() => !Role.IsFreeChangeName, "the player's record");
        Assert.Equal("Annab", Profile.playerName!.Text);
        Assert.Equal(diamonds, Role.Diamond);

        game.Run(1);
        Rename("Beatrix");
        game.Run(1);
        game.Core.World.FindFirst<UIOneKeyHarvestWindow>()!.btnOk!.Click();
        game.Await(() => Role.Name == "Beatrix", "the paid name");
        game.Await(() => Role.Diamond == diamonds - Const.CHANGE_PLAYER_NAME_COST, "the price");
    }

    [Fact]
    public void A_short_name_is_refused_and_no_more_than_fourteen_letters_fit()
    {
        var window = OpenRename();
        window.inputField!.Type("Bea");
        window.btnChange!.Click();
        Assert.True(window.checkTitleObj!.Object.IsActive);
        window.inputField.Type("trix of the Northern Isles");
        Assert.Equal("Beatrix of the", window.inputField.Text);
        Assert.False(window.checkTitleObj.Object.IsActive);
    }

    [Fact]
    public void A_picture_is_chosen_and_shown()
    {
        Profile.ChangeHeadIconBtn!.Click();
        game.Run(1);
        var heads = game.Core.World.FindFirst<HeadTableViewController>()!;
        heads.OnItemClicked(7);
        heads.Button_Change!.Click();
        game.Await(() => Role.HeadId == 7, "the new picture");
        Assert.Equal("uiplayersystem", UIManager.Instance.GetTopWndName());
    }

    [Fact]
    public void The_trophies_explain_themselves_while_they_are_held()
    {
        var world = game.Core.World;
        world.Drawing.Resize(new Vector2(2272, 1280));
        var trophies = Profile.prizeValue!.Rect;
        var at = trophies.LocalToScreen(trophies.Center);
        world.Pointers.Press(Pointers.Mouse, at);
        var words = world.FindFirst<UIMainResIntroduction>()!;
        Assert.Equal(trophies.Object.WorldScale, words.Object.WorldScale);
        world.Pointers.Release(Pointers.Mouse, at);
        game.Run(0.1);
        Assert.True(words.IsDestroyed);
    }

    [Fact]
    public void Both_windows_for_sounds_show_the_same()
    {
        Profile.BtnSetting!.Click();
        game.Run(1);
        game.Core.World.FindFirst<UIPlayerSettingWindow>()!.soundEffect!.IsOn = false;
        Assert.False(AudioManager.Instance.GetSFXSoundEnable());
        Assert.False(SoundManager.Instance.EnableSoundEffect);
        SoundManager.Instance.EnableSoundEffect = true;
        Assert.True(AudioManager.Instance.GetSFXSoundEnable());
    }

    [Fact]
    public void A_guest_binds_a_name_in_the_browser_and_enters_another_port()
    {
        var guest = Role.Cid;
        var former = Device.OpenAddress;
        var name = "Jo";
        Device.OpenAddress = url =>
        {
            Task.Run(() => Browser.SignIn(new Uri(url), (name, "sailor99", "create")));
            return true;
        };
        try
        {
            Profile.AccounterBtn!.Click();
            game.Await(() => Accounts != null, "the account");
            game.Run(0.5);
            Accounts!.Button_OrbekPassport!.Click();
            game.Answer(box => box.btnOk);
            game.Await(() => Accounts!.Text_OrbekPassportBindInfo!.Text == "Jo", "the bound name");

            name = "Bo";
            game.Run(0.5);
            Accounts!.Button_ChangeAccounter!.Click();
            game.Await(() => Switching != null, "the ways to other accounts");
            game.Run(0.5);
            Switching!.Button_OrbekPassPort!.Click();
            game.Answer(box => box.btnOk);
            game.Await(() => Role.Cid != 0 && Role.Cid != guest, "another player");
            game.AwaitPort();
        }
        finally
        {
            Device.OpenAddress = former;
        }
    }

    [Fact]
    public void Who_has_won_the_first_island_is_asked_once_for_his_stars()
    {
        CarbonManager.Instance.NewCarbonStarRatingIDList.Add(10106);
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_MAIN, false);
        game.Await(() => Question != null, "the question");
        game.Run(0.5);
        var question = Question!;
        var diamonds = Role.Diamond;
        question.btnYes!.Click();
        question.btnStar[4].Click();
        game.Run(0.5);
        question.btnStar[2].Click();
        game.Run(0.5);
        question.btnYes.Click();
        game.Await(
            () => Role.Diamond == diamonds + Const.STAR_RATING_REWARD,
            "the diamonds for it"
        );
        Assert.Equal(3, Role.StarRatingNum);
        game.Run(0.5);
        question.btnYes.Click();
        game.Await(() => Question == null, "the port");
    }

    [Fact]
    public void Who_reports_a_problem_gets_the_service_page_and_sends_the_log()
    {
        // Tests keep no log unless they ask for it.
        GameSettingCommon.Instance.bEnableLogEx = true;
        XLogger.Instance.WriteLogToFileEx("A mast broke.", LogTypeEx.App, null, false);
        ProfileSettingEx.Instance.iUploadLogTo = enumUploadLogTo.UPLOAD_LOG_TO_ORBEK_STORAGE;
        Profile.BtnHelp!.Click();
        game.Await(() => game.Core.World.FindFirst<UIPlayerHelpWindow>() != null, "the help");
        game.Run(0.5);
        game.Core.World.FindFirst<UIPlayerHelpWindow>()!.SubmitBtn!.Click();
        game.Await(() => game.Core.World.FindFirst<UIWebViewWindow>() != null, "the page");
        var storage = Path.Combine(game.Core.Folder, "practice", "storage");
        game.Await(
            () =>
                Directory.Exists(storage)
                && Directory
                    .GetFiles(storage, "Log*", SearchOption.AllDirectories)
                    .Any(file =>
                        new FileInfo(file) is { Exists: true, Extension: not ".new", Length: > 0 }
                    ),
            "the log"
        );
        XLogger.Instance.Close();
    }

    [Fact]
    public void Another_player_s_ship_is_seen_in_the_dock_but_not_changed()
    {
        UIManager.Instance.PopWindow();
        game.Run(1);
        game.Core.World.FindFirst<UIMainWindow>()!.btnRank!.Click();
        game.Await(() => Ranks != null, "the ranks");
        Ranks!.typeControl!.Choose(RankingType.FightPower);
        game.Await(() => Powers?.tableView!.GetVisiableCells().Count > 5, "the rows");
        Powers!.OnCellClick(UIRankingDataManager.Instance.FightPowerInfo.ListData[0].Uid);
        var seen = game.Core.World.FindFirst<UILookPlayerInfoWindow>()!;
        Assert.NotEqual(Role.Cid, seen.Uid);
        game.Run(0.5);
        var cell = seen.listShipFightingCell.Last(cell => cell.Object.IsActive);
        var ship = cell.ShipId;
        cell.btnLook!.Click();
        game.Await(() => Disposition != null, "the dock");
        game.Run(1);
        Assert.Equal(ship, Disposition!.ShipID);
        Assert.True(DockSceneParams.Instance.isEnemy);
        Assert.NotEmpty(DataPool.Instance.shipDataMgr.ListEnemyShipIten[0].MainGunIdList);

        Disposition.BackBtn!.Click();
        game.AwaitPort();
        Assert.False(DockSceneParams.Instance.isEnemy);
        game.Await(() => Powers != null, "the same ranks again");
        Assert.Equal(RankingType.FightPower, Ranks!.GetUIRankType());
    }

    private UIRankListWindow? Ranks => game.Core.World.FindFirst<UIRankListWindow>();

    private UIRankListFightingWindow? Powers =>
        game.Core.World.FindFirst<UIRankListFightingWindow>();

    private UIShipDisposition? Disposition => game.Core.World.FindFirst<UIShipDisposition>();

    private UIStarRatingTipWindow? Question => game.Core.World.FindFirst<UIStarRatingTipWindow>();

    private UIPlayerSystemAccounterLogin? Switching =>
        game.Core.World.FindFirst<UIPlayerSystemAccounterLogin>();

    private UIPlayerAccounterSystem? Accounts =>
        game.Core.World.FindFirst<UIPlayerAccounterSystem>();

    private UIPlayerSystemWindow Profile => game.Core.World.FindFirst<UIPlayerSystemWindow>()!;

    private UIPlayerNameChanageWindow? Form =>
        game.Core.World.FindFirst<UIPlayerNameChanageWindow>();

    private UIPlayerNameChanageWindow OpenRename()
    {
        // The form of the last change may still be closing.
        game.Await(() => Form == null, "the profile");
        game.Run(0.5);
        Profile.btnChangeName!.Click();
        game.Await(() => Form != null, "the form");
        game.Run(0.5);
        return Form!;
    }

    private void Rename(string name)
    {
        var window = OpenRename();
        window.inputField!.Type(name);
        window.btnChange!.Click();
        game.Run(0.2);
    }
}
