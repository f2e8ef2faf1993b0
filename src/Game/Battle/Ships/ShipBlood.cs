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

    /// <summary>How far all of it may rise over others, or the bar alone, in units of the screen.</summary>
    private const float MostRise = 44;
    private const float MostRiseOfBar = 14;

    /// <summary>Room in which nothing may lie before a hidden name shows again, so that it doesn't flicker.</summary>
    private const float Room = 5;

    /// <summary>Pixels that ships may pass each other by before theirs change places.</summary>
    private const float Calm = 16;

    /// <summary>What there is to see, from the middle: the name with its signs, the bar, and the harm below it.</summary>
    private static readonly ScreenBox Name = new(new(-55, -12), new(-6, 18));
    private static readonly ScreenBox Bar = new(new(-29, -11), new(51, -3));
    private const float Harm = 18;

    public Image? Slider;
    public Label? TextName;
    public ShipTypeControl? ShipTypeControl;

    /// <summary>Holds the icons that aren't shown.</summary>
    public SceneObject? ReuseParent;

    public SceneObject? DebuffParent;
    public Image? LevelBg;

    /// <summary>Name, kind and level, which go where there is no room for them.</summary>
    public Group? Title;

    public Group? All;

    private readonly Queue<Image> ReuseableImages = [];

    /// <summary>The part of its way aside that it goes in a second.</summary>
    private const float Pace = 6;

    private float raised;
    private float nameWidth;
    private bool isNameShown = true;
    private bool hasRoom = true;
    private float mostRise;
    private Vector3 place;
    private Vector3 offset;
    private SceneObject? target;

    /// <summary>Whether it hangs over a ship that is there.</summary>
    internal bool IsFollowing => Object.IsActiveInTree && !target.IsGone();

    internal SceneObject? Ship => target;

    /// <summary>How far it has risen over its place to let others be read, in pixels.</summary>
    internal float Raised => raised;

    /// <summary>How high on the screen it belongs, roughly.</summary>
    internal float Height { get; private set; }

    public void Init(SceneObject? parent, string name, int quality, int shipType, int lv, int type)
    {
        Object.SetParent(parent, keepWorld: false);
        Object.LocalScale = Vector3.One;
        offset = new Vector3(0, 100, 0);
        Nameplates.On(parent)?.Add(this);
        TextName?.Text = name;
        nameWidth = TextName?.Measure(name).X ?? 0;
        ShipTypeControl?.InitFlatIcon(shipType, quality, lv);
        Slider?.Color = FightBloodColorManager.Instance.GetColor(type);
        LevelBg.SetSprite(AssetFamilyName.ATLAS_TYPE, GetLevelBg(type));
    }

    public void SetTarget(SceneObject? target) => this.target = target;

    /// <summary>What is left of the ship, from 0 to 1.</summary>
    public void SetValue(float value) => Slider?.Amount = float.IsNaN(value) ? 0 : value;

    public void IsShowName(bool isShow)
    {
        isNameShown = isShow;
        TextName?.Object.SetActive(isShow);
        ShipTypeControl?.Object.SetActive(isShow);
        Object.LocalScale = new Vector3(isShow ? 1 : Small);
    }

    public void HideBlood() => Object.SetActive(false);

    public void Destory() => Object.Destroy();

    /// <summary>Shows one more icon, as long as there are any.</summary>
    public void AddDebuff(Sprite? sprite)
    {
        if (GetReuseImage() is { } icon)
            icon.Sprite = sprite;
    }

    public void RemoveDebuff(int index)
    {
        if (DebuffParent == null || (uint)index >= DebuffParent.ChildCount)
            return;
        StoreReuseImage(DebuffParent.Child(index).Get<Image>()!);
    }

    protected override void OnCreated()
    {
        foreach (var spare in ReuseParent?.Children ?? [])
            ReuseableImages.Enqueue(spare.Get<Image>()!);
    }

    /// <summary>Looks where its ship is now.</summary>
    internal void Aim()
    {
        if (target.IsGone())
            return;
        var over = target.Position + offset;
        place = Overhead.PlaceBelowBars(over, Object.Rect!);
        mostRise = Math.Min(
            MostRise * Object.WorldScale.Y,
            Overhead.RoomBelowBars(place, Object.Rect!)
        );
        if (Math.Abs(place.Y - Height) > Calm)
            Height = place.Y;
    }

    /// <summary>
    /// Goes where it can be read beside those that stand already, and tells the room that it takes. Where not even the bar has
    /// any, it waits unseen.
    /// </summary>
    internal ScreenBox? Stand(Nameplates others)
    {
        var scale = Object.WorldScale.X;
        var below = new Vector2(0, DebuffParent is { ChildCount: > 0 } ? Harm : 0);
        var name = new ScreenBox(
            Name.Min - below,
            Name.Max with
            {
                X = Math.Max(Bar.Max.X, Name.Max.X + nameWidth),
            }
        );
        var bar = Bar with { Min = Bar.Min - below };
        float? rise = null;
        if (isNameShown)
            rise = others.FindRise(OnScreen(name, hasRoom ? 0 : Room), mostRise);
        hasRoom = rise != null;
        var shown = OnScreen(hasRoom ? name : bar, 0);
        rise ??= others.FindRise(shown, Math.Min(mostRise, MostRiseOfBar * scale));
        var up = rise ?? 0;
        var share = Math.Min(1, Clock.RealDelta * Pace);
        raised += (up - raised) * share;
        Title?.Alpha += ((hasRoom || !isNameShown ? 1 : 0) - Title.Alpha) * share;
        All?.Alpha += ((rise != null ? 1 : 0) - All.Alpha) * share;
        Object.Position = place + new Vector3(0, raised, 0);
        return rise == null
            ? null
            : new(shown.Min + new Vector2(0, up), shown.Max + new Vector2(0, up));

        ScreenBox OnScreen(ScreenBox box, float more)
        {
            var at = new Vector2(place.X, place.Y);
            return new(
                at + (box.Min - new Vector2(more)) * scale,
                at + (box.Max + new Vector2(more)) * scale
            );
        }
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

    private static string GetLevelBg(int type) =>
        type switch
        {
            2 => "LevelBgEnemy",
            3 => "LevelBgFriend",
            _ => "LevelBgAtk",
        };
}
