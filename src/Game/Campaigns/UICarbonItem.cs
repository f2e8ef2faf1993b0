/*
 * Shows one stage on an island's chart and reports taps on it. UICarbonWindow calls SetInfo after
 * loading the item; that stores what the tap will pass on and draws the stage through SetImage. A
 * closed stage is grey but still reports its taps, leaving the answer to the receiver.
 */
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>A stage on the chart of its island.</summary>
public sealed class UICarbonItem : Component
{
    public Image? Num;
    public Image? BgSprite;

    /// <summary>Marks a stage that can be fought for the first time.</summary>
    public Image? ImgNewCarbon;

    private Action<int, bool, bool>? ClickAction;

    public int CarbonID { get; private set; }

    public bool IsOpen { get; private set; }

    public bool IsComplete { get; private set; }

    /// <param name="clickAction">Gets the stage, whether it is open, and whether it is cleared.</param>
    public void SetInfo(
        int id,
        int index,
        Action<int, bool, bool> clickAction,
        bool isOpen,
        bool isComplete,
        int iCarbonDiffcultMode
    )
    {
        (CarbonID, ClickAction, IsOpen, IsComplete) = (id, clickAction, isOpen, isComplete);
        SetImage(index, isOpen, isComplete, iCarbonDiffcultMode);
    }

    /// <summary>
    /// Changes only the look; the values a tap reports come from SetInfo.
    /// </summary>
    public void SetImage(int index, bool isOpen, bool isComplete, int iCarbonDiffcultMode)
    {
        Num.SetSprite(AssetFamilyName.UIRESISLAND, $"Carbon{index}");
        // The name is put together from form and state, so a cleared hard stage uses
        // "CarbonHardCompleteIcon".
        var form = iCarbonDiffcultMode == CarbonDiffcultMode.Hard ? "CarbonHard" : "Carbon";
        BgSprite.SetSprite(
            AssetFamilyName.UIRESISLAND,
            form + (isComplete ? "CompleteIcon" : "Icon")
        );
        ImgNewCarbon!.Object.SetActive(isOpen && !isComplete);
        if (isOpen)
        {
            // Clears any grey left from an earlier call.
            Num!.Material = BgSprite!.Material = null;
            return;
        }
        Num.SetGrayMaterial();
        BgSprite.SetGrayMaterial();
    }

    /// <summary>
    /// The fields are read at the tap, so SetInfo may run before or after this.
    /// </summary>
    protected override void OnStarted() =>
        Object
            .Get<Button>()
            .onClickAddListener(() => ClickAction?.Invoke(CarbonID, IsOpen, IsComplete));
}
