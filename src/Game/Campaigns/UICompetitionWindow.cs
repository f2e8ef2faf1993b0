namespace Saltmere.Game.Campaigns;

/// <summary>The arena's window.</summary>
public static class UICompetitionWindow
{
    /// <summary>A new best section that the player hasn't seen yet.</summary>
    public static ArenaRecordRewardInfo? recordInfo
    {
        get => DataPool.Instance.arenaDataMgr.NewRecord;
        set => DataPool.Instance.arenaDataMgr.NewRecord = value;
    }
}
