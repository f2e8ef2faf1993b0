using FluentFTP;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>One file on its way to or from the FTP server, and its end on the main thread.</summary>
internal sealed class FtpTransfer(string progressText) : IProgress<FtpProgress>
{
    private int m_iPrevProgressPercentage;

    /// <summary>Starts the work; <paramref name="end"/> gets the failure, or null when all went well.</summary>
    public void Start(
        Uri address,
        FtpAccount account,
        Func<AsyncFtpClient, string, Task<FtpStatus>> work,
        Action<Exception?> end
    )
    {
        var client = account.Connect(address);
        var world = World.Current;
        _ = Task.Run(async () =>
        {
            Exception? failure = null;
            try
            {
                await client.Connect();
                if (
                    await work(client, Uri.UnescapeDataString(address.AbsolutePath))
                    != FtpStatus.Success
                )
                    failure = new IOException("The server took no file");
            }
            catch (Exception caught)
            {
                failure = caught;
            }
            world.Post(() =>
            {
                end(failure);
                client.Dispose();
            });
        });
    }

    public void Report(FtpProgress value)
    {
        var percentage = (int)value.Progress;
        if (percentage == m_iPrevProgressPercentage)
            return;
        m_iPrevProgressPercentage = percentage;
        DebugHelp.LogApp(progressText, percentage);
    }
}
