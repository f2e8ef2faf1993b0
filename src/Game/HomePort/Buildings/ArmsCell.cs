using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A gun or plane in its place or in the store; also an empty place, or one that isn't open yet.</summary>
public sealed class ArmsCell : HorizontalTabelViewCell
{
    public GoodsDisplayCell? goods;
    public Label? power;
    public SceneObject? empty;
    public SceneObject? locked;
    public Button? button;

    /// <summary>The player's thing; 0 for none.</summary>
    public int Id { get; private set; }

    [Derived]
    public Action<int>? Tapped { get; set; }

    public void Show(GoodsItemBase? thing, int id)
    {
        Id = id;
        Switch(goods!.Object, thing != null);
        Switch(empty!, thing == null);
        Switch(locked!, false);
        button!.IsInteractable = thing != null;
        if (thing != null)
        {
            goods.InitGoodsData(thing);
            goods.StopAnimation();
        }
        goods.goodNumber?.Text = "";
        power!.Text = thing?.GoodsFightPower ?? "";
        Switch(power.Object.Parent!, thing != null);
    }

    public void ShowLocked(int level)
    {
        Show(null, 0);
        Switch(empty!, false);
        Switch(locked!, true);
        locked!.GetInChildren<Label>()!.Text =
            level == 0 ? "" : Localization.Instance.GetStringFormat(Language.BUILD_UNLOCK, level);
    }

    protected override void OnStarted() =>
        button.onClickAddListener(() =>
        {
            if (Id != 0)
                Tapped?.Invoke(Id);
        });

    private static void Switch(SceneObject part, bool isOn) => part.SetActive(isOn);
}
