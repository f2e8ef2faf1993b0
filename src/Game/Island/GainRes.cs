using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>A gain that flies up and goes: an icon and a count.</summary>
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

    /// <summary>The clip has ended.</summary>
    public void GetResOneByOneCallBack() => Object.Destroy();
}
