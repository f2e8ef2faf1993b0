namespace Saltmere.Game.Social;

/// <summary>The kinds of lines in the chat.</summary>
public static class ChatShowType
{
    public const int Unknown = 0;

    /// <summary>An announcement.</summary>
    public const int Placard = 1;

    public const int Time = 2;
    public const int MyContent = 3;
    public const int OtherContent = 4;
}
