namespace Spirefold;

/// <summary>What developers may point elsewhere on their own machine.</summary>
public static class PellionConstants
{
    public const string ServerOverride = "com.quarn.pellion.serveroverride";
    public const string DlcOverride = "com.quarn.pellion.dlcoverride";
}
