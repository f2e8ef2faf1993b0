using System.Security.Cryptography;
using Saltmere.Core.Files;
using Saltmere.Core.Json;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>
/// What this device keeps to come back to its account: the secret of its guest and the last login. Nobody but the
/// player can read the file.
/// </summary>
internal sealed class DeviceAccount
{
    private const UnixFileMode Mode = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private static readonly Lock turn = new();

    private readonly string file;
    private readonly JsonData content;

    private DeviceAccount(string file)
    {
        this.file = file;
        content = TwinFile.Read(file, Mode).Content;
        if (content.Has("secret"))
            return;
        content["secret"] = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        // An account that this device had before asks for its own secret, which is lost: the guest is a new one.
        content["guest"] = Guid.NewGuid().ToString("N");
        Save();
    }

    /// <summary>Proves that the guest's account is asked for by its own device.</summary>
    public string Secret => JsonUtil.GetString(content, "secret", "");

    /// <summary>Tells the device's guest from others; empty where the device's own id does.</summary>
    public string Guest => JsonUtil.GetString(content, "guest", "");

    /// <summary>The access key of the last login with a named account; empty when the guest played last.</summary>
    public string LastLogin
    {
        get => JsonUtil.GetString(content, "last_login", "");
        set
        {
            if (LastLogin == value)
                return;
            content["last_login"] = value;
            Save();
        }
    }

    /// <summary>Two threads at a new device's start must not make a guest each.</summary>
    public static DeviceAccount Open()
    {
        lock (turn)
            return new(Path.Combine(Engine.Device.PersistentPath, "account.json"));
    }

    /// <summary>Without the secret the player's port is lost.</summary>
    private void Save() => TwinFile.Write(file, content, 0, Mode);
}
