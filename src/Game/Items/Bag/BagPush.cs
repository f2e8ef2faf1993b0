using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Items;

/// <summary>The server changed the bag.</summary>
public static class BagPush
{
    public static void OnBag(JsonData? jsonObject)
    {
        DebugHelp.LogApp("bag push: {0}", Secrets.Mask(jsonObject));
        DataPool.Instance.bagDataMgr.Init(jsonObject);
    }
}
