using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Base of the buttons over something that is being placed.</summary>
public abstract class PlacingPanel : Component
{
    protected static void Bind(Button? button, int text, Action action)
    {
        if (button == null)
            return;
        button.onClickAddListener(action);
        button
            .Object.GetInChildren<Label>(inactive: true)
            ?.Text = Localization.Instance.GetString(text);
    }
}
