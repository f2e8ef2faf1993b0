using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Battle.Skills;

/// <summary>A marker on the sea that templates and scripts can show, and let fade.</summary>
public sealed class RedCorss : Component
{
    public TwinkleAction? action;

    /// <summary>Fades the marker out after some seconds.</summary>
    public void FadeOut(float delay)
    {
        if (action == null)
            return;
        action.SetDelay(delay);
        action.Enabled = true;
    }

    /// <summary>What only helps to place it in a template isn't shown.</summary>
    protected override void OnStarted() => Object.Find("FX_command_Design")?.Destroy();
}
