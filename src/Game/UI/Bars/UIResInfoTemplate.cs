/*
 * Wraps a counter's label, picture and button in write-only properties, so that a bar can fill it
 * without reaching for the parts. A tap on the button runs whatever OnAddButtonEvent holds at that
 * moment.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>A counter of the older top bars: a picture, a value, and a button for more.</summary>
public sealed class UIResInfoTemplate : Component
{
    public Label? resInfoValue;
    public Image? resInfoIcon;
    public Button? btnAdd;

    /// <summary>
    /// Read at each tap, so it may be set or replaced after the button was bound; null makes the
    /// tap do nothing.
    /// </summary>
    [Derived]
    public Action? OnAddButtonEvent { get; set; }

    [Derived]
    public string ResInfoValue
    {
        set => resInfoValue!.Text = value;
    }

    [Derived]
    public bool IsBtnShow
    {
        set => btnAdd!.Object.SetActive(value);
    }

    [Derived]
    public Sprite? ResInfoIcon
    {
        set => resInfoIcon!.SetSprite(value);
    }

    /// <summary>
    /// Expects a number from RewardType, not from RES_TYPE, and sets the picture but not the value.
    /// </summary>
    public void SetResInfoIcon(int iRewardType) =>
        ResInfoIcon = AssetLoader.Instance.LoadSprite(
            AssetFamilyName.ATLAS_BUYRES,
            iRewardType switch
            {
                RewardType.GOLD => "GoldIcon",
                RewardType.STEEL => "MetalIcon",
                RewardType.OIL => "OilIcon",
                RewardType.ALUMINUM => "Bauxite",
                RewardType.DIAMOND => "DiamondIcon",
                RewardType.MEDAL => "Badge",
                _ => "",
            }
        );

    public void OnAddButtonClick() => OnAddButtonEvent?.Invoke();

    protected override void OnStarted()
    {
        // The button is bound when all three parts pass; the checks stop at the first that fails.
        if (
            DebugHelp.IsNotNull(resInfoValue, true, false)
            && DebugHelp.IsNotNull(resInfoIcon, true, false)
            && DebugHelp.IsNotNull(btnAdd, true, false)
        )
            btnAdd.onClickAddListener(OnAddButtonClick);
    }
}
