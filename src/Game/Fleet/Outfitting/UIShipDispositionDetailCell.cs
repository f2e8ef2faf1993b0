using System.Globalization;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A thing or person that a ship could have; empty cells fill the rest of a strip.</summary>
public sealed class UIShipDispositionDetailCell : HorizontalTabelViewCell
{
    public Image? Icon;
    public Image? Type;

    /// <summary>Of captains and sailors.</summary>
    public Image? Rank;
    public Label? Level;
    public Label? Name;
    public Label? FightPower;

    /// <summary>All that an empty cell doesn't have.</summary>
    public SceneObject? filled;
    public Button? Button;

    /// <summary>0 for an empty cell.</summary>
    public int Id { get; private set; }

    [Derived]
    public Action<int>? ClickAction { get; set; }

    /// <summary>Of captains only.</summary>
    public SceneObject? StarsParent;

    internal void Show(int id, ItemDetails? details, int stars = 0)
    {
        Id = details == null ? 0 : id;
        filled!.SetActive(details != null);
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
        Rank.SetSprite(details.Rank);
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
