using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Asks for what becomes of sailors; the list of sailors changes with the server's next push.</summary>
public sealed class SailorRequest : BaseRequest
{
    /// <param name="dismissArray">The ids of the sailors.</param>
    public void Dismiss(JsonData dismissArray) =>
        Request(ProtocolRoute.SAILOR_SELL, new JsonData { ["sailor_id_list"] = dismissArray });

    /// <summary>Has a sailor learn other skills.</summary>
    /// <param name="buffType">One that he has.</param>
    public void BuffReset(int sailorId, int buffType) =>
        Request(
            ProtocolRoute.SAILOR_BUFF_RESET,
            new JsonData { ["sailor_id"] = sailorId, ["buff_type"] = buffType }
        );

    /// <summary>Lets sailors go, tells what they leave and closes the window in which that was asked.</summary>
    internal static void LetGo(SceneObject? window, IEnumerable<int> sailors, int medals) =>
        new SailorRequest
        {
            OnSuccess = _ =>
            {
                if (UIManager.Instance.GetTopWindowSceneObject() == window)
                    UIManager.Instance.PopWindow();
                UITipUtil.Show(
                    Localization.Instance.GetStringFormat(Language.SailorDecomposition_Tip, medals)
                );
            },
        }.Dismiss(ToJsonArray(sailors));
}

/// <summary>Asks the recruiting offices for people, and when they take on somebody for free again.</summary>
public sealed class SailorRecruitRequest : BaseRequest
{
    /// <param name="msg">The offer's "box_id", with its "card_num" and "diamond".</param>
    public void Recruit(JsonData msg) => Request(ProtocolRoute.SAILOR_RECRUIT, msg);

    public void CheckRefreshTime(JsonData? msg = null) =>
        Request(ProtocolRoute.SAILOR_CONSCRIPTION_REFRESHTIME, msg ?? empty_JO);
}
