/*
 * Holds three separate numberings whose values overlap, so a number has a meaning only together
 * with its class: 1 is Equip, Radar or MainGun, depending on which of them it is compared with.
 */
namespace Saltmere.Core.Data;

/// <summary>The kinds of things that the player owns, as data and windows number them.</summary>
public static class BagType
{
    /// <summary>
    /// Within BagType the bare name Type means this class and hides System.Type.
    /// </summary>
    public static class Type
    {
        public const int None = -1;
        /// <summary>
        /// As this is 0, an int that was never set reads as All and not as None, which is -1.
        /// </summary>
        public const int All = 0;
        public const int Equip = 1;
        public const int Gun = 2;
        public const int Plane = 3;
        public const int Torpedo = 4;
        public const int ShipSkin = 5;
        public const int Staff = 6;
        public const int Captain = 7;
        public const int Salior = 8;
        public const int Ship = 9;
        public const int Ship_quzhu = 10;
        public const int Ship_xunyang = 11;
        public const int Ship_zhanlie = 12;
        public const int Ship_hangmu = 13;
    }

    public static class EquipType
    {
        public const int All = 0;
        public const int Radar = 1;
        public const int Sonar = 2;
        public const int Armor = 3;
        public const int Torpedo = 4;
        public const int Turbine = 5;
        public const int etMainGun = 6;
        public const int etSecondGun = 7;
    }

    public static class GunPosition
    {
        public const int All = 0;
        /// <summary>
        /// An equality test for this value misses guns marked CommonGun, which is 3.
        /// </summary>
        public const int MainGun = 1;
        public const int SecondGun = 2;

        /// <summary>Fits main and secondary places.</summary>
        public const int CommonGun = 3;
        public const int Torpedo = 4;
    }
}
