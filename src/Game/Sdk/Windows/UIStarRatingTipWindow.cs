using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>Asks how the player likes the game, for a reward; who likes it well may say so in the store too.</summary>
public sealed class UIStarRatingTipWindow : UIAnimationWindow
{
    /// <summary>The fewest stars that lead to the store.</summary>
    private const int starNumRatingStore = 4;

    /// <summary>From one star to five; each has a child "Star" that is seen while it counts.</summary>
    public Button[] btnStar = [];
    public Button? btnYes;
    public Button? btnClose;

    /// <summary>Thanks the player afterwards, in place of the title and the icon.</summary>
    public Label? des;
    public Label? rewardStr;
    public Label? titleStr;
    public SceneObject? starIcon;

    private int starNumNow;
    private bool hasStarRating;

    public void BtnStarShow(int num)
    {
        for (var i = 0; i < btnStar.Length; i++)
            btnStar[i].Object.Find("Star")!.SetActive(i < num);
        starNumNow = num;
        var image = btnYes!.Target as Image;
        if (num < 1)
            image.SetGrayMaterial();
        else
            image!.Material = null;
    }

    public void OnBtnYesClick()
    {
        if (starNumNow == 0)
            return;
        if (hasStarRating)
        {
            UIManager.Instance.PopWindow(this);
            return;
        }
        var request = new StarRatingRequest
        {
            Owner = this,
            Always = _ => Note(),
            OnSuccess = _ => Thank(),
        };
        request.SetStarRatingNum(starNumNow);
    }

    public void OnBtnNoClick() => UIManager.Instance.PopWindow(this);

    protected override void OnStarted()
    {
        base.OnStarted();
        BtnStarShow(0);
        rewardStr!.Text = Localization.Instance.GetStringFormat(
            Language.RATE_REWARD_TIPS,
            Const.STAR_RATING_REWARD
        );
        des!.Object.SetActive(false);
        starIcon!.SetActive(true);
        for (var i = 0; i < btnStar.Length; i++)
        {
            var num = i + 1;
            btnStar[i]
                .onClickAddListener(() =>
                {
                    // Once told, the stars stand.
                    if (!hasStarRating)
                        BtnStarShow(num);
                });
        }
        btnYes.onClickAddListener(OnBtnYesClick);
        btnClose.onClickAddListener(OnBtnNoClick);
    }

    private void Note()
    {
        if (starNumNow >= starNumRatingStore && QUILLON_MACRO.isAndroidAndNotEditor())
            OSUtil.Instance.QueryAppStoreStarRating(
                ProfileSetting.Instance.star_rating_android_channel,
                false
            );
        DataPool.Instance.roleDataMgr.StarRatingNum = starNumNow;
    }

    private void Thank()
    {
        hasStarRating = true;
        des!.Object.SetActive(true);
        titleStr!.Object.SetActive(false);
        starIcon!.SetActive(false);
    }
}
