using System.Collections;
using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>Short texts that float up over the screen and go by themselves, one after another.</summary>
public static class UITipUtil
{
    /// <summary>Seconds of game time from one tip to the next.</summary>
    private const float Pace = 1.5f;

    private static readonly Queue<string> listTipContent = [];
    private static bool isDisplayNextTip = true;

    public static void Show(string tipContent, bool isBgShow = true)
    {
        listTipContent.Enqueue(tipContent);
        if (isDisplayNextTip)
            Start(ShowAll());
    }

    /// <summary>Shows the text of an id.</summary>
    public static void ShowEx(int idMsg, bool isBgShow = true) =>
        Show(Localization.Instance.GetString(idMsg), isBgShow);

    /// <summary>Shows a text at once, whatever else is shown, and runs the action when it has gone.</summary>
    public static void ShowWithTime(string tipContent, Action? action = null)
    {
        Start(Steps());

        IEnumerator Steps()
        {
            Display(tipContent);
            yield return Wait.Seconds(Pace);
            action?.Invoke();
        }
    }

    /// <summary>Shows what the player has got: an icon and a count.</summary>
    public static void ShowSourceTipUI(GoodsItemBase goods)
    {
        var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIMAIN, "GainLine");
        if (made?.Get<GainRes>() is not { } gain)
            return;
        Place(made, Vector3.Zero);
        gain.InitData(goods.GoodsIconSprite, goods.GoodsRewardNum);
        gain.PlayAnimotionWithDelay(0);
    }

    /// <summary>Drops the texts that still wait.</summary>
    internal static void Forget() => listTipContent.Clear();

    /// <summary>Begins anew in a new world.</summary>
    internal static void Reset()
    {
        Forget();
        isDisplayNextTip = true;
    }

    private static void Start(IEnumerator routine) =>
        OrbekCore.Instance.GetAppInstance().AppStartRoutine(routine);

    private static IEnumerator ShowAll()
    {
        isDisplayNextTip = false;
        while (listTipContent.TryDequeue(out var text))
        {
            try
            {
                Display(text);
            }
            catch (Exception failure)
            {
                DebugHelp.LogException(failure, "tip:{0}", text);
            }
            yield return Wait.Seconds(Pace);
        }
        isDisplayNextTip = true;
    }

    private static void Display(string text)
    {
        var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UICOMMON, "UITip");
        if (made?.Get<UITipWindow>() is not { } tip)
            return;
        tip.IsBgShow = true;
        tip.TipText = text;
        Place(made, new Vector3(0, 0, -5));
    }

    private static void Place(SceneObject tip, Vector3 position)
    {
        tip.SetParent(UIManager.Instance.GetCurrentCanvas()?.Object, keepWorld: false);
        tip.LocalPosition = position;
    }
}

/// <summary>Where a tip points, for scripts.</summary>
public static class UITipDirection
{
    public const string left = "left";
    public const string right = "right";
    public const string bottom = "bottom";
    public const string top = "top";
}
