namespace Saltmere.Game.Activities;

/// <summary>What one thing that the pass counts has come to, beyond the steps that have paid.</summary>
public sealed class BattlePassTaskInfo
{
    public const int Daily = 1;
    public const int Weekly = 2;

    public int taskType;
    public int subtype;
    public int param1;
    public int param2;
    public int num;
    public int weeklyNum;

    public void InitData(int taskType, int subtype, int param1, int param2, int num) =>
        (this.taskType, this.subtype, this.param1, this.param2, this.num) = (
            taskType,
            subtype,
            param1,
            param2,
            num
        );
}
