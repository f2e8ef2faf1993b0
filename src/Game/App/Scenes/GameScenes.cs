namespace Saltmere.Game;

/// <summary>The game's scenes by the names that the world gives the active one.</summary>
public static class GameScenes
{
    public const string First = "Update_Scene";
    public const string Login = "LoginScene";
    public const string Home = "MainScene";
    public const string ResourceIslands = "ResIslandScene";
    public const string Guild = "SociatyScene";
    public const string GuildWar = "GuildMainScene";
    public const string Fleet = "FleetScene";
    public const string Fight = "FightScene";
}
