using System.Globalization;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A thing or person that a ship has or could have, or a free place.</summary>
public sealed class UIShipDispositionDetailCell : HorizontalTabelViewCell
{
    public Image? Icon;
    public Image? Type;
    public Label? Level;
    public Label? Name;
    public Label? FightPower;

    /// <summary>What shows only in a filled place, and only in a free one.</summary>
    public SceneObject? filled;
    public SceneObject? empty;
    public Button? Button;

    /// <summary>0 for a free place.</summary>
    public int Id { get; private set; }

    [Derived]
    public Action<int>? ClickAction { get; set; }

    /// <summary>Of captains only.</summary>
    public SceneObject? StarsParent;

    internal void Show(int id, ItemDetails? details, int stars = 0)
    {
        Id = details == null ? 0 : id;
        filled!.SetActive(details != null);
        empty!.SetActive(details == null);
        Button!.IsInteractable = details != null;
        Object
            .Get<Image>()
            .SetSprite(
                UIQualityIconManage.Instance.GetShipDispositionQuality(details?.Quality ?? 0)
            );
        if (details == null)
            return;
        Icon.SetSprite(details.Icon);
        Type.SetSprite(details.Type);
        var isCaptain = StarsParent != null;
        Level!.Text = string.Create(
            CultureInfo.InvariantCulture,
            $"{(isCaptain ? "Lv." : "")}{details.Level}"
        );
        Name!.Text = details.Name;
        if (isCaptain)
            UICommandPostCaptainPanel.ShowStars(StarsParent!, stars);
        FightPower!.Text = ShortNumber.Short(details.FightCapacity);
    }

    protected override void OnStarted() =>
        Button.onClickAddListener(() =>
        {
            if (Id != 0)
                ClickAction?.Invoke(Id);
        });
}
