using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.UI;

/// <summary>
/// Gives a button a second click sound, or a check box one. It listens like a window does, so it must not stand on a
/// button to which a window listens.
/// </summary>
public sealed class UIButtonClickAudios : Component
{
    private string SoundName = "";
    private bool isListening;

    /// <summary>The kind of the sound, see <see cref="AudioType"/>.</summary>
    public int mtype { get; set; }

    public void ButtonPlaySound()
    {
        if (AudioType.EventOf(mtype) is not { } name)
            return;
        SoundName = name;
        Object.Get<Button>().onClickAddListener(PlayButtonSound);
        isListening = true;
    }

    public void ChexBoxPlaySound()
    {
        Object.Get<UICheckBox>()!.OnCheckedStatusChanged += OnCheckBoxChanged;
        isListening = true;
    }

    public void PlayButtonSound() =>
        OrbekCore.Instance.GetAudioManager()?.PlayAudioClipByEventChorda(Object, SoundName);

    public void OnCheckBoxChanged(SceneObject trans, SceneObject go, bool isOn)
    {
        if (AudioType.EventOf(mtype) is not { } name)
            return;
        SoundName = name;
        PlayButtonSound();
    }

    protected override void OnEnabled()
    {
        if (isListening)
            return;
        if (Object.Get<UICheckBox>() != null)
            ChexBoxPlaySound();
        else
            ButtonPlaySound();
    }
}
