using Saltmere.Core.Logging;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Guide;

/// <summary>The parts of the prologue.</summary>
public static class PrologueEnum
{
    public const int None = 0;
    public const int PrologueSate_Entry = 1000;
    public const int PrologueSate_BackMainScene = 1001;
}

/// <summary>A part of the prologue.</summary>
public abstract class PrologueStateBase
{
    public int PrologueStateID { get; private set; }

    public void InitStateID(int id) => PrologueStateID = id;

    public virtual void OnEnter(int id) => InitStateID(id);

    public virtual void OnLeave(int id) { }
}

/// <summary>The great battle. Who can't fight it now goes home; the next login asks again.</summary>
public sealed class PrologueState_Entry : PrologueStateBase
{
    private const int Campaign = 990101;

    public override void OnEnter(int id)
    {
        base.OnEnter(id);
        CampaignAttack.Begin(
            Campaign,
            1,
            () => PrologueStateMgr.Instance.ChangeState(PrologueEnum.PrologueSate_BackMainScene)
        );
    }
}

/// <summary>The way from there to the small port.</summary>
public sealed class PrologueState_BackToMainScene : PrologueStateBase
{
    public override void OnEnter(int id)
    {
        base.OnEnter(id);
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_MAIN, false);
    }

    public override void OnLeave(int id)
    {
        if (id != PrologueEnum.PrologueSate_BackMainScene)
            return;
        DebugHelp.LogApp("[prologue] finish");
        PrologueStateMgr.BeginLessons();
    }
}
