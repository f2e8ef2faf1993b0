using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A small popup: a title with some words, a line of text, or a list of rewards.</summary>
public sealed class UIMainResIntroduction : Component, IOverlay
{
    private const float RewardHeight = 53;

    public Label? title;
    public Label? des;

    /// <summary>Title and words.</summary>
    public SceneObject? tipUITransform;

    /// <summary>The list of rewards.</summary>
    public SceneObject? displayRewardUITransform;

    public SceneObject? onlyTextTipTrnasform;

    /// <summary>A row of the list.</summary>
    public SceneObject? blueprintTransform;

    public Button? Backbutton;

    /// <summary>Opens a popup with a title and some words under something.</summary>
    public static SceneObject? Open(SceneObject under, string title, string words)
    {
        var popup = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIMAIN,
            nameof(UIMainResIntroduction)
        );
        popup?.SetParent(under, keepWorld: false);
        popup?.LocalPosition = new Vector3(0, -30, 0);
        // Its own canvas came in the scale of the screen.
        popup?.LocalScale = Vector3.One;
        popup?.Get<UIMainResIntroduction>()!.ResIntroduction(title, words);
        return popup;
    }

    /// <summary>A title with words, around which the popup grows.</summary>
    public void ResIntroduction(string pTitle, string pDes)
    {
        ShowShipIntroduction(pTitle, pDes);
        var width = des!.Rect.Width;
        var height = length(pDes.Length, (int)des.FontSize) / width * des.FontSize;
        DebugHelp.LogApp("h:{0} w:{1} length:{2}", height, width, pDes.Length);
        des.Rect.Size = new Vector2(width, height);
        Object.Rect!.Size = new Vector2(width, height + 35);
    }

    public float length(int charNumber, int fontSize) => charNumber * fontSize;

    /// <summary>The same in the size of the template.</summary>
    public void ShowShipIntroduction(string pTitle, string pDes)
    {
        displayRewardUITransform?.SetActive(false);
        onlyTextTipTrnasform?.SetActive(false);
        title!.Text = pTitle;
        title.Object.SetActive(pTitle != "");
        des!.Text = pDes;
    }

    public void DisPlayTipInfo(string info)
    {
        tipUITransform?.SetActive(false);
        displayRewardUITransform?.SetActive(false);
        Object.Find("BG")?.SetActive(true);
        Object.Find("TextTipTransform")?.SetActive(true);
        var text = Object.Find("TextTipTransform/TipDes")!.Get<Label>()!;
        text.Text = info;
        Object.Rect!.Size = new Vector2(text.PreferredWidth + 30, 50);
    }

    /// <summary>Lists rewards above something.</summary>
    public void DisplayGetGoodsTip(
        SceneObject tipUIParentTransform,
        IReadOnlyList<GoodsItemBase> allRewardList
    )
    {
        tipUITransform?.SetActive(false);
        onlyTextTipTrnasform?.SetActive(false);
        Object.SetParent(tipUIParentTransform, keepWorld: false);
        Object.LocalPosition = new Vector3(0, tipUIParentTransform.Rect!.Height * 0.5f + 20, 0);
        Object.LocalScale = Vector3.One;
        Object.Find("BG")!.Rect!.Height = Math.Max(100, 55 * allRewardList.Count);
        displayRewardUITransform!.SetActive(true);
        displayRewardUITransform.Rect!.Height = RewardHeight * allRewardList.Count;
        foreach (var reward in allRewardList)
            InitRewardCell(reward, displayRewardUITransform);
    }

    public void InitRewardCell(GoodsItemBase reward, SceneObject parent)
    {
        var row = blueprintTransform!.Clone(parent);
        row.SetActive(true);
        row.LocalScale = Vector3.One;
        row.GetInChildren<Label>(inactive: true)!.Text =
            $"{reward.GoodsName} X{reward.GoodsRewardNum}";
    }

    public void OnclickBackButton() => Object.DestroyNow();

    void IOverlay.OnBack() => OnclickBackButton();

    protected override void OnStarted()
    {
        if (Backbutton != null)
            Backbutton.onClickAddListener(OnclickBackButton);
    }
}
