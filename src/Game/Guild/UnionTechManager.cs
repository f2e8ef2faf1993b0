using Saltmere.Core.Json;

namespace Saltmere.Game.Guild;

/// <summary>The guild's technologies.</summary>
public sealed class UnionTechManager() : DataManager()
{
    public void InitServerData(JsonData? jo) => Init(jo);
}
