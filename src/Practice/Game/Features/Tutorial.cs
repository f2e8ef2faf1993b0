using System.Globalization;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>How far a player has come in the tutorial.</summary>
internal sealed class Tutorial : IRouteGroup
{
    private const string Lesson = "mandatory_guidance_id";
    private const string Step = "mandatory_guidance_step_id";

    /// <summary>The step with which a client says that the player needs no more lessons.</summary>
    private static readonly (int Lesson, int Step) End = (100014, 13);

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.BEGINNER_GUIDE_COMPLETE_STAGE, CompleteStep);
        routes.AddChange(ProtocolRoute.GUIDEHANDLE_SETOPTIONALSTATE, SetOptional);
    }

    /// <summary>From the end on there is no lesson, and the prologue counts as told. Answers whether that is new.</summary>
    public static bool EndIfOver(Player player)
    {
        var guide = player["role"]["beginner_guide"]!;
        if ((guide.Int(Lesson), JsonUtil.GetInt32(guide, Step, 1)) != End)
            return false;
        (guide[Lesson], guide[Step]) = (0, 1);
        if (Campaigns.IsCleared(player, CampaignFight.Prologue))
            return false;
        player["carbon"]["carbon_list"]!.Add(
            new JsonData { ["carbon_id"] = CampaignFight.Prologue }
        );
        return true;
    }

    private static Reply CompleteStep(Request request)
    {
        var guide = request.Player["role"]["beginner_guide"]!;
        (guide[Lesson], guide[Step]) = (request.Int("guide_id"), request.Int("step_id"));
        if (EndIfOver(request.Player))
            request.Changes.Tell(ProtocolEvent.ON_CARBON_CHANGE, request.Player["carbon"]);
        return Reply.Ok();
    }

    private static Reply SetOptional(Request request)
    {
        var lesson = request.Int("guide_id").ToString(CultureInfo.InvariantCulture);
        var guide = request.Player["role"]["beginner_guide"]!;
        var states = guide["optional_guidance_state_list"] ??= new JsonData();
        states[lesson] = request.Int("state");
        return Reply.Ok();
    }
}
