namespace Saltmere.Game.Island;

/// <summary>What an ornament does.</summary>
public static class BuildCellType
{
    public const int unknow = 0;
    public const int function = 1;

    /// <summary>Gives a bonus, and stands on the water.</summary>
    public const int buff = 2;
}

/// <summary>What takes time and waits in a row.</summary>
public static class BuildQueueType
{
    public const int Build = 1;
    public const int Ship = 2;
    public const int Arms = 3;
    public const int Skill = 4;
}

/// <summary>Quarter turns.</summary>
public static class BuildRotateType
{
    public const int TOP = 0;
    public const int RIGHT = 1;
    public const int BOTTOM = 2;
    public const int LEFT = 3;
    public const int ALL = 4;
}

/// <summary>Functions of the game as the tutorial names them.</summary>
public static class FunctionID
{
    public const int Build_FunctionID = 10001;
    public const int CommandPost_FunctionID = 10002;
    public const int Exercise_Center = 10003;
    public const int Battle_Pass = 10004;
    public const int Island_Create = 10005;
    public const int Dock = 10006;
    public const int Research_Institution = 10007;
    public const int Samll_Artillery = 10008;
    public const int AirPort = 10009;
    public const int Military_Port = 10010;
    public const int GOLD_MINE = 10011;
    public const int STEEL_MINE = 10012;
    public const int WELL = 10013;
    public const int ALUMINUM_MINE = 10014;
    public const int RADAR = 10015;
    public const int Medium_GUN_PLATFORM = 10016;
    public const int Large_Gun_planrform = 10017;
    public const int ARSENAL = 10018;
    public const int Build_Ship = 10019;
    public const int Modify_Ship = 10020;
    public const int Modify_Equip = 10021;
    public const int Rank_List = 10022;
    public const int ResIsland = 10023;
    public const int Build_Equip = 10024;
    public const int Ship_Painting = 10025;
    public const int Prologue_FunctionID = 20001;
    public const int PVE_Battle_FunctionID = 20002;
    public const int Res_Battle_FunctionID = 20003;
    public const int Guide_DropLine_FunctionID = 30001;
}
