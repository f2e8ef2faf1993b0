using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Practice.Game.Fights;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.Features;

/// <summary>
/// What developers tell the server from their console. Any program can send such a message, so it needs the right, and works
/// for its sender alone, whomever it names.
/// </summary>
internal sealed class Commands : IRouteGroup
{
    private const int MostDamage = 1_000_000;

    private static readonly Kind[] Loose =
    [
        Inventory.Gun,
        Inventory.Plane,
        Inventory.Equip,
        Inventory.Skin,
    ];

    public void AddTo(Routes routes) => routes.Hear(luaOpCodes.C2B_COMMON_GM, Hear);

    private static void Hear(Request request)
    {
        var method = request.Text("method");
        var said = Do(request, method);
        Log.Info($"Practice server, player {request.Player.Id} commands {method}: {said}");
        request.Connection.SendJson(
            (int)luaOpCodes.B2C_COMMON_GM,
            new JsonData { ["data"] = said }
        );
        if (request.Player.IsDeleted)
            request.Connection.Kick();
    }

    private static string Do(Request request, string method)
    {
        if (request.Player["role"].Int("is_gm") == 0)
            return "You may not command the server. Whoever keeps it can give you the right: \"is_gm\" in your player's file.";
        var value = request.Text("param_list");
        try
        {
            return method switch
            {
                "unlockallcarbon" => UnlockStages(request),
                "delallnouse" => EmptyBag(request),
                "superMan" => SetUnsinkable(request.Player, value),
                "atkDmg" => SetDamage(request.Player, value),
                "del_account" => Delete(request),
                _ => $"The server doesn't know the command \"{method}\".",
            };
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"Practice server, command {method}");
            return $"The server couldn't do it: {failure.Message}";
        }
    }

    private static string UnlockStages(Request request)
    {
        var opened = new List<int>();
        Routes.Change(
            request,
            _ =>
            {
                opened.AddRange(
                    request
                        .Server.Tables.Carbon()
                        .GetConfig()
                        .Keys.Where(stage => !Campaigns.IsCleared(request.Player, stage))
                );
                if (opened.Count > 0)
                    Campaigns.Clear(request, opened);
                return Reply.Ok();
            }
        );
        return $"All stages are open, {opened.Count} of them new.";
    }

    private static string EmptyBag(Request request)
    {
        var thrown = 0;
        Routes.Change(
            request,
            _ =>
            {
                foreach (var kind in Loose)
                foreach (var thing in request.Player[kind.Feature][kind.List].Elements().ToArray())
                    if (
                        !Inventory.IsMounted(thing)
                        && !JsonUtil.GetBool(thing, "in_use", false)
                        && !JsonUtil.GetBool(thing, "lock_status", false)
                    )
                    {
                        Inventory.Remove(request, kind, thing);
                        thrown++;
                    }
                return Reply.Ok();
            }
        );
        return $"{thrown} things are thrown away.";
    }

    private static string SetUnsinkable(Player player, string value)
    {
        if (value is not ("0" or "1"))
            return "superMan takes 1, or 0 to end it.";
        player.Aid = player.Aid with { IsUnsinkable = value == "1" };
        return player.Aid.IsUnsinkable
            ? "Your ships can't sink in campaigns until you log out."
            : "Your ships can sink again.";
    }

    private static string SetDamage(Player player, string value)
    {
        if (
            !int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var damage)
            || damage > MostDamage
        )
            return $"atkDmg takes a number up to {MostDamage}, or 0 to end it.";
        player.Aid = player.Aid with { Damage = damage };
        return damage > 0
            ? $"Each of your guns and torpedoes does {damage} more damage in campaigns until you log out."
            : "Your guns and torpedoes do their usual damage again.";
    }

    private static string Delete(Request request)
    {
        Routes.Change(
            request,
            _ =>
            {
                Membership.Forget(request);
                return Reply.Ok();
            }
        );
        request.Server.Players.Delete(request.Player);
        return "Your port is gone. The next login founds a new one.";
    }
}
