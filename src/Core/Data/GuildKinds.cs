/*
 * Numbers a guild's buildings, titles and rights, each in a list of its own. The building numbers
 * overlap with those of BUILD_TYPE: 10003 is AIRPORT here but ARSENAL there, so an id must be kept
 * with the list it came from.
 */
namespace Saltmere.Core.Data;

/// <summary>The buildings of a guild's port.</summary>
public static class GuildBuildType
{
    public const int UNKNOWN = 0;
    public const int MAIN_FORT = 10001;
    public const int RESEARCH_CENTER = 10002;
    public const int AIRPORT = 10003;
    public const int MILITARY_PORT = 10004;
    public const int SUPER_WEAPON = 10005;
    public const int SHORE_GUN1 = 10006;
    public const int SHORE_GUN2 = 10007;
    public const int SHORE_GUN3 = 10008;
    public const int SHORE_GUN4 = 10009;
    public const int SHORE_GUN5 = 10010;
}

/// <summary>The titles of members, the highest first.</summary>
public static class GuildPosition
{
    /// <summary>
    /// Lower than President although it is no title, so a rank test such as "at most Cadre" must
    /// rule out 0 first.
    /// </summary>
    public const int NotMember = 0;
    public const int President = 1;
    public const int VicePresident = 2;
    public const int Cadre = 3;
    public const int EliteMember = 4;
    public const int OldMember = 5;
    public const int NormalMember = 6;
    public const int Trainee = 7;
}

/// <summary>What a title may allow.</summary>
public static class GuildPriviledgeType
{
    public const int UNKNOWN = 0;
    /// <summary>
    /// These are plain consecutive numbers and not bits to combine: 1 | 2 gives 3, which is
    /// SET_PERMISSION.
    /// </summary>
    public const int TRANSFER = 1;
    public const int EDIT_BASIC_INFO = 2;
    public const int SET_PERMISSION = 3;
    public const int SET_RES_PERCENT = 4;
    public const int EDIT_BULLETIN = 5;
    public const int MEMBER_MANAGE = 6;
    public const int START_FIGHT = 7;
    public const int CONSTRUCT_BUILD = 8;
    public const int UPGRADE_BUILD = 9;
    public const int CHANGE_BUILD = 10;
    public const int COLLECT_RES = 11;
    public const int SKILL_STUDY = 12;
    public const int FORMATION_SET = 13;
}
