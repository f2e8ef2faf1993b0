using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>What the kit has to know of the game: an id with its key for each language, and a few switches.</summary>
public sealed class OrbekGameConfig
{
    public List<GamesItem>? Android;

    /// <summary>The sets of the other phone platform.</summary>
    public List<GamesItem>? IOS;

    /// <summary>Whose set counts for players without one of their own language.</summary>
    public SystemLanguage DefaultLanguage;
    public OrbekSDKConstant.OrbekFamily Family;
    public bool UseExternalStorage;
    public bool ChinaMainland;
    public bool SwitchHttps;
    public bool PushMessageCustomHandle;
    public bool UMSTransportSecurityEnabled;

    public sealed class GamesItem
    {
        public string? Name;
        public SystemLanguage Language;
        public string? GameId;
        public string? SecreKey;
        public OrbekSDKConstant.OrbekIDC DataCenter;
        public OrbekSDKConstant.OrbekIDC RegionalCenter;

        /// <summary>Names of <see cref="OrbekSDKConstant.ThirdAccountPlatformType"/>.</summary>
        public List<string>? SupportLoginTypes;
    }
}
