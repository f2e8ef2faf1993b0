using Saltmere.Core.App;
using Saltmere.Core.Json;

namespace Saltmere.Game.Items;

/// <summary>Goods that the player gets.</summary>
public sealed class GoodsDataManager : Singleton<GoodsDataManager>
{
    private GoodsDataManager() { }

    /// <summary>For scripts, which may show rewards here; the windows show their own.</summary>
    public void ShowRewardUI(IEnumeratorJsonObj? rewards) { }
}
