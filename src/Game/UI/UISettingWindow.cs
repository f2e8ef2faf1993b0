using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.UI;

/// <summary>Lets the player switch music and sounds. For scripts: the game itself has its options in UIPlayerSettingWindow.</summary>
public sealed class UISettingWindow : ClosableWindow
{
    /// <summary>Its object is named "MusicCB".</summary>
    public UICheckBox? musicCB;

    public UICheckBox? effectCB;

    private bool firstTime = true;

    public void OnCheckBoxChanged(SceneObject trans, SceneObject go, bool check)
    {
        go.Find("Image")?.SetActive(check);
        // Showing the present state must not store it again.
        if (firstTime)
            return;
        if (go.Name == "MusicCB")
            SoundManager.Instance.EnableBackgroundMuisc = check;
        else
            SoundManager.Instance.EnableSoundEffect = check;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        musicCB!.OnCheckedStatusChanged += OnCheckBoxChanged;
        effectCB!.OnCheckedStatusChanged += OnCheckBoxChanged;
        musicCB.IsSelected = SoundManager.Instance.EnableBackgroundMuisc;
        effectCB.IsSelected = SoundManager.Instance.EnableSoundEffect;
        firstTime = false;
    }
}
