using System.Text;
using Saltmere.Core.Data;

namespace Saltmere.Core.Text;

/// <summary>How long the name of a player may be. Letters beyond ASCII, and question marks, count twice.</summary>
public static class PlayerName
{
    public const int Shortest = 4;

    public static int GetLength(string text) =>
        Encoding.ASCII.GetBytes(text).Sum(letter => letter == '?' ? 2 : 1);

    public static bool IsLengthFit(string name) =>
        GetLength(name) is var length && length >= Shortest && length <= Const.PLAYER_NAME_MAX;
}
