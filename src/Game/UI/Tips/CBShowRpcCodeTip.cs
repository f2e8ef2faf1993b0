using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using TesselNet;

namespace Saltmere.Game.UI;

/// <summary>Tells the player why the server has refused something, where the code's row says so.</summary>
public static class CBShowRpcCodeTip
{
    public static void CB_ShowRpcCodeTip(RequestData data)
    {
        if (ConfigManager.GetInstance().Code().GetItem(data.Code) is not { Alert: 1 } row)
            return;
        object?[] values =
        [
            .. JsonUtil.GetValues(data.JsonObject, "values").Select(value => value.ToInt32()),
        ];
        UITipUtil.Show(values.Length == 0 ? row.Dscp : Spelling.Fill(row.Dscp, values));
    }

    /// <summary>What the code's row says; null when it has none.</summary>
    public static string? Find(int code) => ConfigManager.GetInstance().Code().GetItem(code)?.Dscp;
}
