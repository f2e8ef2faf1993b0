using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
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

    private bool IsFlip;

    public int BuildTypeId { get; private set; }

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
        var isOrnament = data.buildType == BuildShopGoods.Ornaments;
        fronPanelObj!.SetActive(!isOrnament);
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
        btnInfo!
            .Object.Find("Icon")!
            .Get<Image>()
            .SetSprite(AssetFamilyName.UICOMMON, IsFlip ? "CommonBackBtn" : "CommonInforBtn");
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

    protected override void OnStarted()
    {
        btnInfo.onClickAddListener(OnBtnFlipClick);
        BuyBtn.onClickAddListener(OnBtnCellClick);
        BtnPlaceBuffBuild.onClickAddListener(OnBtnCellClick);
        BtnGoAheadBuffBuild.onClickAddListener(OnClickBtnGoAheadBuffBuild);
    }

    private void ShowBuilding(UIShopBuildCellData data)
    {
        var role = DataPool.Instance.roleDataMgr;
        buildNum!.Text = $"{data.AtBuildNum}/{data.CanBuildNum}";
        BuildTime!.Text = Timestamp.BuildingTimeToString(data.UpgradeTime);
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
        SetOpen(data.IsCanBuild);
    }

    private void ShowOrnament(UIShopBuildCellData data)
    {
        var isPlaced = data.Position != -1;
        IsMaxBuildNumber = IsMaxNumber();
        BuffDesc!.Text = data.BuffDesc;
        BuffBuildLockDesc!.Text = data.GetSeasomNum;
        BuffBuildLockDesc.Object.SetActive(!data.IsOpen);
        BuffBuildState!.Text = data.IsOpen
            ? Localization.Instance.GetString(
                isPlaced ? Language.BUFFBUILD_ISUSED : Language.BUFFBUILD_NOTUSE
            )
            : "";
        BtnPlaceBuffBuild!.Object.SetActive(data.IsOpen && !isPlaced);
        BtnGoAheadBuffBuild!.Object.SetActive(data.IsOpen && isPlaced);
        SetOpen(data.IsOpen);
        LockBg!.SetActive(false);
        BuyBtn!.IsInteractable = false;
    }

    /// <summary>What the player can't have yet has no colours.</summary>
    private void SetOpen(bool isOpen)
    {
        LockBg!.SetActive(!isOpen);
        fronPanelObj!.SetActive(isOpen && !buffPanelObj!.IsActive);
        BuyBtn!.IsInteractable = isOpen;
        if (isOpen)
            BuildIcon!.Material = null;
        else
            BuildIcon.SetGrayMaterial();
    }
}
