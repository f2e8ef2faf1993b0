namespace Saltmere.Game.Items;

/// <summary>A building or ornament that shops offer.</summary>
public sealed class UIShopBuildCellData
{
    /// <summary>1 for a building, 2 for an ornament.</summary>
    public int buildType;

    /// <summary>The building's type, or the ornament's id.</summary>
    public int BuildTypeID;

    public string BuildName = "";
    public string BuildDes = "";
    public string BuildIcon = "";

    /// <summary>What the player has of it, may have at his level, and at the last one.</summary>
    public int AtBuildNum;
    public int CanBuildNum;
    public int MaxBuildNum;

    /// <summary>The level that allows one more; 0 for none.</summary>
    public int NextOpenLevel;

    public int UpGold;
    public int UpOil;
    public int UpSteel;
    public int UpAluminum;

    /// <summary>In seconds.</summary>
    public int UpgradeTime;

    /// <summary>What an ornament gives, and how the player gets it.</summary>
    public string BuffDesc = "";
    public string GetSeasomNum = "";

    /// <summary>Where the player's ornament stands; -1 in store.</summary>
    public int Position;

    /// <summary>The player owns the ornament.</summary>
    public bool IsOpen;

    public bool IsCanBuild => AtBuildNum < CanBuildNum;

    /// <summary>A higher level allows more.</summary>
    public bool IsLock => AtBuildNum >= CanBuildNum && CanBuildNum < MaxBuildNum;

    public bool IsMaxNum => AtBuildNum >= MaxBuildNum;
}
