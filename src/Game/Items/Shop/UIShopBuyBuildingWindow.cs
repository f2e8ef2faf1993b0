using Saltmere.Core.Data.Services;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.HomePort;

namespace Saltmere.Game.Items;

/// <summary>Buildings to choose from. It sells nothing: whoever opened it decides what a choice does. Only scripts open it.</summary>
public sealed class UIShopBuyBuildingWindow : UIShopBuyWindowBase
{
    /// <summary>Whose buildings: 0 the player's, 1 the guild's, 2 those that the guild may build on a stronghold.</summary>
    [Derived]
    public int NowBuildType { get; set; }

    /// <summary>Comes with the type of the chosen building.</summary>
    [Derived]
    public Action<int>? OnConfirmBuildEvent { get; set; }

    /// <summary>The types that the stronghold allows.</summary>
    [Derived]
    public List<int>? ListAllowBuildIdUnionWorldStrong { get; set; }

    public override void InitData()
    {
        var goods = NowBuildType switch
        {
            0 => UICreateBuildingWindow.OfBuildings(),
            1 => OfGuild(ConfigGuildService.Instance.GetGuildBuildTypeList()),
            _ => OfGuild(ListAllowBuildIdUnionWorldStrong ?? []),
        };
        foreach (var each in goods)
        {
            var card = GetBuyCell<UIBuildCell>();
            card.RefreshData(each);
            card.BuildTime!.Text = Timestamp.ToTimeString(each.UpgradeTime, 0);
            card.buildNum!.Text = $"{each.AtBuildNum:00} / {each.CanBuildNum:00}";
            card.buildNum.Object.SetActive(NowBuildType <= 1);
            card.OnCellEvent = (type, _) => OnBuyConfirmClick(type);
        }
    }

    public void OnBuyConfirmClick(int buyId) => OnConfirmBuildEvent?.Invoke(buyId);

    private static IEnumerable<UIShopBuildCellData> OfGuild(IEnumerable<int> types)
    {
        var rows = ConfigGuildService.Instance;
        foreach (var type in types)
            if (
                rows.GetGuildBuildInfo(type) is { } row
                && rows.GetGuildBuildLevelInfo(type, 1) is { } first
            )
                yield return new()
                {
                    buildType = UICreateBuildingWindow.Buildings,
                    BuildTypeID = type,
                    BuildName = row.BuildName,
                    BuildDes = row.BuildDesc,
                    BuildIcon = row.Icon,
                    CanBuildNum = 1,
                    MaxBuildNum = 1,
                    UpgradeTime = first.UpTime,
                };
    }
}
