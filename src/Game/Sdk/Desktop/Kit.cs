using Saltmere.Core.Json;
using Saltmere.Game.Sdk.Java;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>The kit's settings, and its start.</summary>
internal sealed class Kit
{
    private static readonly Kit only = new();

    public object? Application { get; set; }

    public JavaProxy? GameDelegate { get; set; }

    public string AppId { get; set; } = "";

    public string GameId { get; set; } = "";

    public string SecretKey { get; set; } = "";

    public string EnhancedSecretKey { get; set; } = "";

    public string GCMSenderId { get; set; } = "";

    public OrbekIDC DataCenter { get; set; }

    public OrbekIDC RegionalCenter { get; set; }

    public OrbekFamily Family { get; set; }

    public DeviceIdStrategy DeviceIdStrategy => DeviceIdStrategy.STANDARD;

    public bool SwitchHttps { get; set; }

    public bool ChinaMainland { get; set; }

    public bool UseExternalStorage { get; set; }

    public bool UMSTransportSecurityEnabled { get; set; }

    public DeviceIds DeviceRegisterId { get; } = new();

    public static Kit SharedInstance() => only;

    public void SetPushMessageCustomHandle(object application, bool isOn) { }

    /// <summary>No value of the kit changes by itself here.</summary>
    public void AddValueObservor(JavaProxy observer) { }

    /// <summary>The service learns which game starts; the game goes on without it too.</summary>
    public void Initialize(JavaProxy listener)
    {
        var game = new JsonData { ["game_id"] = GameId, ["device_id"] = Engine.Device.UniqueId };
        Background.Run(() =>
        {
            SdkClient.Ask("start", game);
            listener.Invoke("finish");
        });
    }
}

/// <summary>This device's names for the account service; there is none for advertisers.</summary>
internal sealed class DeviceIds
{
    public string? Gaid => null;

    /// <summary>The one by which its guest logs in.</summary>
    public string Uuid =>
        DeviceAccount.Open().Guest is { Length: > 0 } guest ? guest : Engine.Device.UniqueId;

    public string ToGuestDeviceId() => Uuid;
}

/// <summary>The character that plays, as the game tells the kit.</summary>
internal sealed class KitCharacter
{
    public string CharId { get; set; } = "";

    public string CharName { get; set; } = "";

    public string Level { get; set; } = "";
}

internal sealed class KitServerInfo
{
    public string LineId { get; set; } = "";

    public int ServerId { get; set; }
}
