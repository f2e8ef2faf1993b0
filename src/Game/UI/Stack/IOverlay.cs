namespace Saltmere.Game.UI;

/// <summary>A component of what lies over all windows; while it shows, the back key is for it.</summary>
public interface IOverlay
{
    void OnBack();
}
