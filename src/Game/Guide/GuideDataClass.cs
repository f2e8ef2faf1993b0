namespace Saltmere.Game.Guide;

/// <summary>How far the player has come in the tutorial.</summary>
public sealed class GuideDataClass
{
    /// <summary>Hears that another lesson begins, while the old one still stands here.</summary>
    public Action? GuideTypeValueChange { get; set; }

    /// <summary>The present lesson, a group of rows of the table Guide; 0 for none.</summary>
    public int GuideType
    {
        get;
        set
        {
            GuideTypeValueChange?.Invoke();
            field = value;
        }
    }

    /// <summary>Counts from 1.</summary>
    public int CurrentGuideSetp { get; set; } = 1;

    /// <summary>The part of the game that the step was about after which the present lesson began.</summary>
    public int FunctionID { get; set; }

    /// <summary>The prologue's own talk is over.</summary>
    public bool CallBackState { get; set; }

    /// <summary>All lessons that everybody has to go through are over.</summary>
    public bool GuideForceEnd { get; set; }
}

/// <summary>A lesson that the player may leave aside.</summary>
public sealed class UnForceDataClass
{
    public const int Open = 0;
    public const int Finished = 1;

    public int Guide_ID { get; init; }

    public int State { get; set; }

    /// <summary>The part of the game that it is about; 0 when the login brought it.</summary>
    public int FunctionId { get; init; }
}
