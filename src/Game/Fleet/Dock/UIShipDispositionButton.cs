using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A kind of places on the ship in the dock, with a line for each in the colour of what is there.</summary>
public sealed class UIShipDispositionButton : Component
{
    private static readonly Color[] colors =
    [
        Color.White.WithAlpha(0.1f),
        Rgb(73, 171, 121),
        Rgb(69, 156, 202),
        Rgb(160, 88, 204),
        Rgb(194, 126, 61),
        Rgb(181, 72, 72),
    ];

    public Button? EquipBtn;
    public Label? Num;

    /// <summary>Where the lines go, and what one looks like.</summary>
    public SceneObject? NumLineParent;
    public Image? line;

    /// <summary>Says that something is to be done here.</summary>
    public SceneObject? TipObject;

    [Derived]
    public Action? OnClickAction { get; set; }

    public static Color GetColor(int quality) =>
        quality >= 0 && quality < colors.Length ? colors[quality] : Color.White;

    /// <param name="total">0 closes the button.</param>
    /// <param name="have">Changes nothing.</param>
    /// <param name="isEnemy">Nothing is to be done on another player's ship.</param>
    public void SetInfo(
        int current,
        int total,
        int have,
        IReadOnlyList<int> qualities,
        bool isEnemy
    )
    {
        Num!.Text = total == 0 ? "" : $"{current}/{total}";
        TipObject!.SetActive(current == 0 && total > 0 && !isEnemy);
        EquipBtn!.IsIdle = total == 0;
        InitNumItemList(total);
        for (var i = 0; i < total; i++)
            NumLineParent!.Child(i).Get<Image>()!.Color = GetColor(qualities.ElementAtOrDefault(i));
    }

    public void InitNumItemList(int count)
    {
        while (NumLineParent!.ChildCount < count)
            line!.Object.Clone(NumLineParent);
        foreach (var (i, each) in NumLineParent.Children.Index())
            each.SetActive(i < count);
    }

    protected override void OnStarted() =>
        EquipBtn.onClickAddListener(() => OnClickAction?.Invoke());

    private static Color Rgb(int red, int green, int blue) =>
        new(red / 255f, green / 255f, blue / 255f);
}

/// <summary>The ship's captain, or the sign that there is none.</summary>
public sealed class UIShipDispositionCaptainButton : Component
{
    public Image? Icon;

    /// <summary>The mark of his quality.</summary>
    public Image? Quality;
    public SceneObject? EmptyIconObject;

    public void SetInfo(CaptainItemData? data)
    {
        EmptyIconObject!.SetActive(data == null);
        Icon!.Object.SetActive(data != null);
        Quality!.Object.SetActive(data != null);
        if (data == null)
            return;
        Icon.SetSprite(AssetFamilyName.ATLAS_CAPTAIN, data.CaptainHeadName);
        Quality.SetSprite(
            AssetFamilyName.UICOMMAND,
            DataPool.Instance.captainDataMgr.GetCaptainQualityName(data.CaptainQuality)
        );
    }
}

/// <summary>What a ship is good at; a tap explains it.</summary>
public sealed class UIShipDispositionShipBuff : Component
{
    public Image? Bg;
    public Image? Icon;
    public Button? BgButton;

    [Derived]
    public int BuffId { get; private set; }

    /// <summary>Gets the number of the trait.</summary>
    [Derived]
    public Action<int>? ClickAction { get; set; }

    /// <param name="quality">The plainest ships are good at nothing yet.</param>
    public void SetInfo(int buffId, int quality)
    {
        BuffId = buffId;
        SetIsShow(quality >= 2);
        if (quality < 2)
            return;
        Bg.SetSprite(AssetFamilyName.UISHIPDISPOSITION, $"ShipBuffBg{quality}");
        Icon.SetSprite(AssetFamilyName.UISHIPDISPOSITION, $"ShipBuff{buffId}");
    }

    public void SetIsShow(bool isShow) => Object.SetActive(isShow);

    protected override void OnStarted() =>
        BgButton.onClickAddListener(() => ClickAction?.Invoke(BuffId));
}
