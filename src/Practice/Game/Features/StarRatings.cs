using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>Keeps how many stars players give the game, and thanks each once.</summary>
internal sealed class StarRatings : IRouteGroup
{
    private const string Given = "star_ratings";
    private const int Most = 5;

    public void AddTo(Routes routes)
    {
        routes.Add(ProtocolRoute.STAR_RATINGS_STATE, request => Reply.Ok(Given, Stars(request)));
        routes.AddChange(ProtocolRoute.STAR_RATINGS_SET_STATE, Take);
    }

    private static int Stars(Request request) => request.Player["role"].Int(Given);

    private static Reply Take(Request request)
    {
        if (request.Int("star") is not (>= 1 and <= Most and var stars))
            return Reply.Refuse("stars");
        if (Stars(request) == 0)
            Wallet.Gain(request, "diamond", Const.STAR_RATING_REWARD);
        request.Player["role"][Given] = stars;
        return Reply.Ok();
    }
}
