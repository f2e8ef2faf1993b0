namespace Saltmere.Game.Activities;

/// <summary>The kinds of rows in the pass's list of tasks; the first two also are the kinds of tasks.</summary>
public static class UIBattlePassTaskCellType
{
    public const int UnKnow = 0;
    public const int DailyTask = 1;
    public const int WeekTask = 2;
    public const int InfoTask = 3;
}

/// <summary>A row of the pass's list of tasks: a title, or up to two chains of tasks.</summary>
public sealed class ActiveTaskCellInfo(int cellType)
{
    private const int None = -1;

    /// <summary>See <see cref="UIBattlePassTaskCellType"/>.</summary>
    public int cellType = cellType;

    /// <summary>The chain; -1 for an empty half.</summary>
    public int leftTaskListId = None;

    /// <summary>The step that comes next, or the last one.</summary>
    public int leftTaskId = None;
    public int leftMaxNum = None;
    public int leftCurNum = None;

    /// <summary>The stars that the step gives.</summary>
    public int leftStartNum = None;

    /// <summary>How many steps the chain has, and how many of them are done.</summary>
    public int leftProgressMaxNum = None;
    public int leftProgressCurrnetNum = None;
    public bool leftAllFinished;

    public int rightTaskListId = None;
    public int rightTaskId = None;
    public int rightMaxNum = None;
    public int rightCurNum = None;
    public int rightStartNum = None;
    public int rightProgressMaxNum = None;
    public int rightProgressCurrnetNum = None;
    public bool rightAllFinished;

    /// <summary>Fills the left half, and after it the right one.</summary>
    public void InitData(
        int taskListID,
        int taskID,
        int MaxNum,
        int curNum,
        int starNum,
        int progressMaxNu,
        int progressCurrnetNum,
        bool allFinish
    )
    {
        if (leftTaskId == None)
        {
            (leftTaskListId, leftTaskId, leftMaxNum, leftCurNum) = (
                taskListID,
                taskID,
                MaxNum,
                curNum
            );
            (leftStartNum, leftProgressMaxNum, leftProgressCurrnetNum, leftAllFinished) = (
                starNum,
                progressMaxNu,
                progressCurrnetNum,
                allFinish
            );
            return;
        }
        (rightTaskListId, rightTaskId, rightMaxNum, rightCurNum) = (
            taskListID,
            taskID,
            MaxNum,
            curNum
        );
        (rightStartNum, rightProgressMaxNum, rightProgressCurrnetNum, rightAllFinished) = (
            starNum,
            progressMaxNu,
            progressCurrnetNum,
            allFinish
        );
    }

    /// <summary>For scripts.</summary>
    public void ClearData() { }
}
