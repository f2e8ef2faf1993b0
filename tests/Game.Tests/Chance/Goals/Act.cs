namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>What a player can do that words of goals speak of.</summary>
internal enum Act
{
    /// <summary>A ship came out of the docks: her kind and her quality.</summary>
    Ship,

    /// <summary>Arms came out of the factory: 1 equipment, 2 guns, 3 planes.</summary>
    Arm,

    /// <summary>Levels were given to such arms, or to ships (9).</summary>
    Improved,

    /// <summary>A building stands, or has its next level: its type and the level.</summary>
    Building,

    /// <summary>A mine or well was emptied, of this resource.</summary>
    Mine,
    Research,
    Recruit,
    Repair,

    /// <summary>Diamonds were paid, so many.</summary>
    Diamonds,
    Purchase,

    /// <summary>A campaign fight was won: its stage, and 1 for the first time.</summary>
    Stage,
    Raid,
    Island,
    Duel,

    /// <summary>These were fought and lost.</summary>
    LostStage,
    LostRaid,
    LostIsland,
    LostDuel,
}

/// <summary>Something that a player has done.</summary>
internal readonly record struct Done(Act Act, int One = 0, int Two = 0, int Times = 1);
