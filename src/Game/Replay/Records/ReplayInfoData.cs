namespace Saltmere.Game.Replay;

/// <summary>What a recorded fight was.</summary>
public sealed class ReplayInfoData : ReplayDataBase
{
    /// <summary>1 when the player who recorded it won.</summary>
    public int FightResult;

    public int TotalFrame;
    public int FightType;
    public int EnemyLv;
    public int MyLv;

    /// <summary>What the enemy's ships had left in the beginning, so that his bar begins full.</summary>
    public int EnemyTotalHp;

    public int MyTotalHp;
    public int EnemyHp;
    public int MyHp;

    /// <summary>The cell at which the view begins.</summary>
    public int StartPosition;

    public int MapSize;

    protected override int Length => 44;

    /// <summary>Adds a fleet. The enemy's two sums are crosswise, in stored files too.</summary>
    public void AddInfo(int lv, int hp, int totalHp, bool isEnemy)
    {
        if (isEnemy)
        {
            EnemyLv = lv;
            (EnemyTotalHp, EnemyHp) = (EnemyTotalHp + hp, EnemyHp + totalHp);
        }
        else
        {
            MyLv = lv;
            AddHp(hp, totalHp, isEnemy);
        }
    }

    /// <summary>Adds a building.</summary>
    public void AddHp(int hp, int totalHp, bool isEnemy)
    {
        if (isEnemy)
            (EnemyTotalHp, EnemyHp) = (EnemyTotalHp + totalHp, EnemyHp + hp);
        else
            (MyTotalHp, MyHp) = (MyTotalHp + totalHp, MyHp + hp);
    }

    public void SetFightType(int fightType) => FightType = fightType;

    public void SetPosition(int startPosition) => StartPosition = startPosition;

    public void SetMapSize(int mapSize) => MapSize = mapSize;

    public void SetFightResult(int fightResult) => FightResult = fightResult;

    public void SetTotalFrame(int totalFrame) => TotalFrame = totalFrame;

    /// <summary>Notes the level of a resource island.</summary>
    public void SetResislandInfo(int lv) => EnemyLv = lv;

    protected override void Fields(ReplayFields fields)
    {
        fields.Next(ref FightResult);
        fields.Next(ref TotalFrame);
        fields.Next(ref FightType);
        fields.Next(ref EnemyLv);
        fields.Next(ref MyLv);
        fields.Next(ref EnemyTotalHp);
        fields.Next(ref MyTotalHp);
        fields.Next(ref EnemyHp);
        fields.Next(ref MyHp);
        fields.Next(ref StartPosition);
        fields.Next(ref MapSize);
    }
}
