namespace Saltmere.Game.Tests.Design;

/// <summary>Runs only when an environment variable says what to do.</summary>
public sealed class OnDemandFactAttribute : FactAttribute
{
    public OnDemandFactAttribute(string variable)
    {
        if (string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable)))
            Skip = $"{variable} isn't set";
    }
}
