using Saltmere.Core.Json;

namespace Saltmere.Game.Social;

/// <summary>The server changed the letters.</summary>
public static class MailPush
{
    public static void OnMail(JsonData? jsonObject) =>
        DataPool.Instance.mailDataMgr.Init(jsonObject);
}
