/*
 * Gives the sources of damage fixed numbers, from 0 for an unknown one to 6 for a skill.
 */
namespace Saltmere.Core.Fights;

/// <summary>What did a damage.</summary>
public static class WeaponType
{
    public const int Unknown = 0;
    public const int MainGun = 1;
    public const int SecondaryGun = 2;
    public const int Torpedo = 3;
    public const int Plane = 4;
    public const int MachineGun = 5;
    public const int Skill = 6;
}
