/*
 * Gathers everything a replay needs into one ReplayResult while the fight runs. SetCurrentFrame
 * opens a step, and the calls that follow file their records under it, each kind in its own table.
 * Events such as hits and launches are noted whenever they happen, while the AddDetail methods
 * sample positions only in every third step to keep the data small. At the end SaveDetail
 * completes the header and starts a routine that writes the file and passes it to
 * FightRecordManager for upload. Objects are matched across the tables by the number that
 * GetReplayID gave them.
 */
using System.Collections;
using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Sdk;

namespace Saltmere.Game.Replay;

/// <summary>
/// Records a raid or an arena fight while it is fought. All who take part tell it what happens through the fight's
/// context; fights that nobody records have none there.
/// </summary>
public sealed class FightReplayDetail
{
    /// <summary>Ships, guns and squadrons are looked at in every third step.</summary>
    public const int SampleGap = 3;

    /// <summary>
    /// The number given out last. It is raised before it is returned, so the first object gets 1.
    /// </summary>
    private ushort lastId;

    /// <summary>The step under which records are filed.</summary>
    public int CurrentFrame { get; private set; }

    /// <summary>The server's number of the fight.</summary>
    public int RecordId { get; private set; }

    /// <summary>
    /// The same object from the first record to the file; Save writes it as it stands.
    /// </summary>
    public ReplayResult Result { get; } = new();

    private ReplayInfoData Info => Result.ReplayInfoData;

    /// <summary>
    /// The type goes into the replay itself, while the server's number is only kept here.
    /// </summary>
    public void SetFightType(int fightType, int recordId) =>
        (Info.FightType, RecordId) = (fightType, recordId);

    public void SetMapSize(int size) => Info.MapSize = size;

    /// <summary>The cell at which the view of the replay begins.</summary>
    public void SetCameraIndex(int pos) => Info.StartPosition = pos;

    public void SetPlayerInfo(string name, int lv, int hp, int totalHp, bool isEnemy) =>
        Result.SetInfo(name, lv, hp, totalHp, isEnemy);

    public void AddHp(int hp, int totalHp, bool isEnemy) => Info.AddHp(hp, totalHp, isEnemy);

    /// <summary>
    /// Starts a new set of rewards each time, so a second call replaces the first.
    /// </summary>
    public void AddPvpRewardData(JsonData? rewardList)
    {
        Result.PvpData = new ReplayPvpdData();
        Result.PvpData.Init(rewardList);
    }

    public ReplayPvpdData GetPvpData() => Result.PvpData;

    /// <summary>
    /// Call it at the start of a step, before anything is recorded in it: the position table is
    /// told to begin the step, and the other tables take their step from CurrentFrame.
    /// </summary>
    public void SetCurrentFrame(int currentFrame)
    {
        CurrentFrame = currentFrame;
        Result.ReplayDataTable.Begin(currentFrame);
    }

    /// <summary>A number for an object whose course is recorded; 0 means none.</summary>
    public ushort GetReplayID() => unchecked(++lastId);

    /// <summary>
    /// Later records refer to the object only by replayId, so it should be the number that
    /// GetReplayID returned for it.
    /// </summary>
    public void CreateNewObject(
        int iReplayItemType,
        ushort replayId,
        int id,
        int parentId,
        bool isEnemy,
        bool isFriend,
        float bloodPercent,
        int skinId,
        int position,
        int rotate,
        int lv
    )
    {
        var record = new ReplayObjectData();
        record.Init(
            iReplayItemType,
            replayId,
            id,
            parentId,
            isEnemy,
            isFriend,
            bloodPercent,
            skinId,
            position,
            rotate,
            lv
        );
        Result.CreateObjectDataTable.Add(CurrentFrame, record);
    }

    /// <summary>
    /// Guns share the table of created objects but need fewer details, hence a separate Init.
    /// </summary>
    public void CreateGunObject(int iReplayItemType, ushort replayId, int id, float gunScale)
    {
        var record = new ReplayObjectData();
        record.InitGun(iReplayItemType, replayId, id, gunScale);
        Result.CreateObjectDataTable.Add(CurrentFrame, record);
    }

    public void HurtObject(
        ushort id,
        int hurt,
        int truthHurt,
        float percent,
        int iWeaponType,
        bool isMiss,
        bool isNotBreakDown
    )
    {
        var record = new ReplayHurtData();
        record.Init(id, hurt, truthHurt, percent, iWeaponType, isMiss, isNotBreakDown);
        Result.HurtTable.Add(CurrentFrame, record);
    }

    public void DestroyObject(ushort id, bool isPlaySound, bool isDestroy)
    {
        var record = new ReplayDestroyData();
        record.Init(id, isPlaySound, isDestroy);
        Result.DestroyTable.Add(CurrentFrame, record);
    }

    /// <param name="frame">The step in which it was launched; -1 is the present one.</param>
    public void AddBulletObject(
        int iReplayBulletType,
        int num,
        Vector3 startPos,
        Vector3 endPos,
        float speed,
        int frame,
        bool isEnemy
    )
    {
        var record = new ReplayBulletData();
        record.Init(iReplayBulletType, num, startPos, endPos, speed, isEnemy);
        // A step other than -1 is used as given: in step 40, a shell launched in step 37 is filed
        // under 37. Records can thus arrive for a step that is already past.
        Result.BulletTable.Add(frame == -1 ? CurrentFrame : frame, record);
    }

    public void AddEffectObject(
        int effectType,
        int parentID,
        Vector3 position,
        Vector3 eulerAngles,
        bool isPermanent
    )
    {
        var record = new ReplayEffectData();
        record.Init(effectType, parentID, position, eulerAngles, isPermanent);
        Result.EffectTable.Add(CurrentFrame, record);
    }

    /// <summary>
    /// Uses the same record type as other effects, but a table of its own.
    /// </summary>
    public void AddCaptainBuff(
        int effectID,
        int captainID,
        int parentID,
        Vector3 position,
        bool isEnemy
    )
    {
        var record = new ReplayEffectData();
        // The parent goes before the captain here, the reverse of this method's own parameters.
        // Both are ints, so the compiler wouldn't notice a swap.
        record.Init(effectID, parentID, captainID, position, isEnemy);
        Result.CaptainBuffTable.Add(CurrentFrame, record);
    }

    public void AddCommandSkill(
        int iSkillType,
        Vector3 startPosition,
        Vector3 endPosition,
        Quaternion rotation,
        float speed,
        int num
    )
    {
        var record = new ReplayCommandData();
        record.Init(iSkillType, startPosition, endPosition, rotation, speed, num);
        Result.CommandTable.Add(CurrentFrame, record);
    }

    /// <summary>Notes where a side's ships, guns and squadrons are.</summary>
    public void AddDetail(ShipTeamCommand team)
    {
        AddShipDetail(team);
        // A wing of another type becomes null in the cast, and AddPlaneDetail ignores null.
        foreach (var wing in team.PlaneCommand.CommandList)
            AddPlaneDetail(wing as PlaneCommand);
    }

    /// <summary>The same for a side's buildings, which stay where they are: their guns and squadrons.</summary>
    public void AddDetail(BuildCommand buildings)
    {
        // No test of the step is needed here, as both calls below make it themselves. Removed
        // buildings are passed over, and so are their guns and squadrons.
        foreach (var child in buildings.CommandList)
            if (child is BuildingBase { IsRemove: false } building)
            {
                AddPlaneDetail(building.PlaneCommand);
                AddGunDetail(building.GunList);
            }
    }

    /// <summary>
    /// Removed ships get no more positions, nor do their guns. The step is tested before the loop,
    /// so the other steps cost almost nothing.
    /// </summary>
    public void AddShipDetail(ShipTeamCommand team)
    {
        if (!IsSave())
            return;
        foreach (var child in team.CommandList)
            if (child is ShipBase { IsRemove: false } ship)
            {
                AddGunDetail(ship.GunList);
                AddObjectDetail(ship.ReplayID, ship.Position, ship.Rotation);
            }
    }

    public void AddPlaneDetail(PlaneCommand? wing)
    {
        if (wing == null || !IsSave())
            return;
        foreach (var child in wing.CommandList)
            if (child is SquadronBase { IsRemove: false } squadron)
                AddObjectDetail(squadron.ReplayID, squadron.Position, squadron.Rotation);
    }

    /// <summary>
    /// Only main guns are followed; other guns leave no trace in the position table. A missing list
    /// counts as no guns.
    /// </summary>
    public void AddGunDetail(IReadOnlyList<GunBase>? guns)
    {
        if (guns == null || !IsSave())
            return;
        foreach (var gun in guns)
            if (gun.IsMainGun)
                AddObjectDetail(gun.ReplayID, gun.Position, gun.Rotation);
    }

    /// <summary>Notes a place in any step.</summary>
    public void AddObjectDetail(ushort id, Vector3 position, Quaternion rotation) =>
        Result.ReplayDataTable.Add(CurrentFrame, GetReplayData(id, position, rotation));

    public static ReplayData GetReplayData(ushort id, Vector3 position, Quaternion rotation)
    {
        var record = new ReplayData();
        record.Init(id, position, rotation);
        return record;
    }

    /// <summary>
    /// True in steps 0, 3, 6 and so on; step 7 leaves a remainder of 1 and is skipped.
    /// AddObjectDetail doesn't ask, so a direct call records in any step.
    /// </summary>
    public bool IsSave() => CurrentFrame % SampleGap == 0;

    /// <summary>
    /// Ends the recording: it is written, then sent to the storage service, while the player looks at the result. Without
    /// an id nobody wants it.
    /// </summary>
    public void SaveDetail(int sceneID, string? recordId, int fightResult, int fightType)
    {
        if (string.IsNullOrEmpty(recordId))
            return;
        (Info.TotalFrame, Info.FightResult) = (CurrentFrame + 1, fightResult);
        // The total is set before the routine starts, so that it is in the file. Steps count from
        // 0: a fight that ends in step 299 has 300.
        App.Instance!.StartRoutine(Save(sceneID, recordId, fightType));
    }

    private IEnumerator Save(int sceneID, string recordId, int fightType)
    {
        // The id becomes a file name, so one with a slash, for example, gives no path and the
        // replay is dropped with a log entry.
        if (FightRecordManager.PlaceOf(recordId) is not { } path)
        {
            DebugHelp.LogError("a replay can't be named {0}", recordId);
            yield break;
        }
        // Becomes true only once Write has returned. If writing throws, it stays false and no
        // incomplete file is uploaded.
        var isWritten = false;
        // The routine waits here for the task. Write reads the live Result, so nothing should be
        // added to it in the meantime.
        yield return new OrbekWaitForThreadedTask(() =>
        {
            ReplayFile.Write(path, Result);
            isWritten = true;
        });
        // Only an arena fight passes its id on to the game server with the address; other types
        // send an empty one. The upload deletes the file once it has succeeded, otherwise the file
        // stays until CheckFile finds it old.
        if (isWritten)
            FightRecordManager.Instance.UploadFightRecord(
                sceneID,
                path,
                fightType == Battle.FightType.Arena ? recordId : ""
            );
    }
}
