using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

public sealed class UIShipDispositionGunEquip : UIShipDispositionGridEquip
{
    public bool IsMainGun;

    internal override FittingKind Kind =>
        IsMainGun ? FittingKind.MainGuns : FittingKind.SecondaryGuns;
}

public sealed class UIShipDispositionTorpedoEquip : UIShipDispositionGridEquip
{
    internal override FittingKind Kind => FittingKind.Torpedoes;
}

public sealed class UIShipDispositionPlaneEquip : UIShipDispositionGridEquip
{
    internal override FittingKind Kind => FittingKind.Planes;
}

public sealed class UIShipDispositionEquipmentEquip : UIShipDispositionGridEquip
{
    internal override FittingKind Kind => FittingKind.Equipment;
}

/// <summary>The paint that a ship wears; for scripts.</summary>
public sealed class UIShipDispositionSkinEquip : UIShipDispositionGridEquip
{
    internal override FittingKind Kind => FittingKind.Paint;
}

/// <summary>A place for each group of sailors, which shows whom it lacks.</summary>
public sealed class UIShipDispositionSailorEquip : UIShipDispositionDetailEquip
{
    private UIShipDispositionTableViewCell? places;

    internal override FittingKind Kind => FittingKind.Sailors;

    public static Sprite? GetSailorGroupEmptySprite(int group) =>
        AssetLoader.Instance.LoadSprite(
            AssetFamilyName.UISHIPDISPOSITION,
            $"SailorGroupEmpty0{group}"
        );

    public override void InitInfo()
    {
        base.InitInfo();
        places = Load("SailorGrid")?.Get<UIShipDispositionTableViewCell>();
        places?.CellClickAction = index => Tell(Ship!.SailorList.ElementAtOrDefault(index));
    }

    public override void RefreshData()
    {
        base.RefreshData();
        if (places == null || Ship is not { } ship)
            return;
        foreach (var (i, cell) in places.CellList.Index())
        {
            cell.SetIndex(i);
            var id = ship.SailorList.ElementAtOrDefault(i);
            if (id != 0 && Kind.Describe(id) is { } sailor)
                cell.SetInfo(
                    UIQualityIconManage.Instance.GetShipDispositionQuality(sailor.Quality),
                    sailor.Icon,
                    sailor.Type,
                    sailor.Rank
                );
            else
                cell.SetSailorEmpty(
                    GetSailorGroupEmptySprite(i + 1),
                    UIQualityIconManage.Instance.GetShipDispositionQuality(0)
                );
        }
    }
}

public sealed class UIShipDispositionCaptainEquip : UIShipDispositionDetailEquip
{
    public UIShipDispositionCaptainInfo? CaptainInfo { get; private set; }

    internal override FittingKind Kind => FittingKind.Captain;

    public override void InitInfo()
    {
        base.InitInfo();
        Num.Object.SetActive(false);
        CaptainInfo = Load("CaptainInfo")?.Get<UIShipDispositionCaptainInfo>();
        CaptainInfo?.OnCaptainEvent = () => Tell(Ship?.Captain ?? 0);
    }

    public override void RefreshData()
    {
        base.RefreshData();
        CaptainInfo?.Show(DataPool.Instance.captainDataMgr.GetCaptainItemData(Ship?.Captain ?? 0));
    }
}

/// <summary>The ship's captain with his stars and skills.</summary>
public sealed class UIShipDispositionCaptainInfo : Component
{
    public Image? InfoBg;
    public Image? Icon;
    public Image? Rank;
    public Label? Name;
    public Button? CaptainBtn;
    public SceneObject? StarList;
    public SceneObject? Skills;

    /// <summary>All that shows of a captain, and what stands there without one.</summary>
    public SceneObject? InfoObj;
    public SceneObject? nobody;

    [Derived]
    public Action? OnCaptainEvent { get; set; }

    public void Show(CaptainItemData? captain)
    {
        InfoObj!.SetActive(captain != null);
        nobody!.SetActive(captain == null);
        Icon!.Object.SetActive(captain != null);
        CaptainBtn!.IsInteractable = captain != null;
        var looks = UIQualityIconManage.Instance;
        if (captain == null)
        {
            InfoBg.SetSprite(looks.GetShipDispositionQuality(0));
            return;
        }
        InfoBg.SetSprite(looks.GetFactoryQuality(captain.CaptainQuality));
        Icon.SetSprite(AssetFamilyName.ATLAS_CAPTAINBUST, captain.CaptainHeadName);
        Rank.SetSprite(
            AssetFamilyName.UICOMMAND,
            DataPool.Instance.captainDataMgr.GetCaptainQualityName(captain.CaptainQuality)
        );
        Name!.Text = $"{captain.CaptainName} {LevelText.Short(captain.CaptainLv)}";
        UICommandPostCaptainPanel.ShowStars(StarList!, captain.StarNum);
        UICommandPostCaptainPanel.ShowSkills(Skills!, captain);
    }

    protected override void OnStarted() =>
        CaptainBtn.onClickAddListener(() => OnCaptainEvent?.Invoke());
}
