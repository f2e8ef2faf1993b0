using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Crew;

/// <summary>Lets captains or sailors go, and tells what they leave.</summary>
internal static class Farewells
{
    /// <summary>Asks the player first.</summary>
    /// <param name="window">Where they were chosen; it closes once they have gone. Null leaves all open.</param>
    public static void Ask(
        int staffType,
        IReadOnlyCollection<int> people,
        int medals,
        SceneObject? window = null
    ) =>
        UICommandPostDismissPopUpsWindow.Ask(
            staffType,
            people.Count,
            medals,
            () => LetGo(staffType, people, medals, window)
        );

    /// <inheritdoc cref="Ask"/>
    public static void LetGo(
        int staffType,
        IReadOnlyCollection<int> people,
        int medals,
        SceneObject? window
    )
    {
        // An earlier farewell may have been answered while he was asked.
        if (!people.All(id => IsThere(staffType, id)))
        {
            UIManager.Instance.PopWindowIfTop(window);
            return;
        }
        var ids = BaseRequest.ToJsonArray(people);
        if (staffType == StaffType.Captain)
            new CaptainRequest { OnSuccess = SayGoodbye }.Dismiss(ids);
        else
            new SailorRequest { OnSuccess = SayGoodbye }.Dismiss(ids);

        void SayGoodbye(RequestData _)
        {
            UIManager.Instance.PopWindowIfTop(window);
            UITipUtil.Show(
                Localization.Instance.GetStringFormat(Language.SailorDecomposition_Tip, medals)
            );
        }
    }

    private static bool IsThere(int staffType, int id) =>
        staffType == StaffType.Captain
            ? DataPool.Instance.captainDataMgr.GetCaptainItemData(id) != null
            : DataPool.Instance.sailorDataMgr.GetSailorItemData(id) != null;
}
