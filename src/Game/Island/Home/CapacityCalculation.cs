using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>How much of each resource the player can keep. Other things than the four resources have no room at all.</summary>
public sealed class CapacityCalculation : Singleton<CapacityCalculation>
{
    private CapacityCalculation() { }

    public int GetMaxValueByType(int iRewardType) =>
        MinedResource.OfReward(iRewardType) is { } resource
            ? PortWorth.Now.GetStorage(resource)
            : 0;

    public int GetBuildingStorageNum(int type, string propertyName, int baseStorage) =>
        baseStorage
        + (int)
            DataPool
                .Instance.buildDataMgr.GetBuildItemLsit(type)
                .Sum(build =>
                    ConfigBuildLevelService
                        .Instance.GetBuildLvInfo(type, build.Lv)
                        ?.GetNumber(propertyName)
                    ?? 0
                );

    public int GetCurrentValueByType(int iRewardType)
    {
        var role = DataPool.Instance.roleDataMgr;
        return (int)(
            iRewardType switch
            {
                RewardType.GOLD => role.Gold,
                RewardType.STEEL => role.Steel,
                RewardType.OIL => role.Oil,
                RewardType.ALUMINUM => role.Aluminum,
                _ => 0,
            }
        );
    }

    /// <summary>How much of an income fits in; negative when the player has more than there is room for.</summary>
    public int GetResidualValueByType(int iRewardType, int addVaule) =>
        Math.Min(GetMaxValueByType(iRewardType) - GetCurrentValueByType(iRewardType), addVaule);

    public string GetMaxDesByType() => Localization.Instance.GetString(Language.STORAGE_FULL);

    public bool IsDontDestroy() => true;
}
