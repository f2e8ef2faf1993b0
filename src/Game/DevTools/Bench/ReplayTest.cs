/*
 * Wires five buttons to things that are otherwise slow to reach in play: a replay, a fight at a
 * resource island, a dialogue, the end of an activity's fight and the level-up window. Replay and
 * TestFight first load their data and then hand it to the shared FightSceneParams; the others make
 * a single call.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Replay;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools;

/// <summary>Buttons that start what else takes a while to come about.</summary>
public sealed class ReplayTest : Component
{
    private const int Island = 999;
    private const int IslandLevel = 10;

    public Button? ReplayBtn;
    public Button? FightBtn;
    public Button? TalkBtn;
    public Button? SiegeBtn;
    public Button? LevelBtn;

    /// <summary>Shows the record "1" of the local records.</summary>
    public void Replay()
    {
        var file = UploadHelper.Instance.GetBattleRecordFileLocal("1");
        // The record has to be in place before InitReplay is called.
        FightSceneParams.Instance.ReplayResult = ReplayFile.Read(file);
        FightSceneParams.Instance.InitReplay();
    }

    public void TestFight()
    {
        // Follows a chain of config rows: island 999 names a resource group, the group at level 10
        // names a ResIslandId, and that id finds both the buildings and the ships. The rows for
        // the island and the group must exist.
        var island = Core.Data.ConfigManager.GetInstance().ResIsland().GetItem(Island)!;
        var group = ConfigResGroupService.Instance.GetResGroup(island.ResGroup, IslandLevel)!;
        FightSceneParams.Instance.InitResIslandData(
            group,
            ConfigResBuildService.Instance.GetResBuild(group.ResIslandId),
            Core.Data.ConfigManager.GetInstance().ResIslandShip().GetListItem(group.ResIslandId),
            Island
        );
    }

    public void SingnButton() =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIDIALOGUE, "UIDialogueWindow");

    /// <summary>
    /// Sends the finish request straight away, with no fight before it.
    /// </summary>
    public void SetHellDogWin() => new HellDogActivityRequest().HellDogFightFinish();

    public void TestUpRole() => UICommonManager.Instance.OpenUpWindow();

    protected override void OnStarted()
    {
        ReplayBtn.onClickAddListener(Replay);
        FightBtn.onClickAddListener(TestFight);
        TalkBtn.onClickAddListener(SingnButton);
        SiegeBtn.onClickAddListener(SetHellDogWin);
        LevelBtn.onClickAddListener(TestUpRole);
    }
}
