using Saltmere.Core.Json;

namespace Saltmere.Game.HomePort;

/// <summary>How many more of a building or island a new level allows.</summary>
public sealed class UnLockItemData
{
    public int Unlock_ID;
    public int Unlock_Num;
    public int BuildType;

    public void Init(JsonData jsonObject)
    {
        Unlock_Num = JsonUtil.GetInt32(jsonObject, "unlock_num", 0);
        Unlock_ID = JsonUtil.GetInt32(jsonObject, "unlock_id", 0);
    }

    public void InitIsland(JsonData jsonObject, int item_type)
    {
        Unlock_Num = JsonUtil.GetInt32(jsonObject, "num", 0);
        Unlock_ID = item_type;
    }
}
