namespace Saltmere.Game.Activities;

/// <summary>Progress of the activities.</summary>
public sealed class ActivityDataManager() : DataManager()
{
    private List<int>? finishedTasks;
    private int noticeId;

    /// <summary>The notice that the server announced last.</summary>
    public int GetNoticeId() => noticeId;

    public void SetNoticeId(int id) => noticeId = id;

    /// <summary>The battle pass's tasks in the order in which they were finished; null before the server has told any.</summary>
    public List<int>? GetFinishedTaskidList() => finishedTasks;

    public void AddFinishedTask(int id)
    {
        finishedTasks ??= [];
        if (!finishedTasks.Contains(id))
            finishedTasks.Add(id);
    }
}
