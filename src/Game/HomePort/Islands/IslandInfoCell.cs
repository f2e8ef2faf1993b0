using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A place for an island: the player's own one, one that he may add, or one that a higher level opens.</summary>
public sealed class IslandInfoCell : Component
{
    public static class IslandUnlockState
    {
        public const int Locked = 0;

        /// <summary>There is an island.</summary>
        public const int Unlocked = 1;

        public const int CanUnlock = 2;
    }

    public SceneObject? CanUnlockPanel;
    public SceneObject? OwnerIslandpanel;
    public SceneObject? LockedPanel;
    public Button? m_UnlockButton;
    public Image? IslandImage;
    public Button? m_OnwerIslandButton;
    public Image? m_SelectBg;
    public Label? IslandName;
    public Label? CellInfo;
    public Label? UnlockLevel;

    [Derived]
    public Action<int>? onBtnSelecttislandUnlocked { get; set; }

    [Derived]
    public Action<int>? onButtonSelectOwnerIsland { get; set; }

    [Derived]
    public int IslandID { get; set; }

    [Derived]
    public int IslandType { get; set; }

    /// <summary>One of <see cref="IslandUnlockState"/>.</summary>
    [Derived]
    public int UnlockState { get; set; }

    [Derived]
    public bool SelectBgEnabled
    {
        get => m_SelectBg!.Object.IsActive;
        set => m_SelectBg!.Object.SetActive(value);
    }

    /// <summary>Shows the player's island.</summary>
    [Derived]
    public IslandItemData? itemData
    {
        set
        {
            if (value == null)
                return;
            IslandName!.Text = value.IslandName;
            CellInfo!.Text =
                $"{value.CellInfo} " + Localization.Instance.GetString(Language.IslandGrid);
            IslandImage.SetSprite(AssetFamilyName.UIEDITISLAND, value.IslandImageName);
        }
    }

    /// <summary>Shows what fits the state.</summary>
    public void TogPanel()
    {
        if (UnlockState is < IslandUnlockState.Locked or > IslandUnlockState.CanUnlock)
            return;
        OwnerIslandpanel!.SetActive(UnlockState == IslandUnlockState.Unlocked);
        CanUnlockPanel!.SetActive(UnlockState == IslandUnlockState.CanUnlock);
        LockedPanel!.SetActive(UnlockState == IslandUnlockState.Locked);
        if (
            UnlockState == IslandUnlockState.Locked
            && ConfigIslandService.Instance.GetIslandInfo(IslandType) is { } row
        )
            UnlockLevel!.Text = Localization.Instance.GetStringFormat(
                Language.UnlockIslandLevel,
                row.UnlockLevel
            );
    }

    public void OnButtonOwnerIsland() => onButtonSelectOwnerIsland?.Invoke(IslandID);

    public void OnButtonIslandUnlocked() => onBtnSelecttislandUnlocked?.Invoke(IslandType);

    protected override void OnCreated() => SelectBgEnabled = false;

    protected override void OnStarted()
    {
        m_UnlockButton.onClickAddListener(OnButtonIslandUnlocked);
        m_OnwerIslandButton.onClickAddListener(OnButtonOwnerIsland);
    }
}
