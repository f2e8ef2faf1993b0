namespace Saltmere.HotFix.Tests.Yard;

/// <summary>Bears the name of a public class, which scripts get all the same.</summary>
internal sealed class Ship;
