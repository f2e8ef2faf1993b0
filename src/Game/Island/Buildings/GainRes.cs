using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>A gain that flies up and goes: an icon and a count. Over a mine it waits for a tap first.</summary>
public sealed class GainRes : Component
{
    public Image? ResImg;
    public Image? ImgBg;
    public Label? ResNum;
    public SceneObject? ButtonBuild;

    public void InitData(Sprite? resImg, string resNum)
    {
        ButtonBuild!.SetActive(false);
        ImgBg!.Enabled = false;
        ResImg!.Sprite = resImg;
        ResNum!.Text = resNum;
    }

    public void PlayAnimotionWithDelay(float DelayTime) =>
        CallLater(nameof(PlayAnimation), DelayTime);

    public void PlayAnimation()
    {
        ButtonBuild!.SetActive(true);
        Object.Get<Animation>()!.Play("GetResOneByOne");
    }

    public void DestoryGain(float DelayTime) => Object.Destroy(DelayTime);

    /// <summary>Shows a bubble that begins to shake after a while.</summary>
    public void DelayPlayShakeAnimation(float delayTime)
    {
        MainGainShow();
        CallLater(nameof(PlayShakeAnimation), delayTime);
    }

    public void MainGainShow() => Object.SetActive(true);

    public void PlayShakeAnimation() => Object.Get<Animation>()!.Play("MainGainDefault");

    /// <summary>The clips have ended.</summary>
    public void MainGainUpAnimationCallBack() => Object.SetActive(false);

    public void GetResOneByOneCallBack() => Object.Destroy();
}
