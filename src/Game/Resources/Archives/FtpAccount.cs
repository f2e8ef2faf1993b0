using FluentFTP;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>
/// Where files go by FTP and under which account. The game settings reach every player, so the account belongs
/// into "private.ini" beside the player's own files, which is neither shipped nor logged.
/// </summary>
internal sealed record FtpAccount(string Host, string UserName, string Password, bool UsesTls)
{
    private static string PrivateFile => Path.Combine(Device.PersistentPath, "private.ini");

    public static FtpAccount Load()
    {
        var settings = GameSetting_Logic.Instance;
        var own = new ProfileIni();
        own.LoadProfileIniFromFileRaw(PrivateFile);
        return new FtpAccount(
            own.GetProfileString("FTPHost", settings.strFTPHost),
            own.GetProfileString("FTPUserName", settings.strFTPUserName),
            own.GetProfileString("FTPPassword", settings.strFTPPassword),
            own.GetProfileBool("FTPUseTls", settings.bFTPUseTls)
        );
    }

    /// <summary>A client for one address below the host; the address must be a whole one.</summary>
    public AsyncFtpClient Connect(Uri address) =>
        new(
            address.Host,
            UserName,
            Password,
            address.IsDefaultPort ? 0 : address.Port,
            new FtpConfig
            {
                EncryptionMode = UsesTls ? FtpEncryptionMode.Explicit : FtpEncryptionMode.None,
            }
        );

    public override string ToString() => Host;
}
