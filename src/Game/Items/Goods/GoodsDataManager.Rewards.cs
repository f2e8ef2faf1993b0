using Saltmere.Core.Json;

namespace Saltmere.Game.Items;

public sealed partial class GoodsDataManager
{
    /// <summary>For scripts, which may show rewards here; the windows show their own.</summary>
    public void ShowRewardUI(IEnumeratorJsonObj? rewards) { }
}
