/*
 * Builds the entry request of the game service as one JSON body and hands it to Request of the
 * base class under the CONNECTOR_ENTRY route. The ids arrive as text and go through ToInt, and the
 * memory and graphics figures go through Number, so that the body holds them as integers. The rest
 * comes from the version, build, language and device singletons and from two setting files.
 */
using System.Globalization;
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Net;

/// <summary>Enters the game service, and tells it about this client and device.</summary>
public sealed class ConnectorEntryRequest : BaseRequest
{
    /// <summary>
    /// The body is put together before Request is called, so an id that ToInt can't parse throws
    /// here and no request starts.
    /// </summary>
    public void Entry(string signedKey, string game_id, string orbek_id) =>
        Request(
            ProtocolRouteBase.CONNECTOR_ENTRY,
            new JsonData
            {
                ["game_id"] = ToInt(game_id),
                ["orbek_id"] = ToInt(orbek_id),
                ["systemMemorySize"] = Number("systemMemorySize"),
                ["graphicsMemorySize"] = Number("graphicsMemorySize"),
                ["deviceUniqueIdentifier"] = Device.UniqueId,
                ["operatingSystem"] = $"{Device.Describe("operatingSystem")}",
                ["processorCount"] = Environment.ProcessorCount,
                ["graphicsDeviceType"] = Number("graphicsDeviceType"),
                ["signed_key"] = signedKey,
                ["CLIENT_VERSION_ID"] = ClientConst.CLIENT_VERSION_ID,
                ["client_version_type"] = DebugFlag.Instance.client_version_type,
                ["client_version"] = DebugFlag.Instance.client_version,
                ["client_version_full"] = LoginGame.Instance.GetClientVersion(),
                ["client_build_datetime"] = AppConst.Instance.client_build_datetime,
                ["client_patch_version"] = CoreIO.encrypdata_readTextFileAll(
                    "setting/client_patch_version.txt"
                ),
                ["game_version_verify"] = CoreIO.encrypdata_readTextFileAll(
                    "setting/game_version_verify.txt"
                ),
                ["target_device_type"] = GameClientBase.Instance.GetTargetDeviceType(),
                ["language"] = (int)Localization.Instance.GetLanguageType(),
                ["application_version"] = CUtil.GetAppVersion(),
                ["device_type"] = Desktop,
            }
        );

    /// <summary>
    /// Sent as device_type with each entry, whatever GetTargetDeviceType reports beside it.
    /// </summary>
    private const int Desktop = 3;

    /// <summary>
    /// An empty id means 0. "-12" gives -12, while " 12", "1,200" or a value beyond the int range
    /// throws.
    /// </summary>
    private static int ToInt(string id) =>
        id == "" ? 0 : int.Parse(id, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);

    /// <summary>
    /// Takes the value only when it is an int; null, text or another numeric type is sent as 0.
    /// </summary>
    private static int Number(string property) =>
        Device.Describe(property) is int number ? number : 0;
}
