/*
 * Keeps a ship's health bar, name, type icon and debuff icons above her on the screen. Init
 * dresses the bar for its side, and SetTarget gives it the object that OnSettle then follows. The
 * debuff icons are a fixed stock: OnCreated queues the children of ReuseParent, AddDebuff moves
 * one under DebuffParent and RemoveDebuff sends it back.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Ships;

/// <summary>What hangs over a ship: her strength, her name and kind, and the harm that she suffers.</summary>
public sealed class ShipBlood : Component
{
    /// <summary>The size of a bar without its name.</summary>
    private const float Small = 0.5f;

    /// <summary>
    /// Added to the ship's position before it is placed on the screen: (10, 5, 20) becomes (10,
    /// 105, 20).
    /// </summary>
    private static readonly Vector3 Above = new(0, 100, 0);

    public Image? Slider;
    public Label? TextName;
    public ShipTypeControl? ShipTypeControl;

    /// <summary>Holds the icons that aren't shown.</summary>
    public SceneObject? ReuseParent;

    public SceneObject? DebuffParent;
    public Image? LevelBg;

    private readonly Queue<Image> ReuseableImages = [];
    private SceneObject? target;

    /// <summary>
    /// The type picks both the bar's colour and the level background, so the two agree on the side.
    /// </summary>
    public void Init(SceneObject? parent, string name, int quality, int shipType, int lv, int type)
    {
        Object.SetParent(parent, keepWorld: false);
        Object.LocalScale = Vector3.One;
        TextName?.Text = name;
        ShipTypeControl?.InitFlatIcon(shipType, quality, lv);
        Slider?.Color = FightBloodColorManager.Instance.GetColor(type);
        LevelBg.SetSprite(AssetFamilyName.ATLAS_TYPE, GetLevelBg(type));
    }

    public void SetTarget(SceneObject? target) => this.target = target;

    /// <summary>What is left of the ship, from 0 to 1.</summary>
    public void SetValue(float value) => Slider?.Amount = float.IsNaN(value) ? 0 : value;

    /// <summary>
    /// Without the name the whole object shrinks to half size, icons included.
    /// </summary>
    public void IsShowName(bool isShow)
    {
        TextName?.Object.SetActive(isShow);
        ShipTypeControl?.Object.SetActive(isShow);
        Object.LocalScale = new Vector3(isShow ? 1 : Small);
    }

    public void HideBlood() => Object.SetActive(false);

    public void Destory() => Object.Destroy();

    /// <summary>Shows one more icon, as long as there are any.</summary>
    public void AddDebuff(Sprite? sprite)
    {
        // When the stock is used up the sprite is dropped, and no icon stands for that debuff.
        if (GetReuseImage() is { } icon)
            icon.Sprite = sprite;
    }

    public void RemoveDebuff(int index)
    {
        // The cast turns -1 into 4294967295, so one comparison rejects negative indexes as well as
        // those past the end.
        if (DebuffParent == null || (uint)index >= DebuffParent.ChildCount)
            return;
        // The index is a place among the icons now shown, so taking one away moves the later ones
        // down by one.
        StoreReuseImage(DebuffParent.Child(index).Get<Image>()!);
    }

    protected override void OnCreated()
    {
        // Each child of ReuseParent must carry an Image, as the queue is used without null checks.
        foreach (var spare in ReuseParent?.Children ?? [])
            ReuseableImages.Enqueue(spare.Get<Image>()!);
    }

    /// <summary>Without its ship it stays where it was.</summary>
    protected override void OnSettle()
    {
        if (!target.IsGone())
            Object.Position = Overhead.Place(target.Position + Above);
    }

    private Image? GetReuseImage()
    {
        if (!ReuseableImages.TryDequeue(out var icon))
            return null;
        icon.Object.SetParent(DebuffParent, keepWorld: false);
        return icon;
    }

    private void StoreReuseImage(Image icon)
    {
        icon.Object.SetParent(ReuseParent, keepWorld: false);
        ReuseableImages.Enqueue(icon);
    }

    /// <summary>
    /// Types other than 2 and 3 get the player's background.
    /// </summary>
    private static string GetLevelBg(int type) =>
        type switch
        {
            2 => "LevelBgEnemy",
            3 => "LevelBgFriend",
            _ => "LevelBgAtk",
        };
}
