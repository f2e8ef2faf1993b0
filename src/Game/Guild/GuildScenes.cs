using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The guild's port.</summary>
public sealed class GuildScene : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.OnStack;

    protected override void OnStarted()
    {
        base.OnStarted();
        SoundManager.Instance.PlayBackgroundMusic("Main", true);
        UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, "UIGuildMain");
        GuildEntry.Check();
    }
}

/// <summary>The map of the guild's war.</summary>
public sealed class GuildWorldSceneStart : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.OnStack;

    protected override void OnStarted()
    {
        base.OnStarted();
        SoundManager.Instance.PlayBackgroundMusic("Main", true);
        UIManager.Instance.PushWindowWithBlueprint("Blueprints/UI/UIGuild/UIGuildWorldMain", true);
        GuildEntry.Check();
    }
}

/// <summary>A place for scripts in the guild's port.</summary>
public sealed class SociatyScene : Component;

/// <summary>The scene in which fights between guilds are watched.</summary>
public sealed class UnionFightScene : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.None;

    protected override int FramesToStand => 3;

    protected override void OnStarted()
    {
        base.OnStarted();
        SoundManager.Instance.PlayBackgroundMusic("Fight", true);
    }
}
