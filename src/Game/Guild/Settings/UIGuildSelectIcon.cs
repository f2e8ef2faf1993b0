/*
 * Shows a guild's badge and opens the window in which another is picked. IconID holds the present
 * badge, and SetIcon redraws the picture from it, whether the id comes from the host or from the
 * picker. A badge confirmed in the picker is then passed on to the host's action as well.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>A guild's badge with the way to choose another.</summary>
public sealed class UIGuildSelectIcon : Component
{
    public Button? EditBtn;
    public Image? GuildIcon;

    /// <summary>0 while none is chosen.</summary>
    public int IconID { get; private set; }

    [Derived]
    public Action<int>? OnEditAction { get; set; }

    /// <summary>Shows a badge; the name of its row's sprite, or of the one for the chosen one.</summary>
    public static Sprite? Load(int badge, bool isChosen = false) =>
        ConfigManager.GetInstance().UnionIcon().GetItem(badge) is { } row
            ? AssetLoader.Instance.LoadSprite(
                AssetFamilyName.ATLAS_UNIONICON,
                isChosen ? row.SelectIcon : row.Icon
            )
            : null;

    public void SetIcon(int id)
    {
        IconID = id;
        OnRefreshIcon();
    }

    public void SetAction(Action<int> action) => OnEditAction = action;

    public void OnRefreshIcon() => GuildIcon.SetSprite(Load(IconID));

    public void OnEditIcon()
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIUNION, "UISelectGuildIcon", false)
            ?.Get<UISelectGuildIconWindow>();
        window?.SetSelectID(IconID);
        window?.OnSelectAction = id =>
        {
            SetIcon(id);
            OnEditAction?.Invoke(id);
        };
    }

    protected override void OnStarted()
    {
        EditBtn.onClickAddListener(OnEditIcon);
        // The first badge stands in if the host has given none by now, and an empty list leaves 0.
        // The host is not told of this choice through OnEditAction.
        if (IconID == 0)
            IconID = ConfigGuildService.Instance.GetIconList().FirstOrDefault();
        OnRefreshIcon();
    }
}
