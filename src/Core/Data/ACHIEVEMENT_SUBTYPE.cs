namespace Saltmere.Core.Data;

/// <summary>What achievements and tasks count, as data and messages number it.</summary>
public static class ACHIEVEMENT_SUBTYPE
{
    public const int ACHIEVEMENT_SUBTYPE_COUNT = 10;
    public const int ACHIEVEMENT_SUBTYPE_FINISH_TASK = 20;
    public const int ACHIEVEMENT_SUBTYPE_ROLE_LEVE = 30;
    public const int ACHIEVEMENT_SUBTYPE_BUILD_LEV = 40;
    public const int ACHIEVEMENT_SUBTYPE_ROLE_RANK = 50;
    public const int ACHIEVEMENT_SUBTYPE_ROLE_CUPS = 60;
    public const int ACHIEVEMENT_SUBTYPE_ROB_RES_ISLAND_LEV_COUNT = 80;
    public const int ACHIEVEMENT_SUBTYPE_SHIP_KIND_QUALITY = 90;
    public const int ACHIEVEMENT_SUBTYPE_SHIP_KIND = 91;
    public const int ACHIEVEMENT_SUBTYPE_EQUIP_QUALITY = 100;
    public const int ACHIEVEMENT_SUBTYPE_CREATE_RESOURCE = 110;
    public const int ACHIEVEMENT_SUBTYPE_ROB_SUCCESS = 120;
    public const int ACHIEVEMENT_SUBTYPE_ROB = 121;
    public const int ACHIEVEMENT_SUBTYPE_ROB_FAILED = 130;
    public const int ACHIEVEMENT_SUBTYPE_CREATE_CAPTAIN = 140;
    public const int ACHIEVEMENT_SUBTYPE_CREATE_SAILOR = 150;
    public const int ACHIEVEMENT_SUBTYPE_CAPTAIN_LEV = 160;
    public const int ACHIEVEMENT_SUBTYPE_SAILOR_DECOMPOSE = 170;
    public const int ACHIEVEMENT_SUBTYPE_CAPTAIN_STAR = 180;
    public const int ACHIEVEMENT_SUBTYPE_CAPTAIN_QUALTY = 190;
    public const int ACHIEVEMENT_SUBTYPE_CREATE_ACCESSORY = 200;
    public const int ACHIEVEMENT_SUBTYPE_CREATE_BUILD = 210;
    public const int ACHIEVEMENT_SUBTYPE_RECEIVE_RES = 500;
    public const int ACHIEVEMENT_SUBTYPE_CREAT_SHIP = 510;
    public const int ACHIEVEMENT_SUBTYPE_CREAT_EQUIP = 511;
    public const int ACHIEVEMENT_SUBTYPE_CARBON_FINISH = 520;
    public const int ACHIEVEMENT_SUBTYPE_PVP_FINISH = 521;
    public const int ACHIEVEMENT_SUBTYPE_REPAIR = 522;
    public const int ACHIEVEMENT_SUBTYPE_DIAMOND_COST = 530;

    /// <summary>Levels given to ships (9), guns (2), planes (3) and equipment (1).</summary>
    public const int IMPROVED = 600;

    /// <summary>Sailors and captains who came through the recruiting office.</summary>
    public const int RECRUITED = 601;
    public const int ARENA_WON = 602;
    public const int RESEARCHED = 603;

    /// <summary>Buildings built or upgraded, by their type.</summary>
    public const int BUILT = 604;
    public const int ISLAND_ATTACKED = 605;

    /// <summary>Won fights of all kinds.</summary>
    public const int FIGHT_WON = 606;

    /// <summary>Campaign stages won for the first time.</summary>
    public const int STAGE_OPENED = 607;
    public const int OIL_COLLECTED = 608;

    /// <summary>Anything that the shop sells for diamonds.</summary>
    public const int BOUGHT = 609;

    /// <summary>Challenges in the arena, whoever won.</summary>
    public const int ARENA_FOUGHT = 610;

    // These open lessons.
    public const int GUIDE_ROLE_LEVEL = 1000;
    public const int GUIDE_FINSH_TASK = 1001;
    public const int GUIDE_BATTLE_TYPE = 1002;
    public const int GUIDE_BUILD_LEVEL = 1003;
    public const int ACHIEVEMENT_SUBTYPE_GUIDE_BATTLE_FINISH = 1004;

    // Between these, events are reported to the maker.
    public const int ORBEK_SDK_EVENT_DOWN = 20000;
    public const int ORBEK_SDK_EVENT_UP = 30000;

    /// <summary>An activity's goals count the kinds that lie this far below theirs, and only while it runs.</summary>
    public const int ACTIVITY_GOALS = 30000;
}
