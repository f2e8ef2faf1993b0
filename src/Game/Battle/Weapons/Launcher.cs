/*
 * Marks a projectile with its owner's ConfigID and kind, 1 for a ship and 2 for a building, then
 * hands it to the command that keeps that side's shells.
 */
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>Puts what was fired into the list of the side that fired it.</summary>
public static class Launcher
{
    public static void Launch(CommandTransform? owner, CommandBase projectile)
    {
        // Null or another kind of owner matches no case, and the projectile joins no list.
        switch (owner)
        {
            case ShipBase ship:
                projectile.LauncherType = ship.ConfigID;
                projectile.iRecordingLauncherType = 1;
                ship.ShipTeam.AddShellCommand(projectile);
                break;
            case BuildingBase building:
                projectile.LauncherType = building.ConfigID;
                projectile.iRecordingLauncherType = 2;
                building.BuildCommand.AddShellCommand(projectile);
                break;
        }
    }
}
