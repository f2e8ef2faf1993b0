using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A card of the shop for buildings; its back explains what the building is for.</summary>
public sealed class UIBuildCell : HorizontalTabelViewCell
{
    /// <summary>What only buildings show, and what only ornaments do.</summary>
    public SceneObject? fronPanelObj;
    public SceneObject? buffPanelObj;

    /// <summary>The card's back.</summary>
    public SceneObject? contraryPanelObj;

    public SceneObject? LockBg;
    public Image? BuildIcon;
    public Label? buildName;
    public Label? buildInfoDes;
    public Label? buildNum;
    public Label? BuildTime;
    public Label? GoldCost;
    public Label? MetalCost;
    public Label? UnlockDecp;
    public Label? BuffDesc;
    public Label? BuffBuildState;
    public Label? BuffBuildLockDesc;
    public Button? btnInfo;
    public Button? BuyBtn;
    public Button? BtnPlaceBuffBuild;
    public Button? BtnGoAheadBuffBuild;

    /// <summary>All that turn grey on a card that can't be had.</summary>
    private List<Image> AllImages = [];
    private Image? InfoBtnImage;
    private Color NameOrigilColor;
    private Color TimeOrigilColor;

    public int BuildTypeId { get; private set; }

    /// <summary>The card shows its back.</summary>
    public bool IsFlip { get; private set; }

    public bool IsLock { get; private set; }

    /// <summary>The player can't have another.</summary>
    public bool IsMaxBuildNumber { get; private set; }

    [Derived]
    public Action<int, bool>? OnCellEvent { get; set; }

    public void RefreshData(UIShopBuildCellData? data)
    {
        if (data == null)
            return;
        if (IsFlip)
            OnBtnFlipClick();
        BuildTypeId = data.BuildTypeID;
        buildName!.Text = data.BuildName;
        buildInfoDes!.Text = data.BuildDes;
        BuildIcon.SetSprite(AssetFamilyName.ATLAS_SHOPBUILD, data.BuildIcon);
        var isOrnament = data.buildType == UICreateBuildingWindow.Ornaments;
        buffPanelObj!.SetActive(isOrnament);
        if (isOrnament)
            ShowOrnament(data);
        else
            ShowBuilding(data);
    }

    public void OnBtnCellClick()
    {
        if (IsMaxBuildNumber)
            UITipUtil.ShowEx(Language.BUILD_LIMIT);
        else
            OnCellEvent?.Invoke(BuildTypeId, false);
    }

    /// <summary>Flies to the ornament where it stands.</summary>
    public void OnClickBtnGoAheadBuffBuild()
    {
        var buildings = Object.World.FindFirst<BuildLoader>()?.GetBuildList() ?? [];
        UIManager.Instance.PopWindow();
        if (buildings.FindLast(each => each.BuildId == BuildTypeId) is { } ornament)
            ornament
                .BuildSceneObject.World.FindFirst<CameraManagerEx>()
                ?.SetTarget(ornament.BuildSceneObject.Position, 0, Vector3.Zero, 0.8f);
    }

    public void OnBtnFlipClick()
    {
        IsFlip = !IsFlip;
        contraryPanelObj!.SetActive(IsFlip);
        BuildIcon!.Enabled = !IsFlip;
        InfoBtnImage.SetSprite(
            AssetFamilyName.UICOMMON,
            IsFlip ? "CommonBackBtn" : "CommonInforBtn"
        );
    }

    /// <summary>A tap on the back turns the card round again.</summary>
    public void OnEnfFlipClick() => OnBtnFlipClick();

    public void SetIsLock(bool isLock)
    {
        IsLock = isLock;
        LockBg!.SetActive(isLock);
    }

    /// <param name="material">Null for the usual look; with any other, the card can't be chosen.</param>
    public void SetCellColor(Material? material, Color nameColor, Color timeColor)
    {
        foreach (var image in AllImages)
            image.Material = material;
        BuyBtn!.IsInteractable = material == null;
        buildName!.Color = nameColor;
        BuildTime!.Color = timeColor;
    }

    /// <summary>Whether the command post's level allows no further ornament on the islands.</summary>
    public static bool IsMaxNumber()
    {
        var records = DataPool.Instance.buildDataMgr;
        var allowed =
            ConfigBuildService
                .Instance.GetBuildLevel(BUILD_TYPE.COMMAND_POST, records.GetCommandPostLv())
                ?.OrnamentBuildNum
            ?? 0;
        return records.ListBuildItem.Count(each => each.IsBuffList && each.Position != -1)
            >= allowed;
    }

    public void Appear(float gap) => CallLater(nameof(PlayAppear), gap);

    public void PlayAppear() => Object.Get<Animation>()?.Play("FlipAppear");

    protected override void OnCreated()
    {
        InfoBtnImage = btnInfo!.Object.Find("Icon")!.Get<Image>();
        AllImages = Object.GetAllInChildren<Image>(inactive: true);
        AllImages.Remove(InfoBtnImage!);
        (NameOrigilColor, TimeOrigilColor) = (buildName!.Color, BuildTime!.Color);
        btnInfo.onClickAddListener(OnBtnFlipClick);
        contraryPanelObj!.Get<Button>().onClickAddListener(OnEnfFlipClick);
        BuyBtn.onClickAddListener(OnBtnCellClick);
        BtnPlaceBuffBuild.onClickAddListener(OnBtnCellClick);
        BtnGoAheadBuffBuild.onClickAddListener(OnClickBtnGoAheadBuffBuild);
    }

    private void ShowBuilding(UIShopBuildCellData data)
    {
        var role = DataPool.Instance.roleDataMgr;
        buildNum!.Text = $"{data.AtBuildNum}/{data.CanBuildNum}";
        BuildTime!.Text = $"{data.UpgradeTime}s";
        GoldCost!.Text = ShortNumber.ShortWithColor(data.UpGold, role.Gold);
        MetalCost!.Text = ShortNumber.ShortWithColor(data.UpSteel, role.Steel);
        IsMaxBuildNumber = data.IsMaxNum;
        if (data.IsMaxNum)
            UnlockDecp!.Text = Localization.Instance.GetString(Language.BUILD_LIMIT);
        else if (data.IsLock)
            UnlockDecp!.Text = Localization.Instance.GetStringFormat(
                Language.BUILD_UNLOCK,
                data.NextOpenLevel
            );
        SetIsLock(!data.IsCanBuild);
        fronPanelObj!.SetActive(data.IsCanBuild);
        SetIsOpen(data.IsCanBuild);
    }

    private void ShowOrnament(UIShopBuildCellData data)
    {
        var isPlaced = data.Position != -1;
        IsMaxBuildNumber = IsMaxNumber();
        fronPanelObj!.SetActive(false);
        SetIsLock(false);
        BuffDesc!.Text = data.BuffDesc;
        BuffBuildLockDesc!.Text = data.GetSeasomNum;
        BuffBuildLockDesc.Object.SetActive(!data.IsOpen);
        BuffBuildState!.Text = data.IsOpen
            ? Localization.Instance.GetString(
                isPlaced ? Language.BUFFBUILD_ISUSED : Language.BUFFBUILD_NOTUSE
            )
            : "";
        BtnPlaceBuffBuild!.Object.SetActive(data.IsOpen && !isPlaced);
        BtnPlaceBuffBuild.IsIdle = IsMaxBuildNumber;
        BtnGoAheadBuffBuild!.Object.SetActive(data.IsOpen && isPlaced);
        SetIsOpen(data.IsOpen);
    }

    /// <summary>What the player can't have yet has no colours.</summary>
    private void SetIsOpen(bool isOpen)
    {
        if (isOpen)
            SetCellColor(null, NameOrigilColor, TimeOrigilColor);
        else
            SetCellColor(ImageExtension.GrayMaterial, Color.White, Color.White);
    }
}
