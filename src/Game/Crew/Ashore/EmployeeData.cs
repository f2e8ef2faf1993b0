namespace Saltmere.Game.Crew;

/// <summary>A captain or a sailor as lists show him.</summary>
public sealed record EmployeeData
{
    public int ID { get; init; }
    public int Lv { get; init; }
    public int Quality { get; init; }

    /// <summary>The Id of his row.</summary>
    public int Type { get; init; }
    public int FightCapacity { get; init; }

    /// <summary>0 for sailors.</summary>
    public int StarNum { get; init; }
    public string Name { get; init; } = "";
}
