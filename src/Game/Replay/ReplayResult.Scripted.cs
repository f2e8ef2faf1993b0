/*
 * Gives scripts methods in place of the properties of ReplayResult, and keeps no state of its own.
 * Calls about the fight are passed on to the one ReplayInfoData, which is changed in place and
 * can't be exchanged. The table setters instead put another table in place of the old one, so a
 * table fetched before such a call no longer belongs to the replay.
 */
namespace Saltmere.Game.Replay;

/// <content>All of it once more by operations, as scripts reach it.</content>
public sealed partial class ReplayResult
{
    public ReplayInfoData GetPlayerInfoData() => ReplayInfoData;

    public void AddHp(int hp, int totalHp, bool isEnemy) =>
        ReplayInfoData.AddHp(hp, totalHp, isEnemy);

    public int GetFightType() => ReplayInfoData.FightType;

    public void SetFightType(int fightType) => ReplayInfoData.SetFightType(fightType);

    public int GetStartPosition() => ReplayInfoData.StartPosition;

    public void SetStartPosition(int startPosition) => ReplayInfoData.SetPosition(startPosition);

    public int GetMapSize() => ReplayInfoData.MapSize;

    public void SetMapSize(int mapSize) => ReplayInfoData.SetMapSize(mapSize);

    public int GetFightResult() => ReplayInfoData.FightResult;

    public void SetFightResult(int fightResult) => ReplayInfoData.SetFightResult(fightResult);

    public int GetTotalFrame() => ReplayInfoData.TotalFrame;

    /// <summary>
    /// DataToBinary hands this number to every table as its limit, so it has to be set before the
    /// replay is written.
    /// </summary>
    public void SetTotalFrame(int totalFrame) => ReplayInfoData.SetTotalFrame(totalFrame);

    public ReplayPvpdData GetPvpData() => PvpData;

    /// <summary>
    /// The same object as GetPvpData gives, star steps included.
    /// </summary>
    public ReplayPvpdData GetPvpReward() => PvpData;

    /// <summary>
    /// Replaces the star steps along with the amounts, so steps set on the former object are lost
    /// to the replay.
    /// </summary>
    public void SetPvpReward(ReplayPvpdData data) => PvpData = data;

    public FrameTable<ReplayObjectData> GetCreateObjectDataTable() => CreateObjectDataTable;

    public void SetObjectDataTable(FrameTable<ReplayObjectData> table) =>
        CreateObjectDataTable = table;

    public FrameTable<ReplayData> GetReplayData() => ReplayDataTable;

    public void SetReplayData(FrameTable<ReplayData> table) => ReplayDataTable = table;

    public FrameTable<ReplayHurtData> GetHurtTable() => HurtTable;

    public void SetHurtTable(FrameTable<ReplayHurtData> table) => HurtTable = table;

    public FrameTable<ReplayDestroyData> GetDestroyTable() => DestroyTable;

    public void SetDestroyTable(FrameTable<ReplayDestroyData> table) => DestroyTable = table;

    public FrameTable<ReplayBulletData> GetBulletTable() => BulletTable;

    public void SetBulletTable(FrameTable<ReplayBulletData> table) => BulletTable = table;

    /// <summary>
    /// The effect, skill effect and captain buff tables share one type, so the compiler won't
    /// notice when one is passed to the setter of another.
    /// </summary>
    public FrameTable<ReplayEffectData> GetEffectTable() => EffectTable;

    public void SetEffectTable(FrameTable<ReplayEffectData> table) => EffectTable = table;

    public FrameTable<ReplayEffectData> GetSkillEffectTable() => SkillEffectTable;

    public void SetSkillEffectTable(FrameTable<ReplayEffectData> table) => SkillEffectTable = table;

    public FrameTable<ReplayCommandData> GetCommandTable() => CommandTable;

    public void SetCommandTable(FrameTable<ReplayCommandData> table) => CommandTable = table;

    public FrameTable<ReplayEffectData> GetCaptainBuffTable() => CaptainBuffTable;

    public void SetCaptainBuffTable(FrameTable<ReplayEffectData> table) => CaptainBuffTable = table;

    public FrameTable<ReplayShakeActionData> GetShakeTable() => ShakeTable;

    public void SetShakeTable(FrameTable<ReplayShakeActionData> table) => ShakeTable = table;
}
