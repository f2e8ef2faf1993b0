using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Data;

namespace Saltmere.Game.Island;

/// <summary>Shows what the records say: after a push, and when something is put back.</summary>
public sealed partial class BuildLoader
{
    /// <summary>The server wants new roads; they follow with the buildings.</summary>
    public void OnPathNeedReload() => pathNeedReload = true;

    /// <summary>The records have changed.</summary>
    public void OnBuild()
    {
        if (pathNeedReload)
            StartClassifyBuild();
        pathNeedReload = false;
        OnUnSelectBlueprintReload();
        OnBuildChange();
    }

    /// <summary>For scripts: the port shows the new records.</summary>
    public void OnBuildChange() { }

    public void OnUnSelectBlueprintReload()
    {
        foreach (var build in listBuild)
            if (
                Records.ListUpdatedBuildItem.Contains(build.BuildId)
                && Records.GetBuildItemById(build.BuildId) is { } record
            )
                ShowRecord(build, record, isNew: false);
        Records.ListUpdatedBuildItem.Clear();
    }

    /// <summary>Makes an island with all that stands on it anew.</summary>
    /// <param name="includeZero">And the buildings that stand on no island, or that have come from this one to another.</param>
    public void ResetIsland(int islandId, bool includeZero)
    {
        if (GetIslandById(islandId) is not { } old)
            return;
        listIsland.Remove(old);
        if (Records.GetIslandItemById(islandId) is { } record)
            AddIsland(islandId, record.Type, record.Position, record.Rotation, 0);
        var buildings = listBuild
            .Where(build =>
                build.IslandIdBelong == islandId
                || (includeZero && (build.IslandIdBelong == 0 || IsKeptOn(islandId, build)))
            )
            .Select(build => build.BuildId)
            .Concat(
                Records
                    .ListBuildItem.Where(each =>
                        IsPlaced(each) && GetBuildById(each.BuildId) == null
                    )
                    .Select(each => each.BuildId)
            )
            .ToList();
        old.IslandSceneObject.DestroyNow();
        foreach (var build in buildings)
            ResetBuild(build);
        ShowFleetAtAnchor();
    }

    private bool IsKeptOn(int islandId, BuildObject build) =>
        Records.GetBuildItemById(build.BuildId) is { } record
        && IslandIdAt(record.Position) == islandId;

    /// <summary>Makes a building anew where the server has it.</summary>
    public void ResetBuild(int buildId)
    {
        RemoveBuildByID(buildId);
        if (Records.GetBuildItemById(buildId) is { } record && IsPlaced(record))
        {
            var build = AddBuild(record, IslandIdAt(record.Position));
            build.StandOnTheGroud();
            ShowRecord(build, record, isNew: true);
        }
        StartClassifyBuild();
    }

    /// <summary>Undoes on the screen what the server has refused.</summary>
    public void ShowRecordsAgain()
    {
        foreach (var island in listIsland.ToList())
            if (
                Records.GetIslandItemById(island.IslandId) is { } record
                && HasMoved(island, record)
            )
                ResetIsland(island.IslandId, false);
        foreach (var build in listBuild.ToList())
            if (Records.GetBuildItemById(build.BuildId) is { } record && HasMoved(build, record))
                ResetBuild(build.BuildId);
        foreach (var record in Records.ListBuildItem)
            if (IsPlaced(record) && GetBuildById(record.BuildId) == null)
                ResetBuild(record.BuildId);
    }

    /// <summary>Hands each island the buildings on it, which lays its roads; once a frame at most.</summary>
    public IEnumerator ClassifyBuild()
    {
        isClassifying = true;
        yield return null;
        isClassifying = false;
        if (Object.IsDestroyed)
            yield break;
        foreach (var island in listIsland)
            island.InitChildBuild([
                .. listBuild.Where(build =>
                    !build.isBuffBuild && build.IslandIdBelong == island.IslandId
                ),
            ]);
    }

    private void StartClassifyBuild()
    {
        if (!isClassifying)
            OrbekCore.Instance.AppStartRoutineEx("ClassifyBuild", ClassifyBuild());
    }

    /// <summary>Everything that the scene shows of a record, but for the place, which may be under the player's finger.</summary>
    /// <param name="isNew">Nothing of it is shown yet but the model.</param>
    private void ShowRecord(BuildObject build, BuildItemData record, bool isNew)
    {
        if (build.IslandIdBelong == 0)
            build.IslandIdBelong = IslandIdAt(build.Cell);
        if (build.Lv != record.Lv)
        {
            build.Lv = record.Lv;
            build.ReloadBlueprint();
        }
        else if (BUILD_TYPE.IsGunPlatform(build.BuildType))
            StartRoutine(build.ReloadGun());
        if (build.UpEndTime != record.UpEndTime)
            build.UpEndTime = record.UpEndTime;
        if (build.BuildType == BUILD_TYPE.MILITARY_AIRPORT)
        {
            LoadListShipForMilltaryAirPort(build.BuildId);
            // Whoever is stationed there lies nowhere else, and whoever left lies at anchor again.
            if (!isNew)
                ShowFleetAtAnchor();
        }
        if (build.BuildType == BUILD_TYPE.DOCK)
            LoadResislandShip(build.BuildId);
        if (build.BuildSceneObject.Get<BuildGain>() is not { } gain)
            return;
        if (!isNew || gain.BuildGainTime != record.GainTime)
            gain.BuildGainTime = record.GainTime;
        gain.ShowCanEquipTip();
    }
}
