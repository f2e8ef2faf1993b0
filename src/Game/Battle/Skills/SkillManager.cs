/*
 * Builds the row of skill buttons and links them with the fight's FightSkills object, which holds
 * the skills, the commands and the record of uses. Init must come first: it removes the old
 * buttons, stores the new FightSkills, hooks this component's methods into it and then makes a
 * button for each skill. After that, calls from FightSkills arrive here and are passed back to its
 * methods or command lists. The buttons report presses to ClickSkillAction, which leaves at most
 * the pressed one waiting for a target.
 */
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Skills;

/// <summary>The bar with a button for each skill that the player brought into the fight.</summary>
public sealed class SkillManager : Component
{
    /// <summary>
    /// Frame of the last Take; -1 stands for none yet.
    /// </summary>
    private int takenFrame = -1;
    /// <summary>
    /// An empty set, so that the properties below have something to read before Init.
    /// </summary>
    private FightSkills skills = new(null);

    public static SkillManager? Instance => World.Current.FindFirst<SkillManager>();

    public List<SkillItem> SkillList { get; } = [];

    public int GlobalCD => skills.GlobalCD;

    public CommandBase SkillEffectCommand => skills.SkillEffectCommand;

    public CommandBase ShellCommand => skills.ShellCommand;

    public Dictionary<int, List<int>> SkillUsedTable => skills.SkillUsedTable;

    /// <summary>A tap on the scene is for a skill, and for nobody else.</summary>
    public bool TakesTap => takenFrame == Clock.Frame || SkillList.Exists(item => item.IsClick);

    /// <param name="showShips">Unfolds the ships' cards, of which a repair wants one.</param>
    public void Init(FightSkills skills, Action showShips, List<ShowShip> cards)
    {
        foreach (var old in SkillList)
        {
            // The old button drops its pending use before its object goes, and the list is cleared
            // only after the loop, since it is being walked here.
            old.CancelSkill();
            old.Object.Destroy();
        }
        SkillList.Clear();
        this.skills = skills;
        (skills.Running, skills.Used) = (Run, UseSkill);
        (skills.AddSkillEffect, skills.AddShell) = (AddSkillEffect, AddShell);
        foreach (var skill in skills.SkillList)
        {
            var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFX, "SkillItem");
            // Without the button's asset the loop ends here; buttons made before stay in the list.
            if (made == null)
                return;
            made.SetParent(Object, keepWorld: false);
            var item = AddSkillItem(made, skill.SkillBase.iSkillType);
            item.ShowShipListAction = showShips;
            item.ClickSkillAction = ClickSkillAction;
            item.Init(skill);
            foreach (var card in cards)
                card.OnClickAction += item.OnClickShowShipAction;
            SkillList.Add(item);
        }
    }

    public void Run(CommandContext context) => skills.RunAll(context);

    public void UseSkill(int skillId, int frame) => skills.NoteUse(skillId, frame);

    public void AddSkillEffect(CommandBase? command)
    {
        // Skills that act at once return null from ReleaseSkill, so null is accepted here and adds
        // nothing.
        if (command != null)
            SkillEffectCommand.AddCommand(command);
    }

    public void AddShell(CommandBase command) => ShellCommand.AddCommand(command);

    /// <summary>One skill at a time waits for its target.</summary>
    public void ClickSkillAction(SkillItem pressed)
    {
        foreach (var item in SkillList)
            if (item != pressed)
                item.CancelSkill();
        var guide = GuideDataManager.Instance;
        // A tutorial pause ends only when the guide is in its forced period and its current step
        // is waiting for a skill.
        if (guide.IsInForcePeriod() && guide.CurrentData.WantsSkill())
            World.Current.FindFirst<FightReplayManager>()?.ContinueFight(FightPause.Tutorial);
    }

    public void HideSkill() => Object.SetActive(false);

    public void ShowSkill() => Object.SetActive(true);

    /// <summary>
    /// Claims the current frame, so TakesTap stays true until the frame ends even if the button's
    /// IsClick is already false again.
    /// </summary>
    internal void Take() => takenFrame = Clock.Frame;

    /// <summary>
    /// The single ship repair needs a ship, not a place, and so gets an item class of its own.
    /// </summary>
    private static SkillItem AddSkillItem(SceneObject button, int skillId) =>
        skillId == SkillType.SingleShipRepair
            ? button.Add<SingleShipRepairSkillItem>()
            : button.Add<SkillItem>();
}
