namespace Saltmere.Game.Crew;

/// <summary>A captain or a sailor as lists show him.</summary>
public sealed class EmployeeData
{
    public int ID { get; private set; }
    public int Lv { get; private set; }
    public int Quality { get; private set; }

    /// <summary>The Id of his row.</summary>
    public int Type { get; private set; }
    public int FightCapacity { get; private set; }
    public bool IsUsed { get; private set; }

    /// <summary>0 for sailors.</summary>
    public int StarNum { get; private set; }
    public string Name { get; private set; } = "";

    public void Init(
        int id,
        int lv,
        int type,
        int quality,
        int fightCapacity,
        bool isUse,
        string name,
        int starNum
    ) =>
        (ID, Lv, Type, Quality, FightCapacity, IsUsed, Name, StarNum) = (
            id,
            lv,
            type,
            quality,
            fightCapacity,
            isUse,
            name,
            starNum
        );

    internal static EmployeeData Of(CaptainItemData captain)
    {
        var data = new EmployeeData();
        data.Read(captain);
        return data;
    }

    internal static EmployeeData Of(SailorItemData sailor)
    {
        var data = new EmployeeData();
        data.Read(sailor);
        return data;
    }

    internal void Read(CaptainItemData captain) =>
        Init(
            captain.CaptainId,
            captain.CaptainLv,
            captain.CaptainType,
            captain.CaptainQuality,
            captain.FightCapacity,
            captain.IsUsed,
            captain.CaptainName,
            captain.StarNum
        );

    internal void Read(SailorItemData sailor) =>
        Init(
            sailor.SailorId,
            sailor.SailorLv,
            sailor.SailorType,
            sailor.SailorQuality,
            sailor.FightCapacity,
            sailor.IsUsed,
            sailor.SailorName,
            0
        );
}
