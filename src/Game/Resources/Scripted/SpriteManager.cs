/*
 * Hands out sprites from bundles loaded through the resource manager and tracks how many users
 * each bundle has. SetSprite loads a bundle on first need, caches its sprites by lower-case name
 * and adds a user, which ReduceSpriteReff has to take off again later. OnFrame looks at intervals
 * for bundles without users and gives them back.
 */
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>The scripts' sprites by bundle and name. A bundle without users for half a minute is given back.</summary>
[NoHotFix]
public sealed class SpriteManager : BaseManager
{
    private readonly Dictionary<string, Dictionary<string, Sprite>> sprite_dic = [];
    private readonly Dictionary<string, int> sprite_reff_dic = [];
    private readonly Dictionary<string, float> sprite_last_use_dic = [];
    private float check_timer;

    /// <summary>Delivers a sprite and counts a user of its bundle.</summary>
    /// <param name="spriteName">In lower case.</param>
    public void SetSprite(string bundleName, string spriteName, Action<Sprite> callback)
    {
        if (sprite_dic.TryGetValue(bundleName, out var cached))
            Deliver(cached);
        else
            AppFacade
                .instance!.GetResManager()!
                .LoadSprite(
                    bundleName,
                    assets =>
                    {
                        // Another request for the same bundle may have finished while this one was
                        // loading, and then its table is used. Building a table throws if two
                        // sprite names differ only in case.
                        if (!sprite_dic.TryGetValue(bundleName, out var sprites))
                            sprite_dic[bundleName] = sprites = assets
                                .OfType<Sprite>()
                                .ToDictionary(sprite => sprite.Name.ToLowerInvariant());
                        Deliver(sprites);
                    }
                );

        void Deliver(Dictionary<string, Sprite> sprites)
        {
            // Looked up before counting, so an unknown name throws without leaving a user behind.
            var sprite = sprites[spriteName];
            AddSpriteReff(bundleName);
            callback(sprite);
        }
    }

    public void AddSpriteReff(string bundleName) =>
        sprite_reff_dic[bundleName] = sprite_reff_dic.GetValueOrDefault(bundleName) + 1;

    public void ReduceSpriteReff(string bundleName)
    {
        if (!sprite_reff_dic.TryGetValue(bundleName, out var users))
            return;
        sprite_reff_dic[bundleName] = users - 1;
        // The idle time starts when the last user leaves; a user who comes before the bundle is
        // cleared keeps it.
        if (users == 1)
            sprite_last_use_dic[bundleName] = (float)Clock.Real;
    }

    protected override void OnFrame()
    {
        check_timer += Clock.Delta;
        if (check_timer < AppConst.Instance.Res_Check_Time)
            return;
        check_timer = 0;
        // A .NET Dictionary may lose entries while it is enumerated, but adding one would make the
        // loop throw.
        foreach (var (name, users) in sprite_reff_dic)
        {
            // The zero test has to come first: a time is only written when a count falls to zero,
            // so looking it up for a bundle still in its first use would throw.
            if (
                users != 0
                || Clock.Real - sprite_last_use_dic[name] < AppConst.Instance.Res_Clear_Time
            )
                continue;
            sprite_dic.Remove(name);
            sprite_reff_dic.Remove(name);
            sprite_last_use_dic.Remove(name);
            AppFacade.instance?.GetResManager()?.ReduceReff(name);
        }
    }
}
