namespace Saltmere.Game.UI;

/// <summary>A window that the player can't leave without an answer; the back key asks whether to quit the game.</summary>
public sealed class MustAnswerWindow : UIWindow
{
    public override bool GetUIContainBackFunction() => false;
}
