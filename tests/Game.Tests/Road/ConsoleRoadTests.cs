using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.DevTools;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

public sealed class ConsoleRoadTests
{
    private const int LastStage = 21006;

    [Fact]
    public void A_developer_opens_all_stages_sails_to_the_last_and_gives_up_his_port()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        var console = game
            .Core.World.Find("GameRoot/UIConsoleCanvas(Clone)")!
            .Get<UIConsoleWindow>()!;
        Assert.False(console.m_ConsoleBtn!.Object.IsActive);
        ControlGmCmd.SendRequestGmCmd("/show_console_btn 1");
        Assert.True(console.m_ConsoleBtn.Object.IsActive);
        Click(game, console.m_ConsoleBtn);
        Assert.Contains(
            $"\n player_id={GameClient.Instance.heroInfo.current_player_id}\n",
            console.m_LogMessageAll!.Text
        );

        Click(game, console.unlockallcarbon);
        game.Await(() => Told(game, "You may not command"), "the refusal");
        var stages = DataPool.Instance.carbonDataMgr;
        Assert.False(stages.IsComplete(LastStage));

        var player = game.ChangePlayer(player => player["role"]["is_gm"] = 1);
        Click(game, console.unlockallcarbon);
        game.Await(() => stages.IsComplete(LastStage), "all stages");
        Assert.True(stages.IsLevelEnough(LastStage));
        Click(game, console.m_CloseBtn);
        CampaignAttack.Begin(LastStage, 1);
        game.Await(() => game.Scene == "FightScene", "the last stage");
        game.Run(2);
        Click(game, console.m_ConsoleBtn);
        ControlGmCmd.SendRequestGmCmd("/show_console_btn");
        Assert.False(console.m_ConsoleBtn.Object.IsActive);

        var isOver = false;
        game.Core.World.Quitting += () => isOver = true;
        Click(game, console.delAccountBtn);
        game.Await(() => WholeGame.Box != null, "the question");
        Assert.NotNull(game.Servers.Game.Find(player.Id));
        game.Answer(box => box.btnOk);
        game.Await(() => isOver, "the end", 3.5);
        Assert.Null(game.Servers.Game.Players.Find(player.Id));
    }

    [Fact]
    public void Each_command_does_its_work_in_the_running_game()
    {
        const string NoServer = "FTPHost names none";
        const string NoPackage = "This version has no tail package";
        using var game = new WholeGame();
        game.AwaitPort();
        game.Run(2);
        Directory.CreateDirectory(Custom_GMCmd.FixPath("notes"));
        File.WriteAllText(Custom_GMCmd.FixPath("notes/one.txt"), "");
        Directory.CreateDirectory(XLogger.Instance.getLogDir());
        File.WriteAllText(XLogger.Instance.GetGameLogFilePath(), "a line of the log");
        File.WriteAllText(
            UploadHelper.Instance.GetBattleRecordLocalFolder() + "/battlerecord_111.txt",
            "a record"
        );
        foreach (
            var (line, answer) in new[]
            {
                ("files notes", "0="),
                ("upload notes/one.txt", NoServer),
                ("upload_gz", NoServer),
                ("uploadlogAsync", NoServer),
                ("uploadlogOrbekStorageSplit", "UploadFileToOrbekStorage 2: "),
                ("logOrbekStorageCombinFile", "ClientLogToOrbekStorageCombinFile."),
                ("uploadlogOrbekStorage", " errcode:0"),
                ("UploadFileHttp", "uploadLogHttpAsyncURL names none"),
                ("GetFileLoadedCount", "FileLoadedCount:"),
                ("loaded", "  FileLoadedTotalSize:"),
                ("timesync", "*Timecalibration Succeed nowTime:* "),
                ("battlerecord_upload 1", NoServer),
                ("battlerecord_download 1", NoServer),
                ("orbekstorage_uploadpemlirax a", "orbekstorage_upload successed:True errcode:0"),
                ("orbekstorage_download 7", "error: param list<2"),
                ("orbekstorage_download 7 none", "processGMCmd_orbekstorage_download p1:7 p2:none"),
                ("del_file notes/one.txt", "del_file："),
                ("nosdk 1", "bEnableLoginNoSDK:True"),
                ("enable_login_no_sdk", "bEnableLoginNoSDK:False"),
                ("SetDebugEventEmit 0 5", "SetDebugEventEmit eventId:5"),
                ("CompareDownloadFolderAndUpdateFolder", NoPackage),
                ("DownloadFolderWithMd5", NoPackage),
                ("DownloadFolderUnzip", "file not found.file_md5:"),
                ("DownloadFolderMerge", "processGMCmd_DownloadFolderMerge"),
                ("dump_md5", "DumpMd5List end:md5 http."),
                ("reloadhotlua", "reload_hotlua"),
                ("hotlua", "reload_hotlua"),
                ("hotluaall", "reload_hotlua_all"),
                ("reconnect", "processGMCmd_Reconnect"),
                ("clearlog", "clear log!"),
            }
        )
        {
            game.Core.Lines.Clear();
            ControlGmCmd.SendRequestGmCmd("/" + line);
            game.Await(
                () =>
                    game.Core.Lines.Exists(each => each.Contains(answer))
                    || WholeGame
                        .Box?.Object.GetAllInChildren<Label>()
                        .Exists(label => label.Text.Contains(answer)) == true,
                line
            );
            game.Run(0.3);
            Assert.DoesNotContain(game.Core.Lines, each => each.Contains("invalid gm cmd"));
            if (WholeGame.Box != null)
                UIManager.Instance.PopWindow();
        }
        Assert.False(File.Exists(Custom_GMCmd.FixPath("notes/one.txt")));
        foreach (var isOn in (bool[])[true, false])
        {
            ControlGmCmd.SendRequestGmCmd($"/enablefightfxlimit {(isOn ? 1 : 0)}");
            Assert.Equal(isOn, ProfileSettingEx.Instance.bEnableFightFxLimit);
        }
    }

    private static bool Told(WholeGame game, string text) =>
        game.Core.Lines.Any(line => line.Contains($"server: {text}"));

    private static void Click(WholeGame game, Button? button)
    {
        game.Run(0.4);
        button!.Click();
    }
}
