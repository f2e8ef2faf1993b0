using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Asks for what becomes of sailors; the list of sailors changes with the server's next push.</summary>
public sealed class SailorRequest : BaseRequest
{
    /// <param name="dismissArray">The ids of the sailors.</param>
    public void Dismiss(JsonData dismissArray) =>
        Request(ProtocolRoute.SAILOR_SELL, new JsonData { ["sailor_id_list"] = dismissArray });

    /// <summary>Lets sailors go from the top window, which closes, and tells what they leave.</summary>
    internal static void LetGo(IEnumerable<int> sailors, int medals) =>
        new SailorRequest
        {
            OnSuccess = _ =>
            {
                UIManager.Instance.PopWindow();
                UITipUtil.Show(
                    string.Format(
                        CultureInfo.InvariantCulture,
                        Localization.Instance.GetString(Language.SailorDecomposition_Tip),
                        medals
                    )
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
