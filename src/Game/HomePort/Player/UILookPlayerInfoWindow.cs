using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>
/// The profile of another player, with his best ship of each kind. Whoever opens it hands over what a list of ranks
/// tells of him.
/// </summary>
public sealed class UILookPlayerInfoWindow : Component
{
    public Label? playerName;
    public Label? playerLv;
    public Label? sumFighting;
    public Label? sumTrophy;
    public Label? sumShipNum;
    public Label? UnionName;
    public Label? ArenaSection;
    public Label? ArenaRankings;
    public Image? PlayerIcon;
    public UILookPlayerShipFightingCell[] listShipFightingCell = [];

    /// <summary>Whose profile it is.</summary>
    [Derived]
    public long Uid { get; set; }

    /// <param name="listFightPower">By kind of ship, as all lists here; -1 where he has none.</param>
    /// <param name="listShipType">Ids of the ships' rows.</param>
    public void Init(
        string name,
        int head,
        int fightPower,
        int prize,
        int shipNum,
        int level,
        IReadOnlyList<int> listFightPower,
        IReadOnlyList<int> listShipId,
        IReadOnlyList<int> listShipType,
        string unionName,
        string arenaSection,
        string arenaRankings,
        IReadOnlyList<string> listShipName
    )
    {
        playerName!.Text = name;
        playerLv!.Text = LevelText.Loud(level);
        sumFighting!.Text = fightPower.ToCurrencyFormat();
        sumTrophy!.SetValue(prize);
        sumShipNum!.SetValue(shipNum);
        UnionName!.Text = unionName;
        ArenaRankings!.Text = arenaRankings;
        ArenaSection!.Text = int.TryParse(
            arenaSection,
            CultureInfo.InvariantCulture,
            out var section
        )
            ? ConfigRankDataService.Instance.GetConfigRankData(section)?.Name ?? ""
            : "";
        if (ConfigManager.GetInstance().PlayerHeadIcon().GetItem(head) is { } picture)
            PlayerIcon.SetSprite(AssetFamilyName.ATLAS_PLAYERHEAD, picture.Icon);
        for (var kind = 1; kind <= Const.SHIP_TYPE_NUM; kind++)
        {
            if (GetShipFightingCell(kind) is not { } cell)
                continue;
            var power = listFightPower.ElementAtOrDefault(kind - 1);
            cell.Object.SetActive(power != -1);
            if (power == -1)
                continue;
            var type = listShipType.ElementAtOrDefault(kind - 1);
            cell.ShipFighting = Math.Max(power, 0);
            cell.ShipId = Math.Max(listShipId.ElementAtOrDefault(kind - 1), 0);
            cell.ShipInfoInit(
                kind,
                ConfigShipService.Instance.GetQuality(type),
                ConfigShipService.Instance.GetLevel(type),
                listShipName.ElementAtOrDefault(kind - 1) is { Length: > 0 } given
                    ? given
                    : ConfigShipService.Instance.GetShipName(type)
            );
        }
    }

    public UILookPlayerShipFightingCell? GetShipFightingCell(int shipType) =>
        Array.Find(listShipFightingCell, cell => cell.NowShipType == shipType);

    /// <summary>Shows one of his ships in the dock; the list of ranks opens again on the way back.</summary>
    public void OnLookShipInfoClick(int shipId) =>
        ForeignShip.Visit(
            Uid,
            shipId,
            WayBack.Here(
                AssetFamilyName.UIRANK,
                "UIRankList",
                "UIRankListWindow",
                Object.World.FindFirst<UIRankListWindow>()?.GetUIRankType()
            )
        );

    protected override void OnStarted()
    {
        foreach (var cell in listShipFightingCell)
            cell.OnLookShipEvent = OnLookShipInfoClick;
    }
}

/// <summary>His best ship of one kind.</summary>
public sealed class UILookPlayerShipFightingCell : Component
{
    private static readonly Color[] Qualities =
    [
        new(37 / 255f, 181 / 255f, 108 / 255f),
        new(18 / 255f, 173 / 255f, 1),
        new(207 / 255f, 73 / 255f, 239 / 255f),
        new(223 / 255f, 137 / 255f, 54 / 255f),
    ];

    public Label? shipFighting;
    public Button? btnLook;
    public int iShipType;
    public ShipTypeControl? control;
    public Label? ShipName;

    [Derived]
    public int ShipId { get; set; }

    [Derived]
    public Action<int>? OnLookShipEvent { get; set; }

    public int NowShipType => iShipType;

    [Derived]
    public int ShipFighting
    {
        set => shipFighting!.Text = value.ToCurrencyFormat();
    }

    /// <summary>Writes the name in the colour of the quality; the lowest keeps the usual one.</summary>
    public void ShipInfoInit(int shipType, int quality, int level, string name)
    {
        // A ship that this version of the game doesn't know has no level.
        if (level == 0)
            control!.InitEmpty();
        else
            control!.Init(shipType, quality, level);
        ShipName!.Text = name;
        if (quality >= 1 && quality <= Qualities.Length)
            ShipName.Color = Qualities[quality - 1];
    }

    protected override void OnStarted() =>
        btnLook.onClickAddListener(() => OnLookShipEvent?.Invoke(ShipId));
}
