using Saltmere.Core.Logging;

namespace Saltmere.Game.Battle.Flow;

/// <summary>Gives and counts the stars of a raid.</summary>
public interface IFightStars
{
    int StarNum { get; }

    void AddStar();
}

/// <summary>A raid's stars, and the defender's buildings, which bring one when half of them is gone.</summary>
public sealed partial class DataSources
{
    private IFightStars? stars;
    private bool isHalfStarGiven;

    /// <summary>What all buildings of the defender have left, and what they had.</summary>
    public int BuildingHp { get; private set; }

    public int TotalBuildHp { get; private set; }

    public int GetStar() => stars?.StarNum ?? 0;

    /// <summary>Only raids have stars.</summary>
    public void SetFightStarControl(IFightStars control) => stars = control;

    public void AddFightStar() => stars?.AddStar();

    public void HurtBuild(int hurt, CommandContext context)
    {
        BuildingHp -= hurt;
        if (isHalfStarGiven || !((float)BuildingHp / TotalBuildHp <= 0.5f))
            return;
        isHalfStarGiven = true;
        DebugHelp.LogApp("[fight tag] pvp star half star");
        context.fightReplayDetail?.GetPvpData().SetHalfFrame(context.currentFrame);
        AddFightStar();
    }

    private void NoteDefence(int hp)
    {
        TotalBuildHp += hp;
        BuildingHp += hp;
    }
}
