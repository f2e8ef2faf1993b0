using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Items;

/// <summary>The server changed the cards of the shop.</summary>
public static class RoleShopPust
{
    public static void OnRoleShop(JsonData? jsonObject)
    {
        DebugHelp.LogApp("role shop pust :{0}", Secrets.Mask(jsonObject));
        DataPool.Instance.roleShopDataMgr.Init(jsonObject);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnRoleShop);
    }
}
