using Saltmere.Core.App;
using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Campaigns;

/// <summary>
/// What the player has seen of his campaigns: the map asks it for a newly opened sea area, to show it once.
/// </summary>
public sealed class CarbonManager : Singleton<CarbonManager>
{
    private const int Areas = 10;

    private readonly List<int> m_OpenedCarbonList = [];
    private readonly List<int> m_OpenedFogList = [];
    private bool isKnown;

    private CarbonManager() { }

    /// <summary>The last stage that the latest <see cref="Update"/> found newly cleared; 0 for none.</summary>
    public int NewCarbonID { get; private set; }

    /// <summary>Newly cleared stages; whoever has dealt with them clears the list.</summary>
    public List<int> NewCarbonStarRatingIDList { get; } = [];

    /// <summary>The sea area that the latest <see cref="Update"/> found newly opened; 0 for none.</summary>
    public int NewOpenedFogID { get; private set; }

    /// <summary>The open sea areas from 1 to 10, but for the one that is to be shown as new.</summary>
    public int[] GetOpenedFogIDList
    {
        get
        {
            Know();
            return
            [
                .. Enumerable
                    .Range(1, Areas)
                    .Where(area => area != NewOpenedFogID && m_OpenedFogList.Contains(area)),
            ];
        }
    }

    /// <summary>Takes newly cleared stages into account.</summary>
    public void Update()
    {
        Know();
        NewCarbonID = NewOpenedFogID = 0;
        foreach (var stage in DataPool.Instance.carbonDataMgr.ListCarbonId)
        {
            if (m_OpenedCarbonList.Contains(stage))
                continue;
            NewCarbonID = stage;
            NewCarbonStarRatingIDList.Add(stage);
            if (Take(stage) is not 0 and var area)
                NewOpenedFogID = area;
        }
    }

    /// <summary>What was cleared before the first use is nothing new.</summary>
    private void Know()
    {
        if (isKnown)
            return;
        isKnown = true;
        m_OpenedFogList.Add(0);
        foreach (var stage in DataPool.Instance.carbonDataMgr.ListCarbonId)
            Take(stage);
    }

    /// <summary>The area that a stage opens, if no other one has opened it.</summary>
    private int Take(int stage)
    {
        m_OpenedCarbonList.Add(stage);
        var area =
            ConfigCarbonService
                .Instance.GetCarbonItemByID(stage)
                ?.OpenFogList.Elements()
                .FirstOrDefault()
                ?.ToInt32()
            ?? 0;
        if (m_OpenedFogList.Contains(area))
            return 0;
        m_OpenedFogList.Add(area);
        return area;
    }
}
