namespace Saltmere.Game.HomePort;

/// <summary>One piece of work that takes time.</summary>
/// <param name="buildQueueType">One of <see cref="Island.BuildQueueType"/>.</param>
public sealed class MainBuildCountDownCellData(int buildQueueType)
{
    public int BuildQueueType { get; } = buildQueueType;

    public string StrTitle { get; set; } = "";

    /// <summary>What the window that speeds it up is called.</summary>
    public string QuickTitle { get; set; } = "";

    /// <summary>The building, ship, thing or technology under way.</summary>
    public int ID { get; set; }

    /// <summary>How long all of it takes, in seconds.</summary>
    public int UpTime { get; set; }

    /// <summary>In server seconds.</summary>
    public int EndTime { get; set; }

    public string BuildTypeIcon { get; set; } = "";

    public bool IsEmpty { get; private set; } = true;

    /// <summary>What kind of thing is made.</summary>
    public int BagType { get; set; }

    /// <summary>The place in its row, from 1; 0 where there is only one.</summary>
    public int DataIndex { get; set; } = -1;

    public void SetIsEmpty(bool isEmpty) => IsEmpty = isEmpty;
}
