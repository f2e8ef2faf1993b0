using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>Whether a number rose or fell.</summary>
public static class VolatilityTipType
{
    public const int UNKNOWN = 0;
    public const int ADD = 1;
    public const int DEDUCT = 2;
}

/// <summary>Shows how numbers on the screen have changed: a coloured amount rises from each and fades.</summary>
public static class UIVolatilityTipUtil
{
    /// <summary>The changes, filled before <see cref="Show"/>.</summary>
    public static List<VolatilityData> ListVolatility { get; } = [];

    /// <summary>Runs once, when the first amount has faded or there is none to show.</summary>
    public static Action? OnEndCallBackEvent { get; set; }

    public static void Show(Vector2 vectOffs, int type, float speed)
    {
        var changes = ListVolatility.Where(change => change.Voloatility > 0).ToList();
        ListVolatility.Clear();
        foreach (var change in changes)
            Show(change, vectOffs, type, speed);
        if (changes.Count == 0)
            End();
    }

    /// <summary>Drops what was to be shown to the player who is leaving.</summary>
    internal static void Forget()
    {
        ListVolatility.Clear();
        OnEndCallBackEvent = null;
    }

    private static void Show(VolatilityData change, Vector2 vectOffs, int type, float speed)
    {
        var made = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UICOMMON,
            "UIVolatilityTip"
        );
        if (made?.Get<UIVolatilityTipWindow>() is not { } tip)
            return;
        tip.VectOffs = vectOffs;
        tip.Speed = speed;
        tip.TargetTextObj = change.TargetTextObj;
        tip.OnEndCallBackEvent = End;
        (tip.CostValueColor, tip.CostValue) = type switch
        {
            VolatilityTipType.DEDUCT => ("FF0000FF", $"- {change.Voloatility}"),
            VolatilityTipType.ADD => ("49E489FF", $"+ {change.Voloatility}"),
            _ => (tip.CostValueColor, ""),
        };
        made.SetParent(World.Current.Find("Canvas"), keepWorld: false);
    }

    private static void End()
    {
        var action = OnEndCallBackEvent;
        OnEndCallBackEvent = null;
        action?.Invoke();
    }
}

/// <summary>One amount that rises from the number that changed.</summary>
public sealed class UIVolatilityTipWindow : Component
{
    public Label? tipValue;

    /// <summary>Opacity lost in a second, and units risen in a frame.</summary>
    public float Speed = 1;

    public string CostValue = "";

    /// <summary>Eight hex digits.</summary>
    public string CostValueColor = "FFFFFFFF";

    private bool isStop = true;
    private Vector2 local;

    [Derived]
    public Vector2 VectOffs { get; set; }

    [Derived]
    public SceneObject? TargetTextObj { get; set; }

    [Derived]
    public Action? OnEndCallBackEvent { get; set; }

    protected override void OnStarted()
    {
        tipValue!.Text = $"<color=#{CostValueColor}>{CostValue}</color>";
        if (TargetTextObj?.Rect is { } counter)
            local = tipValue.Object.Parent!.Rect!.ScreenToLocal(
                counter.LocalToScreen(Vector2.Zero)
            );
        local += VectOffs;
        tipValue.Object.LocalPosition = new Vector3(local, 0);
        isStop = false;
    }

    protected override void OnFrame()
    {
        if (isStop)
            return;
        if (tipValue!.Color.A > 0)
        {
            tipValue.Color = tipValue.Color.WithAlpha(
                MathF.Max(0, tipValue.Color.A - Clock.Delta * Speed)
            );
            local.Y += Speed;
            tipValue.Object.LocalPosition = new Vector3(local, 0);
            return;
        }
        isStop = true;
        OnEndCallBackEvent?.Invoke();
        Object.Destroy();
    }
}
