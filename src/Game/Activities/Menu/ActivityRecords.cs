namespace Saltmere.Game.Activities;

/// <summary>An entry in the list of activities.</summary>
public sealed class ActivityBtnData
{
    public string buttnName = "";
    public int activityId;

    /// <summary>How many rewards wait there.</summary>
    public int redNumber;

    public void Init(string btnName, int id, int redNum) =>
        (buttnName, activityId, redNumber) = (btnName, id, redNum);
}

/// <summary>A goal of an activity that adds up what the player does.</summary>
public sealed class ActivityCumData
{
    /// <summary>The goal's row.</summary>
    public int cId;
    public int totalNum;
    public int consumptionNumbre;

    /// <summary>0 on the way, 1 when the reward waits, 2 once it was taken.</summary>
    public int btnState;
    public string cName = "";

    public void Init(int id, int total, int consumptionNum, int bState, string name) =>
        (cId, totalNum, consumptionNumbre, btnState, cName) = (
            id,
            total,
            consumptionNum,
            bState,
            name
        );
}

/// <summary>A step of an activity that the player joins.</summary>
public sealed class ActivityGroupData
{
    /// <summary>The goal's row.</summary>
    public int cId;

    /// <summary>What it pays.</summary>
    public int goldNum;

    /// <summary>As in <see cref="ActivityCumData"/>.</summary>
    public int btnState;
    public string cName = "";
    public string cTitle = "";

    public void Init(int id, int gold, string name, string title, int bState) =>
        (cId, goldNum, cName, cTitle, btnState) = (id, gold, name, title, bState);
}

/// <summary>A task as scripts keep it.</summary>
public sealed class ActivityItemData
{
    public enum StatusType
    {
        UNFINISH,
        FINISH,
        GOT_REWARD,
    }

    public int ID { get; private set; }

    public int Number { get; private set; }

    public StatusType Status { get; private set; }

    public void Init(int id, int number) => (ID, Number) = (id, number);

    public void SetStatus(StatusType status) => Status = status;
}
