using System.Security.Cryptography;
using Saltmere.Core.Files;
using Saltmere.Core.Json;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>
/// What this device keeps to come back to its account: the secret of its guest and the last login. Without them the
/// player's port is lost, so a second file lies in another folder. Nobody but the player can read either.
/// </summary>
internal sealed class DeviceAccount
{
    private const UnixFileMode Mode = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private static readonly Lock turn = new();

    private readonly string[] files;
    private readonly JsonData content;

    private DeviceAccount(string folder)
    {
        files = [Path.Combine(folder, "account.json"), Path.Combine(folder, "key", "account.json")];
        var found = files.Select(file => TwinFile.Read(file, Mode)).ToList();
        var isLost = found.Exists(file => file.State == TwinState.Lost);
        found.RemoveAll(file => !file.Content.Has("secret"));
        if (found.Count == files.Length)
            content = found[0].Content;
        else if (found.Count > 0)
        {
            content = found[0].Content;
            Save();
        }
        else
        {
            content = new JsonData
            {
                ["secret"] = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32)),
                // An account that this device had before asks for its own secret, which is lost: the guest is a new one.
                ["guest"] = Guid.NewGuid().ToString("N"),
            };
            if (isLost)
                content["is_lost"] = true;
            Save();
        }
    }

    /// <summary>Proves that the guest's account is asked for by its own device.</summary>
    public string Secret => JsonUtil.GetString(content, "secret", "");

    /// <summary>Tells the device's guest from others; empty where the device's own id did so far.</summary>
    public string Guest
    {
        get => JsonUtil.GetString(content, "guest", "");
        set => Set("guest", value);
    }

    /// <summary>The access key of the last login with a named account; empty when the guest played last.</summary>
    public string LastLogin
    {
        get => JsonUtil.GetString(content, "last_login", "");
        set => Set("last_login", value);
    }

    /// <summary>Two threads at a new device's start must not make a guest each.</summary>
    public static DeviceAccount Open()
    {
        lock (turn)
            return new(Engine.Device.PersistentPath);
    }

    /// <summary>Whether an earlier guest's secret is lost and the player hasn't heard of it; answers so once.</summary>
    public bool TakeLoss()
    {
        if (!JsonUtil.GetBool(content, "is_lost", false))
            return false;
        content.Remove("is_lost");
        Save();
        return true;
    }

    private void Set(string name, string value)
    {
        if (JsonUtil.GetString(content, name, "") == value)
            return;
        content[name] = value;
        Save();
    }

    private void Save()
    {
        TwinFile.Write(files[0], content, mode: Mode);
        TwinFile.Restore(files[1], content, default, Mode);
    }
}
