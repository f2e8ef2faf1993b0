using Saltmere.Core.Data;
using TesselNet;

namespace Saltmere.Game.UI;

/// <summary>Tells the player why the server has refused something, where the code's row says so.</summary>
public static class CBShowRpcCodeTip
{
    public static void CB_ShowRpcCodeTip(RequestData data)
    {
        if (ConfigManager.GetInstance().Code().GetItem(data.Code) is { Alert: 1 } row)
            UITipUtil.Show(row.Dscp);
    }

    /// <summary>What the code's row says; null when it has none.</summary>
    public static string? Find(int code) => ConfigManager.GetInstance().Code().GetItem(code)?.Dscp;
}
