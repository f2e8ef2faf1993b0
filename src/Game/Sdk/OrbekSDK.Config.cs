/*
 * Reads the game's configuration file, picks the entry for the player's language and hands its
 * values to the kit through the setters of this class. loadParamFromConfig does this, and
 * ChangeGame runs it again after storing another id. The parsed file is cached in _gameConfig,
 * which both the getter and loadParamFromConfig use. Settings fetched by name from the service and
 * the check of guest logins stand apart from that path.
 */
using System.Text.Json;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>Which game the kit is told to serve, and what its service sets for the clients.</summary>
public sealed partial class OrbekSDK
{
    private const string ConfigFile = "data_other/orbek_sdk/orbek_game_config.json";
    private const string GameIdKey = "OrbekGameID";

    /// <summary>
    /// Set by the first successful read and kept from then on, so later changes of the file go
    /// unnoticed.
    /// </summary>
    private OrbekGameConfig? _gameConfig;
    private List<string>? mSupportTypes;

    /// <summary>Null while its file can't be read; the next use tries again.</summary>
    public OrbekGameConfig? gameConfig
    {
        // A failed parse leaves the field null, which is why the next use reads the file again.
        // Only JSON errors are caught here; others reach the caller.
        get
        {
            try
            {
                _gameConfig ??= SdkJson.Read<OrbekGameConfig>(
                    CoreIO.encrypdata_readTextFileAll(ConfigFile) ?? ""
                );
            }
            catch (JsonException failure)
            {
                DebugHelp.LogException(failure, "orbekGameConfig");
            }
            return _gameConfig;
        }
    }

    public List<OrbekGameConfig.GamesItem>? gameItems => gameConfig?.Android;

    /// <summary>The ways of logging in that the game offers.</summary>
    public List<string> supportTypes =>
        mSupportTypes ??= [
            OrbekSDKConstant.ThirdAccountPlatformType.GUEST,
            OrbekSDKConstant.ThirdAccountPlatformType.FACEBOOK,
            OrbekSDKConstant.ThirdAccountPlatformType.ORBEKACCOUNT,
            OrbekSDKConstant.ThirdAccountPlatformType.GOOGLE_PLAY,
        ];

    /// <summary>
    /// Null brings back the four default ways at the next read of supportTypes. A later
    /// loadParamFromConfig replaces the list.
    /// </summary>
    public void setSupportTypes(List<string>? types) => mSupportTypes = types;

    /// <summary>Gives the kit the settings for the player's language; false when there are none at all.</summary>
    public bool loadParamFromConfig()
    {
        DebugHelp.LogApp("loadParamFromConfig:{0}", Preferences.GetText(GameIdKey));
        // Reading gameConfig here also fills _gameConfig. An entry can only be chosen from a
        // loaded file, so _gameConfig isn't null further down.
        if (Choose(gameConfig) is not { } chosen)
        {
            DebugHelp.LogError("[loadParamFromConfig] currentItem==null. ");
            return false;
        }
        // Stores the id of the chosen entry over whatever id was stored before.
        Store(chosen.GameId);
        DebugHelp.LogApp("[loadParamFromConfig] :{0}", chosen.GameId);
        setGameId(chosen.GameId ?? "");
        setSecretKey(chosen.SecreKey ?? "");
        setRegionalCenter(chosen.RegionalCenter);
        setDataCenter(chosen.DataCenter);
        // An entry without a list leaves null here, and supportTypes then offers its defaults.
        mSupportTypes = chosen.SupportLoginTypes;
        // From here on the values belong to the file as a whole, not to the chosen entry.
        setFamily(_gameConfig!.Family);
        setPushMessageCustomHandle(_gameConfig.PushMessageCustomHandle);
        setUMSTransportSecurityEnabled(_gameConfig.UMSTransportSecurityEnabled);
        setChinaMainland(_gameConfig.ChinaMainland);
        setUseExternalStorage(_gameConfig.UseExternalStorage);
        setSwitchHttps(_gameConfig.SwitchHttps);
        return true;
    }

    /// <summary>The player's language still decides, whatever the id.</summary>
    public void ChangeGame(string gameId)
    {
        DebugHelp.LogApp("ChangeGame:{0}", gameId);
        // The given id stays stored only if no entry is found; otherwise loadParamFromConfig
        // overwrites it with the chosen entry's id.
        Store(gameId);
        loadParamFromConfig();
    }

    /// <summary>Fetches what the service sets under a name; a failure is delivered too.</summary>
    public void loadAppConfig(
        string name,
        OrbekAppConfigService.AppConfigListener.Listener callback
    ) =>
        new OrbekAppConfigService().load(
            name,
            (exception, loaded) =>
            {
                // Set before the listener is called, so that it can already read appConfig. A
                // failure replaces the earlier value too, with whatever came along.
                appConfig = loaded;
                callback(exception, loaded);
            }
        );

    /// <summary>Whether the account's guest login belongs to this device; a value of <see cref="OrbekSDKConstant.GuestBindState"/>.</summary>
    public int GetGuestBindState(OrbekUserProfile user)
    {
        var device = getDeviceRegisterId();
        // Other kinds of binding don't count, so an account bound only to a social network gives
        // NONE.
        var guests = user.getBindingProfiles()
            .FindAll(binding => binding.getTypeEnum() == OrbekSDKConstant.OrbekLoginType.GUEST);
        if (guests.Count == 0)
            return (int)OrbekSDKConstant.GuestBindState.NONE;
        // One guest login of this device is enough, even beside others. Owns accepts a key that
        // equals the advertiser id or contains the uuid.
        return guests.Exists(guest => device.Owns(guest.getKey()))
            ? (int)OrbekSDKConstant.GuestBindState.BIND_CURRENT_DEVICE
            : (int)OrbekSDKConstant.GuestBindState.BIND_NO_CURRENT_DEVICE;
    }

    private static void Store(string? gameId)
    {
        // A missing id is stored as empty text, and saved at once.
        Preferences.SetText(GameIdKey, gameId ?? "");
        Preferences.Save();
    }

    /// <summary>
    /// The first entry in the player's language wins, then the first in the default language, else
    /// null. With entries for English and German, English as default and a French player, the loop
    /// finds nothing and the English entry is returned.
    /// </summary>
    private static OrbekGameConfig.GamesItem? Choose(OrbekGameConfig? config)
    {
        if (config?.Android is not { } items)
            return null;
        var wanted = Localization.Instance.GetLanguageType();
        foreach (var item in items)
        {
            // The system's language is only logged; the choice rests on the game's own language
            // setting.
            DebugHelp.LogApp(
                "[loadParamFromConfig] {0} system:{1} setting:{2}",
                item.Language,
                Device.SystemLanguage,
                wanted
            );
            if (item.Language == wanted)
                return item;
        }
        DebugHelp.LogApp("[loadParamFromConfig] defaultLanguage:{0}", config.DefaultLanguage);
        return items.Find(item => item.Language == config.DefaultLanguage);
    }
}
