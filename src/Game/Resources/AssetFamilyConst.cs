namespace Saltmere.Game.Resources;

/// <summary>The family of the common UI pictures; the application sets it first thing.</summary>
public static class AssetFamilyConst
{
    public static string? AssetFamilyName_UICOMMON { get; private set; }

    public static void SetAssetFamilyName_UICOMMON(string name) => AssetFamilyName_UICOMMON = name;
}
