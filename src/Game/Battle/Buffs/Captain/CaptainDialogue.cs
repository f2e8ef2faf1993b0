using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>What a captain calls out when one of his abilities begins, in a bubble over his ship. Three seconds of real time.</summary>
public sealed class CaptainDialogue : Component
{
    private const float Gap = 3;

    private static readonly Vector3 Above = new(0, 160, 0);

    public Image? Head;
    public Label? buffName;
    public Label? Dialogue;
    public Image? Bg;

    private double startShowTime;

    [Derived]
    public bool IsShow { get; private set; }

    public void SetHead(string? head, string? CaptainName, bool isEnemy)
    {
        Bg?.Sprite = AssetLoader.Instance.LoadSprite("uifight", GetBg(isEnemy));
        Head?.Sprite = string.IsNullOrEmpty(head)
            ? AssetLoader.Instance.LoadSprite("uicommon", "Mask")
            : AssetLoader.Instance.LoadSprite("atlas_captain", head);
    }

    public string GetBg(bool isEnemy) => isEnemy ? "EnemyDialogue" : "MyDialogue";

    public void SetDialogue(string dialogue) => buffName?.Text = dialogue;

    /// <summary>Showing it again doesn't make it stay longer.</summary>
    public void SetVisiable(bool visiable)
    {
        if (IsShow && visiable)
            return;
        if (visiable)
            startShowTime = Clock.Real;
        IsShow = visiable;
        Object.SetActive(visiable);
    }

    protected override void OnSettle()
    {
        if (!IsShow || Object.Parent is not { } ship)
            return;
        if (Bg?.Object is { Rect: { } bubble } shown)
        {
            // The canvas has moved with the ship, and goes back to the screen only when it is drawn.
            bubble.Canvas?.Arrange();
            shown.Position = Overhead.PlaceInside(ship.Position + Above, bubble);
        }
        if (Clock.Real - startShowTime >= Gap)
            SetVisiable(false);
    }
}
